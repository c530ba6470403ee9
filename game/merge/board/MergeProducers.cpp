#include "game/merge/board/MergeProducers.h"

#include "game/merge/board/BoardClock.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeEvent.h"
#include "game/merge/board/MergeManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/StorageMergeBoard.h"

namespace larkmoor {
namespace {

using namespace BoardClock;
using namespace MergeConfigManager;

constexpr int ShortWindow = 6 * 3600;  // after its last short recharge, until there are new ones
constexpr int LongRecharge = 300;

int Period(const MergeItem& row) { return std::max(Minutes(row.Cd_time), 1); }

bool Recharges(const MergeItem* row) {
  return IsCanProductItem(row) && !IsOneDeathProductItem(row) && !IsTimeProductItem(row);
}

bool IsUseShortCd(const MergeCell& cell) {
  const StorageMergeItem& item = *cell.record;
  return IsStoreItem(cell.row) && item.storeMax < 1 && cell.row->ShortCd > 0 &&
         float(item.shortCdRecoverCount) < cell.row->ShortCount && item.shortCdRecoverCount < item.todayCdTime;
}

// The wait of a dry producer.
MergeWait Recharge(const MergeCell& cell) {
  if (IsUseShortCd(cell)) return WaitFrom(cell.record->productTime, cell.row->ShortCd * 60);
  return WaitFrom(IsStoreItem(cell.row) ? cell.record->inCdTime : cell.record->productTime, Period(*cell.row));
}

int Charges(const MergeCell& cell) {
  if (!IsCanProductItem(cell.row)) return 0;
  if (IsStoreItem(cell.row)) return std::max<int>(cell.record->storeMax, 0);
  const int left = cell.row->Output_amount - cell.record->productCount;
  if (left > 0) return left;
  return Recharges(cell.row) && !Recharge(cell) ? cell.row->Output_amount : 0;
}

void RunDry(const MergeCell& cell) {
  StorageMergeItem& item = *cell.record;
  if (float(item.shortCdRecoverCount) >= cell.row->ShortCount && SecondsSince(item.lastInCdTime) > ShortWindow) {
    item.todayCdTime = 0;
    item.shortCdRecoverCount = 0;
  }
  ++item.todayCdTime;
  item.lastInCdTime = ServerNow();

  if (item.speedUpLeftCd < 1 || IsUseShortCd(cell)) return;
  auto& began = IsStoreItem(cell.row) ? item.inCdTime : item.productTime;
  began = Earlier(began, std::max(Period(*cell.row) - item.speedUpLeftCd, 0));
  item.speedUpLeftCd = 0;
}

}  // namespace

int MergeProducers::GetLeftProductCount(int index) const { return Charges(board_.Cell(index)); }

MergeWait MergeProducers::GetLeftProductTime(int index) const {
  const MergeCell cell = board_.Cell(index);
  return cell.Is(MergeItemStatus::open) && Recharges(cell.row) && Charges(cell) < 1 ? Recharge(cell) : MergeWait{};
}

MergeWait MergeProducers::GetLeftActiveTime(int index) const {
  const MergeCell cell = board_.Cell(index);
  const ActiveCostType type = GetActiveCostType(cell.row);
  if (type != ActiveCostType::time_active && type != ActiveCostType::time_inactive) return {};
  return WaitFrom(cell.record->activeTime, GetActiveCost(cell.row) * 60);
}

MergeWait MergeProducers::GetTimeProductCd(int index) const {
  const MergeCell cell = board_.Cell(index);
  if (!cell.Is(MergeItemStatus::open) || !IsTimeProductItem(cell.row) || !cell.record->productItems.Empty()) return {};
  return WaitFrom(cell.record->productTime, cell.row->Output_cost[1]);
}

MergeWait MergeProducers::WaitOf(int index) const {
  if (const MergeWait wait = GetLeftActiveTime(index)) return wait;
  if (const MergeWait wait = GetLeftProductTime(index)) return wait;
  return GetTimeProductCd(index);
}

bool MergeProducers::IsReady(int index) const {
  const MergeCell cell = board_.Cell(index);
  if (!cell.Is(MergeItemStatus::open) || GetLeftActiveTime(index)) return false;
  return IsTimeProductItem(cell.row) ? !cell.record->productItems.Empty() : Charges(cell) > 0;
}

bool MergeProducers::GainsByTime() const {
  return board_.FindCell([&](const MergeCell& cell) {
    const bool fills = cell.Is(MergeItemStatus::open) && IsStoreItem(cell.row) && Recharges(cell.row) &&
                       cell.record->storeMax < cell.row->Max_output_amount;
    return fills || WaitOf(cell.index);
  }) != NoCell;
}

bool MergeProducers::IsHaveOpenBox() const {
  return board_.FindCell([&](const MergeCell& cell) { return bool(GetLeftActiveTime(cell.index)); }) != NoCell;
}

int MergeProducers::GetOneProductLeftCd() const {
  const auto waitsLong = [&](const MergeCell& cell) { return GetLeftProductTime(cell.index).left > LongRecharge; };
  return GetLeftProductTime(board_.FindCell(waitsLong)).left;
}

int MergeProducers::GetLeftDiamondsSpeedCount(int index) const {
  const MergeCell cell = board_.Cell(index);
  if (!cell) return 0;
  const int used = IsToday(cell.record->diamondsSpeedTime) ? *cell.record->diamondsSpeedCount : 0;
  return std::max(cell.row->Diamonds_speed_count - used, 0);
}

void MergeProducers::GiveFirstCharges(StorageMergeItem& item, const MergeItem& row) {
  if (!IsCanProductItem(&row)) return;
  const int charges = row.Original_count > 0 ? row.Original_count : row.Output_amount;
  if (IsStoreItem(&row)) {
    item.storeMax = charges;
    item.inCdTime = ServerNow();
  } else {
    item.productCount = row.Output_amount - charges;
  }
  if (IsTimeProductItem(&row)) item.productTime = ServerNow();
}

void MergeProducers::SpendCharge(int index) {
  const MergeCell cell = board_.Cell(index);
  StorageMergeItem& item = *cell.record;
  const int left = Charges(cell) - 1;
  if (IsStoreItem(cell.row)) {
    // A full one gains nothing by waiting.
    if (item.storeMax >= cell.row->Max_output_amount) item.inCdTime = ServerNow();
    item.storeMax = std::max(left, 0);
  } else {
    item.productCount = cell.row->Output_amount - std::max(left, 0);
  }
  item.productTime = ServerNow();
  if (left == 0 && Recharges(cell.row)) RunDry(cell);
}

void MergeProducers::RefreshMaxStoreCount(int index) {
  const MergeCell cell = board_.Cell(index);
  if (!cell) return;
  StorageMergeItem& item = *cell.record;
  if (!cell.Is(MergeItemStatus::open) || !IsStoreItem(cell.row) || !Recharges(cell.row)) return;
  if (item.storeMax >= cell.row->Max_output_amount) return;

  int64_t periods = SecondsSince(item.inCdTime) / Period(*cell.row);
  if (IsUseShortCd(cell)) {
    if (Recharge(cell)) return;
    ++item.shortCdRecoverCount;
    periods = std::max<int64_t>(periods, 1);
  }
  if (periods < 1) return;
  item.storeMax =
      int(std::min<int64_t>(Charges(cell) + periods * cell.row->Output_amount, cell.row->Max_output_amount));
  item.inCdTime = ServerNow();
  MergeEvent::Raise(MergeEvent::MERGE_BORAD_REFRESH_CD, index);
}

void MergeProducers::KeepWait(int index) {
  const MergeCell cell = board_.Cell(index);
  if (!IsUseShortCd(cell)) cell.record->speedUpLeftCd = GetLeftProductTime(index).left;
}

void MergeProducers::Refill(int index, int charges) {
  const MergeCell cell = board_.Cell(index);
  StorageMergeItem& item = *cell.record;
  if (IsStoreItem(cell.row)) {
    item.storeMax = charges;
    item.inCdTime = ServerNow();
  } else {
    item.productCount = cell.row->Output_amount - charges;
  }
  item.rvDoubleRechargeLeftTime = 0;
}

void MergeProducers::CountDiamondsSpeedUp(int index) {
  StorageMergeItem& item = *board_.Cell(index).record;
  item.diamondsSpeedCount = IsToday(item.diamondsSpeedTime) ? item.diamondsSpeedCount + 1 : 1;
  item.diamondsSpeedTime = ServerNow();
}

void MergeProducers::SpeedUpAllItem(int seconds) {
  for (const MergeCell& cell : board_.Cells()) {
    for (auto* stamp : {&cell.record->productTime, &cell.record->inCdTime, &cell.record->activeTime}) {
      *stamp = Earlier(*stamp, seconds);
    }
  }
  board_.Tick();
  MergeEvent::Raise(MergeEvent::MERGE_BORAD_REFRESH_ALL_CD);
}

void MergeProducers::ResetBuildStoreMax(int index) {
  if (!IsCanProductItem(board_.Cell(index).row)) return;
  Refill(index, 1);
  MergeEvent::Raise(MergeEvent::MERGE_BORAD_REFRESH_CD, index);
}

}  // namespace larkmoor
