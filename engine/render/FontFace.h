#pragma once
#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb.h>

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>

namespace engine {

// One opened font file. Its measures are shares of the font size.
class FontFace {
 public:
  // From the content, or from anywhere by an absolute path. None, with a log line, if it can't be read. Files already
  // open are shared.
  static std::shared_ptr<FontFace> Open(const std::filesystem::path& file);
  ~FontFace();

  uint32_t GlyphOf(char32_t character) const { return FT_Get_Char_Index(face, character); }

  FT_Face face = nullptr;
  hb_font_t* shaper = nullptr;  // in units of 1 / face->units_per_EM
  float ascent = 0, descent = 0, lineHeight = 0;
  const uint32_t id;

 private:
  FontFace();
  std::string file_;  // FreeType reads from it as it goes
};

}  // namespace engine
