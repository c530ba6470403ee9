#include <algorithm>
#include <limits>

#include "game/config/ResourceId.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/DebugCfg.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/HotelDiamondModel.h"
#include "game/wallet/HotelEnergyModel.h"
#include "game/wallet/HotelItemModel.h"
#include "game/wallet/UserData.h"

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

int Count(const DebugCall& call) {
  if (call.Int(1) < 0) call.Refuse("that is no amount");
  return call.Int(1);
}

void SetBalance(DebugCall& call, int id) {
  UserData::Instance().SetRes(id, Count(call));
  call.CloseMenu();
}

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

REGISTER(DebugCfg, DebugTab::Common, "设置道具", "set item", "count, item", [](DebugCall& call) {
  if (!HotelItemModel::Instance().GetItemConfigByID(call.Int(2))) call.Refuse("there is no such item");
  SetBalance(call, call.Int(2));
});

REGISTER(DebugCfg, DebugTab::Common, "设置钥匙", "set keys", "count", [](DebugCall& call) {
  HotelSave().fragmentCount = Count(call);
  HotelSave().totalFragmentCount = Count(call);
});

REGISTER(DebugCfg, DebugTab::Home, "设置星星", "set stars", "count",
         [](DebugCall& call) { SetBalance(call, ResourceId::Star); });

REGISTER(DebugCfg, DebugTab::Home, "添加星星", "add stars", "count",
         [](DebugCall& call) { Conclude(call, UserData::Instance().AddRes(ResourceId::Star, call.Int(1), Reported)); });

REGISTER(DebugCfg, DebugTab::Home, "设置魔棒", "set wands", "count",
         [](DebugCall& call) { SetBalance(call, ResourceId::MagicWand); });

}  // namespace
}  // namespace larkmoor
