/*
 * Shows and hands out the gifts for completing the current level. Claim takes them from Waiting,
 * moves the level on and grants them.
 */
#include "game/merge/supplies/LevelRewards.h"

#include "game/config/MergeTables.h"
#include "game/wallet/HotelExperenceModel.h"

namespace larkmoor::LevelRewards {

Rewards::Items Waiting() {
  const HotelExperenceModel& experience = HotelExperenceModel::Instance();
  const Level* row = experience.GetCurrentLevelConfig();
  return row && !experience.IsMaxLevel() ? ItemData::Zip(row->Reward, row->Amount) : Rewards::Items();
}

std::optional<Rewards::Items> Claim() {
  HotelExperenceModel& experience = HotelExperenceModel::Instance();
  // Read before LevelUp, which changes the current level and with it the row that Waiting looks
  // at. The report below is built afterwards and so carries the new level.
  const Rewards::Items gifts = Waiting();
  if (!experience.LevelUp()) return {};
  const MergeEventArgs report{
      .type = MergeItemChangeLevelUp, .isChange = true, .extras = {{"level", experience.GetLevel()}}};
  return Rewards::Grant(gifts, {BiEventLarkmoor::ItemChangeReason::LevelUp, report});
}

}  // namespace larkmoor::LevelRewards
