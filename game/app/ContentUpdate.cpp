/*
 * Takes a loading screen through three steps in a fixed order: the version check, a download loop
 * and, for the home alone, the choice of the room to enter. Answers from callbacks arrive in
 * mayPlay_, arrived_ and retry_, which the routines wait on or read. The loop ends when the files
 * are there or the game goes offline, so the last step can't take the room's files for granted.
 */
#include "game/app/ContentUpdate.h"

#include "engine/assets/GameContent.h"
#include "engine/platform/Browser.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/OnlineEvents.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/assets/AppVersionCheck.h"
#include "game/sdk/assets/VersionManager.h"
#include "game/sdk/core/ConfigurationController.h"
#include "game/sdk/downloads/DownloadManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/ui/Dialogs.h"

namespace larkmoor {
namespace {

constexpr float SecondsToConfirmForce = 5;
constexpr float VersionChecked = 1 / 7.f;  // of the way
constexpr int LevelsInMap = 1000;          // a level's id begins with its map's

// Where the player is, or would be if its pictures were there.
int OwnRoomId() {
  const int awaited = HomeSave().awaitedRoom;
  return awaited ? awaited : RoomManager::Instance().GetCurrentStorageRoomId();
}

FileInfos NeedsOf(SceneType scene) {
  FileInfos needs = LevelResVisiter::GetSharedNeedDownloadRes();
  RoomManager& rooms = RoomManager::Instance();
  const Room* room = scene == SceneType::Home ? rooms.GetRoom(OwnRoomId()) : nullptr;
  if (!room) return needs;
  const auto add = [&](const std::optional<FileInfos>& more) {
    if (more) needs.insert(needs.end(), more->begin(), more->end());
  };
  add(LevelResVisiter::GetRoomNeedDownloadRes(room->Id()));
  add(LevelResVisiter::GetWorldNeedDownloadRes(rooms.GetChapterIdByRoomId(room->Id())));
  // Until the room's own hotel opens, the levels are those of the latest.
  if (HotelMapModel& maps = HotelMapModel::Instance(); !maps.IsUnlock(room->MapId()))
    needs.push_back(LevelResVisiter::MapBundle(maps.GetLatestLevelId() / LevelsInMap));
  return LevelResVisiter::CheckNeedUpdateFile(needs);
}

// Goes down from the player's own room to the nearest one whose files are there, or stops where no
// lower room exists. With room 7 wanted and files up to 5, the player enters 5 and awaitedRoom
// keeps 7. OwnRoomId then asks for 7 again next time, and once that is ready awaitedRoom goes back
// to 0.
void MoveToRoomAtHand() {
  RoomManager& rooms = RoomManager::Instance();
  const int own = OwnRoomId();
  int roomId = own;
  while (rooms.GetRoom(roomId - 1) && !LevelResVisiter::IsRoomResReady(roomId)) --roomId;
  rooms.SetEnterRoomId(roomId);
  HomeSave().awaitedRoom = roomId == own ? 0 : own;
}

// It comes back after each answer: there is nothing else to do here.
void AskForUpdate() {
  const auto openPage = [] {
    HotelBI::SendGameEvent(HotelEventType::GameEventCheckUpdateOpenStore);
    if (const std::string& page = ConfigurationController::Instance().UPDATE_URL; !page.empty()) Browser::Open(page);
    AskForUpdate();
  };
  // There is no close button and no system back, so the one way on is the button that opens the
  // page and asks again.
  CommonUtils::OpenCommonConfirmWindow({.DescString = "UI_update_app_desc_text",
                                        .OKCallback = openPage,
                                        .OKButtonText = "UI_download_update",
                                        .HasCloseButton = false,
                                        .NoTweenClose = true,
                                        .IsLockSystemBack = true,
                                        .IsHighSortingOrder = true});
}

}  // namespace

Routine ContentUpdate::Run(SceneType next, Callback<float> onProgress) {
  onProgress_ = std::move(onProgress);
  co_await CheckAppVersion();
  if (!ContentIsPacked()) co_return;
  if (next == SceneType::Home) RoomManager::Instance().Init();  // the login may have brought another save

  // What is under way then fails, with the usual question.
  EventDispatcher::Instance().AddEventListener(Events::DOWNLOAD_ERROR, this,
                                               [] { DownloadManager::Instance().AbortAllDownloadTask(); });
  VersionManager& versions = VersionManager::Instance();
  while (!versions.OfflineMode) {
    // Each try puts the bar back to one seventh, the share that belongs to the version check.
    OnDownloading(0);
    co_await DownloadUtils::Download(*this, [next] { return NeedsOf(next); });
    if (arrived_) break;
    DownloadManager::Instance().AbortAllDownloadTask();
    // The answer to an earlier failure has to go, or the wait below would end at once with it.
    retry_.reset();
    LevelResVisiter::TipDownLoadError({this, [this] { retry_ = true; }}, {this, [this] { retry_ = false; }});
    co_await Until{[this] { return retry_.has_value(); }};
    if (!*retry_) versions.StartOfflineMode();
  }
  if (next == SceneType::Home) MoveToRoomAtHand();
}

// mayPlay_ has three states: empty until the answer, false when an update is forced, true
// otherwise. The loop waits for true, so a forced update holds Run here.
Routine ContentUpdate::CheckAppVersion() {
  const auto hear = [this](AppUpdateResult result) {
    mayPlay_ = result != AppUpdateResult::Force;
    if (!*mayPlay_) AskForUpdate();
  };
  AppVersionCheck::Instance().CheckAppVersion({this, hear}, SecondsToConfirmForce);
  while (mayPlay_ != true) co_await NextFrame{};
}

// A download at 0 shows 1/7, and one at half shows 4/7.
void ContentUpdate::OnDownloading(float rate) { onProgress_(std::lerp(VersionChecked, 1.f, rate)); }

}  // namespace larkmoor
