#include <doctest/doctest.h>

#include "engine/ui/Button.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/LevelEvents.h"
#include "game/hotel/facilities/RoomComponent.h"
#include "game/hotel/level/LevelWindows.h"
#include "game/hotel/windows/HotelLevelObjectiveItemController.h"
#include "game/hotel/windows/LevelObjWindow.h"
#include "game/hotel/windows/RavadIvodUIController.h"
#include "game/hotel/windows/ResourcesNotEnoughUIController.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/shop/store/LocalPurchaseService.h"
#include "game/shop/store/StoreModel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/HotelDiamondModel.h"
#include "game/wallet/HotelEnergyModel.h"
#include "game/wallet/HotelItemModel.h"
#include "tests/game/hotel/AtWork.h"

using namespace larkmoor;

namespace {

HotelItemModel& Items() { return HotelItemModel::Instance(); }
HotelDiamondModel& Diamonds() { return HotelDiamondModel::Instance(); }
void Buy() { UIManager::Instance().GetCurrentFocusWindow()->Find<Button>("Root/PurchaseButton")->Click(); }

}  // namespace

TEST_CASE_FIXTURE(InTheHotel, "chosen boosters are spent once as the level starts; an endless one works for nothing") {
  HomeSave().unlockNodeCount = 4;
  for (const int booster : {601, 602, 603}) Items().SetItemNumber(booster, 2);
  Items().AddInfinityBoosterTime(eBoosterType::InfinitySandglass, 600'000);
  const int energy = HotelEnergyModel::Instance().EnergyNumber();

  const auto window = LevelObjWindow::TryOpen();
  for (const int booster : {603, 602, 601}) window->Booster(booster)->Choose();
  window->OnClickPlay();
  window->OnClickPlay();
  RunUntil([this] { return IsRunning(); });

  CHECK(HotelEnergyModel::Instance().EnergyNumber() == energy - 1);
  CHECK(Items().ItemNumber(601) == 1);
  CHECK(Items().ItemNumber(602) == 2);
  CHECK(Items().ItemNumber(603) == 1);
  CHECK(Level().ExtraMoveSpeed > 1);
  CHECK(Level().ExtraWorkTime < 1);
  CHECK(Level().ExtraMoney > 1);
}

TEST_CASE_FIXTURE(InTheHotel, "a level that begins while the player is in another program waits for them") {
  AttentivePlayer::StartLevel(11002);
  app.world.Focus(false);
  RunUntil([this] { return hotel.LevelCollection && Level().IsStart; });
  CHECK(Level().IsPause);
}

TEST_CASE("a level waits behind the window of a purchase that is answered late") {
  AtWork game(11002);
  LocalPurchaseService::Instance().fails = true;
  LocalPurchaseService::Instance().secondsLate = 5;
  StoreModel::Instance().Purchase(3);
  const auto click = [&](const char* button) {
    UIManager::Instance().GetCurrentFocusWindow()->Find<Button>(button)->Click();
    game.Run(1);
  };
  click("Root/BuyButton");
  CHECK(!game.Level().IsPause);
  game.Run(5);
  CHECK(game.Level().IsPause);
  click("Root/MiddleGroup/ButtonGroup/YesButton");
  CHECK(!game.Level().IsPause);

  // Or for no window at all.
  LocalPurchaseService::Instance().fails = false;
  StoreModel::Instance().Purchase(3);
  click("Root/BuyButton");
  game.Run(5);
  CHECK(Diamonds().DiamondNumber() > 600);
  CHECK(!game.Level().IsPause);
}

TEST_CASE_FIXTURE(InTheHotel, "a level whose goal is shown begins once the answers to purchases have been read") {
  LocalPurchaseService::Instance().fails = true;
  AttentivePlayer::StartLevel(11002);
  RunUntil([] { return UIManager::Instance().IsWindowOpen(LevelWindows::Goal); });
  const auto click = [&](const char* button) {
    UIManager::Instance().GetCurrentFocusWindow()->Find<Button>(button)->Click();
    Run(0.5f);
  };
  StoreModel::Instance().Purchase(3);
  click("Root/BuyButton");
  StoreModel::Instance().Purchase(2);
  click("Root/CancelButton");
  RunUntil([this] { return Level().IsStart; });
  for (int notice = 0; notice < 2; ++notice) {
    Run(0.1f);
    CHECK(Level().IsPause);
    click("Root/MiddleGroup/ButtonGroup/YesButton");
  }
  CHECK(!Level().IsPause);
}

TEST_CASE("the HUD's boosters work where they help, and can be bought while the level waits") {
  AtWork game(11002);
  const auto hud = game.hotel.RavadIvodUIController;
  Items().SetItemNumber(605, 1);
  Items().SetItemNumber(604, 0);
  Diamonds().SetDiamondNumber(36);

  hud->OnClickBooster(604);
  CHECK(game.Level().IsPause);
  Buy();
  game.Run(1);
  CHECK(!game.Level().IsPause);
  CHECK(Diamonds().DiamondNumber() == 0);
  game.RunUntil([&] { return game.Scene().HasNeedResetPatience(); });
  for (int click = 0; click < 9; ++click) {  // once a second is enough
    hud->OnClickBooster(604);
    game.Run(0.1f);
  }
  CHECK(Items().ItemNumber(604) == 2);

  game.RunUntil([&] { return !game.Scene().HasCanFinishWork(); });
  hud->OnClickBooster(605);
  CHECK(Items().ItemNumber(605) == 1);
  game.Scene().AllRoomDirty();
  game.Run(0.1f);
  hud->BoosterBtn(605)->SetActive(true);  // though it isn't open yet
  const Vec2 place = game.app.screen.ToCanvas(*hud->BoosterBtn(605));
  GameInput().Press(place);
  game.Run(0.05f);
  GameInput().Release(place);
  game.Run(1);
  CHECK(Items().ItemNumber(605) == 0);
  CHECK(game.Scene().GetAllRooms().front()->IsFree());
}

TEST_CASE("the result lists what the VIP guests have paid") {
  AtWork game(11002);
  game.Level().IsEnableVipGuest = true;
  game.Level().AddCurrentMainObject(game.Level().CompleteTarget);
  const int without = game.hotel.CalMoney();
  game.Level().VipGuestCheckCount = 2;
  const int paid = game.hotel.CalMoney() - without;
  game.Level().End();
  const auto result = [] { return UIManager::Instance().GetUIWindow(UINameConst::LevelResult); };
  game.RunUntil(result);
  const auto row = result()->Object().FindDeep("VIP");
  CHECK(row->ActiveSelf());
  CHECK(row->Find<Text>("Coins")->GetText() == "+" + std::to_string(paid));
}

TEST_CASE("love pays each mark that it passes once") {
  AtWork game(12014);  // 1, 2 and 3 likes, for 5 each
  for (const auto& [love, likes] : {std::pair{4, 0}, {6, 3}, {50, 6}, {50, 6}}) {
    EventDispatcher::DispatchEvent(Events::ADD_LOVE_VALUE, love);
    game.Run(0.1f);
    CHECK(game.Level().LikeCount == likes);
  }
  game.RunUntil([&] { return game.hotel.RavadIvodUIController->Object().FindDeep("vfx_glitter"); });
}

TEST_CASE_FIXTURE(InTheHotel, "missing coins cost whole diamonds, and come only if those are paid") {
  HotelCoinModel& coins = HotelCoinModel::Instance();
  coins.SetCoin(100);
  for (const auto& [diamonds, left, owned] : {std::tuple{2, 2, 100}, {3, 0, 250}}) {  // 50 for one
    Diamonds().SetDiamondNumber(diamonds);
    ResourcesNotEnoughUIController::OpenWindow(201);
    Buy();
    CHECK(Diamonds().DiamondNumber() == left);
    CHECK(coins.CoinNumber() == owned);
  }
}

TEST_CASE_FIXTURE(InTheHotel, "who has run out of energy can buy some") {
  HotelEnergyModel& energy = HotelEnergyModel::Instance();
  Diamonds().SetDiamondNumber(10);
  energy.SetEnergy(1);
  CHECK(!energy.ShowEnergyEmptyUI());
  energy.SetEnergy(0);
  CHECK(energy.ShowEnergyEmptyUI());
  Buy();
  CHECK(energy.EnergyNumber() == 10);
  CHECK(Diamonds().DiamondNumber() == 0);
}
