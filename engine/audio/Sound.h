#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"

namespace engine {

// A clip. Any number of sources can play it at once. Short ones are decoded when they are loaded; long ones, that is
// music, stay packed and are decoded while they play.
//
//   auto coin = Assets::Get<Sound>("sfx_coin");
class Sound {
 public:
  // From the contents of an Ogg Vorbis, FLAC or WAV file, mono or stereo. None, and one line in the log that names it,
  // if it is damaged.
  static std::shared_ptr<const Sound> Decode(std::string name, std::string file);

  const std::string& Name() const { return name_; }
  float Length() const { return static_cast<float>(frames_) / static_cast<float>(rate_); }  // in seconds

 private:
  friend class Voice;
  Sound() = default;
  bool Streamed() const { return !packed_.empty(); }

  std::string name_;
  int channels_ = 0, rate_ = 0;
  long frames_ = 0;
  std::vector<float> samples_;  // of a short clip
  std::string packed_;          // of a long one
};

template <>
std::shared_ptr<const Sound> LoadAsset<Sound>(const std::string& name);

}  // namespace engine
