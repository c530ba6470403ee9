#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "game/core/Manager.h"
#include "game/sdk/storage/SaveFile.h"
#include "game/sdk/storage/StorageBase.h"

namespace larkmoor {

// Owns the save game. Whoever changes a record is done: within a second the whole tree is on the disk.
//
//   auto& hotel = StorageManager::Instance().GetStorage<StorageHotel>();
class StorageManager : public Manager<StorageManager> {
 public:
  StorageManager();
  ~StorageManager() override;

  void Init();  // reads what was saved; later calls do nothing. Throws if that can't be read now.
  bool Inited() const { return file_ != nullptr; }
  SaveDamage DamageFound() const { return damage_; }
  bool DiskRefuses() const { return file_ && file_->Refused(); }  // it is asked again and again

  // A root of the tree: the same one until the game ends, whatever is read into it.
  template <StorageRecord Root>
  Root& GetStorage() const {
    return *static_cast<Root*>(FindRoot(Root::RecordName_()));
  }

  SaveTree& Tree() const { return *tree_; }  // for who reads all there is

  std::string ToJson() const;
  bool FromJson(std::string_view json);  // fills the tree, which counts as no change; false if the text is none
  void Clear();                          // all to 0, false and empty

  // For a save from elsewhere. Only one that can be read whole is taken, and "save.replaced" then keeps what was here.
  static std::unique_ptr<SaveTree> TreeOf(std::string_view json);  // none unless it has all roots and every value fits
  bool ReplaceWith(std::string_view json);

  // Changes up to now, and up to which of them the server is known, or hoped, to have the save.
  uint64_t LocalVersion() const { return StorageChanges::localVersion; }
  uint64_t RemoteVersionACK() const { return remoteAcknowledged_; }
  uint64_t RemoteVersionSYN() const { return remoteSent_; }
  bool BeganConfirmed() const { return beganConfirmed_; }  // the server had all that was read here
  void SetLocalVersion(uint64_t version);
  void SetRemoteVersionACK(uint64_t version);
  void SetRemoteVersionSYN(uint64_t version);

  void SaveToLocal();         // begins now, without making anyone wait
  bool SaveToLocalAndWait();  // for leaving the game; whether all is on the disk
  // Begins, too. What it returns is for another thread: that waits for the disk, and gives the save of now as JSON.
  std::function<std::string()> SaveForUpload();

  void UpdateStorageCommon();  // what the game knows of the device

  void OnLateUpdate() override;
  void OnDestroy() override;

 private:
  void* FindRoot(std::string_view name) const;
  bool Changed() const;

  std::unique_ptr<SaveTree> tree_;
  std::shared_ptr<SaveFile> file_;
  SaveDamage damage_ = SaveDamage::None;
  bool beganConfirmed_ = false;
  uint64_t remoteAcknowledged_ = 0, remoteSent_ = 0, savedVersion_ = 0;
  double savedAt_ = 0, refreshAt_ = 0, refreshPause_ = 1;
};

}  // namespace larkmoor
