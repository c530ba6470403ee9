/*
 * Goes through each supported language and opens each known window class in it, one after the
 * other, letting it run for half a second. A refused opening, a cramped label or a log line that
 * isn't Info counts as a failure, but doesn't stop the loop.
 */
#include <doctest/doctest.h>

#include "engine/assets/ContentFiles.h"
#include "game/core/LocalizationManager.h"
#include "game/debug/CrampedLabels.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"
#include "tests/game/Program.h"

using namespace larkmoor;

// Whatever a window's class looks for and its template lacks ends in the log.
TEST_CASE("every window opens, with all the parts that its class looks for and room for its words in every language") {
  ContentFiles::Shared().AddRoot(SOURCES "/tests/game/example");  // its window is known here, too
  Program program;
  // The log sink reads this by reference, so a line is reported under the name of the window that
  // was opened last.
  std::string window;
  const auto before = Log::SetSink([&](LogLevel level, std::string_view line) {
    if (level != LogLevel::Info) FAIL_CHECK(window << ": " << line);
  });
  for (const std::string& locale : LocalizationManager::Instance().SupportedLocale()) {
    LocalizationManager::Instance().SetCurrentLocale(locale);
    for (const WindowClass& known : WindowClass::All()) {
      window = known.path + "@" + known.name;
      UIManager& windows = UIManager::Instance();
      CHECK_MESSAGE(windows.Open(window), window);
      AnyTransformBind::SeekAll();
      program.Run(0.5f);
      for (const std::string& line : CrampedLabels()) FAIL_CHECK(locale << ": " << line);
      windows.ClearAllWindows();
      program.Run(0.1f);
    }
  }
  Log::SetSink(before);
}
