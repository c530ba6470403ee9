#include "game/hotel/level/HotelUnlockModel.h"

#include "game/config/HotelConfigManager.h"
#include "game/core/HotelConst.h"
#include "game/flow/UnlockManager.h"
#include "game/hotel/map/HotelMapModel.h"

namespace larkmoor {
namespace {

using UnlockManager::IsArriveUnlockNode;

const HotelGlobalConfig& Gates() { return HotelConfigManager::Instance().Global(); }

bool IsFor(int mapId, int gate) { return mapId >= CommonUtils::GetMapIdByLevelId(gate); }

}  // namespace

bool HotelUnlockModel::IsLikeUnlock() { return IsArriveUnlockNode(Gates().LockLike); }
bool HotelUnlockModel::IsSmileUnlock() { return IsArriveUnlockNode(Gates().LockSmile); }
bool HotelUnlockModel::IsMatchRoomUnlock() { return IsArriveUnlockNode(Gates().LockRoomType); }
bool HotelUnlockModel::IsVipGuestUnlock() { return IsArriveUnlockNode(Gates().LockVip); }

bool HotelUnlockModel::IsEnableLike(int mapId) { return IsLikeUnlock() && IsFor(mapId, Gates().LockLike); }
bool HotelUnlockModel::IsEnableSmile(int mapId) { return IsSmileUnlock() && IsFor(mapId, Gates().LockSmile); }
bool HotelUnlockModel::IsEnableMatchRoom(int mapId) {
  return IsMatchRoomUnlock() && IsFor(mapId, Gates().LockRoomType);
}
bool HotelUnlockModel::IsEnableVipGuest(int mapId) { return IsVipGuestUnlock() && IsFor(mapId, Gates().LockVip); }

// Nobody is to pay for what they haven't worked with.
bool HotelUnlockModel::IsUpgradeUnlock() {
  return IsArriveUnlockNode(Gates().OpenUpgradeButton) &&
         HotelMapModel::Instance().GetLatestLevelId() > HotelConst::MinLevelId;
}
bool HotelUnlockModel::IsCancelMoveUnlock() { return IsArriveUnlockNode(Gates().CancelMoveUnlockLevel); }
bool HotelUnlockModel::IsWorlMapUnlock() { return IsArriveUnlockNode(Gates().OpenMapButton); }
bool HotelUnlockModel::IsFashionUnlock() { return IsArriveUnlockNode(Gates().OpenFashionButton); }

}  // namespace larkmoor
