#include "game/home/rooms/RoomPicture.h"

#include <algorithm>
#include <array>
#include <cstring>

#include "engine/platform/AtomicFile.h"
#include "engine/platform/Device.h"
#include "engine/render/DrawList.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Texture.h"
#include "engine/ui/Screen.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/flow/DebugCmdExecute.h"
#include "game/home/rooms/Place.h"
#include "game/home/rooms/RoomGraphic.h"

namespace larkmoor::RoomPicture {
namespace {

constexpr float WidestIcon = 900;

constexpr int SmallWidth = 800, BlueprintWidth = 1334, GridStep = 29;
constexpr Color Paper = Color::Hex(0x2668adff), Ink = Color::Hex(0xeef8ffff);
constexpr int FaintestEdge = 14, FullEdge = 70;  // differences of colour, from 0 to 255
constexpr int GridInk = 23, ShadeInk = 41;

bool smooth = false;  // pictures are drawn twice as large, and shrunk
FILL_HOOK(DebugCmdExecute::SetRenderTextureAntiAliasing, [](int samples) { smooth = samples > 1; });

std::string FirstChoice(int /*nodeId*/) { return "1"; }

// How much the colour changes between two pixels.
int Difference(const uint8_t* a, const uint8_t* b) {
  return std::max({std::abs(a[0] - b[0]), std::abs(a[1] - b[1]), std::abs(a[2] - b[2])});
}

// A million pixels within a frame: so where they lie, and in whole numbers. Ink counts from 0 to 255.
Bitmap Traced(Bitmap picture) {
  std::array<uint32_t, 256> inked;
  for (size_t ink = 0; ink < inked.size(); ++ink) inked[ink] = Premultiplied(Lerp(Paper, Ink, float(ink) / 255));
  const int width = picture.width, height = picture.height;
  const auto rowAt = [&](int y) { return std::vector(picture.At(0, y), picture.At(0, y) + 4 * width); };
  std::vector<uint8_t> above = rowAt(0), row = above;
  for (int y = 0; y < height; ++y) {
    std::vector<uint8_t> below = rowAt(std::min(y + 1, height - 1));
    uint8_t* traced = picture.At(0, y);
    for (int x = 0; x < width; ++x) {
      const int edge = std::max(Difference(&row[4 * std::max(x - 1, 0)], &row[4 * std::min(x + 1, width - 1)]),
                                Difference(&above[4 * x], &below[4 * x]));
      const int line = (std::min(edge, FullEdge) - FaintestEdge) * 255 / (FullEdge - FaintestEdge);
      const int grid = x % GridStep == 0 || y % GridStep == 0 ? GridInk : 0;
      std::memcpy(traced + 4 * x, &inked[std::max(line, row[4 * x + 1] * ShadeInk / 256 + grid)], 4);
    }
    above = std::exchange(row, std::move(below));
  }
  return picture;
}

int HeightOf(int width) { return int(float(width) * CanvasArea.height / CanvasArea.width); }

void Draw(int roomResId, const Furnishing& furnishing, RenderTarget& target) {
  Screen& screen = Screen::Current();
  const auto stage = screen.CreateRoot("RoomPicture");
  const auto room = RoomGraphic::Make(roomResId, *stage);
  room->ShowDirtyStuffRoot(furnishing.dirty);
  room->ShowLife([](int) { return false; });
  for (const auto& place : room->Places()) {
    if (const std::string look = furnishing.look(place->NodeId()); !look.empty()) place->Show(look);
  }
  if (smooth) {
    RenderTarget large(2 * target.Width(), 2 * target.Height());
    screen.Draw(large, *stage);
    target.Fill(*large.Picture());
  } else {
    screen.Draw(target, *stage);
  }
  stage->DestroyNow();
}

}  // namespace

std::shared_ptr<const SpriteAtlas> Atlas(int roomResId) {
  return Assets::Get<SpriteAtlas>(Format("room{0}", roomResId));
}

SpritePtr Drawing(int roomResId, std::string_view name) {
  const auto atlas = Atlas(roomResId);
  return atlas ? atlas->Find(name) : nullptr;
}

SpritePtr Icon(int roomResId, std::string_view itemId) {
  SpritePtr drawing = Drawing(roomResId, Format("{0}_icon", itemId));
  if (!drawing) drawing = Drawing(roomResId, itemId);
  if (!drawing) return nullptr;
  auto icon = std::make_shared<Sprite>(*drawing);
  icon->size = drawing->trimmed.Size();
  if (icon->size.x > WidestIcon) {
    const float share = icon->size.y / icon->size.x;
    icon->uv.x += icon->uv.width * (1 - share) / 2;
    icon->uv.width *= share;
    icon->size.x = icon->size.y;
  }
  icon->trimmed = {0, 0, icon->size.x, icon->size.y};
  icon->opaque = {};
  return icon;
}

SpritePtr Small(int roomResId, const Furnishing& furnishing) {
  if (!Screen::Current().CanDraw()) return nullptr;
  RenderTarget target(SmallWidth, HeightOf(SmallWidth));
  Draw(roomResId, furnishing, target);
  return Sprite::Whole(target.Picture());
}

SpritePtr ToSprite(Bitmap picture) { return Sprite::Whole(Texture::From(std::move(picture))); }

std::string SavePhoto(const Bitmap& photo, int roomId) {
  const auto file = Device::DataFolder() / "photos" / Format("room{0}.jpg", roomId);
  const bool saved = !photo.Empty() && !AtomicFile::Write(file, photo.Jpeg());
  return saved ? Localized("UI_room_photo_saved", file.string()) : Localized("UI_room_photo_not_saved");
}

SpritePtr Finished(int roomResId) { return Small(roomResId, {FirstChoice}); }

SpritePtr Blueprint(int roomResId) {
  if (!Screen::Current().CanDraw()) return nullptr;
  RenderTarget target(BlueprintWidth, HeightOf(BlueprintWidth));
  Draw(roomResId, {FirstChoice}, target);
  Bitmap picture = target.Read();
  return picture.Empty() ? nullptr : ToSprite(Traced(std::move(picture)));
}

}  // namespace larkmoor::RoomPicture
