// Letters on the home screen.
#include "game/flow/HudEntry.h"
#include "game/flow/WorldCheckModel.h"
#include "game/social/friends/HotelFBModel.h"
#include "game/social/mail/HotelMailModel.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/RedPointCenter.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

HotelMailModel& Letters() { return HotelMailModel::Instance(); }

int UnreadMail() {
  Letters().CheckIsHaveNoReadSystemMails();
  HotelFBModel::Instance().CheckIsNoReadHaveFriendGifts();
  return RedPointCenter::Instance().Get("menu.mailbox");
}

// The list was asked for when the player came home, and is mostly there by now.
Routine CheckMail() {
  constexpr double Patience = 2;  // seconds
  const double until = GameClock().Time() + Patience;
  co_await Until{[until] { return !Letters().IsAsking() || GameClock().Time() >= until; }};
  if (const std::string mailId = Letters().MailToPop(); !mailId.empty())
    co_await WorldCheckModel::Show(UIManager::Instance().OpenWindow("VexloUI/Mail/Mail", {mailId}));
}

}  // namespace

REGISTER(HomeCheck, "WorldCheckModel.CheckMail", CheckMail);
REGISTER(OnHudOpen, [] { Letters().RequestMailList(); });
REGISTER(
    HudEntry, .name = "LetterButton", .side = HudSide::Left, .icon = "icons/mail", .label = "UI_hud_mail",
    .shown = [] { return Letters().HasMails() || HotelFBModel::Instance().CheckIsHaveFriendGifts(); },
    .badge = UnreadMail, .window = "VexloUI/Mail/FBMailBox");

REGISTER(DebugCfg, DebugTab::Hotel, "获取邮件", "fetch mail", "", [](DebugCall&) { Letters().DebugRequestMailList(); });

}  // namespace larkmoor
