#include <doctest/doctest.h>

#include "engine/assets/ContentFiles.h"
#include "game/merge/board/MergeEvent.h"
#include "game/rewards/RewardSendCenter.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"
#include "tests/game/Online.h"
#include "tests/game/events/Player.h"

using namespace larkmoor;
namespace fs = std::filesystem;

TEST_CASE("the event in docs/events.md is scheduled, counts, pays and ends") {
  const fs::path example = SOURCES "/tests/game/example", operators = Device::DataFolder() / RandomId();
  fs::copy(ProgramFiles("server"), operators, fs::copy_options::recursive);
  fs::copy_file(example / "server/schedule.json", operators / "schedule.json", fs::copy_options::overwrite_existing);
  ContentFiles::Shared().AddRootInFront(example);
  EventPlayer player;
  Online online(operators);
  online.LogIn();
  player.schedule.RequestActivityInfosFromServer();
  player.Run(1);
  const auto merge = [] { MergeEvent::Raise(MergeEvent::MERGED, 30101); };
  const auto coins = [] { return UserData::Instance().GetRes(ResourceId::Coin); };

  for (int i = 0; i < 3; ++i) merge();
  const int before = coins();
  const auto window = UIManager::Instance().Open("TipJar");
  player.Run(1);
  player.Tap(window->Find("Root/ClaimButton"));
  CHECK(coins() == before + 6);

  merge();  // and nobody takes that
  CHECK_FALSE(RewardSendCenter::Instance().PickDue());
  online.ahead = 13 * EventPlayer::Hour;  // to Monday
  EventPlayer::Pass(online.ahead);
  APIManager::Instance().HeartBeat();
  player.Run(1);
  merge();
  REQUIRE(RewardSendCenter::Instance().PickDue());
  RewardSendCenter::Instance().GetReward();
  CHECK(coins() == before + 8);
}
