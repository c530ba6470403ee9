#include <cstdio>
#include <span>

#include "engine/app/App.h"
#include "engine/platform/Memory.h"
#include "game/app/ServerLink.h"
#include "game/app/StartGame.h"
#include "game/sdk/storage/StorageManager.h"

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
  try {
    App app(*options);
    const larkmoor::ServerLink server(*options);
    larkmoor::StartGame(app);
    app.saveAsJson = [] { return larkmoor::StorageManager::Instance().ToJson(); };
    app.keepSave = [] { return larkmoor::StorageManager::Instance().SaveToLocalAndWait(); };
    if (options->open.empty()) larkmoor::EnterGame();
    return app.Run();
  } catch (const std::exception& failure) {
    App::Alert(*options, std::string("Larkmoor can't start: ") + failure.what());
    return 1;
  }
}
