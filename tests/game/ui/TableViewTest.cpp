/*
 * Tests the table view and the helpers that sit on it: value lists, navigation, edges with a
 * pinned row, pages and the arc. The fixture puts the templates into Assets and builds one table,
 * on which the cases set callbacks before they call ReloadData, so that the first cells are
 * rendered with them. Most checks compare a cell's height in the view with what the row sizes
 * give.
 */
#include "game/ui/lists/TableView.h"

#include <doctest/doctest.h>

#include <numeric>

#include "engine/assets/Template.h"
#include "game/ui/lists/ScrollRectNavigation.h"
#include "game/ui/lists/TableExtras.h"
#include "game/ui/lists/UIList.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

// A view of 300 units for rows of 50, and headings of 100.
struct Ranking : Program {
  Ref<TableView> table;
  Ranking() {
    std::string problem;
    for (const std::string text :
         {"Row size=200,50", "Heading size=200,100",
          "Hand size=400,200 | Blocker | ScrollView horizontal vertical=no | TableView cell=Row | "
          "TablePages | TableArc\n  Viewport fill\n    Content anchor=tall-left pivot=0,0.5",
          "Ranking = RankTable cell=Row spacing=0,0 size=200,300 | ScrollRectNavigation"}) {
      // A text's first word serves as both the template's name and its path.
      const std::string name = text.substr(0, text.find(' '));
      Assets::Put(name, std::make_shared<const Template>(name, *TemplateText::Parse(text, problem)));
    }
    table = Build("Ranking", app.screen.CreateRoot("root").Get())->Get<TableView>();
  }
  // Measured from the table's middle with up as positive, so a centred row gives 0 and the topmost
  // of a full view 150 - 25 = 125.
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
  // A small load comes first, so the large one has to replace cells that are already in use.
  table->ReloadData(5);
  table->ReloadData(1000);
  for (int index = 0; index < 1000; ++index) table->CenterOn(index);
  CHECK(table->ShownIndices().back() == 999);
  // Rows of 50 fill the 300 units with six cells, or seven when the outer ones are cut, which
  // leaves room for one spare.
  CHECK(table->Find("Viewport/Content")->ChildCount() <= 8);

  table->CenterOn(500);
  CHECK(std::abs(HeightOf(500)) < 0.1f);
  // Half a heading and half a row lie between the two middles: 50 + 25 = 75, downwards.
  CHECK(HeightOf(501) == doctest::Approx(-75).epsilon(0.01));
}

TEST_CASE_FIXTURE(Ranking, "a row overtakes others while the table view can't be scrolled") {
  std::vector<int> players(100);
  std::iota(players.begin(), players.end(), 0);
  table->onRender.Add([&](int index, const Ref<SceneObject>& cell) { cell->SetName(std::to_string(players[index])); });
  table->ReloadData(100);
  table->CenterOn(60);
  // Takes player 60 out and puts him at 40, moving 40 to 59 down by one. The data must have its
  // new order before the move, since the cells read it by index when rendered.
  std::rotate(&players[40], &players[60], &players[61]);
  int arrived = 0;
  table->MoveCellToTargetIndex(60, 40, [&] { ++arrived; });
  Run(2);
  // The move takes between 2 and 2.4 seconds, and scrolling stays off until it calls back.
  CHECK(!table->ScrollEnable());
  CHECK(arrived == 0);
  Run(0.4f);
  CHECK(arrived == 1);
  CHECK(table->ScrollEnable());
  CHECK(table->CellAt(40)->Name() == "60");
  CHECK(std::abs(HeightOf(40)) < 0.1f);
  // A cell that the move had borrowed and not given back would still be active here.
  CHECK(table->Find("Viewport/Content")->ActiveChildCount() == int(table->ShownIndices().size()));
}

TEST_CASE_FIXTURE(Ranking, "a list of values shows its selection, and navigation centres a row where it can") {
  UIList<std::string> list(table, [](SceneObject& cell, const std::string& name, bool selected) {
    cell.SetName(selected ? name + "!" : name);
  });
  list.SetDatas({"Ann", "Bob"});
  list.Select(0);
  // Only one entry is selected at a time, so Ann has to be drawn again without her mark.
  list.Select(1);
  CHECK(table->CellAt(0)->Name() + table->CellAt(1)->Name() == "AnnBob!");
  table->Get<ScrollRectNavigation>()->FocusOnItem(*table->CellAt(1));  // all of it is seen
  // Two rows take 100 of the 300 units, so there is nothing to scroll and the first stays at the
  // top.
  CHECK(HeightOf(0) == doctest::Approx(125));

  list.AddDataRange(std::vector<std::string>(20, "Eve"));
  table->Get<ScrollRectNavigation>()->FocusOnItem(*table->CellAt(5));
  // With 22 rows the middle of row 5 lies 275 below the start, more than half a view, so it can be
  // centred. It is, although it was in sight already.
  CHECK(std::abs(HeightOf(5)) < 0.1f);
  list.ClearDatas();
  CHECK(!list.GetSelectedData());
}

TEST_CASE_FIXTURE(Ranking, "a pinned row waits at the edge that it has left, and the edges say how much is seen") {
  const auto edges = table->Object().Add<TableEdges>();
  TableEdges::Edge first, last;
  std::map<int, float> nearness;
  edges->onFading.Add([&](TableEdges::Edge top, TableEdges::Edge bottom) { first = top, last = bottom; });
  edges->onCellMove.Add([&](int index, const Ref<SceneObject>&, float near) { nearness[index] = near; });
  table->onRender.Add([](int index, const Ref<SceneObject>& cell) { cell->SetName(std::to_string(index)); });
  table->ReloadData(100);
  edges->Pin(50);
  const auto copyAt = [&](float index) {
    table->SetIndex(index);
    Run(0.1f);
    // 0 stands for a hidden copy. A shown one lies at an edge, at 125 or -125, so the two can't be
    // confused.
    return edges->Pinned()->Active() ? table->Object().WorldToLocal(edges->Pinned()->WorldPosition()).y : 0;
  };
  CHECK(edges->Pinned()->Name() == "50");
  // Rows 48 to 53 are in view and show row 50 itself, so no copy is needed.
  CHECK(copyAt(48) == 0);
  CHECK(copyAt(70) == doctest::Approx(125));
  CHECK(copyAt(10.2f) == doctest::Approx(-125));
  // At index 10.2 the view runs from 510 to 810. That leaves 40 of row 10's 50 units, or 0.8, and
  // 10 of row 16, or 0.2.
  CHECK(std::pair(first.index, last.index) == std::pair(10, 16));
  CHECK(first.shown == doctest::Approx(0.8).epsilon(0.01));
  CHECK(last.shown == doctest::Approx(0.2).epsilon(0.01));
  // Row 13 has its middle at 675 and the view at 660, so it is only 15 units off and its nearness
  // is close to 1.
  CHECK(nearness[13] == doctest::Approx(0.975).epsilon(0.001));
}

TEST_CASE_FIXTURE(Ranking, "a hand of cards lies on an arc, and a long drag turns it by one") {
  const auto hand = Build("Hand", table->Object().Parent())->Get<TableView>();
  hand->ReloadData(6);
  std::vector<int> pages;
  hand->Get<TablePages>()->onPageChanged.Add([&](int page) { pages.push_back(page); });
  // A drag of 40 is too short and reports no page. The three of 150 go to 1, to 2 and back to 1.
  for (const float way : {-40.f, -150.f, -150.f, 150.f}) {
    const Vec2 from = app.screen.ToCanvas(hand->Object());
    app.world.input.Press(from);
    for (int step = 1; step <= 10; ++step) {
      Run(0.05f);
      app.world.input.Move(from + Vec2{way * float(step) / 10, 0});
    }
    app.world.input.Release(from + Vec2{way, 0});
    Run(1);
  }
  CHECK(pages == std::vector{1, 2, 1});
  CHECK(hand->Index() == doctest::Approx(1).epsilon(0.01));
  // At index 1, cards 1 and 2 have their middles 100 units left and right of the view's. The
  // numbers fit a circle of radius 400: the sine of the angle is 100 / 400, and the drop is 400 -
  // 387.3 = 12.7.
  CHECK(hand->CellAt(1)->Rotation() == doctest::Approx(14.48).epsilon(0.01));
  CHECK(hand->CellAt(2)->LocalPosition().y == doctest::Approx(-12.7).epsilon(0.01));
}
