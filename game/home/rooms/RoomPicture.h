#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "engine/render/Bitmap.h"
#include "engine/render/Sprite.h"

// Pictures of rooms and their furniture, all made from the rooms' own drawings.
namespace larkmoor::RoomPicture {

std::shared_ptr<const engine::SpriteAtlas> Atlas(int roomResId);

// By their names in the room's atlas, such as "9000101_2"; none if there is no such drawing.
engine::SpritePtr Drawing(int roomResId, std::string_view name);
engine::SpritePtr Icon(int roomResId, std::string_view itemId);

struct Furnishing {
  std::function<std::string(int nodeId)> look;  // "old", or a choice's number; empty for none
  bool dirty = false;
};
// The whole room without its life. None if there is no way to draw.
engine::SpritePtr Small(int roomResId, const Furnishing& furnishing);
engine::SpritePtr ToSprite(engine::Bitmap picture);
std::string SavePhoto(const engine::Bitmap& photo, int roomId);  // in the data folder; says where, or that it failed

// With the first choice in every place: small and in colours, or large in white lines on blue.
engine::SpritePtr Finished(int roomResId);
engine::SpritePtr Blueprint(int roomResId);

}  // namespace larkmoor::RoomPicture
