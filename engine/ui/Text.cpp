/*
 * Shows plain words or those looked up for a term, and keeps the layout and sizes worked out for
 * them. New words go through Renew(), which drops these results and notifies the layouts around.
 * Other fields have no setters, so Know() compares a fresh style at each use; Layout(), and
 * through it Draw(), and PreferredSize() start there.
 */
#include "engine/ui/Text.h"

#include "engine/core/SceneObject.h"
#include "engine/render/DrawList.h"
#include "engine/render/FieldForms.h"

namespace engine {

REGISTER_COMPONENT(Text);

namespace {

FontPtr& DefaultFont() {
  // Made at first use, so it is there even for code that runs during static initialization.
  static FontPtr font;
  return font;
}

Text::Translator& PresentTranslator() {
  static Text::Translator translate;
  return translate;
}
// Starts above the 0 that labels start with, so a term not yet looked up counts as outdated in
// OnEnable().
int language = 1;

}  // namespace

void Text::SetDefaultFont(FontPtr font) { DefaultFont() = std::move(font); }

void Text::SetTranslator(Translator translate) {
  PresentTranslator() = std::move(translate);
  ++language;
}

void Text::SetText(std::string text) {
  // Comes before the comparison: even if the words stay the same, they are plain from now on, and
  // a new language must not replace them.
  term_.clear();
  if (text == text_) return;
  text_ = std::move(text);
  Renew();
}

void Text::SetTerm(std::string key) {
  term_ = std::move(key);
  Translate();
}

void Text::Translate() {
  language_ = language;
  const Translator& translate = PresentTranslator();
  text_ = translate ? translate(term_) : term_;
  Renew();
}

void Text::OnEnable() {
  if (!term_.empty() && language_ != language) Translate();
}

void Text::OnFieldsSet() {
  // The key moves to `term_` with its prefix and leaves `text_` empty, which makes the next line
  // look it up.
  if (text_.starts_with("&key.")) term_ = std::exchange(text_, {});
  if (text_.empty() && !term_.empty()) return Translate();
  Renew();
}

void Text::Renew() {
  known_.reset();
  overflows_ = true;  // until it is set anew
  Object().NotifyLayout();
}

Text::Known& Text::Know() const {
  TextStyle style{.font = font ? font : DefaultFont(),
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
  // Margins and `letters` aren't part of the style: margins change the box that Layout() compares,
  // and a typewriter effect needs no new layout.
  if (known_ && style != known_->style) {
    known_.reset();
    Object().NotifyLayout();
  }
  if (!known_) known_.emplace(Known{std::move(style)});
  return *known_;
}

const TextLayout& Text::Layout() const {
  Known& known = Know();
  const Vec2 box = Area().Size();
  if (!known.layout || box != known.box) {
    known.layout.emplace(text_, known.style, box);
    known.box = box;
  }
  return *known.layout;
}

std::string Text::LinkAt(Vec2 point) const {
  const auto* link = Layout().LinkAt(point - Area().Min());
  return link ? link->id : "";
}

Rect Text::Area() const {
  const Rect whole = Object().LocalRect();
  return {whole.x + margin.left, whole.y + margin.bottom, std::max(0.f, whole.width - margin.left - margin.right),
          std::max(0.f, whole.height - margin.bottom - margin.top)};
}

Vec2 Text::PreferredSize(float width) const {
  Known& known = Know();
  const Vec2 margins{margin.left + margin.right, margin.bottom + margin.top};
  // At least 1, because 0 would mean no limit, which is wrong for a width that the margins use up.
  // A width of 300 with margins of 10 on both sides is measured at 280.
  if (width > 0) width = std::max(width - margins.x, 1.f);
  if (width > 0 && width != known.width) known.narrowSize.reset();
  // Two results are kept side by side, so asking in turn without a limit and at one width measures
  // just once each.
  auto& size = width > 0 ? known.narrowSize : known.size;
  if (!size) {
    // Rounded up, so that no line breaks in a box of just this size.
    const Vec2 exact = TextLayout::Measure(text_, known.style, width);
    size = Vec2{std::ceil(exact.x), std::ceil(exact.y)};
    if (width > 0) known.width = width;
  }
  return *size + margins;
}

void Text::Draw(const Painting& painting) {
  if (text_.empty() || letters == 0) return;
  const TextLayout& layout = Layout();
  const Rect area = Area();
  // Known only from drawing; until then, Renew() has it count as overflowing.
  overflows_ = layout.Size().x > area.width || layout.Size().y > area.height;
  const Affine place = painting.toCanvas * Affine{1, 0, 0, 1, area.x, area.y};
  painting.list.Add(layout, place, painting.tint * Color{1, 1, 1, color.a}, {},
                    letters < 0 ? DrawList::AllLetters : letters);
}

}  // namespace engine
