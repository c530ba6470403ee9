#pragma once
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The game's content by path ("ui/Common/Notice.ui"), from folders and packed bundles. The root added first wins,
// unless its file is damaged. So is a bundle's JSON that is broken, or empty where that of a later root isn't. In each
// root, the path is sought as written, then in any case.
class ContentFiles {
 public:
  static ContentFiles& Shared();
  ContentFiles();
  ~ContentFiles();

  // False, and a line in the log, if it is missing or damaged. Adding a root again opens it anew in its old place.
  bool AddRoot(const std::filesystem::path& folderOrBundle);
  bool AddRootInFront(const std::filesystem::path& folderOrBundle);  // wins over all that are there

  std::optional<std::string> Read(std::string_view path) const;
  bool Exists(std::string_view path) const;
  std::vector<std::string> List(std::string_view prefix) const;  // in any case; sorted, each path once

  // Packs these files into one bundle, the same bytes each time.
  bool WriteBundle(std::vector<std::string> paths, const std::filesystem::path& bundle) const;

 private:
  class Root;
  class Folder;
  class Bundle;
  static std::unique_ptr<Root> Open(const std::filesystem::path& folderOrBundle);
  template <class Accept>
  bool Find(std::string_view path, Accept accept) const;

  std::vector<std::unique_ptr<Root>> roots_;
};

}  // namespace engine
