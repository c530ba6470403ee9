#pragma once

namespace engine {

// While any of these exists, nothing on the screen can be touched:
//
//   InputBlock block;
//   co_await Play("open");  // also ends with the routine, however that ends
//
// One that must last longer than a scope is a member: std::optional<InputBlock>.
class InputBlock {
 public:
  InputBlock() { ++count_; }
  InputBlock(const InputBlock&) : InputBlock() {}
  InputBlock& operator=(const InputBlock&) { return *this; }
  ~InputBlock() { --count_; }

  static bool Any() { return count_ > 0; }

 private:
  static inline int count_ = 0;
};

}  // namespace engine
