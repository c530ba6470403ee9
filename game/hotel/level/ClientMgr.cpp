#include "game/hotel/level/ClientMgr.h"

#include <algorithm>

#include "game/flow/SceneFsm.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/wallet/WalletHooks.h"

namespace larkmoor {

void ClientMgr::OnWake() { CurLevelId = std::max<int>(HotelConst::MinLevelId, HotelSave().maxLevel); }

int ClientMgr::MaxWorldID() const {
  return CommonUtils::GetWorldIdByLevelId(HotelMapModel::Instance().GetLatestLevelId());
}

void ClientMgr::BeforeEnterHome() {
  LoginIntoGame = true;
  SceneFsm::Instance().GoOnTo(SceneType::Loading, {SceneType::Home});
}

FILL_HOOK(WalletHooks::CurrentWorld, [] { return ClientMgr::Instance().CurWorldId(); });
FILL_HOOK(WalletHooks::LatestWorld, [] { return ClientMgr::Instance().MaxWorldID(); });

}  // namespace larkmoor
