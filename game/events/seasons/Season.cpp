#include "game/events/seasons/Season.h"

#include "engine/assets/Asset.h"
#include "engine/platform/Preferences.h"
#include "engine/types/Json.h"
#include "game/config/ConfigSprite.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/LocaleConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/LiveEvents.h"
#include "game/events/battle_pass/BattlePassActivityModel.h"
#include "game/events/battle_pass/BattlePassMainUIController.h"
#include "game/events/frame/EventProgress.h"
#include "game/events/seasons/EasterActivitModel.h"
#include "game/events/seasons/SakuraActivityModel.h"
#include "game/events/seasons/SeasonRoom.h"
#include "game/flow/OpenConditions.h"
#include "game/flow/RoomResDownloadUtil.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/home/decorating/BlueprintWindows.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/rooms/RoomVisit.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/hotel/windows/LevelGoals.h"
#include "game/hotel/windows/UIScheduleGroup.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageBattlePassActivity.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/ui/UIManager.h"
#include "game/wallet/HotelDiamondModel.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor {
namespace {

using CutScene = CutSceneCtrl::CutSceneType;

constexpr Season::Kind Easter = {.passCoin = ResourceId::EasterPassCoin,
                                 .tables = BattlePassConfigManager::Easter,
                                 .schedule = eSchedule::Easter,
                                 .cover = CutScene::Black,
                                 .guide = HotelWorldGuideStepEnum::EasterEggActivityGuide,
                                 .ordersLeft = &LevelState::RemainEasterEggOrder,
                                 .collected = &LevelState::EasterEggCount,
                                 .picture = &LevelState::EasterEggSprite};
constexpr Season::Kind Blossom = {.passCoin = ResourceId::BlossomPassCoin,
                                  .tables = BattlePassConfigManager::Blossom,
                                  .schedule = eSchedule::Sakura,
                                  .cover = CutScene::Sakura,
                                  .guide = HotelWorldGuideStepEnum::SakuraActivityGuide,
                                  .hasHotel = true,
                                  .ordersLeft = &LevelState::RemainSakuraOrder,
                                  .collected = &LevelState::SakuraCoinCount,
                                  .picture = &LevelState::SakuraCoinSprite};

auto& Runs() { return HotelSave().hotelActivityData->activityBattlePass; }

// When the next hotel is open, guests bring nothing to the levels that come round again in an earlier one.
bool GivesNothing(int levelId) {
  const HotelWorldMapConfig* map = HotelConfigManager::Instance().GetMapConfig(levelId / 1000);
  return HotelConfigManager::Instance().IsLoopLevelNotLastMap(levelId) &&
         (!map || HotelMapModel::Instance().IsUnlock(map->OpenMap));
}

// Texts that a run brings along.
struct OwnWords {
  RECORD(OwnWords)
  FIELD(i18n, std::vector<AddedI18nConfig>);
};

constexpr char InvitationDay[] = "BattlePassLastNoticeWindowOpenTime";

// And notes it.
bool IsFirstToday(const char* notice) {
  const int today = Activity::DayOf(Activity::Now());
  if (engine::Preferences::Shared().GetInt(notice) == today) return false;
  engine::Preferences::Shared().SetInt(notice, today);
  return true;
}

}  // namespace

REGISTER(LiveEvent, "OPS_EVENT_TYPE_BATTLE_PASS", LiveEvent::Of<EasterActivitModel>);
REGISTER(LiveEvent, "OPS_EVENT_TYPE_SAKURA", LiveEvent::Of<SakuraActivityModel>);

EasterActivitModel::EasterActivitModel() : ActivityEntityBaseModel(Easter) { activityName = "Easter"; }
SakuraActivityModel::SakuraActivityModel() : ActivityEntityBaseModel(Blossom) { activityName = "Sakura"; }

std::vector<Season*> Season::All() { return {&EasterActivitModel::Instance(), &SakuraActivityModel::Instance()}; }

bool Season::Init() {
  ControlCenterModel::Instance().RegisterSchedule(
      kind_.schedule, [this](SceneObject& slot, UIScheduleSource source, int levelId) {
        return ShowProgress(slot, source == UIScheduleSource::LevelResult, levelId);
      });
  return true;
}

// The schedule tells of a run before it begins, and of the next one once it is over.
void Season::InitFromServerData(const ResActivity& record) {
  if (record.ActivityId != ActivityId) roomReady_ = false;
  OwnWords words;
  if (tables().Use(record.Config) && FromJson(words, record.Config))
    LocaleConfigManager::Instance().AddedI18nConfigs(words.i18n);
  ScheduledRun::InitFromServerData(record);
  TryDownloadRoomRes();
}

// Whoever has begun a run stays in it.
bool Season::CheckCondition() const {
  const auto* run = Runs().Find(StorageKey());
  if (run && run->valid) return true;
  const BattlePassConfig& row = tables().activity();
  return Activity::Now() < EndTime && ActivityModel::CheckOpenType(row.openType, row.openTypeParam);
}

void Season::OnActivityStateUpdate(State before) {
  if (state() == State::Open || state() == State::InReward) {
    BattlePassActivityModel::Instance().Follow(*this);
    Record().valid = 1;
  } else if (IsInRoom()) {
    RoomVisit::Instance().Leave();
  }
  EventDispatcher::DispatchEvent(Events::EventBattlePassStateUpdate);
  EventDispatcher::DispatchEvent(Events::OnActivityStateChanged, before, state());
}

bool Season::IsActivityOpened() const { return roomReady_ && ScheduledRun::IsActivityOpened(); }
bool Season::IsInNoticeReward() const { return roomReady_ && state() == State::InReward; }

StorageBattlePassActivity& Season::Record() const {
  StorageBattlePassActivity& run = RecordIn(Runs());
  if (run.level < 1) run.level = 1;
  return run;
}

int Season::Balance() const { return HotelItemModel::Instance().ItemNumber(CurrencyId()); }

bool Season::CanPayNext() const { return NextPrice() > 0 && Balance() >= NextPrice(); }

int Season::DiamondsFor(int amount) const {
  const int rate = tables().activity().currencyDiamondRate;
  return (amount + rate - 1) / rate;
}

bool Season::BuyCurrency(int amount) {
  const auto reason = BiEventBellcrest::ItemChangeReason::GameEventEasterdayExchange;
  if (amount < 1 || !HotelDiamondModel::Instance().CostDiamond(DiamondsFor(amount), reason)) return false;
  AddPresents(amount, reason);
  return true;
}

void Season::AddPresents(int count, const ItemChangeReasonArgs& reason) const {
  HotelItemModel::Instance().AddItem(CurrencyId(), count, reason);
  BattlePassActivityModel& pass = BattlePassActivityModel::Instance();
  if (&pass.carrier() == this && FurnitureForPass().empty()) pass.AddCoin(count * tables().activity().coinsForPresent);
}

bool Season::BuyMissing(int amount) {
  return BuyCurrency(DiamondsFor(amount) * tables().activity().currencyDiamondRate);
}

std::string Season::Title() const { return "season_title_" + tables().activity().atlasPath; }

engine::SpritePtr Season::CurrencySprite() const { return HotelItemModel::Instance().GetItemSprite(CurrencyId()); }

engine::SpritePtr Season::Art(std::string_view name) const {
  return engine::Assets::Get<Sprite>(tables().activity().atlasPath + "/" + std::string(name));
}

// --- Its room

bool Season::IsInRoom() const { return RoomVisit::Instance().RoomId() == RoomId(); }

bool Season::IsRoomOpen() const { return IsActivityOpened() || IsInNoticeReward(); }

bool Season::EnterRoom(Callback<> then, bool covered) {
  if (!IsRoomOpen()) return false;
  const auto cover = covered ? std::nullopt : std::optional(kind_.cover);
  return RoomVisit::Instance().Enter(
      {.id = RoomId(), .hud = SeasonRoom::Path, .currency = CurrencyId(), .adjust = SeasonRoom::Adjust, .cover = cover},
      [this, then] { IsRoomOpen() ? then() : RoomVisit::Instance().Leave(); });  // it may have ended on the way
}

bool Season::Visit(bool toPass) {
  return EnterRoom([this, toPass] {
    IsFirstToday(InvitationDay);  // who has been here today needs no invitation
    HotelWorldGuideManager& guides = HotelWorldGuideManager::Instance();
    const bool isNew = IsActivityOpened() && !IsFurnished() && !Record().isOpenedMainUI && guides.OpenGuide;
    if (isNew && guides.CanDoGuide(kind_.guide, 0)) {
      BlueprintController::ShowBluePrint(*RoomManager::Instance().GetRoom(RoomId()));
      guides.CheckGuide(kind_.guide);
    } else if (toPass) {
      BattlePassMainUIController::OpenAuto(true);
    }
  });
}

// Whoever leaves the room is back in the home's hotel.
void Season::EnterHotel() const {
  const int mapId = RoomManager::Instance().GetRoom(RoomId())->MapId();
  if (!kind_.hasHotel || ClientMgr::Instance().CurMapId() == mapId) return;
  if (HotelMapModel& maps = HotelMapModel::Instance(); !maps.IsUnlock(mapId)) maps.UnlockMap(mapId);
  ClientMgr::Instance().EnterMap(mapId);
}

int Season::NextPrice() const {
  const int place = RoomManager::Instance().GetDecorLeastCost(RoomId());
  if (place > 0 || !HasLevelsLeft()) return place;
  int least = 0;
  for (const RoomItem* piece : FurnitureForPass()) {
    for (const auto [id, count] : piece->Price())
      if (id == CurrencyId() && (least == 0 || count < least)) least = count;
  }
  return least;
}

bool Season::IsFurnished() const { return RoomManager::Instance().GetRoom(RoomId())->Data().IsRoomComplete(); }

std::vector<const RoomItem*> Season::FurnitureForPass() const {
  std::vector<const RoomItem*> furniture;
  for (RoomNode& place : RoomManager::Instance().GetRoom(RoomId())->Nodes()) {
    for (const RoomItem& piece : place.Items())
      if (!piece.IsPurchased() && SeasonRoom::RaisesPass(piece)) furniture.push_back(&piece);
  }
  return furniture;
}

const char* Season::WayToRise(const char* furniture) const {
  if (FurnitureForPass().empty()) return "season_pass_by_presents";
  return IsFurnished() ? "season_pass_by_better" : furniture;
}

bool Season::HasShower() const {
  constexpr int BlossomShower = 1012;
  return kind_.hasHotel && HotelItemModel::Instance().ItemNumber(BlossomShower) > 0;
}

void Season::TryDownloadRoomRes() {
  if (!initedFromServer || roomReady_) return;
  roomReady_ = LevelResVisiter::IsRoomResReady(RoomId());
  RoomResDownloadUtil& rooms = RoomResDownloadUtil::Instance();
  if (roomReady_ || rooms.IsRoomDownloading(RoomId())) return;
  rooms.StartDownload(RoomId(), {}, [this](bool arrived) {
    if (arrived) roomReady_ = LevelResVisiter::IsRoomResReady(RoomId());
    EventDispatcher::DispatchEvent(Events::ACTIVITY_UPDATE);
  });
}

// --- In the hotel's levels

int Season::GetLevelEggCnt(int levelId) const {
  if (!IsActivityOpened() || GivesNothing(levelId)) return 0;
  const int least = tables().GetConst(BattlePassConfigManager::RandomEggMin, 0);
  const int most = tables().GetConst(BattlePassConfigManager::RandomEggMax, 0);
  return int(GameRandom().Int(least, most + 1));
}

int Season::PresentsPerGuest() const {
  const bool inOwnHotel = kind_.hasHotel && ClientMgr::Instance().CurActivityMapType() == ActivityMapType::Sakura;
  return inOwnHotel ? tables().GetConst(BattlePassConfigManager::ActivityCoinMul, 1) : 1;
}

void Season::BeginLevel(LevelState& level) const {
  level.*kind_.ordersLeft = GetLevelEggCnt(level.HotelLevelConfig->LevelId);
  level.*kind_.picture = CurrencySprite();
  if (kind_.hasHotel) level.SakuraCoinsPerOrder = PresentsPerGuest();
}

void Season::EndLevel(const LevelState& level, bool won) const {
  if (const int collected = level.*kind_.collected; won && collected > 0)
    AddPresents(collected, BiEventBellcrest::ItemChangeReason::PassLevel);
}

int Season::AtStake(const LevelState& level, int levelId) const {
  return ScheduledRun::IsActivityOpened() && !GivesNothing(levelId) ? level.*kind_.collected : 0;
}

// How much of what comes next the player can pay. Where nothing is left to buy, presents go into the pass. It stays
// full only once that is full, too.
int Season::ShowProgress(SceneObject& slot, bool afterLevel, int levelId) const {
  const ClientMgr& hotel = ClientMgr::Instance();
  if (!IsActivityOpened() || GivesNothing(afterLevel ? hotel.LastFightLevelId() : levelId)) return 0;
  if (const BattlePassConfig& row = tables().activity();
      afterLevel && row.openType == std::vector{1} && row.openTypeParam == std::vector{hotel.LastFightLevelId()})
    return 0;  // the level has just opened the season
  const int price = NextPrice(), gained = afterLevel && RunningLevel() ? (*RunningLevel()).*kind_.collected : 0;
  const bool intoPass = price == 0 && HasLevelsLeft();
  const HotelItemConfig* item = HotelItemModel::Instance().GetItemConfigByID(intoPass ? kind_.passCoin : CurrencyId());
  const std::string icon = ConfigSpritePath(item->Picture());
  EventProgress::View view{.icon = icon,
                           .done = 1,
                           .badge = PresentsPerGuest() > 1 ? Format("x{0}", PresentsPerGuest()) : "",
                           .whenFull = price > 0 || intoPass ? "order_ready" : "season_progress_full",
                           .tap = SeasonRoom::OnTapProgress};
  if (price > 0) {
    view.done = Balance();
    view.total = price;
    view.gained = gained;
  } else if (intoPass) {
    const BattlePassActivityModel& pass = BattlePassActivityModel::Instance();
    const auto now = pass.standing(), before = pass.After(-gained * tables().activity().coinsForPresent);
    view.total = pass.GetLevelUpCoins(before.level);
    view.done = now.level > before.level ? view.total : now.coins;
    view.gained = view.done - before.coins;
  }
  return bool(EventProgress::Create(slot, view));
}

bool Season::HasLevelsLeft() const {
  const BattlePassActivityModel& pass = BattlePassActivityModel::Instance();
  return &pass.carrier() == this && pass.standing().level <= pass.maxLevel();
}

// There is a place to furnish, a level of the pass to reach, or a prize to fetch. At the end guests bring nothing more.
bool Season::IsWorthAVisit() const {
  const BattlePassActivityModel& pass = BattlePassActivityModel::Instance();
  if (pass.hasUnclaimedReward()) return true;
  if (IsInNoticeReward()) return CanPayNext();
  return !IsFurnished() || HasLevelsLeft();
}

bool Season::TryOpenLoginUI() {
  BattlePassActivityModel& pass = BattlePassActivityModel::Instance();
  if (pass.TryOpenLastActivityEndWindow()) return true;
  if ((!IsActivityOpened() && !IsInNoticeReward()) || !IsWorthAVisit()) return false;
  if (IsFirstToday(InvitationDay)) return bool(UIManager::Instance().OpenWindow(SeasonRoom::Invitation));
  return pass.luckyDaysLastTime() > 0 && IsFirstToday("BattlePassLastNoticeWindowOpenTime2") &&
         UIManager::Instance().OpenWindow(SeasonRoom::Invitation, UIWindowType::PopupTip,
                                          {SeasonRoom::Notice::LuckyDays});
}

}  // namespace larkmoor
