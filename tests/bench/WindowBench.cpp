#include <algorithm>
#include <chrono>

#include "engine/animation/Animator.h"
#include "game/ui/ScrollRectTable.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIRoot.h"
#include "game/ui/UIWindow.h"
#include "game/ui/WindowClass.h"
#include "tests/bench/Bench.h"
#include "tests/bench/FinishedHome.h"

using namespace larkmoor;

namespace {

constexpr char Window[] = "Gallery";  // shows everything that windows are made of

double Milliseconds(const std::function<void()>& run) {
  const auto start = std::chrono::steady_clock::now();
  run();
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

// What the player waits for is listing all of the window for drawing; the first picture of it is a measure of its own,
// since it depends on the graphics card. Half of all openings are faster.
enum class Part { Listed, Drawn };
double OpenWindow(bool again, Part part) {
  Program program;
  UIManager& windows = UIManager::Instance();
  UIRoot::Instance().KeepPictures();  // as the loading screen does
  if (part == Part::Listed) program.app.screen.SetRenderer(nullptr, false);
  const auto show = [&] {
    program.app.screen.Show();
    if (part == Part::Drawn) glFinish();
  };
  constexpr int runs = 61;
  std::vector<double> times;
  for (int i = 0; i < runs; ++i) {
    const double opened = Milliseconds([&] {
      windows.OpenWindow(Window)->Get<Animator>()->Advance(1);
      program.app.world.RunFrame();
    });
    const double shown = Milliseconds(show);
    times.push_back(part == Part::Listed ? opened + shown : shown);
    windows.CloseWindow(Window, !again);
    program.Run(0.1f);
    if (!again) Assets::Unload();
    show();
  }
  std::sort(times.begin(), times.end());
  return times[runs / 2];
}

}  // namespace

BENCH(window_first, ms) { return OpenWindow(false, Part::Listed); }
BENCH(window_again, ms) { return OpenWindow(true, Part::Listed); }
BENCH(window_draw, ms) { return OpenWindow(false, Part::Drawn); }

// The first opening of every window there is, until it is seen, each with the sample that it was registered with. Names
// the slowest.
BENCH(slowest_window, ms) {
  FinishedHome home(InWindow);
  std::pair<double, std::string> slowest;
  for (const WindowClass& known : WindowClass::All()) {
    UIManager::Instance().ClearAllWindows();
    home.Run(0.1f);
    const std::string name = known.path + "@" + known.name;
    const double opened = Milliseconds([&] {
      UIManager::Instance().Open(name);
      home.app.world.RunFrame();
    });
    slowest = std::max(slowest, {opened, name});
  }
  std::fprintf(stderr, "%s\n", slowest.second.c_str());
  return slowest.first;
}

// A frame of a list of 1,000 rows that moves on by a row each time.
BENCH(list_scroll, ms) {
  Program program;
  const auto table = UIManager::Instance().OpenWindow("Widgets")->Find<ScrollRectTable>("Root/Places");
  program.Run(0.3f);
  int row = 0;
  return bench::Median(300, [&] {
    table->SetIndex(float(++row));
    program.app.world.RunFrame();
    program.app.screen.Show();
    glFinish();
  });
}
