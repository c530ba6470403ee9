/*
 * Turns queued pointer events into the state of each touch for one frame. Feeding only stores:
 * events, keys, text and wheel wait until NextFrame moves them to where the getters read.
 * NextFrame drops the touches that ended, sets the others to Still and takes events in order until
 * Take refuses one; that one and all behind it wait another frame, which keeps their order.
 */
#include "engine/core/Input.h"

#include <algorithm>

namespace engine {

std::optional<Key> KeyNamed(std::string_view name) {
  static constexpr std::pair<std::string_view, Key> names[] = {
      {"escape", Key::Escape}, {"enter", Key::Enter}, {"tab", Key::Tab},     {"backspace", Key::Backspace},
      {"delete", Key::Delete}, {"left", Key::Left},   {"right", Key::Right}, {"up", Key::Up},
      {"down", Key::Down},     {"home", Key::Home},   {"end", Key::End},     {"space", Key(' ')}};
  for (auto [known, key] : names) {
    if (known == name) return key;
  }
  // A single character is its own key; the empty name and unknown longer ones give nothing.
  if (name.size() == 1) return Key(name[0]);
  return {};
}

const Touch* Input::Find(int finger) const {
  auto found =
      std::find_if(touches_.begin(), touches_.end(), [&](const Touch& touch) { return touch.finger == finger; });
  return found == touches_.end() ? nullptr : &*found;
}

bool Input::Any(Touch::Phase phase) const {
  return std::any_of(touches_.begin(), touches_.end(), [&](const Touch& touch) { return touch.phase == phase; });
}

void Input::PressKey(Key key) { keysToCome_.push_back(key); }
void Input::Queue(Event event) { events_.push_back(event); }

bool Input::WentDown(Key key) const { return std::find(keys_.begin(), keys_.end(), key) != keys_.end(); }

void Input::TakeKeys() {
  keys_.clear();
  typed_.clear();
}

void Input::CancelTouches() {
  // Waiting events go first, or a queued move or release would be taken before the cancel. A press
  // still waiting is thus never told.
  events_.clear();
  for (const Touch& touch : touches_) {
    if (touch.phase < Touch::Ended) Queue({Event::Cancel, touch.finger, touch.position});
  }
}

// False if the event must wait for the next frame: one touch changes its phase only once in a frame, and a press is
// told where it was, however far a quick hand has come since.
bool Input::Take(const Event& event) {
  auto touch = std::find_if(touches_.begin(), touches_.end(), [&](const Touch& t) { return t.finger == event.finger; });
  const bool known = touch != touches_.end();
  if (event.kind == Event::Down) {
    // The finger is pressed again in the frame its last touch ended: the old touch must be told
    // and erased first.
    if (known && touch->phase >= Touch::Ended) return false;
    // Taken without effect: the finger is already down, or it is a further one while only one
    // touch is allowed.
    if (known || (!multiTouch_ && !touches_.empty())) return true;
    touches_.push_back({event.finger, Touch::Began, event.position, {}});
  } else if (known) {
    // With press and release queued together, this frame tells Began; the release waits and gives
    // Ended in the next.
    if (touch->phase == Touch::Began) return false;
    if (touch->phase >= Touch::Ended) return true;
    touch->moved += event.position - touch->position;
    touch->position = event.position;
    if (event.kind != Event::Move) {
      touch->phase = event.kind == Event::Up ? Touch::Ended : Touch::Cancelled;
    } else if (touch->phase == Touch::Still) {
      touch->phase = Touch::Moved;
    }
  }
  // With no touch down, a hovering mouse moves the pointer; otherwise only the oldest touch does,
  // being first in the list.
  if (touches_.empty() || touches_.front().finger == event.finger) pointer_ = event.position;
  return true;
}

void Input::NextFrame() {
  std::erase_if(touches_, [](const Touch& touch) { return touch.phase >= Touch::Ended; });
  for (Touch& touch : touches_) {
    touch.phase = Touch::Still;
    touch.moved = {};
  }
  while (!events_.empty() && Take(events_.front())) events_.pop_front();
  keys_ = std::exchange(keysToCome_, {});
  typed_ = std::exchange(typedToCome_, {});
  wheel_ = std::exchange(wheelToCome_, 0.f);
}

}  // namespace engine
