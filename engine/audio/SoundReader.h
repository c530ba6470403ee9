#pragma once
#include <memory>
#include <string>

namespace engine {

// Decodes a sound file that lies in memory; the text must outlive it.
class SoundReader {
 public:
  explicit SoundReader(const std::string& file);
  ~SoundReader();

  bool Good() const;
  std::string Problem() const;
  int Channels() const;
  int Rate() const;
  long Frames() const;

  long Read(float* samples, long frames);  // how many there were
  void Seek(long frame);

 private:
  struct State;
  std::unique_ptr<State> state_;
};

}  // namespace engine
