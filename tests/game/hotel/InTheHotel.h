#pragma once
#include "game/debug/players/AttentivePlayer.h"
#include "game/flow/SceneFsm.h"
#include "game/hotel/PlayerSave.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/sdk/storage/StorageManager.h"
#include "tests/game/Program.h"

namespace larkmoor {

// A new player who has come home, and plays levels from there.
struct InTheHotel : Program {
  ClientMgr& hotel = ClientMgr::Instance();

  InTheHotel() {
    app.world.random.Seed(1);
    StorageManager::Instance().Clear();
    SceneFsm::Instance().ChangeScene(SceneType::Loading, {SceneType::Home});
    RunUntil([] { return SceneFsm::Instance().GetCurrSceneType() == SceneType::Home; });
    PlayerSave::SetUpNewPlayer();
    Run(1);
  }

  HotelLevelCollection& Level() const { return *hotel.LevelCollection; }
  HotelMapBaseController& Scene() const { return *hotel.MapBaseController; }
  bool IsRunning() const { return hotel.LevelCollection && Level().IsStart && !Level().IsPause; }

  template <class Reached>
  void RunUntil(Reached reached) {
    for (int frame = 0; !reached(); ++frame) {
      if (frame > 60 * 600) throw std::runtime_error("waited in vain");
      app.world.RunFrame();
    }
  }
  void Begin(int levelId) {
    AttentivePlayer::StartLevel(levelId);
    RunUntil([this] { return IsRunning(); });
  }
  void Serve(float seconds = 1e6f, double pace = AttentivePlayer::Quick) {
    const RoutineHandle player = app.world.Start(AttentivePlayer::Serve(seconds, pace));
    RunUntil([&] { return !player.Running(); });
  }
  // Waits for the end, and wants no second chance.
  void Idle() {
    Level().GiveUpChance = true;
    RunUntil([this] { return !Level().IsStart; });
  }
};

}  // namespace larkmoor
