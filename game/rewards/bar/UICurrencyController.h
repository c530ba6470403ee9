#pragma once
#include "engine/types/Record.h"
#include "game/core/Manager.h"
#include "game/rewards/bar/TopCurrencyType.h"

namespace larkmoor {

class CurrencyCounter;

// The counters of a window that has its own, such as the store. While it is shown, rewards land here. It is the piece
// `CurrencyBar`, and mostly needs no code:
//
//   Currencies = CurrencyBar energy=yes anchor=top at=0,-42
class UICurrencyController : public Component {
 public:
  RECORD(UICurrencyController)

  Ref<CurrencyCounter> Counter(TopCurrencyType one) const;  // with its icon and its number

  void HideShopButton();

  void OnWake() override;

 private:
  void OnClickLife();
};

}  // namespace larkmoor
