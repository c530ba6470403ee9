/*
 * Tests a strip of cards that snaps one of them to the middle, using a small controller on
 * templates made in the test. The controller names its scroll view and card template when it
 * wakes; Show then sets the number of cards and has the base class build or refresh them. The
 * cards' scales tell which one is in the middle.
 */
#include "game/ui/BaseSnapScrollView.h"

#include <doctest/doctest.h>

#include "engine/assets/Template.h"
#include "game/ui/UIManager.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

struct StripController : BaseSnapScrollView {
  using BaseSnapScrollView::itemLists;
  void OnPrivateAwake() override {
    scrollRect = GetItem<ScrollView>("Strip");
    itemPath = "StripCard";
  }
  void OnClickBgMask() override { ++tapsBeside; }
  int tapsBeside = 0;
  void Show(int count) {
    totalCount = count;
    RefreshOrInitData();
  }
  float Largest() const {  // its number
    // Of equally large cards the first one wins.
    size_t best = 0;
    for (size_t i = 0; i < itemLists.size(); ++i) {
      if (itemLists[i]->Scale().x > itemLists[best]->Scale().x) best = i;
    }
    return float(best);
  }
};

void MakeTemplate(const std::string& path, std::string_view text) {
  std::string problem;
  Assets::Put(path, std::make_shared<const Template>(path, *TemplateText::Parse(text, problem)));
}

}  // namespace

TEST_CASE("every card of a strip can come to the middle, where it is the largest") {
  Program program;
  MakeTemplate("StripCard", "StripCard size=200,150 | Image");
  MakeTemplate(
      "Strip",
      "Strip fill\n  Strip size=600,200 | Blocker | ScrollView horizontal vertical=no\n    Content anchor=tall-left "
      "pivot=0,0.5 | HorizontalLayout spacing=20 align=Left | SizeFitter width\n");
  const auto strip = UIManager::Instance().OpenWindow<StripController>("Strip");
  strip->Show(5);
  CHECK(strip->Largest() == 0);
  for (int index : {4, 2, 0, 3}) {
    strip->MoveToIndex(index);
    CHECK(strip->Largest() == index);
    CHECK(strip->GetSceneObjectByIndex(index)->Scale().x == doctest::Approx(1).epsilon(0.01));
  }

  program.Tap(strip->GetSceneObjectByIndex(2));
  program.Run(0.5);
  CHECK(strip->Largest() == 2);
  CHECK(strip->tapsBeside == 0);
  // The strip is 200 high and a card 150, so around a middle of 375 a card ends at 450 and the
  // strip at 475: 460 hits the strip, but no card.
  program.Tap(Vec2{400, 460});
  CHECK(strip->tapsBeside == 1);

  strip->Show(2);
  CHECK(strip->itemLists.size() == 2);
  // Only cards 0 and 1 are left, so this index is past the end and must do no harm to them.
  strip->MoveToIndex(7);
  const auto first = strip->GetSceneObjectByIndex(0);
  strip->Show(5);
  CHECK(strip->GetSceneObjectByIndex(0) == first);
  CHECK(strip->itemLists.size() == 5);
}
