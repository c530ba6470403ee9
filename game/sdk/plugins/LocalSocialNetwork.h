#pragma once
#include <optional>
#include <string>
#include <vector>

#include "game/core/Manager.h"
#include "game/core/Registry.h"
#include "game/sdk/plugins/PluginStructs.h"

namespace larkmoor {

struct SocialAccount;

// The social network, which lives on this machine: a dialog asks for a name and a password, and the game's server knows
// whether they fit. It grants all that it is asked for, and remembers who has signed in. Their friends are the names in
// the file "social-friends" of the data folder, one a line. What they post goes into the providers' log.
class LocalSocialNetwork : public Manager<LocalSocialNetwork> {
 public:
  struct AccessToken {
    std::string text, userId;
    Permissions granted;
  };
  struct GraphResult {
    std::string error, raw;  // raw: JSON
  };

  // Shows the dialog, which answers exactly once: with an empty name if the player has gone without giving one.
  static inline constinit Hook<void(Callback<const SocialAccount&>)> AskWho;

  std::optional<AccessToken> CurrentToken() const;
  void LogIn(const Permissions& wanted, Callback<SDKError> onDone);
  void LogOut();

  // "me", "me/friends" or "me/invitable_friends"; the answer comes in a later frame.
  void Query(std::string_view path, Callback<const GraphResult&> onReply);
  void Post(std::string_view what);

  // By the names that they sign in with; whether anybody does is for the game's server to know.
  std::vector<std::string> FriendNames() const;
  void SetFriend(const std::string& name, bool isFriend);

  // A real network lets its leave to read a player's data run out; ours does so when a tester says so.
  bool dataAccessExpired = false;
  void ReauthorizeDataAccess(Callback<bool> onDone);

 private:
  GraphResult Answer(std::string_view path) const;
};

}  // namespace larkmoor
