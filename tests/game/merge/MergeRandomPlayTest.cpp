#include <doctest/doctest.h>

#include <map>

#include "engine/assets/GameContent.h"
#include "game/config/GameConfigManager.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/sdk/storage/StorageMergeBoard.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/HotelDiamondModel.h"
#include "game/wallet/HotelEnergyModel.h"
#include "game/wallet/HotelExperenceModel.h"

// A monkey plays on the game's own tables, while a bookkeeper says after each move what the player must own now.

using namespace larkmoor;
using namespace MergeConfigManager;

namespace {

using Books = std::map<int, int>;  // how many of each item and currency
using Payment = CellActions::Payment;
using Drop = MergeMoves::Drop;

class Monkey {
 public:
  explicit Monkey(uint64_t seed) : dice_(seed) {
    world_.clock.Simulate(1'800'000'000'000);
    world_.random.Seed(seed);
    StorageManager::Instance().Init();
    StorageManager::Instance().Clear();
    HomeSave().unlockNodeCount = 99;
    Merge().Refresh();
  }

  std::map<std::string, int> done;  // so that the test knows that it has met everything

  void Move() {
    if (dice_.Chance(0.01f)) PocketMoney();
    books_ = Count();
    const MergeCell cell = Merge().Cell(Roll(60));
    static constexpr void (Monkey::*Moves[])(const MergeCell&) = {
        &Monkey::Drag, &Monkey::Drag,    &Monkey::Drag,  &Monkey::Tap,  &Monkey::Tap,   &Monkey::Use,  &Monkey::Sell,
        &Monkey::Undo, &Monkey::SpeedUp, &Monkey::Split, &Monkey::Stow, &Monkey::Order, &Monkey::Gift, &Monkey::Wait};
    (this->*Moves[Roll(std::size(Moves))])(cell);
    if (dice_.Chance(0.004f)) Restart();
    std::erase_if(books_, [](const auto& entry) { return entry.second == 0; });
    REQUIRE(Count() == books_);
  }

 private:
  static MergeManager& Merge() { return MergeManager::Instance(); }
  int Roll(size_t sides) { return int(dice_.Int(0, int64_t(sides))); }
  bool Did(bool succeeded, const char* what) {
    done[what] += succeeded;
    return succeeded;
  }
  bool Did(MergeAnswer answer, const char* what) { return Did(bool(answer), what); }

  static Books Count() {
    Books books = {{ResourceId::Coin, HotelCoinModel::Instance().CoinNumber()},
                   {ResourceId::Diamond, HotelDiamondModel::Instance().DiamondNumber()},
                   {ResourceId::Energy, HotelEnergyModel::Instance().EnergyNumber()},
                   {ResourceId::Experience, HotelExperenceModel::Instance().GetExp()}};
    StorageMergeBoard& board = Merge().storageBoard();
    for (auto* list : {&board.items, &board.bags, &board.rewards}) {
      for (const StorageMergeItem& item : *list) ++books[item.id];
    }
    std::erase_if(books, [](const auto& entry) { return entry.first == NoItem || entry.second == 0; });
    return books;
  }

  // What chance has brought: up to `most` items, each of them among `allowed`.
  void Accept(const std::vector<int>& allowed, int most) {
    Books now = Count();
    for (int id : allowed) {
      const int more = std::clamp(now[id] - books_[id], 0, most);
      books_[id] += more;
      most -= more;
    }
  }

  // What time may do: bubbles that are gone have become coins, and timed producers have given.
  template <class F>
  void WhileTimePasses(F pass) {
    std::map<int, int> bubbles;
    std::vector<const MergeItem*> timed;
    for (const MergeCell& cell : Merge().Cells()) {
      if (cell.Is(MergeItemStatus::bubble)) bubbles[cell.index] = cell.Id();
      if (IsTimeProductItem(cell.row)) timed.push_back(cell.row);
    }
    pass();
    for (const auto [index, id] : bubbles) {
      if (!Did(!Merge().Cell(index).Is(MergeItemStatus::bubble), "burst")) continue;
      --books_[id];
      ++books_[MergeIds::BurstBubble];
    }
    for (const MergeItem* row : timed) Accept(row->Output, ProducerOutputs::MostHeld);
  }

  void PocketMoney() {
    HotelCoinModel::Instance().SetCoin(Roll(80));
    HotelDiamondModel::Instance().SetDiamondNumber(Roll(60));
    HotelEnergyModel::Instance().SetEnergy(Roll(40));
  }

  void Drag(const MergeCell& cell) {
    int to =
        Merge().FindCell([&](const MergeCell& other) { return other.row == cell.row && other.index != cell.index; });
    if (to == NoCell || dice_.Chance(0.2f)) to = Roll(62) - 1;
    const MergeItem* target = Merge().Cell(to).row;
    const Drop drop = Merge().moves.Make(cell.index, to);
    if (!Did(drop == Drop::Merge, "merge") && !Did(drop == Drop::Wildcard, "wildcard")) return;
    REQUIRE((cell.row == target || IsOmnipoten(cell.row)));
    --books_[cell.Id()];
    --books_[target->Id];
    ++books_[target->Next_level];
    Accept({target->Next_level, MergeIds::Experience}, 1);
  }

  void Tap(const MergeCell& any) {
    const int ready = Merge().FindCell(
        [&](const MergeCell& cell) { return cell.index >= any.index && IsCanProductItem(cell.row) && cell.IsOpen(); });
    const MergeCell cell = ready == NoCell ? any : Merge().Cell(ready);
    Merge().producers.RefreshMaxStoreCount(cell.index);
    const int charges = Merge().producers.GetLeftProductCount(cell.index);
    const MergeAnswer answer = Merge().outputs.OperateItem(cell.index);
    if (!Did(answer, "produce")) return;
    REQUIRE(charges > 0);
    ++books_[Merge().Cell(answer.cell).Id()];
    books_[ResourceId::Energy] -= GetEnergyCost(cell.row);
    if (Did(charges == 1 && cell.row->Onelife, "use up")) {
      --books_[cell.Id()];
      if (cell.row->Out_death) ++books_[cell.row->Out_death];
    } else {
      REQUIRE(Merge().producers.GetLeftProductCount(cell.index) == charges - 1);
    }
  }

  void Use(const MergeCell& cell) {
    const std::map<MergeItemType, int> balances = {{MergeItemType::coin, ResourceId::Coin},
                                                   {MergeItemType::diamonds, ResourceId::Diamond},
                                                   {MergeItemType::energy, ResourceId::Energy},
                                                   {MergeItemType::exp, ResourceId::Experience}};
    WhileTimePasses([&] {
      if (!Did(Merge().actions.DoUseItem(cell.index), "use")) return;
      --books_[cell.Id()];
      if (!Did(cell.Type() == MergeItemType::timeSkip, "skip")) books_[balances.at(cell.Type())] += cell.row->Value;
    });
  }

  void Sell(const MergeCell& cell) {
    if (!Did(Merge().actions.Sell(cell.index), "sell")) return;
    sold_ = cell.row;
    --books_[sold_->Id];
    books_[ResourceId::Coin] += sold_->Sold_gold;
  }

  void Undo(const MergeCell&) {
    if (dice_.Chance(0.7f) || !Did(Merge().actions.Undo(), "undo")) return;
    REQUIRE(sold_);
    ++books_[sold_->Id];
    books_[ResourceId::Coin] -= std::exchange(sold_, nullptr)->Sold_gold;
  }

  void SpeedUp(const MergeCell& cell) {
    if (Did(Merge().actions.StartClock(cell.index), "start a clock")) return;
    const Payment payment = dice_.Chance(0.2f) ? Payment::Video : Payment::Balance;
    const CellActions::Price price = Merge().actions.SpeedUpPrice(cell.index);
    if (!Did(Merge().actions.SpeedUp(cell.index, payment), "speed up")) return;
    if (IsTimeProductItem(cell.row)) Accept(cell.row->Output, 1);
    if (payment == Payment::Video) return;
    REQUIRE(price.amount > 0);
    books_[price.currency == CellActions::Price::Coins ? ResourceId::Coin : ResourceId::Diamond] -= price.amount;
  }

  void Split(const MergeCell& cell) {
    if (!Did(Merge().actions.SpliteItem(cell.index, Payment::Balance), "split")) return;
    --books_[cell.Id()];
    books_[cell.Id() - 1] += 2;
    books_[ResourceId::Diamond] -= cell.row->Gem_split;
  }

  void Stow(const MergeCell& cell) {
    Did(dice_.Chance(0.5f) ? Merge().bag.Store(cell.index) : Merge().bag.UseBgItem(Roll(4)), "bag");
    REQUIRE(Merge().bag.GetBagCount() <= Merge().bag.GetBagCapacity());
  }

  void Order(const MergeCell& cell) {
    const int count = 1 + Roll(2);
    if (cell && Did(Merge().Consume({{cell.Id(), count}}), "order")) books_[cell.Id()] -= count;
  }

  void Gift(const MergeCell&) {
    const auto& items = GameConfigManager::Instance().MergeItemList;
    const int id = items[Roll(items.size())].Id;
    if (GetBoard(id) == BoardType::defaultBoard && Merge().rewards.GetRewardCount() < 3) {
      Merge().AddRewardItem(id, 2);
      books_[id] += 2;
    }
    Did(Merge().rewards.Place(), "place");
  }

  void Wait(const MergeCell&) {
    constexpr int Leaps[] = {1, 1, 10, 10, 45, 200, 900, 90000, -30, -90000};
    const int seconds = Leaps[Roll(std::size(Leaps))];
    const auto charges = [] {
      int sum = 0;
      for (const MergeCell& cell : Merge().Cells()) sum += Merge().producers.GetLeftProductCount(cell.index);
      return sum;
    };
    WhileTimePasses([] { Merge().Tick(); });
    const int before = charges();
    world_.clock.SetDeviceTime(world_.clock.DeviceTime() + seconds * 1000LL);
    WhileTimePasses([] { Merge().Tick(); });
    if (seconds < 0) REQUIRE(charges() <= before);
  }

  void Restart() {
    StorageManager& storage = StorageManager::Instance();
    const std::string saved = storage.ToJson();
    storage.Clear();
    REQUIRE(storage.FromJson(saved));
    Merge().Refresh();
    sold_ = nullptr;
    Did(true, "restart");
  }

  World world_;
  Random dice_;
  Books books_;
  const MergeItem* sold_ = nullptr;
};

}  // namespace

TEST_CASE("whatever is done in whichever order, nothing is made or lost against the rules") {
  OpenGameContent();
  for (uint64_t seed : {1, 2, 3}) {
    Monkey monkey(seed);
    for (int move = 0; move < 20000; ++move) {
      CAPTURE(seed);
      CAPTURE(move);
      monkey.Move();
    }
    for (const auto& entry : monkey.done) CHECK_MESSAGE(entry.second > 0, entry.first);
  }
}
