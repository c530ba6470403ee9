/*
 * Slides the counters at the top of the screen in and out to match the last entry of a stack,
 * sets_. Show, Push, Append and Pop change that stack and end in Apply, which refreshes the
 * numbers of the current set and then sends each slot in or out by its bit. PrivateAwake has to
 * run first, since it finds the buttons that Slide and Counters use. The stack starts with None
 * and Pop keeps the last entry, so there is a current set between calls.
 */
#include "game/rewards/bar/UICurrencyGroupController.h"

#include "game/rewards/RewardHooks.h"
#include "game/rewards/bar/CurrencyCounter.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

constexpr float CurrencyOutSideY = 100, SlideTime = 0.5f, CountTime = 0.5f;

}  // namespace

REGISTER_WINDOW(UICurrencyGroupController, UINameConst::UICurrencyGroup,
                [](UICurrencyGroupController& bar) { bar.Show(TopCurrencyType::All); });

void UICurrencyGroupController::PrivateAwake() {
  isPlayDefaultOpenAudio = false;
  for (Slot& slot : slots_) {
    slot.button = GetItem(std::string("Root/") + slot.name);
    // Agrees with slot.in being false at the start: the first slide in begins above its resting
    // place at 0.
    slot.button->Need("Root")->SetPosition({0, CurrencyOutSideY});
    slot.button->SetActive(false);
  }
  BindClick("Root/EnergyButton", {this, [this] { GetItem<EnergyCounter>("Root/EnergyButton")->OfferMore(); }});
  BindClick("Root/CoinButton", {this, &UICurrencyGroupController::OnClickShop});
  BindClick("Root/DiamondButton", {this, &UICurrencyGroupController::OnClickShop});
  BindClick("Root/ExperienceButton", {this, &UICurrencyGroupController::OnStarBtnClick});
  BindClick("Root/StarButton", [] {
    if (!RewardHooks::IsInForcedGuide()) UIManager::Instance().OpenWindow("VexloUI/LackOfStar/LackOfStarHelp");
  });
}

void UICurrencyGroupController::OnOpenWindow(const OpenArgs&) { UpdateText(TopCurrencyType::All, 0); }

void UICurrencyGroupController::Show(TopCurrencyType set, bool playAnimation, bool updateNum) {
  sets_.clear();
  Push(set, playAnimation, updateNum);
}

void UICurrencyGroupController::Push(TopCurrencyType set, bool playAnimation, bool updateNum) {
  sets_.push_back(set);
  Apply(playAnimation, updateNum);
}

// With Energy (1) shown, appending Star (8) pushes 9, and one Pop leads back to Energy alone.
void UICurrencyGroupController::Append(TopCurrencyType more) { Push(sets_.back() | more); }

void UICurrencyGroupController::Pop() {
  if (sets_.size() < 2) return;
  sets_.pop_back();
  Apply(true, true);
}

void UICurrencyGroupController::Apply(bool playAnimation, bool updateNum) {
  // playAnimation decides whether the numbers count up or change at once; the buttons slide in
  // either case.
  if (updateNum) UpdateText(sets_.back(), playAnimation ? CountTime : 0);
  for (Slot& slot : slots_) Slide(slot, Includes(sets_.back(), slot.type));
}

void UICurrencyGroupController::Slide(Slot& slot, bool in) {
  // slot.in holds where the button is headed, not where it is. A repeated request therefore leaves
  // a running slide alone, and only a change of direction replaces it.
  if (std::exchange(slot.in, in) == in) return;
  slot.slide.Kill();
  const Ref<SceneObject> button = slot.button, root = button->Need("Root");
  if (in) {
    button->SetActive(true);
    slot.slide = MoveY(root, 0, SlideTime).Ease(Ease::OutBack);
    return;
  }
  const auto counter = button->Get<CurrencyCounter>();
  const float linger = counter && counter->IsCounting() ? 2 * CountTime : 0;  // its new number is seen first
  // A button that is counting waits 2 * 0.5 = 1 second and then takes 0.5 to leave. It is switched
  // off after that, as it would otherwise vanish before it has moved.
  slot.slide =
      MoveY(root, CurrencyOutSideY, SlideTime).Delay(linger).Then(this, [button] { button->SetActive(false); });
}

// Slots whose button has no CurrencyCounter are left out. Star stands in two slots, so a single
// type may match more than one button.
std::vector<Ref<CurrencyCounter>> UICurrencyGroupController::Counters(TopCurrencyType set) const {
  std::vector<Ref<CurrencyCounter>> counters;
  for (const Slot& slot : slots_) {
    const auto counter = slot.button->Get<CurrencyCounter>();
    if (counter && Includes(set, slot.type)) counters.push_back(counter);
  }
  return counters;
}

void UICurrencyGroupController::UpdateText(TopCurrencyType set, float seconds) {
  for (const auto& counter : Counters(set)) counter->Refresh(seconds);
}

void UICurrencyGroupController::PlayEffect(TopCurrencyType set) {
  for (const auto& counter : Counters(set)) counter->PlayEffect();
}

void UICurrencyGroupController::ChangeWorldCoin(int worldId) {
  // The world comes before the refresh, so that the number drawn is that of the new world.
  for (const auto& counter : Counters(TopCurrencyType::Coin)) counter->SetWorld(worldId);
  UpdateText(TopCurrencyType::Coin, 0);
}

Ref<SceneObject> UICurrencyGroupController::GetIconTransform(TopCurrencyType one) const {
  const auto counters = Counters(one == TopCurrencyType::Item ? TopCurrencyType::Diamond : one);
  // Callers want one place to aim at, so no match and several matches both give null.
  return counters.size() == 1 ? &counters.front()->Icon()->Object() : nullptr;
}

void UICurrencyGroupController::OnClickShop() {
  if (!CurrencyUtils::OpenStore()) CommonUtils::OpenCommonConfirmWindow({.DescString = "UI_info_text18"});
}

void UICurrencyGroupController::OnStarBtnClick() {
  if (!RewardHooks::IsInForcedGuide()) UIManager::Instance().OpenWindow("Merge/MergeLevelTips");
}

}  // namespace larkmoor
