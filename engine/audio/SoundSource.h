#pragma once
#include <memory>
#include <optional>

#include "engine/core/Math.h"

namespace engine {

class Sound;
class Voice;

// Plays one clip at a time. It keeps the game's time: with or without a sound card it plays for the clip's length and
// then ends by itself. Dropping a source stops it.
class SoundSource {
 public:
  explicit SoundSource(std::shared_ptr<const Sound> sound = nullptr);
  ~SoundSource();
  SoundSource(const SoundSource&) = delete;
  SoundSource& operator=(const SoundSource&) = delete;

  const std::shared_ptr<const Sound>& GetSound() const { return sound_; }

  void Play();  // from the start, also when it is playing or paused already; without a clip nothing happens
  void Pause();
  void Unpause();
  void Stop();
  bool IsPlaying() const { return state_ == State::Playing; }  // not while paused, but during Audio::Pause
  bool IsPaused() const { return state_ == State::Paused; }

  float Volume() const { return volume_; }
  void SetVolume(float volume);  // from 0 to 1
  float Pitch() const { return pitch_; }
  void SetPitch(float pitch);  // also the speed; 1 is as recorded
  bool Loop() const { return loop_; }
  void SetLoop(bool loop);

  // Where in the world it sounds from; see Audio::SetListener. None, the usual case, sounds the same everywhere.
  const std::optional<Vec2>& Position() const { return position_; }
  void SetPosition(std::optional<Vec2> position);

  float Length() const;  // in seconds, as recorded; 0 without a clip
  float Time() const { return static_cast<float>(time_); }

 private:
  friend class Audio;
  enum class State { Stopped, Playing, Paused };

  void Advance(double seconds);
  void TakeVoice();

  std::shared_ptr<const Sound> sound_;
  std::unique_ptr<Voice> voice_;
  State state_ = State::Stopped;
  double time_ = 0;
  float volume_ = 1, pitch_ = 1;
  bool loop_ = false;
  std::optional<Vec2> position_;
};

}  // namespace engine
