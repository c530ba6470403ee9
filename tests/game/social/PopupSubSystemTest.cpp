#include "game/social/prompts/PopupSubSystem.h"

#include <doctest/doctest.h>

#include "game/ui/UIInterface.h"
#include "tests/game/wallet/SamplePlayer.h"

using namespace larkmoor;

TEST_CASE_FIXTURE(SamplePlayer, "the request for a rating comes at its level, then in its turn, until it is answered") {
  static int asked;
  const auto before = UIInterface::ShowRateUsUI;
  UIInterface::ShowRateUsUI.Fill([] { ++asked; });
  PopupSubSystem& rules = PopupSubSystem::Instance();
  rules.OnGameResReady({{.type = "rate_us", .first_show_level = 5, .show_every_level = 3}});
  const auto asksAfter = [&](int levels, int today) {
    asked = 0;
    rules.OnWordLevelFinished(levels, today);
    UIPopupManager::Instance().TryPopup();
    world.RunFrame();
    world.RunFrame();
    return asked == 1;
  };
  CHECK(!asksAfter(5, 3));
  CHECK(asksAfter(6, 1));
  CHECK(!asksAfter(7, 2));
  rules.SetNextPopupTime(PopupType::RateUs, Now + 60'000);
  CHECK(!asksAfter(8, 3));
  rules.ClearPopupIntervalTime();
  CHECK(asksAfter(8, 3));
  rules.Finished(PopupType::RateUs);
  CHECK(!asksAfter(11, 6));
  UIInterface::ShowRateUsUI = before;
}
