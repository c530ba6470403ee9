#pragma once
#include "engine/render/Sprite.h"
#include "game/events/battle_pass/BattlePassTables.h"
#include "game/events/frame/ActivityEntityBaseModel.h"
#include "game/flow/ControlCenterModel.h"
#include "game/flow/CutSceneCtrl.h"
#include "game/flow/guides/WorldGuideStep.h"

namespace larkmoor {

class RoomItem;
struct ItemChangeReasonArgs;
struct LevelState;
struct StorageBattlePassActivity;

// For twelve days the hotel's guests bring something pretty, which a won level pays and which buys the places of a room
// that only this season has. Its furniture raises the season's pass. Then there are two more days to fetch prizes. A
// later run finds the room as the player has left it, and begins a new pass: better furniture raises that, and once the
// best is there, presents do so themselves.
class Season : public ScheduledRun {
 public:
  // What tells one season from another, besides its tables.
  struct Kind {
    int passCoin;  // the item
    BattlePassConfigManager::Season tables;
    eSchedule schedule;
    CutSceneCtrl::CutSceneType cover;  // on the way to its room
    HotelWorldGuideStepEnum guide;     // on a first visit
    bool hasHotel = false;             // whose levels are played from there
    // Its share in a running level
    int LevelState::*ordersLeft, LevelState::*collected;
    engine::SpritePtr LevelState::*picture;
  };
  static std::vector<Season*> All();

  bool Init() override;
  void InitFromServerData(const ResActivity& record) override;
  bool CheckCondition() const override;
  void OnActivityStateUpdate(State before) override;
  bool IsActivityOpened() const override;     // and its room is on this device
  bool IsInNoticeReward() const;              // the two days after it, likewise
  StorageBattlePassActivity& Record() const;  // of this run
  BattlePassConfigManager& tables() const { return BattlePassConfigManager::Of(kind_.tables); }

  int CurrencyId() const { return tables().activity().currencyTypeId; }
  int PassCoin() const { return kind_.passCoin; }
  int Balance() const;
  bool CanPayNext() const;  // what its room has to offer next
  int DiamondsFor(int amount) const;
  bool BuyCurrency(int amount);  // for diamonds; false if the player has too few
  bool BuyMissing(int amount);   // the same, and all that the last diamond buys
  std::string Title() const;     // a key
  engine::SpritePtr CurrencySprite() const;
  engine::SpritePtr Art(std::string_view name) const;  // both seasons have pictures of the same names

  // --- Its room
  int RoomId() const { return tables().activity().decoRoomId; }
  bool IsInRoom() const;
  bool IsRoomOpen() const;                                     // also in the days in which prizes are still fetched
  bool EnterRoom(Callback<> then = {}, bool covered = false);  // false if it can't be entered now
  bool Visit(bool toPass = false);  // the same, by the player's own tap; a newcomer is shown around first
  bool HasHotel() const { return kind_.hasHotel; }
  void EnterHotel() const;
  bool IsFurnished() const;                            // each of its places
  const char* WayToRise(const char* furniture) const;  // a key: the given one, until the room is furnished
  bool HasShower() const;                              // of petals, which a golden prize brings for good
  void TryDownloadRoomRes();

  // --- In the hotel's levels
  void BeginLevel(LevelState& level) const;
  void EndLevel(const LevelState& level, bool won) const;
  int AtStake(const LevelState& level, int levelId) const;  // what is lost with one that is given up

  bool TryOpenLoginUI();  // invites once a day while there is something to do, and says when a pass is over

 protected:
  explicit Season(const Kind& kind) : kind_(kind) {}
  ~Season() = default;

 private:
  void AddPresents(int count, const ItemChangeReasonArgs& reason) const;
  int GetLevelEggCnt(int levelId) const;
  int PresentsPerGuest() const;  // more in the season's own hotel
  int NextPrice() const;         // of the cheapest place, or else of furniture for the pass; 0 if nothing is left
  std::vector<const RoomItem*> FurnitureForPass() const;  // that is still to be had, and raises it
  int ShowProgress(SceneObject& slot, bool afterLevel, int levelId) const;
  bool HasLevelsLeft() const;  // on its pass
  bool IsWorthAVisit() const;

  const Kind& kind_;
  bool roomReady_ = false;
};

}  // namespace larkmoor
