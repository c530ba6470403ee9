/*
 * Shows the card of the daily order with its countdown and favor meter, and handles its two
 * buttons. Init fills it from MergeDailyTaskManager and FavorMeter, which hold the progress; the
 * card itself keeps only the running slide of the meter. Both buttons do nothing while the
 * surrounding window is busy, and hold it still once they act. SetFavorStatus redraws the meter,
 * either at once or with a slide after a heart has flown or a level was filled.
 */
#include "game/merge/orders/MergeDailyTask.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/home/story/DialogueModel.h"
#include "game/merge/orders/MergeDailyTaskManager.h"
#include "game/merge/orders/MergeTaskController.h"
#include "game/merge/orders/OrderLooks.h"
#include "game/merge/windows/MergeMainController.h"
#include "game/rewards/Rewards.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/sdk/audio/AudioManager.h"

namespace larkmoor {
namespace {

// The cards make way for it, and come back.
void TellStory(MergeTaskController& window, int favorLevel) {
  const bool onBoard = MergeMainController::IsShow();
  // It captures nothing of the window, which has been told to leave by then; the list is opened
  // anew.
  const auto onEnd = [] {
    MergeTaskController::Open(0);
    CurrencyUtils::Show(TopCurrencyType::AllExceptWand);
  };
  // The window leaves only if a story for this level really starts; otherwise it simply stays.
  if (DialogueModel::Instance().TryShowDialogue(DialogueTriggerType::OnFinishFavorTask, std::to_string(favorLevel),
                                                onEnd, {.hasMask = onBoard, .isShowMainUi = !onBoard}))
    window.Leave();
}

}  // namespace

REGISTER_COMPONENT(MergeDailyTask);

void MergeDailyTask::OnWake() {
  Find<Button>("ContentGroup/Button")->onClick.Set(this, &MergeDailyTask::CompleteTask);
  gift_->Get<Button>()->onClick.Set(this, &MergeDailyTask::OnFavorLevelUp);
  // Each tick offers the manager a reset, which does nothing within the same day, so an open card
  // passes into the new day by itself. The reset goes first because the countdown is reckoned from
  // the time it stores.
  Repeat("countdown", 1, 1, [this] {
    MergeDailyTaskManager::Instance().ResetDailyTask(false);
    RefreshCountDown();
  });
}

void MergeDailyTask::Init() {
  const MergeDailyTaskManager& daily = MergeDailyTaskManager::Instance();
  // `done` also holds while the orders are locked, before the first one exists and on another
  // board, and the card then looks the same as after the last step.
  const bool done = daily.IsCompleteTask(), ready = daily.IsCanCompleteTask();
  const Dailytask* row = daily.GetCurrentDailytaskConfig();
  Find<Text>("ContentGroup/TaskNameText")
      ->SetText(Format("{0} {1}/{2}", Localized("UI_info_text8"), daily.Number(), daily.GetMaxDailytasakCount()));
  // The manager keeps the last demand and award after the final step, so they have to be hidden
  // here.
  OrderLooks::ShowTrade(Object(), done ? ItemCounts{} : ItemCounts{daily.Demand()},
                        done ? ItemCounts{} : ItemCounts{daily.Award()}, ready);
  for (const char* part : {"ContentGroup/PayGround", "ContentGroup/Hearts", "ContentGroup/Button"})
    Find(part)->SetActive(!done);
  Find("ContentGroup/RefreshText")->SetActive(done);
  Find<Text>("ContentGroup/Hearts/Num")->SetText(Format("x{0}", row ? row->Reward_favor : 0));
  if (const Favor* favor = FavorMeter::Row()) {
    OrderLooks::ShowGuest(*Find("ContentGroup/Guest"), favor->Model, ready);
    Find<Text>("ContentGroup/Words/TitleText")->SetTerm(favor->Text_content);
  }
  SetFavorStatus(false);
  RefreshCountDown();
}

void MergeDailyTask::SetFavorStatus(bool animate) {
  const Favor* favor = FavorMeter::Row();
  Find("ContentGroup/TaskProgress")->SetActive(favor);
  if (!favor) return;
  // Points may exceed what the level needs, and the divisor is kept from being 0: 30 of 40 gives
  // 0.75, 50 of 40 gives 1.
  const float part = std::min(float(FavorMeter::Points()) / float(std::max(favor->Favor_amount, 1)), 1.f);
  // A slide still running would keep writing its old target over the new value.
  sliding_.Kill();
  if (animate) {
    sliding_ = SlideTo(meter_, part, 0.5f);
  } else {
    meter_->SetValue(part);
  }
  meter_->Find<Text>("ProgressText")->SetText(Format("{0}/{1}", FavorMeter::Points(), favor->Favor_amount));
  gift_->Find("vfx_BG")->SetActive(FavorMeter::IsCanLevelUpFavor());
  if (!favor->Reward.empty()) gift_->Find<Image>("GiftIcon")->sprite = Rewards::Icon(favor->Reward.front());
}

void MergeDailyTask::RefreshCountDown() {
  // Whole minutes, rounded down: 7,384 seconds are 123 minutes, shown as 2 and 3.
  const int minutes = int(MergeDailyTaskManager::Instance().SecondsUntilReset() / 60);
  const std::string time = Localized("time_left_hours", minutes / 60, minutes % 60);
  Find<Text>("ContentGroup/TimeText")->SetText("<sprite=clock> " + time);
  Find<Text>("ContentGroup/RefreshText")->SetText(Localized("UI_info_text10", time));
}

void MergeDailyTask::CompleteTask() {
  const auto window = Object().GetAbove<MergeTaskController>();
  MergeDailyTaskManager& daily = MergeDailyTaskManager::Instance();
  if (window->IsBusy()) return;
  if (!daily.IsCanCompleteTask()) return window->GoMerge();

  // Demand and starting places are taken before OnCompleteTask, which removes the items from the
  // board and may already put the next order in place.
  const ItemCounts demands{daily.Demand()};
  const auto fromBoard = MergeFlyItemManager::FromBoard(demands);
  window->HoldStill();
  const auto paid = daily.OnCompleteTask();
  if (!paid) return;
  OrderLooks::Celebrate(&Object(), demands, fromBoard, *paid);
  // The points have been added by now; only showing them waits for the heart.
  EffectManager::Instance().FlySprite({.sprite = ConfigSprite("heart"),
                                       .srcPos = Find("ContentGroup/Hearts")->WorldPosition(),
                                       .endTrans = Find("ContentGroup/TaskProgress/HeartIcon"),
                                       .time = 0.5f,
                                       .action = {this, [this] { SetFavorStatus(true); }},
                                       .scale = 0.6f,
                                       .delay = OrderLooks::GladAfter});
}

void MergeDailyTask::OnFavorLevelUp() {
  const auto window = Object().GetAbove<MergeTaskController>();
  if (window->IsBusy()) return;
  const auto gift = FavorMeter::FavorLevelUp();
  if (!gift) return;
  // Level() is already the new one, so rising from 3 to 4 tells the story of 3.
  window->HoldStill({this, [window] { TellStory(*window, FavorMeter::Level() - 1); }});
  AudioManager::Instance().PlaySound("rva_task_complete");
  Rewards::Fly(*gift, gift_->WorldPosition());
  OrderLooks::Cheer(*Find("ContentGroup/Guest"), FavorMeter::Row()->Anima);
  sliding_.Kill();
  // The meter empties first, then slides up to the points carried over, measured against the new
  // level.
  sliding_ = SlideTo(meter_, 0, 0.5f).Then(this, [this] { SetFavorStatus(true); });
}

}  // namespace larkmoor
