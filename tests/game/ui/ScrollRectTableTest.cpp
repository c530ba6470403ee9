/*
 * Tests that a table of up to 1000 entries makes cells only for the visible part and reuses them
 * while scrolling. The same steps run for a vertical and a horizontal table. A set of shown
 * indices, kept up to date by the table's render and release events, is compared with what a view
 * of 200 units can hold.
 */
#include "game/ui/ScrollRectTable.h"

#include <doctest/doctest.h>

#include <set>

#include "engine/assets/Template.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

void MakeTemplate(const std::string& path, std::string_view text) {
  std::string problem;
  Assets::Put(path, std::make_shared<const Template>(path, *TemplateText::Parse(text, problem)));
}

}  // namespace

TEST_CASE("a table has cells only for what is seen, each in its place") {
  struct Case {
    const char* scroll;
    Vec2 cell, inFirst;  // the third cell's middle, counted from the content's upper left corner
  };
  // A cell of 50 and a gap of 10 make a step of 60, so the third cell's middle lies at 2 * 60 + 25
  // = 145 along the scroll direction and at half of 200 across it.
  for (const auto& [scroll, cell, third] : {Case{"vertical", {200, 50}, {100, 145}},  //
                                            Case{"horizontal vertical=no", {50, 200}, {145, 100}}}) {
    CAPTURE(scroll);
    Program program;
    MakeTemplate("TestCell", "TestCell size=" + std::to_string(int(cell.x)) + "," + std::to_string(int(cell.y)));
    MakeTemplate("TestTable", std::string("TestTable size=200,200 | ScrollView ") + scroll +
                                  " | ScrollRectTable cell=TestCell spacing=10,10\n  Content fill\n");
    const auto object = Build("TestTable", program.app.screen.CreateRoot("root").Get());
    object->Find("Content")->SetAnchors({0, 1}, {0, 1});
    object->Find("Content")->SetPivot({0, 1});
    object->Find("Content")->SetPosition({});
    object->Find("Content")->SetSize({200, 200});
    const auto table = object->Get<ScrollRectTable>();
    std::set<int> shown;
    std::set<SceneObject*> cells;
    table->onRender.Add([&](int index, const Ref<SceneObject>& made) {
      // An index may be rendered again only after its release, and released only while shown;
      // otherwise the insert or the erase fails its check.
      CHECK(shown.insert(index).second);
      cells.insert(made.Get());
    });
    table->onRelease.Add([&](int index, const Ref<SceneObject>&) { CHECK(shown.erase(index)); });

    table->SetData(1000);
    CHECK(shown == std::set{0, 1, 2, 3});
    const Vec2 at = table->CellAt(2)->LocalPosition();
    CHECK(at.x == doctest::Approx(third.x));
    // The content hangs from its upper left corner with y pointing up, so places further down are
    // negative.
    CHECK(-at.y == doctest::Approx(third.y));

    table->SetIndex(500.5f);
    CHECK(table->Index() == doctest::Approx(500.5f));
    // The view starts at 500.5 * 60 = 30030 and ends at 30230, which is inside cell 503, as that
    // begins at 30180.
    CHECK(shown == std::set{500, 501, 502, 503});
    for (float index = 0; index < 999; index += 0.7f) table->SetIndex(index);
    CHECK(*shown.rbegin() == 999);
    // Counts the different objects rendered during the whole sweep, so it would grow if cells were
    // made anew instead of reused.
    CHECK(cells.size() <= 5);

    table->SetData(3);
    CHECK(shown == std::set{0, 1, 2});
    table->SetData(0);
    CHECK(shown.empty());
  }
}
