#pragma once
#include <string>
#include <vector>

// Patches of the program that come with the content: tables/Patches/patchlist.txt names them, one a line. Each ends in
// the Ed25519 signature of what stands before; the public key is the deployment's "patch-key". The game has nothing to
// run them with: they are only checked.
namespace larkmoor::HotPatchManager {

std::vector<std::string> Init();  // those that are the maker's, in the list's order; any other is an error in the log

}  // namespace larkmoor::HotPatchManager
