#pragma once
#include <cstddef>
#include <iterator>
#include <type_traits>

#include "game/core/Manager.h"

namespace larkmoor {

// Draws an element, each as often as its weight says, and gives its index; -1 if none has a weight above 0.
//
//   const int drawn = WeightedSelectionIndex(rows, [](const Row& row) { return row.Weight; });
template <class List, class WeightOf>
int WeightedSelectionIndex(const List& list, WeightOf weightOf, Random& random = GameRandom()) {
  using Weight = std::decay_t<decltype(weightOf(*std::begin(list)))>;
  const auto weight = [&](const auto& element) { return std::max<Weight>(weightOf(element), 0); };
  std::conditional_t<std::is_integral_v<Weight>, int64_t, double> left = 0;
  for (const auto& element : list) left += weight(element);
  if (!(left > 0)) return -1;
  if constexpr (std::is_integral_v<Weight>) {
    left = random.Int(0, left);
  } else {
    left *= random.Float();
  }
  int index = 0, last = -1;
  for (const auto& element : list) {
    if (weight(element) > 0) last = index;
    if (left < weight(element)) break;
    left -= weight(element);
    ++index;
  }
  return last;  // rounding may leave a little over
}

}  // namespace larkmoor
