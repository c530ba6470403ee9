#include "game/hotel/level/HotelLevelRewardModel.h"

#include <algorithm>

#include "game/config/HotelConfigManager.h"
#include "game/config/MapCfgSet.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/HotelEvents.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/storage/StorageMap.h"

namespace larkmoor {
namespace {

using Model = HotelLevelRewardModel;

template <class Test>
Model::Rows Where(Model::Rows rows, Test test) {
  std::erase_if(rows, [&](const HotelLevelConfig* row) { return !test(*row); });
  return rows;
}

}  // namespace

Model::HotelLevelRewardModel() : mapId_(ClientMgr::Instance().CurMapId()) {}

Model::Rows Model::All() const {
  Rows rows;
  if (const MapCfgSet* tables = HotelConfigManager::Instance().GetMapConfigSet(mapId_)) {
    for (const HotelLevelConfig& row : tables->AllHotelLevelConfigs) rows.push_back(&row);
  }
  return rows;
}

// By the save, as the last level of all is also the next one.
int Model::LastPassed() const {
  const HotelMapModel& maps = HotelMapModel::Instance();
  const auto saved = maps.FindStorageByMapID(mapId_);
  return (saved ? int(saved->levelId) : maps.GetLatestLevelByMap(mapId_)) - 1;
}

int Model::Chapter() const {
  const Rows rows = All();
  for (const HotelLevelConfig* row : rows) {
    const bool toPlay = row->LevelId > LastPassed(), toClaim = !row->Reward.empty() && !IsGot(row->LevelId);
    if (toPlay || toClaim) return row->Chapter;
  }
  return rows.empty() ? 1 : rows.back()->Chapter;
}

Model::Rows Model::GetCfgsByChapter() const {
  return Where(All(), [chapter = Chapter()](const auto& row) { return row.Chapter == chapter; });
}

Model::Rows Model::GetRewardRows() const {
  return Where(GetCfgsByChapter(), [](const auto& row) { return !row.Reward.empty(); });
}

bool Model::IsMax() const { return All().empty() || All().back()->Chapter == Chapter(); }

bool Model::IsLastReward(int levelId) const {
  const Rows rows = GetRewardRows();
  return !rows.empty() && rows.back()->LevelId == levelId;
}

int Model::GetCurIndex() const {
  return int(Where(GetCfgsByChapter(), [this](const auto& row) { return row.LevelId <= LastPassed(); }).size());
}

float Model::GetPreProgress() const {
  return float(std::max(GetCurIndex() - 1, 0)) / std::max(float(GetCfgsByChapter().size()), 1.f);
}

float Model::GetCurProgress() const { return float(GetCurIndex()) / std::max(float(GetCfgsByChapter().size()), 1.f); }

std::string Model::GetLevelProgress() const { return Format("{0}/{1}", GetCurIndex(), int(GetCfgsByChapter().size())); }

std::pair<int, int> Model::GetNextRewardData(int maxRewardCnt) const {
  const Rows rows = GetRewardRows();
  int place = std::max(maxRewardCnt - int(rows.size()), 0);
  for (const HotelLevelConfig* row : rows) {
    if (row->LevelId > LastPassed()) return {place, row->LevelId - LastPassed()};
    ++place;
  }
  return {-1, -1};
}

bool Model::IsGot(int levelId) const {
  const auto map = HotelMapModel::Instance().FindStorageByMapID(mapId_);
  return map && map->levelRewardsGot.Has(levelId);
}

eLevelRewardStatus Model::GetStatus(int levelId) const {
  if (IsGot(levelId)) return eLevelRewardStatus::Got;
  return levelId <= LastPassed() ? eLevelRewardStatus::Can : eLevelRewardStatus::Cant;
}

Model::Rows Model::GetAllCanGet() const {
  return Where(All(), [this](const auto& row) {
    return !row.Reward.empty() && GetStatus(row.LevelId) == eLevelRewardStatus::Can;
  });
}

std::vector<ItemData> Model::GetReward() {
  const Rows rows = GetAllCanGet();
  if (rows.empty()) return {};
  std::vector<ItemData> sums;
  for (const HotelLevelConfig* row : rows) {
    HotelMapModel::Instance().GetStorageByMapID(mapId_)->levelRewardsGot.Add(row->LevelId);
    for (const ItemData& item : ItemData::ParseList(row->Reward)) {
      const auto sum = std::ranges::find(sums, item.id, &ItemData::id);
      sum == sums.end() ? sums.push_back(item) : void(sum->count += item.count);
    }
  }
  EventDispatcher::DispatchEvent(Events::HOTEL_LEVELREWARD_REFRESH);
  return Rewards::Grant(sums, {BiEventBellcrest::ItemChangeReason::Levellpackl});
}

}  // namespace larkmoor
