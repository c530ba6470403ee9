#pragma once
#include <vector>

#include "game/core/Manager.h"

namespace larkmoor {

struct Payback;

// Amends for orders that an update has changed. They are settled once: whoever is owed nothing then, never is.
class PayBackModel : public Manager<PayBackModel> {
 public:
  std::vector<const Payback*> GetNeedPayBackList() const;  // the rows of orders that are done
  bool CanShowPayBackPage();
  bool TryShowPayBackPage();
  void GetPayBack();  // they have been taken
};

}  // namespace larkmoor
