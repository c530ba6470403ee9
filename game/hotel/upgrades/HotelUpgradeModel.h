#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "game/core/Manager.h"
#include "game/hotel/upgrades/HotelUpgradeItem.h"

namespace larkmoor {

struct StorageMap;

// How far the facilities of the present map have been upgraded. An upgrade is paid, and delivered after a while, also
// when the game was closed meanwhile, but never during a level. A facility is locked until enough of the home is
// decorated and a level has been won since.
//
// Ids are those of facilities, or of the things that they make: these have the level of their maker.
class HotelUpgradeModel : public Component {
 public:
  using Rows = std::vector<const HotelUpgradeConfig*>;  // by level
  void Init(int mapId);

  // --- Facilities
  std::optional<HotelUpgradeItem> GetUpgradeItemByID(int id) const;  // none while locked
  bool IsUnlock(int id) const { return GetUpgradeItemByID(id).has_value(); }
  bool IsMaxLevel(int id) const;
  int LevelOf(int id) const;  // 0 while locked
  std::vector<HotelUpgradeItem> GetAllUpgrading() const;

  // --- Rows; none if there are none
  const std::map<int, Rows>& Cfgs() const { return rows_; }
  const Rows* GetUpgradeLstByID(int id) const;
  const HotelUpgradeConfig* GetConfig(int id, int level) const;
  const HotelUpgradeConfig* GetConfigByID(int id) const { return GetConfig(id, LevelOf(id)); }
  const HotelUpgradeConfig* GetNextConfigByID(int id) const;  // the last one has itself as the next
  const HotelUpgradeConfig* GetMaxConfig(int id) const;

  // --- Things and services
  int GetItemLevelByID(int itemId) const;
  std::vector<int> GetItemPrice(int itemId) const;  // by patience, with that of its ingredient
  int GetLoveValue(int itemId) const { return GetLoveValue(itemId, GetItemLevelByID(itemId)); }
  int GetLoveValue(int id, int level) const;
  float GetTimeCost(int itemId) const;
  std::string GetCombineImage(int itemId) const;  // of one that looks like its ingredient, too

  // --- Upgrading. False if nothing has happened.
  bool StartUpgrade(int id);       // pays
  bool SpeedUp(int id);            // delivers now; whoever charges for it asks IsUpgrading first
  bool AfterWatchVideo(int id);    // shortens the delivery
  int SpeedUpPrice(int id) const;  // diamonds; 0 unless a delivery is on its way
  bool BuySpeedUp(int id);

  // --- Telling the player of deliveries
  std::vector<int> LstUpgradeOK;  // delivered, and not yet shown
  bool CanShowArrive = false;     // their window may open by itself
  bool CheckAndOpen();
  void OpenUI();

  // --- What to upgrade next
  int GetRecommendID() const;  // -1: nothing
  void CheckUpgradeRecommendUpgradeID();
  bool NeedRecommend = false;  // a level has been won, and it can be paid

 private:
  Ref<StorageMap> Saved() const;
  void Tick();
  bool MayAnnounce() const;
  std::vector<int> UnlockWhatIsDue();
  void OnLevelPass();
  void UpdateRecommendation();

  int mapId_ = 0;
  double busyAt_ = 0;  // when there was last nothing to announce, or no room for it
  std::map<int, Rows> rows_;
  Rows recommendable_;  // the most urgent first
  const HotelUpgradeConfig* recommended_ = nullptr;
};

}  // namespace larkmoor
