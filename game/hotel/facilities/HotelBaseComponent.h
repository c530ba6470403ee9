#pragma once
#include "game/config/MapTables.h"
#include "game/core/Manager.h"
#include "game/hotel/actors/StaffTypes.h"
#include "game/hotel/facilities/FacilityArt.h"
#include "game/hotel/facilities/FacilityMarkers.h"
#include "game/hotel/facilities/HotelComponentData.h"

namespace larkmoor {

class AudioManager;
class Employee;
class Guest;
class HotelLevelCollection;
class HotelMapBaseController;

// As the column Type of a facility's row counts them.
enum class eHotelComponentType {
  Tool,
  Room,
  Reception,
  GuestService,
  RestZone,
  Fountain,
  Stage,
  Slot,
  Musician,
  Lover,
  HotSpring,
  VendingMachine,
  SupplyMachine
};

// Whatever can be tapped in a hotel. A tap sends one of the staff, who asks CanWork on arrival and then does the work:
// it uses up its material, takes its time, and ends in WorkDone. What it makes waits in stock until it is picked.
//
// Each Reset takes over the upgrades that have been delivered. The look follows when the scene shows them: see change.
class HotelBaseComponent : public Component {
 public:
  void SetLayers(Ref<SceneObject> back, Ref<SceneObject> ui);
  void Init(const ResponseAreaConfig& area, const ToolsAreaConfig& tool);
  virtual void OnMapComponentsInited() {}  // all others exist now
  virtual void Reset();                    // as before a level
  virtual void Tick(float dt);
  void Pause();
  void Resume();

  // --- What the tables say
  eHotelComponentType CType() const { return eHotelComponentType(data_.toolCfg->Type); }
  int ID() const { return data_.toolCfg->Id; }  // shared by all of its sort
  int ToolId() const { return ID(); }
  int AreaId() const { return data_.areaCfg->Id; }  // its own
  int PointNodeID() const { return data_.areaCfg->PathNode; }
  int Level() const { return data_.upgradeCfg->Level; }
  int Patience() const { return data_.upgradeCfg->Patience; }  // seconds that guests wait longer here
  float TimeLast() const { return data_.upgradeCfg->TimeLast; }
  int Slots() const { return data_.upgradeCfg->Slots; }  // for stock; without any it never runs out
  bool IsAutoWork() const { return data_.toolCfg->AutoWork; }
  bool IsUnlock() const { return data_.isUnlock; }
  ServiceTriggerType VendingTriggerType() const { return ServiceTriggerType(data_.toolCfg->VendingTriggerType); }
  const std::vector<HotelItemData>& Output() const { return data_.output; }
  const std::vector<HotelItemData>& ItemNeed() const { return data_.itemNeed; }
  bool Makes(int itemId) const;
  bool HandsOut() const;                           // what it makes is for the waiter to carry
  Ref<HotelBaseComponent> MaterialSource() const;  // whose stock it uses; none if its material is brought
  virtual EmployeeType WorkerType() const;

  // --- Work
  virtual bool OnBtnClick();  // false while locked
  virtual bool TakesTap(Employee& worker);
  eCanWorkReason CanWork(Employee* worker);                // none: by itself
  HotelItemData CurNeedItem;                               // what was missing, when it last said NotEnoughMaterial
  HotelServiceData CurNeedTool;                            // ... or InviteMusician
  virtual void HintRemedy();                               // points at where that is to be had
  virtual bool IsServedFromAfar() const { return false; }  // staff stop a step before its point, where a guest stands
  bool DoWork(Employee* worker);
  bool IsWorking() const { return working_; }
  void StopWork();
  virtual bool CanFinishNow() const { return false; }  // by the booster
  virtual void FinishNow() { worked_ = duration_; }    // in the next tick

  int Count() const { return KeepsStock() ? count_ : 1; }
  HotelItemData Pick();
  virtual bool IsNeedSupply() const { return false; }
  virtual void ReceivedSupply() {}

  // --- Looks
  FacilityMarkers Markers;
  Ref<SceneObject> UILayer;  // that they hang on
  void ShowRest() { Markers.SetRest(true); }
  void HideRest() { Markers.SetRest(false); }
  void PlayHint() { Markers.PlayHint(); }
  void ChangeWorkTimer(bool isHighClass) { Markers.ChangeWorkTimer(isHighClass); }
  bool WaitsToShowUnlock() const { return IsUnlock() && !art_.ShownUnlocked(); }
  bool WaitsToShowUpgrade() const { return IsUnlock() && art_.ShownLevel() != data_.artLevel; }
  void ShowUpgradeAnim();  // springs into the look that it has earned

  void OnDestroy() override { StopSound(); }

 protected:
  // --- For the kinds to fill in
  virtual eCanWorkReason CheckCanWork(Employee* worker) { return CheckMaterial(worker); }
  virtual float TimeCost() const { return data_.upgradeCfg->TimeCost; }  // asked just before WorkStart
  virtual float TimeAdjust(const DynamicDifficultyConfig& easing) const { return easing.TimeCostAdjust; }
  virtual void WorkStart(Employee* worker) { CostMaterial(worker); }
  virtual void PlayEmployeeWork(Employee& worker);
  virtual void OnWorkProgressChange(float /*progress*/) {}
  virtual void ShowWorking(bool working) { art_.Play(working ? "work" : "finish"); }
  virtual void WorkDone() {}
  virtual void OnInitData() {}                      // another drawing is shown
  virtual bool IsIncluded() const { return true; }  // in what the upgrades have opened

  // --- ... and to use
  eCanWorkReason CheckMaterial(Employee* worker);
  eCanWorkReason CheckCarries(const Employee* worker, const HotelItemData& item);
  void CostMaterial(Employee* worker);
  static void HandOver(Employee& worker, Guest& guest);  // what the guest has ordered
  void SetCount(int count);
  const HotelComponentData& Data() const { return data_; }
  FacilityArt& Art() { return art_; }
  static HotelMapBaseController& Scene();
  static HotelLevelCollection& LevelCollection();

 private:
  bool KeepsStock() const;
  void ReadUpgrades();
  void change();
  void Complete();
  void StartSound();
  void StopSound();

  HotelComponentData data_;
  FacilityArt art_;
  bool working_ = false, paused_ = false, manned_ = false;
  float worked_ = 0, duration_ = 0;
  int count_ = 0;
  size_t material_ = 0;  // which of its needs was used last
  int sound_ = -1;
  Ref<AudioManager> playedBy_;  // which may go first when the game ends
};

}  // namespace larkmoor
