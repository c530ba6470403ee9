#include "game/rewards/bar/CurrencyUtils.h"

#include "game/core/EventDispatcher.h"
#include "game/core/events/RewardEvents.h"
#include "game/core/events/WalletEvents.h"
#include "game/flow/UnlockManager.h"
#include "game/rewards/Rewards.h"
#include "game/rewards/bar/UICurrencyGroupController.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/rewards/flights/FlightTarget.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor::CurrencyUtils {

Ref<UICurrencyGroupController> InsUi() {
  return UIManager::Instance().GetOpenedWindowByPath<UICurrencyGroupController>(UINameConst::UICurrencyGroup);
}

Ref<UICurrencyGroupController> OpenWindow() {
  if (const auto bar = InsUi()) return bar;
  return UIManager::Instance().OpenWindow<UICurrencyGroupController>(UINameConst::UICurrencyGroup, UIWindowType::Fixed);
}

void Show(TopCurrencyType set, bool playAnimation, bool currencyUpdate) {
  OpenWindow()->Show(set, playAnimation, currencyUpdate);
}

void Append(TopCurrencyType more, Callback<> then) {
  OpenWindow()->Append(more);
  EffectManager::Instance().SetEndCallback(0.1f, std::move(then));
}

void Pop() { OpenWindow()->Pop(); }
Ref<SceneObject> GetTransform(TopCurrencyType one) { return OpenWindow()->GetIconTransform(one); }
void OpenAndStaticUpdate() { OpenWindow()->UpdateText(TopCurrencyType::All, 0); }
void StaticUpdate() { AnimateUpdate(TopCurrencyType::All, 0); }

void AnimateUpdate(TopCurrencyType set, float seconds) {
  if (const auto bar = InsUi()) bar->UpdateText(set, seconds);
}

void Close() { UIManager::Instance().CloseWindow(UINameConst::UICurrencyGroup); }

TopCurrencyType ResourceId2TopCurrencyType(int id) {
  switch (FlightTarget::PlaceOf(id)) {
    case FlightPlace::Energy:
      return TopCurrencyType::Energy;
    case FlightPlace::Coin:
      return TopCurrencyType::Coin;
    case FlightPlace::Diamond:
      return TopCurrencyType::Diamond;
    case FlightPlace::Star:
    case FlightPlace::Experience:
      return TopCurrencyType::Star;
    default:
      return TopCurrencyType::Item;
  }
}

void FlyCurrencyItem(int id, EffectData flight) {
  EventDispatcher::DispatchEvent(Events::OnUpdateCurrency);
  EventDispatcher::DispatchEvent(Events::OnFlyStarAudio);
  flight.sprite = Rewards::Icon(id);
  flight.scale *= 0.65f;  // as on the bar
  flight.spin = 360;
  flight.soundFlying = id == ResourceId::Diamond ? "sfx_add_diamond"
                       : id == ResourceId::Coin  ? "sfx_get_coin"
                                                 : "sfx_button_s";
  flight.action = [id, action = flight.action] {
    EventDispatcher::DispatchEvent(Events::OnFlyStarOverAudio);
    AnimateUpdate(ResourceId2TopCurrencyType(id), 0.5f);
    action();
  };
  const auto trail = id == ResourceId::ExhibitionCoin ? EffectManager::CloverTrail : EffectManager::StarTrail;
  EffectManager::Instance().FlyObject(trail, std::move(flight));
}

bool OpenStore() {
  constexpr int DiamondPage = 4;
  if (!UnlockManager::IsOpen(UnlockManager::MergeUnlockType::shop)) return false;
  UIManager::Instance().OpenWindow(UINameConst::ShopUI, {DiamondPage});
  LarkmoorBiManager::SendGameEvent(GameEventShopOpen, {{"enter", "hud"}, {"page", DiamondPage}});
  return true;
}

}  // namespace larkmoor::CurrencyUtils
