#pragma once
#include "game/rewards/bar/TopCurrencyType.h"
#include "game/rewards/flights/EffectData.h"

namespace larkmoor {

class UICurrencyGroupController;

// How screens reach the currency bar: CurrencyUtils::Show(TopCurrencyType::AllExceptWand).
namespace CurrencyUtils {

Ref<UICurrencyGroupController> InsUi();  // none unless it is open

// These open it if need be.
Ref<UICurrencyGroupController> OpenWindow();
void Show(TopCurrencyType set, bool playAnimation = true, bool currencyUpdate = true);
void Append(TopCurrencyType more, Callback<> then = {});  // `then` follows shortly, while they slide in
void Pop();
Ref<SceneObject> GetTransform(TopCurrencyType one);  // its icon
void OpenAndStaticUpdate();

void StaticUpdate();  // all numbers, at once
void AnimateUpdate(TopCurrencyType set, float seconds);
void Close();

TopCurrencyType ResourceId2TopCurrencyType(int id);

// One icon of a currency spins from one place to another, such as a star from the bar to what it pays for. Unlike a
// reward it holds no number back.
void FlyCurrencyItem(int id, EffectData flight);

bool OpenStore();  // at the page of the diamonds; false while the player has no store yet

}  // namespace CurrencyUtils
}  // namespace larkmoor
