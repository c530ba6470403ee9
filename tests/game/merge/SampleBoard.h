/*
 * Sets up a repeatable game for board tests: the constructor replaces the tables with a few
 * made-up items, fills the purse and refreshes the board. The helpers then place items, pass time
 * and tap producers through the managers, and read the outcome by cell index. The state lives in
 * singletons and not in the fixture, so what a test relies on has to be set here or in the test
 * itself.
 */
#pragma once
#include "game/config/GameConfigManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageMergeBoard.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/HotelDiamondModel.h"
#include "game/wallet/HotelEnergyModel.h"
#include "tests/game/wallet/SamplePlayer.h"

namespace larkmoor {

// An empty main board in a game with one item of each kind, and a player with 10 of each currency.
struct SampleBoard : SamplePlayer {
  static constexpr int Soap = 31301, Brush = 31302, Mirror = 31305, Tub = 31306, Cart = 30104, BigCart = 30105,
                       Well = 20401, Bee = 20301, Bags = 20501, Chest = 20201, BigChest = 20202, Safe = 20601,
                       Wildcard = 10401, Timer = 10501, Tips = 10203, Note = 10001, Wheel = 30103;
  using Status = MergeItemStatus;
  using Payment = CellActions::Payment;

  MergeManager& merge = MergeManager::Instance();

  SampleBoard() {
    // The next id is what the item merges into, and -1 ends the chain.
    const auto plain = [](int id, int next, int type = 1) {
      return MergeItem{.Id = id,
                       .Type = type,
                       .Level = id % 100,
                       .In_ine = id / 100,
                       .Next_level = next,
                       .Sold_gold = 4,
                       .Value = 7,
                       .Booster_factor = 4,
                       .Unlcok_cost_bubble = 5,
                       .Day_bubble_count = 2,
                       .Unlcok_cost_net = 3,
                       .Gem_split = 6};
    };
    // Builds on plain, so a producer sells for the same 4 coins as other items. Only those of type
    // 2 get Onelife.
    const auto producer = [&](int id, int next, int type, std::vector<int> cost, int amount) {
      MergeItem row = plain(id, next, type);
      row.Output = {Soap, Brush};
      row.Power = {1, 0};
      row.Output_cost = std::move(cost);
      row.Output_amount = amount;
      row.Cd_time = 10;
      row.Cdspeed_cost = "1,8";
      row.Onelife = type == 2;
      return row;
    };
    // These have names because they get fields of their own below. Replace is given copies, so a
    // change made after it would not reach the table.
    MergeItem cart = producer(Cart, BigCart, 1, {1, 2}, 2), well = producer(Well, -1, 1, {1, 1}, 3),
              bags = producer(Bags, -1, 2, {}, 1), chest = producer(Chest, BigChest, 2, {}, 3),
              safe = producer(Safe, -1, 2, {}, 1), brush = plain(Brush, Mirror);
    cart.Max_output_amount = 5;
    cart.ShortCd = 2;
    cart.ShortCount = 1;
    cart.Diamonds_speed_count = 4;
    cart.Rv_speed_count = 3;
    well.Max_Drop_Interval = 2;
    well.Rv_speed_count = 3;
    bags.Out_death = Tips;
    chest.Active_cost = {4, 5};
    safe.Active_cost = {2, 11};
    brush.Bubble_rate = {100, 0};

    GameConfigManager& tables = GameConfigManager::Instance();
    tables.MergeItemList.Replace({plain(Soap, Brush), brush, plain(Mirror, Tub), plain(Tub, -1), cart, well, bags,
                                  chest, safe, producer(BigCart, -1, 1, {1, 1}, 2), producer(Bee, -1, 1, {2, 60}, 1),
                                  producer(BigChest, -1, 2, {}, 4), plain(Wildcard, -1, 9), plain(Timer, -1, 10),
                                  plain(Tips, -1, 6), plain(Note, -1, 8), plain(Wheel, Cart)});
    tables.MergeLineList.Replace(
        {{.Id = 301, .PresetDropQueue = {Mirror}, .Sales_Protect = true, .Weight = 9}, {.Id = 313, .Weight = 5}});
    tables.BoardGridList.Replace({});
    // The first slot is free and the second costs 6 coins. By videos, the first slot takes two and
    // the second takes one, so the bag can grow to 4.
    tables.BagList.Replace({{1, 0}, {2, 6}});
    tables.RvBagList.Replace({{1, 2}, {2, 1}});
    tables.RemovedItemList.Replace({{1, {Tips}}});
    RavadIvodConfigManager::Instance().GlobalList.Replace({{.MaxUserEnergy = 10,
                                                            .EnergyRefillTime = 1'000'000,
                                                            .GuideBubbleOpen = {0, 1},
                                                            .TodayMaxBubbleCount = 9,
                                                            .ProductBubbleCD = 30}});
    HotelEnergyModel::Instance().SetEnergy(10);
    HotelCoinModel::Instance().SetCoin(10);
    HotelDiamondModel::Instance().SetDiamondNumber(10);
    // Comes last, so that the board is refreshed with the tables above and not with those of an
    // earlier test.
    merge.Refresh();
  }

  void Put(int index, int id, Status state = Status::open) {
    merge.SetNewBoardItem(index, id, state, RefreshItemSource::notDeal);
  }
  // Ends when FindEmptyGrid reports NoCell. The tubs are locked, so they fill cells without
  // becoming things that an order could take.
  void FillUp() {
    while (merge.FindEmptyGrid(0) != NoCell) Put(merge.FindEmptyGrid(0), Tub, Status::locked);
  }
  // The factor is a long long because 30 days in milliseconds no longer fit a 32-bit int. Negative
  // seconds set the clock back. Tick follows, to let the board act on the new time.
  void Pass(int seconds) {
    world.clock.SetDeviceTime(world.clock.DeviceTime() + seconds * 1000LL);
    merge.Tick();
  }
  int At(int index) { return merge.Cell(index).Id(); }
  int Charges(int index) { return merge.producers.GetLeftProductCount(index); }
  int Left(int index) { return merge.producers.WaitOf(index).left; }
  int Tap(int index) { return At(merge.outputs.OperateItem(index).cell); }  // what has come out
  // Energy is filled up before each tap and the output is taken off the board after it, so neither
  // can run out before the charges do.
  void Drain(int index) {
    while (Charges(index) > 0) {
      HotelEnergyModel::Instance().SetEnergy(10);
      merge.RemoveBoardItem(merge.outputs.OperateItem(index).cell);
    }
  }

  static int EnergyLeft() { return HotelEnergyModel::Instance().EnergyNumber(); }
  static int Coins() { return HotelCoinModel::Instance().CoinNumber(); }
  static int Diamonds() { return HotelDiamondModel::Instance().DiamondNumber(); }
};

}  // namespace larkmoor
