#include <doctest/doctest.h>

#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "game/config/GalleryTables.h"
#include "game/config/ResourceId.h"
#include "game/flow/WorldCheckModel.h"
#include "game/home/collection/MergeCollectionController.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/story/CGSubtitleParser.h"
#include "game/home/story/DialogueModel.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

struct NewAtHome : Program {
  NewAtHome() {
    StorageManager::Instance().Clear();
    EnterGame();
    for (int i = 0; i < 60 && !UIDecorationMainController::I(); ++i) Run(0.5f);
    Run(2);
  }
};

}  // namespace

TEST_CASE("subtitles are read whatever ends their lines, and one with bad times is left out") {
  for (const std::string end : {"\n", "\r\n", "\r"}) {
    std::string file;
    for (const char* line : {" 1 ", "00:00:01,000 --> 00:00:02,500", "Hello", "there", "", "2", "00:00:03 --> soon",
                             "Lost", "", "3", "00:01:00,5 --> 00:01:02", "Bye"})
      file += line + end;
    const CGSubtitleParser subtitles(file);
    CHECK(subtitles.GetForTime(0.9) == &CGSubtitleParser::Blank);
    CHECK(subtitles.GetForTime(1)->Text == "Hello\nthere");
    CHECK(subtitles.GetForTime(2.5) == &CGSubtitleParser::Blank);
    CHECK(subtitles.GetForTime(60.5)->Index == 3);
    CHECK(!subtitles.GetForTime(62));
  }
}

TEST_CASE_FIXTURE(NewAtHome, "a chapter is told once, and its end is announced once however it comes") {
  DialogueModel& story = DialogueModel::Instance();
  story.hasAudience = true;
  int ends = 0;
  const auto tell = [&](DialogueModel::How how) {
    return story.TryShowDialogue(
        DialogueTriggerType::OnRoomComplete, "4", [&] { ++ends; }, how);
  };
  const auto readAll = [&] {
    for (int i = 0; i < 100 && ends == 0; ++i) {
      Tap(UIManager::Instance().GetUIWindow(UINameConst::DialogueUI)->GetItem("Root/Culling_BG"));
      Run(0.6f);
    }
  };

  SUBCASE("read to its end") {
    REQUIRE(tell({}));
    readAll();
  }
  SUBCASE("kept open") {
    REQUIRE(tell({.autoClose = false}));
    readAll();
    CHECK(story.isShowingDialog());
    story.ExitDialogue();
  }
  SUBCASE("broken off") {
    REQUIRE(tell({}));
    UIManager::Instance().CloseWindow(UINameConst::DialogueUI);
  }
  Run(1);
  CHECK(ends == 1);
  CHECK(!story.isShowingDialog());
  CHECK(!tell({}));
  CHECK(tell({.force = true}));
  story.ExitDialogue();
  Run(1);
}

TEST_CASE_FIXTURE(
    NewAtHome, "whoever closes the game on the last room's photo, or on its ticket, still hears the scene after it") {
  constexpr int LastHotel = 21, LastRoom = 4;
  HotelMapModel::Instance().UnlockMap(LastHotel);
  RoomManager::Instance().GetRoom(LastRoom)->Data().GetStorageRoom().alreadyComplete = true;
  DialogueModel& story = DialogueModel::Instance();
  story.hasAudience = true;
  const auto check = std::ranges::find(Registered<HomeCheck>(), "WorldCheckModel.MapFinished", &HomeCheck::name);
  const auto comeHome = [&] {
    WorldCheckModel::Instance().Start(check->run());
    Run(1);
  };
  comeHome();
  const auto ticket = [] { return UIManager::Instance().GetUIWindow("VexloUI/MapFinished/MapFinished"); };
  CHECK(story.isShowingDialog());
  CHECK(!ticket());
  story.ExitDialogue();
  Run(3);
  REQUIRE(ticket());
  Tap(ticket()->GetItem("Root/OkButton"));
  ticket()->CloseWindowWithinUIMgr();
  Run(3);
  CHECK_FALSE(story.isShowingDialog());
  comeHome();
  CHECK(story.isShowingDialog());
  story.ExitDialogue();
  Run(1);
}

TEST_CASE_FIXTURE(NewAtHome, "whoever closes the game before a scene of their room hears it at the next homecoming") {
  Room& room = *RoomManager::Instance().CurrentInRoom();
  DialogueModel& story = DialogueModel::Instance();
  story.hasAudience = true;
  const auto hears = [&] {
    const auto check =
        std::ranges::find(Registered<HomeCheck>(), "WorldCheckModel.RoomEnterDialogueCheck", &HomeCheck::name);
    WorldCheckModel::Instance().Start(check->run());
    Run(1);
    const bool told = story.isShowingDialog();
    story.ExitDialogue();
    Run(1);
    return told;
  };
  CHECK(!hears());
  Decorating::Clean(room);
  CHECK(hears());
  CHECK(!hears());
  RoomNode& desk = room.Nodes().front();
  Decorating::EarnNode(desk);
  Decorating::TakeItem(desk.Items().front(), Decorating::Payment::Price);
  CHECK(hears());
  CHECK(!hears());
}

TEST_CASE_FIXTURE(NewAtHome, "the collection pays each prize once, and only for what is collected") {
  auto& people = GalleryCharactorModule::Instance();
  const auto& rows = GalleryConfigManager::Instance().CharactorInfoList;
  CharactorInfo malformed = rows[0];
  malformed.Awards = {ResourceId::Coin};
  CHECK(people.GetItem(malformed).empty());
  CHECK(people.GetItem(rows[0]).size() == 1);
  CHECK(people.GetItem(rows[0]).empty());
  CHECK(people.GetItem(rows[4]).empty());
  CHECK(people.Count().collected == 2);

  auto& furniture = GalleryFurnitureManager::Instance();
  Room& room = *RoomManager::Instance().CurrentInRoom();
  RoomNode& desk = room.Nodes().front();
  CHECK(furniture.GetItemAwards(desk.Items()[0]).empty());
  Decorating::Clean(room);
  Decorating::EarnNode(desk);
  CHECK(furniture.GetItemAwards(desk.Items()[1]).empty());  // not bought

  // What guides point at takes the prizes, until none is left.
  UIManager::Instance().OpenWindow(CollectionWindow);
  const auto window = MergeCollectionController::Instance();
  const auto take = [&](GalleyViewType gallery, auto find) {
    CHECK(MergeCollectionManger::Instance().HasAwards(gallery));
    window->Tab(gallery)->Get<Toggle>()->SetOn(true);
    Run(1);
    const Ref<SceneObject> button = (*window.*find)();
    REQUIRE(button);
    Tap(button);
    Run(1);
    return button;
  };
  using Window = MergeCollectionController;
  const auto first = take(GalleyViewType::merge, &Window::FindGalleryLineFirstAwardItem);
  CHECK(window->FindGalleryLineFirstAwardItem() != first);
  take(GalleyViewType::forniture, &Window::FindFirstAwardsGalleryFurnitureItem);
  CHECK(!furniture.IsGalleryFuritureHaveAwards());
  CHECK(furniture.Count().collected == 1);
  take(GalleyViewType::charactor, &Window::FindJackCharacterItem);
  CHECK(!people.IsHaveCharactorAwards());
}
