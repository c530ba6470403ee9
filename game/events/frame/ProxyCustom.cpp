#include "game/events/frame/ProxyCustom.h"

#include <algorithm>

#include "game/config/ActivityTables.h"
#include "game/flow/OpenConditions.h"
#include "game/flow/UnlockManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"

namespace larkmoor::Activity {
namespace {

using ActivityConfig::Entity;

const ActivityConfigManager& Tables() { return ActivityConfigManager::Instance(); }
StorageActivityCustom& Data() { return HotelSave().hotelActivityData->custom; }

// A type belongs to the group of its first available row.
bool IsUsable(const Entity& row) {
  const auto& rows = Tables().EntityList;
  const auto first = std::ranges::find_if(
      rows, [&](const Entity& other) { return other.Available && other.ActivityType == row.ActivityType; });
  return row.Available && rows.Find(row.Id) == &row && first->GroupId == row.GroupId &&
         Tables().FindDefine(row.ActivityType);
}

std::vector<const Entity*> UsableRows(int groupId) {
  auto rows = Tables().EntityList.FindAll(&Entity::GroupId, groupId);
  std::erase_if(rows, [](const Entity* row) { return !IsUsable(*row); });
  return rows;
}

bool IsForPlayer(const std::string& validType) {
  return (validType != "Novice" && validType != "NonNovice") || validType == NameOf(ProxyCustom::Status());
}

bool CountLoginDay() {
  if (DayOf(int64_t(Data().lastLoginTime)) >= DayOf(Now())) return false;
  ++Data().loginTime;
  Data().lastLoginTime = uint64_t(Now());
  return true;
}

}  // namespace

void ProxyCustom::Init() {
  runs_.clear();
  auto& saved = Data().customList;
  for (size_t i = 0; i < saved.Count();) {
    const Row* row = Tables().EntityList.Find(saved[i].id);
    if (row && IsUsable(*row) && !RunOf(*row)) {
      runs_.push_back(std::make_shared<EntityCustom>(*row));
      ++i;
    } else {
      Log::Warning("the run " + std::to_string(saved[i].id) + " of " + *saved[i].activityType + " is dropped");
      saved.RemoveAt(i);
    }
  }
  UpdateStatus();
  CountLoginDay();
  UpdateEntity();
}

bool ProxyCustom::Update() {
  for (size_t i = 0; i < runs_.size(); ++i) std::shared_ptr(runs_[i])->UpdateState();
  return CountLoginDay() && UpdateEntity();
}

bool ProxyCustom::OnRunClosed() {
  UpdateStatus();
  return UpdateEntity();
}

eCustomStatus ProxyCustom::Status() { return eCustomStatus(Data().status.Get()); }

void ProxyCustom::UpdateStatus() const {
  if (Status() == eCustomStatus::NonNovice) return;
  const auto isAhead = [&](const auto& group) { return group.ValidType == "Novice" && !IsComplete(group.Id); };
  const bool novice =
      Status() == eCustomStatus::Novice
          ? std::ranges::any_of(Tables().GroupList, isAhead)
          : !Tables().BaseList.empty() && !UnlockManager::IsArriveUnlockNode(Tables().BaseList[0].LevelNovice);
  Data().status = int(novice ? eCustomStatus::Novice : eCustomStatus::NonNovice);
}

bool ProxyCustom::UpdateEntity() {
  const size_t before = runs_.size();
  for (const ActivityConfig::Group& group : Tables().GroupList) {
    if (Data().loginTime < group.UnlockDays || !IsForPlayer(group.ValidType)) continue;
    const Row* row = NextRow(group.Id);
    if (!row) continue;
    const auto& run = runs_.emplace_back(std::make_shared<EntityCustom>(*row));
    StorageActivityCustomItem& saved = Data().customList.Add();
    saved.id = row->Id;
    saved.activityType = row->ActivityType;
    saved.userData = run->UserData();
  }
  return runs_.size() > before;
}

const Entity* ProxyCustom::NextRow(int groupId) const {
  EntityCustom* newest = nullptr;
  for (const auto& run : runs_) {
    if (run->Row().GroupId == groupId) newest = run.get();
  }
  if (newest && newest->UpdateState() != State::Closed) return nullptr;
  for (const Row* row : UsableRows(groupId)) {
    if (RunOf(*row)) continue;
    if (!newest || row->TriggerMode == "Immediately") return row;
    if (row->TriggerMode == "NextDay") return DayOf(Now()) > DayOf(newest->RewardEndTime()) ? row : nullptr;
    Log::Warning("the run " + std::to_string(row->Id) + " has an unknown TriggerMode");
  }
  return nullptr;
}

bool ProxyCustom::IsComplete(int groupId) const {
  return std::ranges::all_of(UsableRows(groupId), [&](const Row* row) {
    EntityCustom* run = RunOf(*row);
    return run && run->UpdateState() == State::Closed;
  });
}

EntityCustom* ProxyCustom::RunOf(const Row& row) const {
  const auto found = std::ranges::find(runs_, row.Id, [](const auto& run) { return run->Row().Id; });
  return found == runs_.end() ? nullptr : found->get();
}

std::map<std::string, std::string> ProxyCustom::GetActivityCustom() const {
  std::map<std::string, std::string> running;
  for (const auto& run : std::vector(runs_)) {
    if (run->UpdateState() != State::Closed) running.emplace(run->ActivityType(), run->UserData());
  }
  return running;
}

const EntityCustom* ProxyCustom::Find(const std::string& storageKey) const {
  const auto found = std::ranges::find(runs_, storageKey, [](const auto& run) { return run->StorageKey(); });
  return found == runs_.end() ? nullptr : found->get();
}

std::shared_ptr<EntityBase> ProxyCustom::GetEntity(const ResActivity& record) const {
  if (record.ActivityMode == ActivityMode::OperatingMode && IsActivityValid(record.ActivityType))
    return std::make_shared<EntityOperating>();
  for (const auto& run : runs_) {
    if (run->ActivityType() == record.ActivityType && run->UserData() == record.UserData) return run;
  }
  Log::Warning("the tables don't know the run " + record.ActivityId + " of " + record.ActivityType);
  return {};
}

bool ProxyCustom::IsActivityValid(const std::string& type) { return Tables().FindDefine(type); }

bool ProxyCustom::CheckOpenType(ActivityMode mode, const std::string& type) {
  const ActivityConfig::Define* define = Tables().FindDefine(type);
  if (!define) return false;
  if (mode == ActivityMode::CustomMode)
    return UtilsCustom::CheckOpenType(define->OpenTypeCustom, define->OpenTypeParamCustom);
  return IsForPlayer(define->ValidType) && UtilsCustom::CheckOpenType(define->OpenType, define->OpenTypeParam);
}

}  // namespace larkmoor::Activity
