#pragma once
#include <string>

namespace larkmoor {

// An address that a letter, an announcement or the like names, as the game may follow it: one that begins with https://
// or leads to the game's own server. "/pictures/tea.jpg" lies there, too. Empty for any other.
std::string OutsideAddress(const std::string& address);

}  // namespace larkmoor
