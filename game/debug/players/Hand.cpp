#include "game/debug/players/Hand.h"

#include "engine/ui/Pointer.h"
#include "engine/ui/Screen.h"
#include "game/ui/UIRoot.h"

namespace larkmoor::Hand {
namespace {

void Collect(SceneObject& object, std::vector<Ref<SceneObject>>& found) {
  if (!object.ActiveSelf()) return;
  const auto hearsTaps = [](Component* component) {
    return component->Active() && dynamic_cast<ClickHandler*>(component);
  };
  if (std::ranges::any_of(object.Components(), hearsTaps)) found.push_back(&object);
  for (SceneObject* child : object.RawChildren()) Collect(*child, found);
}

}  // namespace

Routine Tap(Vec2 point) { return Drag(point, point, 0); }

Routine Drag(Vec2 from, Vec2 to, int frames) {
  GameInput().Press(from);
  for (int i = 1; i <= frames; ++i) {
    co_await NextFrame{};
    GameInput().Move(Lerp(from, to, float(i) / float(frames)));
  }
  co_await Frames{2};
  GameInput().Release(to);
  co_await Frames{2};
}

Routine PressEscape() {
  GameInput().PressKey(Key::Escape);
  co_await Frames{2};
}

Vec2 PlaceOf(const SceneObject& object) { return Screen::Current().ToCanvas(object, object.LocalRect().Centre()); }

bool Reaches(const Ref<SceneObject>& object) {
  if (!object || !object->Active() || !CanvasArea.Contains(PlaceOf(*object))) return false;
  const auto hits = Pointer::HitsAt(PlaceOf(*object));
  return !hits.empty() && hits.front()->Object().Under(object.Get());
}

std::vector<Ref<SceneObject>> Tappables() {
  std::vector<Ref<SceneObject>> found;
  Collect(*UIRoot::Instance().mRoot, found);
  return found;
}

}  // namespace larkmoor::Hand
