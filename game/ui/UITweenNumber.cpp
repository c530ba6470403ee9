/*
 * Reads the number that a label shows and counts from there to the new one, writing each step
 * through the format.
 */
#include "game/ui/UITweenNumber.h"

#include "game/core/Format.h"

namespace larkmoor {
namespace {

int ShownBy(const Text& label) {
  int number = 0;
  // Other characters are skipped, so "1,200" reads as 1200, and a label without digits as 0.
  for (const char c : label.GetText()) {
    if (c == '/') break;
    if (c >= '0' && c <= '9') number = number * 10 + (c - '0');
  }
  return number;
}

}  // namespace

Tween UITweenNumber::Create(const Ref<Text>& label, int to, float seconds, Callback<> onComplete, std::string format) {
  if (!label) {
    onComplete();
    return {};
  }
  KillTweens(*label);
  return Count(ShownBy(*label), to, seconds,
               {label.Get(), [label, format](int64_t shown) { label->SetText(Format(format, shown)); }})
      .Then(std::move(onComplete));
}

}  // namespace larkmoor
