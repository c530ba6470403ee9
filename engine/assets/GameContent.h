#pragma once
#include <filesystem>

namespace engine {

// Lets ContentFiles::Shared() find the game's content: what people have written and what the build made of it, or, if
// `packed`, the bundles that an installed game has in their place.
void OpenGameContent(bool packed = false);

bool ContentIsPacked();
std::filesystem::path ShippedBundles();  // the folder with the bundles and their list, once the build has made them

}  // namespace engine
