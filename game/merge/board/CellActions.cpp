#include "game/merge/board/CellActions.h"

#include "game/flow/UnlockManager.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeEvent.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/board/MergeReports.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/StorageMergeBoard.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/HotelDiamondModel.h"
#include "game/wallet/HotelEnergyModel.h"
#include "game/wallet/HotelExperenceModel.h"

namespace larkmoor {
namespace {

using namespace MergeConfigManager;
using BiEventLarkmoor::ItemChangeReason;
using Payment = CellActions::Payment;
using Price = CellActions::Price;

Price InDiamonds(int amount) { return amount > 0 ? Price{Price::Diamonds, amount} : Price{}; }

MergeAnswer Pay(Price price, Payment payment, const ItemChangeReasonArgs& reason) {
  if (payment != Payment::Balance) return MergeAnswer::Done;
  if (!price) return MergeAnswer::Impossible;
  if (price.currency == Price::Coins) {
    return HotelCoinModel::Instance().CostCoin(price.amount, reason) ? MergeAnswer::Done : MergeAnswer::NoCoins;
  }
  return HotelDiamondModel::Instance().CostDiamond(price.amount, reason) ? MergeAnswer::Done : MergeAnswer::NoDiamonds;
}

void Harvest(const MergeItem& row) {
  const ItemChangeReason reason = ItemChangeReason::HarvestMergeItem;
  const MergeItemType type = GetItemType(&row);
  if (type == MergeItemType::energy) HotelEnergyModel::Instance().AddEnergy(row.Value, reason);
  if (type == MergeItemType::coin) HotelCoinModel::Instance().AddCoin(row.Value, reason);
  if (type == MergeItemType::diamonds) HotelDiamondModel::Instance().AddDiamond(row.Value, reason);
  if (type == MergeItemType::exp) HotelExperenceModel::Instance().AddExp(row.Value, reason);
  MergeReports::Changed(MergeItemChangeHarvest, row);
}

void ReportDiamondsClick(const MergeCell& cell) {
  if (cell.Is(MergeItemStatus::bubble)) LarkmoorBiManager::SendGameEvent(GameEventBubbleClickGem);
  if (!cell.Is(MergeItemStatus::open)) return;
  if (cell.Type() == MergeItemType::box) LarkmoorBiManager::SendGameEvent(GameEventChestClickGem);
  LarkmoorBiManager::SendGameEvent(GameEventBuildingsCdClickGem,
                                   {{"id", cell.Id()}, {"count", cell.row->Diamonds_speed_count}});
}

}  // namespace

struct CellActions::Sale {
  std::unique_ptr<StorageMergeItem> item;
  const MergeItem* row;
  int cell;
  Ref<StorageMergeBoard> board;
};

CellActions::CellActions(MergeManager& board) : BoardRules(board) {}
CellActions::~CellActions() = default;

bool CellActions::CanUse(int index) const {
  using enum MergeItemType;
  const MergeCell cell = board_.Cell(index);
  const MergeItemType type = cell.Type();
  return cell.Is(MergeItemStatus::open) &&
         (type == energy || type == coin || type == diamonds || type == exp || type == timeSkip);
}

MergeAnswer CellActions::DoUseItem(int index) {
  if (!CanUse(index)) return MergeAnswer::Impossible;
  const MergeItem& row = *board_.Cell(index).row;
  const MergeItemType type = GetItemType(&row);
  if (type == MergeItemType::timeSkip && !board_.producers.GainsByTime()) return MergeAnswer::NothingWaits;
  if (type != MergeItemType::timeSkip) Harvest(row);
  MergeEvent::Raise(MergeEvent::MERGE_BOARD_USE_ITEM, index);
  board_.RemoveBoardItem(index);
  if (type == MergeItemType::timeSkip) {
    board_.producers.SpeedUpAllItem(row.Booster_factor * 60);
    MergeReports::Changed(MergeItemChangeUseTimeskipbooster, row, {{"min", row.Booster_factor}});
  }
  if (type == MergeItemType::exp && HotelExperenceModel::Instance().IsCanLevelUp()) {
    HotelWorldGuideManager::Instance().DoCheckMergeLevelUpGuide(true);
  }
  return MergeAnswer::Done;
}

bool CellActions::IsCanSold(int index) const {
  const MergeCell cell = board_.Cell(index);
  if (!cell.IsOpen() || cell.row->Sold_gold < 1) return false;
  const MergeLine* line = GetMergeLine(cell.row);
  if (!line || !line->Sales_Protect) return true;
  // Orders give a producer's parts only once, so these stay too, until it has been made of them.
  const auto asGood = [&](const MergeCell& other) {
    return other.index != index && other.Is(MergeItemStatus::open) && IsCanProductItem(other.row) &&
           other.row->In_ine == cell.row->In_ine && other.row->Level >= cell.row->Level;
  };
  return board_.FindCell(asGood) != NoCell;
}

MergeAnswer CellActions::Sell(int index) {
  if (!IsCanSold(index)) return MergeAnswer::Impossible;
  const MergeItem& row = *board_.Cell(index).row;
  if (!HotelCoinModel::Instance().AddCoin(row.Sold_gold, ItemChangeReason::SaleMergeItem))
    return MergeAnswer::Impossible;
  MergeEvent::Raise(MergeEvent::MERGE_BORAD_SELL_ITEM, index);
  sale_.reset(new Sale{board_.TakeBoardItem(index), &row, index, &board_.storageBoard()});
  MergeReports::Changed(MergeItemChangeSaleItem, row, {{"coin", row.Sold_gold}});
  return MergeAnswer::Done;
}

bool CellActions::CanUndo() const { return sale_ && sale_->board == &board_.storageBoard(); }

MergeAnswer CellActions::Undo() {
  if (!CanUndo()) return MergeAnswer::Impossible;
  const int target = board_.FindEmptyGrid(sale_->cell);
  if (target == NoCell) return MergeAnswer::BoardFull;
  const MergeItem& row = *sale_->row;
  const MergeAnswer paid = Pay({Price::Coins, row.Sold_gold}, Payment::Balance, ItemChangeReason::UdosaleMergeItem);
  if (!paid) return paid;
  board_.SetBoardItem(target, std::move(std::exchange(sale_, nullptr)->item), RefreshItemSource::notDeal);
  MergeReports::Changed(MergeItemChangeUdosaleItem, row, {{"coin", row.Sold_gold}});
  return {MergeAnswer::Done, target};
}

void CellActions::ForgetSale() { sale_ = nullptr; }

bool CellActions::IsCanDecompos(int index) const {
  const MergeCell cell = board_.Cell(index);
  return cell.IsOpen() && cell.row->Gem_split > 0 && GetLastLevelItemConfig(cell.Id()) &&
         UnlockManager::IsOpen(UnlockManager::MergeUnlockType::SplitUnlockLevel);
}

MergeAnswer CellActions::SpliteItem(int index, Payment payment) {
  if (!IsCanDecompos(index)) return MergeAnswer::Impossible;
  const int target = board_.FindEmptyGrid(index);
  if (target == NoCell) return MergeAnswer::BoardFull;
  const MergeItem &row = *board_.Cell(index).row, &lower = *GetLastLevelItemConfig(row.Id);
  if (const MergeAnswer paid = Pay(InDiamonds(row.Gem_split), payment, ItemChangeReason::SplitMergeItem); !paid)
    return paid;

  MergeEvent::Raise(MergeEvent::MERGE_BOARD_SPLIT_ITEM, index);
  for (int half : {index, target}) {
    board_.SetNewBoardItem(half, lower.Id, MergeItemStatus::open, RefreshItemSource::product, index);
  }
  using MergeReports::Of;
  LarkmoorBiManager::SendMergeEvent({.type = MergeEventSplit, .a = Of(row), .b = Of(lower), .c = Of(lower)});
  return {MergeAnswer::Done, target};
}

Price CellActions::SpeedUpPrice(int index) const {
  const MergeCell cell = board_.Cell(index);
  if (cell.Is(MergeItemStatus::locked)) return InDiamonds(cell.row->Unlcok_cost_net);
  if (cell.Is(MergeItemStatus::bubble)) {
    return board_.bubbles.IsForVideo(index) ? Price{} : InDiamonds(cell.row->Unlcok_cost_bubble);
  }
  if (cell.Is(MergeItemStatus::time)) {
    const ActiveCostType type = GetActiveCostType(cell.row);
    if (type == ActiveCostType::coin) return {Price::Coins, GetActiveCost(cell.row)};
    return type == ActiveCostType::diamonds ? InDiamonds(GetActiveCost(cell.row)) : Price{};
  }
  return board_.producers.WaitOf(index) ? InDiamonds(GetSpeedUpPrice(cell.row)) : Price{};
}

int CellActions::SpeedUpCharges(int index, Payment payment) const {
  const MergeItem* row = board_.Cell(index).row;
  if (!row) return 0;
  if (payment == Payment::Video && row->Rv_speed_count > 0) return row->Rv_speed_count;
  return IsStoreItem(row) && row->Diamonds_speed_count > 0 ? row->Diamonds_speed_count : row->Output_amount;
}

MergeAnswer CellActions::SpeedUp(int index, Payment payment) {
  const MergeCell cell = board_.Cell(index);
  if (!cell || cell.Is(MergeItemStatus::box)) return MergeAnswer::Impossible;
  const MergeItem& row = *cell.row;
  const bool web = cell.Is(MergeItemStatus::locked), bubble = cell.Is(MergeItemStatus::bubble);
  const bool video = payment == Payment::Video;
  // The wait may have ended behind the video, which brings its charges all the same.
  const bool watchedFor = video && IsCanProductItem(&row) && !IsOneDeathProductItem(&row);
  if (cell.Is(MergeItemStatus::open) && !board_.producers.WaitOf(index) && !watchedFor) return MergeAnswer::Impossible;

  if (!video) ReportDiamondsClick(cell);
  const ItemChangeReason reason = web      ? ItemChangeReason::UnlockMergeItem
                                  : bubble ? ItemChangeReason::BreakBubble
                                           : ItemChangeReason::SpeedUp;
  if (const MergeAnswer paid = Pay(SpeedUpPrice(index), payment, reason); !paid) return paid;

  if (web || bubble) {
    board_.SetNewBoardItem(index, row.Id, MergeItemStatus::open, RefreshItemSource::webUnlock);
    if (bubble) MergeReports::Changed(MergeItemChangeBubble, row, {{"type", video ? "rv" : "gem"}});
  } else {
    EndWait(cell, payment);
    LarkmoorBiManager::SendGameEvent(video ? GameEventBuildingsCdSuccessRv : GameEventBuildingsCdSuccessGem,
                                     {{"itemId", row.In_ine}});
  }
  return {MergeAnswer::Done, index};
}

void CellActions::EndWait(const MergeCell& cell, Payment payment) {
  const int index = cell.index;
  MergeEvent::Raise(MergeEvent::MERGE_BOARD_SPEED_UP, index);
  if (cell.Is(MergeItemStatus::time) || board_.producers.GetLeftActiveTime(index)) {
    cell.record->activeTime = 0;
    cell.record->state = int(MergeItemStatus::open);
    MergeEvent::Raise(MergeEvent::MERGE_BOARD_REFRESH, index, NoCell, RefreshItemSource::notDeal);
  } else if (IsTimeProductItem(cell.row)) {
    board_.outputs.RestoreTimeProduct(index);
  } else {
    board_.producers.RefreshMaxStoreCount(index);
    board_.producers.KeepWait(index);
    board_.producers.Refill(index, board_.producers.GetLeftProductCount(index) + SpeedUpCharges(index, payment));
    if (payment != Payment::Video) board_.producers.CountDiamondsSpeedUp(index);
  }
  MergeEvent::Raise(MergeEvent::MERGE_BORAD_REFRESH_CD, index);
}

MergeAnswer CellActions::StartClock(int index) {
  const MergeCell cell = board_.Cell(index);
  if (!cell.Is(MergeItemStatus::time) || GetActiveCostType(cell.row) != ActiveCostType::time_inactive) {
    return MergeAnswer::Impossible;
  }
  if (board_.producers.IsHaveOpenBox()) return MergeAnswer::ClockTaken;
  cell.record->activeTime = ServerNow();
  cell.record->state = int(MergeItemStatus::open);
  MergeEvent::Raise(MergeEvent::MERGE_BOARD_REFRESH, index, NoCell, RefreshItemSource::notDeal);
  return {MergeAnswer::Done, index};
}

}  // namespace larkmoor
