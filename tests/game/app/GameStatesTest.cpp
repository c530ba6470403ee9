#include "game/app/GameStates.h"

#include <doctest/doctest.h>

#include "game/app/Game.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIRoot.h"
#include "tests/game/Program.h"

using namespace larkmoor;

TEST_CASE_FIXTURE(Program, "the game's state changes behind its cover, and a small game gives the screen back") {
  int arrived = 0;
  FSM::Instance().ChangeState(StateTinyGame::Instance(), true, [&] { ++arrived; });
  Run(2.4f);
  CHECK_FALSE(Game::IsInTinyGame());
  Run(0.8f);
  CHECK((Game::IsInTinyGame() && arrived == 1 && UIManager::Instance().IsWindowOpen("Home/UITransition")));
  CHECK(UIRoot::Instance().mRoot->Size().x > 1334);
  FSM::Instance().ChangeState(StateLoading::Instance(), false);
  Run(1);
  CHECK(UIRoot::Instance().mRoot->Size().x == 1334);
  CHECK_FALSE(UIManager::Instance().IsWindowOpen("Home/UITransition"));
}
