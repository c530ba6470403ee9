#include "game/merge/board/ProducerOutputs.h"

#include "game/flow/guides/WorldGuideManager.h"
#include "game/merge/board/BoardClock.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeEvent.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/board/MergeReports.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/StorageMergeBoard.h"
#include "game/wallet/HotelEnergyModel.h"

namespace larkmoor {
namespace {

using namespace MergeConfigManager;

void ReportOutput(const MergeItem& producer, const MergeItem& output, int left, const char* state, int recharge = 0) {
  LarkmoorBiManager::SendMergeEvent(
      {.type = MergeItemChangeBuildingEnergyCreate,
       .a = MergeReports::Of(producer),
       .b = MergeReports::Of(output),
       .isChange = true,
       .extras = {{"amount", left}, {"is_auto", IsTimeProductItem(&producer)}, {"state", state}, {"cd", recharge}}});
}

void ReportLastCharge(const MergeItem& producer, const MergeItem& output) {
  const ReportExtras line = {{"itemId", producer.In_ine}};
  LarkmoorBiManager::SendGameEvent(GameEventBuildingsCdPopGem, line);
  if (IsOpenRvSpeedUp(&producer)) LarkmoorBiManager::SendGameEvent(GameEventBuildingsCdPopRv, line);
  if (IsOneDeathProductItem(&producer)) return ReportOutput(producer, output, 0, "destroy");
  ReportOutput(producer, output, 0, "cd", int(producer.Cd_time * 60));
  if (GetItemType(&producer) == MergeItemType::item) HotelWorldGuideManager::Instance().DoCheckMergeSpeedUpGuide(true);
}

MergeItemStatus StateOfOutputs(const MergeItem& producer) {
  return GetItemType(&producer) == MergeItemType::spinner ? MergeItemStatus::locked : MergeItemStatus::open;
}

}  // namespace

MergeAnswer ProducerOutputs::OperateItem(int index, RefreshItemSource source) {
  const MergeCell cell = board_.Cell(index);
  if (!cell.Is(MergeItemStatus::open) || !IsCanProductItem(cell.row) || IsOmnipoten(cell.row)) {
    return MergeAnswer::Impossible;
  }
  if (board_.producers.GetLeftActiveTime(index) || IsTimeProductItem(cell.row)) return MergeAnswer::Waiting;
  const MergeItem& producer = *cell.row;
  if (cell.Type() == MergeItemType::box) LarkmoorBiManager::SendGameEvent(GameEventChestView);

  board_.producers.RefreshMaxStoreCount(index);
  const int charges = board_.producers.GetLeftProductCount(index);
  if (charges < 1) {
    LarkmoorBiManager::SendGameEvent(GameEventBuildingsCdView);
    return MergeAnswer::Waiting;
  }
  const int target = board_.FindEmptyGrid(index);
  if (target == NoCell) return MergeAnswer::BoardFull;
  const MergeItem* output = GetItemConfig(ChooseOutput(cell));
  if (!output) {
    Log::Error("the producer " + std::to_string(producer.Id) + " gives an item that doesn't exist");
    return MergeAnswer::Impossible;
  }
  const int energy = GetEnergyCost(&producer);
  if (energy > 0 && !HotelEnergyModel::Instance().CostEnergy(energy, BiEventLarkmoor::ItemChangeReason::UseBuilding)) {
    return MergeAnswer::NoEnergy;
  }

  RecordProductInfo(cell, output->Id);
  board_.SetNewBoardItem(target, output->Id, StateOfOutputs(producer), source, index);
  MergeEvent::Raise(MergeEvent::MERGE_BORAD_REFRESH_CD, index);
  UseUpIfSpent(index);
  if (charges == 1) ReportLastCharge(producer, *output);
  ReportOutput(producer, *output, charges - 1, "not cd");
  return {MergeAnswer::Done, target};
}

int ProducerOutputs::ChooseOutput(const MergeCell& cell) const {
  if (const MergeLine* line = GetMergeLine(cell.row)) {
    const size_t made = board_.storageBoard().lineProducts.Get(line->Id);
    if (made < line->PresetDropQueue.size() && line->PresetDropQueue[made] != 0) return line->PresetDropQueue[made];
  }
  for (const auto [output, missed] : cell.record->dropIntervalDic) {
    if (cell.row->Max_Drop_Interval > 0 && missed >= cell.row->Max_Drop_Interval && GetItemConfig(output))
      return output;
  }
  return GetOneOutput(cell.row);
}

void ProducerOutputs::RecordProductInfo(const MergeCell& cell, int output) {
  board_.producers.SpendCharge(cell.index);
  auto& lines = board_.storageBoard().lineProducts;
  lines.Set(cell.row->In_ine, lines.Get(cell.row->In_ine) + 1);

  const std::vector<int>& outputs = cell.row->Output;
  if (cell.row->Max_Drop_Interval < 1 || std::find(outputs.begin(), outputs.end(), output) == outputs.end()) return;
  auto& missed = cell.record->dropIntervalDic;
  for (int other : outputs) missed.Set(other, other == output ? 0 : missed.Get(other) + 1);
}

void ProducerOutputs::UseUpIfSpent(int index) {
  const MergeCell cell = board_.Cell(index);
  if (!IsOneDeathProductItem(cell.row) || board_.producers.GetLeftProductCount(index) > 0) return;
  if (!cell.record->productItems.Empty()) return;
  if (cell.row->Out_death == 0) {
    board_.RemoveBoardItem(index);
  } else {
    board_.SetNewBoardItem(index, cell.row->Out_death, MergeItemStatus::open, RefreshItemSource::deathAdd, index);
  }
}

bool ProducerOutputs::Hold(const MergeCell& cell) {
  if (cell.record->productItems.Count() >= MostHeld) return false;
  if (IsOneDeathProductItem(cell.row) && board_.producers.GetLeftProductCount(cell.index) < 1) return false;
  const MergeItem* output = GetItemConfig(GetOneOutput(cell.row));
  if (!output) return false;
  cell.record->productItems.Add(output->Id);
  RecordProductInfo(cell, output->Id);
  ReportOutput(*cell.row, *output, -1, "not cd");
  return true;
}

void ProducerOutputs::TimeProductItem(int index) {
  const MergeCell cell = board_.Cell(index);
  if (!cell.Is(MergeItemStatus::open) || !IsTimeProductItem(cell.row) || board_.producers.GetLeftActiveTime(index))
    return;
  auto& held = cell.record->productItems;

  bool changed = false;
  const int64_t due = BoardClock::SecondsSince(cell.record->productTime) / std::max(cell.row->Output_cost[1], 1);
  for (int64_t made = 0; made < due && Hold(cell); ++made) changed = true;

  while (!held.Empty()) {
    const int target = board_.GetSudokuEmptIndex(index);
    if (target == NoCell) break;
    cell.record->productTime = ServerNow();  // the time that it was stuck is lost
    board_.SetNewBoardItem(target, held.Take(0), StateOfOutputs(*cell.row), RefreshItemSource::timeProduct, index);
    changed = true;
  }
  if (!changed) return;
  MergeEvent::Raise(MergeEvent::MERGE_BORAD_REFRESH_CD, index);
  UseUpIfSpent(index);
}

void ProducerOutputs::RestoreTimeProduct(int index) {
  const MergeCell cell = board_.Cell(index);
  if (cell.Is(MergeItemStatus::open) && IsTimeProductItem(cell.row) && Hold(cell)) TimeProductItem(index);
}

}  // namespace larkmoor
