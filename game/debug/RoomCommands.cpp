/*
 * Adds a script command that draws one room on a root of its own, either as its blueprint or built
 * up with the looks asked for.
 */
#include <sstream>

#include "engine/app/Script.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Screen.h"
#include "game/home/rooms/Place.h"
#include "game/home/rooms/RoomGraphic.h"
#include "game/home/rooms/RoomPicture.h"
#include "game/ui/UIWindowLayer.h"

namespace larkmoor {
namespace {

// lookroom ID dirty | old | blueprint | DIGITS: a room's drawings in front of everything, whatever the tables say.
const bool addedLook = Script::Add("lookroom", [](const std::string& rest) {
  int resId = 0;
  std::string how;
  if (!(std::istringstream(rest) >> resId >> how)) throw std::runtime_error("lookroom wants a room and its looks");
  // Kept between calls, so that each look takes the place of the one before.
  static Ref<SceneObject> stage;
  SceneObject::Destroy(stage);
  stage = Screen::Current().CreateRoot("LookRoom", &World::Current().Persistent());
  stage->Get<Canvas>()->order = int(UIWindowLayer::End);
  if (how == "blueprint") {
    stage->Add<Image>()->sprite = RoomPicture::Blueprint(resId);
    return;
  }
  const bool old = how == "old" || how == "dirty";
  const auto room = RoomGraphic::Make(resId, *stage);
  room->ShowDirtyStuffRoot(how == "dirty");
  // Nodes other than 0 are left out for "old" and "dirty", node 0 only for "dirty".
  room->ShowLife([&](int nodeId) { return nodeId ? !old : how != "dirty"; });
  size_t next = 0;
  // The digits go round over the places: "12" gives 1, 2, 1, 2 and so on.
  for (const auto& place : room->Places()) place->Show(old ? Place::Old : how.substr(next++ % how.size(), 1));
});

}  // namespace
}  // namespace larkmoor
