#include <stdexcept>

#include "tests/bench/Bench.h"
#include "tests/bench/Game.h"

namespace {

// A new player's first hour, by this script. Gives that figure of the reading.
double PlayAnHour(const std::string& script, const std::string& figure) {
  const std::string log = bench::Game().Play(script + "\nreading", {"--story", "--now", "2027-01-31T12:00:00Z"}).log;
  const size_t at = log.find(figure);
  if (at == log.npos) throw std::runtime_error("the reading has no " + figure);
  return std::stod(log.substr(at + figure.size()));
}

}  // namespace

// From when the first room and the board have been seen.
BENCH(hour_memory_growth, MB) { return PlayAnHour("gauge\nautoplay 2\ngauge\nautoplay 60", "memory_growth"); }

BENCH(hour_longest_frame, ms) { return PlayAnHour("gauge\nautoplay 60", "longest_frame"); }
