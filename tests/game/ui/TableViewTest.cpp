#include "game/ui/lists/TableView.h"

#include <doctest/doctest.h>

#include <numeric>

#include "engine/assets/Template.h"
#include "game/ui/lists/ScrollRectNavigation.h"
#include "game/ui/lists/UIList.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

// A view of 300 units for rows of 50, and headings of 100.
struct Ranking : Program {
  Ref<TableView> table;
  Ranking() {
    std::string problem;
    for (const std::string text : {"Row size=200,50", "Heading size=200,100",
                                   "Ranking = RankTable cell=Row spacing=0,0 size=200,300 | ScrollRectNavigation"}) {
      const std::string name = text.substr(0, text.find(' '));
      Assets::Put(name, std::make_shared<const Template>(name, *TemplateText::Parse(text, problem)));
    }
    table = Build("Ranking", app.screen.CreateRoot("root").Get())->Get<TableView>();
  }
  float HeightOf(int index) const { return table->Object().WorldToLocal(table->CellAt(index)->WorldPosition()).y; }
};

}  // namespace

TEST_CASE_FIXTURE(Ranking, "a table view of 1000 rows of two kinds has a handful of cells, each of the right kind") {
  const auto isHeading = [](int index) { return index % 10 == 0; };
  table->sizeOfIndex = [&](int index) { return isHeading(index) ? 100.f : 50.f; };
  table->templateOfIndex = [&](int index) { return isHeading(index) ? "Heading" : "Row"; };
  table->onRender.Add([&](int index, const Ref<SceneObject>& cell) {
    REQUIRE(cell->Name() == (isHeading(index) ? "Heading" : "Row"));
  });
  table->ReloadData(5);
  table->ReloadData(1000);
  for (int index = 0; index < 1000; ++index) table->CenterOn(index);
  CHECK(table->ShownIndices().back() == 999);
  CHECK(table->Find("Viewport/Content")->ChildCount() <= 8);

  table->CenterOn(500);
  CHECK(std::abs(HeightOf(500)) < 0.1f);
  CHECK(HeightOf(501) == doctest::Approx(-75).epsilon(0.01));
}

TEST_CASE_FIXTURE(Ranking, "a row overtakes others while the table view can't be scrolled") {
  std::vector<int> players(100);
  std::iota(players.begin(), players.end(), 0);
  table->onRender.Add([&](int index, const Ref<SceneObject>& cell) { cell->SetName(std::to_string(players[index])); });
  table->ReloadData(100);
  table->CenterOn(60);
  std::rotate(&players[40], &players[60], &players[61]);
  int arrived = 0;
  table->MoveCellToTargetIndex(60, 40, [&] { ++arrived; });
  Run(2);
  CHECK(!table->ScrollEnable());
  CHECK(arrived == 0);
  Run(0.4f);
  CHECK(arrived == 1);
  CHECK(table->ScrollEnable());
  CHECK(table->CellAt(40)->Name() == "60");
  CHECK(std::abs(HeightOf(40)) < 0.1f);
  CHECK(table->Find("Viewport/Content")->ActiveChildCount() == int(table->ShownIndices().size()));
}

TEST_CASE_FIXTURE(Ranking, "a list of values shows its selection, and navigation centres a row where it can") {
  UIList<std::string> list(table, [](SceneObject& cell, const std::string& name, bool selected) {
    cell.SetName(selected ? name + "!" : name);
  });
  list.SetDatas({"Ann", "Bob"});
  list.Select(0);
  list.Select(1);
  CHECK(table->CellAt(0)->Name() + table->CellAt(1)->Name() == "AnnBob!");
  table->Get<ScrollRectNavigation>()->FocusOnItem(*table->CellAt(1));  // all of it is seen
  CHECK(HeightOf(0) == doctest::Approx(125));

  list.AddDataRange(std::vector<std::string>(20, "Eve"));
  table->Get<ScrollRectNavigation>()->FocusOnItem(*table->CellAt(5));
  CHECK(std::abs(HeightOf(5)) < 0.1f);
  list.ClearDatas();
  CHECK(!list.GetSelectedData());
}
