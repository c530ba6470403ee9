/*
 * Tests the dialogs that ask the player something, the waiting overlays and the bubble that closes
 * on a tap. Doctest runs the case anew for each subcase, so each starts with a fresh Program. They
 * open their windows through static helpers, let simulated time pass and count callbacks in local
 * variables.
 */
#include "game/ui/Dialogs.h"

#include <doctest/doctest.h>

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/UIEvents.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/PopupTweens.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIRoot.h"
#include "game/ui/UIWindow.h"
#include "game/ui/WaitingManager.h"
#include "tests/game/Program.h"

using namespace larkmoor;

TEST_CASE("dialogs ask once, waiting ends, and a tap anywhere closes a bubble") {
  Program program;
  const Vec2 middle{667, 375};

  SUBCASE("the common dialog") {
    int yes = 0, no = 0;
    const auto notice = [&] { return UIManager::Instance().Find("VexloUI/Common/Notice"); };
    const auto tap = [&](const char* button) {
      notice()->Find<Button>(std::string("Root/MiddleGroup/ButtonGroup/") + button)->Click();
    };
    CommonUtils::OpenCommonConfirmWindow({.DescString = "UI_quit_game_tips_text", .OKCallback = [&] { ++yes; }});
    program.Run(0.3f);
    REQUIRE(notice());
    CHECK(notice()->Find<Text>("Root/MiddleGroup/Title")->GetText().starts_with("Leave the hotel"));
    CHECK_FALSE(notice()->Find("Root/MiddleGroup/ButtonGroup/NoButton")->Active());
    tap("YesButton");
    // No frame runs between the two clicks, so the dialog is still there for the second one, which
    // must not count as another answer.
    tap("YesButton");
    program.Run(0.3f);
    CHECK(yes == 1);
    CHECK_FALSE(notice());

    // An answer that asks the next question.
    CommonUtils::OpenCommonConfirmWindow({.HasCancelButton = true, .CancelCallback = [&] {
                                            ++no;
                                            CommonUtils::OpenCommonConfirmWindow({.DescString = "Really?"});
                                          }});
    tap("NoButton");
    program.Run(0.5f);
    CHECK(no == 1);
    REQUIRE(notice());
    CHECK(notice()->Find<Text>("Root/MiddleGroup/Title")->GetText() == "Really?");
  }
  SUBCASE("a second question waits for the first one's answer, urgent ones first, and none comes twice") {
    std::string answers;
    // A opens at once and stays in front. The second A and B are dropped as duplicates, and C is
    // urgent and goes before B, so the answers come as A, C, B.
    for (const char* question : {"A", "B", "A", "B", "C"}) {
      CommonUtils::OpenCommonConfirmWindow({.DescString = question,
                                            .OKCallback = [&, question] { answers += question; },
                                            .IsHighSortingOrder = *question == 'C'});
    }
    for (int i = 0; i < 3; ++i) {
      program.Run(1);
      program.Tap(UIManager::Instance().Focus()->Find("Root/MiddleGroup/ButtonGroup/YesButton"));
    }
    program.Run(0.5f);
    CHECK(answers == "ACB");
    CHECK_FALSE(UIManager::Instance().Find("VexloUI/Common/Notice"));
  }
  SUBCASE("a release on a dialog or its veil isn't meant for the scene behind it") {
    UIRoot::Instance();
    int releases = 0;
    EventDispatcher::Instance().AddEventListener(Events::UIPointerUpEvent, [&] { ++releases; });
    program.Tap(middle);
    CommonUtils::OpenCommonConfirmWindow({});
    program.Run(0.5f);
    // The middle lies on the dialog and 10,10 on its veil. The one release that counts is from the
    // tap before the dialog opened.
    for (Vec2 point : {middle, Vec2{10, 10}}) program.Tap(point);
    CHECK(releases == 1);
  }
  SUBCASE("a window that pulses before it closes is closing, and the next question gets a fresh one") {
    CommonUtils::OpenCommonConfirmWindow({.DescString = "A"});
    const auto first = UIManager::Instance().GetCurrentFocusWindow();
    int ends = 0;
    CommonUtils::TweenClose(first->Find("Root"), [&] { ++ends; });
    CHECK_FALSE(UIManager::Instance().GetCurrentFocusWindow());
    CommonUtils::OpenCommonConfirmWindow({.DescString = "B"});
    program.Run(0.5f);
    // A Ref turns false once its window is destroyed. The inner parentheses are needed because
    // doctest can't take apart an expression with &&.
    CHECK((!first && ends == 1 && UIManager::Instance().GetCurrentFocusWindow()));
  }
  SUBCASE("the quiet overlay") {
    // Stays for 2 seconds with a clear veil during the first: alpha is 0 after 0.5 seconds and 1
    // after 1.5, and by 2.5 the overlay is closed.
    WaitingManager::OpenWindow(2, 1);
    program.Run(0.5f);
    const auto veil = UIManager::Instance().GetUIWindow("RovudED/Waiting")->Find<CanvasGroup>("Image");
    CHECK(veil->alpha == 0);
    program.Run(1);
    CHECK(veil->alpha == 1);
    program.Run(1);
    CHECK_FALSE(WaitingManager::IsOpening());
    WaitingManager::OpenWindow();
    // The veil is the one found before the overlay closed, so its objects outlast the closing, and
    // opening has to reset the alpha of 1 left behind.
    CHECK(veil->alpha == 0);
    WaitingManager::CloseWindow();
    program.Run(0.1f);
    CHECK_FALSE(WaitingManager::IsOpening());
  }
  SUBCASE("the back key sounds like the close button") {
    for (const std::string path : {"VexloUI/Common/Notice", "Home/UIMsgBoxWithTexture"}) {
      CAPTURE(path);
      UIManager::Instance().Open(path);
      program.Run(0.5f);
      // Stops what the opening may still be playing, so that the report has only what the key sets
      // off.
      AudioManager::Instance().StopAllSound();
      GameInput().PressKey(Key::Escape);
      program.Run(0.05f);
      const auto heard = AudioManager::Instance().Report();
      CHECK(std::ranges::count(heard, "sfx_ui_Common_Cancel", &AudioManager::Playing::name) == 1);
      program.Run(0.5f);
      CHECK_FALSE(UIManager::Instance().IsWindowOpen(path));
    }
  }
  SUBCASE("waiting") {
    int late = 0;
    Global::ShowUIWaiting(1, [&] { ++late; });
    Global::HideUIWaiting();
    // Runs past the limit of 1 second, so a timeout that hiding had failed to cancel would show up
    // here.
    program.Run(1.5f);
    CHECK(late == 0);
    Global::ShowUIWaiting(1, [&] { ++late; });
    program.Run(1.5f);
    CHECK(late == 1);
    CHECK_FALSE(UIManager::Instance().Find("Common/Waiting"));
  }
  SUBCASE("a bubble") {
    int closed = 0;
    CommonUtils::BubbleCloseButton([&] { ++closed; }, 5);
    program.Run(0.1f);
    program.Tap(middle);
    program.Tap(middle);
    // Runs past the bubble's 5 seconds: neither the second tap nor the timeout may call back
    // again.
    program.Run(6);
    CHECK(closed == 1);
    // With false at the end, a tap doesn't close the bubble; its 1 second has to run out.
    CommonUtils::BubbleCloseButton([&] { ++closed; }, 1, false);
    program.Run(0.1f);
    program.Tap(middle);
    CHECK(closed == 1);
    program.Run(1);
    CHECK(closed == 2);
  }
}
