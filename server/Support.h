#pragma once
#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>

// What an operator does about players' letters. The server may run meanwhile.
namespace larkmoor::server::Support {

std::string OpenLetters(const std::filesystem::path& data);  // a text with those that have no answer yet
// False if that player has never written.
bool Reply(const std::filesystem::path& data, uint64_t player, std::string_view text, int64_t now);

}  // namespace larkmoor::server::Support
