#include <doctest/doctest.h>

#include "engine/assets/ContentFiles.h"
#include "game/config/ActivityTables.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/events/cooking/MarchCooking2022Model.h"
#include "game/rewards/PrizeSource.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"
#include "tests/game/events/Player.h"

using namespace larkmoor;

namespace {

constexpr std::string_view ClosesWithItsRun[] = {
    "EventApeilEaster2022/EasterInformation",
    "EventApeilEaster2022/EasterRecharge",
    "EventApeilEaster2022/EasterInformationTips",
    "EventLevelRush/UIEventLevelRush",
    "EventMarchCooking2022/UINotice",
    "MergePlumbing/MergePlumbingInformation",
    "MergePlumbing/MergePlumbingRv",
    "MergePlumbing/MergePlumbingSwitch",
    "SynthesisTask/MergeSynthesisTask",
    "SynthesisTask/RewardPanel",
    "WinStreak/UIWinStreak",
};

struct Visitor : EventPlayer {
  void AnnounceAll(int64_t start) {
    std::vector<std::string> types{"OPS_EVENT_TYPE_LEVELRUSH", "OPS_EVENT_TYPE_WIN_STREAK"};
    for (const auto& event : ActivityConfigManager::Instance().DefineList) types.push_back(event.Id);
    std::vector<ResActivity> runs;
    for (const std::string& type : types) {
      runs.push_back(RunOf(type, start, start + 3 * Day, start + 4 * Day));
      runs.back().ActivityId += std::to_string(start);
    }
    Announce(std::move(runs));
  }
};

}  // namespace

TEST_CASE_FIXTURE(Visitor, "any window may be open when all events end, and the next ones haven't begun") {
  ContentFiles::Shared().AddRoot(SOURCES "/tests/game/example");  // its window is known here, too
  int64_t now = 0;
  size_t closed = 0;
  for (const WindowClass& known : WindowClass::All()) {
    const std::string window = known.path + "@" + known.name;
    INFO(window);
    At(now);
    AnnounceAll(now - Minute);
    MarchCooking2022::Model::Instance().AddPoints(60);
    CHECK(UIManager::Instance().Open(window));
    Run(0.2f);
    At(now += 5 * Day);
    AnnounceAll(now + Day);
    Run(1);
    if (std::ranges::count(ClosesWithItsRun, known.path) > 0 &&
        !UIManager::Instance().GetOpenedWindowByPath(known.path))
      ++closed;
    UIManager::Instance().ClearAllWindows();
    Run(0.1f);
    now += 2 * Day;
  }
  CHECK(closed == std::size(ClosesWithItsRun));
}

TEST_CASE_FIXTURE(Visitor, "whoever has filled the last order can still win each piece for the showroom") {
  AnnounceAll(-Minute);
  HotelSave().taskGroups.Clear();
  for (const HotelItemConfig& piece : RavadIvodConfigManager::Instance().ItemsList) {
    if (piece.Type != HotelItemConfig::ShowroomPiece) continue;
    CHECK_MESSAGE(
        std::ranges::any_of(Registered<PrizeSource>(), [&](const auto& event) { return event.gives(piece.Id); }),
        piece.Name);
  }
}
