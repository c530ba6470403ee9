#pragma once
#include <string>
#include <vector>

#include "engine/types/Record.h"

namespace larkmoor {

struct StorageSnapshot {
  RECORD(StorageSnapshot)
  FIELD(name, std::string);
  FIELD(createTime, std::string);  // "03/07 15:05:09", as the tester's clock showed it
  FIELD(data, std::string);        // the whole save

  bool valid() const { return !name.empty() && !data.empty(); }
};

// Named copies of the save, for testers to come back to. They lie enciphered in the preferences.
namespace DebugModel {

StorageSnapshot GetStorageSnapshot(const std::string& name);  // not valid if it is missing or damaged
std::vector<StorageSnapshot> GetStorageSnapshots();           // the oldest first
void CreateStorageSnapshot(const std::string& name);          // without a name it is called by its time
void DeleteStorageSnapshot(const std::string& name);          // without a name: all

// Starts over as a player whom the server doesn't know: with that snapshot, or without a name with nothing. Of the
// preferences only the snapshots stay. False, and nothing changes, if the snapshot can't be read.
bool ResetStorage(const std::string& name = {});

}  // namespace DebugModel
}  // namespace larkmoor
