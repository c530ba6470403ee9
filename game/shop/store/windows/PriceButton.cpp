#include "game/shop/store/windows/PriceButton.h"

#include "engine/animation/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/ads/UIAdRewardButton.h"
#include "game/config/ResourceId.h"
#include "game/core/LocalizationManager.h"
#include "game/ui/Dialogs.h"
#include "game/ui/TipBoxController.h"
#include "game/wallet/UserData.h"

namespace larkmoor {
namespace {

std::string LabelOf(const Price& price) {
  switch (price.way) {
    case Price::Diamonds:
      return Format("<sprite=gem> {0:N0}", price.amount);
    case Price::Coins:
      return Format("{0} {1:N0}", UserData::IconInText(ResourceId::Coin), price.amount);
    case Price::Video:
      return "<sprite=video> " + AdLogicManager::Instance().GetRVString(price.placement);
    case Price::CardOnly:
      return "<sprite=lock> " + Localized("shop_button_master");
    default:
      return price.text.empty() ? Localized("button_free") : price.text;
  }
}

}  // namespace

REGISTER_COMPONENT(PriceButton);

void PriceButton::OnWake() {
  for (const char* face : {"Buy", "Locked"}) Find<Button>(face)->onClick.Set(this, &PriceButton::Buy);
}

void PriceButton::Show(const Ware& ware) {
  const Price& price = ware.price;
  const bool sold = ware.state != Ware::ForSale;
  const std::string face = sold                           ? "SoldOut"
                           : price.way == Price::Video    ? "Video"
                           : price.way == Price::CardOnly ? "Locked"
                                                          : "Buy";
  for (const char* each : {"Buy", "Video", "Locked", "SoldOut"}) Find(each)->SetActive(each == face);
  Find("RedPoint")->SetActive(ware.calls);
  Find("Before")->SetActive(!sold && !price.before.empty());
  if (sold) {
    const char* gone = price.way == Price::Free ? "button_taken" : "button_soldout";
    return Find<Text>("SoldOut/Text")->SetText(ware.more.empty() ? Localized(gone) : ware.more);
  }
  Find<Text>(face + "/Text")->SetText(LabelOf(price));
  Find<Text>("Before")->SetText(price.before);
  if (price.way == Price::Video && placement_ != price.placement) BindVideo(price.placement);
}

void PriceButton::Buy() {
  using enum Ware::Answer;
  const Ware::Answer answer = chosen().Buy(origin->WorldPosition());
  if (answer == NoCard) CommonUtils::OpenCommonConfirmWindow({.DescString = "shop_note_masteronly"});
  if (answer == NoCoins || answer == NoDiamonds) {
    Shake(Object(), 0.3f, 6).RealTime();
    TipBoxController::ShowTip(answer == NoCoins ? "UI_info_text13" : "UI_info_text14", &Object());
  }
}

// What was chosen at the tap is given after the video, whatever has become of the shelf or the window. If the shelf was
// stocked anew under the player's finger, nothing was chosen, and no video plays.
void PriceButton::BindVideo(eAdReward placement) {
  placement_ = placement;
  using Choice = std::optional<std::pair<Ware, Vec2>>;
  const auto choice = std::make_shared<Choice>();
  UIAdRewardButton::Create(
      placement, UIAdRewardButton::ButtonStyle::Disable, Find("Video"),
      [choice](bool watched) {
        if (const Choice made = std::exchange(*choice, {})) made->first.Watched(watched, made->second);
      },
      [choice] { return !*choice || (*choice)->first.state == Ware::ForSale; },
      {this, [this, choice] {
         *choice = {chosen(), origin->WorldPosition()};
       }});
}

}  // namespace larkmoor
