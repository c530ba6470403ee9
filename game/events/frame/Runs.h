#pragma once
#include <string>
#include <vector>

#include "game/sdk/storage/StorageDictionary.h"

namespace larkmoor {
struct ResActivity;
}

// The runs of events that this player has met. What an event remembers of them stands in a map of StorageHotelActivity,
// a record for each. Nobody but this file removes any, whatever the date says.
namespace larkmoor::Activity::Runs {

// As the player knows it. An operator who changes the first day of a row gives new numbers to all its runs: of one
// type, those that begin at the same time are the same. And the run that the player is in goes on to its end, since
// they may have bought something for it.
ResActivity Known(ResActivity run);

void Begin(const std::string& storageKey);  // the player is in it from now on, also if no schedule says so again

bool IsOver(const std::string& storageKey);  // as is one that nobody knows any more

// Of the runs with these keys, those that may be forgotten. The last few stay, and so does each until well after its
// end.
std::vector<std::string> LongOver(std::vector<std::string> keys);

// A run's record, a new one if need be. Old ones make room for it, but for boards with gifts beside them.
template <class Record>
Record& RecordOf(const std::string& key, StorageDictionary<std::string, Record>& records) {
  if (Record* known = records.Find(key)) return *known;
  std::vector<std::string> keys;
  for (const auto [each, record] : records) {
    if constexpr (requires { record.rewards; })
      if (!record.rewards.Empty()) continue;
    keys.push_back(each);
  }
  for (const std::string& old : LongOver(std::move(keys))) records.Remove(old);
  return records.GetOrAdd(key);
}

}  // namespace larkmoor::Activity::Runs
