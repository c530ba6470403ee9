#pragma once
#include <map>
#include <string>

// The files of tables and texts that the remote configuration replaces: "game", "world", "map11configs", "locale_en".
// They change only in ReloadConfigs, so nothing changes in the middle of play, and nothing serves unchecked.
namespace larkmoor::RemoteFiles {

using Texts = std::map<std::string, std::string>;

Texts& InUse();
std::string TextOf(const std::string& key);  // empty: the shipped one serves

// Puts in use all that are sound. One that is broken, lacks a table, or adds a fault to those that CheckConfigs finds
// is refused whole, with a line in the log. `readAnew` makes all modules read what is in use.
void Adopt(const Texts& offered, void (*readAnew)());

}  // namespace larkmoor::RemoteFiles
