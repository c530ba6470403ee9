#include "game/showroom/PostCardModel.h"

#include "engine/core/Log.h"
#include "engine/platform/Preferences.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/home/HomeHooks.h"
#include "game/home/rooms/MethodInjector.h"
#include "game/home/rooms/RoomVisit.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/protocol/Activity.h"
#include "game/showroom/RoomShare.h"
#include "game/social/ShareModel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

constexpr char ChosenPage[] = "postcard_current_index", ChosenUntil[] = "postcard_index_reset_date";

engine::Preferences& Notes() { return engine::Preferences::Shared(); }

const auto& Cards() { return RavadIvodConfigManager::Instance().PostcardList; }

// The dates are kept in seconds, for players who are offline later; 0 if the server has never told them.
std::string DateKey(const std::string& season, std::string_view which) {
  return "room_date_range__" + season + "_" + std::string(which);
}
int64_t DateOf(const PostcardConfig& card, std::string_view which) {
  return Notes().GetInt64(DateKey(card.ActivityType, which));
}

std::string DayText(int64_t seconds) {
  const std::chrono::year_month_day day = std::chrono::floor<std::chrono::days>(FromSavedSeconds(seconds));
  return Format("{0}.{1}.{2}", int(day.year()), unsigned(day.month()), unsigned(day.day()));
}

}  // namespace

void PostCardModel::Init(Callback<> onNews) {
  if (!IsUnlock()) return;
  CGetActivityTimes request;
  for (const PostcardConfig& card : Cards()) request.ActivityTypes.push_back(card.ActivityType);
  const auto keep = [onNews](const SGetActivityTimes& reply) {
    for (const ActivityTime& season : reply.Activities) {
      const int64_t end = season.RewardEndTime ? season.RewardEndTime : season.EndTime;
      Notes().SetInt(DateKey(season.ActivityType, "start"), season.StartTime / 1000);
      Notes().SetInt(DateKey(season.ActivityType, "end"), end / 1000);
    }
    onNews();
  };
  APIManager::Instance().Send(request, keep, [](const ApiError& error) {
    engine::Log::Warning("the seasons' dates did not come: " + error.Text());
  });
}

bool PostCardModel::IsUnlock() const {
  return HotelConfigManager::Instance().Global().PostcardUnlockLevel < ClientMgr::Instance().MaxLevel();
}

bool PostCardModel::ShouldShowPostCardUnlock() {
  constexpr char Shown[] = "ShouldShowPostCardUnlock";
  if (!IsUnlock() || Notes().Has(Shown)) return false;
  Notes().SetInt(Shown, 1);
  return true;
}

PostCardModel::RoomOpenState PostCardModel::GetRoomState(const PostcardConfig& card) const {
  if (HomeHooks::IsSeasonOn(card.RoomId)) return RoomOpenState::Active;
  const int64_t start = DateOf(card, "start"), end = DateOf(card, "end"), now = ToSavedSeconds(ServerNow());
  if (start && now < start) return RoomOpenState::Unopened;
  return now < end ? RoomOpenState::Active : RoomOpenState::Over;
}

std::string PostCardModel::GetRoomDates(const PostcardConfig& card) const {
  const int64_t start = DateOf(card, "start"), end = DateOf(card, "end");
  return start && end ? DayText(start) + " - " + DayText(end) : Localized(card.ActivityTime);
}

int PostCardModel::DefaultShowIndex() const {
  const int64_t now = ToSavedSeconds(ServerNow());
  const int chosen = Notes().GetInt(ChosenPage);
  if (now < Notes().GetInt64(ChosenUntil) && chosen < int(Cards().size())) return chosen;
  const auto distance = [now](const PostcardConfig& card) { return std::abs(DateOf(card, "start") - now); };
  return int(std::ranges::min_element(Cards(), {}, distance) - Cards().begin());
}

void PostCardModel::Choose(int index) {
  Notes().SetInt(ChosenPage, index);
  Notes().SetInt(ChosenUntil, ToSavedSeconds(LocalDays::At(LocalDays::Of(ServerNow()) + 1)));
}

void PostCardModel::ForgetChoice() {
  Notes().Delete(ChosenPage);
  Notes().Delete(ChosenUntil);
}

bool PostCardModel::EnterRoom(const PostcardConfig& card) {
  if (HomeHooks::EnterSeason(card.RoomId)) return true;
  return RoomVisit::Instance().Enter(
      {.id = card.RoomId, .hud = UINameConst::PostCardMainUI, .adjust = [](MethodInjector& steps) {
         steps.ExCantShowBubbles.Inject([] { return true; });
       }});
}

void PostCardModel::ShareRoom(const PostcardConfig& card) {
  if (!ShareModel::Instance().ShareStaticRoom(card)) return;
  HotelBI::SendGameEvent(HotelEventType::GameEventRoomPostcardShare, {std::to_string(card.RoomId)});
  ShareOffer::Of(card.RoomId).Pay();
}

bool PostCardModel::IsTodayFirstTime() {
  constexpr char LastDay[] = "PostCard_IsTodayFirstTime2";
  const int today = LocalDays::Of(ServerNow());
  if (Notes().GetInt(LastDay) == today) return false;
  Notes().SetInt(LastDay, today);
  return true;
}

void PostCardModel::OnClickPostCardEntry() {
  const Callback<> openAlbum{[] { UIManager::Instance().OpenWindow(MainUIPath); }};
  if (!IsTodayFirstTime()) return openAlbum();
  UIManager::Instance().OpenWindow(HelpUIPath, {openAlbum});
}

}  // namespace larkmoor
