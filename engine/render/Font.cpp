#include "engine/render/Font.h"

#include <hb-ft.h>
#include <hb-ot.h>

#include "engine/assets/ContentFiles.h"
#include "engine/core/Log.h"
#include "engine/platform/AtomicFile.h"
#include "engine/render/FontFace.h"

namespace engine {
namespace {

uint32_t lastFace = 0;

FT_Library Library() {
  static const FT_Library library = [] {
    FT_Library made = nullptr;
    FT_Init_FreeType(&made);
    return made;
  }();
  return library;
}

}  // namespace

FontFace::FontFace() : id(++lastFace) {}

FontFace::~FontFace() {
  hb_font_destroy(shaper);
  if (face) FT_Done_Face(face);
}

std::shared_ptr<FontFace> FontFace::Open(const std::filesystem::path& file) {
  static std::map<std::filesystem::path, std::weak_ptr<FontFace>> open;
  if (auto known = open[file].lock()) return known;
  std::shared_ptr<FontFace> result(new FontFace);
  const auto content = file.is_absolute() ? AtomicFile::Read(file) : ContentFiles::Shared().Read(file.string());
  result->file_ = content.value_or("");
  const auto* bytes = reinterpret_cast<const FT_Byte*>(result->file_.data());
  if (FT_New_Memory_Face(Library(), bytes, FT_Long(result->file_.size()), 0, &result->face) != 0 ||
      !FT_IS_SCALABLE(result->face)) {
    Log::Warning("No readable font: " + file.string());
    return nullptr;
  }
  const FT_Face face = result->face;
  hb_face_t* tables = hb_ft_face_create_referenced(face);
  result->shaper = hb_font_create(tables);
  hb_face_destroy(tables);
  hb_ot_font_set_funcs(result->shaper);
  hb_font_set_scale(result->shaper, face->units_per_EM, face->units_per_EM);
  const float unit = 1.f / face->units_per_EM;
  result->ascent = face->ascender * unit;
  result->descent = -face->descender * unit;
  result->lineHeight = std::max(face->height * unit, result->ascent + result->descent);
  open[file] = result;
  return result;
}

FontPtr Font::Load(const std::filesystem::path& regular, const std::filesystem::path& bold,
                   std::vector<FontPtr> fallbacks) {
  const auto font = std::make_shared<Font>();
  font->name_ = regular.stem().string();
  font->regularFile_ = regular;
  font->boldFile_ = bold;
  std::erase(fallbacks, nullptr);
  font->fallbacks_ = std::move(fallbacks);
  return font;
}

const FontFace* Font::OwnFace(bool bold) const {
  if (!std::exchange(opened_, true)) {
    regular_ = FontFace::Open(regularFile_);
    if (!boldFile_.empty()) bold_ = FontFace::Open(boldFile_);
  }
  return bold && bold_ ? bold_.get() : regular_.get();
}

const FontFace* Font::MainFace(bool bold) const {
  if (const FontFace* own = OwnFace(bold)) return own;
  for (const FontPtr& font : fallbacks_)
    if (const FontFace* face = font->MainFace(bold)) return face;
  return nullptr;
}

const FontFace* Font::FaceFor(char32_t character, bool bold) const {
  const FontFace* own = OwnFace(bold);
  // No font has a picture for the end of a line, and to ask the fallbacks would read them all.
  if (own && (character < ' ' || own->GlyphOf(character))) return own;
  for (const FontPtr& font : fallbacks_)
    if (const FontFace* face = font->FaceFor(character, bold); face && face->GlyphOf(character)) return face;
  return own ? own : MainFace(bold);
}

}  // namespace engine
