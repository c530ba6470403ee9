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

bool CanPark(const HotelLevelCollection& level) {
  const auto& carStop = level.SceneCtr->CarStop;
  return carStop && carStop->IsUnlock();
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
  DealOut(WishesOf(pending_));
  pendingSpecial_ = GuestTimeline::CreatSpecialTimelineList(levelId, tables.GetSpecialGuestConfigs(levelId));
  SetDynamicDifficulty();
}

void GuestSpawner::AddGuests(int count) {
  level_.RoomService().StopGenerate();
  pending_ = Coming(count);
  DealOut(DealtAnew());
  reserve_.clear();
  sinceLast_ = 0;
  level_.ChangeRemainGuestCount(count);
}

std::vector<HotelTimelineConfig> GuestSpawner::Coming(int more) {
  auto guests = pending_;
  if (more == 0 && !guests.empty()) guests.front().SpawnInterval -= sinceLast_;
  if (more > 0 && reserve_.empty()) reserve_ = DrawGuests();
  for (int i = 0; i < more && !reserve_.empty(); ++i)
    guests.push_back(reserve_[std::min<size_t>(i, reserve_.size() - 1)]);
  return guests;
}

std::vector<HotelTimelineConfig> GuestSpawner::DrawGuests() const {
  const HotelLevelConfig& row = *level_.HotelLevelConfig;
  return GuestTimeline::CreatTimelineQueue(row, HotelReputationModel::Instance().GetVipGuestPercent(row.LevelId));
}

GuestSpawner::Wishes GuestSpawner::WishesOf(const std::vector<HotelTimelineConfig>& guests) {
  Wishes wishes;
  for (const HotelTimelineConfig& guest : guests) {
    wishes.rooms.push_back(guest.RoomType);
    wishes.orders.insert(wishes.orders.end(), guest.RoomService.begin(), guest.RoomService.end());
  }
  return wishes;
}

// The desk and the waves of orders give them to whoever comes.
void GuestSpawner::DealOut(Wishes wishes) {
  level_.Desk().SetGuestRoomTypeList(std::move(wishes.rooms));
  StartWaves(level_.RoomService(), std::move(wishes.orders));
}

void GuestSpawner::StartWaves(RoomServiceGenerator& waves, std::vector<int> orders) const {
  const auto* easing = level_.DynamicDifficultyConfig;
  if (RoomServiceGenerator::EnableOrderGenerator())
    waves.StartGenerate(*level_.HotelLevelConfig, std::move(orders), easing ? easing->GeneratorTimeLimitAdjust : 1);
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
  const bool drives = (scripted ? guest.IsDriving : carDue) && CanPark(level_);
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

int GuestSpawner::GuestsLeft() const {
  return int(pending_.size()) +
         Count(level_, [](const Guest& guest) { return !guest.IsSpecialGuest() && !guest.IsExitHotelStatue(); });
}

int GuestSpawner::MostCars(float seconds) const {
  if (!CanPark(level_) || !untilCar_ || seconds < *untilCar_) return 0;
  const float interval = std::max(level_.HotelLevelConfig->GuestDriveInterval.front(), 1.f);
  return std::min(carsLeft_, 1 + int((seconds - *untilCar_) / interval));
}

int GuestSpawner::CheckInLimit() const {
  const auto* easing = level_.DynamicDifficultyConfig;
  const bool eased = easing && easing->CheckInLimit > 0 && born_ > level_.HotelLevelConfig->GuestGroupFirst;
  return eased ? easing->CheckInLimit : CheckInCeiling;
}

bool GuestSpawner::IsReachCheckInCeiling() const {
  return Count(level_, [](const Guest& guest) { return guest.IsNeedCheckIn && !guest.IsNeedCooling; }) >=
         CheckInLimit();
}

bool GuestSpawner::IsReachCoolingCeiling() const {
  return Count(level_, [](const Guest& guest) { return guest.IsNeedCooling; }) >= FountainCeiling;
}

void GuestSpawner::DrawDriveInterval() {
  const auto& range = level_.HotelLevelConfig->GuestDriveInterval;
  if (range.size() > 1) untilCar_ = GameRandom().Float(range[0], range[1]);
}

}  // namespace larkmoor
