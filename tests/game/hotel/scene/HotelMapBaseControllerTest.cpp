#include "engine/ui/Blocker.h"
#include "game/config/HotelConfigManager.h"
#include "game/home/rooms/Decorating.h"
#include "game/home/rooms/RoomManager.h"
#include "game/hotel/facilities/RoomComponent.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"
#include "game/ui/UIRoot.h"
#include "game/wallet/HotelCoinModel.h"
#include "tests/game/hotel/AtWork.h"

using namespace larkmoor;

namespace {

constexpr int Inn = 11001;

}  // namespace

TEST_CASE("in every hotel each facility can be touched and walked to") {
  AtWork game(Inn);
  for (const HotelWorldMapConfig& map : HotelConfigManager::Instance().HotelWorldMapConfigs) {
    if (!map.IsInGame) continue;
    game.BeginSafely(map.MapId * 1000 + 1);
    const HotelMapBaseController& scene = game.Scene();
    CHECK(scene.HotelComponents.size() == HotelConfigManager::Instance().CurMapCfg().ResponseAreaConfigs.size());
    for (const auto& facility : scene.HotelComponents) {
      INFO(facility->Object().Path());
      CHECK(scene.Taps.Touch(*facility));
      for (const auto start : {eScenePointType::SpawnWaiter, eScenePointType::SpawnReceptionist}) {
        CHECK_FALSE(scene.PointPath.GetPath(scene.GetKeyPoint(start), facility->PointNodeID()).empty());
        CHECK_FALSE(scene.PointPath.GetPath(facility->PointNodeID(), scene.GetKeyPoint(start)).empty());
      }
    }
    game.Run(1);
  }
}

TEST_CASE("every finger counts, but none that a window has taken") {
  AtWork game(Inn);
  const auto place = [&](const char* name) { return game.app.screen.ToCanvas(game.The(name).Object()); };
  const auto button = SceneObject::Create("Button", UIRoot::Instance().mRoot);
  button->Add<Blocker>()->order = int(UIWindowLayer::Normal);
  button->SetSize({40, 40});
  button->SetWorldPosition(game.The("Oven").Object().WorldPosition());

  int finger = 0;
  for (const char* name : {"Oven", "LinenShelf", "BroomCupboard"}) GameInput().Press(place(name), finger++);
  game.Run(0.1f);
  CHECK(game.Badge("Oven") == "");
  CHECK(game.Badge("LinenShelf") == "1");
  CHECK(game.Badge("BroomCupboard") == "2");
}

TEST_CASE("a locked room is neither offered nor booked") {
  AtWork game(Inn);
  auto& attic = game.The<RoomComponent>("Room4");
  REQUIRE_FALSE(attic.IsUnlock());
  game.RunUntil([&] { return game.GuestWho(GuestServiceState::WaitCheckIn); });
  game.Do("Reception");
  CHECK(game.The("Room1").UILayer->Find("RoomYes")->Active());
  CHECK_FALSE(attic.UILayer->Find("RoomYes")->Active());

  game.Touch("Room4");
  CHECK_FALSE(attic.SomeOne);
  game.Touch("Room1");
  CHECK(game.The<RoomComponent>("Room1").SomeOne);
  CHECK_FALSE(game.Scene().SelectGuest);
}

TEST_CASE("arrows point at every free room, or at the guest's own ones where keys matter") {
  AtWork game(Inn);
  for (const bool keysMatter : {false, true}) {
    CAPTURE(keysMatter);
    game.BeginSafely(Inn);
    game.Level().IsEnableMatchRoom = keysMatter;
    game.RunUntil([&] { return game.GuestWho(GuestServiceState::WaitCheckIn); });
    game.Do("Reception");
    for (const auto& room : game.Scene().GetAllRooms()) {
      const bool own = room->ToolId() == game.Scene().SelectGuest->TimelineInfo->RoomType;
      CHECK(room->UILayer->Find("RoomYes/Arrow")->Active() == (room->IsFree() && (own || !keysMatter)));
    }
  }
}

TEST_CASE("an upgrade is shown before the next level, and only then") {
  AtWork game(Inn);
  const HotelBaseComponent& machine = game.The("CocoaMachine");
  const int slots = machine.Slots();
  game.hotel.QuitLevel();
  game.Run(3);
  HotelCoinModel::Instance().SetCoin(10000);
  REQUIRE(game.hotel.UpgradeModel->StartUpgrade(machine.ID()));
  game.hotel.UpgradeModel->SpeedUp(machine.ID());
  game.hotel.UpgradeModel->LstUpgradeOK.clear();

  const auto opening = [&] {
    const double start = GameClock().Time();
    game.Begin(Inn);
    return GameClock().Time() - start;
  };
  CHECK(machine.Find("Level0")->ActiveSelf());
  const double withNews = opening();
  CHECK(machine.Find("Level1")->Active());
  CHECK_FALSE(machine.Find("Level0")->Active());
  CHECK(machine.Slots() > slots);
  CHECK(machine.Output().front().upgradeCfg->Level == 1);
  CHECK_FALSE(game.hotel.AnyUpgradeToDisplay);
  CHECK(opening() < withNews - 2);
}

TEST_CASE("the wand cleans every room and fills every machine that is at work") {
  AtWork game(Inn);
  game.Scene().AllRoomDirty();
  REQUIRE(game.Scene().HasCanFinishWork());
  game.Scene().FinishALL();
  game.Run(0.05f);
  for (const auto& room : game.Scene().GetAllRooms()) CHECK(room->IsFree());
  CHECK(game.The("CocoaMachine").Count() == game.The("CocoaMachine").Slots());
  CHECK_FALSE(game.Scene().HasCanFinishWork());
}

TEST_CASE("an old background dissolves once, after its place in the home has been decorated") {
  InTheHotel game;
  HotelWorldMapConfig map;
  map.MapId = 11;
  map.UnlockBgNode = 9000101;
  map.ChangeBgPath = "Old";
  const auto scene = SceneObject::Create("Scene"), old = SceneObject::Create("Old", scene);
  const auto dissolving = SceneObject::Create("rongjie", old);
  SceneObject::Create("BG", old);
  const auto news = scene->Add<HotelNews>();
  news->Init(map);
  news->TryChangeBg();
  CHECK((old->Active() && !dissolving->Active()));
  Decorating::EarnNode(*RoomManager::Instance().GetNode(9000101));
  news->TryChangeBg();
  CHECK(dissolving->Active());
  int calls = 0;
  news->ShowChangeBg([&] { ++calls; });
  CHECK(calls == 1);
  news->TryChangeBg();
  CHECK_FALSE(old->Active());
}
