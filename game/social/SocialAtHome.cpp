// Friends and prompts on the home screen.
#include "game/flow/HudEntry.h"
#include "game/flow/WorldCheckModel.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/protocol/UserComplain.h"
#include "game/social/HotelFBModel.h"
#include "game/social/RateUsModel.h"
#include "game/ui/RedPointCenter.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

Routine CheckLikeUs() {
  if (HotelFBModel::Instance().ShouldPopUpFBLikeUs())
    co_await WorldCheckModel::Show(UIManager::Instance().OpenWindow("VexloUI/LikeUS/FBLikeUS"));
}

Routine CheckRateUs() {
  if (!RateUsModel::Instance().ShouldPopUpRateUs()) co_return;
  RateUsModel::Instance().PopUpRateUs();
  co_await WorldCheckModel::ShownIf(true);
}

void AskForNews() {
  if (!APIManager::Instance().HasLogin()) return;
  APIManager::Instance().Send(CCheckUserComplainMessage{}, [](const SCheckUserComplainMessage& reply) {
    if (reply.Result) RedPointCenter::Instance().Set("menu.set.contact_us", 1);
  });
}

bool IsBound() { return AccountManager::Instance().HasBindFacebook(); }

}  // namespace

REGISTER(HomeCheck, "WorldCheckModel.CheckLikeUs", CheckLikeUs);
REGISTER(HomeCheck, "WorldCheckModel.CheckRateUs", CheckRateUs);
REGISTER(HomeCheck, "WorldCheckModel.CheckOpenFbShare",
         [] { return WorldCheckModel::ShownIf(HotelFBModel::Instance().TryShowFBShare()); });

REGISTER(OnHudOpen, AskForNews);
REGISTER(
    HudEntry, .name = "FacebookButton", .side = HudSide::Menu, .icon = "icons/cloud", .label = "UI_hud_connect",
    .shown = [] { return !IsBound(); }, .badge = [] { return 1; }, .window = "VexloUI/FBLoginFirst/FBLoginFirst");
REGISTER(HudEntry, .name = "InviteButton", .side = HudSide::Menu, .icon = "icons/party", .label = "UI_hud_invite",
         .shown = IsBound, .window = UINameConst::InviteBackroundUI);

}  // namespace larkmoor
