#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

// The secret that game and server share, and what a login proves with it.

namespace larkmoor {

// LARKMOOR_API_SECRET. Where that isn't set, the file "api-secret" in the folder, which the first call makes for its
// owner's eyes only. Never empty.
std::string ReadApiSecret(const std::filesystem::path& folder);

std::string DeviceChecksum(std::string_view deviceId, std::string_view secret);
bool SameProof(std::string_view a, std::string_view b);  // takes equally long wherever they differ

// Somebody on the social network, which is a local one: a name and a password.
struct SocialAccount {
  static constexpr size_t LongestName = 100;  // bytes; whoever types one has 24 characters

  std::string name;
  std::string proof;  // of the password, which itself never leaves the dialog; none if an older game has signed in

  static std::string NameIn(std::string_view typed);  // without blanks at its ends, which nobody could see
  static SocialAccount With(std::string name, std::string_view password);

  std::string Id() const;  // digits
  std::string Token(std::string_view secret) const;
  static std::optional<SocialAccount> FromToken(std::string_view token, std::string_view secret);  // none if unsound
};

// A save as it lies on the server, where nobody needs the device's id: it is all that a login takes.
std::string WithoutDeviceId(std::string_view save);

}  // namespace larkmoor
