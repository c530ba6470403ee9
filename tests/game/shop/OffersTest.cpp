#include <doctest/doctest.h>

#include "game/core/EventDispatcher.h"
#include "game/core/events/LevelEvents.h"
#include "game/shop/offers/BuildBundleManager.h"
#include "game/shop/offers/HotelSpecialOfferModel.h"
#include "game/shop/offers/SpecialPackModel.h"
#include "game/shop/offers/StartPack.h"
#include "game/shop/offers/windows/MergeRemoveAdsController.h"
#include "tests/game/shop/Shopper.h"

using namespace larkmoor;
using namespace larkmoor::shopping;

TEST_CASE_FIXTURE(Shopper, "the starter pack's hours begin at its gate, and it sells once a day") {
  HomeSave().unlockNodeCount = 0;
  CHECK(!StartPack::GetOpenStatus());
  Pass(5 * Day);
  HomeSave().unlockNodeCount = 40;
  CHECK(StartPack::GetOpenStatus());
  Buy(StartPack::ShopId);
  CHECK(!StartPack::GetOpenStatus());
  Pass(Day);
  CHECK(StartPack::GetOpenStatus());
  Pass(Day);
  CHECK(!StartPack::GetOpenStatus());
}

TEST_CASE_FIXTURE(Shopper, "special packs follow each other, and a late payment is for the one that was tapped") {
  SpecialPackModel& packs = SpecialPackModel::Instance();
  packs.Init();
  const auto onOffer = [&](int shopId) { return packs.GetOpenStatus() && store.OrderFor(shopId); };
  REQUIRE(onOffer(311));
  CHECK(!onOffer(312));
  till.secondsLate = 40;
  Buy(311);
  Pass(Day + 47 * Hour);
  CHECK(!packs.GetOpenStatus());
  Pass(2 * Hour);
  CHECK(onOffer(312));
  Run(41);
  CHECK(Diamonds() == 180);
  CHECK(onOffer(312));

  till.secondsLate = 0;
  Buy(312);
  CHECK(!packs.GetOpenStatus());
  Pass(73 * Hour);
  CHECK(onOffer(313));
  Pass(30 * Day);
  CHECK(!packs.GetOpenStatus());  // the last one takes more decorating
  HomeSave().unlockNodeCount = 42;
  CHECK(onOffer(314));
  Pass(30 * Day);
  CHECK(!packs.GetOpenStatus());
}

TEST_CASE_FIXTURE(Shopper, "building bundles: two beside the starter pack, each sold once, and without any window") {
  BuildBundleManager& bundles = BuildBundleManager::Instance();
  CHECK(bundles.GetMergeLineBundle(100) == -1);
  CHECK(!store.OrderFor(341));
  for (const int id : {102, 101, 201, 301, 401}) bundles.TriggerBundle(id);
  CHECK(bundles.GetInDurationBundles() == std::vector{101, 201});

  Buy(341);
  CHECK(Diamonds() == 100);
  CHECK(Waiting() > 0);
  CHECK(!store.OrderFor(341));
  CHECK(bundles.GetMergeLineBundle(301) == 102);
  CHECK(!bundles.IsCanTriggerBundle(102));
  Pass(73 * Hour);
  CHECK(bundles.GetInDurationBundles().empty());
  CHECK(bundles.IsCanTriggerBundle(102));
  CHECK(!bundles.IsCanTriggerBundle(201));
  Pass(2 * Day);
  CHECK(bundles.IsCanTriggerBundle(201));
  CHECK(!bundles.IsCanTriggerBundle(101));
}

TEST_CASE_FIXTURE(Shopper, "the hotel's offers begin by their rules, and only a purchase leads to the next row") {
  HotelSpecialOfferModel& offers = HotelSpecialOfferModel::Instance();
  offers.Init();
  const HotelSpecialOffer regular(2), rescue(7);
  const auto reach = [&](int levelId) {
    EventDispatcher::DispatchEvent(Events::HOTEL_LEVEL_PASS, levelId);
    Run(0.1f);
    return std::exchange(offers.WillOpenList, {});
  };
  HomeSave().unlockNodeCount = 1;
  CHECK(reach(11009).empty());
  CHECK(reach(11010) == std::vector{1});
  HomeSave().unlockNodeCount = 40;
  CHECK(reach(11011) == std::vector{2});
  CHECK(reach(11018).empty());
  Pass(Hour);
  CHECK(reach(11019) == std::vector{2});
  CHECK(regular.SecondsLeft() <= 11 * 3600);
  Pass(11 * Hour);
  CHECK(!store.OrderFor(322));
  CHECK(reach(12002) == std::vector{2});

  Ask(322);
  Pass(Day);
  Answer("Root/BuyButton");
  CHECK(Diamonds() == 240);
  CHECK(regular.Cfg() == offers.GetConfigByShopID(323));

  for (const int id : {101, 201, 301}) BuildBundleManager::Instance().TriggerBundle(id);
  CHECK(reach(12012).empty());  // there is no room for it
  BuildBundleManager::ClearAllData();
  CHECK(reach(12013) == std::vector{2});

  int fired = 0;
  for (int loss = 0; loss < 1000; ++loss) fired += rescue.OnLevelFaild();
  CHECK(std::abs(fired - 200) < 60);
  Pass(-Hour);
  CHECK(!rescue.IsWorking());
}

TEST_CASE_FIXTURE(Shopper, "an offer that finds no room at its level comes after a later one, once") {
  HotelSpecialOfferModel::Instance().Init();
  const HotelSpecialOffer first(HotelSpecialOffer::StarterPack);
  const auto isOn = [&](int levelId) {
    EventDispatcher::DispatchEvent(Events::HOTEL_LEVEL_PASS, levelId);
    Run(0.1f);
    return first.IsWorking();
  };
  HomeSave().unlockNodeCount = 40;
  REQUIRE(StartPack::GetOpenStatus());
  for (const int id : {101, 201}) BuildBundleManager::Instance().TriggerBundle(id);
  CHECK(!isOn(11010));
  Buy(StartPack::ShopId);
  CHECK(isOn(11012));
  Pass(2 * Day);
  CHECK(!isOn(11013));
  CHECK(isOn(11010));  // a save may know the row's level before it was ever on offer
}

TEST_CASE_FIXTURE(Shopper, "the end of adverts is offered once a day, until it is bought") {
  REQUIRE(MergeRemoveAdsController::AutoShowRemoveAds());
  UIManager::Instance().ClearAllWindows();
  CHECK(!MergeRemoveAdsController::AutoShowRemoveAds());
  Pass(Day);
  CHECK(MergeRemoveAdsController::AutoShowRemoveAds());
  Buy(31);
  Pass(Day);
  CHECK(!MergeRemoveAdsController::AutoShowRemoveAds());
  CHECK(!MergeRemoveAdsController::GetOpenStatus());
}
