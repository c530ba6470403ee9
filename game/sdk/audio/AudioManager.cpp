#include "game/sdk/audio/AudioManager.h"

#include "engine/audio/Sound.h"
#include "game/sdk/ads/AdsManager.h"
#include "game/sdk/assets/ResourcesManager.h"

namespace larkmoor {
namespace {

constexpr float FadeSeconds = 1;

std::shared_ptr<const Sound> Load(const char* folder, const std::string& name) {
  return ResourcesManager::Instance().LoadResource<Sound>(std::string("Audios/").append(folder).append(name));
}

}  // namespace

void AudioManager::InitImmediately() {
  World::Current().scenes.onChanged.Add(this, [this](const std::string&) { StopAllSound(); });
}

int AudioManager::PlaySound(const std::string& name, bool loop) {
  if (soundOff_) return -1;
  auto sound = Load("Sound/", name);
  if (!sound) return -1;
  Effect& effect = effects_.emplace_back(++lastId_, std::move(sound));
  effect.source.SetLoop(loop);
  effect.source.Play();
  return effect.id;
}

void AudioManager::StopSoundById(int id) {
  effects_.remove_if([&](const Effect& effect) { return effect.id == id; });
}

void AudioManager::StopAllSound() { effects_.clear(); }

void AudioManager::PlayMusic(const std::string& name, bool loop) { Begin(name, loop); }

void AudioManager::PlayBGM(const std::string& name, bool loop) {
  if (!begun_) begun_ = Begin(name, loop);
}

bool AudioManager::Begin(const std::string& name, bool loop) {
  auto sound = Load("BGM/", name);
  if (!sound) return false;
  for (Track& track : music_) track.ending = true;
  SoundSource& source = music_.emplace_back(std::move(sound)).source;
  source.SetLoop(loop);
  source.SetVolume(0);
  source.Play();
  if (musicOff_ || AdsManager::Instance().IsPlaying()) source.Pause();
  return true;
}

void AudioManager::StopAllMusic() {
  begun_ = false;
  for (Track& track : music_) track.ending = true;
}

void AudioManager::PauseAllMusic() {
  for (Track& track : music_) track.source.Pause();
}

void AudioManager::ResumeAllMusic() {
  if (musicOff_ || AdsManager::Instance().IsPlaying()) return;  // whoever shows the advert resumes the music after it
  for (Track& track : music_) track.source.Unpause();
}

void AudioManager::PauseAll() {
  PauseAllMusic();
  for (Effect& effect : effects_) effect.source.Pause();
}

void AudioManager::ResumeAll() {
  ResumeAllMusic();
  for (Effect& effect : effects_) effect.source.Unpause();
}

void AudioManager::SetMusicClose(bool off) {
  musicOff_ = off;
  off ? PauseAllMusic() : ResumeAllMusic();
}

void AudioManager::SetSoundClose(bool off) {
  soundOff_ = off;
  if (off) StopAllSound();
}

void AudioManager::OnUpdate() {
  const float step = GameClock().RealDelta() / FadeSeconds;
  for (Track& track : music_) {
    const float volume = track.source.Volume() + (track.ending ? -step : step);
    track.source.SetVolume(std::clamp(volume, 0.f, 1.f));
  }
  const auto over = [](const SoundSource& source) { return !source.IsPlaying() && !source.IsPaused(); };
  music_.remove_if(
      [&](const Track& track) { return over(track.source) || (track.ending && track.source.Volume() == 0); });
  effects_.remove_if([&](const Effect& effect) { return over(effect.source); });
}

std::vector<AudioManager::Playing> AudioManager::Report() const {
  std::vector<Playing> playing;
  const auto add = [&](const SoundSource& source) {
    playing.push_back({source.GetSound()->Name(), source.Volume(), source.IsPaused()});
  };
  for (const Track& track : music_) add(track.source);
  for (const Effect& effect : effects_) add(effect.source);
  return playing;
}

}  // namespace larkmoor
