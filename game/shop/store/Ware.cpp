#include "game/shop/store/Ware.h"

#include "game/config/ResourceId.h"
#include "game/core/AppConst.h"
#include "game/shop/store/StoreModel.h"
#include "game/wallet/UserData.h"

namespace larkmoor {

Ware::Answer Ware::Buy(Vec2 from) const {
  if (state != ForSale || price.way == Price::Video) return Answer::Refused;
  if (price.way == Price::CardOnly) return Answer::NoCard;
  if (onAsked) onAsked();

  if (price.way == Price::Money) {
    using namespace AppConst;
    tempButRemoveAdsType = tempBuyStarPackType = tempBuySpecialPackType = tempBuyWeeklyCardType = "store";
    StoreModel::Instance().Purchase(shopId, from);
    return Answer::Done;
  }
  if (price.way != Price::Free) {
    if (price.amount < 1) return Answer::Refused;  // a price that a table has forgotten
    const bool coins = price.way == Price::Coins;
    if (!UserData::Instance().CosumeRes({coins ? ResourceId::Coin : ResourceId::Diamond, price.amount}, *price.reason))
      return coins ? Answer::NoCoins : Answer::NoDiamonds;
  }
  deliver(from);
  return Answer::Done;
}

void Ware::Watched(bool toTheEnd, Vec2 from) const {
  if (state != ForSale || price.way != Price::Video) return;
  if (onAsked) onAsked();
  if (toTheEnd) deliver(from);
}

}  // namespace larkmoor
