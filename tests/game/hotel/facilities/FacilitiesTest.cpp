/*
 * Plays busy levels up to the moment when a certain facility is needed, and checks how it serves
 * its guests. Most steps wait for a state with ServeUntil or RunUntil, since the arrival of guests
 * isn't fixed, and then work the facility with Do. Where a guest has to be kept content meanwhile,
 * a simulated player runs alongside. Several tests also check that work is refused when there is
 * no use for it.
 */
#include "game/hotel/actors/Musician.h"
#include "game/hotel/facilities/FountainComponent.h"
#include "game/hotel/facilities/HotSpringComponent.h"
#include "game/hotel/facilities/LoverComponent.h"
#include "game/hotel/facilities/SlotComponent.h"
#include "game/hotel/facilities/StageComponent.h"
#include "game/hotel/facilities/VendingMachineComponent.h"
#include "game/hotel/level/GuestSpawner.h"
#include "tests/game/hotel/AtWork.h"

using namespace larkmoor;
using State = GuestServiceState;

namespace {

constexpr int BusyInn = 11012, BusySeaside = 12015, BusySpa = 21015;

}  // namespace

TEST_CASE("the fountain cools only while it runs, and can be switched on again afterwards") {
  AtWork game(BusySeaside);
  auto& fountain = game.The<FountainComponent>("Fountain");
  const auto guest = game.ServeUntil(State::NeedFountainCooling);
  game.RunUntil([&] { return !fountain.GuestsList().empty(); });
  // Arriving at the fountain isn't enough: while it is off, the guest goes on needing it.
  game.Run(10);
  CHECK(guest->Status == State::NeedFountainCooling);

  game.Do("Fountain");
  // A fountain that runs takes no second order, and it takes one again once its time is over.
  CHECK_FALSE(game.hotel.Receptionist->WorkContainer.EnqueueCheck(fountain));
  game.Run(fountain.TimeLast() + 0.1f);
  CHECK(guest->Status != State::NeedFountainCooling);
  CHECK(game.hotel.Receptionist->WorkContainer.EnqueueCheck(fountain));
}

TEST_CASE("the kiosk begins empty, and sells what the storeroom has filled in") {
  AtWork game(BusySeaside);
  auto& kiosk = game.The<VendingMachineComponent>("Kiosk");
  CHECK(kiosk.IsItemSellOut(kiosk.GetRandomItem()));
  game.Do("Store");
  CHECK_FALSE(kiosk.IsNeedSupply());
  // With the kiosk full, the storeroom has nothing to do.
  CHECK_FALSE(game.hotel.Receptionist->WorkContainer.EnqueueCheck(game.The("Store")));

  game.Serve();
  int sold = 0;
  // Sales are counted under several names that share a beginning, so they are added up.
  for (const auto& [work, count] : game.Level().FinishedWork) sold += work.starts_with("vending") ? count : 0;
  CHECK(sold > kiosk.Slots());
  // A new level empties the kiosk again, whatever was left in it.
  game.BeginSafely(BusySeaside);
  CHECK(kiosk.IsItemSellOut(kiosk.GetRandomItem()));
}

TEST_CASE("the couple's wish for music is met at the musician's, who plays and comes back") {
  AtWork game(BusySeaside);
  auto& table = game.The<LoverComponent>("Table");
  RoutineHandle player = game.app.world.Start(AttentivePlayer::Serve(1e6f));
  game.RunUntil([&] { return table.IsNeedMusicianNow(); });
  // The player has only brought the couple to their wish. Left running, he could fulfil it before
  // the checks below.
  player.Stop();
  game.hotel.Waiter->ReSetGameInfo(false);
  game.Do("Table");
  // A tap on the table only points to the bandstand, and the wish stays open until the musician is
  // sent for.
  CHECK(table.IsNeedMusicianNow());
  CHECK(game.The("Bandstand").UILayer->Find("Hint")->ActiveSelf());

  game.Do("Bandstand");
  CHECK_FALSE(table.IsNeedMusicianNow());
  const Musician& musician = *game.hotel.Musician;
  game.RunUntil([&] { return musician.CAnimationName == "work"; });
  CHECK(musician.CurrentPoint == game.Scene().GetKeyPoint(eScenePointType::MusicianPlayPoint));
  game.RunUntil([&] { return musician.CurrentPoint == game.The("Bandstand").PointNodeID(); });
}

TEST_CASE("after the last guest all stands still") {
  AtWork game(BusyInn);
  auto& machine = game.The("CocoaMachine");
  const RoutineHandle player = game.app.world.Start(AttentivePlayer::Serve(1e6f));
  game.RunUntil([&] { return game.Level().Spawner().IsEverybodyLeaving(); });
  game.Run(0.1f);
  // The extra time runs out long before the 1.5 seconds below. The machine is in the middle of its
  // work then, and must not finish it although the level still counts as started.
  game.Level().ExtraWorkTime = 0.1f;
  machine.StopWork();
  machine.Pick();  // it begins to make another
  REQUIRE(machine.IsWorking());
  const int stock = machine.Count();
  game.Run(1.5f);
  CHECK(game.Level().IsStart);
  CHECK(machine.Count() == stock);
}

TEST_CASE("dancer and singer take turns") {
  AtWork game(BusySpa);
  const auto& stage = game.The<StageComponent>("Stage");
  // Each Do begins one show, and the next one has to wait until the stage is free again.
  for (const bool dancer : {true, false, true}) {
    game.Do("Stage");
    CHECK(stage.Find("Level0/Dancer")->Active() == dancer);
    CHECK(stage.Find("Level0/Singer")->Active() != dancer);
    game.RunUntil([&] { return !stage.IsRunning(); });
  }
}

TEST_CASE("who still watches the show when the level is over pays nothing more") {
  AtWork game(BusySpa);
  const auto guest = game.ServeUntil(State::WatchingShow);
  game.Level().GiveUpChance = true;
  game.Level().End();
  // Taken after End, so that anything paid by the show's end would make a difference.
  const int earned = game.Level().Money;
  game.RunUntil([&] { return guest->Status == State::WatchedSow; });
  CHECK(game.Level().Money == earned);
}

TEST_CASE("only the slot machines that upgrades have opened take guests") {
  AtWork game(BusySpa);
  const auto guest = game.ServeUntil(State::CallSlotService);
  // A locked machine is Free as well, so the status alone doesn't tell whether a guest may play
  // there.
  CHECK(game.The<SlotComponent>("Slot_2").Status() == eSlotStatus::Free);
  CHECK_FALSE(game.The("Slot_2").IsUnlock());
  game.Do("Slot_1");
  CHECK(game.The<SlotComponent>("Slot_1").Status() == eSlotStatus::Playing);
  game.RunUntil([&] { return guest->Status == State::LeaveRoom; });
}

TEST_CASE("a guest who bathes is served at the pool") {
  AtWork game(BusySpa);
  auto& pool = game.The<HotSpringComponent>("HotSpring");
  const RoutineHandle player = game.app.world.Start(AttentivePlayer::Serve(1e6f));
  game.RunUntil([&] { return pool.Status == eHotSpringStatus::Help; });
  const auto guest = pool.TheGuest;
  // The call ends when he is served but also when he gives up, and only IsAngry tells the two
  // apart.
  game.RunUntil([&] { return guest->Status != State::CallService; });
  CHECK_FALSE(guest->IsAngry);
}

TEST_CASE("fondue is made of the cheese that he brings") {
  constexpr int Cheese = 2203, Fondue = 2204;
  AtWork game(BusySpa);
  const Waiter& waiter = *game.hotel.Waiter;
  game.Do("FonduePot");
  CHECK(waiter.TakeGoodsCout() == 0);
  // The broom fills the second hand, so the fondue can only go where the cheese was.
  for (const char* name : {"Larder", "BroomCupboard", "FonduePot"}) game.Do(name);  // with both hands full
  CHECK(waiter.HaveItem(Fondue));
  CHECK_FALSE(waiter.HaveItem(Cheese));
}
