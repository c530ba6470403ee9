#pragma once
#include "game/ui/UIWindow.h"

namespace larkmoor {

// The rooms of one map, at the foot of the world map. Its argument is the map's id. A tap on an open one sends
// StartEnterRoom.
class RoomSelectController : public UIWindow {
 public:
  void PlayInAnima() { SlideTo(132); }
  void PlayOutAnima() { SlideTo(-200); }
  void PlayFadeIn() { FadeTo(1); }
  void PlayFadeOut() { FadeTo(0); }  // it takes no taps then

  void PrivateAwake() override { isPlayDefaultOpenAudio = false; }
  void OnInitWindowProperty(UIWindowProperty& property) override { property.allowBecomeTopWindow = false; }
  void OnOpenWindow(const OpenArgs& args) override;

 private:
  void SlideTo(float y);
  void FadeTo(float alpha);

  TransformBind<SceneObject> list_{this, "RoomList"};
};

}  // namespace larkmoor
