#include <doctest/doctest.h>

#include "engine/app/Trace.h"
#include "engine/ui/Slider.h"
#include "game/flow/SceneFsm.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIRoot.h"
#include "game/wallet/HotelDiamondModel.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

constexpr char Consent[] = "PrivacyPolicy/PrivacyPolicy", NoticeWindow[] = "VexloUI/Common/Notice";

struct Visit : Program {
  std::string scenes;
  Callback<std::string_view, std::string_view> listener = [this](std::string_view kind, std::string_view what) {
    if (kind == "scene") scenes += std::string(what) + " ";
  };
  Visit() : Program({.headless = true, .askConsent = true, .now = 0}) {
    Trace::Told().Add(listener);
    EnterGame();
  }
  ~Visit() {
    Trace::Told().Remove(listener);
    StorageManager::Instance().SaveToLocalAndWait();
  }
  // Lets the game go on until it is in this scene.
  bool Reaches(SceneType scene) {
    for (int i = 0; i < 600 && SceneFsm::Instance().GetCurrSceneType() != scene; ++i) Run(1 / 60.f);
    return SceneFsm::Instance().GetCurrSceneType() == scene;
  }
  float Bar() { return UIRoot::Instance().mUILoading->Find<Slider>("Slider")->value; }
};

}  // namespace

TEST_CASE("the first visit asks for consent, the second one knows the player") {
  {
    Visit first;
    first.Run(5);
    REQUIRE(UIManager::Instance().IsWindowOpen(Consent));
    UIManager::Instance().ClearAllWindows();  // no way round it
    first.Run(5);
    CHECK(first.scenes == "Loading ");
    first.Tap(UIManager::Instance().Find(Consent)->Find("Root/Answers/AgreeButton"));
    REQUIRE(first.Reaches(SceneType::Home));
    CHECK(first.scenes == "Loading Login Loading Home ");
    first.Run(1);
    CHECK_FALSE(UIRoot::Instance().mUILoading->Active());
    CHECK(HotelDiamondModel::Instance().DiamondNumber() > 0);
    HotelDiamondModel::Instance().SetDiamondNumber(7);
  }
  Visit second;
  REQUIRE(second.Reaches(SceneType::Home));
  CHECK(second.scenes == "Loading Login Loading Home ");
  CHECK(HotelDiamondModel::Instance().DiamondNumber() == 7);
}

TEST_CASE("the bar goes once from left to right, and on the way home the back key asks before it leaves") {
  Visit visit;
  float before = 0;
  const auto wait = [&](float until) {
    while (before < until) {
      visit.Run(1 / 60.f);
      REQUIRE(visit.Bar() >= before);
      before = visit.Bar();
    }
  };
  const auto asksAfterBack = [&] {
    visit.app.world.input.PressKey(Key::Escape);
    visit.Run(0.05f);
    return UIManager::Instance().IsWindowOpen(NoticeWindow);
  };
  wait(0.4f);
  CHECK_FALSE(asksAfterBack());
  wait(0.76f);
  CHECK(asksAfterBack());
  visit.app.world.input.PressKey(Key::Escape);
  visit.Run(0.4f);
  CHECK_FALSE(UIManager::Instance().IsWindowOpen(NoticeWindow));
  REQUIRE(visit.Reaches(SceneType::Home));
  CHECK(visit.Bar() == 1);
}

TEST_CASE("a new login may be asked for at any moment of the way home") {
  Visit visit;
  REQUIRE(visit.Reaches(SceneType::Home));
  visit.Run(1);
  SceneFsm& scenes = SceneFsm::Instance();
  for (int frames = 0; frames < 40; ++frames) {
    CAPTURE(frames);
    scenes.ChangeScene(SceneType::Loading, {SceneType::Home});
    for (int i = 0; i < frames; ++i) visit.Run(1 / 60.f);
    scenes.ChangeScene(SceneType::Loading, {SceneType::Login});
    visit.scenes.clear();
    for (int i = 0; i < 200; ++i) {
      visit.Run(1 / 60.f);
      const bool home = visit.app.world.scenes.Name() == "DecorationStart";
      REQUIRE((home || UIRoot::Instance().mUILoading->Active()));  // there is always something to see
    }
    REQUIRE(visit.scenes.ends_with("Loading Login Loading Home "));
    REQUIRE_FALSE(UIRoot::Instance().mUILoading->Active());
  }
}
