#pragma once
#include <cstdint>
#include <utility>

#include "game/core/HotelConst.h"
#include "game/core/Manager.h"

namespace larkmoor {

class HotelCableCar;
class HotelElevator;
class HotelLevelCollection;
class HotelMapBaseController;
class HotelMapTimeRewardModel;
class HotelTaxi;
class HotelUpgradeModel;
class Musician;
class RavadIvodUIController;
class Receptionist;
class Waiter;
enum class ActivityMapType;
struct HotelWorldMapConfig;
struct StorageKeepWin;

// The hotel's hub: where the player is, the scene of that map with all that belongs to it, and the ways into a level
// and out of it.
class ClientMgr : public Manager<ClientMgr> {
 public:
  // --- Where the player is
  int CurLevelId = HotelConst::MinLevelId;  // the next one to play
  int CurLevel() const { return CommonUtils::GetLevelIndex(CurLevelId); }
  int CurMapId() const { return CommonUtils::GetMapIdByLevelId(CurLevelId); }
  int CurWorldId() const { return CommonUtils::GetWorldIdByLevelId(CurLevelId); }
  const HotelWorldMapConfig& CurMap() const;  // an empty row if it has none
  bool IsInActivityMap() const;
  ActivityMapType CurActivityMapType() const;
  int MaxWorldID() const;  // that the player has reached
  int MaxLevel() const;
  int LastFightLevelId() const;  // the one begun last

  // --- The map's scene, shown or hidden, and what it has made. All are none until a map has been entered.
  Ref<HotelMapBaseController> MapBaseController;
  Ref<HotelLevelCollection> LevelCollection;
  Ref<larkmoor::RavadIvodUIController> RavadIvodUIController;  // while a level is played
  Ref<larkmoor::Waiter> Waiter;
  Ref<larkmoor::Receptionist> Receptionist;
  Ref<larkmoor::Musician> Musician;
  Ref<HotelTaxi> hotelTaxi;
  Ref<HotelCableCar> hotelCableCar;
  Ref<HotelElevator> hotelElevator;
  Ref<HotelUpgradeModel> UpgradeModel;
  Ref<HotelMapTimeRewardModel> MapTimeRewardModel;

  void EnterMap(int mapId);  // goes there, to the level that is next there, and prepares its scene, hidden
  bool PrepareMap();         // builds the scene of CurMapId unless it stands; false if there can't be one
  void DisposeModel();

  // --- Levels
  int CalMoney() const;  // what the running level pays if it is won
  void PassLevel();      // pays that and goes on to the next one; only once for each
  void ClearLevel();     // for another try
  void QuitLevel();      // and home

  bool IsInTheGame = false;                           // a level or the board is being played
  bool IsStartPlay = false;                           // from the tap that leads there until the player is back home
  bool IsBuyingChance = false, IsBuyingItem = false;  // the level waits for such a window
  bool IsDynamicDifficultyEnabled = false;            // levels that were lost become easier
  bool IsLevelOrderAccelerate = false;                // guests hurry when the player has nothing to do

  // --- What the home has yet to show of them
  bool AnyUpgradeToDisplay = false;
  bool IsLastLevelSuccess() { return std::exchange(lastLevelSuccess_, false); }  // says yes once
  void SetLastLevelSuccess(bool won) { lastLevelSuccess_ = won; }
  bool ShouldShowLevelReward() const;
  void SetShouldShowLevelReward(bool show);

  // --- A run of levels that must all be won, see HotelKeepWinModel
  bool InKeepWinActivity = false;
  Ref<StorageKeepWin> CurKeepWinStorage;

  // --- The home
  int64_t EnterGameTimeStamp = 0;  // seconds
  bool LoginIntoGame = false;      // until the first arrival home after a login
  bool FirstEnterGame = false;     // this player has never been here before
  bool IsFirstLogin = false, IsMainUIReady = false;
  void BeforeEnterHome();  // after the login

  void OnWake() override;
  void OnPause(bool paused) override;

 private:
  int builtMapId_ = 0;
  bool lastLevelSuccess_ = false;
};

}  // namespace larkmoor
