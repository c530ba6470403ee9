#pragma once
#include <map>

#include "engine/animation/Tween.h"
#include "game/flow/HudEntry.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

class HudGroup;
class ReputationButton;

// The HUD: the buttons around the room and the world map, and the currency bar with them. Most buttons are other
// features' (HudEntry.h). A window that wants the screen to itself says so, and takes it back:
//
//   void OnOpenWindow(const OpenArgs&) override { UIMainGroupController::HideOtherUIForPopPanel(false); }
//   void OnCloseWindow(bool) override { UIMainGroupController::TryAnimShow(this); }
//
// If the second is forgotten or refused, the HUD comes back by itself soon after the home has fallen quiet.
class UIMainGroupController : public UIWindow {
 public:
  enum class AnimateType { show, hide, previewRoom };

  // --- From anywhere, whether it is open or not
  static Ref<UIMainGroupController> Instance();  // while its window is shown, with the buttons in or out
  static Ref<UIMainGroupController> Show();      // opens the window; the buttons stay where they are
  static void PutAway();                         // as its scene is left
  static void RefreshUI();                       // for a change that can't wait a second
  // False where the HUD has no place: on the board, in a level, while furniture is chosen, behind certain windows.
  static bool TryAnimShow(const UIWindow* noCheckWindow = nullptr, bool currencyUpdate = true);
  static void HideOtherUIForPopPanel(bool withoutCurrency);  // the currency bar goes in either case
  static Vec2 GoToGamePos();                                 // of the play button when it is in, in the world

  static void OnClickPlay();      // to the board that MergeManager holds
  static void ClickOnGotoGame();  // to the usual board, unless the guide wants a place decorated first

  // --- In and out
  void PlayMainUIAnimation(AnimateType type);
  void PlayInAnims(float seconds);
  void SetAllUIToOut();
  bool IsOut() const { return out_; }
  bool IsCovered() const;  // a window lies in front of it, or is on its way in or out

  // --- Its parts, for guides and flights. An entry that isn't shown is none.
  Ref<SceneObject> GetButton(ButtonType type) const;
  Ref<SceneObject> GetButton(std::string_view name) const;
  Ref<SceneObject> GoTinyGame() const { return play_.Get(); }
  Ref<SceneObject> ReputationTrans() const;
  void IntegrationShow(bool show);  // folds the menu out or in
  void ClickOnReputation();
  void AnimShowReputationBtn(float stayTime, float speed);
  void ShowReputationTip(int added, float delay);
  // Shows off the icon of a new button and flies it there. `onEnd` is called exactly once.
  void ShowBtnUnlockAnimation(std::string_view entryName, Callback<> onEnd);

  void PrivateAwake() override;
  void AddEventListener() override;
  void OnOpenWindow(const OpenArgs&) override;
  void OnAndroidBackDown() override;
  void OnUpdate() override;

 private:
  void Refresh();
  void MarkWayToLevels();
  void Slide(bool out, float seconds);
  bool IsForgotten() const;

  // In HudNavigation.cpp
  void BindNavigation();
  void OnClickDisplayAll();
  void OnDisplayReturn();

  TransformBind<SceneObject> play_{this, "Root/Bottom/BtnNextGo"};
  TransformBind<SceneObject> menuButton_{this, "Root/Top/IntegrationButton"}, menu_{this, "Root/IntegrationUI"};
  TransformBind<SceneObject> displayReturn_{this, "Root/BtnDisplayReturn"};
  std::map<HudSide, Ref<HudGroup>> groups_;
  Ref<ReputationButton> reputation_;
  std::vector<Tween> slides_;
  bool out_ = false, previewing_ = false, menuOut_ = false;
  float sinceTick_ = 0, forgottenFor_ = 0;
};

}  // namespace larkmoor
