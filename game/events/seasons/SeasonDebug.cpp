// The debug menu's entries for the seasons and their pass.
#include "game/core/Format.h"
#include "game/events/battle_pass/BattlePassActivityModel.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageBattlePassActivity.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/DebugCfg.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor {
namespace {

BattlePassActivityModel& Running(const DebugCall& call) {
  BattlePassActivityModel& pass = BattlePassActivityModel::Instance();
  if (!pass.IsOn()) call.Refuse("there is no season now");
  return pass;
}

constexpr DebugTab Tab = DebugTab::BattlePass;
REGISTER(DebugCfg, Tab, "解锁季节活动", "join seasons", "", [](DebugCall& call) {
  for (const Season* season : Season::All()) season->Record().valid = 1;
  call.CloseMenu();
});
REGISTER(DebugCfg, Tab, "添加战令积分", "add pass coins", "count", [](DebugCall& call) {
  const int count = call.Int(1);
  call.Show(Format("{0} levels more", Running(call).AddCoin(count)));
});
REGISTER(DebugCfg, Tab, "添加活动货币", "add season items", "count", [](DebugCall& call) {
  const int count = call.Int(1);
  HotelItemModel::Instance().AddItem(Running(call).carrier().CurrencyId(), count,
                                     BiEventLarkmoor::ItemChangeReason::Debug);
});
REGISTER(DebugCfg, Tab, "开启幸运日", "start lucky days", "hours", [](DebugCall& call) {
  const Season& season = Running(call).carrier();
  BattlePassConfig row = season.tables().activity();
  row.luckyDaysOpenTime = {int(season.GetStateTime() / 1000) - 1};
  row.luckyDaysTime = {call.Int(1, 24) * 3600};
  row.luckyDaysRewardsRate = 2;
  season.tables().activities.Replace({row});
  call.CloseMenu();
});
REGISTER(DebugCfg, Tab, "重置战令", "restart pass", "", [](DebugCall& call) {
  HotelSave().hotelActivityData.activityBattlePass.Remove(Running(call).carrier().StorageKey());
  call.CloseMenu();
});

}  // namespace
}  // namespace larkmoor
