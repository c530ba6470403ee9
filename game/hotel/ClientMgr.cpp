#include "game/hotel/ClientMgr.h"

#include <algorithm>

#include "game/app/SceneFsm.h"
#include "game/hotel/BalanceRules.h"
#include "game/hotel/HotelMapModel.h"
#include "game/sdk/storage/StorageHotel.h"

namespace larkmoor {

void ClientMgr::OnWake() { CurLevelId = std::max<int>(HotelConst::MinLevelId, HotelSave().maxLevel); }

int ClientMgr::MaxWorldID() const {
  return CommonUtils::GetWorldIdByLevelId(HotelMapModel::Instance().GetLatestLevelId());
}

void ClientMgr::BeforeEnterHome() {
  LoginIntoGame = true;
  SceneFsm::Instance().GoOnTo(SceneType::Loading, {SceneType::Home});
}

}  // namespace larkmoor
