#include "game/flow/ControlCenterModel.h"

#include <algorithm>

#include "game/config/TableCheck.h"
#include "game/config/remote/ControlCenterTables.h"
#include "game/config/remote/UserGroupModel.h"
#include "game/core/Format.h"
#include "game/flow/UnlockManager.h"
#include "game/sdk/account/PlayerPropertiesManager.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"

namespace larkmoor {
namespace {

using Model = ControlCenterModel;

ControlCenterConfigManager& Tables() { return ControlCenterConfigManager::Instance(); }

// By its name or its number; of two the later one.
template <class Row, class Enum>
const Row* RowOf(const ConfigTable<Row>& table, Enum value) {
  const Row* found = nullptr;
  for (const Row& row : table) {
    if (row.Id == NameOf(value) || row.Id == std::to_string(int(value))) found = &row;
  }
  return found;
}

bool IsKnown(int type) { return type >= Model::ArriveLevel && type <= Model::LastLoginTimeLess; }
bool HasArrived(int gate) { return gate < 1 || UnlockManager::IsArriveUnlockNode(gate); }

bool Holds(Model::UnlockType type, int param) {
  const int64_t installed = (Utils::GetTimeStamp() - int64_t(CommonSave().installedAt)) / 1000;
  const auto away = PlayerPropertiesManager::Instance().SecondsAway();
  const bool paid = CommonSave().revenueUSDCents != 0;
  switch (type) {
    case Model::ArriveLevel:
      return HasArrived(param);
    case Model::PassLevel:
      return param < 1 || HasWonLevel(param);
    case Model::PlayerType:
      return param == 1 ? paid : param != 2 || !paid;
    case Model::RegisterTimeGreater:
      return installed >= param;
    case Model::RegisterTimeLess:
      return installed <= param;
    case Model::LastLoginTimeGreater:
      return away && *away >= param;
    case Model::LastLoginTimeLess:
      return away && *away <= param;
  }
  return false;
}

}  // namespace

void Model::Init() { Tables().Use(Utils::ReadFromLocal(UserGroupModel::CONTROL_CENTER_KEY)); }

bool Model::CheckUnlockType(const std::vector<int>& types, const std::vector<int>& params, bool showLog) {
  for (size_t i = 0; i < types.size(); ++i) {
    if (i >= params.size() || !IsKnown(types[i])) {
      Log::Warning(Format("the condition {0} is unknown, or lacks its parameter", types[i]));
      return false;
    }
    if (Holds(UnlockType(types[i]), params[i])) continue;
    if (showLog) Log::Info(Format("the condition {0} with {1} doesn't hold", types[i], params[i]));
    return false;
  }
  return true;
}

int Model::GetUnlockParam(UnlockType type, const std::vector<int>& types, const std::vector<int>& params) {
  const size_t place = std::ranges::find(types, int(type)) - types.begin();
  return place < std::min(types.size(), params.size()) ? params[place] : 0;
}

int Model::GetUnlockParam(eMainControl feature, UnlockType type) {
  const auto* row = RowOf(Tables().MainControlList, feature);
  return row ? GetUnlockParam(type, row->UnlockType, row->UnlockParam) : 0;
}

bool Model::IsUnlock(eMainControl feature) {
  const auto* row = RowOf(Tables().MainControlList, feature);
  return row && CheckUnlockType(row->UnlockType, row->UnlockParam);
}

// A number of places is below 1000, and so bars no map; a level's id would.
bool Model::IsUnlockInMap(eMainControl feature, int mapId) {
  return IsUnlock(feature) && mapId >= GetUnlockParam(feature, ArriveLevel) / 1000;
}

bool Model::IsActiveInMapMode(eMainControl feature) { return RowOf(Tables().MainControlList, feature); }

bool Model::MainUIIsShow(ControlCenterMainUIType element) {
  const auto* row = RowOf(Tables().MainUIList, element);
  return row && HasArrived(row->Show);
}

// Events register anew after each reload, so a second time is no fault.
void Model::RegisterSchedule(eSchedule type, OnCreateFun onCreate) {
  if (std::ranges::count(schedules_, type, &UIScheduleInfo::Type) == 0)
    schedules_.push_back({type, std::move(onCreate)});
}

void Model::UnRegisterSchedule(eSchedule type) {
  std::erase_if(schedules_, [&](const UIScheduleInfo& schedule) { return schedule.Type == type; });
}

std::vector<Model::UIScheduleInfo> Model::GetSchedules() const {
  const auto order = [](const UIScheduleInfo& schedule) {
    const auto* row = RowOf(Tables().ScheduleList, schedule.Type);
    return row ? row->Order : 0;
  };
  std::vector<UIScheduleInfo> shown = schedules_;
  std::erase_if(shown, [&](const UIScheduleInfo& schedule) { return order(schedule) <= 0; });
  std::ranges::stable_sort(shown, std::greater(), order);
  return shown;
}

CHECK_TABLES(Controls) {
  Each(Tables().MainControlList, [&](const ControlCenter::MainControl& gate) {
    Need(gate.UnlockParam.size() >= gate.UnlockType.size(), "a condition lacks its parameter");
    Need(std::ranges::all_of(gate.UnlockType, IsKnown), "a condition is unknown");
  });
}

}  // namespace larkmoor
