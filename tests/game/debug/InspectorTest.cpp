/*
 * Checks the tree behind the inspector, which makes rows from values, collections and scene
 * objects. Fold opens or closes a row and Write edits one, both by path. Seen holds the inspected
 * values and counts in changes how often an edit was reported.
 */
#include <doctest/doctest.h>

#include "engine/core/World.h"
#include "engine/ui/Image.h"
#include "game/debug/inspector/InspectorTree.h"
#include "game/sdk/storage/StorageMergeBoard.h"

using namespace larkmoor;

namespace {

using Part = InspectorTree::Row::Part;

struct Seen {
  World world;
  // One more than the 30 that fit a group, so index 30 gets a second group to itself.
  std::vector<int> numbers = std::vector<int>(31, 7);
  std::map<std::string, int> prices;
  StorageList<StorageMergeItem> things;
  Ref<SceneObject> sign = SceneObject::Create("Sign");
  int changes = 0;
  // Declared last, as its items refer to the members above.
  InspectorTree tree{[this] {
    const auto count = [this] { ++changes; };
    return InspectorItems{Inspected::Value("numbers", numbers, count), Inspected::Value("prices", prices, count),
                          Inspected::Object("sign", sign)};
  }};

  std::string Names() {  // and what they say
    std::string text;
    for (const auto& row : tree.Rows()) text += row.item.name + "=" + row.item.text + " ";
    return text;
  }
  bool Write(const std::string& path, const std::string& text, Part part = Part::Item) {
    return tree.Write(path, part, text);
  }
};

}  // namespace

TEST_CASE_FIXTURE(Seen, "long collections fall into groups, and a search narrows them") {
  tree.Fold("numbers");
  CHECK(Names() == "numbers=Count: 31 Size=31 Search= 0, ...= 30, ...= prices=Count: 0 sign=Sign ");
  tree.Fold("numbers[30~30]");
  CHECK(Names().find("30=7") != std::string::npos);
  // All values are 7, so 12 can only match an index; the match is shown without its group.
  Write("numbers", "12", Part::Search);
  CHECK(Names() == "numbers=Count: 31 Size=31 Search=12 12=7 prices=Count: 0 sign=Sign ");
}

TEST_CASE_FIXTURE(Seen, "an edit reaches the value by its path, tells its owner, and nonsense changes nothing") {
  numbers = {1, 2, 3};
  CHECK(Write("numbers.1", "20"));
  // Growing adds a zero at the end, and each of the two edits is reported once.
  CHECK(Write("numbers", "4", Part::Size));
  CHECK(numbers == std::vector{1, 20, 3, 0});
  CHECK(changes == 2);
  for (const char* nonsense : {"", "-", "2x"}) CHECK_FALSE(Write("numbers.1", nonsense));
  CHECK_FALSE(Write("numbers", "many", Part::Size));
  CHECK_FALSE(Write("prices.gone", "1"));
  CHECK(changes == 2);
  CHECK(numbers == std::vector{1, 20, 3, 0});
}

TEST_CASE_FIXTURE(Seen, "a list of records grows, and those that the game may hold stay where they are") {
  const StorageMergeItem* first = &things.Add();
  const auto of = [this](auto changed) { return Inspected::Value("things", things, changed); };
  // Growing must leave the first record at its address, as the game may hold a pointer to it.
  // Shrinking is refused and not reported.
  CHECK(of([this] { ++changes; }).resize("3"));
  CHECK_FALSE(of([this] { ++changes; }).resize("2"));
  CHECK(things.Count() == 3);
  CHECK(&things[0] == first);
  CHECK(changes == 1);
  // With no one to tell of a change, resize is left empty.
  CHECK_FALSE(of(nullptr).resize);
}

TEST_CASE_FIXTURE(Seen, "an object shows its components until it is destroyed") {
  const auto image = sign->Add<Image>();
  // A path can be written before its rows are opened.
  CHECK(Write("sign.Image.color", "#ff0000ff"));
  CHECK(image->color == Color{1, 0, 0, 1});
  tree.Fold("sign");
  tree.Fold("sign.Image");
  CHECK(Names().find("color=#ff0000ff") != std::string::npos);
  // sign still refers to the destroyed object, so its row stays but shows only a dash.
  sign->DestroyNow();
  CHECK(Names().ends_with("sign=- "));
}
