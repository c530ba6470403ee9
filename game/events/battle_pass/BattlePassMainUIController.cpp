#include "game/events/battle_pass/BattlePassMainUIController.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/config/ConfigSprite.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/core/TimeText.h"
#include "game/core/events/LiveEvents.h"
#include "game/events/battle_pass/BattlePassActivityModel.h"
#include "game/events/battle_pass/BattlePassSales.h"
#include "game/events/seasons/SeasonRoom.h"
#include "game/home/rooms/RoomVisit.h"
#include "game/hotel/windows/LevelObjWindow.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/storage/StorageBattlePassActivity.h"
#include "game/ui/HomeHud.h"
#include "game/ui/TipBoxController.h"
#include "game/ui/TipBoxItemsController.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

using RewardState = BattlePassActivityModel::RewardState;

constexpr char Help[] = "BattlePass/BattlePassMainHelp";
constexpr char LevelUp[] = "BattlePass/BattlePassLevelUp";
constexpr Color OverColor = Color::Hex(0xff6a5aff);  // of the time that is left for prizes
constexpr int SpecialLevels = 6;                     // each sixth has a chest
constexpr float Pitch = 150;                         // from one cell to the next

float LockAt(int level) { return float(level) * Pitch; }

BattlePassActivityModel& Pass() { return BattlePassActivityModel::Instance(); }
void Play(const char* sound) { AudioManager::Instance().PlaySound(sound); }

void ShowPrize(const Ref<SceneObject>& icon, const ItemData& prize) {
  const auto* chest = Pass().ChestOf(prize.id);
  icon->Get<Image>()->sprite = chest ? ConfigSprite(chest->icon) : Rewards::Icon(prize.id);
}

// What is drawn only when the chest opens is still wrapped, and there may be more or less of it.
void ShowContents(const BattlePassChestsConfig& chest, const Ref<SceneObject>& half) {
  std::vector<TipBoxItemsController::TipBoxItemInfo> items;
  for (const ItemData& item : ItemData::Zip(chest.rewards, chest.rewardCount)) {
    if (const auto* draw = item.id < 0 ? Pass().config().random.Find(-item.id) : nullptr)
      items.push_back({item.id, draw->Least(), Assets::Get<Sprite>("icons/gift"), draw->Most()});
    else
      items.push_back({item.id, item.count, Rewards::Icon(item.id)});
  }
  TipBoxItemsController::ShowTip("pass_chest_contents", items, half);
}

}  // namespace

// --- A level's prizes

void BattlePassCell::Show(const BattlePassRewardsConfig& row) {
  const bool reached = row.level < Pass().standing().level;
  const auto badge = Object().Find<Image>("Badge");
  badge->sprite = Pass().carrier().Art(row.level % SpecialLevels == 0 ? "badge_five" : "badge");
  badge->material = reached ? Material::Normal : Material::Grey;
  Object().Find<Text>("Badge/Text")->SetText(row.level > 0 ? std::to_string(row.level) : "");
  for (const bool golden : {true, false}) ShowHalf(row, golden);
}

void BattlePassCell::ShowHalf(const BattlePassRewardsConfig& row, bool golden) {
  const auto half = Object().Need(golden ? "Golden" : "Free");
  const Rewards::Items prizes = BattlePassActivityModel::GetRewards(row, golden);
  const bool several = prizes.size() > 1;
  half->Need("Icon")->SetActive(!several);
  half->Need("CountText")->SetActive(!several);
  ShowPrize(half->Need("Icon"), prizes.front());
  half->Find<Text>("CountText")->SetText(prizes.front().id < 0 ? "" : Rewards::AmountText(prizes.front()));
  if (const auto all = half->Find("Several")) {
    all->SetActive(several);
    for (size_t i = 0; several && i < prizes.size(); ++i) ShowPrize(all->Need(std::to_string(i + 1)), prizes[i]);
  }

  const RewardState state = Pass().GetRewardState(row.level, golden);
  const bool special = golden && row.level > 0 && row.level % SpecialLevels == 0;
  half->Get<Image>()->sprite = Pass().carrier().Art(special ? "half_special" : golden ? "half_gold" : "half_free");
  half->Get<Animator>()->Play(state == RewardState::Claimed ? "claimed" : "ready");
  half->Need("Lock")->SetActive(state == RewardState::Locked);
  half->Need("Ready")->SetActive(state == RewardState::Claimable);
  half->Get<Button>()->onClick.Set(this, [this, half, level = row.level, golden] { onTap(half, level, golden); });
}

// --- How it works: shown by itself on the first visit of each run

class BattlePassMainHelpController : public UIWindow {
  void PrivateAwake() override {
    isPlayDefaultOpenAudio = false;
    for (const char* part : {"Root/BGGroup/CloseButton", "Root/OkButton", "Dim"})
      BindClick(part, {this, &BattlePassMainHelpController::Leave});
  }
  void OnOpenWindow(const OpenArgs&) override { Play("sfx_bp_help"); }
};
REGISTER_WINDOW(BattlePassMainHelpController, Help);

// --- The flourish for a new level, which goes by itself

class BattlePassLevelUpController : public UIWindow {
  void PrivateAwake() override {
    isPlayDefaultOpenAudio = false;
    BindClick("Dim", {this, &BattlePassLevelUpController::Leave}, {}, false);
  }
  void OnOpenWindow(const OpenArgs& args) override {
    GetItem<Text>("Root/Badge/Text")->SetText(std::to_string(args.Get<int>(0)));
    Play("sfx_Easterday_unlock03");
    Start(Stay());
  }
  void OnAndroidBackDown() override { Leave(); }
  Routine Stay() {
    co_await Seconds{1.3f};
    if (!IsClosing()) Leave();
  }
};
REGISTER_WINDOW(BattlePassLevelUpController, LevelUp, 5);

// --- The window

REGISTER_WINDOW(BattlePassMainUIController, BattlePassMainUIController::Path);

Ref<BattlePassMainUIController> BattlePassMainUIController::OpenAuto(bool isAuto, bool fromLevel) {
  return UIManager::Instance().OpenWindow<BattlePassMainUIController>(Path, UIWindowType::PopupTip,
                                                                      {isAuto, fromLevel});
}

void BattlePassMainUIController::PrivateAwake() {
  BindClick("Root/BGGroup/CloseButton", {this, &BattlePassMainUIController::OnClickClose});
  BindClick("Root/PlayButton", {this, &BattlePassMainUIController::OnClickPlay});
  BindClick("Root/HelpButton", [] { UIManager::Instance().OpenWindow(Help); });
  BindClick("Root/TicketButton", [] { UIManager::Instance().OpenWindow(BattlePassSales::Ticket); });
  BindClick("Root/LevelsButton", [] { UIManager::Instance().OpenWindow(BattlePassSales::Levels); });
  track_->onRender.Set(this, [this](int index, const Ref<SceneObject>& object) {
    const auto cell = object->GetOrAdd<BattlePassCell>();
    cell->onTap.Set(this, &BattlePassMainUIController::OnTap);
    cell->Show(Pass().config().rewards[size_t(index)]);
  });
  preview_->GetOrAdd<BattlePassCell>()->onTap.Set(this, &BattlePassMainUIController::OnTap);
}

void BattlePassMainUIController::AddEventListener() {
  SeasonWindow::AddEventListener();
  EventDispatcher& events = EventDispatcher::Instance();
  events.AddEventListener(Events::EventBattlePassBuyGoldenTicket, this, &BattlePassMainUIController::ShowUnlocked);
  events.AddEventListener(Events::OnBattlePassProgressChange, this, &BattlePassMainUIController::ShowProgress);
}

void BattlePassMainUIController::OnOpenWindow(const OpenArgs& args) {
  Pass().carrier().Report(CommonOpsEventAction::ShowEntry,
                          {"PopMainUI", Pass().standing().level - 1, args.Get<bool>(0, false)});
  fromLevel_ = args.Get<bool>(1, false);
  HomeHud::StepAside();
  track_->SetData(Pass().maxLevel());  // the last level is always beside it
  ShowStanding(Pass().Seen());
  track_->SetIndex(float(std::min(Pass().Seen().level, Pass().NextReward())) - 2);  // a prize that waits is in sight
  Refresh();
  ShowProgress();
  if (!Pass().storage().isOpenedMainUI) UIManager::Instance().OpenWindow(Help);
  Pass().storage().isOpenedMainUI = true;
  EventDispatcher::DispatchEvent(Events::OnBattlePassMainUIShow);
}

void BattlePassMainUIController::OnCloseWindow(bool) {
  HomeHud::ComeBack(this);
  EventDispatcher::DispatchEvent(Events::OnBattlePassMainUIHide);
}

void BattlePassMainUIController::OnUpdate() {
  timer_->SetText(Pass().carrier().GetStateLastTimeString());
  ShowPreview();
  ShowLuckyDays();
}

void BattlePassMainUIController::Refresh() {
  const bool open = Pass().state() == Activity::State::Open;
  if (!open) timer_->color = OverColor;
  GetItem("Root/PlayButton")->SetActive(open);
  GetItem("Root/Ended")->SetActive(!open);
  GetItem("Root/TicketButton")->SetActive(BattlePassSales::IsTicketOnOffer());
  GetItem("Root/LevelsButton")->SetActive(Pass().goldenTicketState() && !BattlePassSales::LevelBundles().empty());
  RefreshTrack();
}

// The golden prizes open one after the other.
void BattlePassMainUIController::ShowUnlocked() {
  constexpr float Pause = 0.12f;
  Refresh();
  Play("sfx_bp_lockopenrow");
  Play("sfx_bpbutton_levelrecharge");
  float delay = 0;
  for (const int level : track_->ShownIndices()) {
    PunchScale(track_->CellAt(level)->Need("Golden"), 0.2f, 0.4f).Delay(delay);
    delay += Pause;
  }
}

void BattlePassMainUIController::RefreshTrack() {
  track_->SetData(track_->Count());
  lock_->SetLastSibling();
  previewed_ = -1;
}

void BattlePassMainUIController::ShowStanding(const Standing& standing) {
  const int last = Pass().maxLevel(), needed = Pass().GetLevelUpCoins(standing.level);
  const bool full = standing.level > last;
  badge_->Get<Image>()->sprite = Pass().carrier().Art(full ? "badge_max" : "badge");
  badge_->Find<Text>("Text")->SetText(std::to_string(std::min(standing.level, last)));
  GetItem<Text>("Root/Level/Bar/ProgressText")->SetText(Format("{0}/{1}", standing.coins, needed));
  GetItem<Text>("Root/Level/Hint")
      ->SetText(!full                      ? Localized(Pass().carrier().WayToRise("season_pass_hint"))
                : Pass().GoldenChest() > 0 ? Localized("season_chest_fills", Pass().GoldenChest())
                                           : "");
  bar_->SetValue(float(standing.coins) / float(needed));
  lock_->SetActive(!full);
  lock_->SetPosition({LockAt(standing.level), 0});
}

// More may come meanwhile, such as levels that the player buys.
Routine BattlePassMainUIController::Rise() {
  do co_await ShowRise();
  while (Pass().standing() != Pass().Seen());
  if (Pass().goldenChestState()) OpenGoldenChest();
}

// The bar fills once for each level that the player hasn't seen yet, and the line moves on.
Routine BattlePassMainUIController::ShowRise() {
  constexpr float ForOne = 0.6f, ForAll = 3;
  const Standing now = Pass().standing();
  Standing shown = Pass().Seen();
  const float seconds = std::min(ForOne, ForAll / float(std::max(now.level - shown.level, 1)));
  const bool risen = now.level > shown.level;
  Pass().SetSeen(now);
  if (risen) Play("sfx_Easterday_unlock01");
  for (; shown.level < now.level; ++shown.level) {
    Play("sfx_bp_levelbar");
    co_await SlideTo(bar_.Get(), 1, seconds);
    ShowStanding({shown.level + 1, 0});
    lock_->SetPosition({LockAt(shown.level), 0});
    PunchScale(badge_.Get(), 0.25f, seconds / 2);
    Play(shown.level == Pass().maxLevel() ? "sfx_bp_chestkey" : "sfx_bp_iconup");
    Play("sfx_Easterday_unlock02");
    Play("sfx_bp_lvlockopen");
    track_->NearIndex(float(shown.level) - 1);
    co_await MoveX(lock_.Get(), LockAt(shown.level + 1), seconds / 2);
    Play("sfx_bp_lvlockclose");
  }
  const float part = float(now.coins) / float(Pass().GetLevelUpCoins(now.level));
  if (part > bar_->value) co_await SlideTo(bar_.Get(), part, seconds);
  ShowStanding(now);
  if (risen) {
    Refresh();  // more prizes can be taken, and fewer levels bought
    Play("sfx_bp_rewardcross");
    const int level = std::min(now.level, Pass().maxLevel());
    const auto flourish = UIManager::Instance().OpenWindow(LevelUp, UIWindowType::PopupTip, {level});
    if (flourish) co_await flourish->Closed();
  }
}

void BattlePassMainUIController::ShowProgress() {
  if (!rising_.Running()) rising_ = Start(Rise());
}

// The next level with a chest that isn't on the screen yet stands beside the track, and at its end the last one.
void BattlePassMainUIController::ShowPreview() {
  const auto shown = track_->ShownIndices();
  if (shown.empty()) return;
  const int next = std::min((shown.back() / SpecialLevels + 1) * SpecialLevels, Pass().maxLevel());
  if (std::exchange(previewed_, next) != next)
    preview_->Get<BattlePassCell>()->Show(Pass().config().rewards[size_t(next)]);
}

void BattlePassMainUIController::ShowLuckyDays() {
  const int64_t left = Pass().luckyDaysLastTime();
  if (left > 0 && !lucky_->ActiveSelf()) {
    Play("sfx_bpstart_double");
    Play("sfx_bp_doublebar");
    PunchScale(lucky_.Get(), 0.3f, 0.5f);
  }
  lucky_->SetActive(left > 0);
  lucky_->Find<Text>("Rate")->SetText(Format("X{0}", Pass().luckyDaysRewardRate()));
  lucky_->Find<Text>("Timer/Text")->SetText(CommonUtils::FormatLongToTimeStr(left));
}

void BattlePassMainUIController::OnTap(const Ref<SceneObject>& half, int level, bool golden) {
  const RewardState state = Pass().GetRewardState(level, golden);
  const auto* row = Pass().config().rewards.Find(level);
  const auto* chest = Pass().ChestOf(BattlePassActivityModel::GetRewards(*row, golden).front().id);
  if (state == RewardState::Claimed) return;
  if (chest && state != RewardState::Claimable) return ShowContents(*chest, half);
  if (state == RewardState::NotReached)
    return TipBoxController::ShowTipTop(Pass().carrier().WayToRise("pass_not_reached"), half);
  if (state == RewardState::Locked) {
    if (BattlePassSales::IsTicketOnOffer()) return void(UIManager::Instance().OpenWindow(BattlePassSales::Ticket));
    return TipBoxController::ShowTipTop("season_needs_ticket", half);
  }
  const Rewards::Items got = Pass().ClaimRewards(level, golden);
  Play(chest ? "sfx_bp_boxreward" : "sfx_bp_getreward");
  Play("sfx_bp_tick");
  if (chest) {
    Rewards::ShowChest(got, ChestType(chest->boxType));
  } else {
    Rewards::Fly(got, half->WorldPosition());
  }
  RefreshTrack();
}

void BattlePassMainUIController::OpenGoldenChest() {
  Play("sfx_bp_chestreward");
  After(0.45f, [] { Play("sfx_bp_rewardshow"); });
  Rewards::ShowChest(Pass().ClaimGoldenChestReward(), ChestType::Golden);
  ShowStanding(Pass().standing());
}

void BattlePassMainUIController::OnClickPlay() {
  Leave();
  RoomVisit::Instance().IsAway() ? SeasonRoom::Play() : void(LevelObjWindow::TryOpen());
}

}  // namespace larkmoor
