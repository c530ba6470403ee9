#include <string>

#include "engine/app/Script.h"
#include "game/core/Manager.h"

namespace larkmoor {
namespace {

// clock SECONDS: sets the device's clock ahead, or back.
void MoveClock(const std::string& seconds) {
  Clock& clock = World::Current().clock;
  clock.SetDeviceTime(clock.DeviceShows() + std::stoll(seconds) * 1000);
}

// away SECONDS: the game is put in the background, and brought back that much later.
void BeAway(const std::string& seconds) {
  World::Current().Pause(true);
  MoveClock(seconds);
  World::Current().Pause(false);
}

const bool clockCommands = Script::Add("clock", MoveClock) && Script::Add("away", BeAway);

}  // namespace
}  // namespace larkmoor
