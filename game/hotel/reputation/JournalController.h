#pragma once
#include <vector>

#include "game/ui/UIWindow.h"

namespace larkmoor {

class Book;

// The journal: a double page for all hotels together, then one for each that is open. It opens at the player's hotel.
class JournalController : public UIWindow {
 public:
  // For guides, on the pages of the player's hotel; none if it has no pages.
  Ref<SceneObject> GetStarRatingTrans() const;
  Ref<SceneObject> GetCommentTrans() const;

  void PrivateAwake() override;
  void OnOpenWindow(const OpenArgs&) override;

 private:
  int PaperOf(int mapId) const;
  void ShowPageButtons();

  Ref<Book> book_;
  std::vector<int> mapIds_;
  Ref<SceneObject> info_, reviews_;
};

}  // namespace larkmoor
