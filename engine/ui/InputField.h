#pragma once
#include <functional>
#include <string>

#include "engine/ui/Pressable.h"

namespace engine {

class Text;

// A line of text that players write, or several. Typing begins with a tap on it and ends with escape, a tap elsewhere
// or, in a single line, with enter. Tab leads on to the next field beside it.
class InputField : public Pressable, public TypingHandler {
 public:
  RECORD(InputField, Pressable)

  FIELD(label, Ref<Text>);               // shows the text; a Mask around it cuts off what is too long
  FIELD(placeholder, Ref<SceneObject>);  // is shown while there is no text
  FIELD(limit, int) = 0;                 // in UTF-16 units, which count most emoji twice; 0: none
  FIELD(wrap, bool) = false;             // has several lines: a new one begins where the label ends, or with enter
  FIELD(hidden, bool) = false;           // shows a dot for each character, as for a password

  std::function<bool(char32_t)> allows;  // which characters may be typed; none: all
  Signal<const std::string&> onChange;   // also when code has changed it
  Signal<const std::string&> onEnd;      // typing has ended
  Signal<> onEnter;                      // and it was the enter key that has ended it

  void SetHidden(bool now);
  const std::string& GetText() const { return text_; }
  void SetText(std::string_view text);  // as if typed: cut to the limit, without what isn't allowed

  void Click() override {}  // the press has selected it
  void OnWake() override;
  void OnFieldsSet() override;
  void OnDisable() override;
  void OnPointerDown(const PointerEvent& event) override;
  void OnSelect(const PointerEvent&) override;
  void OnDeselect(const PointerEvent&) override { EndTyping(); }
  void OnTyping(const Input& input) override;

 private:
  FIELD(text_, std::string);

  void EndTyping();
  void Insert(std::string_view typed);
  void SelectNext() const;
  void Erase(size_t from, size_t to);
  size_t Before(size_t at) const;
  size_t After(size_t at) const;
  size_t InLabel(size_t at) const;  // where that byte of the text stands in what is shown
  void Show();
  void ShowCursor();
  Routine Blink();

  bool typing_ = false;
  size_t at_ = 0;  // the cursor's byte
  Ref<SceneObject> cursor_;
  Vec2 home_;  // the label's own place
};

}  // namespace engine
