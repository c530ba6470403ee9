/*
 * Holds the connection to the sound card and the list of sources that play through it. Connect
 * hands the stored volume, listener and pause to a new device and gives the playing sources a
 * voice; Close takes the voices away but leaves the sources their state, so they go on in silence.
 * Update runs the rest each frame: it looks after the device, moves the sources' time on and drops
 * what has ended.
 */
#include "engine/audio/Audio.h"

#include <AL/al.h>
#include <AL/alc.h>
#define AL_ALEXT_PROTOTYPES
#include <AL/alext.h>
#include <dlfcn.h>
#include <stdlib.h>

#include "engine/audio/Sound.h"
#include "engine/audio/SoundSource.h"
#include "engine/audio/Voice.h"
#include "engine/core/Log.h"

namespace engine {

namespace {
constexpr float RetrySeconds = 5;
constexpr float ListenerDistance = 5;  // in front of the picture, in world units: what is near sounds equally loud

struct State {
  ALCdevice* device = nullptr;
  ALCcontext* context = nullptr;
  float retryIn = 0;  // after the sound card was lost; 0: not waiting for one

  std::vector<SoundSource*> sources;
  // These are in the list of sources too, since each enters itself there when it is made.
  std::vector<std::unique_ptr<SoundSource>> once;
  std::vector<std::unique_ptr<Voice>> finishing;  // ended in the game's time, the card is a few milliseconds behind
  std::set<std::string, std::less<>> pauses;
  float volume = 1;
  Vec2 listener;
};
// Made at first use and never destroyed: sources may be static objects, too.
State& Shared() {
  static State& state = *new State;
  return state;
}

// Without a sound card the libraries print a page of their own errors. Our one line in the log is enough.
void Ignore(const char*, int, const char*, int, const char*, ...) {}
void QuietLibraries() {
  // The last 0 leaves a level alone that is already set in the environment.
  setenv("ALSOFT_LOGLEVEL", "0", 0);
  void* alsa = dlopen("libasound.so.2", RTLD_NOW);
  void* setHandler = alsa ? dlsym(alsa, "snd_lib_error_set_handler") : nullptr;
  if (setHandler) reinterpret_cast<int (*)(decltype(&Ignore))>(setHandler)(&Ignore);
}
}  // namespace

bool Audio::Connect() {
  Shared().device = alcOpenDevice(nullptr);
  Shared().context = Shared().device ? alcCreateContext(Shared().device, nullptr) : nullptr;
  if (!Shared().context || !alcMakeContextCurrent(Shared().context)) {
    Close();
    return false;
  }
  SetVolume(Shared().volume);
  SetListener(Shared().listener);
  // Comes before the voices, so that none is heard while the game is paused.
  if (IsPaused()) alcDevicePauseSOFT(Shared().device);
  for (SoundSource* source : Shared().sources) {
    if (source->IsPlaying()) source->TakeVoice();
  }
  return true;
}

bool Audio::Open() {
  if (IsOpen()) return true;
  QuietLibraries();
  if (Connect()) return true;
  // A failed first try leaves retryIn at 0, so Update doesn't look for a card later; only a lost
  // one is waited for.
  Log::Warning("no sound card found: the game goes on without sound");
  return false;
}

void Audio::Close() {
  // Voices delete their OpenAL objects, which needs the context, so they go first.
  Shared().finishing.clear();
  for (SoundSource* source : Shared().sources) source->voice_.reset();
  alcMakeContextCurrent(nullptr);
  if (Shared().context) alcDestroyContext(Shared().context);
  if (Shared().device) alcCloseDevice(Shared().device);
  Shared().context = nullptr;
  Shared().device = nullptr;
  Shared().retryIn = 0;
}

bool Audio::IsOpen() { return Shared().context; }

void Audio::Update(float seconds) {
  FollowDevice(seconds);
  if (IsPaused()) return;
  for (SoundSource* source : Shared().sources) source->Advance(seconds);
  // Dropping a source takes it out of the list of sources, so this has to wait until the loop over
  // that list is done.
  std::erase_if(Shared().once, [](const auto& source) { return !source->IsPlaying(); });
  std::erase_if(Shared().finishing, [](const auto& voice) { return voice->Finished(); });
}

void Audio::FollowDevice(float seconds) {
  if (IsOpen()) {
    ALCint connected = 1;
    alcGetIntegerv(Shared().device, ALC_CONNECTED, 1, &connected);
    if (connected) return;
    Log::Warning("the sound card is gone: no sound until there is one again");
    Close();
    // Set after Close, which puts it back to 0.
    Shared().retryIn = RetrySeconds;
  } else if (Shared().retryIn > 0 && (Shared().retryIn -= seconds) <= 0) {
    if (!Connect()) Shared().retryIn = RetrySeconds;
  }
}

void Audio::PlayOnce(std::shared_ptr<const Sound> sound, float volume) {
  if (!sound) return;
  auto& source = Shared().once.emplace_back(std::make_unique<SoundSource>(std::move(sound)));
  source->SetVolume(volume);
  source->Play();
}

void Audio::PlayOnce(std::string_view sound, float volume) { PlayOnce(Assets::Get<Sound>(sound), volume); }

void Audio::Pause(std::string_view reason) {
  // Asked before the reason goes in: only the first one stops the device, and in Resume only the
  // last one to go starts it.
  if (!IsPaused() && IsOpen()) alcDevicePauseSOFT(Shared().device);
  Shared().pauses.emplace(reason);
}

void Audio::Resume(std::string_view reason) {
  auto pause = Shared().pauses.find(reason);
  if (pause == Shared().pauses.end()) return;
  Shared().pauses.erase(pause);
  if (!IsPaused() && IsOpen()) alcDeviceResumeSOFT(Shared().device);
}

bool Audio::IsPaused() { return !Shared().pauses.empty(); }

float Audio::Volume() { return Shared().volume; }

void Audio::SetVolume(float volume) {
  Shared().volume = std::clamp(volume, 0.f, 1.f);
  if (IsOpen()) alListenerf(AL_GAIN, Shared().volume);
}

void Audio::SetListener(Vec2 position) {
  Shared().listener = position;
  // Sources lie at depth 0: one straight ahead is 5 away, one a unit to the side about 5.1, so
  // hardly farther.
  if (IsOpen()) alListener3f(AL_POSITION, position.x, position.y, ListenerDistance);
}

void Audio::Add(SoundSource* source) { Shared().sources.push_back(source); }
void Audio::Remove(SoundSource* source) { std::erase(Shared().sources, source); }
void Audio::LetFinish(std::unique_ptr<Voice> voice) { Shared().finishing.push_back(std::move(voice)); }

}  // namespace engine
