// The debug menu's entries for rewards, which they take as tables write them: "102,50;101,5".
#include "game/core/TextParse.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/rewards/boxes/ADSRewardUIController.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {
namespace {

const RewardOrigin ForTesters{BiEventBellcrest::ItemChangeReason::Debug};

Rewards::Items Asked(DebugCall& call) {
  const std::string text = call.Text(1).empty() ? "601,1" : call.Text(1);
  for (const std::string& pair : CommonUtils::Split(text, ';')) {
    const size_t comma = pair.find(',');
    if (comma == pair.npos || CommonUtils::Parse(pair.substr(0, comma)) < 1 ||
        CommonUtils::Parse(pair.substr(comma + 1)) < 1)
      call.Refuse("write rewards as 102,50;101,5");
  }
  call.CloseMenu();
  return ItemData::ParseList(text);
}

}  // namespace

REGISTER(DebugCfg, DebugTab::Common, "发放奖励", "give reward", "rewards", [](DebugCall& call) {
  Rewards::Give(Asked(call), ForTesters, {0, -1});
});
REGISTER(DebugCfg, DebugTab::Common, "打开宝箱", "give chest", "rewards, type",
         [](DebugCall& call) { Rewards::GiveInChest(Asked(call), ForTesters, ChestType(call.Int(2, 2))); });
REGISTER(DebugCfg, DebugTab::Common, "打开礼盒", "give box", "rewards, type",
         [](DebugCall& call) { Rewards::GiveInBox(Asked(call), ForTesters, GiftBoxType(call.Int(2, 2))); });
REGISTER(DebugCfg, DebugTab::Common, "打开房间宝箱", "give room chest", "rewards, type",
         [](DebugCall& call) { ADSRewardUIController::Open(Asked(call), ForTesters, ChestType(call.Int(2, 2))); });
REGISTER(DebugCfg, DebugTab::Common, "显示货币栏", "show currencies", "set",
         [](DebugCall& call) { CurrencyUtils::Show(TopCurrencyType(call.Int(1, int(TopCurrencyType::All)))); });

}  // namespace larkmoor
