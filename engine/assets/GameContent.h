#pragma once

namespace engine {

// Lets ContentFiles::Shared() find the game's content: what people have written, and what the build made of it.
void OpenGameContent();

}  // namespace engine
