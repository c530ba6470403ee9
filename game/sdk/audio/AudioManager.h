#pragma once
#include <list>
#include <string>
#include <vector>

#include "engine/audio/SoundSource.h"
#include "game/core/Manager.h"

namespace larkmoor {

// The game's sounds by name, such as "sfx_coin"; a recipe in content/sounds makes each. What is missing or switched off
// is silent.
class AudioManager : public Manager<AudioManager> {
 public:
  // Effects overlap, each other and themselves. They end with the scene.
  void PlaySound(const std::string& name) { PlaySound(name, false); }
  int PlaySound(const std::string& name, bool loop);  // its number, to stop it; -1 if nothing is heard
  void StopSoundById(int id);
  void StopAllSound();

  // One piece of music fades out while the next one fades in.
  void PlayMusic(const std::string& name, bool loop);
  void PlayBGM(const std::string& name, bool loop);  // only if none has begun this way since StopAllMusic
  void StopAllMusic();
  void PauseAllMusic();  // what is being played, for an advert or a film
  void ResumeAllMusic();

  void PauseAll();  // effects, too
  void ResumeAll();

  // The player's switches; SetModel keeps them in the save.
  bool MusicClose() const { return musicOff_; }
  bool SoundClose() const { return soundOff_; }
  void SetMusicClose(bool off);
  void SetSoundClose(bool off);

  // What is being played, music first.
  struct Playing {
    std::string name;
    float volume;
    bool paused;
  };
  std::vector<Playing> Report() const;

  void InitImmediately() override;
  void OnUpdate() override;

 private:
  struct Track {
    explicit Track(std::shared_ptr<const Sound> sound) : source(std::move(sound)) {}
    SoundSource source;
    bool ending = false;
  };
  struct Effect {
    Effect(int id, std::shared_ptr<const Sound> sound) : id(id), source(std::move(sound)) {}
    int id;
    SoundSource source;
  };
  bool Begin(const std::string& name, bool loop);

  std::list<Track> music_;
  std::list<Effect> effects_;
  int lastId_ = 0;
  bool musicOff_ = false, soundOff_ = false, begun_ = false;
};

}  // namespace larkmoor
