#pragma once

// Which of the hotel's features are open yet. Each opens once the player has decorated so many places of the home;
// those that ask for a map may also be kept for later maps.
namespace larkmoor::HotelUnlockModel {

bool IsLikeUnlock();
bool IsSmileUnlock();
bool IsMatchRoomUnlock();
bool IsVipGuestUnlock();

bool IsEnableLike(int mapId);
bool IsEnableSmile(int mapId);
bool IsEnableMatchRoom(int mapId);
bool IsEnableVipGuest(int mapId);

bool IsUpgradeUnlock();
bool IsCancelMoveUnlock();
bool IsWorlMapUnlock();
bool IsFashionUnlock();

}  // namespace larkmoor::HotelUnlockModel
