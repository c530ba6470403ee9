#pragma once
#include <string>

#include "game/core/Manager.h"

namespace larkmoor {

struct PostcardConfig;
struct ShareSheet;

// What players tell their friends: a few words, and a link to a page of the game's server, which shows a picture with
// them. Each gives false, and tells the player, if there is no server that could show it.
class ShareModel : public Manager<ShareModel> {
 public:
  // The player's own link for new players: as a card for the Club's messenger, or to be sent by any other way.
  bool MessagerInvite();
  bool SystemInvite();

  bool ShareAchievement(const std::string& achievementName);
  bool ShareRestaurant(int index);  // the first hotel is 1
  bool ShareStaticRoom(const PostcardConfig& card);
  // A room's photo, which lies on the game's server under that address.
  bool ShareRoom(const std::string& title, const std::string& text, const std::string& imageUrl);

  // "http://127.0.0.1:8700/landing_page/invite?locale=en&invite_code=12"; empty without a server.
  static std::string CombineUrl(const std::string& page, const std::string& parameters);

 private:
  static ShareSheet Invitation();
  static bool Share(const ShareSheet& message);
  static bool OpenSheet(const ShareSheet& message);
};

}  // namespace larkmoor
