#include <doctest/doctest.h>

#include "game/events/rivals/Leaderboard.h"
#include "game/events/star_cup/RankListTables.h"
#include "game/rewards/RewardSendCenter.h"
#include "tests/game/events/Player.h"

using namespace larkmoor;

namespace {

struct Competitor : EventPlayer {
  StorageRank run;
  Leaderboard board{.tables = RankListConfigManager::Instance().Rank,
                    .rivals = run.rankListAIData.runTimeAIList,
                    .score = run.playerScore,
                    .ends = Sunday + 7 * Day};

  // Names and points, the first place first.
  std::string Seen() const {
    std::string seen;
    for (const auto& row : board.Rows()) seen += row.name + " " + std::to_string(row.score) + ", ";
    return seen;
  }
};

}  // namespace

TEST_CASE_FIXTURE(Competitor, "a board comes out the same however often it is looked at, and as it was foreseen") {
  const auto play = [&](int64_t step) {
    GameRandom().Seed(7);
    At(0);
    board.rivals.Clear();
    board.score = 0;
    board.Invite({.first = true});
    At(Hour);
    board.AddScore(400);
    const int foreseen = board.FinalPlace();
    while (Activity::Now() < board.ends) {
      Pass(step);
      board.Rows();
    }
    CHECK(board.Place() == foreseen);
    return Seen();
  };
  const std::string often = play(Hour / 10);
  CHECK(often == play(7 * Day));
  Pass(Day);
  CHECK(often == Seen());  // it is over
}

TEST_CASE_FIXTURE(Competitor, "rivals keep apart by name, pace and place") {
  board.Invite({.first = true});
  At(Hour);
  std::set<std::string> names;
  std::map<int, int> points, count;
  for (const auto& row : board.Rows()) {
    names.insert(row.name);
    if (row.IsPlayer()) continue;
    points[board.rivals.Find(row.id)->configID] += row.score;
    ++count[board.rivals.Find(row.id)->configID];
  }
  CHECK(names.size() == 51);
  for (const auto& [kind, perHour] : std::map<int, int>{{1, 20}, {2, 60}, {3, 110}, {4, 180}, {5, 280}}) {
    CHECK(points[kind] / count[kind] == doctest::Approx(perHour).epsilon(0.3));
  }
}

TEST_CASE_FIXTURE(Competitor, "a rival with as many points stands before the player") {
  board.Invite({.first = true});
  const int best = board.Rows()[0].score;
  board.AddScore(best);
  const auto rows = board.Rows();
  CHECK(rows[board.Place() - 1].IsPlayer());
  CHECK(rows[board.Place() - 2].score == best);
  CHECK(board.Rows(best + 1)[0].IsPlayer());
}

TEST_CASE_FIXTURE(Competitor, "who comes depends on how the player did before") {
  struct {
    Leaderboard::Past past;
    int strongest;
  } const cases[] = {{{.first = true, .winsInARow = 2, .lastPlace = 1}, 3},
                     {{.winsInARow = 2, .lastPlace = 1}, 8},
                     {{.winsInARow = 1, .lastPlace = 1}, 6},
                     {{.lastPlace = 10}, 4},
                     {{.lastPlace = 11}, 2}};
  for (const auto& [past, strongest] : cases) {
    board.rivals.Clear();
    board.Invite(past);
    int count = 0;
    for (const auto [id, rival] : board.rivals) count += rival.configID == 5;
    CHECK(count == strongest);
  }
}
