#include "game/home/rooms/RoomPicture.h"

#include <algorithm>

#include "engine/render/DrawList.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Texture.h"
#include "engine/ui/Screen.h"
#include "game/core/Format.h"
#include "game/flow/DebugCmdExecute.h"
#include "game/home/rooms/Place.h"
#include "game/home/rooms/RoomGraphic.h"

namespace larkmoor::RoomPicture {
namespace {

constexpr float WidestIcon = 900;

constexpr int BlueprintWidth = 1334, GridStep = 29;
constexpr Color Paper = Color::Hex(0x2668adff), Ink = Color::Hex(0xeef8ffff);
constexpr float FaintestEdge = 14, FullEdge = 70;  // differences of colour, from 0 to 255
constexpr float GridInk = 0.09f, ShadeInk = 0.16f;

bool smooth = false;  // pictures are drawn twice as large, and shrunk
FILL_HOOK(DebugCmdExecute::SetRenderTextureAntiAliasing, [](int samples) { smooth = samples > 1; });

std::string FirstChoice(int /*nodeId*/) { return "1"; }

// How much the colour changes across a pixel.
int EdgeAt(const Bitmap& picture, int x, int y) {
  const uint8_t *left = picture.At(std::max(x - 1, 0), y), *right = picture.At(std::min(x + 1, picture.width - 1), y);
  const uint8_t *up = picture.At(x, std::max(y - 1, 0)), *down = picture.At(x, std::min(y + 1, picture.height - 1));
  int most = 0;
  for (int i = 0; i < 3; ++i) most = std::max({most, std::abs(left[i] - right[i]), std::abs(up[i] - down[i])});
  return most;
}

Bitmap Traced(const Bitmap& picture) {
  Bitmap plan(picture.width, picture.height);
  for (int y = 0; y < plan.height; ++y) {
    for (int x = 0; x < plan.width; ++x) {
      const float line =
          std::clamp((float(EdgeAt(picture, x, y)) - FaintestEdge) / (FullEdge - FaintestEdge), 0.f, 1.f);
      const float shade = ShadeInk * float(picture.At(x, y)[1]) / 255;
      const float grid = x % GridStep == 0 || y % GridStep == 0 ? GridInk : 0;
      const Color color = Lerp(Paper, Ink, std::max(line, shade + grid));
      uint8_t* pixel = plan.At(x, y);
      for (const float channel : {color.r, color.g, color.b, 1.f}) *pixel++ = uint8_t(channel * 255);
    }
  }
  return plan;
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

Bitmap Draw(int roomResId, const Furnishing& furnishing, int width) {
  Screen& screen = Screen::Current();
  if (!screen.CanDraw()) return {};
  const auto stage = screen.CreateRoot("RoomPicture");
  const auto room = RoomGraphic::Make(roomResId, *stage);
  room->ShowDirtyStuffRoot(furnishing.dirty);
  room->ShowLife([](int) { return false; });
  for (const auto& place : room->Places()) {
    if (const std::string look = furnishing.look(place->NodeId()); !look.empty()) place->Show(look);
  }
  RenderTarget target(width, int(float(width) * CanvasArea.height / CanvasArea.width));
  if (smooth) {
    RenderTarget large(2 * target.Width(), 2 * target.Height());
    screen.Draw(large, *stage);
    target.Fill(*large.Picture());
  } else {
    screen.Draw(target, *stage);
  }
  stage->DestroyNow();
  return target.Read();
}

SpritePtr ToSprite(Bitmap picture) { return Sprite::Whole(Texture::From(std::move(picture))); }

SpritePtr Finished(int roomResId) { return ToSprite(Draw(roomResId, {FirstChoice}, SmallWidth)); }
SpritePtr Blueprint(int roomResId) { return ToSprite(Traced(Draw(roomResId, {FirstChoice}, BlueprintWidth))); }

}  // namespace larkmoor::RoomPicture
