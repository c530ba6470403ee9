/*
 * Keeps a clip's playing time by the game's clock and leads a Voice along with it while there is a
 * sound card. The settings are stored here and handed on, so a voice can be dropped and made anew
 * at the same place.
 */
#include "engine/audio/SoundSource.h"

#include "engine/audio/Audio.h"
#include "engine/audio/Sound.h"
#include "engine/audio/Voice.h"

namespace engine {

SoundSource::SoundSource(std::shared_ptr<const Sound> sound) : sound_(std::move(sound)) { Audio::Add(this); }
SoundSource::~SoundSource() { Audio::Remove(this); }

void SoundSource::Play() {
  Stop();
  if (!sound_) return;
  state_ = State::Playing;
  TakeVoice();
}

void SoundSource::Pause() {
  if (state_ != State::Playing) return;
  state_ = State::Paused;
  if (voice_) voice_->Pause();
}

void SoundSource::Unpause() {
  if (state_ != State::Paused) return;
  state_ = State::Playing;
  // The card may have gone or come while it was paused; then a new voice starts at time_.
  voice_ ? voice_->Play() : TakeVoice();
}

void SoundSource::Stop() {
  state_ = State::Stopped;
  time_ = 0;
  voice_.reset();
}

void SoundSource::SetVolume(float volume) {
  volume_ = std::clamp(volume, 0.f, 1.f);
  if (voice_) voice_->SetVolume(volume_);
}

void SoundSource::SetPitch(float pitch) {
  pitch_ = std::clamp(pitch, 0.1f, 10.f);
  if (voice_) voice_->SetPitch(pitch_);
}

void SoundSource::SetLoop(bool loop) {
  loop_ = loop;
  if (voice_) voice_->SetLoop(loop);
}

void SoundSource::SetPosition(std::optional<Vec2> position) {
  position_ = position;
  if (voice_) voice_->SetPosition(position_);
}

float SoundSource::Length() const { return sound_ ? sound_->Length() : 0; }

void SoundSource::TakeVoice() {
  if (!Audio::IsOpen()) return;
  voice_ = std::make_unique<Voice>(sound_, loop_, time_);
  voice_->SetVolume(volume_);
  voice_->SetPitch(pitch_);
  voice_->SetPosition(position_);
  voice_->Play();
}

void SoundSource::Advance(double seconds) {
  if (state_ != State::Playing) return;
  if (voice_) voice_->Refill();
  time_ += seconds * pitch_;
  if (time_ < Length()) return;
  if (loop_) {
    // Keeps what went past the end: 3.2 in a clip of 3 seconds goes on at 0.2.
    time_ = std::fmod(time_, Length());
  } else {
    // Handed over before Stop, which would cut off the end still sounding.
    if (voice_) Audio::LetFinish(std::move(voice_));
    Stop();
  }
}

}  // namespace engine
