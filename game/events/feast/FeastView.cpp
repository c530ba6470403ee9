#include "game/events/feast/FeastView.h"

#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/core/Format.h"
#include "game/core/TimeText.h"
#include "game/events/feast/SynthesisTaskModel.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/storage/StorageMergeActivities.h"

namespace larkmoor::FeastView {
namespace {

const SynthesisTaskModel& Feast() { return SynthesisTaskModel::Instance(); }

void ShowTime(const Ref<SceneObject>& countdown, int64_t milliseconds) {
  countdown->Find<Text>("Text")->SetText(CommonUtils::FormatUlongToTimeStr(uint64_t(milliseconds / 1000)));
}

}  // namespace

void ShowProgress(const SceneObject& parent, int served) {
  const auto* progress = Feast().GetCurrentSubActivityData();
  if (!progress) return;
  parent.Find<Slider>("Slider")->SetValue(float(served) / float(progress->maxCount));
  parent.Find<Text>("Slider/ProgressText")->SetText(Format("{0}/{1}", served, *progress->maxCount));
}

void ShowPrize(const SceneObject& parent) {
  const auto* course = Feast().GetCurrentSubActiveCfg();
  if (!course) return;
  const auto rewards = course->Rewards();
  const bool alone = rewards.size() == 1 && course->ExhibitionRewardIds.empty(), waits = Feast().IsRewardWaiting();
  const auto box = parent.Need("Box");
  box->Find<Image>("Icon")->sprite =
      alone ? Rewards::Icon(rewards[0].id) : Assets::Get<Sprite>(waits ? "feast/chest_open" : "feast/chest");
  box->Find<Text>("Amount")->SetText(alone ? Rewards::AmountText(rewards[0]) : "");
  const char* state = waits ? "waiting" : "rest";
  if (const auto animator = box->Get<Animator>(); animator->State() != state) animator->Play(state);
}

void ShowTimes(const SceneObject& parent) {
  const auto doubled = parent.Need("CountDownEx");
  doubled->SetActive(Feast().HaveDouble());
  ShowTime(parent.Need("CountDown"), Feast().GetSubActivityRemainTimeNumber());
  ShowTime(doubled, Feast().DoubleTimeLeft());
}

}  // namespace larkmoor::FeastView
