#pragma once
#include "engine/app/App.h"
#include "engine/platform/Device.h"
#include "game/app/StartGame.h"
#include "game/core/Manager.h"
#include "game/sdk/storage/Calendar.h"

namespace larkmoor {

// The whole game without a screen, for tests of what players do in windows.
struct Program {
  explicit Program(Options options = {.headless = true, .now = 0})
      : app([&] {
          options.data = Device::DataFolder();
          return options;
        }()) {
    StartGame(app);
    app.world.clock.judge = {};  // tests set the date to and fro, and many go on with the save of the last
    app.world.clock.SetDeviceTime(app.world.clock.DeviceShows());
    Calendar::Instance().Told();
  }
  App app;

  void Run(float seconds) {
    for (int i = 0; i < int(seconds * 60 + 0.5f); ++i) app.world.RunFrame();
  }
  void Tap(Vec2 point) {
    app.world.input.Press(point);
    Run(0.05f);
    app.world.input.Release(point);
    Run(0.05f);
  }
  void Tap(const Ref<SceneObject>& object) { Tap(app.screen.ToCanvas(*object, object->LocalRect().Centre())); }
};

}  // namespace larkmoor
