#include "game/social/Claims.h"

#include <limits>

#include "game/rewards/RewardSendCenter.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/sdk/storage/StorageRewardSendCenter.h"

namespace larkmoor {

void Claims::Note(const std::string& id, const std::vector<ItemData>& gifts) const {
  auto debt = std::make_unique<StorageRewardSendCenter>();
  debt->eventId = DebtOf(id);
  debt->eventType = kind;
  debt->biReason = "RewardCenter";
  debt->biReasonParams.Add(id);
  debt->sendTime = std::to_string(std::numeric_limits<int64_t>::max());  // never due by itself
  for (const ItemData& gift : gifts) {
    debt->rewardIds.Add(gift.id);
    debt->rewardCounts.Add(gift.count);
  }
  RewardSendCenter::Instance().Resigter(std::move(debt));
  StorageManager::Instance().SaveToLocalAndWait();
}

std::vector<std::string> Claims::Unanswered() const {
  std::vector<std::string> ids;
  for (const auto& [eventId, debt] : HotelSave().rewardSendCenter) {
    if (debt.eventType == kind) ids.push_back(debt.biReasonParams[0]);
  }
  return ids;
}

}  // namespace larkmoor
