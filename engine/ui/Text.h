#pragma once
#include <functional>
#include <optional>
#include <string>

#include "engine/render/Text.h"
#include "engine/ui/Graphic.h"

namespace engine {

// A label. Its fields may be set at any time; it notices. Only the words have a setter, since layouts around them must
// know at once.
class Text : public Graphic {
 public:
  RECORD(Text, Graphic)

  FIELD(font, FontPtr);  // none: the default font
  FIELD(size, float) = 24;
  FIELD(smallest, float) = 0;  // above 0: it shrinks down to this size until it fits
  FIELD(bold, bool) = false;
  FIELD(align, TextAlign) = TextAlign::Center;
  FIELD(vertical, TextVertical) = TextVertical::Middle;
  FIELD(wrap, bool) = true;
  FIELD(margin, Border);       // keeps this much of its object's rectangle free
  FIELD(markup, bool) = true;  // switch it off for what players have typed
  FIELD(letterSpacing, float) = 0;
  FIELD(lineSpacing, float) = 1;
  FIELD(outline, float) = 0;
  FIELD(outlineColor, Color) = {0, 0, 0, 1};
  FIELD(shadow, Vec2);
  FIELD(shadowColor, Color) = {0, 0, 0, 0.5f};
  FIELD(letters, int) = -1;  // how many to show, for typewriters; below 0: all. See LetterCount

  const std::string& GetText() const { return text_; }
  void SetText(std::string text);

  // Shows the words that a key stands for in the player's language; templates write text=&key.UI_button_ok. Once the
  // language has changed, it follows when it is shown again.
  void SetTerm(std::string key);
  const std::string& GetTerm() const { return term_; }  // empty if it shows plain words
  using Translator = std::function<std::string(const std::string& key)>;
  static void SetTranslator(Translator translate);  // for another language, too

  int LetterCount() const { return Layout().LetterCount(); }
  // The id of the link at a point in own units; empty if there is none.
  std::string LinkAt(Vec2 point) const;
  // The text as it is set at present. Its places count from the lower left corner of Area().
  const TextLayout& Layout() const;

  static void SetDefaultFont(FontPtr font);

  Text() { overflows_ = true; }  // until it is known how much room it takes

  void Draw(const Painting& painting) override;
  Rect Area() const override;
  Vec2 PreferredSize(float width) const override;
  void OnFieldsSet() override;
  void OnEnable() override;

 private:
  FIELD(text_, std::string);
  FIELD(term_, std::string);

  void Renew();
  void Translate();

  // What has been worked out for the present text and style.
  struct Known {
    TextStyle style;
    std::optional<TextLayout> layout;
    Vec2 box;                        // the layout's
    std::optional<Vec2> size;        // without any limit
    std::optional<Vec2> narrowSize;  // at `width`
    float width = 0;
  };
  Known& Know() const;

  mutable std::optional<Known> known_;
  int language_ = 0;  // the translator's number when the term was looked up
};

}  // namespace engine
