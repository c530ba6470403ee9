#pragma once
#include <memory>
#include <string>
#include <vector>

namespace engine {

// A clip. Any number of sources can play it at once. Short ones are decoded when they are loaded; long ones, that is
// music, stay packed and are decoded while they play.
class Sound {
 public:
  // Ogg Vorbis, FLAC or WAV, mono or stereo. None, and one line in the log, if the file is missing or damaged.
  static std::shared_ptr<const Sound> Load(const std::string& path);
  // The same for the contents of a file; `name` is for the log.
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

}  // namespace engine
