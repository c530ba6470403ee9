#pragma once
#include <cstdint>
#include <utility>

namespace engine {

// A source of chance that gives the same draws on every machine for the same seed.
class Random {
 public:
  explicit Random(uint64_t seed = 1) { Seed(seed); }
  void Seed(uint64_t seed) { state_ = seed; }

  uint64_t Bits() {
    uint64_t z = (state_ += 0x9e3779b97f4a7c15);
    z = (z ^ z >> 30) * 0xbf58476d1ce4e5b9;
    z = (z ^ z >> 27) * 0x94d049bb133111eb;
    return z ^ z >> 31;
  }
  // From `low` up to, but not including, `high`; `low` if there is nothing between them.
  int64_t Int(int64_t low, int64_t high) {
    if (high <= low) return low;
    uint64_t range = uint64_t(high) - uint64_t(low);
    return low + int64_t(static_cast<unsigned __int128>(Bits()) * range >> 64);
  }
  float Float() { return float(Bits() >> 40) / float(1 << 24); }  // 0 up to, but not including, 1
  float Float(float low, float high) { return low + (high - low) * Float(); }
  bool Chance(float probability) { return Float() < probability; }

  template <class List>
  void Shuffle(List& list) {
    for (size_t i = list.size(); i > 1; --i) std::swap(list[i - 1], list[size_t(Int(0, int64_t(i)))]);
  }

 private:
  uint64_t state_;
};

}  // namespace engine
