#include "game/flow/ControlCenterModel.h"

#include <algorithm>

#include "game/config/TableCheck.h"
#include "game/config/remote/ControlCenterTables.h"
#include "game/config/remote/UserGroupModel.h"
#include "game/flow/OpenConditions.h"
#include "game/flow/UnlockManager.h"
#include "game/sdk/core/Utils.h"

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

bool HasArrived(int gate) { return gate < 1 || UnlockManager::IsArriveUnlockNode(gate); }

}  // namespace

void Model::Init() { Tables().Use(Utils::ReadFromLocal(UserGroupModel::CONTROL_CENTER_KEY)); }

bool Model::CheckUnlockType(const std::vector<int>& types, const std::vector<int>& params) {
  return OpenConditions::Hold(OpenConditions::OfControls, types, params);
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
    Need(OpenConditions::AreKnown(OpenConditions::OfControls, gate.UnlockType, gate.UnlockParam),
         "a condition is unknown, or lacks its parameter");
  });
}

}  // namespace larkmoor
