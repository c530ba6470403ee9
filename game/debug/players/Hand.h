#pragma once
#include <vector>

#include "game/core/Manager.h"

// All that the players for tests can do to the game: what a person with a mouse and a keyboard could.
namespace larkmoor::Hand {

Routine Tap(Vec2 point);
Routine Drag(Vec2 from, Vec2 to, int frames = 10);
Routine PressEscape();

Vec2 PlaceOf(const SceneObject& object);       // its middle on the screen
bool Reaches(const Ref<SceneObject>& object);  // it is shown, and nothing lies over its middle
std::vector<Ref<SceneObject>> Tappables();     // all that is shown and hears taps, covered or not

}  // namespace larkmoor::Hand
