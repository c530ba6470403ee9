// pictures FOLDER: one of every window there is, with the sample that it was registered with.
#include <algorithm>

#include "engine/app/App.h"
#include "engine/app/Script.h"
#include "game/ui/UIManager.h"
#include "game/ui/WindowClass.h"

namespace larkmoor {
namespace {

constexpr double SecondsToComeIn = 1.2;

Routine Pictures(std::string folder) {
  std::filesystem::create_directories(folder);
  for (const WindowClass& known : WindowClass::All()) {
    UIManager::Instance().ClearAllWindows();
    std::string name = known.path + "@" + known.name;
    UIManager::Instance().Open(name);
    co_await RealSeconds{SecondsToComeIn};
    co_await EndOfFrame{};
    std::ranges::replace(name, '/', '-');
    if (!App::Current().Shot(folder + "/" + name + ".png")) throw std::runtime_error("no picture of " + name);
  }
}

const bool picturesCommand = Script::AddLong("pictures", Pictures);

}  // namespace
}  // namespace larkmoor
