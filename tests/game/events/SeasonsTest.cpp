#include <doctest/doctest.h>

#include "engine/ui/Text.h"
#include "game/core/LocalizationManager.h"
#include "game/events/battle_pass/BattlePassActivityModel.h"
#include "game/events/battle_pass/BattlePassSales.h"
#include "game/events/seasons/EasterActivitModel.h"
#include "game/events/seasons/SakuraActivityModel.h"
#include "game/flow/ControlCenterModel.h"
#include "game/home/rooms/Decorating.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/hotel/level/LevelState.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/hotel/windows/UIScheduleGroup.h"
#include "game/rewards/RewardSendCenter.h"
#include "game/sdk/storage/StorageBattlePassActivity.h"
#include "game/sdk/storage/StorageRewardSendCenter.h"
#include "game/shop/store/LocalPurchaseService.h"
#include "game/shop/store/StoreModel.h"
#include "game/shop/weekly_card/PrivilegeCardModel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"
#include "game/wallet/HotelEnergyModel.h"
#include "tests/game/events/Player.h"

using namespace larkmoor;

namespace {

constexpr char EasterType[] = "OPS_EVENT_TYPE_BATTLE_PASS", BlossomType[] = "OPS_EVENT_TYPE_SAKURA";

struct Visitor : EventPlayer {
  using RewardState = BattlePassActivityModel::RewardState;
  BattlePassActivityModel& pass = BattlePassActivityModel::Instance();
  Season &easter = EasterActivitModel::Instance(), &blossom = SakuraActivityModel::Instance();

  Visitor() {
    Announce({RunOf(EasterType, -1, 12 * Day, 14 * Day), RunOf(BlossomType, 14 * Day, 26 * Day, 28 * Day)});
    for (Season* season : Season::All()) season->Record().valid = 1;
    At(0);
  }
  static void At(int64_t sinceSunday) {
    EventPlayer::At(sinceSunday);
    for (Season* season : Season::All()) season->UpdateState();
  }
  int Level() const { return pass.standing().level; }
  // Each place of the Spring Fair's room gets that piece and all before it, which the pass has counted.
  void Furnish(size_t piece) const {
    for (RoomNode& place : RoomManager::Instance().GetRoom(easter.RoomId())->Nodes()) {
      Decorating::EarnNode(place);
      for (size_t i = 0; i <= piece; ++i) Decorating::TakeItem(place.Items()[i], Decorating::Payment::Nothing);
      place.SetCurrentEarnedExp(place.Items()[piece].Exp());
    }
  }
  static std::string Progress() {
    const Ref<SceneObject> slot = SceneObject::Create("slot");
    for (const auto& schedule : ControlCenterModel::Instance().GetSchedules())
      if (schedule.Type == eSchedule::Easter) schedule.OnCreate(*slot, UIScheduleSource::LevelStart, 12001);
    return slot->Find<Text>("Progress/Bar/ProgressText")->GetText();
  }
};

}  // namespace

TEST_CASE_FIXTURE(Visitor, "furniture raises the pass, and each prize is paid once") {
  CHECK(pass.AddCoin(900) == 1);
  CHECK(pass.standing().coins == 400);
  CHECK(pass.GetRewardState(2, false) == RewardState::NotReached);
  CHECK(pass.ClaimRewards(2, false).empty());
  CHECK(pass.After(pass.CoinsToPrize(7)).level == 8);
  CHECK(pass.After(pass.CoinsToPrize(7) - 1).level == 7);
  pass.Follow(easter);
  CHECK(pass.Seen().level == 1);  // the player has yet to see it rise
  CHECK(pass.ClaimRewards(1, false).size() == 1);
  CHECK(pass.ClaimRewards(1, false).empty());

  CHECK(pass.ClaimRewards(1, true).empty());
  const int energy = HotelEnergyModel::Instance().MaxEnergyNumber();
  PrivilegeCardModel::Instance().BuyWeeklyPrivilege();
  const int withCard = HotelEnergyModel::Instance().MaxEnergyNumber();
  pass.OnBuyGoldenTicket();
  pass.Follow(easter);
  CHECK_FALSE(pass.Seen().golden);  // nor the golden prizes open
  CHECK(withCard > energy);
  CHECK(HotelEnergyModel::Instance().MaxEnergyNumber() == withCard + 20);
  CHECK(BattlePassSales::Boosts().front().usual == withCard);
  CHECK(pass.ClaimRewards(1, true).size() == 1);
  CHECK(pass.ClaimRewards(0, true).size() == 3);
  At(13 * Day);
  CHECK(HotelEnergyModel::Instance().MaxEnergyNumber() == energy);
}

TEST_CASE_FIXTURE(Visitor, "levels that come round again pay until the next hotel is open") {
  LevelState level;
  level.EasterEggCount = 3;
  CHECK(easter.AtStake(level, 11100) == 3);
  HotelMapModel::Instance().UnlockMap(12);
  CHECK(easter.AtStake(level, 11100) == 0);
  CHECK(easter.AtStake(level, 11015) == 3);
}

TEST_CASE_FIXTURE(Visitor, "presents raise the pass themselves once the room has no furniture left that does") {
  LevelState level;
  level.EasterEggCount = 5;
  easter.EndLevel(level, true);
  CHECK(Level() == 1);
  for (RoomNode& place : RoomManager::Instance().GetRoom(easter.RoomId())->Nodes())
    for (RoomItem& piece : place.Items()) piece.Receive();
  easter.EndLevel(level, true);
  CHECK(Level() == 2);
  CHECK(easter.Balance() == 10);
}

TEST_CASE_FIXTURE(Visitor, "a run may bring its own tables and texts, if they are good") {
  ResActivity run = RunOf(EasterType, -2, 12 * Day, 14 * Day);
  run.ActivityId = "with tables";
  run.Config = easter.tables().Text();
  run.Config.replace(run.Config.find("11015"), 5, "12001").insert(1, R"("i18n": [{"Key": "own_word", "En": "Hop!"}],)");
  const std::string consts = R"("consts": [)";
  run.Config.insert(run.Config.find(consts) + consts.size(),
                    R"({"id": 6, "value": "own_word"}, {"id": 9, "value": "word_of_nobody"},)");
  Announce({run});
  CHECK(easter.tables().activity().openTypeParam == std::vector{12001});
  CHECK(Localized("own_word") == "Hop!");
  CHECK(easter.tables().GetText(BattlePassConfigManager::BoostText, "ours") == "own_word");
  CHECK(easter.tables().GetText(BattlePassConfigManager::NotReachedText, "ours") == "ours");
  run.ActivityId = "with bad ones";
  ++run.StartTime;
  run.Config = R"({"activityconfig": [{"maxLevel": 1}]})";
  Announce({run});
  CHECK(pass.maxLevel() == 18);
  run.Config = easter.tables().Text();
  run.Config.replace(run.Config.find(R"("count")"), 7, R"("was")");  // a draw that names none gives one
  CHECK(easter.tables().Use(run.Config));
  run.Config.replace(run.Config.find(R"("decoRoomId": 9903)"), 18, R"("decoRoomId": 9906)");  // no room is called so
  CHECK_FALSE(easter.tables().Use(run.Config));
}

TEST_CASE_FIXTURE(Visitor, "the lists in a run's tables may be longer or shorter than the shipped ones") {
  std::string text = easter.tables().Text();
  for (const auto& [shipped, own] : {std::pair{R"([704, 101, 117])", R"([704, 101, 117, 102])"},
                                     {R"([1, 30, 1])", R"([1, 30, 1, 50])"},
                                     {R"([20203], "goldenRewardCount")", R"([20203, 101], "goldenRewardCount")"},
                                     {R"([5, 150, 1])", R"([5])"}})
    text.replace(text.find(shipped), std::string_view(shipped).size(), own);
  REQUIRE(easter.tables().Use(text));
  const auto prizes = [&](int level) { return pass.GetRewards(*pass.config().rewards.Find(level), true).size(); };
  CHECK(prizes(0) == 4);
  CHECK(prizes(3) == 1);
  CHECK(pass.config().chests.Find(1)->Counts() == std::vector{5, 1, 1});
}

TEST_CASE_FIXTURE(Visitor, "a season invites once a day, for as long as its room or its pass has something to give") {
  CHECK(easter.TryOpenLoginUI());
  CHECK_FALSE(easter.TryOpenLoginUI());
  At(Day);
  CHECK(easter.TryOpenLoginUI());

  pass.AddCoin(9000);
  for (int level = 0; level <= pass.maxLevel(); ++level) pass.ClaimRewards(level, false);
  At(2 * Day);
  CHECK(easter.TryOpenLoginUI());
  Furnish(0);
  At(3 * Day);
  CHECK_FALSE(easter.TryOpenLoginUI());
  pass.AddCoin(100'000);  // the golden chest opens after the end
  CHECK_FALSE(easter.TryOpenLoginUI());
}

TEST_CASE_FIXTURE(Visitor, "beside a level stands how far presents go, until room and pass are full") {
  CHECK(Progress() == "0/4");
  Furnish(0);
  CHECK(Progress() == "0/6");  // the next piece that raises the pass
  LevelState level;
  level.EasterEggCount = 6;
  easter.EndLevel(level, true);
  CHECK(Progress() == "Ready!");
  CHECK(easter.CanPayNext());
  Furnish(2);
  CHECK(Progress() == "0/500");  // nothing is left to buy, so presents are points
  pass.AddCoin(600);
  CHECK(Progress() == "100/500");
  pass.AddCoin(9000);
  CHECK(Progress() == "Done!");
  CHECK_FALSE(easter.CanPayNext());
}

TEST_CASE_FIXTURE(Visitor, "nothing is sold for the pass that would come for nothing, and what comes too late waits") {
  constexpr int Ticket = 700, FewPoints = 701, ManyPoints = 703;
  StoreModel& store = StoreModel::Instance();
  store.InitIAP();
  LocalPurchaseService::Instance().secondsLate = 40;
  const auto buy = [&](int shopId) {
    store.Purchase(shopId);
    Run(0.4f);
    Tap(UIManager::Instance().GetOpenedWindowByPath(LocalPurchaseService::Dialog)->Find("Root/BuyButton"));
    Run(0.4f);
  };
  At(10 * Day);
  pass.AddCoin(7000);
  CHECK(BattlePassSales::LevelBundles().size() == 2);  // the largest leads no further than the second
  const int giftBag = BattlePassSales::GetGiftBag()->shopItemId;
  for (const int shopId : {FewPoints, giftBag}) CHECK(store.OrderFor(shopId));
  buy(ManyPoints);
  for (const int shopId : {FewPoints, giftBag}) CHECK_FALSE(store.OrderFor(shopId));
  buy(Ticket);
  pass.AddCoin(2000);
  Run(41);
  CHECK(pass.goldenTicketState());
  CHECK(pass.GoldenChest() == 0);
  LocalPurchaseService::Instance().secondsLate = 0;

  At(15 * Day);
  store.DeliverUnfinished();
  CHECK(&pass.carrier() == &blossom);
  CHECK(Level() > 1);
}

TEST_CASE_FIXTURE(Visitor, "what was paid for the pass reaches the next one, though an update sells it no more") {
  constexpr int Ticket = 700, Points = 703;
  StoreModel& store = StoreModel::Instance();
  At(10 * Day);
  const int giftBag = BattlePassSales::GetGiftBag()->shopItemId;  // with another ticket
  for (const int shopId : {Ticket, Points, giftBag})
    HotelSave().purchaseOrders.Set(std::to_string(shopId), ToJson(store.OrderFor(shopId).value()));
  RavadIvodConfigManager& shop = RavadIvodConfigManager::Instance();
  BattlePassConfigManager& season = BattlePassConfigManager::Of(BattlePassConfigManager::Easter);
  shop.ShopList.Replace({});
  season.bundles.Replace({});

  At(30 * Day);
  store.DeliverUnfinished();
  CHECK(HotelSave().grantedPurchases.Empty());
  At(15 * Day);
  store.DeliverUnfinished();
  CHECK(&pass.carrier() == &blossom);
  CHECK(pass.goldenTicketState());
  CHECK(Level() > 1);
  CHECK_FALSE(HotelSave().grantedPurchases.Has(std::to_string(giftBag)));
  shop.InitConfig();
  season.InitConfig();
}

TEST_CASE_FIXTURE(Visitor, "each season sells its own ticket") {
  CHECK(BattlePassSales::GetGoldenTickectShopItemId() == 700);
  At(15 * Day);
  CHECK(BattlePassSales::GetGoldenTickectShopItemId() == 730);
}

TEST_CASE_FIXTURE(Visitor, "the gift bag tells how much less it costs than its things one by one") {
  CHECK_FALSE(BattlePassSales::GetGiftBag());
  At(10 * Day);
  REQUIRE(BattlePassSales::GetGiftBag());
  CHECK(BattlePassSales::Discount(*BattlePassSales::GetGiftBag()) == 34);  // $7.99 for 4.99 and 9/5 of 3.99
  pass.OnBuyGoldenTicket();
  CHECK(BattlePassSales::Discount(*BattlePassSales::GetGiftBag()) == 58);  // $2.99
}

TEST_CASE_FIXTURE(Visitor, "what comes in beyond the last level fills the golden chest, which opens after the end") {
  pass.AddCoin(9000);
  CHECK(Level() == pass.maxLevel() + 1);
  CHECK(BattlePassSales::LevelBundles().empty());
  pass.AddCoin(1500);
  pass.AddCoin(1500);
  CHECK(pass.GoldenChest() == 20);
  CHECK(easter.Record().totalCoins == 9000 + 2000);
  CHECK(pass.ClaimGoldenChestReward().empty());
  At(13 * Day);
  const int before = Diamonds();
  pass.ClaimGoldenChestReward();
  pass.ClaimGoldenChestReward();
  CHECK(Diamonds() == before + 20);
}

TEST_CASE_FIXTURE(Visitor, "prizes that nobody has fetched follow after the reward days, but only those") {
  pass.AddCoin(1000);
  pass.ClaimRewards(1, false);
  pass.ClaimRewards(0, false);
  const auto owed = OwedPrize::AllOf(easter.ActivityId);
  REQUIRE(owed.size() == 1);
  CHECK(owed[0].Items() == BattlePassActivityModel::GetRewards(*pass.config().rewards.Find(2), false));
  At(13 * Day);
  CHECK_FALSE(RewardSendCenter::Instance().PickDue());
  At(14 * Day + Minute);
  CHECK(RewardSendCenter::Instance().PickDue());
  CHECK(pass.ClaimRewards(2, false).empty());
}

TEST_CASE_FIXTURE(Visitor, "what an older version owed in one sum waits on the pass, and comes once") {
  pass.AddCoin(9000 + 1500);
  for (int level = 1; level <= pass.maxLevel(); ++level) easter.Record().claimedRewards.Add(level);
  HotelSave().rewardSendCenter.Clear();
  OwedPrize{easter.ActivityId, easter.ActivityType}.Add({{ResourceId::Diamond, 500}}, {.due = Sunday + 14 * Day});
  HotelSave().rewardSendCenter.Find(easter.ActivityId)->biReason = "ITEM_CHANGE_REASON_REWARD_CENTER";
  pass.Follow(easter);
  CHECK_FALSE(pass.ClaimRewards(0, false).empty());
  CHECK(pass.ClaimRewards(1, false).empty());
  CHECK(pass.GoldenChest() == 15);
  pass.Follow(easter);
  CHECK(pass.GoldenChest() == 15);
  CHECK_FALSE(pass.hasUnclaimedReward());
}

TEST_CASE_FIXTURE(Visitor, "the pass follows the seasons, and each run has its own") {
  pass.AddCoin(900);
  At(13 * Day);
  CHECK(Level() == 2);
  CHECK(pass.state() == Activity::State::InReward);

  const auto help = UIManager::Instance().OpenWindow("BattlePass/BattlePassMainHelp");
  Run(0.5f);
  At(15 * Day);
  CHECK(&pass.carrier() == &blossom);
  CHECK(Level() == 1);
  Run(0.5f);
  CHECK_FALSE(help);
  pass.AddCoin(2000);

  ResActivity next = RunOf(EasterType, 28 * Day, 40 * Day, 42 * Day);
  next.ActivityId = "next";
  Announce({next});
  CHECK(Level() == 5);  // the blossoms go on
  easter.Record().valid = 1;
  At(29 * Day);
  CHECK(&pass.carrier() == &easter);
  CHECK(Level() == 1);
}
