#include "game/debug/players/Hand.h"

#include "engine/app/Trace.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Screen.h"
#include "engine/ui/ScrollView.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIRoot.h"
#include "game/ui/UIWindow.h"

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

Routine Touch(Ref<SceneObject> object) {
  constexpr float Stroke = 150;
  constexpr int SlowFrames = 30;
  if (!object || !object->Active()) co_return;
  if (Reaches(object)) {
    Trace::Tell("tap", object->Path());
    co_await Tap(PlaceOf(*object));
  } else if (const auto list = object->GetAbove<ScrollView>(); list && Reaches(&list->Object())) {
    const Vec2 middle = PlaceOf(list->Object()), way = middle - PlaceOf(*object);
    if (way.Length() > Stroke) co_await Drag(middle, middle + way * (Stroke / way.Length()), SlowFrames);
  }
}

Ref<SceneObject> PartOf(std::string_view window, std::string_view path) {
  const auto open = UIManager::Instance().GetOpenedWindowByPath(window);
  return open ? open->Object().Find(path) : nullptr;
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
