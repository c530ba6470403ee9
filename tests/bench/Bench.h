#pragma once
#include <functional>

// One line of what ./bench prints: BENCH(board_logic, ms) { return Median(500, [&] { board.RunFrame(); }); }
#define BENCH(name, unit)                                                     \
  static double Measure_##name();                                             \
  static const bool listed_##name = bench::Add(#name, #unit, Measure_##name); \
  static double Measure_##name()

namespace bench {

bool Add(const char* name, const char* unit, double (*measure)());

// Milliseconds that `run` takes: half of so many runs are faster.
double Median(int runs, const std::function<void()>& run);

}  // namespace bench
