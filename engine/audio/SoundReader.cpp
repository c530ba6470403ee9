/*
 * Lets libsndfile decode from a string in memory. The constructor opens it with a table of
 * callbacks that stand in for a file, with the State passed along as their user pointer; the other
 * methods ask the opened handle or what it reported. Good has to be asked first, as Read and Seek
 * need that handle.
 */
#include "engine/audio/SoundReader.h"

#include <sndfile.h>

namespace engine {

struct SoundReader::State {
  const std::string& file;
  sf_count_t at = 0;
  SF_INFO info{};
  SNDFILE* reader = nullptr;
};

SoundReader::SoundReader(const std::string& file) : state_(new State{file}) {
  static SF_VIRTUAL_IO memory = {
      .get_filelen = [](void* user) { return static_cast<sf_count_t>(static_cast<State*>(user)->file.size()); },
      .seek =
          [](sf_count_t offset, int whence, void* user) {
            auto& state = *static_cast<State*>(user);
            auto size = static_cast<sf_count_t>(state.file.size());
            sf_count_t base = whence == SEEK_CUR ? state.at : whence == SEEK_END ? size : 0;
            // Keeps the position between 0 and the size: in 100 bytes, 10 back from the end is 90,
            // and 10 past it is 100.
            return state.at = std::clamp<sf_count_t>(base + offset, 0, size);
          },
      .read =
          [](void* target, sf_count_t count, void* user) {
            auto& state = *static_cast<State*>(user);
            // At 90 of 100 bytes a wish for 64 yields 10, and at the end 0.
            count = std::clamp<sf_count_t>(count, 0, static_cast<sf_count_t>(state.file.size()) - state.at);
            std::memcpy(target, state.file.data() + state.at, static_cast<size_t>(count));
            state.at += count;
            return count;
          },
      .write = [](const void*, sf_count_t, void*) { return sf_count_t(0); },
      .tell = [](void* user) { return static_cast<State*>(user)->at; },
  };
  state_->reader = sf_open_virtual(&memory, SFM_READ, &state_->info, state_.get());
}

SoundReader::~SoundReader() {
  if (state_->reader) sf_close(state_->reader);
}

bool SoundReader::Good() const { return state_->reader; }
// Without a handle libsndfile tells of its last failed open.
std::string SoundReader::Problem() const { return sf_strerror(state_->reader); }
int SoundReader::Channels() const { return state_->info.channels; }
int SoundReader::Rate() const { return state_->info.samplerate; }
long SoundReader::Frames() const { return state_->info.frames; }

// Counts in frames, so the target needs room for frames times channels.
long SoundReader::Read(float* samples, long frames) { return sf_readf_float(state_->reader, samples, frames); }
void SoundReader::Seek(long frame) { sf_seek(state_->reader, frame, SEEK_SET); }

}  // namespace engine
