#include "game/hotel/outfits/HotelFashionModel.h"

#include "game/config/ItemTables.h"
#include "game/core/TimeText.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/wallet/WalletHooks.h"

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

REGISTER(ItemKind, eBoosterType::Fashion, [](const HotelItemConfig& item, int, const ItemChangeReasonArgs&) {
  HotelFashionModel::Instance().AddFashion(item.Type, item.Duration);
  return true;
});

}  // namespace larkmoor
