#pragma once
#include <string>
#include <vector>

#include "engine/render/Sprite.h"
#include "game/core/Manager.h"
#include "game/sdk/protocol/Others.h"

namespace larkmoor {

// What the server announces: a picture with a few words, which opens at home.
class NewEventModel : public Manager<NewEventModel> {
 public:
  void GetUpdateInfo();  // unless its last answer is still fresh
  void ForgetFetch();    // so that the next call asks in any case

  const Announcement* Due() const;  // the first that may be shown now; fetches the pictures that it lacks
  bool GetOpenState() const { return Due(); }
  void NoteShown(const std::string& announcementId);  // for so long it isn't due again as it says

  static SpritePtr GetImageTexture(const Announcement& news);
  static std::string TextOf(const Announcement& news);
  static bool IsMeantForPlayer(const std::string& condition);  // JSON; empty for all

 private:
  bool MayShow(const Announcement& news) const;

  std::vector<Announcement> news_;
};

}  // namespace larkmoor
