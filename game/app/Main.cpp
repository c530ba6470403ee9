#include <cstdio>
#include <ctime>
#include <span>

#include "engine/app/App.h"
#include "engine/core/Log.h"
#include "engine/platform/Device.h"
#include "engine/platform/Memory.h"
#include "game/app/ServerLink.h"
#include "game/app/StartGame.h"
#include "game/core/LocalizationManager.h"
#include "game/sdk/account/ProfileSync.h"
#include "game/sdk/storage/StorageManager.h"

// Who plays sees only what is wrong; with --trace, all. Scripts read the lines as they are.
static void TellPerson(const engine::Options& options) {
  using namespace engine;
  if (options.Scripted()) return;
  Log::SetSink([all = options.trace](LogLevel level, std::string_view line) {
    if (level == LogLevel::Info && !all) return;
    timespec now{};
    clock_gettime(CLOCK_REALTIME, &now);
    tm local{};
    localtime_r(&now.tv_sec, &local);
    const char* mark = level == LogLevel::Error ? "error: " : level == LogLevel::Warning ? "warning: " : "";
    std::fprintf(stderr, "%02d:%02d:%02d.%03d %s%.*s\n", local.tm_hour, local.tm_min, local.tm_sec,
                 int(now.tv_nsec / 1'000'000), mark, int(line.size()), line.data());
  });
}

static int Play(const engine::Options& options) {
  using namespace engine;
  App app(options);
  const larkmoor::ServerLink server(options);
  if (!larkmoor::ReadProgress(app)) return app.Run(), 1;
  larkmoor::StartGame(app);
  app.saveAsJson = [] { return larkmoor::StorageManager::Instance().ToJson(); };
  app.keepSave = [] {
    const bool kept = larkmoor::StorageManager::Instance().SaveToLocalAndWait();
    return kept ? "" : larkmoor::Localized("UI_save_not_kept", Device::DataFolder().string());
  };
  app.lingers = [] { return larkmoor::ProfileSync::Instance().IsSendingTheLast(); };
  if (options.open.empty()) larkmoor::EnterGame();
  return app.Run();
}

static int PlayAlone(const engine::Options& options) {
  try {
    return Play(options);
  } catch (const engine::FolderLock::Taken& taken) {
    if (options.Scripted()) throw;
    if (taken.Knock(options.link)) return 0;  // the game that runs comes to the front
  }
  return Play(options);  // one that was just ending has gone by now
}

int main(int count, char** arguments) {
  using namespace engine;
  UseLargePages();
  const std::span<const char* const> given(arguments + 1, size_t(count) - 1);
  for (std::string_view argument : given) {
    if (argument != "--help") continue;
    std::fputs(Options::Help.data(), stdout);
    return 0;
  }
  std::string problem;
  auto options = Options::Parse(given, problem);
  if (!options) {
    std::fprintf(stderr, "%s; --help tells more\n", problem.c_str());
    return 2;
  }
  TellPerson(*options);
  try {
    return PlayAlone(*options);
  } catch (const std::exception& failure) {
    App::Alert(*options, std::string("Larkmoor can't start: ") + failure.what());
    return 1;
  }
}
