#pragma once

#include <functional>

#include "engine/ui/Button.h"
#include "game/ads/AdLogicManager.h"

namespace larkmoor {

// Makes a button one that pays with a video. It follows the rules for adverts by itself, also while it is hidden; its
// label is the owner's, mostly AdLogicManager::GetRVString.
class UIAdRewardButton : public Component {
 public:
  enum class ButtonStyle { Hide, Disable };  // while there is no video

  // May be called again, for another placement. Each `onClick` is followed by exactly one `onResult`, which should
  // have no owner if it pays: the window may close before the answer comes. `check` is asked after `onClick`, too, so
  // that no video plays for what has just gone.
  static Ref<UIAdRewardButton> Create(eAdReward pos, ButtonStyle style, const Ref<SceneObject>& object,
                                      Callback<bool /*watched*/> onResult, std::function<bool()> check = {},
                                      Callback<> onClick = {}, bool isNeedWeeklyCard = false);

  bool Check() const;  // the owner's check and the rules allow a video
  void OnCheck();      // shows that now, not within the next second

 private:
  void OnClick();
  void OnSecond(float) { OnCheck(); }

  eAdReward pos_{};
  ButtonStyle style_ = ButtonStyle::Disable;
  Callback<bool> onResult_;
  std::function<bool()> check_;
  Callback<> onClick_;
  bool needsWeeklyCard_ = false;
};

}  // namespace larkmoor
