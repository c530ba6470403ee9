#include <doctest/doctest.h>

#include "game/config/GameConfigManager.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/ResourceId.h"
#include "game/config/StoreTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/LiveEvents.h"
#include "game/events/frame/ActivityModel.h"
#include "game/flow/SceneFsm.h"
#include "game/merge/board/MergeManager.h"
#include "game/rewards/RewardSendCenter.h"
#include "game/sdk/account/ProfileSync.h"
#include "game/sdk/assets/VersionManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/protocol/Profile.h"
#include "game/sdk/protocol/Shop.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/shop/store/LocalPurchaseService.h"
#include "game/shop/store/StoreModel.h"
#include "game/shop/store/Ware.h"
#include "game/ui/NoticeController.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"
#include "game/wallet/HotelEnergyModel.h"
#include "game/wallet/UserData.h"
#include "tests/game/Online.h"
#include "tests/game/sdk/FullDisk.h"
#include "tests/game/shop/Shopper.h"

using namespace larkmoor;
using namespace larkmoor::shopping;

namespace {

constexpr int FewDiamonds = 1, Heap = 2, Cup = 3, Coins = 11, Basket = 21;

// A feature's product, which two rows share.
struct {
  bool ready = true;
  int content = 0;
  std::string granted;
} jar;
constexpr int JarType = 77;
REGISTER(
    ProductKind, .type = JarType,
    .bind =
        [](const HotelShopConfig&, ShopOrder& order) {
          order.SetGoods({{ResourceId::Diamond, jar.content}});
          return true;
        },
    .grant = [](const ShopOrder&) { return jar.ready && (jar.granted += "jar", true); });
REGISTER(
    ProductKind, .type = JarType, .claims = [](const HotelShopConfig& row) { return row.Id == 2; },
    .grant = [](const ShopOrder&) { return jar.granted += "other", true; });

}  // namespace

TEST_CASE_FIXTURE(Shopper, "a purchase is granted once, however often it is asked for or delivered") {
  till.secondsLate = 40;
  Buy(FewDiamonds);
  Ask(FewDiamonds);
  CHECK(answers == "n");
  REQUIRE(till.Unfinished().size() == 1);
  CHECK(Diamonds() == 0);

  {
    const FullDisk disk;
    store.DeliverUnfinished();
  }
  CHECK(Diamonds() == 60);
  CHECK(till.Unfinished().size() == 1);  // the diamonds could still be lost
  Run(41);
  CHECK(answers == "ny");
  CHECK(Diamonds() == 60);
  CHECK(store.GetTodayBuyCount(FewDiamonds) == 1);
  CHECK(till.Unfinished().empty());
}

TEST_CASE_FIXTURE(Shopper, "what money bought comes along into whichever save is kept, once") {
  StorageManager& storage = StorageManager::Instance();
  ProfileSync& sync = ProfileSync::Instance();
  const auto choose = [&](const std::string& server, bool useServer) {
    sync.OpenConflict({.Json = server, .Version = storage.LocalVersion()});
    sync.ResolveProfileConfict(useServer);
    store.DeliverUnfinished();
    store.DeliverUnfinished();
    return Diamonds();
  };
  Buy(FewDiamonds);  // both saves know this one
  const std::string before = storage.ToJson();
  Buy(Heap);
  const std::string after = storage.ToJson();
  const int all = Diamonds();
  CHECK(choose(before, true) == all);
  CHECK(choose(after, true) == all);
  REQUIRE(storage.ReplaceWith(before));
  CHECK(choose(after, false) == all);
}

TEST_CASE_FIXTURE(Shopper, "receipts of unfinished purchases outlive damage to their file") {
  till.secondsLate = 40;
  Buy(FewDiamonds);
  const auto file = Device::DataFolder() / "receipts";
  std::filesystem::resize_file(file, 20);
  CHECK(till.Unfinished().size() == 1);
  std::filesystem::remove(file);
  store.DeliverUnfinished();
  CHECK(Diamonds() == 60);
  CHECK(till.Unfinished().empty());
}

TEST_CASE_FIXTURE(Shopper, "what is cancelled, fails or isn't for sale gives nothing, and says so once") {
  int failures = 0;
  const StoreModel::Listener listener = [&](const HotelShopConfig&, const std::string&) { ++failures; };
  store.AddOnIPARewardFailedCallback(listener, eProductType::Diamond);
  store.AddOnIPARewardFailedCallback(listener, eProductType::Diamond);
  SUBCASE("cancelled") { Ask(Cup), Answer("Root/CancelButton"); }
  SUBCASE("closed") { Ask(Cup), UIManager::Instance().ClearAllWindows(), Run(0.2f); }
  SUBCASE("failed") { till.fails = true, Buy(Cup); }
  SUBCASE("the mere price of a sale") { Ask(103), failures = 1; }
  CHECK(answers == "n");
  CHECK(failures == 1);
  CHECK(Diamonds() == 0);
  CHECK(till.Unfinished().empty());
}

TEST_CASE_FIXTURE(Shopper, "a feature's goods are those of the tap, and wait until it can grant them") {
  RavadIvodConfigManager::Instance().ShopList.Replace({{.Id = 1, .ProductType = JarType, .Product_Id = "jar"},
                                                       {.Id = 2, .ProductType = JarType, .Product_Id = "other"}});
  store.InitIAP();
  jar = {.ready = false, .content = 25};
  Buy(2);
  Ask(1);
  jar.content = 99;
  Answer("Root/BuyButton");
  CHECK(answers == "yn");
  CHECK(Diamonds() == 0);

  // At home they come as soon as a live event changes, since they may have waited for that.
  SceneFsm::Instance().ChangeScene(SceneType::Home, {true});
  Run(1);
  CHECK(Diamonds() == 0);
  jar.ready = true;
  EventDispatcher::DispatchEvent(Events::OnActivityStateChanged, Activity::State::None, Activity::State::Open);
  Run(0.2f);
  CHECK(Diamonds() == 25);
  store.DeliverUnfinished();
  CHECK(Diamonds() == 25);
  CHECK(jar.granted == "otherjar");
  RavadIvodConfigManager::Instance().InitConfig();
}

TEST_CASE("who has to wait for a purchase is told once, not at each start") {
  const auto told = [] { return UIManager::Instance().IsWindowOpen(NoticeController::Path); };
  RavadIvodConfigManager::Instance().ShopList.Replace({{.Id = 1, .ProductType = JarType, .Product_Id = "jar"}});
  jar = {.ready = false, .content = 25};
  {
    Shopper shopper;
    shopper.Buy(1);
    CHECK(told());
    REQUIRE(StorageManager::Instance().SaveToLocalAndWait());
  }
  const Program next({.headless = true, .now = Sunday});
  StorageManager::Instance().Init();
  StoreModel::Instance().DeliverUnfinished();
  CHECK_FALSE(told());
  jar.ready = true;
  StoreModel::Instance().DeliverUnfinished();
  CHECK(Shopper::Diamonds() == 25);
  RavadIvodConfigManager::Instance().InitConfig();
}

TEST_CASE_FIXTURE(Shopper, "a bundle gives what it shows, and is back the next day") {
  const Ware basket = Wares::OfRow(Basket);
  REQUIRE(basket.contents == std::vector<ItemData>{{101, 100}, {102, 2500}, {10104, 2}, {20202, 2}});
  basket.Buy({});
  Run(0.4f);
  Answer("Root/BuyButton");
  CHECK(std::vector{Diamonds(), Money(), Waiting()} == std::vector{100, 2500, 4});
  CHECK(Wares::OfRow(Basket).state == Ware::Absent);
  Pass(12 * Hour);
  CHECK(Wares::OfRow(Basket).state == Ware::ForSale);
}

TEST_CASE_FIXTURE(Shopper, "the server's sales lower a price, give a free one, and end on time") {
  Online online;
  online.LogIn();
  store.RequestActivityInfosFromServer();
  Run(0.2f);
  CHECK(Wares::OfRow(Cup).price.text == "$6.99");
  CHECK(Wares::OfRow(Cup).price.before == "$9.99");
  CHECK(Wares::OfRow(Cup).discount == 30);

  Buy(Heap);
  CHECK_FALSE(store.ClaimFree(Heap));
  Buy(Heap);
  CHECK(Wares::OfRow(Heap).price.way == Price::Free);
  Wares::OfRow(Heap).Buy({});
  CHECK_FALSE(store.ClaimFree(Heap));
  CHECK(Diamonds() == 3 * 320);

  // Paid during the sale, answered after it.
  Ask(Cup);
  online.ahead += 12 * Hour;
  Pass(12 * Hour);
  APIManager::Instance().SaveServerTime(GameClock().DeviceTime());
  CHECK(Wares::OfRow(Cup).price.text == "$9.99");
  CHECK_FALSE(store.GetDiscountOne());
  Answer("Root/BuyButton");
  CHECK(Diamonds() == 3 * 320 + 680);

  store.RequestActivityInfosFromServer();
  Run(0.2f);
  CHECK(store.GetSaleConfigByShopId(Cup)->StartTime == Sunday + 12 * Hour + 5 * Day);
  CHECK_FALSE(store.IsClaim(Heap));
}

TEST_CASE_FIXTURE(Shopper, "what a sale gives free comes by itself if nobody claims it, and only once") {
  const auto now = uint64_t(APIManager::Instance().GetServerTime());
  const SGetShopConfig sale{.ShopSaleConfigs = {{{}, Heap, "sale", "BUY_GET_FREE", 2, 1, 0, now - 1, now + Hour}}};
  const auto comeHome = [] {
    RewardSendCenter& home = RewardSendCenter::Instance();
    while (home.PickDue()) home.GetReward();
    return Diamonds();
  };
  store.ParseActivityServerData(sale);
  Buy(Heap);
  CHECK(comeHome() == 320);
  SUBCASE("paid in time, answered when the sale is unknown") {
    Ask(Heap);
    store.ParseActivityServerData({});
    Answer("Root/BuyButton");
  }
  SUBCASE("earned before this version, which only counted") {
    UserData::Instance().SetRes(ResourceId::Diamond, 2 * 320);
    HotelSave().storeSaleData.GetOrAdd(Heap).buyInfo.GetOrAdd("sale").buyCount = 2;
  }
  SUBCASE("paid before this version, whose orders named no sale") {
    UserData::Instance().SetRes(ResourceId::Diamond, 2 * 320);
    store.AddBuyCount({.shopId = Heap, .ids = {ResourceId::Diamond}, .counts = {320}});
  }
  store.ParseActivityServerData(sale);
  CHECK(store.HasEarnedFree(Heap));
  CHECK(store.GetDiscountOne());
  CHECK(comeHome() == 3 * 320);
  CHECK_FALSE(store.GetDiscountOne());
  store.ParseActivityServerData(sale);
  Buy(Heap);
  CHECK(comeHome() == 4 * 320);
  CHECK_FALSE(store.ClaimFree(Heap));
}

TEST_CASE_FIXTURE(Shopper, "a sale that its row can't have is left out") {
  const auto now = uint64_t(APIManager::Instance().GetServerTime());
  const auto isOn = [&](uint32_t row, const char* type, int second, int third) {
    store.ParseActivityServerData(
        {.ShopSaleConfigs = {{{}, row, "sale", type, 1, second, third, now - 1, now + Hour}}});
    return bool(store.GetDiscountOne());
  };
  CHECK(isOn(Cup, "SECOND_DISCOUNT", 30, 103));
  CHECK_FALSE(isOn(Coins, "SECOND_DISCOUNT", 30, 103));
  CHECK_FALSE(isOn(999, "SECOND_DISCOUNT", 30, 103));
  CHECK(isOn(Coins, "BUY_GET_FREE", 1, 0));
  UserData::Instance().SetRes(ResourceId::Diamond, 15);
  CHECK(Wares::OfRow(Coins).Buy({}) == Ware::Answer::Done);
  CHECK(Wares::OfRow(Coins).Buy({}) == Ware::Answer::Done);
  CHECK(Money() == 2 * 750);
}

TEST_CASE_FIXTURE(Shopper, "what costs diamonds or coins is paid first, at the price shown") {
  CHECK(Wares::OfRow(Coins).Buy({}) == Ware::Answer::NoDiamonds);
  UserData::Instance().SetRes(ResourceId::Diamond, 15 + 12 + 18);
  CHECK(Wares::OfRow(Coins).Buy({}) == Ware::Answer::Done);
  CHECK(Money() == 750);

  constexpr int Present = 404;  // dearer each time, twice a day
  for (const auto answer : {Ware::Answer::Done, Ware::Answer::Done, Ware::Answer::Refused})
    CHECK(Wares::OfRow(Present).Buy({}) == answer);
  CHECK(Diamonds() == 0);
  CHECK(Waiting() == 2);

  Ware forgotten = Wares::OfRow(Coins);
  forgotten.price.amount = 0;
  CHECK(forgotten.Buy({}) == Ware::Answer::Refused);
}

TEST_CASE_FIXTURE(Shopper, "the flash sale is drawn from what is known, anew at its hours or for a rising price") {
  const auto& items = GameConfigManager::Instance().MergeItemList;
  auto& known = HotelSave().mergeUnlockItem.unlockIds;
  known.Clear();
  for (const MergeItem& item : items) {
    if (item.Level == 3) known.Add(item.Id);
  }
  const auto& slots = store.GetDailyShopItems().items;
  REQUIRE(slots.Count() == FlashSale::Slots);
  std::set<int> ids;
  for (size_t i = 0; i < slots.Count(); ++i) {
    ids.insert(slots[i].itemId);
    CHECK(known.Has(slots[i].itemId));
    CHECK((GameConfigManager::Instance().MergeLineList.Find(items.Find(slots[i].itemId)->In_ine)->Type == 1) ==
          (i < 2));
    CHECK(Wares::FlashSlot(int(i)).price.way == (i < 3 ? Price::Coins : Price::Diamonds));
  }
  CHECK(ids.size() == slots.Count());

  UserData::Instance().SetRes(ResourceId::Diamond, 1000);
  for (const int price : {5, 10}) {
    CHECK(store.GetDiamondsRefreshPrice() == price);
    Wares::FlashRestock(Price::Diamonds).Buy({});
  }
  for (int i = 0; i < 5; ++i) Wares::FlashSlot(4).Buy({});
  CHECK(Waiting() == 3);
  CHECK(Diamonds() == 1000 - 15 - 3 * 8);

  Pass(6 * Hour - 1000);
  CHECK(Wares::FlashSlot(4).state == Ware::SoldOut);
  Pass(1000);
  CHECK(Wares::FlashSlot(4).state == Ware::ForSale);
  CHECK(store.GetDiamondsRefreshPrice() == 5);

  HotelSave().flashSale.items[0].itemId = FirstMergeItemId;
  CHECK(items.Find(store.GetDailyShopItems().items[0].itemId));
}

TEST_CASE_FIXTURE(Shopper, "refresh hours are those of the player's own day") {
  GameClock().SetDeviceOffset(-5 * 3600);  // seven in the morning
  const RefreshHours hours({8, 20});
  CHECK(hours.last == FromSaved(Sunday - 11 * Hour));
  CHECK(hours.next == FromSaved(Sunday + Hour));
}

TEST_CASE_FIXTURE(Shopper,
                  "only the first position of the video store shows the unknown, and none shows a thing twice") {
  auto& known = HotelSave().mergeUnlockItem.unlockIds;
  known.Clear();
  known.AddRange(std::vector{31202, 31402});
  std::map<int, int> items = store.GetAdStoreItems();
  CHECK(items.size() == 3);
  CHECK(items[1] > 0);
  CHECK(std::set{items[3], items[4]} == std::set{31202, 31402});
}

TEST_CASE_FIXTURE(Shopper, "the daily gift and energy go by the server's clock, and only forward") {
  const HotelEnergyModel& energy = HotelEnergyModel::Instance();
  HotelSave().lastAddEnergyTime = Sunday;
  Online online;
  online.LogIn();
  VersionManager::Instance().OfflineMode = false;  // in which a game without a server begins
  const auto claim = [&] { store.Claim(), store.Claim(), Run(0.3f); };
  claim();
  CHECK(Waiting() == 1);
  CHECK_FALSE(store.CanClaimFree());

  Pass(Day);
  claim();
  CHECK(Money() == 0);
  CHECK(energy.EnergyNumber() == 0);
  online.ahead += Day;
  online.LogIn();  // a token lasts a day
  claim();
  CHECK(Money() == 50);
  CHECK(energy.IsEnergyFull());

  online.ahead -= Day;
  online.LogIn();
  CHECK_FALSE(store.CanClaimFree());
  claim();
  CHECK(Waiting() == 1);
}
