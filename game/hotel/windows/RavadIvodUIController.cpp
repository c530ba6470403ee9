#include "game/hotel/windows/RavadIvodUIController.h"

#include "engine/ui/EventTrigger.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/config/ItemTables.h"
#include "game/config/MapTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/core/events/LevelEvents.h"
#include "game/core/events/WalletEvents.h"
#include "game/hotel/actors/Receptionist.h"
#include "game/hotel/actors/Waiter.h"
#include "game/hotel/facilities/LoverComponent.h"
#include "game/hotel/lessons/HotelGuideGameEvent.h"
#include "game/hotel/lessons/RavadIvodGuideManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/HotelUnlockModel.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/hotel/level/LevelWindows.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/hotel/windows/LevelGoals.h"
#include "game/hotel/windows/UILoveProgressbarController.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/PopupTweens.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/ui/UITweenNumber.h"
#include "game/wallet/HotelItemModel.h"
#include "game/wallet/WalletHooks.h"

namespace larkmoor {
namespace {

using Hud = RavadIvodUIController;
constexpr HandType Hands[] = {HandType::LeftHand, HandType::RithtHand};
constexpr int Boosters[] = {Hud::FinishBooster, Hud::PatienceBooster};
constexpr float CountSeconds = 0.3f, UrgentPart = 0.3f, RuleSpacing = 56, LingerSeconds = 2, RestSeconds = 1;
constexpr int LastSeconds = 10;  // in which the clock jumps

// Guides tap by calling, and so get past whatever covers the HUD.
Ref<HotelLevelCollection> LevelInPlay() {
  const auto level = RunningLevel();
  return level && level->IsStart ? level : nullptr;
}

}  // namespace

REGISTER_WINDOW(RavadIvodUIController, LevelWindows::Hud, [](Hud& hud) { hud.ShowSample(); });

void Hud::PrivateAwake() {
  isPlayDefaultOpenAudio = false;
  BindClick("TopRight/PauseButton", {this, &Hud::OnClickPauseBtn});
  BindClick(ClearStepBtn(), {this, &Hud::OnClickClearStepBtn});
  for (const HandType hand : Hands) BindClick(HandBtn(hand), {this, [this, hand] { OnClickHandBtn(hand); }});
  for (const int itemId : Boosters) {
    BindClick(BoosterBtn(itemId), {this, [this, itemId] { OnClickBooster(itemId); }}, false);
    BoosterBtn(itemId)->Find<Image>("Icon")->sprite = HotelItemModel::Instance().GetItemSprite(itemId);
    const auto trigger = BoosterBtn(itemId)->Get<EventTrigger>();
    trigger->On(PointerKind::Enter).Set(this, [this, itemId](const PointerEvent&) { ShowHint(itemId); });
    trigger->On(PointerKind::Exit).Set(this, [this](const PointerEvent&) { ShowHint(0); });
  }
  ObjectiveIcon = goal_->Find<Image>("ObjectiveIcon");
  ObjectiveIcon->sprite = HotelUtils::GetMainObjectiveSprite(LevelGoals::Now().goal);
  ShowRules();
  ShowLoveProgressbar();
}

void Hud::AddEventListener() {
  EventDispatcher& events = EventDispatcher::Instance();
  events.AddEventListener(Events::CHANGE_ITEM, this, &Hud::ShowBoosters);
  events.AddEventListener(Events::GAMEDATA_CHANGE, this, [this] { RefreshUI(true); });
}

void Hud::OnOpenWindow(const OpenArgs&) {
  ClearStepBtn()->SetActive(HotelUnlockModel::IsCancelMoveUnlock());
  ShowBoosters();
  RefreshUI(false);
  ShowTime();
}

void Hud::OnUpdate() {
  ShowTime();
  ShowHands();
}

// --- Its parts

Ref<SceneObject> Hud::GoalPlace(eFaildConditionType rule) const {
  for (const LevelRule& known : LevelRules) {
    if (known.type == rule) return GetItem("TopLeft/TopCenterGroup/MinorGoals")->Need(known.part);
  }
  return &ObjectiveIcon->Object();
}

Ref<SceneObject> Hud::HandBtn(HandType hand) const {
  return GetItem(hand == HandType::LeftHand ? "HandsIndicator/LeftHand" : "HandsIndicator/RightHand");
}

Ref<SceneObject> Hud::BoosterBtn(int itemId) const {
  return GetItem(itemId == FinishBooster ? "Boosters/Boost1" : "Boosters/Boost2");
}

// --- What it shows

// Placed by hand: their pictures fly here while the HUD is still hidden, when no layout works.
void Hud::ShowRules() {
  const LevelGoals goals = LevelGoals::Now();
  float x = 0;
  for (const LevelRule& rule : LevelRules) {
    GoalPlace(rule.type)->SetActive(goals.Has(rule.type));
    GoalPlace(rule.type)->SetPosition({x, 0});
    if (goals.Has(rule.type)) x += RuleSpacing;
  }
}

void Hud::ShowBoosters() {
  const HotelItemModel& items = HotelItemModel::Instance();
  for (const int itemId : Boosters) {
    const auto button = BoosterBtn(itemId);
    const int count = items.ItemNumber(itemId);
    button->SetActive(items.IsUnlock(itemId));
    button->Need("AddButton")->SetActive(count < 1);
    button->Need("Count")->SetActive(count > 0);
    button->Find<Text>("Count")->SetText(std::to_string(count));
  }
}

void Hud::RefreshUI(bool animated) {
  ShowGoal(LevelGoals::Now(), animated);
  if (const auto level = RunningLevel()) TsPeople()->Get<Text>()->SetText(std::to_string(level->RemainGuestCount));
}

void Hud::ShowSample() {
  ShowGoal(LevelGoals::Sample(), false);
  ShowClock(48, 90);
  TsPeople()->Get<Text>()->SetText("3");
}

void Hud::ShowGoal(const LevelGoals& goals, bool animated) {
  const float part = goals.Reached() ? 1 : float(goals.current) / float(goals.target);
  const float seconds = animated ? CountSeconds : 0;
  goal_->Find<Text>("TotalCount")->SetText(Format("/{0}", goals.target));
  filling_.Kill();
  filling_ = SlideTo(goal_->Find<Slider>("ProgressSlider"), part, seconds).Ease(Ease::Linear);
  UITweenNumber::Create(TsObjective()->Get<Text>(), goals.current, seconds);

  const auto finished = goal_->Need("Finished");
  if (goals.Reached() && !finished->ActiveSelf()) AudioManager::Instance().PlaySound("sfx_Level_ReachGoal");
  finished->SetActive(goals.Reached());
}

void Hud::ShowTime() {
  if (const auto level = RunningLevel()) ShowClock(level->LastTime, level->LevelTime);
}

void Hud::ShowClock(float secondsLeft, float secondsInAll) {
  const int seconds = int(secondsLeft);
  if (std::exchange(shownSeconds_, seconds) == seconds) return;
  const float part = secondsInAll > 0 ? std::min(secondsLeft / secondsInAll, 1.f) : 0;
  timer_->Find<Text>("Time")->SetText(Format("{0:D2}:{1:D2}", seconds / 60, seconds % 60));
  for (const auto& [name, shown] : {std::pair{"Green", part > UrgentPart}, {"Red", part <= UrgentPart}}) {
    timer_->Need(name)->SetActive(shown);
    timer_->Find<Slider>(name)->SetValue(part);
  }
  if (seconds < LastSeconds) CommonUtils::DoScale(timer_.Get());
}

// Read from the waiter himself, whose hands are also emptied where no event says so.
void Hud::ShowHands() {
  const auto& waiter = ClientMgr::Instance().Waiter;
  if (!waiter) return;
  for (const HandType hand : Hands) {
    const HotelItemData& item = waiter->InHand(hand);
    if (std::exchange(shownInHand_[size_t(hand)], item.Id()) == item.Id()) continue;
    HandBtn(hand)->SetActive(bool(item));
    if (!item) continue;
    const auto picture = HandBtn(hand)->Find("Item");
    picture->Get<Image>()->sprite = item.GetSprite(true);
    CommonUtils::DoScale(picture);
  }
}

// It stays while the staff cheer, and is gone before the result comes.
void Hud::ShowMask() {
  GetItem("Mask")->SetActive(true);
  Fade(Object(), 0, CountSeconds).Delay(LingerSeconds);
}

void Hud::ShowLoveProgressbar() {
  const auto level = RunningLevel();
  if (LoveProgressbar || !level || level->HotelLevelConfig->LoveProcessValue.empty()) return;
  if (const auto& table = level->SceneCtr->LoverTable; table && table->IsUnlock())
    LoveProgressbar = UILoveProgressbarController::Create(GetItem("LoveProgressbarRoot"), *level->HotelLevelConfig);
}

void Hud::FlyLovingHeart(const Ref<SceneObject>& from, Callback<> onArrival) {
  if (!LoveProgressbar) return;
  EffectManager::Instance().FlyObject("vfx_Trail_Heart_0", {.srcPos = from->WorldPosition(),
                                                            .endTrans = LoveProgressbar->Heart(),
                                                            .action = {this, [onArrival] { onArrival(); }}});
}

// --- Taps

void Hud::OnClickHandBtn(HandType hand) {
  const int itemId = LevelInPlay() ? ClientMgr::Instance().Waiter->InHand(hand).Id() : 0;
  if (!itemId) return;
  EventDispatcher::DispatchEvent(Events::THROW_GOODS, EmployeeType::WAITER, hand, itemId);
  SendGuideEvent(HotelGGEventTypeEnum::DropItem, itemId);
  SendGuideEvent(hand == HandType::LeftHand ? HotelGGEventTypeEnum::DropLeft : HotelGGEventTypeEnum::DropRight);
}

void Hud::OnClickClearStepBtn() {
  if (!LevelInPlay()) return;
  ClientMgr::Instance().Waiter->WorkContainer.CleanWork();
  ClientMgr::Instance().Receptionist->WorkContainer.CleanWork();
}

void Hud::OnClickBooster(int itemId) {
  const auto level = LevelInPlay();
  if (!level || resting_.contains(itemId)) return;
  HotelItemModel& items = HotelItemModel::Instance();
  if (items.ItemNumber(itemId) < 1) {
    if (WalletHooks::OfferItem(itemId)) level->Pause();  // until that window closes
    return;
  }
  const HotelMapBaseController& scene = *level->SceneCtr;
  const bool helps = itemId == FinishBooster ? scene.HasCanFinishWork() : scene.HasNeedResetPatience();
  const bool used = helps && items.CostItem(itemId, 1, BiEventBellcrest::ItemChangeReason::PlayLevel);
  AudioManager::Instance().PlaySound(used ? "sfx_ui_Common_ClickButton" : "sfx_Level_NoItem");
  if (!used) return void(Shake(BoosterBtn(itemId), CountSeconds, 5));
  resting_.insert(itemId);  // a double click takes one
  After(RestSeconds, [this, itemId] { resting_.erase(itemId); });
}

void Hud::ShowHint(int boosterId) {
  const auto hint = GetItem("Boosters/Hint");
  const HotelItemConfig* item = boosterId ? HotelItemModel::Instance().GetItemConfigByID(boosterId) : nullptr;
  hint->SetActive(item);
  if (item) hint->Get<Text>()->SetText(Localized(item->Desc));
}

void Hud::OnClickPauseBtn() {
  if (LevelInPlay()) UIManager::Instance().OpenWindow(UINameConst::GamePause, {ClientMgr::Instance().CurLevel()});
}

void Hud::Interrupt(bool animated) {
  const auto level = LevelInPlay();
  if (!level || level->IsPause || RavadIvodGuideManager::Instance().IsRunning()) return;
  UIManager::Instance().OpenWindow(UINameConst::GamePause, {ClientMgr::Instance().CurLevel(), animated});
}

// No guest leaves while the player is in another program.
void Hud::OnFocus(bool focused) {
  if (!focused) Interrupt(true);
}

}  // namespace larkmoor
