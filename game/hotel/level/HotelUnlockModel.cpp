#include "game/hotel/level/HotelUnlockModel.h"

#include "game/config/HotelConfigManager.h"
#include "game/core/HotelConst.h"
#include "game/flow/UnlockManager.h"

namespace larkmoor {
namespace {

using UnlockManager::IsArriveUnlockNode;

const HotelGlobalConfig& Gates() { return HotelConfigManager::Instance().Global(); }

bool IsOpenOn(int mapId, int gate) { return IsArriveUnlockNode(gate) && mapId >= CommonUtils::GetMapIdByLevelId(gate); }

}  // namespace

bool HotelUnlockModel::IsEnableLike(int mapId) { return IsOpenOn(mapId, Gates().LockLike); }
bool HotelUnlockModel::IsEnableSmile(int mapId) { return IsOpenOn(mapId, Gates().LockSmile); }
bool HotelUnlockModel::IsEnableMatchRoom(int mapId) { return IsOpenOn(mapId, Gates().LockRoomType); }
bool HotelUnlockModel::IsEnableVipGuest(int mapId) { return IsOpenOn(mapId, Gates().LockVip); }

bool HotelUnlockModel::IsUpgradeUnlock() { return IsArriveUnlockNode(Gates().OpenUpgradeButton); }
bool HotelUnlockModel::IsCancelMoveUnlock() { return IsArriveUnlockNode(Gates().CancelMoveUnlockLevel); }
bool HotelUnlockModel::IsWorlMapUnlock() { return IsArriveUnlockNode(Gates().OpenMapButton); }
bool HotelUnlockModel::IsFashionUnlock() { return IsArriveUnlockNode(Gates().OpenFashionButton); }

}  // namespace larkmoor
