#include "game/wallet/HotelExperenceModel.h"

#include <algorithm>

#include "game/config/GameConfigManager.h"
#include "game/core/GameEventDispatcher.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/analytics/ReportFacts.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/wallet/BalanceRules.h"

namespace larkmoor {
namespace {

void Change(int points, const ItemChangeReasonArgs& reason, bool levelUp) {
  auto& exp = HotelSave().experence.exp;
  exp = Changed(exp, points);
  LarkmoorBiManager::SendItemChangeEvent("Exp", points, exp, reason);
  GameEventDispatcher::Instance().Dispatch(MergeEvent::DO_REFRESH_EXPERENCE, levelUp);
}

}  // namespace

FILL_HOOK(ReportFacts::Level, [] { return HotelExperenceModel::Instance().GetLevel(); });

int HotelExperenceModel::GetLevel() const { return std::max<int>(1, HotelSave().experence.level); }
int HotelExperenceModel::GetExp() const { return HotelSave().experence.exp; }

bool HotelExperenceModel::IsMaxLevel() const {
  return GetLevel() >= int(GameConfigManager::Instance().LevelList.size());
}

const Level* HotelExperenceModel::GetCurrentLevelConfig() const {
  return GameConfigManager::Instance().LevelList.Find(&Level::Lv, GetLevel());
}

int HotelExperenceModel::GetCurrentLevelTotalExp() const {
  const Level* level = IsMaxLevel() ? nullptr : GetCurrentLevelConfig();
  return level ? level->Xp : -1;
}

float HotelExperenceModel::GetPercentExp() const {
  const int total = GetCurrentLevelTotalExp();
  return total > 0 ? float(GetExp()) / float(total) : 1;
}

bool HotelExperenceModel::IsCanLevelUp() const {
  const int total = GetCurrentLevelTotalExp();
  return total >= 0 && GetExp() >= total;
}

BalanceAnswer HotelExperenceModel::AddExp(int count, const ItemChangeReasonArgs& reason) {
  const BalanceAnswer answer = MayAdd(count);
  if (answer) Change(count, reason, false);
  return answer;
}

void HotelExperenceModel::SetExp(int count) {
  HotelSave().experence.exp = std::max(count, 0);
  GameEventDispatcher::Instance().Dispatch(MergeEvent::DO_REFRESH_EXPERENCE, false);
}

bool HotelExperenceModel::LevelUp() {
  if (!IsCanLevelUp()) return false;
  const int price = GetCurrentLevelTotalExp();
  HotelSave().experence.level = GetLevel() + 1;
  Change(-price, BiEventLarkmoor::ItemChangeReason::LevelUp, true);
  return true;
}

}  // namespace larkmoor
