#include <doctest/doctest.h>

#include "engine/app/Trace.h"
#include "engine/assets/Template.h"
#include "engine/platform/Preferences.h"
#include "game/ads/AdTaskDay.h"
#include "game/ads/AdTaskManager.h"
#include "game/ads/CoolingTimeManager.h"
#include "game/ads/DailyRVModel.h"
#include "game/ads/UIAdRewardButton.h"
#include "game/ads/WatchVideoTaskModel.h"
#include "game/config/AdConfigManager.h"
#include "game/sdk/ads/AdConfig.h"
#include "game/sdk/ads/AdsManager.h"
#include "game/sdk/ads/HouseAds.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/shop/store/LocalPurchaseService.h"
#include "game/shop/store/StoreModel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"
#include "game/wallet/UserData.h"
#include "tests/game/Program.h"

using namespace larkmoor;
using Mood = HouseAds::Mood;

namespace {

constexpr int64_t Hour = 3600, Day = 24 * Hour, Midnight = 20'000 * Day;
constexpr char Card[] = "Ads/AdvertCard";
constexpr float WholeVideo = 3.5f, UntilLoaded = 2.2f;

// A player far into the game, at noon, with adverts loaded.
struct Viewer : Program {
  AdLogicManager& ads = AdLogicManager::Instance();
  AdConfigManager& tables = AdConfigManager::Instance();
  std::vector<bool> answers;
  Callback<bool> note = [this](bool watched) { answers.push_back(watched); };

  Viewer() : Program({.headless = true, .now = (Midnight + 12 * Hour) * 1000}) {
    GameClock().SetDeviceOffset(0);
    APIManager::Instance().Connect("http://127.0.0.1:9", "nobody answers there");
    StorageManager::Instance().Clear();
    HomeSave().unlockNodeCount = 99;
    ads.ResetAdCD();
    ads.Init();
    Run(2 * UntilLoaded);
  }
  ~Viewer() { tables.InitConfig(); }

  static void Skip(int64_t seconds) { GameClock().SetDeviceTime(GameClock().DeviceTime() + seconds * 1000); }
  static int Has(int id) { return UserData::Instance().GetRes(id); }
  void SitThrough() { Run(WholeVideo + UntilLoaded); }
  void WalkOut() {
    Run(0.5f);
    Tap(UIManager::Instance().GetUIWindow(Card)->Find("CloseButton"));
    Run(0.5f + UntilLoaded);
  }
};

}  // namespace

TEST_CASE_FIXTURE(Viewer, "ads: a video answers exactly once, and the music comes back") {
  int impressions = 0;
  Trace::Told().Add(
      &ads, [&](std::string_view, std::string_view what) { impressions += what.find("mpression") != what.npos; });
  AudioManager::Instance().PlayMusic("bgm_home", true);
  const auto paused = [] {
    return std::ranges::none_of(AudioManager::Instance().Report(),
                                [](const auto& sound) { return sound.name.starts_with("bgm") && !sound.paused; });
  };
  const auto start = [&](Mood mood) {
    HouseAds::Instance().SetMood(mood);
    REQUIRE(ads.TryShowRewardedVideo(eAdReward::Free, note));
    AudioManager::Instance().PlayMusic("bgm_level", true);  // begins behind it
    AudioManager::Instance().ResumeAllMusic();
    CHECK(paused());
    CHECK_FALSE(ads.TryShowRewardedVideo(eAdReward::Free, note));
  };

  start(Mood::Fine);
  SitThrough();
  start(Mood::Fine);
  WalkOut();
  start(Mood::Failing);
  SitThrough();
  start(Mood::Fine);
  UIManager::Instance().ClearAllWindows();
  SitThrough();
  start(Mood::Late);
  SitThrough();
  CHECK(answers.size() == 4);
  Run(HouseAds::LateSeconds);
  CHECK(answers == std::vector{true, false, false, false, true});
  CHECK(impressions == 4);
  CHECK(CommonSave().adRewardWatchedCount == 2);
  CHECK_FALSE(paused());

  HouseAds::Instance().SetMood(Mood::Empty);
  Run(10);
  CHECK_FALSE(ads.ShouldShowRV(eAdReward::Free));
  HouseAds::Instance().SetMood(Mood::Fine);
  Run(16);
  CHECK(ads.ShouldShowRV(eAdReward::Free));
  CHECK(AdsManager::Instance().RewardBufferCount() == 1);
}

TEST_CASE_FIXTURE(Viewer, "ads: unlock level, cap and interval hold for each placement, also over midnight") {
  constexpr eAdReward A = eAdReward::E_RecoverLife, B = eAdReward::E_AdBubble;
  tables.AdRewardList.Replace(
      {{.GroupId = 1, .PlaceId = int(A), .ShowInterval = 600, .LimitPerDay = 1, .LimitPerDayCoEffect = {int(B)}},
       {.GroupId = 1, .PlaceId = int(B), .LimitPerDay = 2}});
  CHECK_FALSE(ads.ShouldShowRV(eAdReward::Free));  // has no row
  HomeSave().unlockNodeCount = 0;
  CHECK_FALSE(ads.ShouldShowRV(A));
  HomeSave().unlockNodeCount = 99;

  REQUIRE(ads.TryShowRewardedVideo(A, note));
  CHECK(ads.GetRVString(A) == "10:00");
  WalkOut();
  CHECK_FALSE(ads.ShouldShowRV(A));
  CHECK(ads.ShouldShowRV(B));
  Skip(12 * Hour - 60);
  REQUIRE(ads.TryShowRewardedVideo(A, note));
  SitThrough();
  CHECK_FALSE(ads.ShouldShowRV(B));  // they share their count

  Skip(120);
  CHECK(ads.GetRvCountLeft(A) == 2);
  CHECK(ads.ShouldShowRV(B));
  CHECK_FALSE(ads.ShouldShowRV(A));
  Skip(601);
  CHECK(ads.ShouldShowRV(A));

  tables.AdBaseList.Replace({});
  CHECK_FALSE(ads.ShouldShowRV(A));
}

TEST_CASE_FIXTURE(Viewer, "ads: interstitials are rare") {
  using enum eAdInterstitial;
  CHECK_FALSE(ads.TryShowInterstitial(E_FinshTask));  // the game has only just started
  tables.AdBaseList.Replace({{.GroupId = 1, .GcdInterstitial = 600}});
  CHECK_FALSE(ads.TryShowInterstitial(E_EnterGame));  // has no row
  ads.RecordBackgroundTime();
  Skip(29);
  CHECK_FALSE(ads.TryShowInterstitial(E_Background));
  Skip(2);
  REQUIRE(ads.TryShowInterstitial(E_Background));
  CHECK(UIManager::Instance().IsWindowOpen(Card));
  SitThrough();

  CHECK_FALSE(ads.ShouldShowInterstitial(E_FinshTask));
  CHECK_FALSE(ads.ShouldShowInterstitial(E_FinshTask));  // now for the common gap
  Skip(600);
  ads.specialOrder = true;
  CHECK_FALSE(ads.ShouldShowInterstitial(E_FinshTask));
  CHECK(ads.ShouldShowInterstitial(E_FinshTask));
  Skip(6 * Hour);
  CHECK_FALSE(ads.TryShowInterstitial(E_Background));  // once a day
  Skip(6 * Hour);
  CHECK(ads.TryShowInterstitial(E_Background));
  SitThrough();
  Skip(-30 * 24 * Hour);  // that was a wrong date
  ads.specialOrder = false;
  CHECK(ads.ShouldShowInterstitial(E_FinshTask));
}

TEST_CASE_FIXTURE(Viewer, "ads: a video button follows the rules by itself, and is reported once for each appearance") {
  using Style = UIAdRewardButton::ButtonStyle;
  const auto button = Build("pieces/ButtonGreen", UIManager::Instance().OpenWindow("Ads/Rectangle")->Find("Root"));
  UIAdRewardButton::Create(eAdReward::Free, Style::Hide, button, note);
  UIAdRewardButton::Create(eAdReward::E_RecoverLife, Style::Hide, button, note);
  Run(2);
  CHECK(ads.ValidShouleTotalCnt == 1);
  Tap(button);
  SitThrough();
  CHECK(answers == std::vector{true});
  CHECK_FALSE(button->ActiveSelf());
  Skip(ads.GetRewardedVideoCDinSeconds(eAdReward::E_RecoverLife));
  Run(1.3f);
  CHECK(button->ActiveSelf());
  CHECK(ads.ValidShouleTotalCnt == 2);

  UIAdRewardButton::Create(eAdReward::Free, Style::Disable, button, note, [] { return false; });
  CHECK_FALSE(button->Get<Button>()->Usable());

  bool there = true;
  UIAdRewardButton::Create(
      eAdReward::Free, Style::Disable, button, note, [&] { return there; }, [&] { there = false; });
  Tap(button);
  CHECK(answers == std::vector{true, false});  // it went at the tap
  CHECK_FALSE(UIManager::Instance().IsWindowOpen(Card));
  Run(1);

  UIAdRewardButton::Create(eAdReward::Free, Style::Disable, button, note, {}, {}, true);
  Tap(button);
  CHECK(answers == std::vector{true, false, false});  // without the weekly card
}

TEST_CASE_FIXTURE(Viewer, "ads: both ladders pay each step once, wait between two, and begin anew") {
  AdTaskManager::Instance().InitData();
  VideoLadder* const ladders[] = {&AdTaskManager::Instance(), &WatchVideoTaskModel::Instance()};
  for (VideoLadder* ladder : ladders) {
    REQUIRE(ladder->Watch());
    WalkOut();
    CHECK(ladder->Count() == 0);
    for (int step = 0; step < ladder->Steps(); ++step) {
      const ItemData prize = ladder->Reward(step);
      const bool counted = prize.id == ResourceId::Diamond || prize.id == ResourceId::Coin;
      const int before = counted ? Has(prize.id) : 0;
      REQUIRE(ladder->Watch());
      SitThrough();
      if (counted) CHECK(Has(prize.id) == before + prize.count);
      CHECK_FALSE(ladder->Watch());
      Skip(ladder->GetWaitLeftSecond());
    }
    CHECK(ladder->GetState() == VideoLadder::State::Done);
  }
  Skip(ladders[0]->GetResetLeftTime());
  CHECK(Utils::GetTimeStampSeconds() == Midnight + Day);
  for (VideoLadder* ladder : ladders) {
    ladder->TryResetTask();
    CHECK(ladder->Count() == 0);
  }

  // One that was begun yesterday comes back two hours after its end.
  Skip(Day + Hour);
  WatchVideoTaskModel::Instance().DebugFullTask();
  CHECK(ladders[1]->GetResetLeftTime() == 2 * Hour);
}

TEST_CASE_FIXTURE(Viewer, "ads: the daily video shop steps over what can't be had, and pays across midnight") {
  constexpr int Gem = ResourceId::Diamond;
  tables.RVshopListList.Replace({{.Id = 1, .HaveAds = true, .List = {1, 2, 77, 3}}});
  tables.RVshopResourceList.Replace(
      {{.Id = 1, .RewardID = {Gem}, .Amount = {1}, .ConsumeType = RVshopResource::ForPrice},
       {.Id = 2, .RewardID = {Gem}, .Amount = {10}, .ConsumeType = RVshopResource::ForFree},
       {.Id = 3, .RewardID = {Gem}, .Amount = {100}}});
  DailyRVModel& shop = DailyRVModel::Instance();
  const int before = Has(Gem);
  CHECK(shop.ShouldAutoPopAdTask());
  CHECK_FALSE(shop.ShouldAutoPopAdTask());
  REQUIRE(shop.Collect());
  CHECK(shop.CurRvShopElementIdx() == 3);
  REQUIRE(shop.Collect());
  WalkOut();
  CHECK(Has(Gem) == before + 10);

  REQUIRE(shop.Collect());
  CHECK_FALSE(shop.Collect());
  Skip(12 * Hour);
  shop.UpdateRVShopState();
  SitThrough();
  CHECK(Has(Gem) == before + 110);
  CHECK(shop.CurRvShopElementIdx() == 1);
  CHECK(HotelSave().adsTaskAutoPopCount == 0);

  // The server's clock may be days behind the player's own. The list still comes once a day.
  APIManager::Instance().SaveServerTime(Utils::TotalMilliseconds() - 2 * Day * 1000);
  shop.UpdateRVShopState();
  const int64_t opened = HotelSave().adData.rVShopOpenTime;
  Run(0.1f);
  shop.UpdateRVShopState();
  CHECK(HotelSave().adData.rVShopOpenTime == opened);
}

TEST_CASE_FIXTURE(Viewer, "ads: a bought entry of the video shop is sold once") {
  constexpr int Gem = ResourceId::Diamond, Handful = 1;
  tables.RVshopListList.Replace({{.Id = 1, .HaveAds = true, .List = {1}}});
  tables.RVshopResourceList.Replace({{.Id = 1,
                                      .RewardID = {Gem},
                                      .Amount = {60},
                                      .ConsumeType = RVshopResource::ForPurchase,
                                      .ConsumeAmount = Handful}});
  StoreModel::Instance().InitIAP();
  DailyRVModel& shop = DailyRVModel::Instance();
  shop.UpdateRVShopState();
  Run(1);
  const int before = Has(Gem);
  REQUIRE(shop.Collect({}, note));
  Run(1);
  Tap(UIManager::Instance().GetUIWindow(LocalPurchaseService::Dialog)->Find("Root/BuyButton"));
  Run(3);
  CHECK(answers == std::vector{true});
  CHECK(Has(Gem) > before);
  CHECK(shop.IsRewardOver());
}

TEST_CASE_FIXTURE(Viewer, "ads: cool-downs end with their interval or their day; a new group waits three days") {
  using namespace CoolingTimeManager;
  UpdateCoolTime(CDType::LossTime, "key", Utils::TotalMilliseconds(), Hour * 1000);
  UpdateCoolTime(CDType::OtherDay, "key", Utils::TotalMilliseconds());
  CHECK(IsCooling(CDType::LossTime, "key"));
  CHECK_FALSE(AdTaskDay::IsGroupHoldOver());
  Skip(Hour);
  CHECK_FALSE(IsCooling(CDType::LossTime, "key"));
  CHECK(IsCooling(CDType::OtherDay, "key"));
  Skip(2 * Day);
  CHECK_FALSE(IsCooling(CDType::OtherDay, "key"));
  CHECK_FALSE(AdTaskDay::IsGroupHoldOver());
  Skip(23 * Hour);
  CHECK(AdTaskDay::IsGroupHoldOver());
}

TEST_CASE_FIXTURE(Viewer, "ads: banners stand where they are put, before they are shown and after") {
  AdsManager& adverts = AdsManager::Instance();
  const auto placeOf = [](const char* view) { return UIManager::Instance().GetUIWindow(view)->Find("Root"); };
  adverts.SetBannerWidth(400);
  adverts.UpdateBannerPosition({10, 20});
  adverts.ShowBanner();
  adverts.ShowMrec();
  adverts.UpdateMRECPosition({30, 40});
  CHECK(placeOf("Ads/Banner")->Size().x == 400);
  CHECK(placeOf("Ads/Banner")->Position() == Vec2{10, 20});
  CHECK(placeOf("Ads/Rectangle")->Position() == Vec2{30, 40});
}

TEST_CASE_FIXTURE(Viewer, "ads: the networks' weights are kept, and damaged ones give way to the shipped ones") {
  AdConfig& config = AdConfig::Instance();
  config.UpdateAdConfig({{"House", 0}, {"Other", 20}});
  config.UpdateAdConfig({{"House", -3}});
  config.UpdateOfferwallConfig({{"Wall", 3}});
  config.ReloadConfigs();
  CHECK(config.GetWeights(AdConfig::Rewarded) == AdConfig::Weights{{"Other", 20}});
  CHECK(config.GetWeightByPluginName(AdConfig::Offerwall, "Wall") == 3);
  Preferences::Shared().SetText(AdConfig::Keys[AdConfig::Rewarded], "no cipher");
  config.ReloadConfigs();
  CHECK(config.GetWeights(AdConfig::Rewarded) == AdConfig::Weights{{"House", 100}});

  std::vector<AdsUnitDefine> units{
      {.m_EcpmFloor = 2, .m_Weight = 9}, {.m_EcpmFloor = 5}, {.m_EcpmFloor = 5, .m_Weight = 1}};
  CHECK(AdDispatcher::PickAdsUnitDefine(units, true)->m_Weight == 1);
  CHECK_FALSE(ads.TryShowOfferWallInternal("wall", "Other", 0, note, {}));
  CHECK(answers == std::vector{false});
}
