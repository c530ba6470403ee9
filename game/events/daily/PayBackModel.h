#pragma once

#include <vector>

#include "game/core/Manager.h"

namespace larkmoor {

struct Payback;

// Not open yet: amends for orders that an update has changed. Nobody is owed any.
class PayBackModel : public Manager<PayBackModel> {
 public:
  std::vector<const Payback*> GetNeedPayBackList() const { return {}; }
  void GetPayBack() {}  // they have been taken
  bool TryShowPayBackPage() { return false; }
};

}  // namespace larkmoor
