/*
 * Keeps the server's announcements in memory and decides which one the player may see now.
 * GetUpdateInfo asks for the list once the configured interval has passed; the reply replaces
 * news_ and runs Due to get pictures under way. Due walks news_ in the server's order through
 * MayShow, which weighs end time, pause, player condition and picture. NoteShown starts the pause,
 * so without it a shown announcement would stay due. Fetch times are device seconds, while shown
 * times are server milliseconds.
 */
#include "game/social/news/NewEventModel.h"

#include <algorithm>

#include "engine/platform/Preferences.h"
#include "engine/render/Texture.h"
#include "engine/types/Json.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/LocalizationManager.h"
#include "game/core/TextParse.h"
#include "game/flow/UnlockManager.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/core/DeviceHelper.h"
#include "game/sdk/core/TorvelNativeBridge.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/downloads/PlainDownloads.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"

namespace larkmoor {
namespace {

constexpr char FetchedAtKey[] = "NEWEVENT_EXPIRE_TIME_V2";  // seconds, device time

std::string ShownAtKey(const std::string& announcementId) { return "NewsShown " + announcementId; }  // server time

}  // namespace

void NewEventModel::GetUpdateInfo() {
  // A negative age means that the device clock was set back since the last fetch. It counts as
  // stale, or the wait could grow by as much as the clock moved.
  const int64_t now = Utils::GetTimeStampSeconds(), age = now - Preferences::Shared().GetInt64(FetchedAtKey);
  if (age >= 0 && age < HotelConfigManager::Instance().Global().SeverActivityDataFetchCD) return;
  // Stored before the answer arrives, so that a further call in the meantime doesn't send a second
  // request.
  Preferences::Shared().SetInt(FetchedAtKey, now);
  APIManager::Instance().Send(CListAnnouncements{},
                              {this,
                               [this](const SListAnnouncements& reply) {
                                 news_ = reply.Announcement;
                                 // The result is dropped on purpose: the call is made for
                                 // MayShow's request for the picture.
                                 Due();
                               }},
                              [](const ApiError& error) { Log::Info("no announcements: " + error.Text()); });
}

void NewEventModel::ForgetFetch() { Preferences::Shared().Delete(FetchedAtKey); }

// The pointer leads into news_ and dangles once a new reply replaces the list, so copy what has to
// last longer.
const Announcement* NewEventModel::Due() const {
  if (!UnlockManager::IsOpen(UnlockManager::MergeUnlockType::NewEventUnlockLevel)) return nullptr;
  const auto due = std::ranges::find_if(news_, [this](const Announcement& news) { return MayShow(news); });
  return due == news_.end() ? nullptr : &*due;
}

bool NewEventModel::MayShow(const Announcement& news) const {
  const int64_t now = APIManager::Instance().GetServerTime();
  const int64_t pause = now - Preferences::Shared().GetInt64(ShownAtKey(news.AnnouncementId));
  // An EndTime of 0 means that there is no end.
  if (news.EndTime && now >= int64_t(news.EndTime)) return false;
  // With CdSeconds at 3600 the pause is 3,600,000 ms: one millisecond less still holds the
  // announcement back, the full time doesn't.
  if (pause >= 0 && pause < int64_t(news.CdSeconds) * 1000) return false;
  // The picture comes last, so that none is requested for an announcement which the player
  // wouldn't get anyway.
  return IsMeantForPlayer(news.PlayerCondition) &&
         NetworkFileIOManager::Instance().GetFileBytesWithUrl(news.ImgUrl, {});
}

void NewEventModel::NoteShown(const std::string& announcementId) {
  Preferences::Shared().SetInt(ShownAtKey(announcementId), APIManager::Instance().GetServerTime());
}

// Each key in the condition narrows the audience, and a key that is absent sets no limit.
bool NewEventModel::IsMeantForPlayer(const std::string& condition) {
  const Json json = Json::Parse(condition);
  const StorageCommon& player = CommonSave();
  const std::string platform = std::to_string(int(DeviceHelper::GetPlatform()));
  const Json &installed = json["createdTimeRange"], &newest = json["maxNativeVersion"][platform];
  const auto differs = [&](std::string_view key, bool is) { return json.Has(key) && json[key].AsBool() != is; };
  // Both ends of the range belong to it.
  if (!installed.IsNull() &&
      (player.installedAt < installed[0].AsUnsigned() || player.installedAt > installed[1].AsUnsigned()))
    return false;
  if (differs("isFacebook", AccountManager::Instance().HasBindFacebook())) return false;
  if (differs("isPaid", player.revenueUSDCents != 0)) return false;
  if (json.Has("platform") && json["platform"].AsInt() != int(DeviceHelper::GetPlatform())) return false;
  // The limit may come as a string or a number and is itself excluded: with 120, version 119
  // passes and 120 doesn't.
  const int64_t above = newest.IsString() ? CommonUtils::Parse<int64_t>(newest.AsString()) : newest.AsInt();
  return newest.IsNull() || TorvelNativeBridge::GetVersionCode() < above;
}

SpritePtr NewEventModel::GetImageTexture(const Announcement& news) {
  const auto bytes = NetworkFileIOManager::Instance().GetFileBytesWithUrl(news.ImgUrl, {});
  return bytes ? Sprite::Whole(Texture::Load(*bytes, news.ImgUrl)) : nullptr;
}

std::string NewEventModel::TextOf(const Announcement& news) {
  switch (news.MsgType) {
    case AnnouncementMsgType::NewRestaurant:
      return Localized("UI_game_announcement_new_map_msg");
    case AnnouncementMsgType::NewEvent:
      return Localized("UI_game_announcement_new_event_msg");
    case AnnouncementMsgType::NewFeature:
      return Localized("UI_game_announcement_new_feature_msg");
    default:
      break;
  }
  // Other types carry their own text: first in the player's language, then in English, then
  // MsgText.
  for (const std::string& locale : {LocalizationManager::Instance().GetCurrentLocale(), std::string("en")}) {
    if (const auto text = news.LocaleMsgInfos.find(locale); text != news.LocaleMsgInfos.end()) return text->second;
  }
  return news.MsgText;
}

}  // namespace larkmoor
