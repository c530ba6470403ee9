// The debug menu's entries for the feast.
#include "game/events/feast/SynthesisTaskModel.h"
#include "game/rewards/boxes/ADSRewardUIController.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageMergeActivities.h"
#include "game/sdk/storage/StorageRewardSendCenter.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {
namespace {

StorageActivitySynthesisTask& Run(DebugCall& call) {
  const SynthesisTaskModel& feast = SynthesisTaskModel::Instance();
  if (!feast.IsActivityOpened()) call.Refuse("there is no feast");
  return *HotelSave().hotelActivityData->activitySynthesisTask.Find(feast.StorageKey());
}

constexpr DebugTab Tab = DebugTab::SynthesisTask;
REGISTER(DebugCfg, Tab, "重置活动数据", "reset feast", "", [](DebugCall& call) {
  HotelSave().hotelActivityData->activitySynthesisTask.Clear();
  HotelSave().rewardSendCenter.Remove(SynthesisTaskModel::Instance().ActivityId());
  call.CloseMenu();
});
REGISTER(DebugCfg, Tab, "添加合成次数", "add feast merges", "merges", [](DebugCall& call) {
  const int merges = call.Int(1);
  Run(call).mergeCount += merges;
  call.CloseMenu();
});
REGISTER(DebugCfg, Tab, "时间增加", "pass feast time", "minutes", [](DebugCall& call) {
  const int64_t time = call.Int(1) * 60 * Activity::Second;
  Run(call).startTime -= time;
  Run(call).doubleEndTime -= time;
  call.CloseMenu();
});
REGISTER(DebugCfg, Tab, "测试活动是否开启", "is the feast open", "", [](DebugCall& call) {
  call.Show(SynthesisTaskModel::Instance().IsActivityOpened() ? "合成活动开启" : "合成活动条件不足");
});
REGISTER(DebugCfg, Tab, "测试礼包奖励功能", "show video chest", "", [](DebugCall& call) {
  ADSRewardUIController::Open({{601, 1}}, {{BiEventLarkmoor::ItemChangeReason::Debug}}, ChestType::Golden);
  call.CloseMenu();
});

}  // namespace
}  // namespace larkmoor
