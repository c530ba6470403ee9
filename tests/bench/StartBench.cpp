#include "tests/bench/Bench.h"
#include "tests/bench/Game.h"

namespace {

const std::vector<std::string> FirstWindow = {"--open", "UILoading"};
const std::vector<std::string> NextDay = {"--now", "2027-02-03T12:00:00Z"};

// Someone who has really played through all rooms, which takes the autoplayer a minute or two.
struct LateGame : bench::Game {
  LateGame() {
    Play("until window PrivacyPolicy/PrivacyPolicy\ntap Root/Answers/AgreeButton\nautoplay 600",
         {"--story", "--ask-consent", "--now", "2027-01-31T12:00:00Z"});
    Shoot(NextDay);  // files come into memory
  }
};

}  // namespace

BENCH(start_to_first_picture, ms) {
  const bench::Game game;
  game.Shoot(FirstWindow);  // files come into memory
  return bench::Median(9, [&] { game.Shoot(FirstWindow); });
}

BENCH(memory_after_start, MB) { return bench::Game().Shoot(FirstWindow).mostMegabytes; }

// As players wait for it.
BENCH(start_to_home, ms) {
  const LateGame game;
  return bench::Median(5, [&] { game.Watch("until scene Home", NextDay); });
}

// The most that it takes, with title and loading screen drawn on the way.
BENCH(home_memory, MB) { return LateGame().Play("gauge\nuntil scene Home\nwait 10", NextDay).mostMegabytes; }
