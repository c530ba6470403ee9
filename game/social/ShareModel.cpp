#include "game/social/ShareModel.h"

#include "engine/net/Digest.h"
#include "game/config/HomeTables.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/LocalizationManager.h"
#include "game/sdk/account/FacebookManager.h"
#include "game/sdk/core/TorvelNativeBridge.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/network/OutsideAddress.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/social/ShareSheet.h"
#include "game/ui/Dialogs.h"

namespace larkmoor {
namespace {

// As web forms write it: a blank is "+", and all but plain letters and digits are "%" and two digits.
std::string FormEncoded(std::string_view text) {
  std::string encoded;
  for (const char c : text) {
    const bool plain = std::isalnum(uint8_t(c)) || c == '-' || c == '_' || c == '.';
    encoded += plain ? std::string(1, c) : c == ' ' ? "+" : "%" + ToHex({&c, 1});
  }
  return encoded;
}

std::string ImageUrl(const std::string& folder, const std::string& name) {
  return OutsideAddress("/share/" + folder + "/" + name + ".jpg");
}

}  // namespace

std::string ShareModel::CombineUrl(const std::string& page, const std::string& parameters) {
  const std::string& server = APIManager::Instance().session.host;
  if (server.empty()) return {};
  return server + "/landing_page/" + page + "?locale=" + LocalizationManager::Instance().GetCurrentLocale() + "&" +
         parameters;
}

ShareSheet ShareModel::Invitation() {
  const uint64_t player = CommonSave().playerId;
  const std::string who = "invite_code=" + std::to_string(player);
  const std::string where = "server=" + FormEncoded(APIManager::Instance().session.host);
  return {
      .title = Localized("UI_social_invite_share_title", HotelConfigManager::Instance().Global().InviteRewardDiamond),
      .text = Localized("UI_social_invite_share_msg"),
      .address = player ? CombineUrl("invite", who + "&" + where) : "",
      .imageUrl = ImageUrl("invite", "share_invite_1")};
}

bool ShareModel::MessagerInvite() { return Share(Invitation()); }
bool ShareModel::SystemInvite() { return OpenSheet(Invitation()); }

bool ShareModel::ShareAchievement(const std::string& achievementName) {
  return Share({.title = Localized("UI_share_achievement_title", achievementName),
                .text = Localized("UI_share_achievement_msg"),
                .address = CombineUrl("achivements", "name=" + FormEncoded(achievementName)),
                .imageUrl = ImageUrl("achievement", "share_achievement_1")});
}

bool ShareModel::ShareRestaurant(int index) {
  const std::string number = std::to_string(index);
  return Share({.title = Localized("UI_share_unlock_restaurant_title"),
                .text = Localized("UI_share_unlock_restaurant_msg"),
                .address = CombineUrl("share", "map=map" + number),
                .imageUrl = ImageUrl("map" + number, "share_level_" + number)});
}

bool ShareModel::ShareStaticRoom(const PostcardConfig& card) {
  return Share({.title = Localized(card.ShareTitle),
                .text = Localized(card.ShareDesc),
                .address = CombineUrl("share", "map=" + std::to_string(card.RoomId)),
                .imageUrl = ImageUrl("share", card.ShareImage)});
}

bool ShareModel::ShareRoom(const std::string& title, const std::string& text, const std::string& imageUrl) {
  return Share({.title = title,
                .text = text,
                .address = CombineUrl("activity_share", "name=roomshare&imgUrl=" + FormEncoded(imageUrl) + "&title=" +
                                                            FormEncoded(title) + "&msg=" + FormEncoded(text)),
                .imageUrl = OutsideAddress(imageUrl)});
}

bool ShareModel::Share(const ShareSheet& message) {
  FacebookManager& club = FacebookManager::Instance();
  const bool byClub =
      !message.address.empty() && (club.MessangerShare(message.address, message.imageUrl, "", message.title,
                                                       message.text, Localized("UI_button_playnow")) ||
                                   (TorvelNativeBridge::IsFacebookInstalled() &&
                                    club.FeedShare(message.address, message.title, message.text, message.imageUrl)));
  return byClub || OpenSheet(message);
}

bool ShareModel::OpenSheet(const ShareSheet& message) {
  if (!message.address.empty()) {
    message.Open();
    return true;
  }
  Global::ShowHint("UI_share_offline");
  return false;
}

}  // namespace larkmoor
