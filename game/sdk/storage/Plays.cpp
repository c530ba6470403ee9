#include "game/sdk/storage/Plays.h"

#include <algorithm>

#include "engine/net/Digest.h"
#include "engine/platform/Device.h"
#include "game/sdk/storage/SaveTree.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageMap.h"
#include "game/sdk/storage/StorageMarchCooking2022.h"
#include "game/sdk/storage/StorageMergeBoard.h"
#include "game/sdk/storage/StorageMergeTasks.h"

namespace larkmoor {
namespace {

// Rises with each thing that somebody plays, and never by a mere look.
int64_t CountIn(const SaveTree& save) {
  const StorageHotel& hotel = save.StorageHotel;
  int64_t plays = save.StorageCommon.revenueCount + save.StorageHome.unlockNodeCount;
  const auto add = [&](const auto& counts) {
    for (const auto [of, count] : counts) plays += count;
  };
  const auto addBoards = [&](const auto& boards) {
    for (const auto [id, board] : boards) {
      plays += board.mergeCount + board.finishTaskCount;
      add(board.lineProducts);
    }
  };
  add(hotel.gameProfileData.behaviourData.behaviourMap);
  for (const StorageMap& map : hotel.maps) add(map.enterLevelCnt);
  for (const auto [id, room] : save.StorageHome.rooms) {
    for (const auto [place, node] : room.nodes) plays += !node.selectedItemId->empty();
  }
  for (const auto [id, orders] : hotel.taskGroups) plays += int64_t(orders.completedTasks.Count());
  addBoards(hotel.mergeBoards);
  addBoards(hotel.hotelActivityData->activityBoard);
  for (const auto [id, run] : hotel.hotelActivityData->activityMarchCooking2022) plays += run.rankData.playerScore;
  return plays;
}

// The save stays at its version.
void NoteVersion(StorageDictionary<std::string, uint64_t>& versions) {
  const uint64_t version = StorageChanges::localVersion;
  versions.Set(Digest::Sha1(Device::Id()), version);  // the id itself is all that a login takes
  StorageChanges::localVersion = version;
}

bool IsByOlderGame(const StorageCommon& save) { return save.lastPlays.Empty() && save.updatedAt != 0; }

}  // namespace

void Plays::Note(SaveTree& save) {
  StorageCommon& common = save.StorageCommon;
  const int64_t before = common.plays, now = CountIn(save);
  if (now == before) return;
  SetNumber(common.plays, now);
  if (now < before) return;  // an event is over

  if (!IsByOlderGame(common)) SetNumber(common.updatedAt, GameClock().ServerTime());
  NoteVersion(common.lastPlays);
}

void Plays::Add(StorageCommon& save) { save.plays = 0; }  // so Note finds more
void Plays::NoteUpload(StorageCommon& save) { NoteVersion(save.lastUploads); }

// A play up to the common version is in both, unless the other has come from a backup since.
bool Plays::HasMore(const StorageCommon& save, const StorageCommon& other, uint64_t common) {
  for (const auto [computer, version] : save.lastPlays) {
    const uint64_t there = other.lastPlays.Get(computer);
    if (version != there && version > std::min(there, common)) return true;
  }
  return IsByOlderGame(save);  // nobody knows
}

bool Plays::Includes(const StorageCommon& save, const StorageCommon& other) {
  if (other.lastUploads.Empty()) return false;  // an older version noted none
  for (const auto [computer, version] : other.lastUploads) {
    if (save.lastUploads.Get(computer) < version) return false;
  }
  return true;
}

void Plays::Outdo(StorageCommon& save, const StorageCommon& other) {
  for (const auto [computer, version] : other.lastPlays)
    save.lastPlays.Set(computer, std::max(version, save.lastPlays.Get(computer)));
  Add(save);  // choosing is playing
}

}  // namespace larkmoor
