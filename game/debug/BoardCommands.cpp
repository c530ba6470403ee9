/*
 * Lets scripts fill, check and print the cells of the merge board. Put and Holds share Read, which
 * turns the words into a cell, an item and a state and throws if the state or cell is unknown.
 * Describe goes the other way, for Print and for the message when Holds fails.
 */
#include <sstream>

#include "engine/app/Script.h"
#include "game/core/Format.h"
#include "game/merge/board/MergeManager.h"

// For scripts. A state is box, locked, open, bubble or time; without one, open is meant.
//
//   cell 24 31203 locked     puts an item there; -1 empties the cell
//   holds 24 31203 locked    expects that
//   board                    prints all cells as they are seen

namespace larkmoor {
namespace {

// The order matters, as a position less one is cast to MergeItemStatus: box becomes -1, locked 0,
// open 1. Describe adds the one again.
constexpr std::string_view States[] = {"box", "locked", "open", "bubble", "time"};

struct Content {
  int index = NoCell, id = NoItem;
  MergeItemStatus state = MergeItemStatus::open;
};

Content Read(const std::string& text) {
  std::istringstream words(text);
  Content content;
  // Stays as it is when the line ends after the item, since a read at the end of the text leaves
  // the string alone.
  std::string state = "open";
  words >> content.index >> content.id >> state;
  const auto* named = std::find(std::begin(States), std::end(States), state);
  if (named == std::end(States)) throw std::runtime_error("there is no state " + state);
  if (MergeManager::Instance().Cell(content.index).index == NoCell) throw std::runtime_error("there is no such cell");
  content.state = MergeItemStatus(named - std::begin(States) - 1);
  return content;
}

std::string Describe(int index) {
  MergeManager& merge = MergeManager::Instance();
  if (!merge.Cell(index)) return "nothing";
  return Format("{0} {1}", merge.Cell(index).Id(), States[int(merge.GetMergeItemStatus(index)) + 1]);
}

void Put(const std::string& text) {
  const auto [index, id, state] = Read(text);
  MergeManager::Instance().SetNewBoardItem(index, id, state, RefreshItemSource::notDeal);
}

void Holds(const std::string& text) {
  const auto [index, id, state] = Read(text);
  const MergeCell cell = MergeManager::Instance().Cell(index);
  // An empty cell has no state to compare, so there the id alone decides.
  if (cell.Id() != id || (cell && !cell.Is(state))) throw std::runtime_error("it holds " + Describe(index));
}

void Print(const std::string&) {
  MergeManager& merge = MergeManager::Instance();
  // The highest row is printed first and row 0 last.
  for (int row = merge.GetBoardHeight() - 1; row >= 0; --row) {
    std::string line;
    for (int column = 0; column < merge.GetBoardWidth(); ++column) {
      line += Describe(row * merge.GetBoardWidth() + column);
      // Pads or cuts to the column's end: "31203 locked" has 12 characters and gets two blanks,
      // and the third column ends at 42.
      line.resize(size_t(column + 1) * 14, ' ');
    }
    Log::Info(line);
  }
}

const bool boardCommands = Script::Add("cell", Put) && Script::Add("holds", Holds) && Script::Add("board", Print);

}  // namespace
}  // namespace larkmoor
