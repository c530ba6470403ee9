#include <stdexcept>

#include "tests/bench/Bench.h"
#include "tests/bench/Game.h"

namespace {

// A new player's first hour, from when the first room and the board have been seen. Gives that figure of the reading.
double PlayAnHour(const std::string& figure) {
  const std::string log =
      bench::Game()
          .Play("gauge\nautoplay 2\ngauge\nautoplay 60\nreading", {"--story", "--now", "2027-01-31T12:00:00Z"})
          .log;
  const size_t at = log.find(figure);
  if (at == log.npos) throw std::runtime_error("the reading has no " + figure);
  return std::stod(log.substr(at + figure.size()));
}

}  // namespace

BENCH(hour_memory_growth, MB) { return PlayAnHour("memory_growth"); }

BENCH(hour_longest_frame, ms) { return PlayAnHour("longest_frame"); }
