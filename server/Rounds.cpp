#include "server/Rounds.h"

#include <chrono>
#include <cstdio>
#include <stdexcept>

namespace larkmoor::server {

int64_t StartOf(const std::string& day) {
  using namespace std::chrono;
  int y = 0;
  unsigned m = 0, d = 0;
  std::sscanf(day.c_str(), "%4d-%2u-%2u", &y, &m, &d);
  const year_month_day date{year(y), month(m), std::chrono::day(d)};
  if (!date.ok()) throw std::runtime_error("something begins on '" + day + "', which is no day");
  return sys_days(date).time_since_epoch().count() * Day;
}

std::optional<Round> RoundAt(int64_t now, const Recurring& row, int64_t length) {
  const int64_t first = StartOf(row.FirstDay), period = row.EveryDays * Day;
  if (now < first + length) return Round{0, first};
  if (period <= 0) return {};
  const int64_t number = (now - first - length) / period + 1;
  return Round{number, first + number * period};
}

std::optional<Round> LastRoundAt(int64_t now, const Recurring& row, int64_t) {
  const int64_t first = StartOf(row.FirstDay), period = row.EveryDays * Day;
  const int64_t number = now > first && period > 0 ? (now - first) / period : 0;
  return Round{number, first + number * period};
}

}  // namespace larkmoor::server
