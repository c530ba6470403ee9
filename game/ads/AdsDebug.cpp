// The adverts' entries in the debug menu.
#include <map>

#include "engine/types/Values.h"
#include "game/ads/AdLogicManager.h"
#include "game/ads/AdTaskManager.h"
#include "game/ads/DailyRVModel.h"
#include "game/ads/WatchVideoTaskModel.h"
#include "game/config/AdConfigManager.h"
#include "game/core/Format.h"
#include "game/flow/DebugCmdExecute.h"
#include "game/sdk/ads/AdsManager.h"
#include "game/sdk/ads/HouseAds.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

// Goes to the gates and the network as a placement name; it is none of the names in eAdReward or
// eAdInterstitial.
constexpr char Placement[] = "debug";

AdLogicManager& Rules() { return AdLogicManager::Instance(); }
AdsManager& Ads() { return AdsManager::Instance(); }

AdTaskManager& Task() {
  // The task sleeps until something wakes it, so the entries that use this do so first. If it is
  // awake, InitData returns at once.
  AdTaskManager::Instance().InitData();
  return AdTaskManager::Instance();
}

void SetMood(DebugCall& call) {
  using enum HouseAds::Mood;
  // The words to type in the menu. A new one belongs in the message below and in the entry's hint
  // as well.
  const std::map<std::string, HouseAds::Mood> moods{
      {"fine", Fine}, {"empty", Empty}, {"failing", Failing}, {"late", Late}};
  if (!moods.contains(call.Text(1))) call.Refuse("say fine, empty, failing or late");
  HouseAds::Instance().SetMood(moods.at(call.Text(1)));
}

void ShowVideosLeft(DebugCall& call) {
  constexpr int PerLine = 4;
  std::string text;
  int listed = 0;
  for (const AdReward& row : AdConfigManager::Instance().AdRewardList) {
    // Lists a place once, by the very row that the rules use for it: the addresses are compared,
    // so another row for the same place is skipped. A limit below 0 means no cap, so there is no
    // number left to show.
    if (AdConfigManager::Instance().Reward(row.PlaceId) != &row || row.LimitPerDay < 0) continue;
    text += Format("{0}:{1} ", row.PlaceId, Rules().GetRvCountLeft(eAdReward(row.PlaceId)));
    // Counts the rows listed, not those skipped, so lines break after the fourth, the eighth and
    // so on.
    if (++listed % PerLine == 0) text += '\n';
  }
  call.Show(text);
}

void ShowInterstitialsLeft(DebugCall& call) {
  std::string text;
  for (const eAdInterstitial pos : AllInterstitials) {
    // A position without a row is left out. With a limit of 5 and 2 shown today, it prints 3.
    if (const AdInterstitial* row = Rules().GetAdInterstitialConfigs(pos))
      text += Format("{0}:{1}\n", int(pos), row->LimitPerDay - Rules().GetIntersititailWatchCount(pos));
  }
  call.Show(text);
}

void PlayVideo(DebugCall& call) {
  // Played when no word is given; otherwise SetText puts the placement named into pos.
  eAdReward pos = eAdReward::Free;
  if (!call.Text(1).empty() && !SetText(pos, call.Text(1))) call.Refuse("there is no such placement");
  // Goes by the rules, so caps and intervals apply, and the video counts towards the day.
  if (!Rules().TryShowRewardedVideo(pos, {})) call.Refuse("no video may be shown there now");
  call.CloseMenu();
}

void ShowViews(DebugCall& call) {
  // Showing asks the gates, which may refuse; hiding goes straight to AdsManager.
  if (call.Int(1, 1)) {
    Rules().TryShowBannerInternal(Placement);
    Rules().TryShowMrecrInternal(Placement);
  } else {
    Ads().HideBanner();
    Ads().HideMrec();
  }
  call.CloseMenu();
}

// These hooks go to AdsManager directly, past the gates, so neither a cap nor an interval holds
// them back.
FILL_HOOK(DebugCmdExecute::TryShowInterstitial, [] { Ads().PlayInterstitial({}, Placement); });
FILL_HOOK(DebugCmdExecute::TryShowRewardedVideo, [] { Ads().PlayReward({}, Placement); });
FILL_HOOK(DebugCmdExecute::GetAdBufferStatus, [] {
  return Format("chaping:{0},video:{1}_{2}", Ads().InterstitialStatus(), Ads().RewardVideoStatus(),
                Ads().RewardBufferCount());
});

// Puts an entry on the adverts' tab. The arguments are two labels, a hint at what to type, and the
// action.
#define AD_ENTRY(...) REGISTER(DebugCfg, DebugTab::AdsTask, __VA_ARGS__)

AD_ENTRY("打印信息", "print ad task", "", [](DebugCall& call) { call.Show(Task().DEBUG_Print()); });
AD_ENTRY("清除CD", "end video waits", "", [](DebugCall&) {
  // Goes round Task(), since ending the wait only writes to the save and needs no row.
  AdTaskManager::Instance().DEBUG_ClearCD();
  WatchVideoTaskModel::Instance().ClearWatchVideoCD();
});
AD_ENTRY("看广告", "watch for ad task", "", [](DebugCall& call) {
  if (!Task().Watch()) call.Refuse("it has no video now");
  call.CloseMenu();
});
AD_ENTRY("重置", "renew video shop", "", [](DebugCall&) { DailyRVModel::Instance().RefreshRVShopList(); });
AD_ENTRY("打开广告任务", "open ad task", "", [](DebugCall& call) {
  // Tries the task's own way first, which uses up one of the day's openings and sends the tap
  // event. If that refuses, the window is opened all the same.
  if (!Task().ShouldAutoPopAdTask()) UIManager::Instance().OpenWindow(AdTaskManager::Window);
  call.CloseMenu();
});
// Clears more than the ladder: the count of windows opened by themselves begins anew, and tables
// of a new group are taken over if their hold has ended.
AD_ENTRY("重置广告任务", "renew ad task", "", [](DebugCall&) { Task().Reset(); });
AD_ENTRY("定时弹出视频商店", "pop up video shop", "", [](DebugCall& call) {
  if (!DailyRVModel::Instance().CanShowUI()) call.Refuse("it isn't due");
  call.CloseMenu();
});
AD_ENTRY("重置广告任务进度", "renew video gifts", "", [](DebugCall&) { WatchVideoTaskModel::Instance().ResetTask(); });
AD_ENTRY("模拟全部广告看完", "finish video gifts", "",
         [](DebugCall&) { WatchVideoTaskModel::Instance().DebugFullTask(); });
AD_ENTRY("广告网络", "adverts", "fine/empty/failing/late", SetMood);
AD_ENTRY("广告", "play video", "placement", PlayVideo);
AD_ENTRY("播放插屏", "play interstitial", "", [](DebugCall& call) {
  // Asks only whether one is loaded; the entry "interstitial by the rules" asks the gates as well.
  if (!Ads().IsInterstitialReady()) call.Refuse("none is loaded");
  DebugCmdExecute::TryShowInterstitial();
  call.CloseMenu();
});
AD_ENTRY("横幅广告", "banners", "1 or 0", ShowViews);
AD_ENTRY("打印插屏广告数据", "advert status", "", [](DebugCall& call) {
  call.Show(DebugCmdExecute::GetAdBufferStatus() + "\n" + Rules().DEBUG_Get_InterstitialInfo() +
            Format("buttons seen: {0}", Rules().ValidShouleTotalCnt));
});
AD_ENTRY("重置插屏广告数据", "forget interstitials", "", [](DebugCall&) { Rules().ResetAdCD(); });
AD_ENTRY("取消插屏冻结", "let interstitials show", "", [](DebugCall&) {
  auto& table = AdConfigManager::Instance().AdBaseList;
  // The rows are edited in a copy and put back as a whole. All of them are changed, so it works
  // whichever group the player is in.
  std::vector<AdBase> rows(table.begin(), table.end());
  for (AdBase& row : rows) row.FreezeInterstitial = 0;
  table.Replace(std::move(rows));
  // Lifting the freeze isn't enough: counts and times, a special order still waiting, or having
  // none loaded could each keep the next one away.
  Rules().ResetAdCD();
  Rules().specialOrder = false;
  HouseAds::Instance().Load(AD_Type::Interstitial);  // the first comes some seconds after the start
});
AD_ENTRY("清除广告任务冷却", "end video gift wait", "",
         [](DebugCall&) { WatchVideoTaskModel::Instance().ClearWatchVideoCD(); });
AD_ENTRY("插屏", "interstitial by the rules", "", [](DebugCall& call) {
  if (!Rules().TryShowInterstitial(eAdInterstitial::E_Background)) return call.Show("the rules allow none now");
  call.CloseMenu();
});
AD_ENTRY("设置观看广告次数", "set videos watched", "count", [](DebugCall& call) {
  if (call.Int(1) < 0) call.Refuse("that is no amount");
  // Lies in the common save, apart from the counts of today in the hotel's, which stay as they
  // are.
  CommonSave().adRewardWatchedCount = call.Int(1);
});
AD_ENTRY("清除广告次数及CD", "forget adverts of today", "", [](DebugCall&) {
  StorageHotel& save = HotelSave();
  // Marks today as already begun, so that TryToSetAdResetTime leaves the counts alone until
  // midnight. The times are cleared here too, which that daily reset doesn't do, so running
  // intervals end at once.
  save.adResetTime = MidnightAfter(DeviceNow());
  save.adVideoWatchCount.Clear();
  save.adVideoWatchTime.Clear();
  save.adSettingWatchCount = 0;
  Rules().ResetAdCD();
});
AD_ENTRY("去广告购买\n清空去广告存档", "forget no-adverts offers", "",
         [](DebugCall&) { HotelSave().privilegeCard.autoShowTime = 0; });

REGISTER(DebugCfg, DebugTab::UserGroups, "当前广告分层", "advert group", "", [](DebugCall& call) {
  // A player without a group gets no answer.
  if (const AdUserGroup* group = AdConfigManager::Instance().Group()) call.Show(std::to_string(group->Id));
});
REGISTER(DebugCfg, DebugTab::UserGroups, "RV次数", "videos left", "", ShowVideosLeft);
REGISTER(DebugCfg, DebugTab::UserGroups, "插屏次数", "interstitials left", "", ShowInterstitialsLeft);

}  // namespace
}  // namespace larkmoor
