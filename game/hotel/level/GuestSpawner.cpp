#include "game/hotel/level/GuestSpawner.h"

#include <algorithm>

#include "game/config/HotelConfigManager.h"
#include "game/hotel/actors/Guest.h"
#include "game/hotel/facilities/HotelGuestComponent.h"
#include "game/hotel/lessons/RavadIvodGuideManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/ReceptionDesk.h"
#include "game/hotel/level/RoomServiceGenerator.h"
#include "game/hotel/reputation/HotelReputationModel.h"
#include "game/hotel/scene/HotelMapBaseController.h"

namespace larkmoor {
namespace {

template <class Which>
int Count(const HotelLevelCollection& level, Which which) {
  const auto& guests = level.CurrentGuestList;
  return int(std::count_if(guests.begin(), guests.end(), [&](const auto& guest) { return guest && which(*guest); }));
}

bool IsHot(const HotelTimelineConfig& guest) {
  const auto* group = HotelConfigManager::Instance().GetGuestGroupConfigById(guest.GroupId);
  return group && group->HotDuration > 0;
}

}  // namespace

void GuestSpawner::Begin() {
  const HotelLevelConfig& row = *level_.HotelLevelConfig;
  level_.RemainGuestCount = row.GuestCount;
  carsLeft_ = row.GuestDriveLimit;
  DrawDriveInterval();

  const RavadIvodGuideManager& guides = RavadIvodGuideManager::Instance();
  if (guides.OpenGuide && !guides.HasDoneGuide(row.LevelId)) {
    for (const HotelTimelineConfig& guest : HotelConfigManager::Instance().CurMapCfg().HotelTimelineConfigs) {
      if (guest.LevelId != row.LevelId) continue;
      pending_.push_back(guest);
      level_.RemainGuestCount += guest.BornType == 0;
    }
  }
  level_.IsUseTimelineConfig = !pending_.empty();
  if (pending_.empty()) BeginOwnTimeline();
}

void GuestSpawner::BeginOwnTimeline() {
  const int levelId = level_.HotelLevelConfig->LevelId;
  HotelConfigManager& tables = HotelConfigManager::Instance();
  level_.IsUseTimelineConfig = false;
  if (ClientMgr::Instance().IsDynamicDifficultyEnabled)
    level_.DynamicDifficultyConfig = tables.GetDynamicDifficultyConfigByLevel(levelId);
  sinceLast_ = 0;
  pending_ = DrawGuests();
  pendingSpecial_ = GuestTimeline::CreatSpecialTimelineList(levelId, tables.GetSpecialGuestConfigs(levelId));
  SetDynamicDifficulty();
}

void GuestSpawner::AddGuests(int count) {
  level_.RoomService().StopGenerate();
  const auto fresh = DrawGuests();
  if (fresh.empty()) return;
  for (int i = 0; i < count; ++i) pending_.push_back(fresh[std::min<size_t>(i, fresh.size() - 1)]);
  sinceLast_ = 0;
  level_.ChangeRemainGuestCount(count);
}

// The desk and the waves of orders deal out anew what these would want.
std::vector<HotelTimelineConfig> GuestSpawner::DrawGuests() {
  const HotelLevelConfig& row = *level_.HotelLevelConfig;
  auto guests =
      GuestTimeline::CreatTimelineQueue(row, HotelReputationModel::Instance().GetVipGuestPercent(row.LevelId));
  std::vector<int> rooms, orders;
  for (const HotelTimelineConfig& guest : guests) {
    rooms.push_back(guest.RoomType);
    orders.insert(orders.end(), guest.RoomService.begin(), guest.RoomService.end());
  }
  level_.Desk().SetGuestRoomTypeList(std::move(rooms));
  const auto* easing = level_.DynamicDifficultyConfig;
  if (RoomServiceGenerator::EnableOrderGenerator())
    level_.RoomService().StartGenerate(row, std::move(orders), easing ? easing->GeneratorTimeLimitAdjust : 1);
  return guests;
}

void GuestSpawner::SetDynamicDifficulty() {
  const auto* easing = level_.DynamicDifficultyConfig;
  if (!easing || pending_.empty()) return;
  level_.RoomServiceCeilingCount = easing->RoomServiceLimit;
  for (size_t i = std::min<size_t>(level_.HotelLevelConfig->GuestGroupFirst, pending_.size() - 1); i < pending_.size();
       ++i)
    pending_[i].SpawnInterval *= easing->TimelineAdjust;
}

void GuestSpawner::Tick(float seconds) {
  CreateNormalGuest(seconds);
  if (!level_.IsUseTimelineConfig) CreateSpecialGuest(seconds);
}

// One who must wait for room lets those pass who go elsewhere. One whose time hasn't come lets nobody pass.
void GuestSpawner::CreateNormalGuest(float seconds) {
  const bool scripted = level_.IsUseTimelineConfig;
  const bool carDue =
      !scripted && !level_.HasParkingServiceNow && carsLeft_ > 0 && untilCar_ && (*untilCar_ -= seconds) <= 0;
  sinceLast_ += seconds;
  const bool deskFull = IsReachCheckInCeiling(), fountainFull = IsReachCoolingCeiling();
  const auto next = std::find_if(pending_.begin(), pending_.end(), [&](const HotelTimelineConfig& guest) {
    return !(IsHot(guest) ? fountainFull : deskFull);
  });
  if (next == pending_.end() || next->SpawnInterval > sinceLast_) return;

  const HotelTimelineConfig guest = std::move(*next);
  pending_.erase(next);
  sinceLast_ -= guest.SpawnInterval;
  const auto& carStop = level_.SceneCtr->CarStop;
  const bool drives = (scripted ? guest.IsDriving : carDue) && carStop && carStop->IsUnlock();
  if (drives) {
    level_.HasParkingServiceNow = true;
    --carsLeft_;
    DrawDriveInterval();
  }
  ++born_;
  level_.CurrentGuestList.push_back(
      level_.SceneCtr->CreateGuest(scripted ? guest.Id : level_.UseNewGuestId(), guest, drives));
}

void GuestSpawner::CreateSpecialGuest(float seconds) {
  specialTime_ += seconds;
  for (auto guest = pendingSpecial_.begin(); guest != pendingSpecial_.end();) {
    if (guest->Spawn > specialTime_) {
      ++guest;
      continue;
    }
    const SpecialTimelineConfig due = std::move(*guest);
    guest = pendingSpecial_.erase(guest);
    level_.CurrentGuestList.push_back(level_.SceneCtr->CreateGuest(level_.UseNewGuestId(), due));
  }
}

bool GuestSpawner::IsEverybodyLeaving() const {
  const auto stays = [](const Guest& guest) { return !guest.IsSpecialGuest() && !guest.IsExitHotelStatue(); };
  return pending_.empty() && Count(level_, stays) == 0;
}

bool GuestSpawner::IsNobodyLeftToServe() const {
  const auto wants = [](const Guest& guest) {
    const bool gaveUp = guest.IsAngry && guest.Status == GuestServiceState::DoneCheckIn;
    return !guest.IsSpecialGuest() && !guest.IsExitHotelStatue() && !gaveUp &&
           guest.Status != GuestServiceState::DoneCheckOut;
  };
  return pending_.empty() && Count(level_, wants) == 0;
}

bool GuestSpawner::IsReachCheckInCeiling() const {
  const auto* easing = level_.DynamicDifficultyConfig;
  const bool eased = easing && easing->CheckInLimit > 0 && born_ > level_.HotelLevelConfig->GuestGroupFirst;
  return Count(level_, [](const Guest& guest) { return guest.IsNeedCheckIn && !guest.IsNeedCooling; }) >=
         (eased ? easing->CheckInLimit : CheckInCeiling);
}

bool GuestSpawner::IsReachCoolingCeiling() const {
  return Count(level_, [](const Guest& guest) { return guest.IsNeedCooling; }) >= FountainCeiling;
}

void GuestSpawner::DrawDriveInterval() {
  const auto& range = level_.HotelLevelConfig->GuestDriveInterval;
  if (range.size() > 1) untilCar_ = GameRandom().Float(range[0], range[1]);
}

}  // namespace larkmoor
