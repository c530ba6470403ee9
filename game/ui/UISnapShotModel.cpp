/*
 * Builds a template under a temporary root, lets the caller fill it, and draws it into a picture
 * that is saved to a file.
 */
#include "game/ui/UISnapShotModel.h"

#include "engine/assets/Template.h"
#include "engine/render/RenderTarget.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Screen.h"

namespace larkmoor {

bool UISnapShotModel::SnapShot(std::string_view path, const std::filesystem::path& file,
                               const Callback<SceneObject&>& prepare) {
  Screen& screen = Screen::Current();
  if (!screen.CanDraw()) return false;
  const auto root = screen.CreateRoot("SnapShot");
  const auto object = Build(path, root);
  RenderTarget picture(int(root->Size().x), int(root->Size().y));
  const bool drawn = object && Guarded(path, [&] {
                       prepare(*object);
                       // What `prepare` has changed must be laid out before it is drawn.
                       Layout::Rebuild(object);
                       screen.Draw(picture, *root);
                     });
  // The temporary root goes before the result is used, so it doesn't stay behind when nothing was
  // drawn.
  root->DestroyNow();
  return drawn && picture.Read().Save(file);
}

}  // namespace larkmoor
