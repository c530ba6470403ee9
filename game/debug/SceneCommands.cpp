#include "engine/app/App.h"
#include "engine/app/Script.h"
#include "engine/types/Values.h"
#include "game/flow/SceneFsm.h"

namespace larkmoor {
namespace {

// go SCENE [cover | blur]: to another scene, without the window that would lead there.
const bool goCommand = Script::Add("go", [](const std::string& rest) {
  const size_t space = rest.find(' ');
  const std::string name = rest.substr(0, space), way = space == rest.npos ? "" : rest.substr(space + 1);
  SceneType scene{};
  if (!SetText(scene, name)) throw std::runtime_error("there is no scene " + name);
  SceneFsm& scenes = SceneFsm::Instance();
  if (way == "cover") return scenes.ChangeSceneWithEffect(scene);
  if (way == "blur") return scenes.ChangeSceneWithBlurEffect(scene);
  scenes.ChangeScene(scene);
});

// close: clicks the X of the program's window.
const bool closeCommand = Script::Add("close", [](const std::string&) { App::Current().CloseWindow(); });

}  // namespace
}  // namespace larkmoor
