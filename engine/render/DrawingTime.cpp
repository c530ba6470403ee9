#include "engine/render/DrawingTime.h"

#include <time.h>

namespace engine {
namespace {

int alive = 0;  // one within another counts once
double began = 0, total = 0;

}  // namespace

double WorkedMilliseconds() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

DrawingTime::DrawingTime() {
  if (alive++ == 0) began = WorkedMilliseconds();
}

DrawingTime::~DrawingTime() {
  if (--alive == 0) total += WorkedMilliseconds() - began;
}

double DrawingTime::Milliseconds() { return total; }

}  // namespace engine
