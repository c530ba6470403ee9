/*
 * Drives the debug menu and its tools in a running game. Tester first empties the storage and goes
 * to the Home scene. The tests then press entries by their node paths or call DebugModel directly,
 * and two of them compare the whole storage as JSON before and after.
 */
#include <doctest/doctest.h>

#include <set>

#include "engine/platform/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "game/debug/DebugModel.h"
#include "game/debug/StorageSnapshots.h"
#include "game/flow/SceneFsm.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

struct Tester : Program {
  Tester() {
    StorageManager::Instance().Clear();
    SceneFsm::Instance().ChangeScene(SceneType::Loading, {SceneType::Home});
    Run(6);
  }

  // Nodes carry the English name with dashes for spaces, so "add item" is looked up as add-item.
  static void Click(const SceneObject& menu, const std::string& list, std::string name) {
    std::ranges::replace(name, ' ', '-');
    menu.Need("Root/" + list + "/Viewport/Content/" + name)->Get<Button>()->Click();
  }

  // The menu comes back as a Ref, which tests false once the window is destroyed; callers check it
  // after a click.
  Ref<SceneObject> OpenMenu(const DebugTabCfg& tab, const std::string& first, const std::string& second) {
    DebugModel::OpenMenu();
    const auto menu = UIManager::Instance().Find("RovudED/DebugUi");
    Click(*menu, "Tabs", std::string(tab.english));
    menu->Find<InputField>("Root/InputField1")->SetText(first);
    menu->Find<InputField>("Root/InputField2")->SetText(second);
    Run(0.02f);
    return menu;
  }
};

}  // namespace

TEST_CASE_FIXTURE(Tester, "every debug entry that wants values refuses nonsense, and changes nothing") {
  // These entries take x? as a proper text, so they have no reason to refuse it.
  const std::set<std::string> takeAnyText{"take snapshot", "show values",        "test report",
                                          "set food menu", "save conflict",      "open link",
                                          "set country",   "receive push token", "receive push message"};
  for (const DebugTabCfg& tab : DebugModel::GetCfg()) {
    for (const DebugCfg& entry : tab.Cfg) {
      if (entry.values.empty() || takeAnyText.contains(entry.english)) continue;
      CAPTURE(entry.english);
      const auto menu = OpenMenu(tab, "x?", "x?");
      // Taken after the menu is open, so the comparison covers the click alone.
      const std::string before = StorageManager::Instance().ToJson();
      Click(*menu, "Entries", entry.english);
      CHECK((menu && menu->Find<Text>("Root/LongAnswer/Text")->GetText().starts_with("Refused")));
      // bool keeps doctest from printing both storage texts on failure.
      CHECK(bool(StorageManager::Instance().ToJson() == before));
    }
  }
}

TEST_CASE_FIXTURE(Tester, "snapshots can't be read in the preferences, and a damaged one wipes nothing") {
  const std::string key = "cache_save_snapshot_one", before = StorageManager::Instance().ToJson();
  // A name used twice is kept once, so without "two" there are 2 left.
  for (const char* name : {"one", "two", "one", "three"}) DebugModel::CreateStorageSnapshot(name);
  DebugModel::DeleteStorageSnapshot("two");
  REQUIRE(DebugModel::GetStorageSnapshots().size() == 2);
  CHECK(DebugModel::GetStorageSnapshot("one").data == before);
  // The stored text must not show the names of its fields.
  CHECK(Preferences::Shared().GetText(key).find("playerId") == std::string::npos);

  Preferences::Shared().SetText(key, "garbage");
  // A snapshot that can't be read must be refused before the storage is touched.
  CHECK_FALSE(DebugModel::ResetStorage("one"));
  CHECK(bool(StorageManager::Instance().ToJson() == before));
  // Called without a name, it removes all that are left, "three" included.
  DebugModel::DeleteStorageSnapshot({});
  CHECK(DebugModel::GetStorageSnapshots().empty());
}

TEST_CASE_FIXTURE(Tester, "the camera moves while its button is held, and is put back however its window closes") {
  const auto hud = UIManager::Instance().Find(UINameConst::UIMainGroup);
  const Vec2 home = hud->Position();
  DebugModel::Run("move camera");
  Run(0.5f);
  Tap(UIManager::Instance().Find("UICameraDebug")->Need("ButtonLeft"));
  const Vec2 moved = hud->Position();
  CHECK(moved.x > home.x);
  Run(0.5f);
  CHECK(hud->Position() == moved);
  // Closed from outside rather than by a button of its own, the window must still put the hud
  // back.
  UIManager::Instance().CloseWindow("UICameraDebug");
  CHECK(hud->Position() == home);
}
