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

SensibleMove::Touch Ask(std::string_view window) {
  const auto moves = std::ranges::find(Registered<SensibleMove>(), window, &SensibleMove::window);
  return moves == Registered<SensibleMove>().end() ? SensibleMove::Touch() : moves->next();
}

Routine Solve(std::string) {
  while (const auto to = Ask(UIManager::Instance().FocusPath()).to) {
    co_await Make(UIManager::Instance().FocusPath());
    co_await RealSeconds{Glance};
  }
}

const bool added = Script::AddLong("solve", Solve);

}  // namespace

bool Next(std::string_view window) { return bool(Ask(window).from); }

Routine Make(std::string_view window) {
  const auto [from, to] = Ask(window);
  if (to) return Hand::Drag(Hand::PlaceOf(*from), Hand::PlaceOf(*to), DragFrames);
  return Hand::Touch(from);
}

}  // namespace larkmoor::SensibleMoves
