#include "game/config/MergeTables.h"

#include "game/config/GameConfigManager.h"
#include "game/config/TableCheck.h"

namespace larkmoor {

CHECK_TABLES(Board) {
  const auto& merge = GameConfigManager::Instance();
  const auto& items = GameConfigManager::Instance().MergeItemList;
  const auto& lines = merge.MergeLineList;
  Each(items, [&](const MergeItem& item) {
    const MergeLine* line = lines.Find(item.In_ine);
    const bool ofEvent = line && line->Board != 0;
    Need(item.Id >= 10000 && (ofEvent || item.Id < 34601 || item.Id > 36004), "this id is taken by other things");
    Need(!ofEvent || item.Flashsall_power == 0, "an event's thing can't be in the store");
    Text(item.Name_key);
    Text(item.Item_des);
    Picture(item.Image);
    if (item.Type == 5) Picture(item.Image + "1");
    Need(line && std::count(line->Output.begin(), line->Output.end(), item.Id) == 1, "its line doesn't list it");
    if (item.Re_line > 0) Id(lines, item.Re_line);
    if (item.Next_level != -1) {
      const MergeItem* next = items.Find(item.Next_level);
      Need(next && next->In_ine == item.In_ine && next->Level == item.Level + 1,
           "Next_level is not the next one of its line");
    }
    Alike("Output and Power", item.Output, item.Power);
    EachId(items, item.Output);
    if (item.Out_death) Id(items, item.Out_death);
    Need(item.Output.empty() || item.Onelife || item.Cd_time > 0, "a producer needs a Cd_time");
    Need(item.ShortCount == 0 || item.ShortCd > 0, "ShortCount needs a ShortCd");
    Pair("Active_cost", item.Active_cost);
    Pair("Output_cost", item.Output_cost);
    Pair("Bubble_rate", item.Bubble_rate);
    Pair("Rv_levelup_power", item.Rv_levelup_power);
    Pair("Gallery_award", item.Gallery_award);
    if (item.Gallery_award.size() == 2) Goods(item.Gallery_award[0]);
  });
  const bool coins = std::any_of(items.begin(), items.end(),
                                 [](const MergeItem& item) { return item.Type == 6 && item.Next_level == -1; });
  Need(coins, "mergeitem: there must be a highest coin item (Type 6)");
  for (int id : {10001, 10203, 11001, 20101, 30101, 30104, 30105, 30701, 30704, 30705}) {
    Need(items.Find(id), "mergeitem: the game itself needs " + std::to_string(id));
  }
  Each(lines, [&](const MergeLine& line) {
    Text(line.Name);
    Need(line.Board == 0 || line.ExceptGallery, "an event's line must be ExceptGallery");
    EachId(items, line.Output);
    EachId(items, line.PresetDropQueue);
    if (line.Balloon_item) Id(items, line.Balloon_item);
  });
  Each(merge.BoardGridList, [&](const BoardGrid& cell) {
    if (cell.ItemId != -1) Id(items, cell.ItemId);
    const MergeItem* item = items.Find(cell.ItemId);
    const MergeLine* line = item ? lines.Find(item->In_ine) : nullptr;
    Need(!line || line->Board == 0, "it belongs to an event's board");
  });
  Each(merge.LevelList, [&](const Level& level) { Rewards(level.Reward, level.Amount); });
  Each(merge.DecoRewardList, [&](const DecoReward& reward) { Rewards(reward.Reward, reward.Reward_amount); });
}

}  // namespace larkmoor
