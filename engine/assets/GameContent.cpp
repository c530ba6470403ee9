#include "engine/assets/GameContent.h"

#include "engine/assets/ContentFiles.h"

namespace engine {

void OpenGameContent() {
  static const bool opened = ContentFiles::Shared().AddRoot(WRITTEN) && ContentFiles::Shared().AddRoot(BUILT);
  static_cast<void>(opened);
}

}  // namespace engine
