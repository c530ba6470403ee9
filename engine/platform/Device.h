#pragma once
#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

enum class Reachability { None, Mobile, Local };

// What the game may ask about the machine and itself.
class Device {
 public:
  // Where everything that outlives the game is kept. A program that names no folder, such as a test, gets an empty one
  // that goes when it ends, so that it never meets a player's files.
  static const std::filesystem::path& DataFolder();
  static void SetDataFolder(std::filesystem::path folder);  // first thing in the program
  static std::filesystem::path PlayersFolder();             // the usual place for it on this system

  static std::string Id();                 // random, made at the first start and kept in the data folder
  static void SetFirstId(std::string id);  // 32 hexadecimal digits, in place of random ones; before Id is asked
  static std::string AppVersion();
  static int VersionCode();  // 1.2.3 gives 10203
  static std::string Model();
  static int MemoryMegabytes();
  static std::string Language();  // the player's first choice, such as "en" or "pt-BR"

  // Seconds east of Greenwich at a moment in Unix time, with daylight saving or without.
  static int ZoneOffset(int64_t unixSeconds);
  static int StandardZoneOffset(int64_t unixSeconds);

  static Reachability Network();                                    // never Mobile here
  static void PretendNetwork(std::optional<Reachability> network);  // for tests; none: the truth again
  static bool HasScreen();                                          // false in headless runs
  static std::string Resolution();                                  // of the screen, "1920 x 1080"; empty without one

  static std::string Clipboard();
  static void SetClipboard(std::string_view text);
};

}  // namespace engine
