#pragma once
#include <array>
#include <vector>

namespace larkmoor {

// How long a guest waits for an order: through three moods, each with its own time, and then no longer.
class Patience {
 public:
  enum Mood { Gone, Red, Yellow, Green };

  // `seconds`: of green, yellow and red. Only the first order may begin in a worse mood.
  void Init(const std::vector<float>& seconds, float factor, int firstMood);

  void Start(float extraGreenSeconds);
  void Stop() { running_ = false; }
  bool Tick(float seconds);      // whether the mood has changed; with Gone it has stopped
  void Refill();                 // green again, and this order's wait forgiven
  void Breathe() { time_ = 0; }  // the present mood begins anew

  bool Running() const { return running_; }
  Mood Current() const { return mood_; }
  int Drops() const { return Green - mood_; }  // which entry of a price list counts
  float Left() const;                          // of this mood, from 1 to 0
  bool AlmostGone() const { return running_ && mood_ == Red && Left() < 0.25f; }
  bool NeverKeptWaiting() const { return missedSmiles_ < 1; }

 private:
  float Length() const;

  std::array<float, 3> seconds_{};
  Mood mood_ = Green, nextStart_ = Green;
  float time_ = 0, extra_ = 0;
  int missedSmiles_ = 0;
  bool running_ = false;
};

}  // namespace larkmoor
