#pragma once

namespace engine {

// Lets the program's memory come in large pieces: pictures fill megabytes at once, and on many machines the first touch
// of each small page costs more than what is then written there. To be called before anything else.
void UseLargePages();

// Gives back to the system what came free since. Takes milliseconds, so it belongs where nobody waits for a frame.
void ReturnFreeMemory();

float MegabytesInUse();  // by this program, as the system sees it

}  // namespace engine
