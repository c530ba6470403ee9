#include "game/home/decorating/UISelectableItem.h"

#include "engine/animation/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/EventDispatcher.h"
#include "game/core/LocalizationManager.h"
#include "game/core/events/WalletEvents.h"
#include "game/home/decorating/UIBubble.h"
#include "game/home/rooms/RoomNode.h"
#include "game/rewards/Rewards.h"
#include "game/wallet/UserData.h"

namespace larkmoor {
namespace {

std::string Caption(const RoomItem& item) {
  if (item.Status() == ItemStatus::Lock) return "<sprite=lock>";
  if (item.Status() != ItemStatus::UnBuy) return Localized("UI_decorate_owned");
  if (!item.Price().empty()) return UISelectableItem::PriceText(item);
  return Localized(item.WatchVideo() ? "UI_decorate_video" : "UI_decorate_free");
}

}  // namespace

std::string UISelectableItem::PriceText(const RoomItem& item) {
  std::string text;
  for (const ItemData& amount : item.Price()) {
    if (!text.empty()) text += "  ";
    text += UserData::IconInText(amount.id) + " " + ItemData::GetValueTextFormat(amount);
  }
  return text;
}

void UISelectableItem::Init(RoomItem& item) {
  item_ = &item;
  const bool forSale = item.Status() == ItemStatus::UnBuy;
  Find<Image>("IconTesture")->sprite = item.Icon();
  Find("AdsMask")->SetActive(forSale && item.WatchVideo());
  Find("RedPoint")->SetActive(item.Status() == ItemStatus::RedPoint);
  Find("InPlace")->SetActive(item.Node().SelectedItem() == &item);
  Find<Text>("Price")->SetText(Caption(item));
  ColorPrice();
  // The store opens over the strip.
  EventDispatcher::Instance().AddEventListener(Events::CHANGE_GOLD, this, &UISelectableItem::ColorPrice);
  EventDispatcher::Instance().AddEventListener(Events::CHANGE_DIAMOND, this, &UISelectableItem::ColorPrice);

  const std::vector<ItemData> award = item.ItemReward();
  const bool awarded = !award.empty() && item.Node().Status() == NodeStatus::Own;
  Find("ReputationBag")->SetActive(awarded);
  if (!awarded) return;
  Find<Image>("ReputationBag/Icon")->sprite = Rewards::Icon(award.back().id);
  Find<Text>("ReputationBag/Num")->SetText(Format("+{0}", award.back().count));
}

void UISelectableItem::ColorPrice() {
  const bool tooDear = item_->Status() == ItemStatus::UnBuy && !UserData::Instance().CanAfford(item_->Price());
  Find<Text>("Price")->color = tooDear ? UIBubble::StarTextColor_Off : UIBubble::StarTextColor_On;
}

void UISelectableItem::SetSelected(bool selected) {
  Find("SelectedBase")->SetActive(selected);
  if (selected) Find("RedPoint")->SetActive(false);
  Scale(Find("IconTesture"), selected ? 1.1f : 1, 0.2f).Ease(Ease::OutBack);
}

}  // namespace larkmoor
