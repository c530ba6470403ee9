#include "engine/assets/Template.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/Device.h"
#include "engine/render/RenderTarget.h"
#include "engine/ui/Image.h"
#include "engine/ui/Screen.h"
#include "game/core/Format.h"
#include "game/home/HomeHooks.h"
#include "game/home/rooms/RoomPicture.h"
#include "game/social/ShareSheet.h"
#include "game/ui/Dialogs.h"

namespace larkmoor {
namespace {

constexpr int JpegQuality = 100;

// The two latest are kept.
std::filesystem::path NextFile() {
  static int index = 0;
  index = 1 - index;
  return Device::DataFolder() / "photos" / Format("shared_img{0}.jpg", index);
}

Bitmap WithLogo(const Bitmap& picture) {
  const auto stage = Screen::Current().CreateRoot("SharedPicture");
  Build("Social/SharedPicture", stage)->Get<Image>()->sprite = RoomPicture::ToSprite(picture);
  RenderTarget target(picture.width, picture.height);
  Screen::Current().Draw(target, *stage);
  stage->DestroyNow();
  return target.Read();
}

}  // namespace

// A picture that was made in the game, as a file with the game's lettering in its corner.
FILL_HOOK(HomeHooks::SharePicture, [](const Bitmap& picture, const std::string& title, const std::string& text) {
  const Bitmap shared = picture.Empty() ? Bitmap() : WithLogo(picture);
  const auto file = NextFile();
  if (shared.Empty() || AtomicFile::Write(file, shared.Jpeg(JpegQuality)))
    return Global::ShowHint("UI_room_photo_not_saved");
  ShareSheet{.title = title, .text = text, .address = file.string(), .picture = RoomPicture::ToSprite(shared)}.Open();
});

}  // namespace larkmoor
