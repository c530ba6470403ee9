#pragma once
#include <memory>
#include <vector>

#include "engine/render/Sprite.h"
#include "game/core/Manager.h"
#include "game/ui/UIWindowLayer.h"

namespace engine {
struct PointerEvent;
}

namespace larkmoor {

class UIWindow;

// What all windows stand on. It makes them and keeps them in their order.
class UIRoot : public Manager<UIRoot> {
 public:
  Ref<SceneObject> mRoot;       // the screen, 1334 x 750 units; every window is a child
  Ref<SceneObject> MapRoot;     // levels stand here, behind all windows
  Ref<SceneObject> mUILoading;  // covers all while scenes change; "Slider" in it shows how far that is

  // A new window of this class, from the template PATH@CLASS or PATH. None, with a line in the log, if there is none.
  Ref<UIWindow> CreateWindow(std::string_view path, const ComponentClass& component, const Ref<SceneObject>& parent);
  // Brings a window in front of all others in its layer.
  void SetCanvasOrder(UIWindow& window, UIWindowLayer layer);

  // The pictures that most windows show are unpacked now and stay loaded, so that the first window needn't wait for
  // them.
  void KeepPictures();

  void SwitchCanvasScaler(bool isInCooking);  // small games have more room: 1365 x 768

  // Moves a part back onto the screen, or into a safe area. True if it had to move.
  bool FitUIPos(const Ref<SceneObject>& ui, const Ref<SceneObject>& safeArea = {});
  bool FitUIPos(const Ref<SceneObject>& ui, float top, float bottom, float left, float right);

  void OnWake() override;

 private:
  void OnRelease(const PointerEvent& event);
  Rect OnScreen(const SceneObject& part) const;

  std::vector<std::shared_ptr<const SpriteAtlas>> pictures_;
};

}  // namespace larkmoor
