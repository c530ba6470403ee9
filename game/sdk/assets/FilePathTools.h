#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace larkmoor {

// Where bundles lie. Their names, such as "atlas/lobby.ab", come from lists that a server may send: one that leads out
// of its folder gives none.
namespace FilePathTools {

std::filesystem::path DownloadFolder();
std::optional<std::filesystem::path> GetDownloadPath(std::string_view bundle);  // there, whether it exists or not
// The downloaded one, or else the one that came with the game. None if there is neither.
std::optional<std::filesystem::path> GetBundleLoadPath(std::string_view bundle);
inline bool IsFileExists(std::string_view bundle) { return GetBundleLoadPath(bundle).has_value(); }

std::string AssetBundleDownloadPath();      // the server's address; empty if there is none
bool IsPlainName(std::string_view name);    // means the same in a path and in an address, and leads out of neither
std::string GetUrl(std::string_view name);  // of a file on the server; empty without one, or if the name isn't plain

}  // namespace FilePathTools

namespace AssetUtils {

std::string BuildFileMd5(const std::filesystem::path& file);  // empty if it can't be read

}  // namespace AssetUtils

}  // namespace larkmoor
