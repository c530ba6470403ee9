#include "game/social/Claims.h"

#include <limits>

#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/sdk/storage/StorageRewardSendCenter.h"
#include "game/social/profile/UserBehaviourModel.h"

namespace larkmoor {

void Claims::Note(const std::string& id, const Rewards::Items& gifts) const {
  constexpr int64_t Never = std::numeric_limits<int64_t>::max();  // by itself
  const OwedPrize debt = DebtOf(id);
  if (debt.WasAdded()) return;
  debt.Add(gifts, {.due = Never, .reported = {id}});
  UserBehaviourModel::AddBehaviourCnt(UserBehaviourType::ClaimCnt, 1);
}

bool Claims::AreOnDisk() { return StorageManager::Instance().SaveToLocalAndWait(); }

std::vector<std::string> Claims::Unanswered() const {
  std::vector<std::string> ids;
  for (const auto& [eventId, debt] : HotelSave().rewardSendCenter) {
    if (debt.eventType == kind) ids.push_back(debt.biReasonParams[0]);
  }
  return ids;
}

}  // namespace larkmoor
