#include "game/shop/offers/windows/OfferWindow.h"

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/config/ItemTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/LocalizationManager.h"
#include "game/core/TimeText.h"
#include "game/core/events/ShopEvents.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/network/APIManager.h"
#include "game/shop/offers/Offers.h"
#include "game/shop/store/StoreModel.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UITweenHelper.h"

namespace larkmoor {
namespace {

constexpr size_t CardsInRow = 3, MostCards = 2 * CardsInRow;  // what doesn't fit is given all the same
constexpr float CardSize = 96;
constexpr float SecondsBetweenCards = 0.06f, SecondsToAppear = 0.3f, SecondsToDim = 0.2f;

}  // namespace

void OfferView::StopClockAt(int seconds) {
  if (seconds > 0) secondsLeft = [seconds] { return seconds; };
}

std::optional<OfferView> OfferView::OfRow(int shopId) {
  const HotelShopConfig* row = StoreModel::GetShopConfigById(shopId);
  if (!row) return {};
  OfferView view{.shopId = shopId, .title = Localized(row->Name), .picture = row->Image};
  if (!row->Description.empty()) view.words = Localized(row->Description);
  if (row->ShowDiscount > 0) view.discount = Format("-{0}%", int(std::lround(row->ShowDiscount * 100)));
  return view;
}

std::optional<OfferView> OfferView::OfBundle(int shopId, MergePackageUnitType cards) {
  const HotelBundleConfig* bundle = Offers::SoundBundle(shopId);
  if (!bundle) return {};
  OfferView view = *OfRow(shopId);
  view.title = Localized(bundle->Name);
  view.words = Localized(bundle->Description);
  view.picture = bundle->Image;
  view.goods = ItemData::Zip(bundle->BundleItemList, bundle->BundleItemCountList);
  view.cards = cards;
  return view;
}

void OfferWindow::PrivateAwake() {
  BindClick("Root/BGGroup/CloseButton", {this, &OfferWindow::OnClickClose});
  BindClick("Root/BuyButton", {this, &OfferWindow::Buy});
  EventDispatcher::Instance().AddEventListener(Events::HOTEL_PURCHASE_SUCCESS, this, [this](int shopId) {
    if (shopId == offer_.shopId) OnBought();
  });
}

void OfferWindow::OnOpenWindow(const OpenArgs& args) {
  std::optional<OfferView> offer = Present(args);
  if (!offer) return CloseWindowWithinUIMgrNew(true, false, std::exchange(whenFinished_, {}));
  offer_ = std::move(*offer);
  GetItem<Text>("Root/BGGroup/Title")->SetText(offer_.title);
  GetItem<Text>("Root/Words")->SetText(offer_.words);
  GetItem<Image>("Root/Stage/Picture")->sprite = ConfigSprite(offer_.picture);
  GetItem("Root/Stage/Discount")->SetActive(!offer_.discount.empty());
  GetItem<Text>("Root/Stage/Discount/Text")->SetText(offer_.discount);
  GetItem<Text>("Root/BuyButton/Text")->SetText(StoreModel::Instance().GetPriceText(offer_.shopId));
  ShowGoods();

  const bool timed = offer_.secondsLeft && offer_.secondsLeft() > 0;
  GetItem("Root/Stage/Time")->SetActive(timed);
  if (!timed) return;
  ShowTime();
  Repeat("time", 1, 1, [this] { ShowTime(); });
}

void OfferWindow::ShowGoods() {
  const Ref<SceneObject> upper = GetItem("Root/Tray/Goods/Upper"), lower = GetItem("Root/Tray/Goods/Lower");
  upper->DestroyChildren();
  lower->DestroyChildren();
  const size_t count = std::min(offer_.goods.size(), MostCards);
  const size_t above = count > CardsInRow ? (count + 1) / 2 : count;  // none stands alone in its row
  lower->SetActive(above < count);
  for (size_t i = 0; i < count; ++i) {
    const auto card = MergePackageUnit::Create(i < above ? upper : lower, CardSize);
    card->SetReward(offer_.goods[i], offer_.cards);
    card->Object().SetScale(0);
    Scale(&card->Object(), 1, SecondsToAppear).Ease(Ease::OutBack).Delay(float(i + 2) * SecondsBetweenCards);
  }
}

void OfferWindow::ShowTime() {
  const int64_t seconds = offer_.secondsLeft();
  if (seconds <= 0) return Finish();
  GetItem<Text>("Root/Stage/Time/Text")->SetText(CommonUtils::FormatLongToTimeStr(seconds * 1000));
}

void OfferWindow::Buy() {
  if (needsNetwork_ && !APIManager::Instance().HasNetwork())
    return CommonUtils::OpenCommonConfirmWindow(
        {.DescString = "UI_store_common_offlineerr_text", .HasCloseButton = false});
  StoreModel::Instance().Purchase(offer_.shopId, GetItem("Root/Tray")->WorldPosition());
}

void OfferWindow::OnAndroidBackDown() {
  if (!closesEasily_ || IsClosing()) return;
  AudioManager::Instance().PlaySound("sfx_ui_Common_Cancel");
  OnClickClose();
}

void OfferWindow::Finish() { CloseWindowWithinUIMgrNew(true, true, std::exchange(whenFinished_, {})); }

void SlidingOfferWindow::EnterAnimation(Callback<> then) {
  Get<Animator>()->Play("open", 1);  // it doesn't pop up as well
  const auto dim = GetItem<CanvasGroup>("Dim");
  dim->alpha = 0;
  Fade(dim, 1, SecondsToDim);
  UITweenHelper::ScreenRightToCenter2(GetItem("Root"), std::move(then));
}

void SlidingOfferWindow::ExitAnimation(Callback<> then) {
  Fade(GetItem<CanvasGroup>("Dim"), 0, SecondsToDim);
  UITweenHelper::ScreenCenterToRight2(GetItem("Root"), std::move(then));
}

}  // namespace larkmoor
