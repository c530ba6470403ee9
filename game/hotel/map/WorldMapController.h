#pragma once
#include "game/ui/UIWindow.h"

namespace larkmoor {

class WorldMapChapter;

// The world map, one world at a time, behind the HUD. Its arguments: the world, the map to select there, and whether
// the player arrives by plane.
class WorldMapController : public UIWindow {
 public:
  Ref<WorldMapChapter> Map;

  void PrivateAwake() override { isPlayDefaultOpenAudio = false; }
  void OnInitWindowProperty(UIWindowProperty& property) override { property.allowBecomeTopWindow = false; }
  void OnOpenWindow(const OpenArgs& args) override;
  void OnCloseWindow(bool destroy) override;

 private:
  void ChangeWorld(int worldId, int mapId);
  void OnNewWorldLoadingFinish(bool arrived);

  TransformBind<SceneObject> root_{this, "Root"};
  int chapterId_ = 0;
};

}  // namespace larkmoor
