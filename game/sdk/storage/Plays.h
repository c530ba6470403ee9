#pragma once
#include <cstdint>

namespace larkmoor {

struct SaveTree;
struct StorageCommon;

// The hotel that was played last opens, on whatever computer. For that, a save notes the version that it had when it
// was last played on each: so two copies tell which goes on from the other, and only who has played both must choose.
namespace Plays {

void Note(SaveTree& save);             // before it is written; which is no change
void Add(StorageCommon& save);         // for what Note doesn't see by itself
void NoteUpload(StorageCommon& save);  // before it goes up; which is no change, either

// Something was played that the other lacks. `common` is the last version that both are known to come from.
bool HasMore(const StorageCommon& save, const StorageCommon& other, uint64_t common = 0);

// It has grown out of the other: all that ever went up of that one is in it, also what isn't played.
bool Includes(const StorageCommon& save, const StorageCommon& other);

void Outdo(StorageCommon& save, const StorageCommon& other);  // the player has decided against that one

}  // namespace Plays

}  // namespace larkmoor
