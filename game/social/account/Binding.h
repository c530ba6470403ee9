#pragma once
#include "engine/core/Callback.h"

namespace larkmoor {
using namespace engine;

class AccountManager;

enum class BindingResult { Bound, Failed, Cancelled };

// Ties the player to an account, by AccountManager::BindFacebook or BindApple. Meanwhile only the provider's own dialog
// can be touched.
void BindAccount(void (AccountManager::*bind)(Callback<bool>, Callback<>), Callback<BindingResult> onResult);

}  // namespace larkmoor
