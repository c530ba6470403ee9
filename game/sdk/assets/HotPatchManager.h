#pragma once
#include <string>
#include <vector>

// Patches of the program that come with the content (game/core/Patch.h): tables/Patches/patchlist.txt names them, one a
// line. Each is the SHA-256 of the game that it was made for, a shared object, and the Ed25519 signature of both. The
// public key is the deployment's "patch-key"; where there is none, no patch is loaded.
namespace larkmoor::HotPatchManager {

// Loads them, in the list's order, in place of those that are loaded. Answers with their names. One that isn't the
// maker's is an error in the log; one for another build is only passed over.
std::vector<std::string> Init();
void Clear();  // every hook does again what it did before

}  // namespace larkmoor::HotPatchManager
