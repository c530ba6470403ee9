#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstring>
#include <exception>
#include <vector>

#include "engine/core/Log.h"
#include "engine/platform/Memory.h"
#include "tests/bench/Bench.h"

namespace {

struct Measure {
  const char *name, *unit;
  double (*run)();
};
std::vector<Measure>& Measures() {
  static std::vector<Measure> measures;
  return measures;
}

int Run(const Measure& measure) {
  try {
    std::printf("%s %.3f %s\n", measure.name, measure.run(), measure.unit);
    return std::fflush(stdout);
  } catch (const std::exception& failure) {
    std::fprintf(stderr, "%s: %s\n", measure.name, failure.what());
    return 1;
  }
}

}  // namespace

bool bench::Add(const char* name, const char* unit, double (*measure)()) {
  Measures().push_back({name, unit, measure});
  return true;
}

double bench::Median(int runs, const std::function<void()>& run) {
  using namespace std::chrono;
  std::vector<double> times;
  for (int i = 0; i < runs; ++i) {
    const auto start = steady_clock::now();
    run();
    times.push_back(duration<double, std::milli>(steady_clock::now() - start).count());
  }
  std::nth_element(times.begin(), times.begin() + runs / 2, times.end());
  return times[size_t(runs) / 2];
}

// bench [WORD..]: all measures, or those whose names contain one of the words.
int main(int count, char** words) {
  engine::UseLargePages();  // as the game does
  // Without a graphics card and sound, so that machines compare.
  setenv("LIBGL_ALWAYS_SOFTWARE", "1", true);
  setenv("ALSOFT_DRIVERS", "null", true);
  engine::Log::SetSink([](engine::LogLevel level, std::string_view line) {
    if (level != engine::LogLevel::Info) std::fprintf(stderr, "%.*s\n", int(line.size()), line.data());
  });
  int status = 0;
  for (const Measure& measure : Measures()) {
    const bool wanted = count == 1 || std::any_of(words + 1, words + count, [&](const char* word) {
                          return std::strstr(measure.name, word) != nullptr;
                        });
    if (!wanted) continue;
    // Each in a process of its own: none finds what another has left in memory.
    int ended = 1;
    if (const pid_t child = fork(); child == 0) {
      _exit(Run(measure));
    } else if (child < 0 || waitpid(child, &ended, 0) < 0 || ended != 0) {
      status = 1;
    }
  }
  return status;
}
