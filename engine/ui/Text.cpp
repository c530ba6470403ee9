#include "engine/ui/Text.h"

#include "engine/core/SceneObject.h"
#include "engine/render/DrawList.h"
#include "engine/render/FieldForms.h"

namespace engine {

REGISTER_COMPONENT(Text);

namespace {

FontPtr& DefaultFont() {
  static FontPtr font;
  return font;
}

}  // namespace

void Text::SetDefaultFont(FontPtr font) { DefaultFont() = std::move(font); }

void Text::SetText(std::string text) {
  if (text == text_) return;
  text_ = std::move(text);
  OnFieldsSet();
}

void Text::OnFieldsSet() {
  built_ = false;
  Object().NotifyLayout();
}

TextStyle Text::Style() const {
  return {.font = font ? font : DefaultFont(),
          .size = size,
          .smallest = smallest,
          .bold = bold,
          .color = color.WithAlpha(1),  // so that fading sets no text anew
          .align = align,
          .vertical = vertical,
          .wrap = wrap,
          .markup = markup,
          .letterSpacing = letterSpacing,
          .lineSpacing = lineSpacing,
          .outline = outline,
          .outlineColor = outlineColor,
          .shadow = shadow,
          .shadowColor = shadowColor};
}

const TextLayout& Text::Layout() const {
  const Vec2 box = Area().Size();
  TextStyle style = Style();
  if (!built_ || box != builtBox_ || style != builtStyle_) {
    layout_ = TextLayout(text_, style, box);
    built_ = true;
    builtBox_ = box;
    builtStyle_ = std::move(style);
  }
  return layout_;
}

std::string Text::LinkAt(Vec2 point) const {
  const auto* link = Layout().LinkAt(point - Area().Min());
  return link ? link->id : "";
}

Vec2 Text::PreferredSize(float width) const {
  const Vec2 size = TextLayout::Measure(text_, Style(), width);
  return {std::ceil(size.x), std::ceil(size.y)};  // so that no rounding breaks a line in a box of just this size
}

void Text::Draw(const Painting& painting) {
  if (text_.empty() || letters == 0) return;
  const Affine place = painting.toCanvas * Affine{1, 0, 0, 1, Area().x, Area().y};
  painting.list.Add(Layout(), place, painting.tint * Color{1, 1, 1, color.a}, {},
                    letters < 0 ? DrawList::AllLetters : letters);
}

}  // namespace engine
