#include "game/hotel/windows/ResourcesNotEnoughUIController.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ResourceId.h"
#include "game/core/Format.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/hotel/windows/LevelPopup.h"
#include "game/rewards/Rewards.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/HotelDiamondModel.h"

namespace larkmoor {
namespace {

using Window = ResourcesNotEnoughUIController;
constexpr char Path[] = "VexloUI/NotEnoughUI/ResourcesNotEnoughUI";
constexpr auto Reason = BiEventBellcrest::ItemChangeReason::BuyBoost;

}  // namespace

REGISTER_WINDOW(ResourcesNotEnoughUIController, Path, 1250);
REGISTER(DebugCfg, DebugTab::Hotel, "金币不足提示", "offer coins", "price", [](DebugCall& call) {
  Window::OpenWindow(call.Int(1));
  call.CloseMenu();
});

void Window::OpenWindow(int needCoin) { UIManager::Instance().OpenWindow(Path, {needCoin}); }

void Window::PrivateAwake() { BindClick("Root/PurchaseButton", {this, &Window::Purchase}); }

void Window::OnOpenWindow(const OpenArgs& args) {
  const int missing = args.Get<int>(0) - HotelCoinModel::Instance().CoinNumber();
  const int rate = HotelCoinModel::Instance().ForADiamond();
  if (missing < 1) return CloseWindowWithinUIMgr();
  diamonds_ = (missing - 1) / rate + 1;
  coins_ = diamonds_ * rate;
  GetItem<Image>("Root/Card/Icon")->sprite = HotelUtils::GetCurDailyBonusCoinSprite();
  GetItem<Text>("Root/Card/Count")->SetText(Format("{0:N0}", missing));
  GetItem<Text>("Root/PurchaseButton/Text")->SetText(std::to_string(diamonds_));
}

void Window::Purchase() {
  const Vec2 from = GetItem("Root/Card/Icon")->WorldPosition();
  const bool paid = bool(HotelDiamondModel::Instance().CostDiamond(diamonds_, Reason));
  const Rewards::Items coins{{ResourceId::Coin, coins_}};
  CloseWindowWithinUIMgr();
  paid ? Rewards::Give(coins, {Reason}, from) : OfferDiamonds();
}

}  // namespace larkmoor
