#include "game/debug/players/SensibleMoves.h"

#include <algorithm>

#include "engine/app/Script.h"
#include "game/debug/players/Hand.h"
#include "game/flow/SensibleMove.h"
#include "game/ui/UIManager.h"

namespace larkmoor::SensibleMoves {
namespace {

constexpr int DragFrames = 25;
constexpr double Glance = 0.4;  // seconds

SensibleMove::Touch Ask(std::string_view window, std::string_view goal = {}) {
  const SensibleMove* found = nullptr;
  for (const SensibleMove& moves : Registered<SensibleMove>()) {
    if (moves.window == window && (moves.goal == goal || (moves.goal.empty() && !found))) found = &moves;
  }
  return found ? found->next() : SensibleMove::Touch();
}

Routine Solve(std::string) {
  while (const auto to = Ask(UIManager::Instance().FocusPath()).to) {
    co_await Make(UIManager::Instance().FocusPath());
    co_await RealSeconds{Glance};
  }
}

const bool added = Script::AddLong("solve", Solve);

}  // namespace

bool Next(std::string_view window, std::string_view goal) {
  const auto touch = Ask(window, goal);
  return touch.from || touch.at;
}

Routine Make(std::string_view window, std::string_view goal) {
  const auto [from, to, at] = Ask(window, goal);
  if (at) return Hand::Tap(*at);
  if (to) return Hand::Drag(Hand::PlaceOf(*from), Hand::PlaceOf(*to), DragFrames);
  return Hand::Touch(from);
}

}  // namespace larkmoor::SensibleMoves
