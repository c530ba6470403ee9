#pragma once
#include <cstdint>
#include <deque>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/Math.h"

namespace engine {

// Keys with a character are that character in lower case: Key('a').
enum class Key : int { Escape = 256, Enter, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End };
std::optional<Key> KeyNamed(std::string_view name);  // "escape", "a"

struct Touch {
  static constexpr int Mouse = -1;
  enum Phase { Began, Moved, Still, Ended, Cancelled };

  int finger = Mouse;
  Phase phase = Began;
  Vec2 position;  // canvas units
  Vec2 moved;     // since the last frame
};

// What the player's fingers, mouse and keys do in this frame. The window feeds it, or a script; both look the same from
// here. A touch that ends in the frame of its beginning is told over two frames, so that nobody misses it.
class Input {
 public:
  const std::vector<Touch>& Touches() const { return touches_; }
  const Touch* Find(int finger) const;
  // The one pointer that moves the widgets: the finger that came first, else the mouse.
  Vec2 Pointer() const { return pointer_; }
  bool PointerDown() const { return Any(Touch::Began); }  // went down in this frame
  bool WentDown(Key key) const;
  const std::string& Typed() const { return typed_; }  // text, UTF-8
  float Wheel() const { return wheel_; }
  void TakeKeys();  // nobody else hears this frame's keys and text

  // For those who feed it, at any time.
  void Press(Vec2 position, int finger = Touch::Mouse) { Queue({Event::Down, finger, position}); }
  void Move(Vec2 position, int finger = Touch::Mouse) { Queue({Event::Move, finger, position}); }
  void Release(Vec2 position, int finger = Touch::Mouse) { Queue({Event::Up, finger, position}); }
  void CancelTouches();
  void PressKey(Key key);
  void Type(std::string_view text) { typedToCome_ += text; }
  void Turn(float wheel) { wheelToCome_ += wheel; }
  void SetMultiTouch(bool allowed) { multiTouch_ = allowed; }

  void NextFrame();  // the frame loop's

 private:
  struct Event {
    enum Kind { Down, Move, Up, Cancel } kind;
    int finger;
    Vec2 position;
  };
  void Queue(Event event);
  bool Take(const Event& event);
  bool Any(Touch::Phase phase) const;

  std::deque<Event> events_;
  std::vector<Touch> touches_;
  std::vector<Key> keys_, keysToCome_;
  std::string typed_, typedToCome_;
  float wheel_ = 0, wheelToCome_ = 0;
  Vec2 pointer_;
  bool multiTouch_ = true;
};

}  // namespace engine
