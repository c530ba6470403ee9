#include "engine/render/Glyphs.h"

#include "engine/render/FontFace.h"
#include "engine/render/TextureAccess.h"

#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

namespace engine {
namespace {

constexpr int pageSize = 1024;

}  // namespace

const Glyphs::Glyph& Glyphs::Get(const FontFace& face, uint32_t glyph, float pixels, bool thicken, float outline) {
  const uint64_t size = uint64_t(pixels * 16 + 0.5f), rim = uint64_t(outline * 8 + 0.5f);
  const Key key{uint64_t(face.id) << 1 | thicken, uint64_t(glyph) << 32 | size << 12 | std::min<uint64_t>(rim, 4095)};
  auto [found, isNew] = glyphs_.try_emplace(key);
  if (isNew) found->second = Draw(face, glyph, size / 16.f, thicken, rim / 8.f);
  return found->second;
}

Glyphs::Glyph Glyphs::Draw(const FontFace& face, uint32_t index, float pixels, bool thicken, float outline) {
  Glyph result;
  FT_Glyph glyph;
  if (FT_Set_Char_Size(face.face, 0, FT_F26Dot6(pixels * 64), 72, 72) != 0 ||
      FT_Load_Glyph(face.face, index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0)
    return result;
  if (thicken) FT_Outline_Embolden(&face.face->glyph->outline, FT_Pos(pixels * 64 / 20));
  if (FT_Get_Glyph(face.face->glyph, &glyph) != 0) return result;
  if (outline > 0) {
    FT_Stroker stroker;
    FT_Stroker_New(face.face->glyph->library, &stroker);
    FT_Stroker_Set(stroker, FT_Fixed(outline * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
    FT_Stroker_Done(stroker);
  }
  if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
    const auto* picture = reinterpret_cast<FT_BitmapGlyph>(glyph);
    const FT_Bitmap& bitmap = picture->bitmap;
    const int width = int(bitmap.width), height = int(bitmap.rows);
    if (width > 0 && height > 0 && width < pageSize - 2 && height < pageSize - 2) {
      Page_& page = PageWithRoom(width, height);
      // With a blank rim, which smooth scaling mixes in.
      const int rowLength = width + 2;
      std::vector<uint32_t> rimmed(size_t(rowLength) * (height + 2));
      for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
          rimmed[size_t(height - y) * rowLength + 1 + x] = bitmap.buffer[y * bitmap.pitch + x] * 0x01010101u;
      TextureAccess::Replace(*page.texture, page.x - 1, page.y - 1, rowLength, height + 2, rimmed.data(), rowLength);
      result.page = int(&page - pages_.data());
      result.uv = {float(page.x) / pageSize, float(page.y) / pageSize, float(width) / pageSize,
                   float(height) / pageSize};
      result.shift = {float(picture->left), float(picture->top - height)};
      result.size = {float(width), float(height)};
      page.x += width + 1;
      page.rowHeight = std::max(page.rowHeight, height + 1);
    }
  }
  FT_Done_Glyph(glyph);
  return result;
}

Glyphs::Page_& Glyphs::PageWithRoom(int width, int height) {
  for (Page_& page : pages_) {
    if (page.x + width >= pageSize && page.y + page.rowHeight + height < pageSize) {
      page.x = 1;
      page.y += page.rowHeight;
      page.rowHeight = 0;
    }
    if (page.x + width < pageSize && page.y + height < pageSize) return page;
  }
  return pages_.emplace_back(TextureAccess::Unfilled(pageSize, pageSize));
}

void Glyphs::Tidy() {
  // A large screen may need several pages for a single frame.
  if (std::exchange(afresh_, false)) mostPages_ = 2 * std::max<size_t>(pages_.size(), 1);
  if (pages_.size() <= mostPages_) return;
  glyphs_.clear();
  pages_.clear();
  afresh_ = true;
}

}  // namespace engine
