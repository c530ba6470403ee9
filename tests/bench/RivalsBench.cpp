/*
 * Times how a leaderboard catches up: each of 30 runs lets seven days of the game's time pass and
 * then asks for the rows. Both steps are in the median.
 */
#include "game/events/rivals/Leaderboard.h"
#include "game/events/star_cup/RankListTables.h"
#include "tests/bench/Bench.h"
#include "tests/game/events/Player.h"

using namespace larkmoor;

// What 50 rivals did in a week that the player was away.
BENCH(rivals_week, ms) {
  EventPlayer game;
  StorageRank run;
  const Leaderboard board{.tables = RankListConfigManager::Instance().Rank,
                          .rivals = run.rankListAIData.runTimeAIList,
                          .score = run.playerScore,
                          .ends = INT64_MAX};
  board.Invite({});
  return bench::Median(30, [&] {
    game.Pass(7 * game.Day);
    board.Rows();
  });
}
