#include <algorithm>
#include <limits>

#include "game/ui/DebugCfg.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/HotelDiamondModel.h"
#include "game/wallet/HotelEnergyModel.h"
#include "game/wallet/HotelItemModel.h"

// The debug menu's entries for what the player owns.
namespace larkmoor {
namespace {

constexpr auto Unreported = BiEventBellcrest::ItemChangeReason::Debug;
constexpr auto Reported = BiEventLarkmoor::ItemChangeReason::Debug;
constexpr int64_t Second = 1000, Hour = 3600 * Second;

void Conclude(DebugCall& call, BalanceAnswer answer) {
  switch (answer.reason) {
    case BalanceAnswer::Done:
      return call.CloseMenu();
    case BalanceAnswer::NoAmount:
      call.Refuse("that is no amount");
    case BalanceAnswer::TooLittle:
      call.Refuse("the player has less than that");
    case BalanceAnswer::Unknown:
      call.Refuse("there is no such item");
  }
}

int Opposite(int count) { return -std::max(count, -std::numeric_limits<int>::max()); }

REGISTER(DebugCfg, DebugTab::Hotel, "增加金币", "add coins", "count",
         [](DebugCall& call) { Conclude(call, HotelCoinModel::Instance().AddCoin(call.Int(1), Unreported)); });

REGISTER(DebugCfg, DebugTab::Hotel, "修改钻石", "add diamonds", "count (below 0 spends)",
         [](DebugCall& call) { Conclude(call, HotelDiamondModel::Instance().ChanageDiamond(call.Int(1))); });

REGISTER(DebugCfg, DebugTab::Hotel, "增加体力", "add energy", "count (below 0 spends)", [](DebugCall& call) {
  HotelEnergyModel& energy = HotelEnergyModel::Instance();
  const int count = call.Int(1);
  Conclude(call, count < 0 ? energy.CostEnergy(Opposite(count), Reported) : energy.AddEnergy(count, Reported));
});

REGISTER(DebugCfg, DebugTab::Hotel, "N小时无限体力", "add unlimited energy", "hours", [](DebugCall& call) {
  Conclude(call, HotelEnergyModel::Instance().SetEnergyUnlimitedTime(call.Int(1) * Hour, Unreported));
});

REGISTER(DebugCfg, DebugTab::Hotel, "增加道具", "add item", "item, count (below 0 spends)", [](DebugCall& call) {
  HotelItemModel& items = HotelItemModel::Instance();
  const int id = call.Int(1), count = call.Int(2);
  Conclude(call, count < 0 ? items.CostItem(id, Opposite(count), Unreported) : items.AddItem(id, count, Unreported));
});

REGISTER(DebugCfg, DebugTab::Common, "设置体力", "set energy", "count",
         [](DebugCall& call) { Conclude(call, HotelEnergyModel::Instance().SetEnergy(call.Int(1))); });

REGISTER(DebugCfg, DebugTab::Common, "设置无限体力/秒", "set unlimited energy", "seconds", [](DebugCall& call) {
  HotelEnergyModel::Instance().SetEnergyUnlimitedTimeDirectly(std::max(0, call.Int(1)) * Second);
  call.CloseMenu();
});

}  // namespace
}  // namespace larkmoor
