/*
 * Follows the loading window on its way into another world: it opens the map window, passes on the
 * world and the map, moves a slider, then closes and reports whether there was a map. A probe
 * registered under the map window's name keeps the arguments it was opened with, which shows what
 * was handed over.
 */
#include <doctest/doctest.h>

#include "engine/ui/Slider.h"
#include "game/config/Configs.h"
#include "game/core/HotelConst.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/ui/UIWindow.h"
#include "tests/game/Program.h"
#include "tests/game/config/SampleContent.h"

using namespace larkmoor;

namespace {

constexpr char Path[] = "VexloMaps/WorldCommon/Plane_Loading";

struct WorldMapProbe : UIWindow {
  void OnOpenWindow(const OpenArgs& args) override {
    world = args.Get<int>(0);
    map = args.Get<int>(1);
    arrives = args.IsTrue(2);
  }
  int world = 0, map = 0;
  bool arrives = false;
};

}  // namespace

TEST_CASE("the way into another world ends on its map, or says that there is none") {
  Program game;
  const SampleContent content{{"ui/VexloMaps/WorldCommon/WorldMap.ui", "WorldMap fill"}};
  InitConfigs();
  WindowClass::Register<WorldMapProbe>("WorldMapProbe", UINameConst::WorldMap);
  UIManager& windows = UIManager::Instance();
  const auto map = windows.OpenWindow<WorldMapProbe>(UINameConst::WorldMap, UIWindowType::Fixed);
  REQUIRE(map);
  // Opened and closed once just to get hold of the window; the loading window is expected to open
  // this same one again.
  map->CloseWindowWithinUIMgr(false);
  std::string told;
  const Callback<bool> onFinish = [&](bool there) { told += there ? "there " : "not there "; };

  const auto loading = windows.OpenWindow(Path, UIWindowType::Normal, {1, 12, onFinish, true});
  game.Run(0.3f);
  CHECK(map->IsOpen());
  CHECK((map->world == 1 && map->map == 12 && map->arrives));
  CHECK(loading->PanelDepth() > map->PanelDepth());  // the map is seen when all is ready
  // The tolerance is wide: doctest scales epsilon by one plus the larger value, so anything
  // between about 0.2 and 0.875 passes.
  CHECK(loading->Find<Slider>("Slider")->value == doctest::Approx(0.5).epsilon(0.2));
  CHECK(told.empty());
  game.Run(0.5f);
  CHECK_FALSE(loading);
  CHECK(map->IsOpen());

  windows.OpenWindow(Path, UIWindowType::Normal, {HotelConst::ComingSoonId, 12, onFinish});
  game.Run(0.1f);
  CHECK_FALSE(windows.IsWindowOpen(Path));
  // Both runs add to the same string, so this also shows that the callback came once for each.
  CHECK(told == "there not there ");
}
