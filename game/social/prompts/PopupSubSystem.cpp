/*
 * Picks the requests to make of the player after a level and shows them one by one. A finished
 * level is held against the table's rules, and those that are due and allowed go into
 * UIPopupManager, where they wait for TryPopup. Times in the device's preferences and marks in the
 * saves decide what is allowed.
 */
#include "game/social/prompts/PopupSubSystem.h"

#include "engine/platform/Preferences.h"
#include "game/flow/DebugCmdExecute.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/UIInterface.h"

namespace larkmoor {
namespace {

PopupType TypeOfRule(const TableGlobal_Popup& rule) {
  return rule.type == "fb_reward" ? PopupType::BindFacebook
         : rule.type == "rate_us" ? PopupType::RateUs
                                  : PopupType::LikeUs;
}

// With first_show_level 5 and show_every_level 3, a levelCount of 6 is due whatever today's count
// is; from 7 on, today's count must be 0, 3, 6 and so on. If show_every_level is 0, only a count
// of 0 will do, which also avoids a division by zero.
bool IsDue(const TableGlobal_Popup& rule, int levelCount, int todayLevelCount) {
  const bool turn = rule.show_every_level ? todayLevelCount % rule.show_every_level == 0 : todayLevelCount == 0;
  return levelCount - 1 == rule.first_show_level || (levelCount - 1 > rule.first_show_level && turn);
}

// The enum's number is part of a stored key, so reordering PopupType would mix up times already
// saved.
std::string NextTimeKey(PopupType type) { return "NextPopupTime" + std::to_string(int(type)); }

}  // namespace

FILL_HOOK(DebugCmdExecute::ClearPopupInterval, [] { PopupSubSystem::Instance().ClearPopupIntervalTime(); });

void UIPopupManager::TryPopup() {
  // The order matters: an empty queue returns before poping_ is set, since no callback would come
  // to clear it.
  if (waiting_.empty() || std::exchange(poping_, true)) return;
  After(0, [this] {
    // Only the request for a rating has a window.
    if (waiting_.extract(waiting_.begin()).mapped() == PopupType::RateUs) UIInterface::ShowRateUsUI();
    // Cleared before the signal, so that a listener can call TryPopup for the next request.
    poping_ = false;
    onPopingEnd();
  });
}

void PopupSubSystem::OnWordLevelFinished(int levelCount, int todayLevelCount) {
  for (const TableGlobal_Popup& rule : rules_) {
    if (IsDue(rule, levelCount, todayLevelCount) && CanPopUp(TypeOfRule(rule))) {
      UIPopupManager::Instance().Add(TypeOfRule(rule), rule.priority);
    }
  }
}

bool PopupSubSystem::CanPopUp(PopupType type) const {
  if (Preferences::Shared().GetInt64(NextTimeKey(type)) > GameClock().DeviceTime() || HasFinished(type)) return false;
  return type != PopupType::LikeUs || HasFinished(PopupType::BindFacebook);
}

void PopupSubSystem::SetNextPopupTime(PopupType type, int64_t milliseconds) {
  Preferences::Shared().SetInt(NextTimeKey(type), milliseconds);
}

void PopupSubSystem::ClearPopupIntervalTime() {
  for (const PopupType type : {PopupType::LikeUs, PopupType::RateUs, PopupType::BindFacebook})
    SetNextPopupTime(type, 0);
}

void PopupSubSystem::Finished(PopupType type) {
  if (type == PopupType::LikeUs) HotelSave().likeUsData.isLiked = true;
  if (type == PopupType::RateUs) HotelSave().rateUsData.finished = true;
}

bool PopupSubSystem::HasFinished(PopupType type) const {
  if (type == PopupType::BindFacebook) return !std::string(CommonSave().facebookId).empty();
  return type == PopupType::LikeUs ? bool(HotelSave().likeUsData.isLiked) : bool(HotelSave().rateUsData.finished);
}

}  // namespace larkmoor
