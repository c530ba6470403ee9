/*
 * Ties a button to a rewarded-video placement and keeps its look in step with the rules for
 * adverts. Create sets up the component and the tap handler, and OnCheck renews the look once a
 * second and after a tap. OnClick calls the owner, then tries the video and passes on its result.
 */
#include "game/ads/UIAdRewardButton.h"

#include <stdexcept>

#include "game/ads/AdPlacementMonitor.h"
#include "game/core/TickManager.h"
#include "game/shop/weekly_card/PrivilegeCardModel.h"
#include "game/ui/Dialogs.h"

namespace larkmoor {

Ref<UIAdRewardButton> UIAdRewardButton::Create(eAdReward pos, ButtonStyle style, const Ref<SceneObject>& object,
                                               Callback<bool> onResult, std::function<bool()> check, Callback<> onClick,
                                               bool isNeedWeeklyCard) {
  const auto button = object->Get<Button>();
  if (!button) throw std::logic_error("AdReward button not exist in:" + object->Name());
  auto self = object->Get<UIAdRewardButton>();
  // The tick is added only with a new component; a repeated Create would otherwise make OnSecond
  // run several times a second.
  if (!self) {
    self = object->Add<UIAdRewardButton>();
    TickManager::Instance().AddSecond({&*self, &UIAdRewardButton::OnSecond});
  }
  self->pos_ = pos;
  self->style_ = style;
  self->onResult_ = std::move(onResult);
  self->check_ = check;
  self->onClick_ = std::move(onClick);
  self->needsWeeklyCard_ = isNeedWeeklyCard;
  button->onClick.Set(&*self, &UIAdRewardButton::OnClick);
  AdRewardedVideoPlacementMonitor::Bind(*object, pos, std::move(check));
  self->OnCheck();
  return self;
}

bool UIAdRewardButton::Check() const { return (!check_ || check_()) && AdLogicManager::Instance().ShouldShowRV(pos_); }

void UIAdRewardButton::OnCheck() {
  if (style_ == ButtonStyle::Hide) return Object().SetActive(Check());
  Get<Button>()->SetInteractable(Check());
}

void UIAdRewardButton::OnClick() {
  // What the owner does at the tap may give this button another job.
  const eAdReward pos = pos_;
  const Callback<bool> onResult = onResult_;
  const std::function<bool()> check = check_;
  // Taken before `onClick_` runs, so the tap is judged by the state it was made in.
  const bool allowed = Check(), lacksCard = needsWeeklyCard_ && !PrivilegeCardModel::Instance().WeeklyCardIsActive();
  // `onClick_` may destroy this component. From there on only the local copies are used, and
  // OnCheck runs only if `self` still holds.
  const Ref<UIAdRewardButton> self(this);
  Callback<>{onClick_}();
  if (lacksCard) CommonUtils::OpenCommonConfirmWindow({.DescString = "shop_note_masteronly"});
  const bool pays = allowed && !lacksCard && (!check || check());
  // When a video starts, its end calls `onResult`; in every other case the answer is given here.
  if (!pays || !AdLogicManager::Instance().TryShowRewardedVideo(pos, onResult)) onResult(false);
  if (self) OnCheck();
}

}  // namespace larkmoor
