#include <doctest/doctest.h>

#include "engine/types/Json.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/events/egg_hunt/EasterModel.h"
#include "game/events/egg_hunt/EggHuntTables.h"
#include "game/events/plumbing/MergePlumbingModel.h"
#include "game/events/plumbing/PlumbingTables.h"
#include "game/flow/HudEntry.h"
#include "game/merge/board/BoardKind.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageMergeBoard.h"
#include "game/shop/offers/Offers.h"
#include "game/shop/store/StoreModel.h"
#include "tests/game/events/Player.h"

using namespace larkmoor;
using Drop = MergeMoves::Drop;

namespace {

constexpr char Plumbing[] = "OPS_EVENT_TYPE_MERGE_PLUMBING", Hunt[] = "OPS_EVENT_TYPE_EVENTAPRILEASTER2022";
constexpr int Rusty = 31203, Cloth = 31201, Brush = 31202, Pipe = 31204;
constexpr int OwnPipe = 33101;  // no other board has it
constexpr int Bare = 31403, Red = 31401, Blue = 31402, RedEgg = 31404, BlueEgg = 31405;

// Both events run for five days, with small tables made of the main board's things.
struct BoardGuest : EventPlayer {
  MergeManager& merge = MergeManager::Instance();

  BoardGuest() {
    HomeSave().unlockNodeCount = 60;
    Announce({RunOf(Plumbing, -1, 5 * Day, 6 * Day), RunOf(Hunt, -1, 5 * Day, 6 * Day)});
    UseTables();
  }
  static void UseTables() {
    MergePlumbingConfigManager& pipes = MergePlumbingConfigManager::Instance();
    pipes.LevelList.Replace({{.Id = 1, .Xp = 100}, {.Id = 2, .Xp = 200}, {.Id = 3, .Xp = 300}});
    pipes.TaskGroupList.Replace({});
    pipes.MergeItemList.Replace({{Rusty, {Cloth, Brush}, {2, 1}, Pipe, 1}});
    pipes.BoardGridList.Replace({{Rusty}, {Cloth}, {Cloth}, {Cloth}, {Brush}});
    MergeEasterConfigManager& eggs = MergeEasterConfigManager::Instance();
    eggs.MergeItemList.Replace({{Bare, {Red}, {1}, {RedEgg}}, {Bare, {Blue}, {2}, {BlueEgg}}});
    eggs.BoardGridList.Replace({{Bare}, {Bare}, {Red}, {Blue}, {Blue}});
  }
  int Lies(int cell) { return merge.Cell(cell).Id(); }
  int Waiting() {  // gifts, on all boards that can be entered now
    int gifts = 0;
    for (const BoardType board : {BoardType::plumbing, BoardType::easter, BoardType::defaultBoard})
      if (merge.RefreshBoard(board)) gifts += merge.rewards.GetRewardCount();
    return gifts;
  }
};

}  // namespace

TEST_CASE_FIXTURE(BoardGuest, "a dirty thing takes exactly what it needs, wherever it lies meanwhile") {
  REQUIRE(merge.RefreshBoard(BoardType::plumbing));
  CHECK(merge.GetBoardCount() == 48);
  CHECK(merge.moves.Make(1, 0) == Drop::Deliver);
  merge.SwapBoardItem(0, 40);
  CHECK(merge.moves.Make(2, 40) == Drop::Deliver);
  CHECK(merge.moves.Make(3, 40) == Drop::Home);
  CHECK(merge.Kind().NeedsOf(merge.Cell(40))[0].has == 2);
  CHECK(merge.moves.Make(4, 40) == Drop::Deliver);
  CHECK(Lies(40) == Pipe);
  CHECK(merge.Cell(40).Is(MergeItemStatus::open));
  CHECK(Lies(3) == Cloth);
}

TEST_CASE_FIXTURE(BoardGuest, "its paint decides what a bare egg becomes") {
  merge.RefreshBoard(BoardType::easter);
  CHECK(merge.Kind().NeedsOf(merge.Cell(0)).size() == 2);
  merge.moves.Make(3, 0);
  CHECK(merge.moves.Make(2, 0) == Drop::Home);  // it is half blue
  merge.moves.Make(4, 0);
  merge.moves.Make(2, 1);
  CHECK(Lies(0) == BlueEgg);
  CHECK(Lies(1) == RedEgg);
}

TEST_CASE_FIXTURE(BoardGuest, "gifts for an event's board wait there, and what is left of them for its next run") {
  const RewardOrigin origin{.reason = BiEventLarkmoor::ItemChangeReason::Plumbing, .board = RewardBoard::Plumbing};
  const Rewards::Items gifts{{Cloth, 2}, {MergePlumbingModel::Star, 350}};
  CHECK(Rewards::Grant(gifts, origin) == gifts);
  CHECK(merge.rewards.GetRewardCount() == 0);
  merge.RefreshBoard(BoardType::plumbing);
  CHECK(merge.rewards.GetRewardCount() == 2);
  CHECK(Lies(0) == Rusty);

  MergePlumbingModel& event = MergePlumbingModel::Instance();
  CHECK(event.GetPlumbingLevel() == 3);
  CHECK(event.GetPlumbingExp().exp == 50);
  event.AddPlumbingActivityExp(1000);
  CHECK(event.GetPlumbingLevel() == 3);

  Rewards::Grant({{OwnPipe, 1}}, origin);

  At(5 * Day + 1);
  CHECK(Rewards::Grant({{OwnPipe, 1}}, origin).empty());
  CHECK_FALSE(merge.RefreshBoard(BoardType::plumbing));
  merge.RefreshBoard(BoardType::defaultBoard);
  for (int i = 0; i < 2; ++i) {
    for (const OnHudOpen& feature : Registered<OnHudOpen>()) feature.run();
    CHECK(merge.rewards.GetRewardCount() == 2);  // the cloths are of use there, too
  }

  const auto begin = [&](const char* event, BoardType board, int week) {
    const int64_t now = week * 7 * Day;
    At(now);
    ResActivity next = RunOf(event, now - 1, now + 2 * Day, now + 3 * Day);
    next.ActivityId += std::to_string(week);
    Announce({next});
    UseTables();
    merge.RefreshBoard(board);
    merge.RefreshBoard(BoardType::defaultBoard);
  };
  for (int week = 1; week < 6; ++week) begin(Hunt, BoardType::easter, week);  // the player comes only for these
  begin(Plumbing, BoardType::plumbing, 6);
  merge.RefreshBoard(BoardType::plumbing);
  CHECK(merge.rewards.GetRewardCount() == 1);
  CHECK(merge.rewards.GetRewardItem() == OwnPipe);
}

TEST_CASE_FIXTURE(BoardGuest,
                  "gifts on the board of a player's own event come home when that ends, wherever it moves") {
  const auto waitingAt = [&](int64_t time) {
    At(time);
    merge.RefreshBoard(BoardType::defaultBoard);
    for (const OnHudOpen& feature : Registered<OnHudOpen>()) feature.run();
    return merge.rewards.GetRewardCount();
  };
  At(100 * Day);
  Announce(
      {{.ActivityId = "own", .ActivityType = Plumbing, .ActivityMode = ActivityMode::CustomMode, .UserData = "12"}});
  MergePlumbingModel::Instance().IsActivityOpened();  // so it begins
  Pass(Minute);
  Rewards::Grant({{Cloth, 2}}, {.reason = BiEventLarkmoor::ItemChangeReason::Plumbing, .board = RewardBoard::Plumbing});
  auto& own = HotelSave().hotelActivityData->custom.customList;
  own.Find([](const auto& run) { return run.userData == "12"; })->startTime = uint64_t(Sunday);  // as the calendar does
  CHECK(waitingAt(2 * Day) == 0);
  CHECK(waitingAt(4 * Day) == 2);
}

TEST_CASE_FIXTURE(BoardGuest,
                  "all that is sold on an event's board arrives, also after the event, or waits for the next") {
  StoreModel& store = StoreModel::Instance();
  const auto& granted = HotelSave().grantedPurchases;
  auto& shop = RavadIvodConfigManager::Instance().ShopList;
  auto& offers = MergePlumbingConfigManager::Instance().SellItemList;
  const std::vector rows(shop.begin(), shop.end());
  const std::vector offered(offers.begin(), offers.end());
  int sold = 0;
  for (const BoardType board : {BoardType::plumbing, BoardType::easter}) {
    for (const HotelShopConfig& row : rows) {
      for (const bool stillThere : {true, false}) {  // or an update has taken it out of the shop before it arrives
        CAPTURE(row.Id);
        CAPTURE(stillThere);
        At(0);
        merge.RefreshBoard(board);
        const std::optional<ShopOrder> order = store.OrderFor(row.Id);
        if (!order) continue;
        const std::string paid = std::to_string(++sold);
        HotelSave().purchaseOrders.Set(paid, ToJson(*order));

        int expected = 0;
        for (const auto [id, count] : order->Goods()) expected += IsMergeItem(id) ? count : 0;
        if (!stillThere) shop.Replace({}), offers.Replace({});
        for (const int64_t arrival : {5 * Day + 1, int64_t(0)}) {
          if (granted.Has(paid)) continue;
          At(arrival);
          const int before = Waiting();
          store.DeliverUnfinished();
          CHECK(Waiting() == before + (granted.Has(paid) ? expected : 0));
        }
        CHECK(granted.Has(paid));
        if (!stillThere) shop.Replace(rows), offers.Replace(offered);
      }
    }
  }
  CHECK(sold > 10);
}

TEST_CASE_FIXTURE(BoardGuest, "the energy pack comes to the board on which it was offered") {
  merge.RefreshBoard(BoardType::easter);
  const auto order = StoreModel::Instance().OrderFor(Offers::EnergyPackId);
  CHECK(order.value().board == int(BoardType::easter));
}

TEST_CASE_FIXTURE(BoardGuest, "a new run begins with a new board, and takes the old one from under the player") {
  merge.RefreshBoard(BoardType::easter);
  EasterModel::Instance().AddEasterEgg(7);
  merge.RefreshBoard(BoardType::plumbing);
  merge.RemoveBoardItem(0);
  At(7 * Day);
  ResActivity next = RunOf(Plumbing, 6 * Day, 12 * Day, 13 * Day);
  next.ActivityId += "-again";
  Announce({next});
  UseTables();
  CHECK(merge.boardType() == BoardType::defaultBoard);
  CHECK(EasterModel::Instance().GetEasterEggCount() == 7);
  merge.RefreshBoard(BoardType::plumbing);
  CHECK(Lies(0) == Rusty);

  Activity::Model::Instance().Dispose();
  CHECK(merge.boardType() == BoardType::defaultBoard);
}
