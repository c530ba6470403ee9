#include "game/hotel/level/HotelLevelCollection.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "game/config/HotelConfigManager.h"
#include "game/core/Format.h"
#include "game/core/events/LevelEvents.h"
#include "game/hotel/actors/GuestOrder.h"
#include "game/hotel/actors/GuestStay.h"
#include "game/hotel/actors/HotelCar.h"
#include "game/hotel/actors/Musician.h"
#include "game/hotel/actors/Receptionist.h"
#include "game/hotel/actors/Waiter.h"
#include "game/hotel/facilities/HotelBaseComponent.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/FacilityLines.h"
#include "game/hotel/level/GuestSpawner.h"
#include "game/hotel/level/GuideCues.h"
#include "game/hotel/level/HotelQueuePointManager.h"
#include "game/hotel/level/HotelUnlockModel.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/hotel/level/LevelBoosters.h"
#include "game/hotel/level/LevelEnding.h"
#include "game/hotel/level/LevelEvent.h"
#include "game/hotel/level/LevelOpening.h"
#include "game/hotel/level/LevelReport.h"
#include "game/hotel/level/ReceptionDesk.h"
#include "game/hotel/level/RoomServiceGenerator.h"
#include "game/hotel/reputation/HotelReputationModel.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/wallet/HotelEnergyModel.h"

namespace larkmoor {
namespace {

using Side = ReceptionDesk::Side;

constexpr float RunOutSeconds = 2;  // for the last guest to walk away
constexpr float ParkingSpeed = 2300;

// The level's guests, as the waves of orders see them.
class GuestsInRooms final : public RoomServiceGenerator::Rooms {
 public:
  explicit GuestsInRooms(const HotelLevelCollection& level) : level_(level) {}

  int Willing() const override { return int(std::count_if(Guests().begin(), Guests().end(), IsWilling)); }
  int Allowed() const override { return level_.AllowCallServiceCountNow(); }
  bool IsHaveNothingToDo() const override { return level_.SceneCtr->IsHaveNothingToDo(); }
  void Call(const GeneratorRoomServiceInfo& order) override {
    auto before = GameRandom().Int(0, Willing());
    for (const auto& guest : Guests()) {
      if (IsWilling(guest) && before-- == 0) return guest->Stay().AcceptRoomService(order);
    }
  }
  void NoMoreOrders() override {
    for (const auto& guest : Guests()) {
      if (guest) guest->Stay().DropRoomServices();
    }
  }

 private:
  static bool IsWilling(const Ref<Guest>& guest) { return guest && guest->Stay().CanAcceptRoomServiceNow(); }
  const std::vector<Ref<Guest>>& Guests() const { return level_.CurrentGuestList; }

  const HotelLevelCollection& level_;
};

int LevelState::*CounterOf(eConditionType goal) {
  constexpr int LevelState::*Counters[] = {nullptr, &LevelState::Money, &LevelState::LikeCount,
                                           &LevelState::SatisfactionCount, &LevelState::MathRoomCount};
  return size_t(goal) < std::size(Counters) ? Counters[size_t(goal)] : nullptr;
}

void TellHud() { EventDispatcher::DispatchEvent(Events::GAMEDATA_CHANGE); }

}  // namespace

struct HotelLevelCollection::Run {
  explicit Run(HotelLevelCollection& level)
      : opening(level), spawner(level), desk(level), inRooms(level), boosters(level), ending(level, boosters) {}

  LevelOpening opening;
  GuestSpawner spawner;
  ReceptionDesk desk;
  FacilityLines lines;
  GuestsInRooms inRooms;
  RoomServiceGenerator roomService{inRooms};
  LevelBoosters boosters;
  LevelEnding ending;
  GuideCues cues;
  float runOut = 0;  // seconds since everybody is leaving
};

HotelLevelCollection::HotelLevelCollection() : run_(std::make_unique<Run>(*this)) {}
HotelLevelCollection::~HotelLevelCollection() = default;

ReceptionDesk& HotelLevelCollection::Desk() const { return run_->desk; }
FacilityLines& HotelLevelCollection::Lines() const { return run_->lines; }
GuestSpawner& HotelLevelCollection::Spawner() const { return run_->spawner; }
RoomServiceGenerator& HotelLevelCollection::RoomService() const { return run_->roomService; }

// --- Its course

bool HotelLevelCollection::Start(const std::vector<int>& boosters) {
  ClientMgr& hotel = ClientMgr::Instance();
  const auto* row = HotelConfigManager::Instance().GetHotelLevelConfigById(hotel.CurLevelId);
  if (!row || hotel.IsInTheGame) {
    Log::Warning(Format(row ? "level {0} can't begin during another game" : "there is no level {0}", hotel.CurLevelId));
    return false;
  }
  hotel.IsInTheGame = true;
  hotel.UpgradeModel->CanShowArrive = false;
  HotelSave().lastLevel = row->LevelId;
  SceneCtr->ConstructCache();
  CleanLevel();
  Load(*row);
  // Whoever offers a level has asked for the energy already.
  (void)HotelEnergyModel::Instance().CostEnergy(1, BiEventBellcrest::ItemChangeReason::PlayLevel);
  AudioManager::Instance().ResumeAllMusic();

  LevelEvents::Start(*this);
  run_->spawner.Begin();
  run_->boosters.Begin(boosters);
  run_->ending.WatchFailConditions();
  run_->cues.Watch(*this);
  run_->opening.Begin();
  return true;
}

void HotelLevelCollection::Load(const larkmoor::HotelLevelConfig& row) {
  HotelLevelConfig = &row;
  LastTime = LevelTime = float(row.TimeOut);
  CompleteCondition = ConvertToCondition(row.ObjectiveType);
  CompleteTarget = row.ObjectiveValue;
  for (int type : row.FailType) {
    const eFaildConditionType condition = ConvertToFaildCondition(type);
    if (condition != eFaildConditionType::None && !HasFailCondition(condition)) FaildConditions.push_back(condition);
  }
  RoomServiceCeilingCount = row.RoomServiceLimit;
  AllRoomOrderCount = std::accumulate(row.RoomOrderCount.begin(), row.RoomOrderCount.end(), 0);
  RemainMoreCoinOrder = HotelReputationModel::Instance().GetMoreCoinOrderCnt(row.LevelId);

  // What the goal asks for is there to be had, however little of the home is decorated.
  const int mapId = CommonUtils::GetMapIdByLevelId(row.LevelId);
  IsEnableLike = HotelUnlockModel::IsEnableLike(mapId) || CompleteCondition == eConditionType::Like;
  IsEnableSmile = HotelUnlockModel::IsEnableSmile(mapId) || CompleteCondition == eConditionType::Satisfaction;
  IsEnableMatchRoom = HotelUnlockModel::IsEnableMatchRoom(mapId) || CompleteCondition == eConditionType::MatchRoom;
  IsEnableVipGuest = HotelUnlockModel::IsEnableVipGuest(mapId);
}

void HotelLevelCollection::Tick(float seconds) {
  if (IsPauseTime) seconds = 0;
  if (run_->runOut == 0) {  // after the last guest all stands still
    for (const auto& facility : SceneCtr->HotelComponents) facility->Tick(seconds);
  }
  if (!IsStart || IsPause) return;
  std::erase(CurrentGuestList, nullptr);

  if (Spawner().IsEverybodyLeaving()) {
    if (IsInGuide) return;
    if (IsUseTimelineConfig) return Spawner().BeginOwnTimeline();
    if ((run_->runOut += seconds) >= RunOutSeconds) End();
    return;
  }
  run_->runOut = 0;
  PlayTime += seconds;
  if (!IsUseTimelineConfig) LastTime = std::max(LastTime - seconds, 0.f);
  if (LastTime <= 0) return End();

  Spawner().Tick(seconds);
  if (!IsPauseTime) RoomService().Tick(seconds);
  for (const auto& guest : CurrentGuestList) {
    if (guest) guest->Tick(seconds);
  }
}

void HotelLevelCollection::Pause() { SetPaused(true); }
void HotelLevelCollection::Resume() { SetPaused(false); }

void HotelLevelCollection::SetPaused(bool paused) {
  IsPause = paused;
  const ClientMgr& hotel = ClientMgr::Instance();
  std::vector<Ref<Character>> people{hotel.Waiter, hotel.Receptionist, hotel.Musician};
  people.insert(people.end(), CurrentGuestList.begin(), CurrentGuestList.end());
  for (const auto& person : people) {
    if (person) person->SetPause(paused);
  }
  paused ? SceneCtr->Pause() : SceneCtr->Resume();
}

void HotelLevelCollection::CleanLevel() {
  const ClientMgr& hotel = ClientMgr::Instance();
  Resume();
  hotel.Waiter->ReSetGameInfo(false);
  hotel.Receptionist->ReSetGameInfo(false);
  HotelQueuePointManager::Instance().ClearGuests();
  static_cast<LevelState&>(*this) = {};
  run_ = std::make_unique<Run>(*this);
  SceneCtr->OnLevelClean();
  EventDispatcher::DispatchEvent(Events::CLEAN_LEVEL);
}

// --- Its end

void HotelLevelCollection::End() { run_->ending.End(); }
int HotelLevelCollection::ChancePrice() const { return run_->ending.ChancePrice(); }
bool HotelLevelCollection::ChanceBringsShoes() const { return run_->ending.ChanceBringsShoes(); }
bool HotelLevelCollection::TakeChance(LevelChanceType kind) { return run_->ending.TakeChance(kind); }
void HotelLevelCollection::TakeWeakenChance(LevelChanceType kind) { run_->ending.TakeWeakenChance(kind); }

void HotelLevelCollection::SendLevelInfoBI() {
  if (HotelLevelConfig) LevelReport::Send(*this, run_->ending.BoughtChances());
}

void HotelLevelCollection::DebugComplete() {
  if (!IsStart) return;
  FaildReason.clear();
  AddCurrentMainObject(CompleteTarget - GetCurrent());
  const float vipShare = HotelReputationModel::Instance().GetVipGuestPercent(HotelLevelConfig->LevelId);
  VipGuestCheckCount = int(std::ceil(vipShare * float(HotelLevelConfig->GuestCount)));
  FinishedLevelRushOrder = LevelRushOrderCount;
  TellHud();
  End();
}

// --- Its goal

int HotelLevelCollection::GetCurrent(eConditionType kind) const {
  const auto counter = CounterOf(kind == eConditionType::None ? CompleteCondition : kind);
  return counter ? this->*counter : 0;
}

void HotelLevelCollection::AddCurrentMainObject(int count) {
  if (const auto counter = CounterOf(CompleteCondition)) this->*counter += count;
}

bool HotelLevelCollection::HasFailCondition(eFaildConditionType condition) const {
  return std::count(FaildConditions.begin(), FaildConditions.end(), condition) > 0;
}

SpritePtr HotelLevelCollection::GetMainObjectiveSprite() const {
  return HotelUtils::GetMainObjectiveSprite(CompleteCondition);
}

eConditionType HotelLevelCollection::ConvertToCondition(int objectiveType) {
  const bool known = objectiveType >= 0 && objectiveType <= int(LevelObjectiveType::MatchingRoom);
  return known ? eConditionType(objectiveType + 1) : eConditionType::None;
}

eFaildConditionType HotelLevelCollection::ConvertToFaildCondition(int failType) {
  const bool known = failType > 0 && failType <= int(eFaildConditionType::MissGuest);
  return known ? eFaildConditionType(failType) : eFaildConditionType::None;
}

void HotelLevelCollection::AddMoney(int coins) {
  Money += coins;
  TellHud();
}

void HotelLevelCollection::AddLike(const Ref<Guest>& guest) {
  ++LikeCount;
  EventDispatcher::DispatchEvent(Events::GUEST_LIKE, guest);
  TellHud();
}

void HotelLevelCollection::AddSmile(const Ref<Guest>& guest) {
  ++SatisfactionCount;
  EventDispatcher::DispatchEvent(Events::GUEST_SMILE, guest);
  TellHud();
}

void HotelLevelCollection::AddMathRoom() {
  ++MathRoomCount;
  TellHud();
}

void HotelLevelCollection::ChangeRemainGuestCount(int change) {
  RemainGuestCount = std::max(RemainGuestCount + change, 0);
  TellHud();
}

// --- Its guests

eCanWorkReason HotelLevelCollection::CanCheckIn() const { return Desk().CanServe(Side::In); }
eCanWorkReason HotelLevelCollection::CanCheckOut() const { return Desk().CanServe(Side::Out); }
eCanWorkReason HotelLevelCollection::CanCheckInOrOut() const { return Desk().CanServe(Side::Both); }
void HotelLevelCollection::CheckIn() { Desk().Serve(Side::In); }
void HotelLevelCollection::CheckOut() { Desk().Serve(Side::Out); }
void HotelLevelCollection::CheckInOrOut() { Desk().Serve(Side::Both); }
int HotelLevelCollection::CheckInQueueCount() const { return Desk().CheckInQueueCount(); }
Ref<Guest> HotelLevelCollection::GetSlotGuest() { return Lines().GetSlotGuest(); }

int HotelLevelCollection::AllowCallServiceCountNow() const {
  const auto calling = std::count_if(CurrentGuestList.begin(), CurrentGuestList.end(), [](const auto& guest) {
    return guest && guest->Status == GuestServiceState::CallService;
  });
  const int ceiling = RoomServiceCeilingCount > 0 ? RoomServiceCeilingCount : int(CurrentGuestList.size());
  return std::max(ceiling - int(calling), 0);
}

void HotelLevelCollection::GuestHandoverCar(Ref<HotelCar> car) {
  const Ref<Waiter> waiter = ClientMgr::Instance().Waiter;
  car->HandOver(*waiter);
  car->PlayMoveAinm();
  waiter->UseSpeed(SpeedType::TempSpeed, ParkingSpeed);
  waiter->MoveTo(eScenePointType::CarInside, {car.Get(), [=] {
                                                waiter->UseSpeed(SpeedType::NormalSpeed);
                                                car->Parked();
                                                SendGuideEvent(HotelGGEventTypeEnum::FinishPark);
                                              }});
}

Ref<Guest> HotelLevelCollection::GetGoldOrderGuest() const {
  return GoldOrderGuest && GoldOrderGuest->Order().Has(OrderAttrType::WinStreak) ? GoldOrderGuest : nullptr;
}

Ref<Guest> HotelLevelCollection::GetLevelRushOrderGuest() const {
  return LevelRushOrderGuest && LevelRushOrderGuest->Order().Has(OrderAttrType::LevelRush) ? LevelRushOrderGuest
                                                                                           : nullptr;
}

Ref<Guest> HotelLevelCollection::GetCallSlotGuest() const {
  return CallSlotGuest && CallSlotGuest->Status == GuestServiceState::CallSlotService ? CallSlotGuest : nullptr;
}

}  // namespace larkmoor
