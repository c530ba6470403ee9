#include "game/sdk/protocol/APIConfig.h"

namespace larkmoor {
namespace {

constexpr std::pair<std::string_view, APIEntry> APIEntries[] = {
    {"CHeartBeat", {.uri = "/api/heart_beat", .method = "GET"}},
    {"CGetConfig", {.uri = "/client_config", .method = "GET", .scheme = "http", .ignoreAuth = true}},
    {"CSendEvents", {.uri = "/bi", .method = "POST", .gzip = true, .ignoreAuth = true}},
    {"CLogin", {.uri = "/api/account/login", .method = "POST", .timeout = 20, .ignoreAuth = true}},
    {"CBindFacebook", {.uri = "/api/account/facebook", .method = "POST", .timeout = 20}},
    {"CUnbindFacebook", {.uri = "/api/account/facebook/logout", .method = "POST"}},
    {"CBindEmail", {.uri = "/api/account/email", .method = "POST"}},
    {"CUnbindEmail", {.uri = "/api/account/email/logout", .method = "POST"}},
    {"CBindApple", {.uri = "/api/account/apple", .method = "POST"}},
    {"CUnbindApple", {.uri = "/api/account/apple/logout", .method = "POST"}},
    {"CInviteFinished", {.uri = "/api/account/invite_finished", .method = "POST"}},
    {"CListInvited", {.uri = "/api/account/list_invited", .method = "GET"}},
    {"CBindFirebase", {.uri = "/api/account/bind_firebase", .method = "POST"}},
    {"CGetPlayerProperties", {.uri = "/api/account/player_properties", .method = "GET"}},
    {"CCheckDeleteAccount", {.uri = "/api/account/check_delete", .method = "GET"}},
    {"CDeleteAccount", {.uri = "/api/account/confirm_delete", .method = "POST"}},
    {"CGetProfile", {.uri = "/api/profile", .method = "GET"}},
    {"CCreateProfile", {.uri = "/api/profile", .method = "POST", .timeout = 20, .gzip = true}},
    {"CUpdateProfile", {.uri = "/api/profile", .method = "PUT", .gzip = true}},
    {"CSendUserComplainMessage", {.uri = "/api/user_complain", .method = "POST"}},
    {"CListUserComplainMessage", {.uri = "/api/user_complain", .method = "GET"}},
    {"CCheckUserComplainMessage", {.uri = "/api/user_complain/check", .method = "GET"}},
    {"CAutoSendUserComplainMessage", {.uri = "/api/user_complain/auto", .method = "POST"}},
    {"CListMail", {.uri = "/api/mail", .method = "GET"}},
    {"CClaimMail", {.uri = "/api/mail/claim", .method = "POST"}},
    {"CCheckClaimMail", {.uri = "/api/mail/check_claim", .method = "POST"}},
    {"CCheckClaimMails", {.uri = "/api/mail/mul_check_claim", .method = "POST"}},
    {"CListGifts", {.uri = "/api/gift", .method = "GET"}},
    {"CSendGifts", {.uri = "/api/gift/send", .method = "POST"}},
    {"CClaimGifts", {.uri = "/api/gift/claim", .method = "POST"}},
    {"CAskGifts", {.uri = "/api/gift/ask", .method = "POST"}},
    {"CReplyGifts", {.uri = "/api/gift/reply", .method = "POST"}},
    {"CClaimCoupon", {.uri = "/api/coupon/claim", .method = "POST"}},
    {"CGetAdMediationConfigs", {.uri = "/api/ad_mediation", .method = "GET"}},
    {"CGetActivities", {.uri = "/api/activity", .method = "GET"}},
    {"CGetResActivities", {.uri = "/api/activity/res_activity", .method = "GET"}},
    {"CGetActivityTimes", {.uri = "/api/activity/time_activity", .method = "GET"}},
    {"CListAnnouncements", {.uri = "/announcement", .method = "GET", .ignoreAuth = true}},
    {"CUploadFile", {.uri = "/api/helpers/upload_file", .method = "POST", .timeout = 30, .gzip = true}},
    {"CGetBundles", {.uri = "/api/bundle_activity", .method = "GET"}},
    {"CGetResBundles", {.uri = "/api/bundle_activity/res_bundles", .method = "GET"}},
    {"CGetNewResBundles", {.uri = "/api/bundle_activity/new_res_bundles", .method = "GET"}},
    {"CGetShopConfig", {.uri = "/api/shop", .method = "GET"}},
    {"CGetTestGroups", {.uri = "/api/account/test_groups", .method = "GET", .timeout = 60}},
    {"CGetSegmentationConfig", {.uri = "/api/segmentation_config", .method = "GET"}},
    {"CListLeaderboard", {.uri = "/api/leaderboard", .method = "GET"}},
    {"CGetLeaderboardMeInfo", {.uri = "/api/leaderboard/me", .method = "GET"}},
    {"CListLeaderboardFriends", {.uri = "/api/leaderboard/friends", .method = "GET"}},
    {"CUpdateLeaderboard", {.uri = "/api/leaderboard", .method = "POST"}},
    {"CGetPersonas", {.uri = "/api/personas", .method = "GET"}},
    {"CUpdatePersonas", {.uri = "/api/personas", .method = "POST"}},
};

}  // namespace

const APIEntry* APIConfig::Find(std::string_view request) {
  for (const auto& [name, entry] : APIEntries) {
    if (name == request) return &entry;
  }
  return nullptr;
}

}  // namespace larkmoor
