#include "game/app/SDKEventsHandler.h"

#include "engine/platform/Preferences.h"
#include "game/app/DeepLinkModel.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/OnlineEvents.h"
#include "game/events/frame/ActivityModel.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/SetModel.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/home/settings/LanguageModel.h"
#include "game/hotel/lessons/RavadIvodGuideManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/account/ProfileSync.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/core/DelayActionManager.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/RemoteConfigHooks.h"
#include "game/sdk/protocol/Profile.h"
#include "game/sdk/storage/SaveTree.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/sdk/storage/StorageMergeTasks.h"
#include "game/social/account/ChooseProgressController.h"
#include "game/ui/Dialogs.h"

namespace larkmoor {
namespace {

using Report = HotelEventType;
constexpr int DownloadsAtRest = 1000;  // milliseconds after the last file of a burst

void BackToLogin() { SceneFsm::Instance().ChangeScene(SceneType::Loading, {SceneType::Login}); }

void ReloadAndLogIn() {
  SceneFsm::Instance().ClientInited = false;
  BackToLogin();
}

// There is no way past it but its button. A level stands still, or its end would be booked to a save that isn't its
// own.
void Insist(const char* text, Callback<> onOk) {
  if (const ClientMgr& hotel = ClientMgr::Instance(); hotel.IsInTheGame) hotel.LevelCollection->Pause();
  CommonUtils::OpenCommonConfirmWindow({.DescString = text,
                                        .OKCallback = std::move(onOk),
                                        .HasCloseButton = false,
                                        .IsLockSystemBack = true,
                                        .IsHighSortingOrder = true});
}

// Then a pass of the loading screen is still to come, which reads everything anew.
bool BeforeTheWayHome() {
  const SceneFsm& scenes = SceneFsm::Instance();
  const SceneType now = scenes.GetCurrSceneType();
  return now == SceneType::Non || now == SceneType::Login ||
         (now == SceneType::Loading && scenes.Args().Get<SceneType>(0) == SceneType::Login);
}

// An order was filled, or money was paid.
bool IsWorthAQuestion(const StorageHotel& hotel) {
  if (hotel.firstRevenueTime != 0) return true;
  for (const auto [id, group] : hotel.taskGroups) {
    if (group.completedTasks.Count() > 0) return true;
  }
  return false;
}

}  // namespace

template <class... Events>
void SDKEventsHandler::Hear() {
  (EventManager::Subscribe(this, static_cast<void (SDKEventsHandler::*)(const Events&)>(&SDKEventsHandler::OnNotify)),
   ...);
}

void SDKEventsHandler::Init() {
  Hear<ProfileConflictEvent, ProfileReplacedEvent, ProfileFetchedEvent, ProfileResolvedEvent,
       AccountLoginOtherDeviceEvent, ReauthFacebookAccessTokenComfirmEvent, CheckUpdateEvent, DownloadFileEvent,
       DiskFullEvent, DeepLinkEvent, FirebaseInstanceIdReceived, ConfigHubUpdatedEvent, ConfirmWindowEvent>();
}

// --- The save and the account

void SDKEventsHandler::OnNotify(const ProfileConflictEvent&) { SettleConflict(); }

// Asked in every frame, for a conflict may come at a bad moment, and a change of scene takes its window away.
void SDKEventsHandler::SettleConflict() {
  ProfileSync& sync = ProfileSync::Instance();
  const SceneFsm& scenes = SceneFsm::Instance();
  const SceneType scene = scenes.GetCurrSceneType();
  if (!sync.InConflict() || scene == SceneType::RavadIvod || ChooseProgressController::IsOpenWindow()) return;

  if (!IsWorthAQuestion(HotelSave())) {
    sync.ResolveProfileConfict(true);
  } else if (scenes.ClientInited && scene != SceneType::Loading && !scenes.IsChanging()) {
    const auto server = sync.InConflictProfile();  // perhaps the hotel that this computer has begun with
    const bool worth = IsWorthAQuestion(StorageManager::TreeOf(server->Json)->StorageHotel);
    worth ? ChooseProgressController::Open(*server) : sync.ResolveProfileConfict(false);
  }
}

void SDKEventsHandler::OnNotify(const ProfileReplacedEvent& event) {
  Log::Info("profile replaced by server");
  HotelBI::SendGameEvent(Report::GameEventChooseProfileForce);
  LanguageModel::MatchLanguage();
  SetModel::Instance().Init();
  ClientMgr::Instance().FirstEnterGame = false;
  if (BeforeTheWayHome()) {
    SceneFsm::Instance().ClientInited = false;
    return;
  }

  Activity::Model::Instance().Dispose();
  if (HotelWorldGuideManager::Instance().IsRunning()) HotelWorldGuideManager::Instance().HideGuide();
  if (RavadIvodGuideManager::Instance().IsRunning()) RavadIvodGuideManager::Instance().Reset();
  if (event.clear) return ReloadAndLogIn();
  Insist("UI_profile_force_use_server_profile_desc", ReloadAndLogIn);
}

void SDKEventsHandler::OnNotify(const ProfileFetchedEvent&) {
  HotelBI::SendGameEvent(Report::GameEventGetProfileFinish);
}

void SDKEventsHandler::OnNotify(const ProfileResolvedEvent& event) {
  HotelBI::SendGameEvent(Report::GameEventResolveProfile, {event.server});
}

void SDKEventsHandler::OnNotify(const AccountLoginOtherDeviceEvent&) {
  Insist("UI_errmsg_duplicate_login_native", BackToLogin);
}

void SDKEventsHandler::OnNotify(const ReauthFacebookAccessTokenComfirmEvent&) {
  const auto signInAnew = [] {
    Preferences::Shared().SetInt(AccountManager::ReauthKey, 1);
    ReloadAndLogIn();
  };
  CommonUtils::OpenCommonConfirmWindow(
      {.DescString = "UI_fb_accesstoken_ru_pwchange_text", .OKCallback = signInAnew, .HasCloseButton = false});
}

// --- Versions and downloads

void SDKEventsHandler::OnNotify(const CheckUpdateEvent& event) {
  constexpr const char* Results[] = {"Newest", "Suggested", "Force"};
  switch (event.type) {
    case CheckUpdateEvent::Start:
      return HotelBI::SendGameEvent(Report::GameEventCheckUpdateStart);
    case CheckUpdateEvent::Finish:
      return HotelBI::SendGameEvent(Report::GameEventCheckUpdateFinish, {Results[int(event.updateResult)]});
    case CheckUpdateEvent::Failure:
      return HotelBI::SendGameEvent(Report::GameEventCheckUpdateFailure, {event.error});
  }
}

void SDKEventsHandler::OnNotify(const DownloadFileEvent& event) {
  if (event.stage == "DiskFullException") return OnNotify(DiskFullEvent{});

  constexpr std::string_view Head = "head_";  // only its size was asked for
  const bool head = event.stage.starts_with(Head);
  const std::string stage = event.stage.substr(head ? Head.size() : 0);
  const auto report = [&](Report type, const std::string& detail) {
    HotelBI::SendGameEvent(type, {(head ? "head" : "") + event.name, event.bytesDownloaded, detail});
  };
  if (stage == "start") report(Report::GameEventDownloadStart, event.data);
  if (stage == "finish") report(Report::GameEventDownloadFinish, event.data);
  if (stage == "failure") report(Report::GameEventDownloadFailure, event.data);
  if (stage == "timeout" || stage == "abort") report(Report::GameEventDownloadFailure, stage);

  if (event.stage != "finish") return;
  DelayActionManager::DebounceInMainThread("DownloadFinish", DownloadsAtRest, [] {
    Activity::Model::Instance().CheckActivityResState();
    EventDispatcher::DispatchEvent(Events::DOWNLOAD_FINISH);
  });
}

void SDKEventsHandler::OnNotify(const DiskFullEvent&) {
  CommonUtils::OpenCommonConfirmWindow({.DescString = "UI_storagefull_notice_text", .IsHighSortingOrder = true});
}

// --- The rest

void SDKEventsHandler::OnNotify(const DeepLinkEvent& event) { DeepLinkModel::OnWorking(event); }

void SDKEventsHandler::OnNotify(const FirebaseInstanceIdReceived&) { RemoteConfigHooks::FetchDataAsync(); }

void SDKEventsHandler::OnNotify(const ConfigHubUpdatedEvent&) {
  EventDispatcher::DispatchEvent(Events::OnConfigHubUpdated);
}

void SDKEventsHandler::OnNotify(const ConfirmWindowEvent& event) {
  const ConfirmWindowEvent::UIData& asked = event.UiData;
  NoticeUIData notice{
      .DescString = asked.DescString, .HasCancelButton = asked.HasCancelButton, .HasCloseButton = asked.HasCloseButton};
  if (asked.OKCallback) notice.OKCallback = asked.OKCallback;
  if (asked.CancelCallback) notice.CancelCallback = asked.CancelCallback;
  if (!asked.OKButtonText.empty()) notice.OKButtonText = asked.OKButtonText;
  if (!asked.CancelButtonText.empty()) notice.CancelButtonText = asked.CancelButtonText;
  CommonUtils::OpenCommonConfirmWindow(std::move(notice));
}

}  // namespace larkmoor
