/*
 * Checks how text is laid out: line breaks, markup, shrinking, alignment, cursor positions and
 * missing fonts. Box widths are mostly measured from sample words, so the expected breaks don't
 * depend on the font's exact letter widths. Lines, links and cursors refer to byte positions in
 * the source text. The sprite lookup is shared by all layouts, so the test that sets it also
 * clears it.
 */
#include "engine/render/Text.h"

#include <doctest/doctest.h>

#include "engine/render/Bitmap.h"
#include "engine/render/Texture.h"

using namespace engine;

namespace {

TextStyle Style(float size = 20) {
  TextStyle style;
  style.font = Font::Load("/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf");
  style.size = size;
  return style;
}

// Cuts the text at the byte ranges of the laid out lines, so a space at a break stays visible at
// the end of its line.
std::vector<std::string> LinesOf(const std::string& text, const TextStyle& style, float width) {
  std::vector<std::string> lines;
  const TextLayout layout(text, style, {width, 0});
  for (const TextLayout::Line& line : layout.Lines()) lines.push_back(text.substr(line.begin, line.end - line.begin));
  return lines;
}

}  // namespace

TEST_CASE("Lines break where readers expect it") {
  const TextStyle style = Style();
  TextStyle whole = style;
  whole.wrap = false;
  // A break never puts the Chinese comma first on a line, so 二 moves down with it. A last word is
  // not left alone: of four words with room for three, two go on each line. A break after a comma
  // is preferred, unless it would come as early as in the last case.
  struct Case {
    const char* text;
    const char* widest;  // what the box has room for
    std::vector<std::string> lines;
  } cases[] = {
      {"mm mm mm", "mm mm", {"mm mm ", "mm"}},
      {"mm\n\nmm", "mm mm", {"mm", "", "mm"}},
      {"mm-mm", "mm-", {"mm-", "mm"}},
      {"mmmmm", "mm", {"mm", "mm", "m"}},
      {"一二，三四", "一二", {"一", "二，", "三四"}},
      {"", "mm", {""}},
      {"mm mm mm mm", "mm mm mm", {"mm mm ", "mm mm"}},
      {"mm mm, mm mm mm mm", "mm mm, mm mm mm", {"mm mm, ", "mm mm mm mm"}},
      {"m, mm mm mm mm", "m, mm mm mm", {"m, mm mm ", "mm mm"}},
  };
  for (const Case& c : cases) {
    CAPTURE(c.text);
    // The extra unit keeps rounding from pushing out a word that just fits.
    CHECK(LinesOf(c.text, style, TextLayout::Measure(c.widest, style).x + 1) == c.lines);
  }
  CHECK(LinesOf("mm mm mm", whole, 30).size() == 1);
}

TEST_CASE("Markup colours, links and pictures; everything else is plain text") {
  TextLayout::SetSprites(
      [](std::string_view name) { return name == "coin" ? Sprite::Whole(Texture::From(Bitmap(10, 10))) : nullptr; });
  const TextStyle style = Style();
  // Spaces don't count as letters, while a picture counts as one. A tag that isn't understood is
  // plain text, so "<sprite=none>" has 13 letters. Bytes that are no valid UTF-8 count one by one.
  struct Case {
    const char* text;
    int letters;
  } cases[] = {
      {"<color=#ff0000>ab</color>c", 3},
      {"<color=#ff00007f>ab", 2},
      {"<b>a</b> b", 2},
      {"<sprite=coin>x", 2},
      {"<sprite=none>", 13},
      {"<color=red>", 11},
      {"</b>", 4},
      {"a < b > c", 5},
      {"<", 1},
      {"\xff\xc3", 2},
      {"é", 1},
  };
  for (const Case& c : cases) {
    CAPTURE(c.text);
    CHECK(TextLayout(c.text, style, {}).LetterCount() == c.letters);
  }
  TextStyle literal = style;
  literal.markup = false;
  CHECK(TextLayout("<b>a</b>", literal, {}).LetterCount() == 8);

  // The box has room for "go mmm" only, so the link runs over two lines and needs an area on each.
  const TextLayout layout("go <a href=shop>mmm mmm</a>", style, {TextLayout::Measure("go mmm", style).x + 1, 0});
  REQUIRE(layout.Links().size() == 1);
  CHECK(layout.Links()[0].id == "shop");
  REQUIRE(layout.Links()[0].areas.size() == 2);
  CHECK(layout.LinkAt(layout.Links()[0].areas[1].Centre()) == &layout.Links()[0]);
  CHECK(!layout.LinkAt(layout.Lines()[0].area.Min()));
  TextLayout::SetSprites(nullptr);
}

TEST_CASE("Text shrinks to its box, stands where it is told, and finds its cursor") {
  TextStyle style = Style(60);
  style.smallest = 10;
  const Vec2 box{200, 50};
  const TextLayout fitted("Several words in here", style, box);
  // The size must come down from 60, but not much further than needed: hitting the lower limit of
  // 10 would fail as well.
  CHECK(fitted.FontSize() < 40);
  CHECK(fitted.FontSize() > 12);
  CHECK(fitted.Size().x <= box.x);
  CHECK(fitted.Size().y <= box.y);
  CHECK(TextLayout("Ok", style, {500, 100}).FontSize() == 60);
  // Even the smallest size is too big here; shrinking stops there and the text runs over its box.
  CHECK(TextLayout("Much too long for such a tiny box", style, {20, 10}).FontSize() == doctest::Approx(10));

  style = Style();
  style.align = TextAlign::Right;
  style.vertical = TextVertical::Bottom;
  const TextLayout layout("ab\ncd", style, {300, 200});
  const Rect last = layout.Lines()[1].area;
  CHECK(last.Right() == doctest::Approx(300));
  CHECK(last.y == doctest::Approx(0));
  // Byte 5 is the end of the text, and byte 3 is the "c" after the line end at byte 2.
  CHECK(layout.Cursor(5).x == doctest::Approx(300));
  CHECK(layout.Cursor(3).x == doctest::Approx(last.x));
  CHECK(layout.ByteAt({last.x - 50, last.Centre().y}) == 3);
  // A point above and to the right of everything belongs to the end of the first line, before the
  // line end.
  CHECK(layout.ByteAt({400, 500}) == 2);
}

TEST_CASE("Rarer letters come from the fallback, and a missing font is no disaster") {
  const FontPtr small = Font::Load("/usr/share/fonts/truetype/dejavu/DejaVuSansMono.ttf");
  TextStyle style;
  // The main font can't be loaded, so any width must come from the fallback.
  style.font = Font::Load("/nowhere/at-all.ttf", {}, {small});
  CHECK(TextLayout("abc", style, {}).Size().x > 0);
  style.font = Font::Load("/nowhere/at-all.ttf");
  // Without any font the layout is empty, and asking it for a cursor or a byte must still give
  // plain zero values.
  const TextLayout nothing("abc", style, {100, 100});
  CHECK(nothing.Size() == Vec2{});
  CHECK(nothing.Cursor(2) == Rect{});
  CHECK(nothing.ByteAt({5, 5}) == 0);
}
