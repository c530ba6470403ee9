#pragma once
#include <filesystem>
#include <mutex>
#include <string>
#include <string_view>

namespace larkmoor {

// Random bytes that a deployment sets for all its players: in the environment, as hexadecimal digits. "save-key" is
// LARKMOOR_SAVE_KEY there. Where none is set, the first start makes some and keeps them in the data folder, for the
// player's eyes only. Any thread may read them.
class DeploymentSecret {
 public:
  // If there is both a set and a kept one. Whatever enciphers files must stay with the one that they were written with.
  enum class First { Set, Kept };
  // Throws if one is there that can't be used: going on with another would make what players have unreadable.
  DeploymentSecret(std::string_view name, size_t size, First first = First::Set);

  const std::string& Bytes();
  const std::string& BytesForReading() const { return bytes_; }  // keeps no new one on the disk
  bool IsNew() const { return !kept_; }                          // nobody had set or kept one

 private:
  std::mutex guard_;
  std::filesystem::path file_;
  std::string bytes_;
  bool kept_ = true;
};

}  // namespace larkmoor
