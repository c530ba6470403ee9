#pragma once
#include <vector>

#include "game/core/Manager.h"

// All that the players for tests can do to the game: what a person with a mouse and a keyboard could.
namespace larkmoor::Hand {

Routine Tap(Vec2 point);
Routine Drag(Vec2 from, Vec2 to, int frames = 10);
Routine PressEscape();
// Taps it if it can be reached. If a list hides it, that is scrolled towards it instead. None is fine.
Routine Touch(Ref<SceneObject> object);

Ref<SceneObject> PartOf(std::string_view window, std::string_view path);  // none unless the window is open
Vec2 PlaceOf(const SceneObject& object);                                  // its middle on the screen
bool Reaches(const Ref<SceneObject>& object);  // it is shown, and nothing lies over its middle
std::vector<Ref<SceneObject>> Tappables();     // all that is shown and hears taps, covered or not

}  // namespace larkmoor::Hand
