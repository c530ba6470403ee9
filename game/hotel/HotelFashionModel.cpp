#include "game/hotel/HotelFashionModel.h"

#include "game/core/TimeText.h"
#include "game/hotel/BalanceRules.h"
#include "game/sdk/storage/StorageHotel.h"

namespace larkmoor {

void HotelFashionModel::AddFashion(int id, int duration) {
  constexpr int64_t ForGood = -1;
  auto& outfits = HotelSave().fashionData.fashions;
  StorageFashionItem* outfit = outfits.Find([&](const StorageFashionItem& item) { return item.id == id; });
  if (!outfit) {
    outfit = &outfits.Add();
    outfit->id = id;
  }
  if (outfit->timestamp == ForGood) return;
  outfit->timestamp = duration < 1 ? ForGood : CommonUtils::GetTimeStampSeconds() + duration;
  outfit->isNew = true;
}

}  // namespace larkmoor
