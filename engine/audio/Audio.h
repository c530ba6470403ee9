#pragma once
#include <memory>
#include <string_view>

#include "engine/core/Math.h"

namespace engine {

class Sound;
class SoundSource;
class Voice;

// What all sounds share. Without Open, as in runs without a screen, everything behaves the same and is silent.
class Audio {
 public:
  static bool Open();  // takes the sound card; one line in the log if there is none
  static void Close();
  static bool IsOpen();

  // Once a frame, with the frame's unscaled time.
  static void Update(float seconds);

  // For effects that nobody needs to stop: Audio::PlayOnce("sfx_coin");
  static void PlayOnce(std::shared_ptr<const Sound> sound, float volume = 1);
  static void PlayOnce(std::string_view sound, float volume = 1);

  // Holds all sounds where they are until every reason has gone: Pause("advert"), Pause("minimised"). Giving the same
  // reason twice counts once.
  static void Pause(std::string_view reason);
  static void Resume(std::string_view reason);
  static bool IsPaused();

  static float Volume();
  static void SetVolume(float volume);  // of everything, from 0 to 1

  // The middle of what the player sees, in world units: sources with a position are heard from there.
  static void SetListener(Vec2 position);

 private:
  friend class SoundSource;
  static bool Connect();
  static void FollowDevice(float seconds);
  static void Add(SoundSource* source);
  static void Remove(SoundSource* source);
  static void LetFinish(std::unique_ptr<Voice> voice);
};

}  // namespace engine
