#include "game/hotel/windows/HotelLevelObjectiveItemController.h"

#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/LocalizationManager.h"
#include "game/core/events/WalletEvents.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/PopupTweens.h"
#include "game/ui/TipBoxController.h"
#include "game/wallet/HotelItemModel.h"
#include "game/wallet/WalletHooks.h"

namespace larkmoor {
namespace {

using Slot = HotelLevelObjectiveItemController;
constexpr float TipHeight = 56;

HotelItemModel& Items() { return HotelItemModel::Instance(); }

}  // namespace

REGISTER_COMPONENT(HotelLevelObjectiveItemController);

void Slot::OnWake() {
  toggle_->onChange.Set(this, &Slot::OnToggled);
  Find<Button>("Lock")->onClick.Set(this, &Slot::OnClickLock);
  for (const char* path : {"Item/Icon", "Lock/Faded"}) Find<Image>(path)->sprite = Items().GetItemSprite(itemId);
  EventDispatcher::Instance().AddEventListener(Events::CHANGE_ITEM, this, &Slot::Refresh);
  Repeat("time", 1, 1, [this] { Refresh(); });
  Refresh();
}

int Slot::EndlessSeconds() const {
  const eBoosterType endless = HotelItemModel::ConvertNormalToInfinity(Items().GetItemTypeById(itemId));
  return int((Items().GetInfinityBoosterTime(endless) + 999) / 1000);
}

void Slot::Refresh() {
  const int count = Items().ItemNumber(itemId), seconds = EndlessSeconds();
  const bool endless = seconds > 0;
  if (endless || count < 1) toggle_->SetOnSilently(false);
  Find("Item")->SetActive(Items().IsUnlock(itemId));
  Find("Lock")->SetActive(!Items().IsUnlock(itemId));
  Find("Item/Light")->SetActive(endless || IsSelect());
  Find("Item/Chosen")->SetActive(IsSelect());
  Find("Item/AddButton")->SetActive(!endless && count < 1);
  Find("Item/Count")->SetActive(!endless && count > 0 && !IsSelect());
  Find<Text>("Item/Count")->SetText(std::to_string(count));
  Find("Item/TimeText")->SetActive(endless);
  Find<Text>("Item/TimeText")->SetText(HotelUtils::GetFormatTimeString(seconds));
}

void Slot::OnToggled(bool chosen) {
  Refresh();
  if (EndlessSeconds() <= 0 && Items().ItemNumber(itemId) < 1) return (void)WalletHooks::OfferItem(itemId);
  AudioManager::Instance().PlaySound(chosen ? sound : "sfx_ui_Common_Cancel");
  if (!chosen) return;
  CommonUtils::DoScale(Find("Item/Icon"));
  TipBoxController::ShowTip(Items().GetItemConfigByID(itemId)->Desc, &Object(), 0, TipHeight);
}

void Slot::OnClickLock() {
  Find<Animator>("Lock/Icon")->Play("shake");
  if (const HotelItemConfig* item = Items().GetItemConfigByID(itemId))
    TipBoxController::ShowTip(Localized("UI_common_unlock_hotel_level", item->UnlockLevel), &Object(), 0, TipHeight);
}

}  // namespace larkmoor
