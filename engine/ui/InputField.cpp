#include "engine/ui/InputField.h"

#include "engine/core/Utf8.h"
#include "engine/types/Type.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Text.h"

namespace engine {

REGISTER_COMPONENT(InputField);

namespace {

constexpr std::string_view Dot = "•";

int Utf16Units(std::string_view text) {
  int units = 0;
  for (size_t at = 0; at < text.size();) units += NextCharacter(text, at) > 0xFFFF ? 2 : 1;
  return units;
}

}  // namespace

void InputField::OnWake() {
  if (label) {
    label->markup = false;
    label->wrap = wrap;
  }
  Show();
}

void InputField::OnFieldsSet() {
  Pressable::OnFieldsSet();
  at_ = text_.size();
  Show();
}

void InputField::OnDisable() {
  Pressable::OnDisable();
  EndTyping();
}

// --- The text

size_t InputField::Before(size_t at) const {
  while (at > 0 && (text_[--at] & 0xC0) == 0x80) {
  }
  return at;
}

size_t InputField::After(size_t at) const {
  if (at < text_.size()) NextCharacter(text_, at);
  return at;
}

void InputField::SetText(std::string_view text) {
  const std::string before = std::exchange(text_, "");
  at_ = 0;
  Insert(text);
  Show();
  if (text_ != before) onChange(text_);
}

void InputField::Insert(std::string_view typed) {
  int free = limit > 0 ? limit - Utf16Units(text_) : 1 << 30;
  for (size_t next = 0; next < typed.size();) {
    const size_t begin = next;
    const char32_t character = NextCharacter(typed, next);
    const bool control = character < 32 || (character >= 127 && character < 160) || character == 0xFFFD;
    if ((control && !(wrap && character == '\n')) || (allows && !allows(character))) continue;
    free -= character > 0xFFFF ? 2 : 1;
    if (free < 0) return;
    text_.insert(at_, typed.substr(begin, next - begin));
    at_ += next - begin;
  }
}

void InputField::Erase(size_t from, size_t to) {
  text_.erase(from, to - from);
  at_ = from;
}

// --- Typing

void InputField::OnPointerDown(const PointerEvent& event) {
  Pressable::OnPointerDown(event);
  if (!typing_ || !label) return;
  const Vec2 point = Screen::Current().ToLocal(label->Object(), event.position) - label->Area().Min();
  const size_t shown = label->Layout().ByteAt(point);
  for (at_ = 0; at_ < text_.size() && InLabel(at_) < shown;) at_ = After(at_);
  ShowCursor();
}

void InputField::OnSelect(const PointerEvent&) {
  if (!Usable()) return Pointer::Current().Select(nullptr);
  typing_ = true;
  at_ = text_.size();
  if (label) home_ = label->Object().Position();
  Start(Blink());
}

void InputField::EndTyping() {
  if (!std::exchange(typing_, false)) return;
  StopRoutines();
  SceneObject::Destroy(cursor_);
  if (label) label->Object().SetPosition(home_);
  if (Alive()) onEnd(text_);
}

void InputField::OnTyping(const Input& input) {
  const std::string before = text_;
  Insert(input.Typed());
  if (input.WentDown(Key::Backspace)) Erase(Before(at_), at_);
  if (input.WentDown(Key::Delete)) Erase(at_, After(at_));
  if (input.WentDown(Key::Left)) at_ = Before(at_);
  if (input.WentDown(Key::Right)) at_ = After(at_);
  if (input.WentDown(Key::Home)) at_ = 0;
  if (input.WentDown(Key::End)) at_ = text_.size();
  const bool enter = input.WentDown(Key::Enter);
  if (enter && wrap) Insert("\n");
  if (text_ != before) {
    Show();
    onChange(text_);
  }
  ShowCursor();
  if (input.WentDown(Key::Tab)) return SelectNext();
  const bool done = enter && !wrap;
  if (done || input.WentDown(Key::Escape)) Pointer::Current().Select(nullptr);
  if (done) onEnter();
}

void InputField::SelectNext() const {
  const auto fields = Object().Parent()->GetAll<InputField>(true);
  const auto next = std::find(fields.begin(), fields.end(), this) + 1;
  Pointer::Current().Select(&(next == fields.end() ? fields.front() : *next)->Object());
}

// --- How it looks

void InputField::SetHidden(bool now) {
  hidden = now;
  Show();
  ShowCursor();
}

size_t InputField::InLabel(size_t at) const {
  if (!hidden) return at;
  size_t shown = 0;
  for (size_t next = 0; next < at; next = After(next)) shown += Dot.size();
  return shown;
}

void InputField::Show() {
  std::string shown;
  for (size_t size = hidden ? InLabel(text_.size()) : 0; shown.size() < size;) shown += Dot;
  if (label) label->SetText(hidden ? shown : text_);
  if (placeholder) placeholder->SetActive(text_.empty());
}

Routine InputField::Blink() {
  for (bool shown = true;; shown = !shown) {
    ShowCursor();
    if (cursor_) cursor_->SetActive(shown);
    co_await RealSeconds{0.5};
  }
}

void InputField::ShowCursor() {
  if (!typing_ || !label) return;
  SceneObject& text = label->Object();
  if (!cursor_) {
    cursor_ = SceneObject::Create("Cursor", &text);
    cursor_->SetAnchors({}, {});
    const auto line = cursor_->Add<Image>();
    line->plain = true;
    line->touchable = false;
    line->color = label->color;
  }
  const Rect place = label->Layout().Cursor(InLabel(at_));
  cursor_->SetSize({2, place.height > 0 ? place.height : label->size});
  cursor_->SetPosition(place.Centre());
  cursor_->SetActive(true);

  // Moves a text that is too long so that the cursor can be seen.
  const auto window = text.Parent();
  const Rect seen = window->LocalRect();
  text.SetPosition(home_);
  const Vec2 corner = text.LocalPosition() + text.LocalRect().Min() + place.Min();
  if (wrap) {
    const float top = std::max(seen.y, seen.Top() - place.height);
    text.SetPosition(home_ + Vec2{0, std::clamp(corner.y, seen.y, top) - corner.y});
  } else {
    const float right = std::max(seen.x, seen.Right() - 2);
    text.SetPosition(home_ + Vec2{std::clamp(corner.x, seen.x, right) - corner.x, 0});
  }
}

}  // namespace engine
