// The debug menu's entries for the schedule of live events.
#include "game/config/ResourceId.h"
#include "game/events/frame/ActivityModel.h"
#include "game/rewards/OwedPrize.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageActivityPiggyBank.h"
#include "game/sdk/storage/StorageBattlePassActivity.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageLevelActivities.h"
#include "game/sdk/storage/StorageMarchCooking2022.h"
#include "game/sdk/storage/StorageMergeActivities.h"
#include "game/sdk/storage/StorageMergeBoard.h"
#include "game/sdk/storage/StorageRewardSendCenter.h"
#include "game/sdk/storage/StorageSpeedRaceActivity.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor::Activity {
namespace {

void StartAnew() {
  Model::Instance().Init();
  Model::Instance().RequestActivityInfosFromServer();
}

void ShowStatus(DebugCall& call) { call.Show("status:" + std::string(NameOf(ProxyCustom::Status()))); }

void SwitchStatus(DebugCall& call) {
  const bool novice = ProxyCustom::Status() == eCustomStatus::Novice;
  HotelSave().hotelActivityData->custom.status = int(novice ? eCustomStatus::NonNovice : eCustomStatus::Novice);
  StartAnew();
  ShowStatus(call);
}

void ResetOwnRuns(DebugCall& call) {
  Model::Instance().Dispose();
  HotelSave().hotelActivityData->custom.Clear();
  StartAnew();
  call.CloseMenu();
}

void ResetAll(DebugCall& call) {
  Model::Instance().Dispose();
  HotelSave().hotelActivityData->Clear();
  HotelSave().rewardSendCenter.Clear();
  StartAnew();
  call.CloseMenu();
}

void OwePrize(DebugCall& call) {
  OwedPrize{"debug", "OPS_EVENT_TYPE_PIGGYBANK"}.Add({{ResourceId::Diamond, call.Int(1)}},
                                                     {.due = Now() + call.Int(2) * Second});
}

constexpr DebugTab Tab = DebugTab::EventCentre;
REGISTER(DebugCfg, Tab, "打印活动", "print events", "",
         [](DebugCall& call) { call.Show(Model::Instance().DebugPrintAll()); });
REGISTER(DebugCfg, Tab, "查看活动状态", "show novice status", "", ShowStatus);
REGISTER(DebugCfg, Tab, "切换活动状态", "switch novice status", "", SwitchStatus);
REGISTER(DebugCfg, Tab, "重置自定义活动", "reset own events", "", ResetOwnRuns);
REGISTER(DebugCfg, Tab, "重置所有活动", "reset all events", "", ResetAll);
REGISTER(DebugCfg, Tab, "添加待发奖励", "owe event prize", "diamonds, seconds", OwePrize);

}  // namespace
}  // namespace larkmoor::Activity
