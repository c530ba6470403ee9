#include <string>

#include "engine/app/Script.h"
#include "game/core/Manager.h"

namespace larkmoor {
namespace {

// clock SECONDS: sets the device's clock ahead, or back.
const bool added = Script::Add("clock", [](const std::string& seconds) {
  Clock& clock = World::Current().clock;
  clock.SetDeviceTime(clock.DeviceTime() + std::stoll(seconds) * 1000);
});

}  // namespace
}  // namespace larkmoor
