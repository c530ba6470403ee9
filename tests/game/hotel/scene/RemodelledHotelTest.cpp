// What a hotel may have, though none of ours does: each is built into one of them here.
#include "engine/animation/FigurePlayer.h"
#include "engine/assets/Template.h"
#include "engine/ui/Image.h"
#include "game/config/HotelConfigManager.h"
#include "game/hotel/actors/GuestOrder.h"
#include "game/hotel/facilities/FountainComponent.h"
#include "game/hotel/level/HotelQueuePointManager.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"
#include "game/wallet/HotelCoinModel.h"
#include "tests/game/hotel/AtWork.h"

using namespace larkmoor;
using Point = eScenePointType;
using State = GuestServiceState;

namespace {

// Changes a hotel's scene and rows for as long as it lives.
struct Remodelled : AtWork {
  const HotelWorldMapConfig& map;
  const MapCfgSet& tables;
  std::vector<std::function<void()>> undo;

  // `additions` are lines of a template, below the scene's root.
  explicit Remodelled(int mapId, const std::string& additions = {})
      : map(*HotelConfigManager::Instance().GetMapConfig(mapId)),
        tables(*HotelConfigManager::Instance().GetMapConfigSet(mapId)) {
    const std::string path = "VexloMaps/Map" + std::to_string(mapId) + "/Map" + std::to_string(mapId);
    const auto plain = Assets::Get<Template>(path);
    std::string problem;
    const auto text = TemplateText::Parse("Map = VexloMaps/Plain" + additions, problem);
    REQUIRE_MESSAGE(text, problem);
    Assets::Put("VexloMaps/Plain", std::make_shared<const Template>("VexloMaps/Plain", plain->Text()));
    Assets::Put(path, std::make_shared<const Template>(path, *text));
    undo.push_back([=] { Assets::Put(path, plain); });
  }
  ~Remodelled() {
    for (; !undo.empty(); undo.pop_back()) undo.back()();
  }

  template <class Row>
  Row& Edit(const Row* row) {
    undo.push_back([row, before = *row] { const_cast<Row&>(*row) = before; });
    return const_cast<Row&>(*row);
  }
  ResponseAreaConfig& Area(const std::string& name) {
    return Edit(tables.ResponseAreaConfigs.Find(&ResponseAreaConfig::HungNode, name));
  }
  ToolsAreaConfig& Tool(int id) { return Edit(tables.ToolsAreaConfigs.Find(id)); }
  HotelUpgradeConfig& FirstLevelOf(int id) {
    return Edit(tables.HotelUpgradeConfigs.Find(&HotelUpgradeConfig::ItemId, id));
  }
  void Open(int level) {
    hotel.DisposeModel();
    hotel.EnterMap(map.MapId);
    BeginSafely(map.MapId * 1000 + level);
  }
};

constexpr int Inn = 11, Seaside = 12, Spa = 21;
constexpr int Desk = 1101, CocoaMachine = 1121, Oven = 1124, Cocoa = 1201, Pie = 1204;

}  // namespace

TEST_CASE("an escalator carries guests standing, and staff run on it") {
  AtWork game(11001);
  game.Scene().KeyPoints[Point::ElevatorUpEnter] = game.Scene().KeyPoints[Point::ElevatorDownExit] = 4;
  game.Scene().KeyPoints[Point::ElevatorUpExit] = game.Scene().KeyPoints[Point::ElevatorDownEnter] = 17;
  const auto ride = [&](Character& who, float factor, const std::string& gait) {
    game.RunUntil([&] { return who.IsOnEscalator(); });
    game.Run(0.1f);
    const Vec2 from = who.Object().LocalPosition();
    const double since = GameClock().Time();
    game.Run(0.05f);
    const double speed = (who.Object().LocalPosition() - from).Length() / (GameClock().Time() - since);
    CHECK(speed == doctest::Approx(who.NormalSpeed * factor).epsilon(0.01));
    CHECK(who.CAnimationName == gait);
    game.RunUntil([&] { return !who.IsOnEscalator(); });
    CHECK(who.CAnimationName == who.GetRunAniName());
  };

  const auto guest = game.ServeUntil(State::WaitCheckIn);
  game.Do("Reception");
  game.Touch("Room1");
  ride(*guest, 1.2f, guest->GetIdleAniName());
  Waiter& waiter = *game.hotel.Waiter;
  waiter.MoveTo(Point::RestZone);
  ride(waiter, 1.5f, waiter.GetRunAniName());
}

TEST_CASE("with a desk for coming and one for going, each serves its own line and lends it its patience") {
  Remodelled game(Inn, R"(
  Hotel
    ReceptionCheckIn = VexloMaps/pieces/Facility at=-177,-242 level0=inn/desk0
    ReceptionCheckOut = VexloMaps/pieces/Facility at=493,-207 level0=inn/desk0
    UILayer
      ReceptionCheckIn = VexloMaps/pieces/Markers at=-177,-242
      ReceptionCheckOut = VexloMaps/pieces/Markers at=493,-207
  ResponseArea
    ReceptionCheckIn at=-217,-210 size=260,190
    ReceptionCheckOut at=473,-210 size=190,190
  KeyPoints
    CheckIn_21
    CheckInQueue1_22
    CheckInQueue2_23
    CheckOut_28
    CheckOutQueue1_29
)");
  game.Area("Reception").HungNode = "ReceptionCheckIn";
  ResponseAreaConfig& second = game.Area("TaxiStand");
  second.HungNode = "ReceptionCheckOut";
  second.ToolID = Desk;
  second.PathNode = 6;
  game.FirstLevelOf(Desk).Patience = 300;
  game.Open(3);
  game.Scene().KeyPoints.erase(Point::ReceptionCheck);
  HotelQueuePointManager::Instance().Init(game.Scene().KeyPoints);

  const auto leaving = game.ServeUntil(State::WaitCheckOut);
  CHECK(leaving->CurrentPoint == 28);
  game.Do("ReceptionCheckIn");
  game.Run(60);
  REQUIRE(leaving);
  CHECK(leaving->Status == State::WaitCheckOut);
  game.Do("ReceptionCheckOut");
  CHECK(leaving->Status != State::WaitCheckOut);
  game.Serve();
  CHECK(game.hotel.CurLevelId == 11004);
}

TEST_CASE("a facility that draws on another's stock waits for it, and uses it up") {
  for (const bool automatic : {false, true}) {
    INFO(automatic);
    Remodelled game(Inn);
    game.Area("Oven").ToolSource = game.Area("CocoaMachine").Id;
    game.Tool(Oven).ItemNeed = {Cocoa};
    game.Tool(Oven).AutoWork = automatic;
    game.FirstLevelOf(Oven).Slots = 1;
    game.Tool(CocoaMachine).AutoWork = false;
    game.Tool(CocoaMachine).Worker = int(EmployeeType::RECEPTIONIST);
    game.Open(1);
    Waiter& waiter = *game.hotel.Waiter;

    game.Do("Oven");
    CHECK(waiter.TakeGoodsCout() == 0);
    game.Do("CocoaMachine");
    CHECK(game.The("CocoaMachine").Count() == (automatic ? 0 : 1));
    game.RunUntil([&] { return !game.The("Oven").IsWorking(); });
    game.Do("Oven");
    CHECK(waiter.HaveItem(Pie));
    CHECK(game.The("CocoaMachine").Count() == 0);
  }
}

TEST_CASE("a combined picture follows the level of its ingredient") {
  constexpr int Larder = 2123, Fondue = 2204;
  Remodelled game(Spa);
  HotelUpgradeConfig& fondue = game.FirstLevelOf(Fondue);
  fondue.IsCombine = true;
  fondue.CombineImage = {"1#hotel/tea", "0#hotel/pie"};
  game.Open(1);
  const HotelItemData& dish = game.The("FonduePot").Output().front();
  CHECK(dish.GetImage(false) == "hotel/pie");

  HotelCoinModel::Instance().SetCoin(100000);
  REQUIRE(game.hotel.UpgradeModel->StartUpgrade(Larder));
  game.hotel.UpgradeModel->SpeedUp(Larder);
  CHECK(dish.GetImage(true) == "hotel/tea");
  CHECK(dish.GetSprite(true));
}

TEST_CASE("a bartender works and the water rises while a drink is made") {
  Remodelled game(Inn, R"(
  Hotel/Oven/Level0
    bartender = Character/musician
    DrinkMachine
      waterFull | Image sprite=hotel/cocoa
)");
  game.FirstLevelOf(Oven).TimeCost = 4;
  game.Open(1);
  const HotelBaseComponent& bar = game.The("Oven");
  const auto bartender = bar.Find("Level0/bartender")->GetAll<FigurePlayer>(true).front();
  const auto water = bar.Find<Image>("Level0/DrinkMachine/waterFull");
  const auto rests = [&] { return bartender->Current() == "idle" && water->fillAmount == 0; };

  CHECK(rests());
  game.Touch("Oven");
  game.RunUntil([&] { return bar.IsWorking(); });
  game.Run(2);
  CHECK(bartender->Current() == "work");
  CHECK(water->fillAmount == doctest::Approx(0.5).epsilon(0.05));
  game.Finish();
  CHECK(rests());
}

TEST_CASE("the fountain's aura is seen only while it runs") {
  Remodelled game(Seaside, R"(
  Hotel
    BackgroundLayer
      LayerMiddleBack
        Fountain
          Image | Image sprite=hotel/sign
)");
  game.Open(1);
  const auto aura = game.Scene().Find<Image>("Hotel/BackgroundLayer/LayerMiddleBack/Fountain/Image");
  const FountainComponent& fountain = *game.Scene().Fountain;
  CHECK(aura->color.a == 0);
  game.Do("Fountain");
  game.Run(2.1f);
  CHECK(aura->color.a == 1);
  game.RunUntil([&] { return !fountain.IsRunning(); });
  game.Run(2.1f);
  CHECK(aura->color.a == 0);
}

TEST_CASE("in the blossom season every guest rides off in a rickshaw, for all to see") {
  Remodelled game(Inn, R"(
  Taxi/Root
    Character at=10,30
)");
  game.Open(3);
  game.Edit(&game.map).ActivityMapType = int(ActivityMapType::Sakura);
  const auto guest = game.ServeUntil(State::TakeTaxi);
  const Vec2 boarded = guest->Object().WorldPosition();
  game.Run(4);
  REQUIRE(guest);
  CHECK(guest->CRoot->Active());
  CHECK(guest->CAnimationName == "japan_sit");
  CHECK(guest->Object().WorldPosition().x != boarded.x);
  game.Run(5);
  CHECK_FALSE(guest);

  const auto last = game.ServeUntil(State::TakeTaxi);  // is still aboard when the level is left
  game.hotel.QuitLevel();
  game.Run(3);
  CHECK_FALSE(last);
}
