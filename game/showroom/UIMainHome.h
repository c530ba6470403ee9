#pragma once
#include "engine/ui/Text.h"
#include "game/home/rooms/RoomVisit.h"
#include "game/ui/UIWindow.h"

namespace larkmoor::Exhibition {

// The showroom's HUD: the player's tickets, and the way out. Where things wait for the player can be hidden, to look at
// the room or to photograph it.
class UIMainHome : public UIWindow, public EventRoomHud {
 public:
  static constexpr char Path[] = "Exhibition/UIMainHome";
  static Ref<UIMainHome> I();  // none unless it is open
  static void Adjust(MethodInjector& steps);

  void AnimShow(bool show) override;
  Ref<SceneObject> GetCurrencyTransform() override { return coin_.Get(); }
  Ref<SceneObject> GetBackBtnTransfrom() const { return back_.Get(); }

  void PrivateAwake() override;
  void AddEventListener() override;
  void OnOpenWindow(const OpenArgs&) override;
  void OnAndroidBackDown() override;

 private:
  void UpdateCurrency();
  void ShowPayment(int nodeId);
  void ShowFor(double seconds, const Ref<SceneObject>& tip);
  void ShowPlaces(bool show);  // the bubbles
  void OnClickScreenShot();
  void OnClickBackBtn();

  TransformBind<SceneObject> coin_{this, "Root/TopGroup/Currency/Icon"};
  TransformBind<Text> count_{this, "Root/TopGroup/Currency/CountText"};
  TransformBind<SceneObject> help_{this, "Root/TopGroup/HelpButton/HelpTip"};
  TransformBind<SceneObject> back_{this, "Root/BottomGroup/CloseButton"};
  TransformBind<SceneObject> toggle_{this, "Root/BottomGroup/Buttons/BtnDisplayAll"};
  TransformBind<Text> reward_{this, "Root/BottomGroup/Buttons/BtnCutScreen/Need"};
  int tickets_ = 0;
  bool showsPlaces_ = true;
};

}  // namespace larkmoor::Exhibition
