#pragma once
#include <filesystem>

namespace engine {

// Keeps a folder to one program, until that ends, however it ends. Throws if another one has it.
class FolderLock {
 public:
  explicit FolderLock(const std::filesystem::path& folder);
  ~FolderLock();
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;

 private:
  int descriptor_;
};

}  // namespace engine
