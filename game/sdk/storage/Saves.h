#pragma once

// The three roots of the player's save. Don't keep what they hold: the server may send another save.
namespace larkmoor {

struct StorageCommon;
struct StorageHome;
struct StorageHotel;

StorageCommon& CommonSave();  // account and device
StorageHome& HomeSave();      // the rooms
StorageHotel& HotelSave();    // all else

}  // namespace larkmoor
