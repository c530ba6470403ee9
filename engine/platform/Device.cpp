/*
 * Answers questions about the machine and the player's settings from SDL, the environment and the
 * system, and settles where data is kept. The first call of DataFolder fixes the folder for the
 * whole run, so SetDataFolder has to come before it and before Id, which stores its file there.
 * SetFirstId likewise counts only before the first Id. Runs without a screen get an empty
 * resolution and a clipboard kept in memory.
 */
#include "engine/platform/Device.h"

#include <SDL.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <sys/utsname.h>
#include <time.h>

#include <cstdio>
#include <cstdlib>
#include <fstream>

#include "engine/core/Log.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/RandomId.h"

namespace fs = std::filesystem;

namespace engine {
namespace {

fs::path chosenFolder;
std::string firstId;
std::atomic<bool> folderInUse = false;
std::optional<Reachability> pretendedNetwork;

// Made once, inside DataFolder. Without a chosen folder it makes a temporary one and removes it at
// the end of the program; a chosen one is left alone.
struct DataPlace {
  fs::path folder = chosenFolder;
  // Settled before the constructor fills in `folder`, and so still tells the two cases apart at
  // the end.
  const bool passing = folder.empty();

  DataPlace() {
    folderInUse = true;
    if (!passing) return;
    std::string name = (fs::temp_directory_path() / "larkmoor-XXXXXX").string();
    // Replaces the X's in `name` itself by a free name.
    if (!mkdtemp(name.data()))
      throw fs::filesystem_error("no temporary folder", name, {errno, std::generic_category()});
    folder = name;
  }
  ~DataPlace() {
    std::error_code ignored;
    if (passing) fs::remove_all(folder, ignored);
  }
};

std::string keptClipboard;  // for runs without a screen

std::string EnvironmentText(const char* name) {
  const char* value = std::getenv(name);
  return value ? value : "";
}

}  // namespace

const fs::path& Device::DataFolder() {
  static const DataPlace place;
  return place.folder;
}

void Device::SetDataFolder(fs::path folder) {
  folder = fs::absolute(folder);
  if (!folderInUse) {
    chosenFolder = std::move(folder);
  } else if (folder != DataFolder()) {
    Log::Error("the data folder is in use already; it stays " + DataFolder().string());
  }
}

fs::path Device::PlayersFolder() {
  const fs::path data = EnvironmentText("XDG_DATA_HOME");
  // A relative XDG_DATA_HOME counts as unset: both give ".local/share" under HOME.
  return (data.is_absolute() ? data : fs::path(EnvironmentText("HOME")) / ".local/share") / "larkmoor";
}

void Device::SetFirstId(std::string id) { firstId = std::move(id); }

std::string Device::Id() {
  static const std::string id = [] {
    const fs::path file = DataFolder() / "device-id";
    const auto kept = AtomicFile::Read(file);
    // Anything but 32 lowercase hex digits, such as a file cut short, is replaced by a new id.
    if (kept && kept->size() == 32 && kept->find_first_not_of("0123456789abcdef") == kept->npos) return *kept;
    std::string fresh = firstId.empty() ? RandomId() : firstId;
    // If this fails, the id still holds for this run, as it is static; the next run won't find it.
    if (auto failure = AtomicFile::Write(file, fresh)) Log::Warning("can't keep the device id: " + failure.message());
    return fresh;
  }();
  return id;
}

std::string Device::AppVersion() { return LARKMOOR_VERSION; }

int Device::VersionCode() {
  int major = 0, minor = 0, patch = 0;
  std::sscanf(LARKMOOR_VERSION, "%d.%d.%d", &major, &minor, &patch);
  // "1.2.3" gives 10203, and "1.2" gives 10200. The order holds while the last two parts stay
  // below 100: 1.100.0 would equal 2.0.0.
  return (major * 100 + minor) * 100 + patch;
}

std::string Device::Model() {
  std::string name;
  std::getline(std::ifstream("/sys/devices/virtual/dmi/id/product_name"), name);
  utsname system;
  // Without that file `name` stays empty, and the system and processor stand in, as in "Linux
  // x86_64".
  if (name.empty() && uname(&system) == 0) name = std::string(system.sysname) + " " + system.machine;
  return name;
}

int Device::MemoryMegabytes() { return SDL_GetSystemRAM(); }

std::string Device::Language() {
  const std::unique_ptr<SDL_Locale, void (*)(void*)> locales(SDL_GetPreferredLocales(), SDL_free);
  const SDL_Locale* first = locales.get();
  if (!first || !first->language || std::strlen(first->language) < 2) return "en";  // the "C" locale has one letter
  // "pt" with the country "BR" gives "pt-BR", without one "pt".
  return first->country ? std::string(first->language) + "-" + first->country : first->language;
}

int Device::ZoneOffset(int64_t unixSeconds) {
  const time_t moment = unixSeconds;
  tm local{};
  localtime_r(&moment, &local);
  return int(local.tm_gmtoff);
}

int Device::StandardZoneOffset(int64_t unixSeconds) {
  constexpr int HalfYear = 182 * 24 * 60 * 60;
  // Summer time adds to the offset, so the smaller of two values half a year apart is the standard
  // one. Berlin in July has 7200 now and 3600 in January: 3600. It works for both hemispheres.
  return std::min(ZoneOffset(unixSeconds), ZoneOffset(unixSeconds + HalfYear));
}

Reachability Device::Network() {
  if (pretendedNetwork) return *pretendedNetwork;
  ifaddrs* first = nullptr;
  if (getifaddrs(&first) != 0) return Reachability::None;
  const std::unique_ptr<ifaddrs, void (*)(ifaddrs*)> interfaces(first, freeifaddrs);
  for (const ifaddrs* each = first; each; each = each->ifa_next) {
    // Looks only at the machine's own interfaces and asks no server, so the best answer from here
    // is Local. Loopback is there even without a network and doesn't count.
    const bool up = (each->ifa_flags & IFF_UP) && (each->ifa_flags & IFF_RUNNING) && !(each->ifa_flags & IFF_LOOPBACK);
    // An interface may be listed without an address.
    const int family = each->ifa_addr ? each->ifa_addr->sa_family : AF_UNSPEC;
    if (up && (family == AF_INET || family == AF_INET6)) return Reachability::Local;
  }
  return Reachability::None;
}

void Device::PretendNetwork(std::optional<Reachability> network) { pretendedNetwork = network; }

bool Device::HasScreen() {
  // Without video there is no current driver, and the string_view below can't be made from null.
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return false;
  const std::string_view driver = SDL_GetCurrentVideoDriver();
  return driver != "dummy" && driver != "offscreen";
}

std::string Device::Resolution() {
  SDL_DisplayMode mode;
  if (!HasScreen() || SDL_GetCurrentDisplayMode(0, &mode) != 0) return {};
  return std::to_string(mode.w) + " x " + std::to_string(mode.h);
}

std::string Device::Clipboard() {
  if (!HasScreen()) return keptClipboard;
  const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
  return text ? text.get() : "";
}

void Device::SetClipboard(std::string_view text) {
  // Kept in any case: Clipboard reads it without a screen, and SDL needs the closing zero that a
  // string_view may lack.
  keptClipboard = text;
  if (HasScreen() && SDL_SetClipboardText(keptClipboard.c_str()) != 0) {
    Log::Warning(std::string("can't copy to the clipboard: ") + SDL_GetError());
  }
}

}  // namespace engine
