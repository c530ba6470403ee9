#pragma once
#include "game/sdk/account/ProviderLogin.h"
#include "game/sdk/plugins/SDK.h"

namespace larkmoor {

// The game's way to the social network: signing in, friends, and what players post.
class FacebookManager : public Manager<FacebookManager> {
 public:
  struct FacebookFriendInfoModel {
    std::string Id, Name, AvatarUrl;
    int AvatarWidth = 0, AvatarHeight = 0;
    bool Is_sihouette = true;
  };
  using Friends = std::vector<FacebookFriendInfoModel>;

  ProviderLogin login{SDK::GetInstance().loginService,
                      SDK::GetInstance().loginDispatcher,
                      {kUserPermissionLoginToken, kUserPermissionBasicInfo, kUserPermissionFriendList}};

  // Always answered, in a later frame: with none if no account is bound, or the network doesn't tell.
  void GetFBFriendInGame(Callback<const Friends&> onFriends) { GetFriends("me/friends", std::move(onFriends)); }
  void GetFBFriendInvitable(Callback<const Friends&> onFriends) {
    GetFriends("me/invitable_friends", std::move(onFriends));
  }

  void SendRequest(const std::vector<std::string>& facebookIds);  // asks the first of them to come and play
  bool AppRequest(std::string_view message);
  bool FeedShare(std::string_view link, std::string_view linkName, std::string_view linkDescription,
                 std::string_view picture);
  // That takes the network's own app, so callers take their other way.
  bool MessangerShare(std::string_view /*linkUrl*/, std::string_view /*imageUrl*/, std::string_view /*pageId*/,
                      std::string_view /*title*/, std::string_view /*subTitle*/, std::string_view /*buttonText*/) {
    return false;
  }

  // Reports a failed query; if it failed for a changed password, the player is asked to sign in anew.
  static void CheckGraphAPIError(std::string_view error, std::string_view raw);

 private:
  void GetFriends(std::string path, Callback<const Friends&> onFriends);
  void RequestFBData(Callback<bool /*allowed*/> onDone);
};

}  // namespace larkmoor
