// Friends and prompts on the home screen.
#include "game/flow/HudEntry.h"
#include "game/flow/WorldCheckModel.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/plugins/LocalSocialNetwork.h"
#include "game/sdk/protocol/UserComplain.h"
#include "game/social/RateUsModel.h"
#include "game/social/friends/HotelFBModel.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/RedPointCenter.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

bool IsBound() { return AccountManager::Instance().HasBindFacebook(); }

Routine CheckLikeUs() {
  if (HotelFBModel::Instance().ShouldPopUpFBLikeUs())
    co_await WorldCheckModel::Show(UIManager::Instance().OpenWindow("VexloUI/LikeUS/FBLikeUS"));
}

Routine CheckRateUs() {
  if (!RateUsModel::Instance().ShouldPopUpRateUs()) co_return;
  RateUsModel::Instance().PopUpRateUs();
  co_await WorldCheckModel::ShownIf(true);
}

void OpenInvitations() {
  constexpr int InviteTab = 3;
  UIManager::Instance().OpenWindow(UINameConst::InviteBackroundUI, {InviteTab});
}

void AskForNews() {
  if (!APIManager::Instance().HasLogin()) return;
  APIManager::Instance().Send(CCheckUserComplainMessage{}, [](const SCheckUserComplainMessage& reply) {
    if (reply.Result) RedPointCenter::Instance().Set("menu.set.contact_us", 1);
  });
  if (!IsBound()) return HotelFBModel::Instance().ClearFriendListAndGiftList();
  // The others are asked to sign in when they look for their friends.
  if (LocalSocialNetwork::Instance().CurrentToken()) HotelFBModel::Instance().RequestFacebookFriendsList();
}

}  // namespace

REGISTER(HomeCheck, "WorldCheckModel.CheckLikeUs", CheckLikeUs);
REGISTER(HomeCheck, "WorldCheckModel.CheckRateUs", CheckRateUs);
REGISTER(HomeCheck, "WorldCheckModel.CheckOpenFbShare",
         [] { return WorldCheckModel::ShownIf(HotelFBModel::Instance().TryShowFBShare()); });

REGISTER(OnHudOpen, AskForNews);
REGISTER(
    HudEntry, .name = "FacebookButton", .side = HudSide::Menu, .icon = "icons/cloud", .label = "UI_hud_connect",
    .shown = [] { return !IsBound() && !AccountManager::Instance().UsesOwnServer(); }, .badge = [] { return 1; },
    .tap = [] { UIManager::Instance().OpenWindow(UINameConst::ClubPromptUI, {"lobby"}); });
REGISTER(HudEntry, .name = "InviteButton", .side = HudSide::Menu, .icon = "icons/party", .label = "UI_hud_invite",
         .shown = IsBound, .tap = OpenInvitations);

REGISTER(DebugCfg, DebugTab::Common, "FB邀请页面", "open invitations", "", [](DebugCall& call) {
  OpenInvitations();
  call.CloseMenu();
});

}  // namespace larkmoor
