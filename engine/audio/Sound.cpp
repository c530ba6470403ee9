/*
 * Makes a clip out of a sound file's contents, or nothing and a line in the log. Decode checks
 * what the file says of itself, then either unpacks it whole or keeps it packed for a Voice to
 * stream.
 */
#include "engine/audio/Sound.h"

#include "engine/assets/ContentFiles.h"
#include "engine/audio/SoundReader.h"
#include "engine/core/Log.h"

namespace engine {

namespace {
constexpr long LongestDecoded = 10;  // seconds: 3.5 MB in stereo
constexpr long LongestAtAll = 3600;  // a stream that lost its end claims to last for ever
}  // namespace

std::shared_ptr<const Sound> Sound::Decode(std::string name, std::string file) {
  auto refuse = [&](const std::string& why) {
    Log::Warning("sound " + name + " is damaged: " + why);
    return nullptr;
  };
  SoundReader reader(file);
  if (!reader.Good()) return refuse(reader.Problem());
  if (reader.Channels() > 2) return refuse("more than two channels");
  if (reader.Rate() <= 0) return refuse("no sample rate");
  if (reader.Frames() > LongestAtAll * reader.Rate()) return refuse("its end is missing");

  std::shared_ptr<Sound> sound(new Sound);
  sound->channels_ = reader.Channels();
  sound->rate_ = reader.Rate();
  sound->frames_ = reader.Frames();
  // At 44100 frames a second the limit is 441000 frames.
  if (sound->frames_ <= LongestDecoded * sound->rate_) {
    sound->samples_.resize(static_cast<size_t>(std::max(0L, sound->frames_) * sound->channels_));
    sound->frames_ = reader.Read(sound->samples_.data(), sound->frames_);
    // The file may hold fewer frames than it claims; keep what was really read.
    sound->samples_.resize(static_cast<size_t>(sound->frames_ * sound->channels_));
  }
  if (sound->frames_ <= 0) return refuse("nothing in it");
  // There are frames, so having no samples means a long clip. The reader still refers to the file
  // and mustn't read after this move.
  if (sound->samples_.empty()) sound->packed_ = std::move(file);
  sound->name_ = std::move(name);
  return sound;
}

template <>
std::shared_ptr<const Sound> LoadAsset<Sound>(const std::string& name) {
  auto file = ContentFiles::Shared().Read("sounds/" + name + ".ogg");
  if (file) return Sound::Decode(name, std::move(*file));
  Log::Warning("sound " + name + " is missing");
  return nullptr;
}

}  // namespace engine
