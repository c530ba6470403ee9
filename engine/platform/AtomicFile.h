#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <system_error>

namespace engine {

// Files that are never half written: whatever happens meanwhile, a reader finds the old content or the new one, whole.
class AtomicFile {
 public:
  // The content is on the disk when this returns. Missing folders are made; only the player may read the file.
  enum class Old { Dropped, Kept };  // what becomes of the content before: see PreviousOf
  [[nodiscard]] static std::error_code Write(const std::filesystem::path& file, std::string_view content,
                                             Old old = Old::Dropped);
  static std::filesystem::path PreviousOf(std::filesystem::path file) { return file += ".previous"; }

  // Where the new content grows until it is on the disk. A writer that was killed may have left it there, whole or not.
  static std::filesystem::path DraftOf(std::filesystem::path file) { return file += ".new"; }

  // None if there is no such file or it can't be read.
  static std::optional<std::string> Read(const std::filesystem::path& file);

  // The same for what must not be taken for missing: throws if it is there and can't be read now.
  static std::optional<std::string> ReadIfThere(const std::filesystem::path& file);

  // Renames a damaged file, so that nothing overwrites what may still be saved from it, and says so in the log.
  static void KeepAside(const std::filesystem::path& file);
};

}  // namespace engine
