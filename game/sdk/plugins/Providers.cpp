#include "game/sdk/plugins/Providers.h"

#include <fstream>

#include "engine/app/Trace.h"
#include "engine/platform/Device.h"
#include "engine/types/Json.h"
#include "game/sdk/core/Utils.h"

namespace larkmoor {

using namespace engine;

void GroupLogProvider::SendLog(std::string_view logFilePath) {
  for (const auto& member : members_) member->SendLog(logFilePath);
}

void GroupLogProvider::SendErrorReport(const PARAMErrorReport& report) {
  for (const auto& member : members_) member->SendErrorReport(report);
}

void GroupDataStatProvider::TrackEvent(std::string_view eventId, int64_t secondsInUTC, std::string_view info) {
  for (const auto& member : members_) member->TrackEvent(eventId, secondsInUTC, info);
}

void GroupDataStatProvider::TrackLogin(std::string_view userId, int64_t secondsInUTC) {
  TrackEvent("login", secondsInUTC, Json().Set("userId", userId).Text());
}

std::string GroupDataStatProvider::GetTrackeeID() const {
  for (const auto& member : members_) {
    if (std::string id = member->GetTrackeeID(); !id.empty()) return id;
  }
  return {};
}

void WriteProviderLog(std::string_view provider, std::string_view line, Traced traced) {
  constexpr uintmax_t MostBytes = 1 << 20;
  const auto file = Device::DataFolder() / "providers.log";
  std::error_code missing;
  if (std::filesystem::file_size(file, missing) > MostBytes && !missing)
    std::filesystem::rename(file, Device::DataFolder() / "providers.previous.log", missing);

  std::ofstream(file, std::ios::app) << Utils::GetTimeStampDateString(Utils::TotalMilliseconds()) << ' ' << provider
                                     << ' ' << line << '\n';
  if (traced == Traced::Yes) Trace::Tell(provider, line);
}

}  // namespace larkmoor
