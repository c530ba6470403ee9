// The debug menu's entries for the seasons and their pass.
#include "engine/platform/Preferences.h"
#include "game/core/Format.h"
#include "game/events/battle_pass/BattlePassActivityModel.h"
#include "game/events/battle_pass/BattlePassSales.h"
#include "game/events/seasons/EasterActivitModel.h"
#include "game/events/seasons/SakuraActivityModel.h"
#include "game/events/seasons/SeasonRoom.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageBattlePassActivity.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageRewardSendCenter.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor {
namespace {

constexpr DebugTab Tab = DebugTab::BattlePass;

BattlePassActivityModel& Running(const DebugCall& call) {
  BattlePassActivityModel& pass = BattlePassActivityModel::Instance();
  if (!pass.IsOn()) call.Refuse("there is no season now");
  return pass;
}

void Open(DebugCall& call, const char* window, OpenArgs args = {}, UIWindowType type = UIWindowType::PopupTip) {
  UIManager::Instance().OpenWindow(window, type, std::move(args));
  call.CloseMenu();
}

// As if they had never been reached. The golden ones wait for the ticket.
void ForgetPrizes(const DebugCall& call, std::string_view track) {
  BattlePassActivityModel& pass = Running(call);
  (track == "golden" ? pass.storage().claimedGoldenRewards : pass.storage().claimedRewards).Clear();
  auto& prizes = HotelSave().rewardSendCenter.GetOrAdd(pass.carrier().ActivityId).prizes;
  for (const auto [name, prize] : prizes) {
    if (name.starts_with(track)) prizes.Remove(name);
  }
  pass.OwePrizes();
}

// Until the server's schedule says something else.
void BeginEaster(DebugCall& call) {
  const int open = call.Int(1, 600), reward = call.Int(2, 200);
  const int64_t now = Activity::Now(), end = now + open * Activity::Second;
  Season& easter = EasterActivitModel::Instance();
  easter.InitFromServerData({.ActivityId = Format("debug-{0}", now),
                             .ActivityType = "OPS_EVENT_TYPE_BATTLE_PASS",
                             .StartTime = uint64_t(now),
                             .EndTime = uint64_t(end),
                             .RewardEndTime = uint64_t(end + reward * Activity::Second)});
  easter.Record().valid = 1;
}

void EndState(DebugCall& call) {
  Season& season = Running(call).carrier();
  (season.state() == Activity::State::Open ? season.EndTime : season.RewardEndTime) = Activity::Now();
  season.UpdateState();
}

void RestartPass(DebugCall& call, const Season& season) {
  HotelSave().hotelActivityData->activityBattlePass.Remove(season.StorageKey());
  HotelSave().rewardSendCenter.Remove(season.ActivityId);
  if (BattlePassActivityModel::Instance().IsOn()) BattlePassActivityModel::Instance().OwePrizes();
  call.CloseMenu();
}

void ShowState(DebugCall& call) {
  const BattlePassActivityModel& pass = BattlePassActivityModel::Instance();
  call.Show(Format("State:{0}\nLast Time:{1}\nLuckyDays:{2}\nLast Activity:{3}", NameOf(pass.state()),
                   pass.carrier().GetStateLastTimeString(), pass.luckyDaysLastTime() > 0,
                   std::string(HotelSave().lastBattlePassInfo)));
}

void StartLuckyDays(DebugCall& call) {
  const Season& season = Running(call).carrier();
  BattlePassConfig row = season.tables().activity();
  row.luckyDaysOpenTime = {int(season.GetStateTime() / 1000) - 1};
  row.luckyDaysTime = {call.Int(1, 24) * 3600};
  row.luckyDaysRewardsRate = 2;
  season.tables().activities.Replace({row});
  call.CloseMenu();
}

// --- The season
REGISTER(DebugCfg, Tab, "解锁季节活动", "join seasons", "", [](DebugCall& call) {
  for (const Season* season : Season::All()) season->Record().valid = 1;
  call.CloseMenu();
});
REGISTER(DebugCfg, Tab, "查看活动状态", "show season", "", ShowState);
REGISTER(DebugCfg, Tab, "重新加载活动", "begin easter", "seconds, reward seconds", BeginEaster);
REGISTER(DebugCfg, Tab, "结束当前状态", "end season state", "", EndState);
REGISTER(DebugCfg, Tab, "开启幸运日", "start lucky days", "hours", StartLuckyDays);
REGISTER(DebugCfg, Tab, "添加活动货币", "add season items", "count", [](DebugCall& call) {
  const int count = call.Int(1);
  HotelItemModel::Instance().AddItem(Running(call).carrier().CurrencyId(), count,
                                     BiEventLarkmoor::ItemChangeReason::Debug);
});

// --- Its pass
REGISTER(DebugCfg, Tab, "添加战令币", "add pass coins", "count, may be below 0", [](DebugCall& call) {
  const int count = call.Int(1);
  call.Show(Format("{0} levels more", Running(call).AddCoin(count)));
});
REGISTER(DebugCfg, Tab, "查看黄金券状态", "show golden ticket", "", [](DebugCall& call) {
  call.Show(Format("Current:{0}\nShopItemID: {1}", BattlePassActivityModel::Instance().goldenTicketState(),
                   BattlePassSales::GetGoldenTickectShopItemId()));
});
REGISTER(DebugCfg, Tab, "开启通行证", "give golden ticket", "",
         [](DebugCall& call) { Running(call).OnBuyGoldenTicket(); });
REGISTER(DebugCfg, Tab, "重置通行证", "take golden ticket", "", [](DebugCall& call) {
  Running(call).storage().goldenTicketState = 0;
  ForgetPrizes(call, "golden");
});
REGISTER(DebugCfg, Tab, "删除黄金领奖记录", "forget golden prizes", "",
         [](DebugCall& call) { ForgetPrizes(call, "golden"); });
REGISTER(DebugCfg, Tab, "删除免费领奖记录", "forget free prizes", "",
         [](DebugCall& call) { ForgetPrizes(call, "free"); });
REGISTER(DebugCfg, Tab, "删除存档", "restart pass", "",
         [](DebugCall& call) { RestartPass(call, Running(call).carrier()); });

// --- The blossoms' own tab
REGISTER(DebugCfg, DebugTab::Sakura, "打印活动状态", "show blossom season", "", [](DebugCall& call) {
  call.Show(Format("活动是否开启 {0}", SakuraActivityModel::Instance().IsActivityOpened() ? "True" : "False"));
});
REGISTER(DebugCfg, DebugTab::Sakura, "重置活动存档", "restart blossom season", "",
         [](DebugCall& call) { RestartPass(call, SakuraActivityModel::Instance()); });

// --- Its windows; most of these open from here alone
REGISTER(DebugCfg, Tab, "模拟弹出兑换彩蛋", "open season shortage", "price", [](DebugCall& call) {
  Open(call, SeasonRoom::NotEnough, {call.Int(1), Callback<>()});
});
REGISTER(DebugCfg, Tab, "弹出自动弹窗", "open season notice", "0 to 3: begins, ending, lucky, ended",
         [](DebugCall& call) {
           const int notice = call.Int(1, 0);
           if (notice < 0 || notice > int(SeasonRoom::Notice::Ended)) call.Refuse("there is no such notice");
           Open(call, SeasonRoom::Invitation, {notice});
         });
REGISTER(DebugCfg, Tab, "删除弹出缓存", "forget season notices", "", [](DebugCall&) {
  for (const char* notice : {"BattlePassLastNoticeWindowOpenTime", "BattlePassLastNoticeWindowOpenTime2"})
    engine::Preferences::Shared().Delete(notice);
});
REGISTER(DebugCfg, Tab, "关卡积分", "open level points", "count",
         [](DebugCall& call) { Open(call, "BattlePass/BattlePassGameUI", {call.Int(1, 12)}, UIWindowType::Fixed); });

constexpr struct {
  const char *title, *english, *path;
  UIWindowType type = UIWindowType::PopupTip;
} Windows[] = {
    {"模拟弹出购买彩蛋", "open season exchange", SeasonRoom::Exchange},
    {"弹出结束弹窗", "open season end", SeasonRoom::End},
    {"黄金券说明", "open ticket help", "BattlePass/BattlePassBuyIllustrate"},
    {"积分说明", "open points help", "BattlePass/BattlePassExpHelp"},
    {"金宝箱", "open golden chest", "BattlePass/BattlePassMainUIRearCell"},
    {"挂牌", "hang season tag", "BattlePass/BattlePassHangTag", UIWindowType::Fixed},
    {"彩蛋入口", "hang season egg", "BattlePass/EasterEggButton", UIWindowType::Fixed},
};
REGISTER(DebugCfgList, [] {
  std::vector<DebugCfg> entries;
  for (const auto& window : Windows) {
    entries.push_back({Tab, window.title, window.english, "",
                       [&window](DebugCall& call) { Open(call, window.path, {}, window.type); }});
  }
  return entries;
});

// A list, a chest, the golden chest, and what the ticket changes.
REGISTER(DebugCfg, Tab, "领奖弹窗", "show season prizes", "0 to 3", [](DebugCall& call) {
  const int kind = call.Int(1, 0);
  if (kind < 0 || kind > 3) call.Refuse("there is no such window");
  if (kind == 3) return Open(call, "BattlePass/BattlePassFixedGetReward");
  const Rewards::Items prizes = {{ResourceId::Diamond, 5}, {ResourceId::Coin, 100}};
  kind == 0 ? Rewards::ShowBox(prizes, GiftBoxType::Green) : Rewards::ShowChest(prizes, ChestType(kind));
  call.CloseMenu();
});

}  // namespace
}  // namespace larkmoor
