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
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/windows/LevelObjWindow.h"
#include "game/rewards/flights/EffectManager.h"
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
  icon->Get<Image>()->sprite = chest ? ConfigSprite(chest->Picture()) : Rewards::Icon(prize.id);
}

// What is drawn only when the chest opens is still wrapped, and there may be more or less of it.
void ShowContents(const BattlePassChestsConfig& chest, const Ref<SceneObject>& half) {
  std::vector<TipBoxItemsController::TipBoxItemInfo> items;
  for (const ItemData& item : ItemData::Zip(chest.rewards, chest.Counts())) {
    if (const auto* draw = item.id < 0 ? Pass().config().random.Find(-item.id) : nullptr)
      items.push_back({item.id, draw->Least(), Assets::Get<Sprite>("icons/gift"), draw->Most()});
    else
      items.push_back({item.id, item.count, Rewards::Icon(item.id)});
  }
  TipBoxItemsController::ShowTip("pass_chest_contents", items, half);
}

}  // namespace

// --- A level's prizes

void BattlePassCell::Show(int level, const Standing& at) {
  level_ = level;
  const bool reached = level < at.level;
  const auto badge = Object().Need("Badge");
  const auto look = badge->Get<Image>();
  look->sprite = Pass().carrier().Art(level % SpecialLevels == 0 ? "badge_five" : "badge");
  look->material = reached ? Material::Normal : Material::Grey;
  look->touchable = !reached;
  badge->Get<Button>()->onClick.Set(this, [badge, level] {
    TipBoxController::ShowTipTop(Localized("pass_points_missing", Pass().CoinsToPrize(level)), badge);
  });
  badge->Find<Text>("Text")->SetText(level > 0 ? std::to_string(level) : "");
  for (const bool golden : {true, false}) ShowHalf(*Pass().config().rewards.Find(level), golden, at);
}

void BattlePassCell::Open(const Standing& at) {
  Show(level_, at);
  const auto half = Object().Need("Golden"), lock = half->Need("Lock");
  PunchScale(half, 0.2f, 0.4f);
  lock->SetActive(true);
  Scale(lock, 0, 0.3f).Ease(Ease::InBack).OnKill({lock.Get(), [lock] {
                                                    lock->SetActive(false);
                                                    lock->SetScale(1);
                                                  }});
}

void BattlePassCell::Reach(const Standing& at) {
  Show(level_, at);
  const auto badge = Object().Need("Badge");
  PunchScale(badge, 0.4f, 0.5f);
  // The cell may soon show another level.
  const auto glow = EffectManager::Instance().PlayEffect("vfx_Feedback_001", Object().Parent(), 1);
  glow->SetWorldPosition(badge->WorldPosition());
}

void BattlePassCell::ShowHalf(const BattlePassRewardsConfig& row, bool golden, const Standing& at) {
  const auto half = Object().Need(golden ? "Golden" : "Free");
  const RewardState state = Pass().GetRewardState(row.level, golden, at);
  Rewards::Items prizes = BattlePassActivityModel::GetRewards(row, golden);
  if (state != RewardState::Claimed) std::ranges::transform(prizes, prizes.begin(), Rewards::Useful);
  const bool several = prizes.size() > 1;
  half->Need("Icon")->SetActive(!several);
  half->Need("CountText")->SetActive(!several);
  ShowPrize(half->Need("Icon"), prizes.front());
  half->Find<Text>("CountText")->SetText(prizes.front().id < 0 ? "" : Rewards::AmountText(prizes.front()));
  if (const auto all = half->Find("Several")) {
    all->SetActive(several);
    for (int i = 0; i < all->ChildCount(); ++i) {  // the first ones
      const bool has = several && i < int(prizes.size());
      all->Child(i)->SetActive(has);
      if (has) ShowPrize(all->Child(i), prizes[size_t(i)]);
    }
  }

  const bool special = golden && row.level > 0 && row.level % SpecialLevels == 0;
  half->Get<Image>()->sprite = Pass().carrier().Art(special ? "half_special" : golden ? "half_gold" : "half_free");
  half->Get<Animator>()->Play(state == RewardState::Claimed ? "claimed" : "ready");
  half->Need("Lock")->SetActive(state == RewardState::Locked);
  half->Need("Ready")->SetActive(state == RewardState::Claimable);
  half->Get<Button>()->onClick.Set(this, [this, half, level = row.level, golden] { onTap(half, level, golden); });
}

// --- How it works: shown by itself on the first visit of each run

class BattlePassMainHelpController : public SeasonWindow {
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
    cell->Show(index, shown_);
    lock_->SetLastSibling();  // the cell may be new
  });
  BindClick(lock_->Need("Lock"), [this] { TipBoxController::ShowTipTop("pass_lock", lock_->Need("Lock")); });
  BindClick("Root/Chest", {this, &BattlePassMainUIController::OnTapChest});
  preview_->GetOrAdd<BattlePassCell>()->onTap.Set(this, &BattlePassMainUIController::OnTap);
}

void BattlePassMainUIController::AddEventListener() {
  SeasonWindow::AddEventListener();
  EventDispatcher& events = EventDispatcher::Instance();
  events.AddEventListener(Events::EventBattlePassBuyGoldenTicket, this, &BattlePassMainUIController::ShowProgress);
  events.AddEventListener(Events::OnBattlePassProgressChange, this, &BattlePassMainUIController::ShowProgress);
}

void BattlePassMainUIController::OnOpenWindow(const OpenArgs& args) {
  Pass().carrier().Report(CommonOpsEventAction::ShowEntry,
                          {"PopMainUI", Pass().standing().level - 1, args.Get<bool>(0, false)});
  fromLevel_ = args.Get<bool>(1, false);
  GetItem<Text>("Root/PlayButton/Text")->SetText(Localized("UI_level_level", ClientMgr::Instance().CurLevel()));
  HomeHud::StepAside();
  shown_ = Pass().Seen();
  track_->SetData(Pass().maxLevel());  // the last level is always beside it
  ShowStanding(shown_);
  track_->SetIndex(float(std::min(shown_.level, Pass().NextReward())) - 2);  // a prize that waits is in sight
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
  GetItem("Root/PlayButton")->SetActive(open && !Pass().carrier().HasHotel());  // that one is played from its room
  GetItem("Root/Ended")->SetActive(!open);
  GetItem("Root/Chest")->SetActive(!open);
  GetItem("Root/TicketButton")->SetActive(BattlePassSales::IsTicketOnOffer());
  GetItem("Root/LevelsButton")->SetActive(shown_.golden && !BattlePassSales::LevelBundles().empty());
  RefreshTrack();
}

void BattlePassMainUIController::RefreshTrack() {
  track_->SetData(track_->Count());
  lock_->SetActive(shown_.level <= Pass().maxLevel());
  lock_->SetPosition({LockAt(shown_.level), 0});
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
}

// What the player hasn't seen yet, once nothing covers it. More may come meanwhile, such as levels that are bought.
Routine BattlePassMainUIController::Rise() {
  do {
    co_await Until{[this] { return UIManager::Instance().GetCurrentFocusWindow().Get() == this; }};
    if (Pass().standing().golden && !shown_.golden) co_await OpenGolden();
    co_await FillBar();
    if (Pass().Seen().level > shown_.level) co_await MoveLock();
    shown_ = Pass().Seen();
    Refresh();  // more prizes can be taken, and fewer levels bought
  } while (Pass().standing() != Pass().Seen());
  if (Pass().goldenChestState()) OpenGoldenChest();
}

// One prize after the other.
Routine BattlePassMainUIController::OpenGolden() {
  constexpr float Pause = 0.15f;
  Refresh();  // the ticket is sold
  shown_.golden = true;
  Pass().SetSeen(shown_);
  Play("sfx_bp_lockopenrow");
  std::vector<Ref<SceneObject>> cells;
  for (const int level : track_->ShownIndices()) cells.push_back(track_->CellAt(level));
  cells.push_back(preview_.Get());
  for (const auto& cell : cells) {
    if (cell) cell->Get<BattlePassCell>()->Open(shown_);
    co_await Seconds{Pause};
  }
  Refresh();
  Play("sfx_bpbutton_levelrecharge");
  PunchScale(GetItem("Root/LevelsButton"), 0.2f, 0.4f);
}

// Once for each new level.
Routine BattlePassMainUIController::FillBar() {
  constexpr float ForOne = 0.6f, ForAll = 2;
  const Standing now = Pass().standing(), before = Pass().Seen();
  const float seconds = std::min(Pass().config().GetSeconds(BattlePassConfigManager::SecondsOfBar, ForOne),
                                 ForAll / float(std::max(now.level - before.level, 1)));
  Pass().SetSeen(now);
  for (int level = before.level; level < now.level; ++level) {
    Play("sfx_bp_levelbar");
    co_await SlideTo(bar_.Get(), 1, seconds);
    ShowStanding({level + 1});
    PunchScale(badge_.Get(), 0.25f, seconds / 2);
    Play(level == Pass().maxLevel() ? "sfx_bp_chestkey" : "sfx_bp_iconup");
  }
  const float part = float(now.coins) / float(Pass().GetLevelUpCoins(now.level));
  if (part > bar_->value) co_await SlideTo(bar_.Get(), part, seconds);
  ShowStanding(now);
}

// The badge opens the lock, which moves on past the new prizes.
Routine BattlePassMainUIController::MoveLock() {
  constexpr float Opening = 0.3f, ForOne = 0.4f, ForAll = 2;
  const float flight = Pass().config().GetSeconds(BattlePassConfigManager::SecondsOfTrail, 0.6f);
  const int level = Pass().Seen().level;
  track_->NearIndex(float(shown_.level) - 2);
  Play("sfx_Easterday_unlock01");
  EffectManager::Instance().FlyObject(EffectManager::StarTrail,
                                      {.srcPos = badge_->WorldPosition(), .endTrans = lock_.Get(), .time = flight});
  co_await Seconds{flight};
  Play("sfx_Easterday_unlock02");
  Play("sfx_bp_lvlockopen");
  co_await Seconds{Opening};
  const auto flourish =
      UIManager::Instance().OpenWindow(LevelUp, UIWindowType::PopupTip, {std::min(level, Pass().maxLevel())});
  if (flourish) co_await flourish->Closed();

  const float seconds = std::min(ForOne, ForAll / float(level - shown_.level));
  while (shown_.level < level) {
    track_->NearIndex(float(++shown_.level) - 2);
    co_await MoveX(lock_.Get(), LockAt(shown_.level), seconds);
    if (const auto reached = track_->CellAt(shown_.level - 1)) reached->Get<BattlePassCell>()->Reach(shown_);
  }
  Play("sfx_bp_lvlockclose");
  Play("sfx_bp_rewardcross");
}

void BattlePassMainUIController::ShowProgress() {
  if (!rising_.Running()) rising_ = Start(Rise());
}

// The next level with a chest that isn't on the screen yet stands beside the track, and at its end the last one.
void BattlePassMainUIController::ShowPreview() {
  const auto shown = track_->ShownIndices();
  if (shown.empty()) return;
  const int next = std::min((shown.back() / SpecialLevels + 1) * SpecialLevels, Pass().maxLevel());
  if (std::exchange(previewed_, next) != next) preview_->Get<BattlePassCell>()->Show(next, shown_);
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
  if (state != Pass().GetRewardState(level, golden, shown_)) return;  // it is about to open
  const auto* row = Pass().config().rewards.Find(level);
  const auto* chest = Pass().ChestOf(BattlePassActivityModel::GetRewards(*row, golden).front().id);
  if (state == RewardState::Claimed) return;
  if (chest && state != RewardState::Claimable) return ShowContents(*chest, half);
  if (state == RewardState::NotReached) {
    const std::string usual = Pass().config().GetText(BattlePassConfigManager::NotReachedText, "pass_not_reached");
    return TipBoxController::ShowTipTop(Pass().carrier().WayToRise(usual.c_str()), half);
  }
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

void BattlePassMainUIController::OnTapChest() {
  if (Pass().goldenChestState()) return OpenGoldenChest();
  const int last = Pass().maxLevel();
  TipBoxController::ShowTip(Localized("pass_chest_help", last, Pass().GetLevelUpCoins(last + 1)),
                            GetItem("Root/Chest"));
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
