#include "game/social/friends/HotelFBModel.h"

#include <algorithm>

#include "game/config/HotelConfigManager.h"
#include "game/config/ResourceId.h"
#include "game/config/TableCheck.h"
#include "game/core/EventDispatcher.h"
#include "game/core/LocalizationManager.h"
#include "game/core/events/SocialEvents.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/protocol/Invite.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/social/Claims.h"
#include "game/social/mail/HotelMailModel.h"
#include "game/ui/Dialogs.h"
#include "game/ui/RedPointCenter.h"

namespace larkmoor {
namespace {

constexpr double RequestCooldown = 10;  // seconds
constexpr Claims ClaimedGifts{"friend"};

int DailyLimit() { return HotelConfigManager::Instance().Global().FBFriendEnergyDailyClaimLimitation; }

int TakenToday() {
  const StorageHotel& save = HotelSave();
  return DayOf(FromSaved(save.lastAcceptEnergyTime)) == DayOf(ServerNow()) ? int(save.lastAcceptEnergyCount) : 0;
}

void TellDailyLimit() {
  CommonUtils::OpenCommonConfirmWindow({.DescString = Localized("UI_gift_limit_tips_pre_text") + " " +
                                                      std::to_string(DailyLimit()) + " " +
                                                      Localized("UI_gift_limit_tips_after_text")});
}

void TellFailure(const ApiError& error) {
  Log::Info("the server takes no gift: " + error.Text());
  if (error.code == ErrorCode::HomeCantExtraError) return TellDailyLimit();
  Global::ShowHint(error.code == ErrorCode::HomeNoBindFbError         ? "UI_friend_unknown"
                   : error.code == ErrorCode::HomeAlreadyClaimedError ? "UI_friend_served"
                                                                      : "UI_friend_later");
}

}  // namespace

CHECK_TABLES(FriendGifts) {
  Need(DailyLimit() <= MostGiftsInDay, "the server lets nobody claim that many gifts in a day");
}

// --- Friends and gifts

void HotelFBModel::RequestFacebookFriendsList() {
  if (GameClock().Time() < mayAskAt_) return;
  mayAskAt_ = GameClock().Time() + RequestCooldown;
  DebugRequestFacebookFriendsList();
}

void HotelFBModel::DebugRequestFacebookFriendsList() {
  FacebookManager::Instance().GetFBFriendInGame({this, [this](const Friends& friends) {
                                                   friends_ = friends;
                                                   RequestGifts();
                                                 }});
}

void HotelFBModel::RequestGifts() {
  APIManager::Instance().Send(CListGifts{}, {this, &HotelFBModel::OnGifts},
                              [](const ApiError& error) { Log::Info("no news of gifts: " + error.Text()); });
}

void HotelFBModel::OnGifts(const SListGifts& reply) {
  for (const std::string& id : NotEnded(ClaimedGifts.Unanswered())) SendClaim({id}, {});
  gifts_.clear(), sentTo_.clear(), askedFor_.clear();
  const std::string me = AccountManager::Instance().GetFacebookId();
  for (const Gift& gift : reply.Gifts) {
    const bool request = gift.GiftStatus == GiftStatus::Asked || gift.GiftStatus == GiftStatus::Helped;
    const bool open = gift.GiftStatus == GiftStatus::Asked || gift.GiftStatus == GiftStatus::Sent;
    if (gift.SenderFacebookId == me) {
      if (gift.IsToday) (request ? askedFor_ : sentTo_).insert(gift.ReceiverFacebookId);
    } else if (gift.ReceiverFacebookId == me && open && !ended_.contains(gift.GiftId)) {
      gifts_.push_back(gift);
    }
  }
  EventDispatcher::DispatchEvent(Events::REFRESH_FRIEND_MAIL);
  EventDispatcher::DispatchEvent(Events::REFRESH_FACEBOOK_FRIENDS);
  EventDispatcher::DispatchEvent(Events::REFRESH_MAILBOX_VISIBLE);
}

void HotelFBModel::ClearFriendListAndGiftList() {
  friends_.clear(), gifts_.clear(), sentTo_.clear(), askedFor_.clear();
}

const FacebookManager::FacebookFriendInfoModel* HotelFBModel::FindFriend(const std::string& id) const {
  const auto found = std::ranges::find(friends_, id, &FacebookManager::FacebookFriendInfoModel::Id);
  return found == friends_.end() ? nullptr : &*found;
}

HotelFBModel::Friends HotelFBModel::Without(const People& people) const {
  Friends others = friends_;
  std::erase_if(others, [&](const auto& each) { return people.contains(each.Id); });
  return others;
}

// --- Sending and asking

template <class Request>
void HotelFBModel::Offer(Ids friends, People& served, const Event<Ids>& done) {
  std::erase_if(friends, [&](const std::string& id) { return !served.insert(id).second; });
  if (friends.empty()) return;
  FacebookManager::Instance().SendRequest(friends);
  const auto onDone = [=, this, &served](const typename Request::Reply&) {
    served.insert(friends.begin(), friends.end());  // a list may have come meanwhile
    EventDispatcher::DispatchEvent(done, friends);
    if (friends.size() > 1) RequestGifts();  // it tells who couldn't get any
  };
  const auto onError = [=, this, &served](const ApiError& error) {
    for (const std::string& id : friends) served.erase(id);
    TellFailure(error);
    RequestGifts();
  };
  APIManager::Instance().Send(Request{.TargetFacebookIds = friends, .GiftInfo = GiftInfo{}}, {this, onDone},
                              {this, onError});
}

void HotelFBModel::SendGifts(const Ids& friends) { Offer<CSendGifts>(friends, sentTo_, Events::SENTTO_FRIEND_GIFT); }
void HotelFBModel::AskGifts(const Ids& friends) { Offer<CAskGifts>(friends, askedFor_, Events::ASKEDFOR_FRIEND_GIFT); }

namespace {

HotelFBModel::Ids IdsOf(const HotelFBModel::Friends& friends) {
  HotelFBModel::Ids ids;
  for (const auto& each : friends) ids.push_back(each.Id);
  return ids;
}

}  // namespace

void HotelFBModel::SendAllGifts() { SendGifts(IdsOf(FBFriendsSendingTo())); }
void HotelFBModel::AskAllGifts() { AskGifts(IdsOf(FBFriendsAskingFor())); }

// --- Claiming and answering

// A second tap changes nothing, nor does a list that was on its way meanwhile.
HotelFBModel::Ids HotelFBModel::NotEnded(Ids giftIds) const {
  std::erase_if(giftIds, [this](const std::string& id) { return ended_.contains(id); });
  return giftIds;
}

template <class Request>
void HotelFBModel::End(const Ids& giftIds, const Event<std::string>& done, Callback<const Ids&> then) {
  if (giftIds.empty()) return;
  ended_.insert(giftIds.begin(), giftIds.end());
  const auto onDone = [=, this](const typename Request::Reply& reply) {
    for (const std::string& id : giftIds) {  // also those that the server doesn't know any more
      std::erase_if(gifts_, [&](const Gift& gift) { return gift.GiftId == id; });
      ClaimedGifts.DebtOf(id).Take();
      HotelMailModel::Instance().SetIsReadStateById(id, false);
      EventDispatcher::DispatchEvent(done, id);
    }
    then(reply.GiftIds);
  };
  const auto onError = [=, this](const ApiError& error) {
    for (const std::string& id : giftIds) {
      ended_.erase(id);
      if (error.code == ErrorCode::HomeCantExtraError) ClaimedGifts.DebtOf(id).Take();
    }
    TellFailure(error);
  };
  APIManager::Instance().Send(Request{.GiftIds = giftIds}, {this, onDone}, {this, onError});
}

void HotelFBModel::ClaimGifts(const Ids& giftIds, Vec2 from) {
  const Ids ids = NotEnded(giftIds);
  if (TakenToday() + int(ids.size()) > DailyLimit()) return TellDailyLimit();
  for (const std::string& id : ids) ClaimedGifts.Note(id, {{ResourceId::Energy, 1}});
  SendClaim(ids, from);
}

void HotelFBModel::SendClaim(const Ids& giftIds, Vec2 from) {
  if (!Claims::AreOnDisk()) return;
  End<CClaimGifts>(giftIds, Events::CLAIMED_FRIEND_GIFT, [from](const Ids& claimed) {
    if (claimed.empty()) return;
    const int count = int(claimed.size());
    HotelSave().lastAcceptEnergyCount = TakenToday() + count;
    HotelSave().lastAcceptEnergyTime = ToSaved(ServerNow());
    Rewards::Give({{ResourceId::Energy, count}}, {BiEventBellcrest::ItemChangeReason::Social}, from);
  });
}

void HotelFBModel::ReplyGifts(const Ids& giftIds) {
  End<CReplyGifts>(NotEnded(giftIds), Events::REPLIED_FRIEND_GIFT, {});
}

void HotelFBModel::GetInviteFBFinishCount(Callback<int> onCount) {
  APIManager::Instance().Send(
      CListInvited{},
      [onCount](const SListInvited& reply) {
        onCount(int(std::ranges::count(reply.Invited, InvitedPlayer::Counts, &InvitedPlayer::Finished)));
      },
      [onCount](const ApiError& error) {
        onCount(0);
        Log::Info("InviteFinished error " + error.Text());
      });
}

// --- Badges

bool HotelFBModel::CheckIsHaveFriendGifts() const {
  return AccountManager::Instance().HasBindFacebook() && !friends_.empty() && !gifts_.empty();
}

bool HotelFBModel::CheckIsNoReadHaveFriendGifts() const {
  const bool unread = CheckIsHaveFriendGifts() && std::ranges::any_of(gifts_, [](const Gift& gift) {
                        return !HotelMailModel::Instance().GetIsReadStateById(gift.GiftId);
                      });
  RedPointCenter::Instance().Set("menu.mailbox.friend", unread);
  return unread;
}

bool HotelFBModel::ShouldShowFBBindingIcon() const { return !AccountManager::Instance().HasBindFacebook(); }
bool HotelFBModel::ShouldShowLikeUsIcon() const { return IsClickedLikeUsLater && !HotelSave().likeUsData.isLiked; }

void HotelFBModel::SetNextMainUiButtonIndex(const std::vector<bool>& states) {
  if (std::ranges::find(states, true) == states.end()) return;
  do {
    MainUiButtonIndex = (MainUiButtonIndex + 1) % int(states.size());
  } while (!states[size_t(MainUiButtonIndex)]);
}

}  // namespace larkmoor
