/*
 * Turns a UTF-8 string with markup into glyphs placed in a box. ReadLetters takes the tags out and
 * gives each remaining character its face, ShapeLetters has HarfBuzz measure them, BreakLines and
 * EvenOut cut them into rows, and the TextLayout constructor places the rows, trying smaller sizes
 * if the style allows it. Until that placing, widths are shares of the font size, so the letters
 * are read and shaped once however many sizes are tried. The sprite finder, the shaping buffer and
 * the stamp counter are shared without a lock, which asks for layouts to be built by one thread at
 * a time.
 */
#include "engine/render/Text.h"

#include <hb.h>

#include <algorithm>

#include "engine/render/FontFace.h"
#include "engine/render/TextData.h"

namespace engine {
namespace {

// Empty until SetSprites is called; until then a sprite tag stays in the text as plain characters.
std::function<SpritePtr(std::string_view)> findSprite;

// A character or picture of the text, still without a place.
struct Letter {
  // Stays 0 for a picture, which therefore counts neither as a blank nor as a line break.
  char32_t character = 0;
  size_t byte = 0, end = 0;
  Color color;
  bool colored = false, bold = false;
  int link = -1;
  SpritePtr sprite;
  // Null for a picture. A letter without a face gets no glyphs and no width of its own.
  const FontFace* face = nullptr;
  float advance = 0;  // all lengths are shares of the font size until the text is placed
  // The letter's stretch of the Shaped list. A combining mark that HarfBuzz merges into the letter
  // before it keeps a count of 0.
  size_t firstGlyph = 0, glyphCount = 0;

  bool Blank() const { return character == ' ' || character == '\t' || character == 0x3000; }
};
struct Shaped {
  uint32_t glyph;
  Vec2 offset;  // from the letter's start
};

// Reads one character; a broken sequence counts as one unknown character.
char32_t Decode(std::string_view text, size_t& at) {
  // The caller must make sure that `at` lies inside the text. At least one byte is taken each
  // time, so a loop over broken text still ends.
  const uint8_t first = uint8_t(text[at++]);
  if (first < 0x80) return first;
  // The number of bytes that follow the first. E3 80 80 gives 2, the mask 0x0f leaves 3, and two
  // shifts by six bits make 0x3000. A stray 0x80 to 0xc1 gives 0 and ends as 0xfffd.
  const int more = first >= 0xf0 ? 3 : first >= 0xe0 ? 2 : first >= 0xc2 ? 1 : 0;
  char32_t result = first & (0x3f >> more);
  for (int i = 0; i < more; ++i) {
    // The byte that doesn't fit is not consumed, so it is read again as the start of the next
    // character.
    if (at >= text.size() || (uint8_t(text[at]) & 0xc0) != 0x80) return 0xfffd;
    result = result << 6 | (uint8_t(text[at++]) & 0x3f);
  }
  return more ? result : 0xfffd;
}

std::optional<Color> ReadColor(std::string_view text) {
  if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return std::nullopt;
  uint32_t value = 0;
  for (char c : text.substr(1)) {
    const char lower = char(c | 0x20);
    const int digit = c >= '0' && c <= '9' ? c - '0' : lower >= 'a' && lower <= 'f' ? lower - 'a' + 10 : -1;
    if (digit < 0) return std::nullopt;
    value = value << 4 | uint32_t(digit);
  }
  // Six digits get full opacity: #ff8000 becomes 0xff8000ff.
  return Color::Hex(text.size() == 7 ? value << 8 | 255 : value);
}

// Keeps what the tags read so far have opened. Read changes that state and Apply copies it onto a
// letter, so tags work on the letters after them. Bold is counted and colours are stacked, so both
// may nest; of links just one is open at a time.
class Markup {
 public:
  explicit Markup(std::vector<TextLayout::Link>& links) : links_(links) {}

  // Takes in the tag at the start of `rest`; its length, or 0 if it is plain text. A picture goes to `letter`.
  size_t Read(std::string_view rest, Letter& letter) {
    // The first '>' ends the tag, even within quotes or on a later line.
    const size_t close = rest.find('>');
    if (close == std::string_view::npos) return 0;
    const std::string_view tag = rest.substr(1, close - 1);
    // The part after `start`, without a matching pair of single or double quotes around it. The
    // tag must begin with `start`.
    const auto value = [&tag](std::string_view start) {
      std::string_view inner = tag.substr(start.size());
      if (inner.size() >= 2 && (inner[0] == '"' || inner[0] == '\'') && inner.back() == inner[0])
        inner = inner.substr(1, inner.size() - 2);
      return inner;
    };
    // A closing tag with nothing open fails its test, falls through to the last branch and is
    // shown as text.
    if (tag == "b")
      ++bold_;
    else if (tag == "/b" && bold_ > 0)
      --bold_;
    else if (tag == "/color" && !colors_.empty())
      colors_.pop_back();
    else if (tag == "/a" && link_ >= 0)
      link_ = -1;
    else if (tag.starts_with("color=")) {
      const auto color = ReadColor(value("color="));
      if (!color) return 0;
      colors_.push_back(*color);
    } else if (tag.starts_with("a href=")) {
      // Links are known by their index, since the vector may move its elements as it grows. Each
      // opening tag gets an entry of its own, even if the id was used before.
      link_ = int(links_.size());
      links_.push_back({std::string(value("a href=")), {}});
    } else if (tag.starts_with("sprite=")) {
      letter.sprite = findSprite ? findSprite(value("sprite=")) : nullptr;
      if (!letter.sprite) return 0;
    } else
      return 0;
    return close + 1;
  }
  void Apply(Letter& letter) const {
    // The letter comes with the style's boldness, so markup can add bold but not take it away.
    letter.bold |= bold_ > 0;
    letter.colored = !colors_.empty();
    if (letter.colored) letter.color = colors_.back();
    letter.link = link_;
  }

 private:
  std::vector<TextLayout::Link>& links_;
  std::vector<Color> colors_;
  int bold_ = 0, link_ = -1;
};

std::vector<Letter> ReadLetters(std::string_view text, const TextStyle& style, std::vector<TextLayout::Link>& links) {
  std::vector<Letter> letters;
  // An upper bound, because a letter uses up at least one byte.
  letters.reserve(text.size());
  Markup markup(links);
  for (size_t at = 0; at < text.size();) {
    Letter letter;
    letter.byte = at;
    letter.bold = style.bold;
    // A length of 0 sends the '<' on to Decode like any other character. A tag that brought no
    // picture has changed the state of `markup` and leaves no letter behind.
    if (const size_t tag = style.markup && text[at] == '<' ? markup.Read(text.substr(at), letter) : 0) {
      at += tag;
      if (!letter.sprite) continue;
    } else {
      letter.character = Decode(text, at);
      // Dropped, so that "\r\n" makes one line break.
      if (letter.character == '\r') continue;
    }
    letter.end = at;
    // Must come before the face is chosen, because a <b> tag decides which face that is.
    markup.Apply(letter);
    if (!letter.sprite)
      letter.face = style.font->FaceFor(letter.character == '\t' ? ' ' : letter.character, letter.bold);
    letters.push_back(std::move(letter));
  }
  return letters;
}

// Gives letters their glyphs and widths, one run of equal lettering at a time.
std::vector<Shaped> ShapeLetters(std::vector<Letter>& letters, const TextStyle& style) {
  std::vector<Shaped> result;
  static hb_buffer_t* const buffer = hb_buffer_create();
  // A letter must keep its own glyph, for colours within words, typewriters and cursors.
  const hb_feature_t features[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, 0, ~0u}, {HB_TAG('c', 'l', 'i', 'g'), 0, 0, ~0u}};
  // `end` starts one past `begin`, so the early exits below also move on by one letter.
  for (size_t begin = 0, end; begin < letters.size(); begin = end) {
    end = begin + 1;
    Letter& first = letters[begin];
    if (first.sprite) {
      // Pictures are drawn 1.1 font sizes high, so one of 64 by 32 gets a width of 2 * 1.1 = 2.2.
      // The factor must agree with the height of the sprite's area in the constructor.
      first.advance = first.sprite->size.y > 0 ? first.sprite->size.x / first.sprite->size.y * 1.1f : 0;
      continue;
    }
    if (first.character == '\n' || !first.face) continue;
    while (end < letters.size() && letters[end].face == first.face && letters[end].character != '\n') ++end;

    hb_buffer_reset(buffer);
    // The letter's index goes in as its cluster, by which each glyph finds its letter again after
    // shaping. Colours and links don't end a run, so kerning works across their tags.
    for (size_t i = begin; i < end; ++i)
      hb_buffer_add(buffer, letters[i].character == '\t' ? ' ' : letters[i].character, unsigned(i));
    hb_buffer_set_content_type(buffer, HB_BUFFER_CONTENT_TYPE_UNICODE);
    hb_buffer_guess_segment_properties(buffer);
    // Set after the guess in order to overrule it: placing goes from left to right, and clusters
    // that rise keep the glyphs of one letter side by side in `result`.
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_shape(first.face->shaper, buffer, features, std::size(features));
    unsigned count;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
    // From font units to shares of the font size: at 2048 units an advance of 1024 becomes 0.5.
    const float unit = 1.f / first.face->face->units_per_EM;
    for (unsigned i = 0; i < count; ++i) {
      Letter& letter = letters[infos[i].cluster];
      if (letter.glyphCount++ == 0) letter.firstGlyph = result.size();
      // The advance gathered so far is part of the offset, so a letter's second glyph starts where
      // its first one ended.
      result.push_back({infos[i].codepoint, {letter.advance + places[i].x_offset * unit, places[i].y_offset * unit}});
      letter.advance += places[i].x_advance * unit;
    }
  }
  // The spacing is given in canvas units and becomes a share here, so it shrinks along with the
  // text: 2 units at size 20 are 0.1, which is 1 unit at size 10.
  for (Letter& letter : letters)
    if (letter.character != '\n') letter.advance += style.letterSpacing / std::max(style.size, 1.f);
  return result;
}

// Characters next to which a line may break without a blank: East Asian scripts and marks, Hangul
// syllables, compatibility and full-width forms, and planes 2 and 3.
bool Ideographic(char32_t c) {
  return (c >= 0x2e80 && c < 0xa960) || (c >= 0xac00 && c < 0xd7b0) || (c >= 0xf900 && c < 0xfb00) ||
         (c >= 0xff00 && c < 0xffa0) || (c >= 0x20000 && c < 0x40000);
}

// The order of the tests matters: after a blank, a hyphen or a zero-width space a line may end
// even if a closing mark comes next.
bool MayBreakBetween(const Letter& before, const Letter& after) {
  if (after.Blank()) return false;  // blanks stay at the end of their line
  if (before.Blank() || before.character == '-' || before.character == 0x200b) return true;
  // Closing marks never begin a line, opening ones never end it.
  static constexpr std::u32string_view closing = U"、。，．・：；？！）］｝」』】〉》〕ー,.!?:;)]}”’…",
                                       opening = U"（［｛「『【〈《〔([{“‘";
  if (closing.find(after.character) != closing.npos || opening.find(before.character) != opening.npos) return false;
  // One ideographic neighbour is enough. Two Latin letters, or a Latin letter and a picture, stay
  // together.
  return Ideographic(before.character) || Ideographic(after.character);
}

// Whether a sentence or a clause ends before the letter `at`.
bool FollowsClause(const std::vector<Letter>& letters, size_t at) {
  // `at` must be at least 1. In "Yes, we" the place before the "w" steps back over the blank and
  // finds the comma.
  static constexpr std::u32string_view marks = U"。，：；？！,.!?:;…";
  while (at > 1 && letters[at - 1].Blank()) --at;
  return marks.find(letters[at - 1].character) != marks.npos;
}

// A half-open range of letters. At a hard break `end` is the newline itself, which belongs to no
// row; at a soft break it is the next row's `begin`.
struct Row {
  size_t begin, end;
  float width = 0;  // without blanks at its end
};
// Where rows may end: at any permitted break, or just at those that also follow a punctuation
// mark.
enum class Between { Words, Clauses };

// `width` is a share of the font size. Tells whether a word, or a clause, had to be torn apart.
std::vector<Row> BreakLines(const std::vector<Letter>& letters, float width, Between between, bool& torn) {
  // Fills each row as far as it goes. There is at least one row, even for no letters, and a
  // newline at the very end adds an empty one.
  std::vector<Row> rows;
  torn = false;
  size_t begin = 0, chance = 0;  // the last place where this line may end
  // `length` counts blanks, `inked` stops at the last letter that is not one. The other two hold
  // their values at `chance`.
  float length = 0, inked = 0, lengthAtChance = 0, inkedAtChance = 0;
  for (size_t i = 0; i < letters.size(); ++i) {
    const Letter& letter = letters[i];
    if (letter.character == '\n') {
      rows.push_back({begin, i, inked});
      begin = chance = i + 1;
      length = inked = 0;
      continue;
    }
    // Noted before this letter's width is added, so the saved lengths cover just what stands
    // before the break.
    if (i > begin && MayBreakBetween(letters[i - 1], letter) &&
        (between == Between::Words || FollowsClause(letters, i)))
      chance = i, lengthAtChance = length, inkedAtChance = inked;
    // Blanks may hang over the edge. A row's first letter is taken however wide it is, or the row
    // would stay empty.
    if (!letter.Blank() && length + letter.advance > width && i > begin) {
      if (chance > begin) {
        rows.push_back({begin, chance, inkedAtChance});
        // What follows the break moves to the new row. With width 10, a break at 7 and a length of
        // 9.5, a letter of 1 doesn't fit; the new row starts with 2.5 and grows to 3.5.
        length -= lengthAtChance;
        begin = chance;
      } else {
        torn = true;
        rows.push_back({begin, i, inked});
        length = 0;
        begin = chance = i;
      }
    }
    length += letter.advance;
    if (!letter.Blank()) inked = length;
  }
  rows.push_back({begin, letters.size(), inked});
  return rows;
}

// The narrowest way to set the letters in `count` rows; none if `width` has no room for one.
std::vector<Row> NarrowestRows(const std::vector<Letter>& letters, float width, Between between, size_t count) {
  std::vector<Row> best;
  // Tries one width and keeps its rows only on success, so `best` belongs to the narrowest width
  // that worked.
  const auto fits = [&](float tried) {
    bool torn;
    std::vector<Row> rows = BreakLines(letters, tried, between, torn);
    if (torn || rows.size() != count) return false;
    best = std::move(rows);
    return true;
  };
  if (!fits(width)) return {};
  // `width` fits and `tooNarrow` does not; halving goes on until they are a quarter of the font
  // size apart. From 20 that takes seven steps.
  for (float tooNarrow = 0; width - tooNarrow > 0.25f;) {
    const float middle = (tooNarrow + width) / 2;
    (fits(middle) ? width : tooNarrow) = middle;
  }
  return best;
}

// As many rows, but none that holds only a leftover: they end with their clauses, or else are about equally long.
// The latter only where it is centred, or full rows would leave a stub.
void EvenOut(std::vector<Row>& rows, const std::vector<Letter>& letters, float width, TextAlign align) {
  constexpr float Stub = 0.25f, Lopsided = 0.4f;
  // True for a row that ends at a soft break. Without such a row there is nothing to even out.
  const auto wraps = [&](const Row& row) { return row.end < letters.size() && letters[row.end].character != '\n'; };
  if (std::ranges::none_of(rows, wraps)) return;
  for (const Between between : {Between::Clauses, Between::Words}) {
    // At width 20 a last row of 6 is above the limit of 5, so text that isn't centred keeps its
    // full rows.
    if (between == Between::Words && align != TextAlign::Center && rows.back().width > Stub * width) return;
    std::vector<Row> even = NarrowestRows(letters, width, between, rows.size());
    if (even.empty()) continue;
    const auto [shortest, longest] = std::ranges::minmax(even, {}, &Row::width);
    // Clause breaks are given up if they leave rows too unlike: a shortest of 3 beside a longest
    // of 10 is below 4, and word breaks are tried next.
    if (between == Between::Clauses && shortest.width < Lopsided * longest.width) continue;
    rows = std::move(even);
    return;
  }
}

uint64_t NextStamp() {
  static uint64_t last = 0;
  return ++last;
}

}  // namespace

// Works for layouts made from now on; those already built keep the sprites they found.
void TextLayout::SetSprites(std::function<SpritePtr(std::string_view)> find) { findSprite = std::move(find); }

TextLayout::TextLayout(std::string_view text, const TextStyle& style, Vec2 box) {
  const FontFace* main = style.font ? style.font->MainFace(style.bold) : nullptr;
  // Leaves `data_` null, for which the readers below return empty values.
  if (!main || style.size <= 0) return;
  const auto data = std::make_shared<TextData>();
  data->stamp = NextStamp();
  data->style = style;
  std::vector<Letter> letters = ReadLetters(text, style, data->links);
  const std::vector<Shaped> shaped = ShapeLetters(letters, style);

  // `spacing` is the distance from one baseline to the next, `body` the height of a single row.
  const float spacing = main->lineHeight * style.lineSpacing;
  const float body = main->ascent + main->descent;
  std::vector<Row> rows;
  // Sets the rows for one size and tells whether they fit. It overwrites `rows` and the extent
  // each time, so both belong to the size tried last.
  const auto setAt = [&](float size) {
    bool torn;
    // The small extra keeps rounding from wrapping a text whose box is exactly as wide as it is.
    const float width = style.wrap && box.x > 0 ? box.x / size + 1e-3f : 1e9f;
    rows = BreakLines(letters, width, Between::Words, torn);
    EvenOut(rows, letters, width, style.align);
    float widest = 0;
    for (const Row& row : rows) widest = std::max(widest, row.width);
    data->extent = Vec2{widest, body + spacing * float(rows.size() - 1)} * size;
    // A torn word counts as not fitting, so text that may shrink does so before a word is split.
    return !torn && (box.x <= 0 || data->extent.x <= box.x + 0.01f) && (box.y <= 0 || data->extent.y <= box.y + 0.01f);
  };
  float size = style.size;
  if (!setAt(size) && style.smallest > 0 && style.smallest < size) {
    // Taken as fitting without a trial; if it is still too big, the text overflows at that size.
    float fits = style.smallest;
    // Eight halvings narrow a range of 12 units to about 0.05.
    for (int i = 0; i < 8; ++i) {
      const float middle = (fits + size) / 2;
      (setAt(middle) ? fits : size) = middle;
    }
    // The last trial may have been a size that failed, so the rows are made once more for the one
    // chosen.
    setAt(size = fits);
  }
  data->size = size;

  const Vec2 room{box.x > 0 ? box.x : data->extent.x, box.y > 0 ? box.y : data->extent.y};
  // Counts on the order of the enums: of 30 free units the first value gives 0, the second 15 and
  // the third 30.
  const auto share = [](auto align, float free) { return free * float(align) / 2; };
  // Heights grow upwards, so the first row hangs from `top` and later baselines are lower.
  const float top = room.y - share(style.vertical, room.y - data->extent.y);
  data->glyphs.reserve(shaped.size());
  for (size_t r = 0; r < rows.size(); ++r) {
    const Row& row = rows[r];
    const float start = share(style.align, room.x - row.width * size);
    const float baseline = top - (main->ascent + spacing * float(r)) * size;
    const Rect area{start, baseline - main->descent * size, row.width * size, body * size};
    // Blanks and tags before the next row's first letter still belong to this line.
    const size_t end = row.end < letters.size() ? letters[row.end].byte : text.size();
    data->lines.push_back({row.begin < letters.size() ? letters[row.begin].byte : text.size(), end, area});
    float x = start;
    // Starts afresh in each row, so a link that wraps gets a new area there.
    int linked = -1;
    for (size_t i = row.begin; i < row.end; ++i) {
      const Letter& letter = letters[i];
      data->stops.push_back({letter.byte, int(r), x});
      TextGlyph glyph{letter.face,
                      0,
                      {x, baseline},
                      data->letters,
                      letter.bold && !style.font->HasBold(),
                      letter.colored,
                      letter.color,
                      letter.sprite,
                      {}};
      const float width = letter.advance * size;
      if (letter.sprite) {
        glyph.area = {x, baseline - 0.2f * size, width, 1.1f * size};
        data->glyphs.push_back(glyph);
      }
      for (size_t g = 0; g < letter.glyphCount; ++g) {
        glyph.glyph = shaped[letter.firstGlyph + g].glyph;
        glyph.place = Vec2{x, baseline} + shaped[letter.firstGlyph + g].offset * size;
        // The glyph of a blank is left out, but its width still moves `x` on.
        if (!letter.Blank()) data->glyphs.push_back(glyph);
      }
      // Counts letters rather than glyphs, and skips blanks wherever they stand.
      if (!letter.Blank()) ++data->letters;
      if (letter.link >= 0) {
        auto& areas = data->links[letter.link].areas;
        if (linked != letter.link) areas.push_back({x, area.y, 0, area.height});
        areas.back().width = x + width - areas.back().x;
      }
      linked = letter.link;
      x += width;
    }
    // At a soft break this has the same byte as the first stop of the next row; Cursor relies on
    // their order.
    data->stops.push_back({end, int(r), x});
  }

  // Generous, for letters that reach beyond their line.
  const float rim = style.outline + 0.3f * size;
  // A shadow to the left or downwards moves the near edge, and either direction adds to the size:
  // an x of -3 shifts the left edge by 3 and widens the area by 3.
  data->ink = {share(style.align, room.x - data->extent.x) - rim + std::min(style.shadow.x, 0.f),
               top - data->extent.y - rim + std::min(style.shadow.y, 0.f),
               data->extent.x + 2 * rim + std::abs(style.shadow.x),
               data->extent.y + 2 * rim + std::abs(style.shadow.y)};
  if (data->glyphs.empty()) data->ink = {};
  data_ = data;
}

Vec2 TextLayout::Size() const { return data_ ? data_->extent : Vec2{}; }
float TextLayout::FontSize() const { return data_ ? data_->size : 0; }
Rect TextLayout::Ink() const { return data_ ? data_->ink : Rect{}; }
int TextLayout::LetterCount() const { return data_ ? data_->letters : 0; }

const std::vector<TextLayout::Line>& TextLayout::Lines() const {
  static const std::vector<Line> none;
  return data_ ? data_->lines : none;
}

const std::vector<TextLayout::Link>& TextLayout::Links() const {
  static const std::vector<Link> none;
  return data_ ? data_->links : none;
}

// The pointer leads into the shared data and holds as long as some copy of this layout does.
const TextLayout::Link* TextLayout::LinkAt(Vec2 point) const {
  for (const Link& link : Links())
    for (const Rect& area : link.areas)
      if (area.Contains(point)) return &link;
  return nullptr;
}

Rect TextLayout::Cursor(size_t byte) const {
  if (!data_) return {};
  // At a soft line break the place before the next letter wins over the end of the line above.
  const TextData::Stop* best = &data_->stops[0];
  for (const TextData::Stop& stop : data_->stops)
    if (stop.byte <= byte) best = &stop;
  const Rect& line = data_->lines[best->line].area;
  return {best->x, line.y, 0, line.height};
}

size_t TextLayout::ByteAt(Vec2 point) const {
  size_t result = 0;
  float nearest = 1e9f;
  if (data_)
    for (const TextData::Stop& stop : data_->stops) {
      const Rect& line = data_->lines[stop.line].area;
      const float above = std::max({line.y - point.y, point.y - line.Top(), 0.f});
      const float distance = std::abs(stop.x - point.x) + above * 1000;  // the line counts first
      if (distance < nearest) nearest = distance, result = stop.byte;
    }
  return result;
}

// Builds a whole layout and keeps just its size, so it costs as much as setting the text.
Vec2 TextLayout::Measure(std::string_view text, const TextStyle& style, float width) {
  return TextLayout(text, style, {width, 0}).Size();
}

}  // namespace engine
