/*
 * Turns items, rewards and shop rows into the pictures and words that players see. Item data comes
 * from HotelItemModel, shop rows from the configuration, and the price in the player's words from
 * a hook.
 */
#include "game/ui/ItemText.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ItemTables.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/core/Format.h"
#include "game/core/TimeText.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor::CommonUtils {
namespace {

bool IsEndlessEnergy(int itemId) {
  return HotelItemModel::Instance().GetItemTypeById(itemId) == eBoosterType::EnergyInfinite;
}

}  // namespace

std::string GetItemText(int itemId, int count) {
  const HotelItemConfig* item = HotelItemModel::Instance().GetItemConfigByID(itemId);
  // Two pieces of an item with Duration 30 are written as a time of 60; without a duration they
  // read "x2".
  return item && item->Duration > 0 ? GetInfinityEnergyNumText(count * item->Duration) : Format("x{0}", count);
}

void SetRewardIconAndCountAuto(const Ref<Image>& icon, int rewardId, int min, const Ref<Text>& count,
                               bool useNativeSize, int max, std::string_view prefix) {
  if (icon) {
    icon->sprite =
        rewardId < 0 ? Assets::Get<Sprite>("icons/gift") : HotelItemModel::Instance().GetItemSprite(rewardId);
    if (useNativeSize) icon->SetNativeSize();
    icon->Object().SetScale(1);
  }
  if (!count) return;
  const bool energy = IsEndlessEnergy(rewardId);
  const auto amount = [&](int number) {
    // For endless energy the number itself is taken as the time, without the item's Duration.
    // Callers with a number of pieces can set GetItemText over it, as MakeTip does.
    return energy ? GetInfinityEnergyNumText(number) : Format("{0}{1}", prefix, number);
  };
  // The default max of -1 is below any usual min, so a single amount appears; equal bounds give
  // one as well.
  count->SetText(min < max ? amount(min) + "-" + amount(max) : amount(min));
  count->Object().SetActive(true);
}

std::string GetLocalizedPriceString(int shopId) {
  const HotelShopConfig* row = RavadIvodConfigManager::Instance().ShopList.Find(shopId);
  if (!row) return {};
  const std::string price = ServicePrice(shopId);
  return price.empty() ? Format("${0}", row->Price) : price;
}

}  // namespace larkmoor::CommonUtils
