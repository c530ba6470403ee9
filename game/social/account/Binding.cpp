#include "game/social/account/Binding.h"

#include "game/sdk/account/AccountManager.h"
#include "game/ui/WaitingManager.h"

namespace larkmoor {

void BindAccount(void (AccountManager::*bind)(Callback<bool>, Callback<>), Callback<BindingResult> onResult) {
  WaitingManager::OpenWindow();
  const auto end = [onResult](BindingResult result) {
    WaitingManager::CloseWindow();
    onResult(result);
  };
  (AccountManager::Instance().*bind)([end](bool bound) { end(bound ? BindingResult::Bound : BindingResult::Failed); },
                                     [end] { end(BindingResult::Cancelled); });
}

}  // namespace larkmoor
