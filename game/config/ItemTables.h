#pragma once
#include <string>
#include <vector>

#include "engine/types/Record.h"

namespace larkmoor {

// Anything that a player can own, except what lies on the merge board.
struct HotelItemConfig {
  RECORD(HotelItemConfig)
  FIELD(Id, int) = 0;
  FIELD(Name, std::string);
  FIELD(Desc, std::string);
  FIELD(Type, int) = 0;         // see HotelItemModel
  FIELD(SubId, int) = 0;        // of the furniture or portrait
  FIELD(Duration, int) = 0;     // seconds that one lasts
  FIELD(UnlockLevel, int) = 0;  // decorated places
  FIELD(InitAmount, int) = 0;   // a new player's
  FIELD(CostDiamond, int) = 0;
  FIELD(PurchaseCount, int) = 0;  // for that price
  FIELD(EffectRatio, float) = 0;
  FIELD(Image, std::string);
  FIELD(ImageSmall, std::string);
  FIELD(FlyImage, std::string);

  // Of a piece for the showroom, Image has several names with "###" between them; the last is that of its picture.
  static constexpr int ShowroomPiece = 17;
  std::string Picture() const { return Type == ShowroomPiece ? Image.substr(Image.rfind('#') + 1) + "_2d_256" : Image; }
};

// What the shop sells for money.
struct HotelShopConfig {
  RECORD(HotelShopConfig)
  FIELD(Id, int) = 0;
  FIELD(Name, std::string);
  FIELD(Description, std::string);
  FIELD(Image, std::string);
  FIELD(ProductType, int) = 0;   // what is granted: see StoreModel
  FIELD(Amount, int) = 0;        // diamonds, or coins of the first world
  FIELD(Price, float) = 0;       // dollars
  FIELD(DiamondPrice, int) = 0;  // of what is sold for diamonds
  FIELD(Best_deal, int) = 0;     // above 0: it wears that tag
  FIELD(Product_Id, std::string);
  FIELD(LmtNum, int) = 0;  // a player may buy so many a day
  FIELD(Area, int) = 0;    // place in the shop window
  FIELD(OnSale, bool) = false;
  FIELD(OnMainPage, bool) = false;
  FIELD(ShowDiscount, float) = 0;
};

// What a bundle of the shop holds: lists of equal length.
struct HotelBundleConfig {
  RECORD(HotelBundleConfig)
  FIELD(BundleId, int) = 0;
  FIELD(ShopItemId, int) = 0;
  FIELD(Name, std::string);
  FIELD(Description, std::string);
  FIELD(Icon, std::string);
  FIELD(Image, std::string);
  FIELD(BundleItemList, std::vector<int>);
  FIELD(BundleItemCountList, std::vector<int>);
  FIELD(BundleItemType, std::vector<int>);  // 1 for the wallet, 2 for the merge board
  FIELD(LifeNum, int) = 0;                  // a player may buy so many a day
  FIELD(ValidTime, int) = 0;                // hours that a pack is offered
  FIELD(NextID, int) = 0;                   // the shop's row of the special pack that follows this one
  FIELD(CdTime, int) = 0;                   // hours from the end of the special pack before it
  FIELD(UnlockLevel, int) = 0;              // decorated places
};

// The store's items of the day and flash sales.
struct DailyShop {
  RECORD(DailyShop)
  FIELD(ShopItemId, int) = 0;
  FIELD(Type, int) = 0;  // the row of type 2 has the price of new offers
  FIELD(Id, int) = 0;    // of the merge item
  FIELD(Amount, int) = 0;
  FIELD(Price, std::vector<int>);     // 1 diamonds, 2 coins, 3 a video, 4 free; then how much
  FIELD(Refresh_gem_times, int) = 0;  // renewals a day
  FIELD(Refresh_gem_price, int) = 0;
  FIELD(Price_idex, int) = 0;  // how much dearer each further renewal gets
};

// The store's free gift, another one each day.
struct ShopDailyGiftConfig {
  RECORD(ShopDailyGiftConfig)
  FIELD(Id, int) = 0;
  FIELD(ItemID, std::vector<int>);
  FIELD(ItemNum, std::vector<int>);
};

// An offer that the outcome of a hotel level opens.
struct HotelSpecialOfferConfig {
  RECORD(HotelSpecialOfferConfig)
  FIELD(Id, int) = 0;
  FIELD(OfferType, int) = 0;  // of each type one offer at a time
  FIELD(ShopItemId, int) = 0;
  FIELD(Duration, int) = 0;  // seconds
  FIELD(OpenType,
        std::vector<int>);  // 1 once at OpenLevel, 2 every N passed levels of a map, 3 after a loss in N percent
  FIELD(OpenTypeParam, std::vector<int>);  // N
  FIELD(OpenLevel, int) = 0;
  FIELD(Discount, std::string);
  FIELD(RewardItemList, std::vector<int>);
  FIELD(RewardItemCountList, std::vector<int>);
  FIELD(Level, int) = 0;
};

struct NewVersionRewardConfig {
  RECORD(NewVersionRewardConfig)
  FIELD(BundleId, int) = 0;
  FIELD(BundleItemList, std::vector<int>);
  FIELD(BundleItemCountList, std::vector<int>);
};

// What energy costs the first, second, ... time on one day.
struct GemForEnergy {
  RECORD(GemForEnergy)
  FIELD(DailyPurchaseCount, int) = 0;
  FIELD(GemCost, int) = 0;
  FIELD(EnergyRecover, int) = 0;  // for a video; 0 ends that
};

}  // namespace larkmoor
