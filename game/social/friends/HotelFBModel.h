#pragma once
#include <set>
#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "game/core/Event.h"
#include "game/core/Manager.h"
#include "game/sdk/account/FacebookManager.h"
#include "game/sdk/protocol/Gift.h"

namespace larkmoor {

// The player's friends from the Club, and the energy that they send each other by way of the game's server: one a day
// to each friend, and one asked of each. All this is known anew in each run.
class HotelFBModel : public Manager<HotelFBModel> {
 public:
  using Friends = FacebookManager::Friends;
  using Ids = std::vector<std::string>;

  void RequestFacebookFriendsList();       // and then the gifts; unless that was done a moment ago
  void DebugRequestFacebookFriendsList();  // in any case
  void RequestGifts();
  void ClearFriendListAndGiftList();

  const Friends& FBFriends() const { return friends_; }        // in the Club's order
  const std::vector<Gift>& FBGifts() const { return gifts_; }  // for the player: sent ones, and requests
  const FacebookManager::FacebookFriendInfoModel* FindFriend(const std::string& id) const;
  // Who hasn't had theirs today.
  Friends FBFriendsSendingTo() const { return Without(sentTo_); }
  Friends FBFriendsAskingFor() const { return Without(askedFor_); }

  // Friends are named by their ids in the Club.
  void SendGifts(const Ids& friends);
  void SendAllGifts();
  void AskGifts(const Ids& friends);
  void AskAllGifts();
  // The energy flies from that place. More than the day's share is refused with a word.
  void ClaimGifts(const Ids& giftIds, Vec2 from);
  void ReplyGifts(const Ids& giftIds);  // sends what was asked for

  void GetInviteFBFinishCount(Callback<int> onCount);  // new players whom this one has brought; 0 if that can't be told

  // --- What the home screen shows
  bool CheckIsHaveFriendGifts() const;                             // from strangers there are none
  bool CheckIsNoReadHaveFriendGifts() const;                       // sets the red point "menu.mailbox.friend"
  bool ShouldShowFBBindingIcon() const;                            // the player isn't in the Club
  bool ShouldShowLikeUsIcon() const;                               // they were asked, and have put it off
  void SetNextMainUiButtonIndex(const std::vector<bool>& states);  // to the next one that is true, if there is any

  // --- Prompts at home: HomePrompts.cpp
  bool ShouldPopUpFBLikeUs() const;  // once a day, until they do
  void RecordLikeUsPopToday();
  static constexpr int LikeUsDiamonds = 20;
  void LikeUs(Vec2 from);          // pays them, once
  bool TryShowFBShare();           // asks the player into the Club, on some days; whether it does
  bool IsShouldPopFBLoginFirst();  // the same after a won level

  bool IsFirstBindPop = false;
  bool IsClickedLikeUsLater = false;
  int MainUiButtonIndex = -1;

 private:
  using People = std::set<std::string>;

  Friends Without(const People& people) const;
  void OnGifts(const SListGifts& reply);
  template <class Request>
  void Offer(Ids friends, People& served, const Event<Ids>& done);
  Ids NotEnded(Ids giftIds) const;
  void SendClaim(const Ids& giftIds, Vec2 from);
  template <class Request>
  void End(const Ids& giftIds, const Event<std::string>& done, Callback<const Ids&> then);

  Friends friends_;
  std::vector<Gift> gifts_;
  People sentTo_, askedFor_;     // today
  std::set<std::string> ended_;  // gifts that were claimed or answered here, or are about to be
  double mayAskAt_ = 0;
};

}  // namespace larkmoor
