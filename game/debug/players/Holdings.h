#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace larkmoor {

// All in the save that a player pays with or pays for. The first word is the kind: {"thing 10101", 2}, {"stars", 5}.
using Holdings = std::map<std::string, int64_t>;

Holdings HoldingsInSave();

// The first holding that has become less although nothing that it can buy has become more; empty if there is none.
// What is spent in a level buys nothing that lasts: it is gone with the level, as when the player gives that up.
std::string Unrewarded(const Holdings& before, const Holdings& after, bool inLevel = false);

bool IsPrize(std::string_view reward);  // of an event, as told to Trace
bool NotesPrize(const Holdings& before, const Holdings& after);

std::vector<std::string> RunsOnlyIn(const Holdings& these, const Holdings& others);

std::string Changes(const Holdings& before, const Holdings& after);  // " [energy -1] [thing 10101 1]"

}  // namespace larkmoor
