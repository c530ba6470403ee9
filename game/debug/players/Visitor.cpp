// look around: opens one after another what the buttons at home lead to, as somebody does who only looks in.
#include "engine/app/Script.h"
#include "game/core/Format.h"
#include "game/debug/players/Hand.h"
#include "game/flow/HudEntry.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

constexpr double Glance = 1.5;   // seconds
constexpr int MostWindows = 20;  // behind one button

// A few windows want their gift to be taken first.
Routine Leave() {
  for (const auto& button : Hand::Tappables()) {
    if (button->Name() == "ClaimButton" && Hand::Reaches(button)) co_return co_await Hand::Touch(button);
  }
  co_await Hand::PressEscape();
}

Routine GoHome() {
  for (int i = 0; UIManager::Instance().FocusPath() != UINameConst::UIMainGroup; ++i) {
    if (i == MostWindows) throw std::runtime_error("there is no way home:\n" + UIManager::Instance().Describe());
    co_await Leave();
    co_await RealSeconds{Glance};
  }
}

Routine LookAround(std::string) {
  co_await GoHome();
  for (const HudSide side : {HudSide::Left, HudSide::Right}) {
    for (const HudEntry* entry : HudEntriesOf(side)) {
      if (entry->shown && !entry->shown()) continue;
      if (entry->tap) entry->tap();
      if (!entry->tap) UIManager::Instance().OpenWindow(entry->window);
      co_await RealSeconds{Glance};
      co_await GoHome();
    }
  }
}

const bool lookCommand = Script::AddLong("look", LookAround);

}  // namespace
}  // namespace larkmoor
