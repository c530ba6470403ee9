#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "engine/core/Math.h"

namespace engine {

class Sound;
class SoundReader;

// What the sound card plays for one source. When the card has no more voices to give, this one is silent.
class Voice {
 public:
  Voice(std::shared_ptr<const Sound> sound, bool loop, double from);
  ~Voice();
  Voice(const Voice&) = delete;
  Voice& operator=(const Voice&) = delete;

  void Play();
  void Pause();
  void SetLoop(bool loop);
  void SetVolume(float volume);
  void SetPitch(float pitch);
  void SetPosition(const std::optional<Vec2>& position);

  void Refill();  // once a frame: music is decoded a little ahead
  bool Finished() const;

 private:
  bool DecodeInto(unsigned buffer);

  std::shared_ptr<const Sound> sound_;
  std::unique_ptr<SoundReader> reader_;
  unsigned source_ = 0;
  std::vector<unsigned> buffers_;
  bool loop_, playing_ = false, exhausted_ = false;
};

}  // namespace engine
