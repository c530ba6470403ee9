#include "game/home/rooms/Decorating.h"

#include <doctest/doctest.h>

#include "game/home/rooms/DecorationProgressAwardsManager.h"
#include "game/home/rooms/Place.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/sdk/storage/Plays.h"
#include "game/sdk/storage/SaveTree.h"
#include "tests/game/home/SampleRooms.h"

using namespace larkmoor;
using Decorating::Answer;
using Decorating::Payment;

TEST_CASE_FIXTURE(SampleRooms, "a new player has the first room, with its first place in reach") {
  CHECK(rooms.GetCurrentStorageRoomId() == 1);
  CHECK(rooms.IsRoomUnlock(1));
  CHECK_FALSE(rooms.IsRoomUnlock(2));
  CHECK(Node(Desk).Status() == NodeStatus::Unlock);
  CHECK(Node(Rug).Status() == NodeStatus::Lock);
  CHECK(Take("11_free").answer == Answer::Locked);
}

TEST_CASE_FIXTURE(SampleRooms, "cleaning is paid and counted once") {
  wallet.SetRes(ResourceId::Coin, 20);
  CHECK(Decorating::Clean(*rooms.GetRoom(1)));
  CHECK_FALSE(Decorating::Clean(*rooms.GetRoom(1)));
  CHECK(wallet.GetRes(ResourceId::Coin) == 15);
  CHECK(HomeSave().unlockNodeCount == 1);
}

TEST_CASE("furniture is paid whole, or stays in the shop") {
  const struct {
    const char* item;
    std::vector<ItemData> price;
  } cases[] = {
      {"11_gems", {{101, 4}}}, {"11_stars", {{150, 1}}}, {"11_wand", {{151, 1}}}, {"11_both", {{102, 40}, {101, 4}}}};
  for (const auto& one : cases) {
    CAPTURE(one.item);
    SampleRooms home;
    home.rooms.TaskOnLockRoomNode(SampleRooms::Desk);
    for (const ItemData& amount : one.price) home.wallet.SetRes(amount.id, amount.count);
    home.wallet.SetRes(one.price.back().id, one.price.back().count - 1);
    CHECK(home.Take(one.item).answer == Answer::TooDear);
    CHECK(home.Take(one.item, Payment::Video).answer == Answer::Locked);
    CHECK_FALSE(home.Node(SampleRooms::Desk).SelectedItem());

    home.wallet.SetRes(one.price.back().id, one.price.back().count);
    CHECK(home.Take(one.item).answer == Answer::Bought);
    for (const ItemData& amount : one.price) CHECK(home.wallet.GetRes(amount.id) == 0);
  }
}

TEST_CASE_FIXTURE(SampleRooms, "furniture that has left the tables gives way to another piece of its place") {
  Furnish(1);
  StorageRoom& saved = *HomeSave().rooms.Find(1);
  saved.nodes.Find(Rug)->selectedItemId = "12_gone";
  rooms.Init();
  CHECK(Node(Rug).SelectedItem()->GraphicId() == "12_1");
  CHECK(Node(Rug).SelectedItem()->IsPurchased());
}

TEST_CASE_FIXTURE(SampleRooms, "what a video pays for isn't free without one") {
  rooms.TaskOnLockRoomNode(Desk);
  CHECK(Take("11_video").answer == Answer::TooDear);
  CHECK(Take("11_video", Payment::Video).answer == Answer::Bought);
}

TEST_CASE_FIXTURE(SampleRooms,
                  "the first furniture counts, pays its award and opens the next places, all within the call") {
  wallet.SetRes(ResourceId::Coin, 100);
  rooms.TaskOnLockRoomNode(Desk);
  CHECK(Take("11_coins").first);
  CHECK(HomeSave().unlockNodeCount == 1);
  CHECK(wallet.GetRes(ResourceId::Diamond) == 3);
  CHECK(Node(Rug).Status() == NodeStatus::Unlock);
  CHECK(Node(Lamp).Status() == NodeStatus::Own);

  // Nothing of that happens again, whatever is chosen or earned later.
  rooms.TaskOnLockRoomNode(Desk);
  CHECK(Node(Desk).Status() == NodeStatus::HaveItemPurchased);
  CHECK_FALSE(Take("11_free").first);
  CHECK(Take("11_coins").answer == Answer::Changed);
  CHECK(Take("11_coins").answer == Answer::Unchanged);
  CHECK(Node(Desk).SelectedItem()->GraphicId() == "11_coins");
  CHECK(wallet.GetRes(ResourceId::Coin) == 60);
  CHECK(wallet.GetRes(ResourceId::Diamond) == 3);
  CHECK(HomeSave().unlockNodeCount == 1);
}

TEST_CASE_FIXTURE(SampleRooms, "who only furnishes anew has played, too, and finds it on another computer") {
  wallet.SetRes(ResourceId::Coin, 100);
  rooms.TaskOnLockRoomNode(Desk);
  Take("11_free");
  Take("11_coins");
  StorageManager& storage = StorageManager::Instance();
  storage.SaveToLocal();
  const auto before = StorageManager::TreeOf(storage.ToJson());
  CHECK(Take("11_free").answer == Answer::Changed);
  storage.SaveToLocal();
  CHECK(Plays::HasMore(CommonSave(), before->StorageCommon));
}

TEST_CASE_FIXTURE(SampleRooms, "a present is locked until its key comes, and then costs nothing") {
  rooms.TaskOnLockRoomNode(Desk);
  CHECK(Take("11_present").answer == Answer::Locked);
  wallet.SetRes(SamplePlayer::Ticket, 1);
  CHECK(rooms.GetRoom(1)->HaveRedPoint());
  CHECK(Take("11_present").first);
  CHECK_FALSE(rooms.GetRoom(1)->HaveRedPoint());
}

TEST_CASE_FIXTURE(SampleRooms, "stars buy a place that is in reach and has no order") {
  wallet.SetRes(ResourceId::Star, 5);
  CHECK_FALSE(Decorating::BuyNode(Node(Desk)));
  CHECK_FALSE(Decorating::BuyNode(Node(Rug)));
  rooms.TaskOnLockRoomNode(Desk);
  Take("11_free");

  SUBCASE("once, and what comes with it is installed") {
    CHECK(Decorating::BuyNode(Node(Rug)));
    CHECK_FALSE(Decorating::BuyNode(Node(Rug)));
    CHECK(wallet.GetRes(ResourceId::Star) == 3);
    Take("12_1");
    CHECK(Node(Vase).Status() == NodeStatus::AllItemPurchased);
    CHECK(Node(Vase).SelectedItem()->GraphicId() == "14_1");
    CHECK(rooms.GetRoom(1)->DecoNodeCount() == 2);
  }
  SUBCASE("whose price is the least that a place costs, once the free lamp stands") {
    Take("13_1");
    CHECK(rooms.GetDecorLeastCost(1) == 2);
  }
  SUBCASE("not with too few") {
    wallet.SetRes(ResourceId::Star, 1);
    CHECK_FALSE(Decorating::BuyNode(Node(Rug)));
    CHECK(Node(Rug).Status() == NodeStatus::Unlock);
  }
  SUBCASE("an event's room takes its own currency instead") {
    int petals = 2;
    MethodInjector::I().ExAffordNodeTest.Inject([&](const ItemData& price) { return petals >= price.count; });
    MethodInjector::I().ExBuyNodeCost.Inject([&](const ItemData& price) { petals -= price.count; });
    CHECK(Decorating::BuyNode(Node(Rug)));
    CHECK(petals == 0);
    CHECK(wallet.GetRes(ResourceId::Star) == 5);
  }
}

TEST_CASE_FIXTURE(SampleRooms, "places follow each other, also on trial") {
  const SampleContent drawn{{"ui/Room/Room1.ui", R"(Room1
  12 | Place
  13 | Place
    1
      Cord
      Light
      Shade
        Red
        Blue
  14 | Place
)"}};
  rooms.GetRoom(1)->InitGraphic(*SceneObject::Create("Stage"));
  const auto seen = [&](const char* part) { return Node(Lamp).GetPlace()->Object().FindDeep(part)->Active(); };
  Node(Lamp).SetItem(Node(Lamp).GetItem("13_1"));
  CHECK_FALSE(Node(Rug).GetPlace()->Object().Active());
  CHECK_FALSE(seen("Cord"));
  Node(Lamp).SwitchLight(false);
  CHECK_FALSE(seen("Light"));

  rooms.TaskOnLockRoomNode(Rug);
  Node(Vase).SetItem(Node(Vase).GetItem("14_2"));
  CHECK(seen("Cord"));
  CHECK(seen("Blue"));
  CHECK_FALSE(seen("Red"));

  Node(Lamp).ResetDefault();
  CHECK(Node(Rug).GetPlace()->Object().Active());
}

TEST_CASE_FIXTURE(SampleRooms, "gifts go by their own room's places, and are given once with their amounts") {
  GameConfigManager::Instance().DecoRewardList.Replace({
      {.Id = 3, .Room_id = 1, .Progress = 4, .Reward = {101}, .Reward_amount = {1}},
      {.Id = 2, .Room_id = 1, .Progress = 3, .Reward = {102}, .Reward_amount = {7}},
      {.Id = 4, .Room_id = 2, .Progress = 1, .Reward = {102}, .Reward_amount = {9}},
  });
  auto& gifts = DecorationProgressAwardsManager::Instance();
  CHECK(gifts.Claim(1, 0).empty());
  Furnish(1);
  CHECK(gifts.IsCanShowRedPoint());
  for (int tap = 0; tap < 2; ++tap) gifts.Claim(1, 0);
  CHECK(wallet.GetRes(ResourceId::Coin) == 7);
  CHECK_FALSE(gifts.IsCanShowRedPoint());
}

TEST_CASE_FIXTURE(SampleRooms, "each finished room opens the next, and the last of a map the next map") {
  CHECK_FALSE(rooms.UnLockNewRoomCheck());
  Furnish(1);
  CHECK(rooms.UnLockNewRoomCheck());
  CHECK(rooms.GetCurrentStorageRoomId() == 2);
  CHECK_FALSE(rooms.UnLockNewRoomCheck());

  Furnish(2);
  SUBCASE("at once") {}
  SUBCASE("also if the game ended between the room and its map") { rooms.UnLockRoom(3); }
  CHECK(rooms.UnLockNewRoomCheck());
  CHECK(HotelMapModel::Instance().IsUnlock(12));
  CHECK(rooms.GetCurrentStorageRoomId() == 2);  // the world map leads on

  Furnish(3);
  CHECK_FALSE(rooms.UnLockNewRoomCheck());
  CHECK(rooms.CurrentMaxUnlockRoom() == 3);
}
