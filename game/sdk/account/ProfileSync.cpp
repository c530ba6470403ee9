#include "game/sdk/account/ProfileSync.h"

#include <future>
#include <set>

#include "engine/platform/AtomicFile.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/RandomId.h"
#include "engine/types/Json.h"
#include "game/core/Format.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/account/RaiseAndReport.h"
#include "game/sdk/core/DeviceHelper.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/protocol/Profile.h"
#include "game/sdk/protocol/Proofs.h"
#include "game/sdk/storage/Calendar.h"
#include "game/sdk/storage/Plays.h"
#include "game/sdk/storage/RijndaelManager.h"
#include "game/sdk/storage/SaveTree.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageManager.h"

namespace larkmoor {
namespace {

using Report = CommonGameEventType;

StorageManager& Storage() { return StorageManager::Instance(); }

void Confirm(uint64_t version) {
  Storage().SetRemoteVersionACK(version);
  Storage().SetRemoteVersionSYN(version);
}

// The save here goes up next, in place of the server's copy.
void GoOnFrom(uint64_t version) {
  Confirm(version);
  Storage().SetLocalVersion(std::max(Storage().LocalVersion(), version + 1));
  StorageChanges::syncForceRemote = true;
}

bool OutcomeUnknown() { return Storage().RemoteVersionSYN() > Storage().RemoteVersionACK(); }

enum class Stays { Here, There, Ask };

// See the table in docs/server.md. A broken copy is refused when it is about to be taken.
Stays WhichStays(const Profile& server, bool untouched) {
  const auto tree = StorageManager::TreeOf(server.Json);
  if (server.Force || !tree) return Stays::There;
  const StorageCommon &here = CommonSave(), &there = tree->StorageCommon;
  const uint64_t sent = Storage().RemoteVersionSYN();
  const uint64_t common = server.Version == sent ? sent : Storage().RemoteVersionACK();
  // An older version notes no plays, but its version tells as much if nobody plays elsewhere.
  const bool alone = !AccountManager::Instance().MayPlayElsewhere();
  if (alone && there.lastPlays.Empty() && server.Version == common) return Stays::Here;

  const bool playedHere = Plays::HasMore(here, there, Storage().RemoteVersionACK());
  const bool playedThere = Plays::HasMore(there, here, common);
  if (playedHere && playedThere) return Stays::Ask;
  if (playedHere || playedThere) return playedHere ? Stays::Here : Stays::There;

  // A look may have brought gifts. They come along if that loses nothing: neither what was fetched here, nor what a
  // wrong date has ended there.
  const bool safe = untouched && Plays::Includes(there, here) && Calendar::NeverWasWrong(there, here);
  return safe || common == 0 ? Stays::There : Stays::Here;
}

// It is about to be written over, and somebody may still want to mend it.
void KeepBrokenCopy(const Profile& server) {
  const auto file = Device::DataFolder() / "server-copy.broken";
  const bool kept = !AtomicFile::Write(file, RijndaelManager::Instance().EncryptStringToBytes(server.Json));
  Log::Warning(Format("the server's copy ({0} bytes) is no sound save; the one here stays{1}", server.Json.size(),
                      kept ? ", and " + file.string() + " keeps the other" : ""));
}

// What money has bought goes along into the save that is kept: all since the last purchase that both know. The store
// then grants what is owed.
void CarryPurchasesFrom(const std::string& otherSave) {
  const Json other = Json::Parse(otherSave)["StorageHotel"];
  StorageHotel& kept = HotelSave();
  std::set<std::string> shared, since;
  for (const Json& transaction : other["grantedPurchases"].Items()) {
    since.insert(transaction.AsString());
    if (kept.grantedPurchases.Has(transaction.AsString())) shared.merge(since);
  }
  for (const auto& [transaction, order] : other["purchaseOrders"].Members()) {
    if (!shared.contains(transaction) && !kept.grantedPurchases.Has(transaction))
      kept.purchaseOrders.Set(transaction, order.AsString());
  }
}

template <class Reply>
const Profile* ProfileIn(const ApiFailure<Reply>& failure) {
  return failure.reply && failure.reply->Profile ? &*failure.reply->Profile : nullptr;
}

// A simulated clock stands still meanwhile, so that it takes one frame on any machine.
Routine OnAnotherThread(std::function<void()> work) {
  std::future<void> done = std::async(std::launch::async, std::move(work));
  if (GameClock().Simulated()) done.wait();
  co_await Until{[&done] { return done.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }};
  done.get();
}

}  // namespace

void ProfileSync::OnLateUpdate() {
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
Routine ProfileSync::PrepareUpload(void (ProfileSync::*send)(const Profile&)) {
  syncLock_ = true;
  const int era = era_;
  Profile profile{.Version = Storage().LocalVersion()};
  Storage().SetRemoteVersionSYN(profile.Version);
  Plays::NoteUpload(CommonSave());
  co_await OnAnotherThread([&, json = Storage().SaveForUpload()] { profile.Json = WithoutDeviceId(json()); });

  // A login that has begun meanwhile may be another player's.
  co_await Until{[] { return APIManager::Instance().loginStatus() != LoginStatus::LOGIN_LOCKING; }};
  if (era == era_) (this->*send)(profile);
}

void ProfileSync::UploadProfile() {
  const APIManager& api = APIManager::Instance();
  if (syncLock_ || conflict_ || uploads_.Resting() || !api.HasLogin() || !api.HasNetwork()) return;
  remoteTickTime_ = 0;
  StorageChanges::syncForceRemote = false;
  if (OutcomeUnknown()) {
    return GetOrCreateProfile([this](bool agreed) {
      if (agreed) StorageChanges::syncForceRemote = true;
      if (!agreed) uploads_.Failed();
    });
  }
  Start(PrepareUpload(&ProfileSync::SendUpdate));
}

bool ProfileSync::IsSendingTheLast() {
  const bool missing = Storage().LocalVersion() > Storage().RemoteVersionACK();
  if (!missing || !AccountManager::Instance().MayPlayElsewhere()) return false;
  UploadProfile();
  return syncLock_;
}

void ProfileSync::SendUpdate(const Profile& profile) {
  Log::Info(Format("start upload profile : {0} bytes", profile.Json.size()));
  Ask(
      CUpdateProfile{.Profile = profile, .OldVersion = Storage().RemoteVersionACK()},
      [this, version = profile.Version](const SUpdateProfile& reply) {
        uploads_.Succeeded();
        // A server may give it a higher one. What has changed since then counts on from there.
        const uint64_t given = std::max(version, reply.Profile ? reply.Profile->Version : 0);
        Storage().SetLocalVersion(Storage().LocalVersion() + given - version);
        Confirm(given);
        End(true);
      },
      [this](const ApiFailure<SUpdateProfile>& failure) {
        if (!ProfileIn(failure)) uploads_.Failed();
        OnRefused(failure, ProfileIn(failure));
      });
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
  Start(PrepareUpload(&ProfileSync::SendCreation));
}

void ProfileSync::SendCreation(const Profile& profile) {
  BIManager::SendCommonGameEvent(Report::ProfileCreateStart);
  Ask(
      CCreateProfile{.Profile = profile},
      [this, version = profile.Version](const SCreateProfile&) {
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
  Storage().SaveToLocal();  // which notes what was played
  const Stays stays = WhichStays(server, !hotelIsOpen_ && Storage().BeganConfirmed());
  if (stays != Stays::Here) return OpenConflict(server, stays == Stays::Ask);
  GoOnFrom(server.Version);
  End(true);
}

void ProfileSync::OpenConflict(const Profile& server, bool ask) {
  const StorageManager& storage = Storage();
  const ReportParams versions = {server.Version, storage.RemoteVersionACK(), storage.RemoteVersionSYN(),
                                 storage.LocalVersion(), server.Force};
  Log::Info("profile conflict (remote, acknowledged, sent, local, force)" + Listed(versions));
  conflict_ = std::make_shared<const Profile>(server);
  if (!ask) return ResolveProfileConfict(true);
  BIManager::SendCommonGameEvent(Report::ProfileConflict, versions);
  EventManager::Trigger(ProfileConflictEvent{conflict_});
}

void ProfileSync::ResolveProfileConfict(bool useServer) {
  const auto server = std::exchange(conflict_, nullptr);
  if (!server) return;
  StorageManager& storage = Storage();
  const std::string device = DeviceHelper::GetDeviceId();  // stays what it is
  const std::string here = storage.ToJson();
  const bool replaced = useServer && storage.ReplaceWith(server->Json);
  if (replaced && CommonSave().deviceId->empty()) CommonSave().deviceId = device;
  CarryPurchasesFrom(replaced ? here : server->Json);
  if (replaced) {
    Confirm(server->Version);
    storage.SetLocalVersion(server->Version);
  } else {
    const auto there = StorageManager::TreeOf(server->Json);
    there ? Plays::Outdo(CommonSave(), there->StorageCommon) : KeepBrokenCopy(*server);
    GoOnFrom(server->Version);
  }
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
