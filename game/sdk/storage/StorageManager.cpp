#include "game/sdk/storage/StorageManager.h"

#include "engine/core/Log.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/types/Json.h"
#include "engine/types/Snapshot.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/core/DeviceHelper.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/plugins/AdjustPlugin.h"
#include "game/sdk/plugins/SDK.h"
#include "game/sdk/storage/Plays.h"
#include "game/sdk/storage/RijndaelManager.h"
#include "game/sdk/storage/SaveTree.h"

namespace larkmoor {
namespace {

constexpr double LocalInterval = 0.5;  // between writes; together with the writing itself less than a second
constexpr double LongestRefreshPause = 64;

}  // namespace

StorageManager::StorageManager() = default;
StorageManager::~StorageManager() = default;

void StorageManager::Init() {
  if (Inited()) return;
  tree_ = std::make_unique<SaveTree>();
  RijndaelManager::Instance();  // fails without a key that can be used, also where there is nothing to read yet
  auto file = std::make_shared<SaveFile>(Device::DataFolder() / "save");
  SaveVersions versions;
  damage_ = file->Read(*tree_, versions);
  file_ = std::move(file);  // not before: what couldn't be read must never be written over
  remoteAcknowledged_ = versions.remoteAcknowledged;
  remoteSent_ = versions.remoteSent;
  savedVersion_ = StorageChanges::localVersion = versions.local;
  beganConfirmed_ = versions.local <= versions.remoteAcknowledged;
  StorageChanges::syncForce = StorageChanges::syncForceRemote = false;
  refreshAt_ = GameClock().RealTime() + refreshPause_;
}

void* StorageManager::FindRoot(std::string_view name) const {
  const Field* root = TypeOf<SaveTree>().FindField(name);
  if (!root || !tree_) throw std::out_of_range("the save game holds no " + std::string(name));
  return root->In(tree_.get());
}

std::string StorageManager::ToJson() const { return tree_ ? engine::ToJson(*tree_, {.skipZeros = true}) : "{}"; }

bool StorageManager::FromJson(std::string_view json) {
  const JsonResult result = ReadSave(*tree_, json);
  if (!result) Log::Warning("not all of the save game could be read: " + result.problem);
  return result.parsed;
}

void StorageManager::Clear() { tree_->Clear(); }

std::unique_ptr<SaveTree> StorageManager::TreeOf(std::string_view json) {
  const Json save = Json::Parse(json);
  const auto isThere = [&](const Field& root) { return save[root.name].IsObject(); };
  auto tree = std::make_unique<SaveTree>();
  if (!std::ranges::all_of(TypeOf<SaveTree>().fields, isThere) || !ReadSave(*tree, json)) return {};
  return tree;
}

bool StorageManager::ReplaceWith(std::string_view json) {
  const auto other = TreeOf(json);
  if (!other) return false;
  Plays::Add(tree_->StorageCommon);  // whoever brings it back is asked
  SaveFile backup(Device::DataFolder() / "save.replaced");
  backup.Write(*tree_, {LocalVersion(), remoteAcknowledged_, remoteSent_});
  if (!backup.Wait()) Log::Warning("the save that is replaced couldn't be kept");

  std::string snapshot;
  TakeSnapshot(*other, snapshot);
  tree_->Clear();
  ApplySnapshot(*tree_, snapshot);
  return true;
}

void StorageManager::SetLocalVersion(uint64_t version) {
  StorageChanges::localVersion = version;
  StorageChanges::syncForce = true;
}
void StorageManager::SetRemoteVersionACK(uint64_t version) {
  remoteAcknowledged_ = version;
  StorageChanges::syncForce = true;
}
void StorageManager::SetRemoteVersionSYN(uint64_t version) {
  remoteSent_ = version;
  StorageChanges::syncForce = true;
}

void StorageManager::SaveToLocal() {
  Plays::Note(*tree_);
  file_->Write(*tree_, {LocalVersion(), remoteAcknowledged_, remoteSent_});
  savedVersion_ = LocalVersion();
  savedAt_ = GameClock().RealTime();
  StorageChanges::syncForce = false;
}

bool StorageManager::SaveToLocalAndWait() {
  if (Changed()) SaveToLocal();
  return file_->Wait();
}

std::function<std::string()> StorageManager::SaveForUpload() {
  SaveToLocal();
  return [file = file_, json = file_->LatestJson()] {
    file->Wait();  // if the disk refuses, the server's copy is worth all the more
    return json();
  };
}

bool StorageManager::Changed() const { return StorageChanges::syncForce || LocalVersion() != savedVersion_; }

void StorageManager::OnLateUpdate() {
  if (!Inited()) return;
  const double now = GameClock().RealTime();
  if (StorageChanges::syncForce || (Changed() && now >= savedAt_ + LocalInterval)) SaveToLocal();
  if (now < refreshAt_) return;
  refreshPause_ = std::min(refreshPause_ * 2, LongestRefreshPause);
  refreshAt_ = now + refreshPause_;
  UpdateStorageCommon();
}

void StorageManager::OnDestroy() {
  if (Inited()) SaveToLocalAndWait();
}

void StorageManager::UpdateStorageCommon() {
  if (!Inited()) return;
  StorageCommon& common = tree_->StorageCommon;
  common.platform = int(DeviceHelper::GetPlatform());
  if (const auto& attribution = SDK::GetInstance().adjustPlugin) attribution->ShareWith(common);
  if (common.deviceType->empty()) common.deviceType = DeviceHelper::GetDeviceType();
  if (common.deviceModel->empty()) common.deviceModel = DeviceHelper::GetDeviceModel();
  if (common.deviceMemory->empty()) common.deviceMemory = std::to_string(DeviceHelper::GetTotalMemory());

  const std::string before = common.naviveVersion, now = std::to_string(Device::VersionCode());
  common.naviveVersion = now;
  if (before.empty() || before == now) return;
  EventManager::Trigger(NativeVersionChanged{before, now});
  BIManager::SendCommonGameEvent(CommonGameEventType::NativeVersionChanged, {before, now});
}

}  // namespace larkmoor
