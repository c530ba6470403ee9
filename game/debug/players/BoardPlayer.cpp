/*
 * Chooses one gesture at a time for the merge board. NextMove goes through its candidates in order
 * of preference, and the first that returns a routine ends the search. They read the board and the
 * orders afresh and keep nothing between calls, so a choice sees only what earlier moves have
 * already changed. The routines work through Hand, with taps, touches and drags at places on the
 * screen. FillAnOrder does the same in the window of orders, and uses the same test of readiness
 * as OpenOrder.
 */
#include "game/debug/players/BoardPlayer.h"

#include <algorithm>

#include "engine/ui/Pointer.h"
#include "game/core/Format.h"
#include "game/debug/players/Hand.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/MergeDailyTaskManager.h"
#include "game/merge/orders/MergeTaskTipsController.h"
#include "game/merge/orders/OrderRules.h"
#include "game/merge/orders/TaskSource.h"
#include "game/merge/view/MergeBoard.h"
#include "game/ui/UINameConst.h"
#include "game/wallet/HotelEnergyModel.h"

namespace larkmoor::BoardPlayer {
namespace {

namespace Rows = MergeConfigManager;
using Move = std::optional<Routine>;

constexpr char OrdersWindow[] = "Merge/MergeTask";
// Takes the place of a taskId for the daily task, which isn't in the list of orders. FillAnOrder
// knows the card by it.
constexpr int DailyOrder = -1;
constexpr int ElbowRoom = 4;     // empty cells that gifts leave alone
constexpr int DragFrames = 25;   // as long as a person takes
constexpr double BarTime = 0.3;  // seconds until the bar has its buttons

MergeManager& Board() { return MergeManager::Instance(); }
Vec2 PlaceOfCell(int cell) { return Hand::PlaceOf(*MergeBoard::Instance()->Tile(cell)); }

std::vector<TaskItemConfig> Orders() {
  const TaskSource* source = TaskSource::Current();
  return source ? source->current() : std::vector<TaskItemConfig>();
}

// The first order in the list that the board can satisfy wins; the daily task is asked only when
// there is none.
std::optional<int> ReadyOrder() {
  for (const TaskItemConfig& order : Orders()) {
    if (Board().IsEnoughCount(order.Demands)) return order.taskId;
  }
  return MergeDailyTaskManager::Instance().IsCanCompleteTask() ? std::optional(DailyOrder) : std::nullopt;
}

// By item: how many more there are than the orders ask for.
std::map<int, int> Surplus() {
  // An item that is asked for but not on the board starts from 0 and so gets a negative entry,
  // which Produce looks for. With 3 there and two orders for 2 each, the result is -1.
  std::map<int, int> surplus = Board().GetMergeItemCounts();
  for (const TaskItemConfig& order : Orders()) {
    for (const auto [id, count] : order.Demands) surplus[id] -= count;
  }
  return surplus;
}

bool LeadsToOrder(const MergeCell& cell) {
  return std::ranges::any_of(Orders(), [&](const TaskItemConfig& order) {
    return std::ranges::any_of(order.Demands,
                               [&](const ItemData& demand) { return OrderRules::IsSameLine(demand.id, cell.Id()); });
  });
}

// The first tap only selects. An offer that lies over the cell is sent away by a touch beside it.
Routine TapCell(int cell) {
  // Only a popup in front counts as a cover. The search goes down through the indices, so with 12
  // and 11 covered the tap lands on 10; it ends at cell 0, covered or not.
  const auto uncovered = [](int index) {
    const auto hits = Pointer::HitsAt(PlaceOfCell(index));
    return hits.empty() || !hits.front()->Object().Under(MergeBoard::Instance()->Find("Popups").Get());
  };
  while (!uncovered(cell) && cell > 0) --cell;
  co_await Hand::Tap(PlaceOfCell(cell));
}

Routine UseBar(int cell, const char* button) {
  // A cell that is selected already must not be tapped again, for only the first tap is without
  // further effect.
  if (MergeBoard::Instance()->SelectIndex() != cell) co_await TapCell(cell);
  co_await RealSeconds{BarTime};
  co_await Hand::Touch(Hand::PartOf(UINameConst::MergeMain, Format("Root/TaskBtn/{0}", button)));
}

template <class Which>
Move TapFirst(Which which) {
  const int cell = Board().FindCell(which);
  return cell == NoCell ? Move() : TapCell(cell);
}

Move OpenOrder() {
  const auto order = ReadyOrder();
  const auto hint = order ? MergeTaskTipsController::Instance()->HintOf(*order) : nullptr;
  return hint ? Hand::Touch(&hint->Object()) : Move();
}

Move Merge() {
  std::map<int, int> surplus = Surplus();
  const std::vector<MergeCell> cells = Board().Cells();
  // Locked targets come first and need one to spare, others need two, because an open pair is used
  // up by the merge. With 3 there and 2 asked for, one is spare, so only a locked target will do.
  for (const bool webbed : {true, false}) {
    for (const MergeCell& to : cells) {
      if (to.Is(MergeItemStatus::locked) != webbed || surplus[to.Id()] < (webbed ? 1 : 2)) continue;
      for (const MergeCell& from : cells) {
        if (from.Id() == to.Id() && Board().moves.Judge(from.index, to.index) == MergeMoves::Drop::Merge)
          return Hand::Drag(PlaceOfCell(from.index), PlaceOfCell(to.index), DragFrames);
      }
    }
  }
  return {};
}

// Cleans and paints.
Move Deliver() {
  std::map<int, int> surplus = Surplus();
  for (const MergeCell& to : Board().Cells()) {
    for (const MergeCell& from : Board().Cells()) {
      // Both things must be spare, so that nothing an order waits for is drawn into it.
      if (surplus[from.Id()] > 0 && surplus[to.Id()] > 0 &&
          Board().moves.Judge(from.index, to.index) == MergeMoves::Drop::Deliver)
        return Hand::Drag(PlaceOfCell(from.index), PlaceOfCell(to.index), DragFrames);
    }
  }
  return {};
}

Move UseUp() {
  // Time skips are kept until a producer gains by them; other usable things go at once.
  const bool waits = Board().producers.GainsByTime();
  return TapFirst([waits](const MergeCell& cell) {
    return Board().actions.CanUse(cell.index) && (waits || cell.Type() != MergeItemType::timeSkip);
  });
}

bool CanGive(const MergeCell& cell) {
  return cell.Is(MergeItemStatus::open) && Rows::IsCanProductItem(cell.row) && !Rows::IsTimeProductItem(cell.row) &&
         Board().producers.IsReady(cell.index) && Board().GetEmptBoardItemCount() > 0 &&
         Rows::GetEnergyCost(cell.row) <= HotelEnergyModel::Instance().EnergyNumber();
}

Move EmptyChest() {
  // What comes out doesn't matter here, unlike in Produce.
  return TapFirst([](const MergeCell& cell) { return Rows::IsOneDeathProductItem(cell.row) && CanGive(cell); });
}

Move StartChest() {
  const int chest = Board().FindCell([](const MergeCell& cell) {
    return cell.Is(MergeItemStatus::time) && Rows::GetActiveCostType(cell.row) == ActiveCostType::time_inactive;
  });
  // No second box is started while one is open. The button is needed because a first tap only
  // selects.
  return chest == NoCell || Board().producers.IsHaveOpenBox() ? Move() : UseBar(chest, "TimeBtn");
}

Move TakeGift(int room) {
  // In passing, a gift is taken with 4 cells empty; with 3 it waits until Produce has found
  // nothing.
  if (Board().rewards.GetRewardCount() == 0 || Board().GetEmptBoardItemCount() < room) return {};
  return Hand::Touch(Hand::PartOf(UINameConst::MergeMain, "Root/Tray/RewardBtn"));
}
Move TakeGiftInPassing() { return TakeGift(ElbowRoom); }
Move TakeGiftInNeed() { return TakeGift(1); }  // it may hold what an order waits for

Move Produce() {
  // Goes through the lacking items by ascending id. If nothing ready leads to the first, the next
  // gets its turn.
  for (const auto& [lacking, surplus] : Surplus()) {
    if (surplus >= 0) continue;
    const auto leadsThere = [id = lacking](int output) { return OrderRules::IsSameLine(output, id); };
    Move move = TapFirst(
        [&](const MergeCell& cell) { return CanGive(cell) && std::ranges::any_of(cell.row->Output, leadsThere); });
    if (move) return move;
  }
  // On an event's board it costs nothing, and what is wanted may be made of other things.
  return Board().boardType() == BoardType::defaultBoard ? Move() : TapFirst(CanGive);
}

// The least thing that no order leads to; producers and their parts stay.
Move MakeRoom() {
  if (Board().GetEmptBoardItemCount() > 0) return {};
  // Tuples compare from left to right, and false comes before true. A level 3 thing that no order
  // leads to is sold before a level 1 thing that one does. Those with Re_line at 0 or below are
  // only ranked last, so one goes if nothing else can be sold.
  const auto worth = [](const MergeCell& cell) {
    return std::tuple(cell.row->Re_line <= 0, LeadsToOrder(cell), cell.row->Level);
  };
  std::vector<MergeCell> cells = Board().Cells();
  std::erase_if(cells, [](const MergeCell& cell) { return !Board().actions.IsCanSold(cell.index); });
  return cells.empty() ? Move() : UseBar(std::ranges::min(cells, {}, worth).index, "LeftBtn");
}

}  // namespace

std::optional<Routine> NextMove() {
  // The order is the strategy: what finishes or clears something comes before Produce, which fills
  // cells and may cost energy, and selling is the last resort.
  for (const auto consider : {OpenOrder, Deliver, Merge, UseUp, EmptyChest, StartChest, TakeGiftInPassing, Produce,
                              TakeGiftInNeed, MakeRoom}) {
    if (Move move = consider()) return move;
  }
  return {};
}

Routine FillAnOrder() {
  const auto order = ReadyOrder();
  // Closing the window when nothing is ready leads back to the board.
  if (!order) return Hand::Touch(Hand::PartOf(OrdersWindow, "Root/CloseBtn"));
  const std::string card = *order == DailyOrder ? "MergeDailyTask" : Format("Task{0}", *order);
  return Hand::Touch(Hand::PartOf(OrdersWindow, Format("Root/Strip/Content/{0}/ContentGroup/Button", card)));
}

}  // namespace larkmoor::BoardPlayer
