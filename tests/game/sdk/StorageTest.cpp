#include <doctest/doctest.h>

#include "engine/types/Json.h"
#include "game/sdk/storage/StorageDictionary.h"
#include "game/sdk/storage/StorageList.h"

using namespace larkmoor;

namespace {

struct Cell : StorageBase {
  SAVE_RECORD(Cell)
  FIELD(id, Saved<int>);
};
struct Board : StorageBase {
  SAVE_RECORD(Board)
  FIELD(width, Saved<int>) = 7;
  FIELD(name, Saved<std::string, Force::Local>);
  FIELD(first, Cell);
  FIELD(cells, StorageList<Cell>);
  FIELD(claimed, StorageList<int, Force::Local>);
  FIELD(items, StorageDictionary<int, int>);
  FIELD(bags, StorageDictionary<std::string, Cell, Force::Upload>);
};

// What a change has asked for: how often it counted, and whether the save hurries.
std::string Asked(const std::function<void()>& change) {
  const uint64_t before = StorageChanges::localVersion;
  StorageChanges::syncForce = StorageChanges::syncForceRemote = false;
  change();
  return std::to_string(StorageChanges::localVersion - before) + (StorageChanges::syncForce ? " local" : "") +
         (StorageChanges::syncForceRemote ? " upload" : "");
}

}  // namespace

TEST_CASE("what changes the save game counts, and only that") {
  Board board;
  const struct {
    const char* asked;
    std::function<void()> change;
  } cases[] = {
      {"1", [&] { board.width = 8; }},
      {"0", [&] { board.width = 8; }},
      {"1", [&] { board.width += 2; }},
      {"1 local", [&] { board.name = "main"; }},
      {"0", [&] { board.name = "main"; }},
      {"2", [&] { board.cells.Add().id = 3; }},
      {"1 local", [&] { board.claimed.Add(5); }},
      {"0", [&] { board.claimed.Set(0, 5); }},
      {"1", [&] { board.items.Set(1, 1); }},
      {"0", [&] { board.items.Set(1, 1); }},
      {"1 local upload", [&] { board.bags.GetOrAdd("vip"); }},
      {"0", [&] { board.bags.GetOrAdd("vip"); }},
      {"0", [&] { CHECK_THROWS(board.bags.Set("vip", nullptr)); }},
      {"0", [&] { CHECK(FromJson(board, R"({"width":9,"cells":[{"id":1},{}],"items":{"5":6}})")); }},
      {"0", [&] { CHECK(board.items.Get(1, -1) == -1); }},
      {"0", [&] { CHECK_THROWS(board.claimed[1]); }},
      {"0", [&] { CHECK_THROWS(board.claimed.RemoveAt(1)); }},
  };
  for (const auto& [asked, change] : cases) {
    CAPTURE(&asked - &cases[0].asked);
    CHECK(Asked(change) == asked);
  }
  CHECK(ToJson(board) ==
        R"({"width":9,"name":"main","first":{"id":0},"cells":[{"id":1},{"id":0}],"claimed":[5],"items":{"5":6},)"
        R"("bags":{"vip":{"id":0}}})");
}

TEST_CASE("records keep their places while others come and go, and references to removed ones say so") {
  Board board;
  Cell& kept = board.cells.Add();
  for (int i = 1; i < 100; ++i) board.cells.Add().id = i;
  CHECK(&board.cells[0] == &kept);

  const Ref<Cell> moved = &board.cells[50];
  board.bags.Set("vip", board.cells.Take(50));
  CHECK(moved->id == 50);
  CHECK(board.bags.Find("vip") == moved.Get());
  board.bags.Remove("vip");
  CHECK_FALSE(moved);

  board.cells.Sort([](const Cell& a, const Cell& b) { return a.id > b.id; });
  CHECK(&board.cells[98] == &kept);
  CHECK(board.cells.RemoveAll([](const Cell& cell) { return cell.id % 2 == 1; }) == 50);
  for (Cell& cell : board.cells) board.cells.Remove(cell);  // every second one
  CHECK(board.cells.Count() == 24);
}

TEST_CASE("a map keeps its order; a new key takes the place that was freed last") {
  StorageDictionary<int, int> map;
  const auto keys = [&] {
    std::string text;
    for (auto [key, value] : map) text += std::to_string(key) + " ";
    return text;
  };
  for (int key : {5, 3, 9, 1}) map.Set(key, 0);
  CHECK(keys() == "5 3 9 1 ");
  map.Remove(3);
  map.Remove(5);
  CHECK(keys() == "9 1 ");
  for (int key : {7, 2, 4}) map.Set(key, 0);
  CHECK(keys() == "7 2 9 1 4 ");
  for (auto [key, value] : map) {
    if (key != 9) map.Remove(key);
  }
  CHECK(keys() == "9 ");
  CHECK(map.Count() == 1);
}

TEST_CASE("clearing a record empties it in place") {
  Board board;
  Cell& first = board.first;
  first.id = 4;
  board.name = "main";
  board.cells.Add();
  board.bags.GetOrAdd("vip");
  CHECK(Asked([&] { board.Clear(); }) == "7 local");
  CHECK(first.id == 0);
  CHECK(ToJson(board) == R"({"width":0,"name":"","first":{"id":0},"cells":[],"claimed":[],"items":{},"bags":{}})");
}
