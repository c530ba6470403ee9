#include "game/flow/SceneFsm.h"

#include <doctest/doctest.h>

#include <cmath>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/SceneEvents.h"
#include "game/flow/BlurBackground.h"
#include "game/flow/CutSceneCtrl.h"
#include "game/ui/UIRoot.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

std::string told;

struct Probe : FsmState {
  explicit Probe(std::string name, bool fails = false) : name(std::move(name)), fails(fails) {}
  void Enter(const OpenArgs&) override {
    told += "+" + name + " ";
    if (fails) throw std::runtime_error("can't enter");
  }
  void Exit() override {
    told += "-" + name + " ";
    if (fails) throw std::runtime_error("can't leave");
  }
  std::string name;
  bool fails;
};

struct Hears : Component {
  void StartOpen(SceneType) { told += "open "; }
  void EffectEnd(SceneType) { told += "shown "; }
  void End(SceneType) { told += "end "; }
  void NeedCheck(SceneType) { told += "check "; }
};

struct ScenesProgram : Program {
  SceneFsm& scenes = SceneFsm::Instance();
  Log::Sink sink = Log::SetSink([](LogLevel, std::string_view) {});

  ScenesProgram() {
    scenes.SetState(SceneType::Home, std::make_unique<Probe>("Home"));
    scenes.SetState(SceneType::Merge, std::make_unique<Probe>("Merge"));
    scenes.SetState(SceneType::Chapter, std::make_unique<Probe>("Bad", true));
    const auto hears = SceneObject::Create("hears", &app.world.Persistent())->Add<Hears>().Get();
    auto& bus = EventDispatcher::Instance();
    bus.AddEventListener(Events::OnTransSceneEffectStartOpen, hears, &Hears::StartOpen);
    bus.AddEventListener(Events::OnTransSceneEffectEnd, hears, &Hears::EffectEnd);
    bus.AddEventListener(Events::OnTransSceneEnd, hears, &Hears::End);
    bus.AddEventListener(Events::OnNeedCheckTransSceneEnd, hears, &Hears::NeedCheck);
    scenes.ChangeScene(SceneType::Home);
    Run(0.5f);
    told.clear();
  }
  ~ScenesProgram() { Log::SetSink(sink); }

  static Callback<> Say(const char* what) {
    return [what] { told += std::string(what) + " "; };
  }
  // Nothing is left of any cover.
  bool Clear() {
    const auto& root = UIRoot::Instance().mRoot;
    const auto cover = root->Find("Loading");
    return !app.busy() && !(cover && cover->Active()) && !root->Find("Blur");
  }
};

}  // namespace

TEST_CASE("a plain change takes two frames, and tells when all has settled") {
  ScenesProgram game;
  game.scenes.ChangeScene(SceneType::Merge, {1});
  game.app.world.RunFrame();
  CHECK(game.scenes.GetCurrSceneType() == SceneType::Home);
  game.Run(0.2f);
  CHECK(game.scenes.GetPreSceneType() == SceneType::Home);
  game.scenes.ChangeScene(SceneType::Home, {true});
  game.scenes.ChangeScene(SceneType::Non);
  game.Run(0.2f);
  CHECK(told == "-Home +Merge end -Merge +Home check end end ");
  CHECK(game.scenes.GetCurrSceneType() == SceneType::Home);
}

TEST_CASE("every way into another scene reaches its end, whatever fails") {
  using Change = void (*)(SceneType, const Callback<>& onCover, const Callback<>& onEnd);
  struct Case {
    const char* name;
    SceneType type;
    Change change;
    const char* expected;
  };
  constexpr Change Cover = [](auto... how) { SceneFsm::Instance().ChangeSceneWithEffect(how...); };
  constexpr Change Blur = [](auto... how) { SceneFsm::Instance().ChangeSceneWithBlurEffect(how...); };
  const Case cases[] = {
      {"cover", SceneType::Merge, Cover, "onCover -Home +Merge open onEnd shown "},
      {"blur", SceneType::Merge, Blur, "onCover open -Home +Merge onEnd shown "},
      {"blur out", SceneType::Home, Blur, "onCover -Home +Home onEnd open shown "},  // nothing was blurred
      {"no such scene", SceneType::Non, Cover, "onCover open "},
      {"a failing one", SceneType::Chapter, Cover, "onCover -Home +Bad open onEnd shown "},
  };
  for (const bool pictures : {true, false}) {
    for (const Case& way : cases) {
      ScenesProgram game;
      if (!pictures) game.app.screen.SetRenderer(nullptr);
      way.change(way.type, game.Say("onCover"), game.Say("onEnd"));
      game.Run(4);
      if (pictures || way.change == Cover) CHECK_MESSAGE(told == way.expected, way.name);
      CHECK_FALSE(game.app.busy());
      // And on from there.
      told.clear();
      game.scenes.ChangeSceneWithBlurEffect(SceneType::Home, {}, game.Say("onEnd"));
      game.Run(4);
      CHECK_MESSAGE(told.find("onEnd") != told.npos, way.name);
      CHECK_MESSAGE(game.scenes.GetCurrSceneType() == SceneType::Home, way.name);
      CHECK_MESSAGE(game.Clear(), way.name);
    }
  }
}

TEST_CASE("the blurred picture goes with the board, also when a change follows that can't be") {
  ScenesProgram game;
  bool tapped = false;
  const auto lamp = SceneObject::Create("Lamp", UIRoot::Instance().mRoot);
  lamp->SetSize({100, 100});
  lamp->Add<Image>();
  lamp->Add<Button>()->onClick.Add([&] { tapped = true; });
  game.Tap(lamp);
  CHECK(std::exchange(tapped, false));
  game.scenes.ChangeSceneWithBlurEffect(SceneType::Merge);
  game.Run(1);
  CHECK_FALSE(game.Clear());
  game.Tap(lamp);
  CHECK_FALSE(tapped);
  game.scenes.ChangeScene(SceneType::Home);
  game.scenes.ChangeScene(SceneType::Non);
  game.Run(1);
  CHECK(game.Clear());
}

// Any three changes, each begun at any moment of the one before.
TEST_CASE("changes during changes: only those that arrive say so, the last one wins, and no cover stays") {
  ScenesProgram game;
  Random chance(7);
  for (int round = 0; round < 150; ++round) {
    game.app.world.clock.SetScale(round % 4 ? 1 : 0);  // paused levels are left, too
    int covered = 0, astray = 0, withEffect = 0;
    SceneType last = game.scenes.GetCurrSceneType();
    for (int i = 0; i < 3; ++i) {
      constexpr SceneType types[] = {SceneType::Home, SceneType::Merge, SceneType::Chapter, SceneType::Non};
      const SceneType type = types[chance.Int(0, 4)];
      if (type != SceneType::Non) last = type;
      const Callback<> onCover = [&] { ++covered; }, onEnd = [&, type] {
        astray += game.scenes.GetCurrSceneType() != type;
        throw std::runtime_error("a caller's mistake");
      };
      const auto way = chance.Int(0, 3);
      withEffect += way > 0;
      if (way == 0) game.scenes.ChangeScene(type);
      if (way == 1) game.scenes.ChangeSceneWithEffect(type, onCover, onEnd);
      if (way == 2) game.scenes.ChangeSceneWithBlurEffect(type, onCover, onEnd);
      if (chance.Chance(0.1f)) SceneObject::Destroy(UIRoot::Instance().mRoot->Find("Loading"));
      game.Run(2 * std::pow(chance.Float(), 4.f));  // mostly in a hurry
    }
    game.Run(4);
    REQUIRE(game.scenes.GetCurrSceneType() == last);
    REQUIRE(covered == withEffect);
    REQUIRE(astray == 0);
    REQUIRE_FALSE(game.app.busy());
    if (last != SceneType::Merge) REQUIRE(game.Clear());
  }
}
