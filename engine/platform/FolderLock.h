#pragma once
#include <filesystem>
#include <optional>
#include <stdexcept>
#include <string>

namespace engine {

// Keeps a folder to one program, until that ends, however it ends.
class FolderLock {
 public:
  // Another one has it. Who comes second can knock there, and learns within seconds whether anybody has heard it.
  struct Taken : std::runtime_error {
    explicit Taken(const std::filesystem::path& folder);
    bool Knock(const std::string& word) const;
    std::filesystem::path folder;
  };
  explicit FolderLock(const std::filesystem::path& folder);  // throws Taken
  std::optional<std::string> HearKnock() const;              // the word that came with it
  ~FolderLock();
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;

 private:
  std::filesystem::path folder_;
  int descriptor_;
};

}  // namespace engine
