/*
 * Tests how the window manager opens, stacks, hides and closes windows, and who hears of it. Probe
 * windows write each call they get into one shared string, so a check covers both the calls and
 * their order. The fixture supplies small templates under one-letter paths and can list the open
 * windows from back to front. Taps and keys go through the simulated input, and time must run for
 * the results of keys and of destruction to show up.
 */
#include "game/ui/UIManager.h"

#include <doctest/doctest.h>

#include <map>

#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/UIEvents.h"
#include "game/ui/Dialogs.h"
#include "game/ui/NoticeController.h"
#include "game/ui/UIMask.h"
#include "game/ui/UIWindow.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

// Global because the manager makes the probes itself and the tests can't hand them anything to
// write to. The fixture clears it for each case.
std::string told;

// Writes down its life.
struct ProbeController : UIWindow {
  void PrivateAwake() override { told += "awake "; }
  void OnInitWindowProperty(UIWindowProperty& property) override {
    told += "property ";
    // Asks for the dark mask behind the window, whose taps arrive in OnClickBgMask.
    property.bgMaskMode = UIWindowBgMaskMode::Black;
  }
  void AddEventListener() override { told += "listen "; }
  void OnOpenWindow(const OpenArgs& args) override { told += "open" + std::to_string(args.Get<int>(0)) + " "; }
  void OnReloadWindow() override { told += "reload "; }
  void OnCloseWindow(bool destroy) override { told += destroy ? "destroy " : "hide "; }
  void OnAndroidBackDown() override { told += "back "; }
  void OnClickBgMask() override { told += "mask "; }
  void OnDestroyWindow() override { told += "gone "; }
};
// A second class, for opening the same path under two classes.
struct OtherController : ProbeController {};

void MakeTemplate(const std::string& path, std::string_view text) {
  std::string problem;
  Assets::Put(path, std::make_shared<const Template>(path, *TemplateText::Parse(text, problem)));
}

struct Windows : Program {
  UIManager& manager = UIManager::Instance();
  Windows() {
    for (const char* path : {"A", "B", "C", "P", "Q"}) {
      // The inner canvas has an order of its own, given relative to the window: it has to stay 2
      // above the panel's depth wherever the window goes.
      MakeTemplate(path, "Probe fill\n  Root size=400,300 | Image | Canvas order=2 ownOrder\n");
    }
    MakeTemplate("Slow", "Slow = Window\n  Root\n    Yes fill | Image | Button\n");
    told.clear();
  }
  // Runs before the Program base is taken down and drops the templates, so they don't reach the
  // next test.
  ~Windows() { Assets::Unload(); }
  Ref<ProbeController> Open(const std::string& path, UIWindowType type = UIWindowType::PopupTip, int value = 0) {
    return manager.OpenWindow<ProbeController>(path, type, {value});
  }
  // What is open, from back to front.
  std::string Order() {
    // Sorted by depth, so reading the map from its start goes from back to front. Windows that are
    // closed or out of sight are left out.
    std::map<int, std::string> order;
    for (const char* path : {"A", "B", "C", "P", "Q"}) {
      if (const auto window = manager.GetOpenedWindowByPath(path)) order[window->PanelDepth()] = path;
    }
    std::string text;
    for (const auto& [depth, path] : order) text += path;
    return text;
  }
};

}  // namespace

TEST_CASE("a window's life, from its making to its end") {
  Windows game;
  const auto window = game.Open("A", UIWindowType::Normal, 7);
  CHECK(told == "awake property listen open7 ");
  told.clear();
  // The window's root covers 400 by 300 units around the middle, so this point lies on the mask.
  // The next tap, on the root, must tell nothing.
  game.Tap(Vec2{30, 30});
  game.Tap(Vec2{667, 375});  // on the window itself
  game.app.world.input.PressKey(Key::Escape);
  game.Run(0.1f);
  CHECK(told == "mask back ");
  told.clear();
  // Calls are counted: after two to block and one to release, input is still blocked until the
  // last release further down.
  UIMask::Enable(true);
  UIMask::Enable(true);
  UIMask::Enable(false);
  game.Tap(Vec2{30, 30});
  game.app.world.input.PressKey(Key::Escape);
  game.Run(0.1f);
  CHECK(told == "");
  UIMask::Enable(false);
  game.manager.CloseWindow("A", false);
  // The window is hidden already, so a second "hide" must not appear.
  game.manager.CloseWindow("A", false);
  CHECK_FALSE(game.manager.IsWindowOpen("A"));
  // A window closed without destroying is kept: the same object opens again and skips awake,
  // property and listen.
  CHECK(game.Open("A", UIWindowType::Normal, 8) == window);
  game.Open("P");
  game.manager.CloseWindow("P");
  game.manager.CloseWindow("A");
  game.Run(0.1f);
  // Closing P tells A, which is in front again, to reload. Both windows hear "destroy" as they are
  // closed, but "gone" comes only once frames run.
  CHECK(told == "hide open8 awake property listen open0 destroy reload destroy gone gone ");
  CHECK_FALSE(game.manager.GetUIWindow("A"));
}

TEST_CASE("while the screen is blocked, questions can be answered, and a reset ends it") {
  Windows game;
  int answers = 0;
  game.Open("A");
  UIMask::Enable(true);
  game.Open("B", UIWindowType::Normal);
  CommonUtils::OpenCommonConfirmWindow({.DescString = "Again?", .OKCallback = [&] { ++answers; }});
  game.Run(0.5f);
  // The dialog's button works though the mask is on; the tap on B's background further down
  // doesn't.
  game.Tap(game.manager.Focus()->Find("Root/MiddleGroup/ButtonGroup/YesButton"));
  game.Run(0.5f);
  CHECK(answers == 1);
  told.clear();
  game.Tap(Vec2{30, 30});
  CHECK(told == "");

  CommonUtils::OpenGlobalMask();
  // The global mask isn't counted: it is opened twice, and a single close ends it.
  CommonUtils::OpenGlobalMask();
  // Ends the counted block, so from here on only the global mask holds back the tap.
  UIMask::Enable(false);
  game.Tap(Vec2{30, 30});
  CHECK(told == "");
  CommonUtils::CloseGlobalMask();
  game.Run(1);
  game.Tap(Vec2{30, 30});
  CHECK(told == "mask ");

  UIMask::Enable(true);
  CommonUtils::CloseGlobalMask();  // leaves the others alone
  told.clear();
  game.Tap(Vec2{30, 30});
  CHECK(told == "");

  CommonUtils::OpenGlobalMask();
  // Both kinds of block are on at this point, and the reset has to lift them together.
  EventDispatcher::Instance().DispatchEventImmediately(Events::OnResetUI);
  game.Open("C");
  game.Run(1);
  told.clear();
  game.Tap(Vec2{30, 30});
  CHECK(told == "mask ");
}

TEST_CASE("a window that is out of sight keeps its place on the stack") {
  Windows game;
  const auto window = game.Open("A");
  window->HideUI();
  CHECK_FALSE(game.manager.IsWindowOpen("A"));
  game.Open("P");
  CHECK(game.Order() == "P");
  window->ShowUI();
  // A comes back below P, where it was, not on top as a newly opened window would.
  CHECK(game.Order() == "AP");
  window->HideUI();
  game.manager.CloseWindow("P");
  // Nobody called ShowUI: as the next one on the stack, A is shown when P closes.
  CHECK(game.Order() == "A");
  window->HideUI();
  // This takes the hidden window off the stack, so closing P no longer brings it back.
  game.manager.CloseWindow("A", false);
  game.Open("P");
  game.manager.CloseWindow("P");
  CHECK(game.Order() == "");
}

TEST_CASE("normal windows take turns, popups pile up") {
  // A capital opens a normal window, a small letter a popup of that name, - closes the next one.
  const std::map<std::string, std::string> cases = {
      {"AB", "B"},      // takes its place
      {"Ap-p", "A"},    //
      {"Apqp", "AP"},   // what lies on top of a reopened one goes
      {"ApC", "AC"},    // only the topmost goes
      {"Apq-p", "AQ"},  // from the middle
      {"ApA", "A"},     //
  };
  for (const auto& [steps, left] : cases) {
    Windows game;
    for (size_t i = 0; i < steps.size(); ++i) {
      const bool close = steps[i] == '-';
      // For a closing step this moves on from the dash to the letter after it: "Ap-p" opens A,
      // opens P, then closes P.
      const char name = steps[i += close];
      const std::string path(1, char(std::toupper(name)));
      if (close) {
        game.manager.CloseWindow(path);
      } else {
        game.Open(path, std::isupper(name) ? UIWindowType::Normal : UIWindowType::PopupTip);
      }
    }
    CHECK_MESSAGE(game.Order() == left, steps);
    // The order runs from back to front, so the last letter names the window that must have the
    // focus.
    CHECK_MESSAGE(game.manager.FocusPath() == std::string(1, left.back()), steps);
  }
}

TEST_CASE("all popups close at once, and what is fixed stays") {
  Windows game;
  game.Open("A");
  game.Open("B", UIWindowType::Fixed);
  for (const char* path : {"P", "Q"}) game.Open(path);
  game.manager.CloseAllOpenWindows();
  // Despite the name of the call, the normal window A goes as well; only the fixed one is left.
  CHECK(game.Order() == "B");
}

TEST_CASE("what is opened last lies on top of its layer, however long the game goes on") {
  Windows game;
  const auto fixed = game.Open("A", UIWindowType::Fixed);
  game.Open("B");
  for (int i = 0; i < 1000; ++i) {
    const char* path = i % 2 ? "B" : "C";
    // The remainder serves as the destroy flag: 0 only hides the window, 1 and 2 destroy it, so
    // both kept and new windows are reopened. The first round closes one that was not open yet.
    game.manager.CloseWindow(path, i % 3);
    const auto top = game.Open(path);
    REQUIRE(game.Order() == (i % 2 ? "ACB" : "ABC"));
    // Depths must be reused. If each opening just went higher, a long game would reach the next
    // layer.
    REQUIRE(top->PanelDepth() < int(UIWindowLayer::Effect));
    REQUIRE(top->Find<Canvas>("Root")->order == top->PanelDepth() + 2);
  }
  CHECK(fixed->PanelDepth() < int(UIWindowLayer::PopupTip));
}

TEST_CASE("on its way out, a window hears nothing more, and whoever opens it gets a fresh one") {
  Windows game;
  int taps = 0, closed = 0;
  const auto open = [&] {
    const auto window = game.manager.OpenWindow<ProbeController>("Slow");
    window->Find<Button>("Root/Yes")->onClick.Add([&, window] {
      ++taps;
      // Closes with an animation and calls back at its end, which leaves a stretch of time in
      // which the window is still there but closing.
      window->CloseWindowWithinUIMgrNew(true, true, [&] { ++closed; });
    });
    game.Run(1);
    return window;
  };
  const auto first = open();
  game.Tap(Vec2{667, 375});
  CHECK(first->IsClosing());
  // The focus is given up when the closing starts, not when it ends.
  CHECK_FALSE(game.manager.FocusPath() == "Slow");
  // Hits the button's place during the closing, and must not count as a second tap.
  game.Tap(Vec2{667, 375});
  CHECK(taps == 1);
  CHECK(closed == 0);
  const auto second = open();
  // By now the first window has finished and called back, and its Ref has turned false. The second
  // is another object with its own button listener.
  CHECK(closed == 1);
  CHECK_FALSE(first);
  CHECK(game.manager.FocusPath() == "Slow");
  game.Tap(Vec2{667, 375});
  game.Run(0.5f);
  CHECK(closed == 2);
  CHECK_FALSE(second);
}

TEST_CASE("whoever waits for a window hears of it exactly once, also if it closes early") {
  Windows game;
  int in = 0, out = 0;
  const auto open = [&] {
    game.manager.OpenWindowNew<NoticeController>(UIWindowType::PopupTip, true, [&] { ++in; });
    game.Run(0.1f);
    // The callback waits for the opening animation, which takes longer than 0.1 seconds.
    CHECK(in == 0);
  };
  const auto close = [&] { game.manager.CloseWindowNew<NoticeController>(true, true, [&] { ++out; }); };
  open();
  game.Run(0.5f);
  CHECK(in == 1);
  in = 0;
  close();
  // The closing is under way already, but this caller waits too, so both callbacks have to come.
  close();
  game.Run(0.5f);
  CHECK(out == 2);
  open();
  // Cuts the opening short after 0.1 seconds. Its callback must still come, once, while no closing
  // callback is added.
  game.manager.ClearAllWindows();
  game.Run(0.5f);
  CHECK(in == 1);
  CHECK(out == 2);
}

TEST_CASE("a path may serve several classes; what isn't there leaves nothing behind") {
  Windows game;
  const auto probe = game.manager.OpenWindow<ProbeController>("A");
  const auto other = game.manager.OpenWindow<OtherController>("A");
  CHECK(probe);
  CHECK(other);
  // Both windows stay alive under the one path, and a lookup without a class finds the one opened
  // last.
  CHECK(game.manager.GetUIWindow("A") == other);

  const auto sink = Log::SetSink([](LogLevel, std::string_view) {});
  // Counted before the failed openings, to show that they leave no half-made objects in the world.
  const size_t objects = game.app.world.ObjectCount();
  CHECK_FALSE(game.manager.OpenWindow("B"));  // no class is known for it
  CHECK_FALSE(game.manager.OpenWindow<ProbeController>("Nowhere"));
  CHECK_FALSE(game.manager.OpenWindow<ProbeController>("../secret"));
  CHECK(game.app.world.ObjectCount() == objects);
  Log::SetSink(sink);
}
