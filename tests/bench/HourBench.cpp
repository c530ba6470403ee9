#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <optional>
#include <stdexcept>
#include <string>

#include "tests/bench/Bench.h"

namespace {

// A new player's first hour, from when the first room and the board have been seen. Gives that line of the reading.
double PlayAnHour(const std::string& figure) {
  const auto data = std::filesystem::temp_directory_path() / ("larkmoor-hour-" + std::to_string(getpid()));
  setenv("GAME", std::filesystem::read_symlink("/proc/self/exe").replace_filename("larkmoor").c_str(), 1);
  setenv("DATA", data.c_str(), 1);
  FILE* log = popen(R"(printf 'autoplay 2\ngauge\nautoplay 60\nreading\n' |
      "$GAME" --headless --story --speed max --seed 1 --now 2027-01-31T12:00:00Z --data "$DATA" --script - 2>&1)",
                    "r");
  if (!log) throw std::runtime_error("the game can't be started");
  std::optional<double> value;
  for (char line[1024]; std::fgets(line, sizeof line, log);) {
    if (std::string_view(line).starts_with(figure)) value = std::stod(line + figure.size());
  }
  const bool played = pclose(log) == 0;
  std::filesystem::remove_all(data);
  if (!played || !value) throw std::runtime_error("the hour wasn't played to its end");
  return *value;
}

}  // namespace

BENCH(hour_memory_growth, MB) { return PlayAnHour("memory_growth"); }

BENCH(hour_longest_frame, ms) { return PlayAnHour("longest_frame"); }
