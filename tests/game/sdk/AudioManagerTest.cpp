#include "game/sdk/audio/AudioManager.h"

#include <doctest/doctest.h>

#include "engine/assets/GameContent.h"
#include "engine/audio/Audio.h"
#include "game/flow/SetModel.h"
#include "game/sdk/storage/StorageManager.h"

using namespace larkmoor;

namespace {

struct Game {
  World world;
  AudioManager& audio;

  Game() : audio((OpenGameContent(), StorageManager::Instance().Init(), AudioManager::Instance())) {
    world.clock.Simulate(0);
    SetModel::Instance().Init();
  }
  void Run(double seconds) {
    for (const double end = world.clock.Time() + seconds; world.clock.Time() < end;) {
      world.RunFrame();
      Audio::Update(world.clock.RealDelta());
    }
  }
  std::string Heard() const {  // "bgm_home 4, sfx_coin 10 paused": volumes in tenths
    std::string all;
    for (const auto& [name, volume, paused] : audio.Report()) {
      all +=
          (all.empty() ? "" : ", ") + name + " " + std::to_string(std::lround(volume * 10)) + (paused ? " paused" : "");
    }
    return all;
  }
};

}  // namespace

TEST_CASE("one piece of music fades into the next, and effects overlap") {
  Game game;
  game.audio.PlayBGM("bgm_home", true);
  game.Run(1.1);
  CHECK(game.Heard() == "bgm_home 10");
  game.audio.PlayBGM("bgm_level", true);
  CHECK(game.Heard() == "bgm_home 10");
  game.audio.PlayMusic("bgm_level", true);
  game.Run(0.5);
  CHECK(game.Heard() == "bgm_home 5, bgm_level 5");
  game.audio.PlaySound("sfx_coin");
  game.audio.PlaySound("sfx_coin");
  const int machine = game.audio.PlaySound("sfx_coin", true);
  game.Run(0.1);
  CHECK(game.audio.Report().size() == 5);
  game.audio.PauseAll();
  game.Run(2);
  CHECK(game.Heard() == "bgm_level 10 paused, sfx_coin 10 paused, sfx_coin 10 paused, sfx_coin 10 paused");
  game.audio.ResumeAll();
  game.Run(1);
  CHECK(game.Heard() == "bgm_level 10, sfx_coin 10");
  game.audio.StopSoundById(machine);
  game.audio.StopAllMusic();
  game.Run(1.1);
  CHECK(game.Heard().empty());

  // A piece that is missing doesn't keep the next one away.
  game.audio.PlayBGM("no_such_music", true);
  game.audio.PlayBGM("bgm_home", true);
  CHECK(game.Heard() == "bgm_home 0");
}

TEST_CASE("both switches act at once and are remembered") {
  {
    Game game;
    game.audio.PlayMusic("bgm_home", true);
    game.audio.PlaySound("sfx_reward");
    game.Run(1.1);
    SetModel::Instance().SetMusicClose(true);
    CHECK(game.Heard() == "bgm_home 10 paused, sfx_reward 10");
    SetModel::Instance().SetSoundClose(true);
    CHECK(game.Heard() == "bgm_home 10 paused");
    CHECK(game.audio.PlaySound("sfx_coin", true) == -1);
    game.audio.ResumeAllMusic();
    CHECK(game.Heard() == "bgm_home 10 paused");
  }
  Game again;
  CHECK(again.audio.PlaySound("sfx_coin", false) == -1);
  again.audio.PlayMusic("bgm_home", true);
  CHECK(again.Heard() == "bgm_home 0 paused");
  SetModel::Instance().SetMusicClose(false);
  SetModel::Instance().SetSoundClose(false);
  again.Run(1.1);
  CHECK(again.Heard() == "bgm_home 10");
}
