#include "game/sdk/account/ProfileSync.h"

#include "engine/net/Digest.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/RandomId.h"
#include "game/core/Format.h"
#include "game/sdk/account/RaiseAndReport.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/protocol/Profile.h"
#include "game/sdk/storage/RijndaelManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageManager.h"

namespace larkmoor {
namespace {

using Report = CommonGameEventType;
constexpr char SentDigestKey[] = "RemoteSentDigest";

StorageManager& Storage() { return StorageManager::Instance(); }

void Confirm(uint64_t version) {
  Storage().SetRemoteVersionACK(version);
  Storage().SetRemoteVersionSYN(version);
}

bool OutcomeUnknown() { return Storage().RemoteVersionSYN() > Storage().RemoteVersionACK(); }

// The version alone doesn't tell: another device may have counted as far.
bool IsWhatWasSent(const Profile& server) {
  return OutcomeUnknown() && server.Version == Storage().RemoteVersionSYN() &&
         Digest::Sha1(server.Json) == Preferences::Shared().GetText(SentDigestKey);
}

// It is about to be written over, and somebody may still want to mend it.
void KeepBrokenCopy(const Profile& server) {
  const auto file = Device::DataFolder() / "server-copy.broken";
  const bool kept = !AtomicFile::Write(file, RijndaelManager::Instance().EncryptStringToBytes(server.Json));
  Log::Warning(Format("the server's copy ({0} bytes) is no sound save; the one here stays{1}", server.Json.size(),
                      kept ? ", and " + file.string() + " keeps the other" : ""));
}

template <class Reply>
const Profile* ProfileIn(const ApiFailure<Reply>& failure) {
  return failure.reply && failure.reply->Profile ? &*failure.reply->Profile : nullptr;
}

}  // namespace

void ProfileSync::OnUpdate() {
  remoteTickTime_ += GameClock().RealDelta();
  const bool due = remoteTickTime_ > RemoteInterval || StorageChanges::syncForceRemote;
  if (due && Storage().LocalVersion() > Storage().RemoteVersionACK()) UploadProfile();
}

// --- Requests

template <class Request, class OnReply, class OnError>
void ProfileSync::Ask(const Request& request, OnReply onReply, OnError onError) {
  const auto unlessOutdated = [this](auto handle) {
    return [this, handle, era = era_](const auto& answer) {
      if (era != era_) return;
      syncLock_ = false;
      handle(answer);
    };
  };
  syncLock_ = true;
  APIManager::Instance().Send(request, {this, unlessOutdated(onReply)}, {this, unlessOutdated(onError)});
}

// What leaves is noted on the disk before it does, so that a game that is killed now knows its own copy at the next
// start. A server on this machine can be quicker than the disk.
Profile ProfileSync::Outgoing() {
  StorageManager& storage = Storage();
  storage.SetRemoteVersionSYN(storage.LocalVersion());
  storage.SaveToLocal();
  Profile profile{.Json = storage.ToJson(), .Version = storage.LocalVersion()};
  Preferences::Shared().SetText(SentDigestKey, Digest::Sha1(profile.Json));
  Preferences::Shared().FlushAndWait();
  storage.SaveToLocalAndWait();
  return profile;
}

void ProfileSync::UploadProfile() {
  const APIManager& api = APIManager::Instance();
  if (syncLock_ || conflict_ || !api.HasLogin() || !api.HasNetwork()) return;
  remoteTickTime_ = 0;
  StorageChanges::syncForceRemote = false;
  if (OutcomeUnknown()) {
    return GetOrCreateProfile([](bool agreed) { StorageChanges::syncForceRemote |= agreed; });
  }

  const CUpdateProfile request{.Profile = Outgoing(), .OldVersion = Storage().RemoteVersionACK()};
  Log::Info(Format("start upload profile : {0} bytes", request.Profile->Json.size()));
  Ask(
      request,
      [this, version = request.Profile->Version](const SUpdateProfile&) {
        Confirm(version);
        End(true);
      },
      [this](const ApiFailure<SUpdateProfile>& failure) { OnRefused(failure, ProfileIn(failure)); });
}

void ProfileSync::GetOrCreateProfile(Callback<bool> onDone) {
  if (!APIManager::Instance().HasLogin()) return onDone(false);
  waiting_.push_back(std::move(onDone));
  if (!syncLock_ && !conflict_) Fetch();  // else the end of that tells as much
}

void ProfileSync::Fetch() {
  BIManager::SendCommonGameEvent(Report::ProfileGetStart);
  Ask(
      CGetProfile{.OldVersion = Storage().RemoteVersionACK()},
      [this](const SGetProfile&) {
        Confirm(Storage().RemoteVersionACK());  // whatever was sent since has not arrived
        RaiseAndReport(ProfileFetchedEvent{}, Report::ProfileGetSucess);
        End(true);
      },
      [this](const ApiFailure<SGetProfile>& failure) {
        BIManager::SendCommonGameEvent(Report::ProfileGetFailure, {ToString(failure.code), failure.message});
        OnRefused(failure, ProfileIn(failure));
      });
}

void ProfileSync::CreateProfile() {
  Confirm(0);
  const CCreateProfile request{.Profile = Outgoing()};
  BIManager::SendCommonGameEvent(Report::ProfileCreateStart);
  Ask(
      request,
      [this, version = request.Profile->Version](const SCreateProfile&) {
        Confirm(version);
        RaiseAndReport(ProfileCreatedEvent{}, Report::ProfileCreateSuccess);
        End(true);
      },
      [this](const ApiError& error) {
        BIManager::SendCommonGameEvent(Report::ProfileCreateFailure, {ToString(error.code), error.message});
        Log::Warning("create profile failed " + error.Text());
        End(false);
      });
}

void ProfileSync::OnRefused(const ApiError& error, const Profile* server) {
  if (error.code == ErrorCode::ProfileNotExistsError) return CreateProfile();
  if (error.code == ErrorCode::ProfileVersionConflictionError && server) return OnServerProfileConfict(*server);
  Log::Warning("the save didn't reach the server: " + error.Text());
  End(false);
}

void ProfileSync::End(bool agreed) {
  for (const auto& onDone : std::exchange(waiting_, {})) Guarded("after the save's exchange", [&] { onDone(agreed); });
}

// --- Conflicts

void ProfileSync::OnServerProfileConfict(const Profile& server) {
  const StorageManager& storage = Storage();
  const bool known = server.Version == storage.RemoteVersionACK() || IsWhatWasSent(server);
  if (server.Force || !known) return OpenConflict(server);
  Confirm(server.Version);
  End(true);
}

void ProfileSync::OpenConflict(const Profile& server) {
  const StorageManager& storage = Storage();
  const ReportParams versions = {server.Version, storage.RemoteVersionACK(), storage.RemoteVersionSYN(),
                                 storage.LocalVersion(), server.Force};
  Log::Info("profile conflict (remote, acknowledged, sent, local, force)" + Listed(versions));
  conflict_ = std::make_shared<const Profile>(server);
  if (!StorageManager::IsSound(server.Json)) {
    KeepBrokenCopy(server);
    ResolveProfileConfict(false);
  } else if (server.Force) {
    ResolveProfileConfict(true);
  } else {
    BIManager::SendCommonGameEvent(Report::ProfileConflict, versions);
    EventManager::Trigger(ProfileConflictEvent{conflict_});
  }
}

void ProfileSync::ResolveProfileConfict(bool useServer) {
  const auto server = std::exchange(conflict_, nullptr);
  if (!server) return;
  StorageManager& storage = Storage();
  const bool replaced = useServer && storage.ReplaceWith(server->Json);
  Confirm(server->Version);
  storage.SetLocalVersion(replaced ? server->Version : std::max(storage.LocalVersion(), server->Version + 1));
  StorageChanges::syncForceRemote = !replaced;
  storage.SaveToLocal();

  if (replaced) {
    const bool nobodys = CommonSave().playerId == 0;
    RaiseAndReport(ProfileReplacedEvent{nobodys}, Report::ProfileReplaced, {nobodys});
  }
  RaiseAndReport(ProfileResolvedEvent{replaced}, Report::ProfileConflictResolved, {replaced});
  End(true);
}

void ProfileSync::ForgetServerCopy() {
  ++era_;
  syncLock_ = false;
  conflict_.reset();
  Confirm(0);
  End(false);
}

void ProfileSync::ClearAll(std::string_view keptPreferences, std::string_view save) {
  APIManager::Instance().Clear();
  Preferences::Shared().DeleteAll(keptPreferences);
  ForgetServerCopy();
  if (save.empty() || !Storage().ReplaceWith(save)) Storage().Clear();
  // Or the next login would bring back what the server has.
  StorageCommon& player = CommonSave();
  player.deviceId = RandomId();
  player.playerId = 0;
  player.email = player.facebookId = std::string();
  player.appleAccountId = std::string();
  Storage().SetLocalVersion(0);
  Storage().SaveToLocal();
  EventManager::Trigger(ProfileReplacedEvent{.clear = true});
}

}  // namespace larkmoor
