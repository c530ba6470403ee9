#pragma once
#include "game/core/HotelConst.h"
#include "game/core/Manager.h"

namespace larkmoor {

class UIWindow;

// The hotel's hub.
class ClientMgr : public Manager<ClientMgr> {
 public:
  int CurLevelId = HotelConst::MinLevelId;  // the next one to play, where the player is now
  int CurMapId() const { return CommonUtils::GetMapIdByLevelId(CurLevelId); }
  int CurWorldId() const { return CommonUtils::GetWorldIdByLevelId(CurLevelId); }
  int MaxWorldID() const;  // that the player has reached

  Ref<UIWindow> MapBaseController;  // the scene of the current map's levels, shown or hidden; none if there is none

  bool LoginIntoGame = false;   // until the first arrival home after a login
  bool FirstEnterGame = false;  // this player has never been here before
  void BeforeEnterHome();       // after the login

  void OnWake() override;
};

}  // namespace larkmoor
