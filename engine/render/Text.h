#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/render/Font.h"
#include "engine/render/Sprite.h"
#include "engine/types/Record.h"

namespace engine {

ENUM(TextAlign, Left, Center, Right)
ENUM(TextVertical, Top, Middle, Bottom)

// Lengths are canvas units.
struct TextStyle {
  FontPtr font;
  float size = 24;
  float smallest = 0;  // above 0: the text shrinks down to this size until it fits its box
  bool bold = false;
  Color color;
  TextAlign align = TextAlign::Center;
  TextVertical vertical = TextVertical::Middle;
  bool wrap = true;
  bool markup = true;  // off: what players typed is shown as it stands
  float letterSpacing = 0;
  float lineSpacing = 1;  // times the font's own
  float outline = 0;      // width
  Color outlineColor{0, 0, 0, 1};
  Vec2 shadow;  // offset; (0, 0) for none
  Color shadowColor{0, 0, 0, 0.5f};

  friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

// A text set in its box, whose lower left corner is (0, 0). Cheap to copy; make it anew when text, style or box change.
// Markup: <color=#RRGGBB[AA]>..</color>, <b>..</b>, <a href=id>..</a>, <sprite=name>. Anything else is shown as text.
class TextLayout {
 public:
  struct Line {
    size_t begin, end;  // bytes of the text
    Rect area;
  };
  struct Link {
    std::string id;
    std::vector<Rect> areas;  // one for each line that it touches
  };

  TextLayout() = default;
  // A box width or height of 0 is unlimited.
  TextLayout(std::string_view text, const TextStyle& style, Vec2 box);

  Vec2 Size() const;       // what the text takes up
  float FontSize() const;  // after shrinking
  Rect Ink() const;        // all that it draws on, with outline and shadow
  const std::vector<Line>& Lines() const;
  const std::vector<Link>& Links() const;
  const Link* LinkAt(Vec2 point) const;

  // For typewriters: how many letters and pictures there are to show; markup and blanks at line ends count for nothing.
  int LetterCount() const;
  // For text fields: where the cursor stands before this byte of the text, and the byte nearest to a point.
  Rect Cursor(size_t byte) const;
  size_t ByteAt(Vec2 point) const;

  // The size that a text takes up at a given width (0: no limit).
  static Vec2 Measure(std::string_view text, const TextStyle& style, float width = 0);
  // Where <sprite=name> finds its pictures.
  static void SetSprites(std::function<SpritePtr(std::string_view name)> find);

 private:
  friend struct TextAccess;  // the renderer's way in
  std::shared_ptr<const struct TextData> data_;
};

}  // namespace engine
