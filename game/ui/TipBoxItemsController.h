#pragma once
#include <string>
#include <vector>

#include "engine/render/Sprite.h"
#include "game/ui/TipPlace.h"

namespace larkmoor {

// A bubble with a title and some items, until the next touch outside of it.
class TipBoxItemsController : public UIWindow {
 public:
  struct TipBoxItemInfo {
    int ItemId = 0, ItemCount = 0;
    SpritePtr ItemSprite;  // none: the item's own
    int ItemMost = 0;      // there may be up to so many
  };
  enum class TipBoxItemDir { Up, Down, Left, Right };  // where its tail points; only Down and Right have one

  // `title` is a key or plain words; the offset counts from the part's own place, in its units.
  static void ShowTip(std::string title, const std::vector<TipBoxItemInfo>& items, const Ref<SceneObject>& part,
                      TipBoxItemDir dir = TipBoxItemDir::Down, Vec2 offset = {});
  void Init(std::string title, const std::vector<TipBoxItemInfo>& items, const Ref<SceneObject>& part,
            TipBoxItemDir dir, Vec2 offset);

  void OnInitWindowProperty(UIWindowProperty& property) override { property.allowBecomeTopWindow = false; }
  void PrivateAwake() override;
  void OnUpdate() override;

 private:
  ExplainedWindow explained_;
  TransformBind<SceneObject> root_{this, "Root"};
  TransformBind<SceneObject> box_{this, "Root/Image"};
  TransformBind<SceneObject> items_{this, "Root/Image/List/Viewport/Items"};
  TransformBind<SceneObject> list_{this, "Root/Image/List"};
  TransformBind<SceneObject> arrowDown_{this, "Root/ImageArrow"};
  TransformBind<SceneObject> arrowRight_{this, "Root/ImageArrowRight"};
};

}  // namespace larkmoor
