#pragma once

#include <vector>

#include "game/merge/board/MergeTypes.h"

namespace larkmoor {

// Something in the store that would help with the orders.
struct StoreSuggestion {
  enum Page { None, Ad, Flash };  // the store's numbers
  Page page = None;
  int itemId = NoItem;

  static StoreSuggestion Find();  // among the offers for videos; failing that, in the flash sale

  // Of the offers from which a needed item can be merged, the highest; NoItem if there is none.
  static int Best(const std::vector<int>& offers, const std::vector<int>& needed);
};

}  // namespace larkmoor
