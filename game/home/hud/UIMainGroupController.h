#pragma once
#include "game/ui/UIWindow.h"

namespace larkmoor {

// Not open yet: the buttons around the room. They are never shown, so Instance is always none.
class UIMainGroupController : public UIWindow {
 public:
  enum class AnimateType { show, hide, previewRoom };

  static Ref<UIMainGroupController> Instance() { return {}; }  // while it is shown
  static Ref<UIMainGroupController> Show() { return {}; }
  static bool TryAnimShow(const UIWindow* /*noCheckWindow*/ = nullptr, bool /*currencyUpdate*/ = true) { return false; }
  static void HideOtherUIForPopPanel(bool /*withoutCurrency*/) {}
  static Vec2 GoToGamePos() { return {5.6f, -2.9f}; }  // of the play button, in the world

  void PlayMainUIAnimation(AnimateType) {}
  void PlayInAnims(float /*seconds*/) {}
  void SetAllUIToOut() {}

  Ref<SceneObject> ReputationTrans() const { return {}; }
  void AnimShowReputationBtn(float /*stayTime*/, float /*speed*/) {}
  void ShowReputationTip(int /*added*/, float /*delay*/) {}
};

}  // namespace larkmoor
