/*
 * Plays one clip on an OpenAL source. A short clip goes into a single buffer; a long one is
 * decoded in blocks by Refill, which has to be called again and again while it plays and gets each
 * block from DecodeInto. If OpenAL gives no source, source_ stays 0 and the voice is silent and
 * counts as finished.
 */
#include "engine/audio/Voice.h"

#include <AL/al.h>
#include <AL/alext.h>

#include "engine/audio/Sound.h"
#include "engine/audio/SoundReader.h"

namespace engine {

namespace {
// Blocks of a tenth of a second keep a frame's share of decoding small; three seconds of them outlast a slow frame.
constexpr int BlocksPerSecond = 10;
constexpr size_t BlocksAtStart = 4, BlocksAhead = 30;

// Sound::Decode lets no more than two channels through.
ALenum Format(int channels) { return channels == 1 ? AL_FORMAT_MONO_FLOAT32 : AL_FORMAT_STEREO_FLOAT32; }
}  // namespace

Voice::Voice(std::shared_ptr<const Sound> sound, bool loop, double from) : sound_(std::move(sound)), loop_(loop) {
  // Clears an older error, so that the check below is about this source alone.
  alGetError();
  alGenSources(1, &source_);
  if (alGetError() != AL_NO_ERROR) source_ = 0;
  if (!source_) return;

  // For example, 1.5 seconds at 44100 frames a second is frame 66150.
  const auto start = static_cast<long>(from * sound_->rate_);
  if (sound_->Streamed()) {
    reader_ = std::make_unique<SoundReader>(sound_->packed_);
    reader_->Seek(start);
    for (size_t block = 0; block < BlocksAtStart; ++block) Refill();
  } else {
    buffers_.resize(1);
    alGenBuffers(1, buffers_.data());
    alBufferData(buffers_[0], Format(sound_->channels_), sound_->samples_.data(),
                 static_cast<ALsizei>(sound_->samples_.size() * sizeof(float)), sound_->rate_);
    alSourcei(source_, AL_BUFFER, static_cast<ALint>(buffers_[0]));
    alSourcei(source_, AL_SAMPLE_OFFSET, static_cast<ALint>(start));
    alSourcei(source_, AL_LOOPING, loop);
  }
}

Voice::~Voice() {
  if (!source_) return;
  // The source goes first, as OpenAL refuses to delete a buffer that is still attached.
  alDeleteSources(1, &source_);
  alDeleteBuffers(static_cast<ALsizei>(buffers_.size()), buffers_.data());
}

void Voice::Play() {
  playing_ = true;
  if (source_) alSourcePlay(source_);
}

void Voice::Pause() {
  playing_ = false;
  if (source_) alSourcePause(source_);
}

void Voice::SetLoop(bool loop) {
  loop_ = loop;
  // For a stream this would repeat the queued blocks; DecodeInto goes back to the start of the
  // clip instead.
  if (source_ && !reader_) alSourcei(source_, AL_LOOPING, loop);
}

void Voice::SetVolume(float volume) {
  if (source_) alSourcef(source_, AL_GAIN, volume);
}

void Voice::SetPitch(float pitch) {
  if (source_) alSourcef(source_, AL_PITCH, pitch);
}

void Voice::SetPosition(const std::optional<Vec2>& position) {
  if (!source_) return;
  alSourcei(source_, AL_SOURCE_SPATIALIZE_SOFT, position.has_value());
  Vec2 at = position.value_or(Vec2{});
  alSource3f(source_, AL_POSITION, at.x, at.y, 0);
}

void Voice::Refill() {
  if (!reader_ || exhausted_) return;
  auto queue = [this](unsigned buffer) {
    // A block that got nothing stays out of the queue, but remains in buffers_ for the destructor.
    if (DecodeInto(buffer)) alSourceQueueBuffers(source_, 1, &buffer);
  };
  ALint played = 0, state = 0;
  alGetSourcei(source_, AL_BUFFERS_PROCESSED, &played);
  for (unsigned buffer = 0; played > 0; --played) {
    alSourceUnqueueBuffers(source_, 1, &buffer);
    queue(buffer);
  }
  // One more a call, so that the queue grows from 4 to 30 blocks over many frames and not at once.
  if (buffers_.size() < BlocksAhead) {
    alGenBuffers(1, &buffers_.emplace_back());
    queue(buffers_.back());
  }
  alGetSourcei(source_, AL_SOURCE_STATE, &state);
  if (playing_ && state == AL_STOPPED) alSourcePlay(source_);  // a very slow frame let it run dry
}

bool Voice::DecodeInto(unsigned buffer) {
  const long wanted = sound_->rate_ / BlocksPerSecond;
  std::vector<float> samples(static_cast<size_t>(wanted * sound_->channels_));
  long filled = 0;
  // With 1000 frames left and 4410 wanted, a loop reads 1000, rewinds and reads 3410 more into the
  // same block. An empty read right after a rewind ends it, or it would never stop.
  for (bool rewound = false; filled < wanted && !exhausted_;) {
    long read = reader_->Read(samples.data() + filled * sound_->channels_, wanted - filled);
    filled += read;
    if (read > 0) {
      rewound = false;
    } else if (loop_ && !rewound) {
      reader_->Seek(0);
      rewound = true;
    } else {
      exhausted_ = true;
    }
  }
  if (filled == 0) return false;
  alBufferData(buffer, Format(sound_->channels_), samples.data(),
               static_cast<ALsizei>(filled * sound_->channels_ * static_cast<long>(sizeof(float))), sound_->rate_);
  return true;
}

bool Voice::Finished() const {
  if (!source_) return true;
  ALint state = 0;
  alGetSourcei(source_, AL_SOURCE_STATE, &state);
  return state == AL_STOPPED;
}

}  // namespace engine
