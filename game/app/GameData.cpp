#include "game/app/GameData.h"

#include <string_view>

#include "engine/core/Log.h"
#include "game/ads/AdLogicManager.h"
#include "game/ads/DailyRVModel.h"
#include "game/app/HomeChecks.h"
#include "game/config/AdConfigManager.h"
#include "game/config/Configs.h"
#include "game/config/remote/ConfigHubManager.h"
#include "game/config/remote/PiggyBankConfigManager.h"
#include "game/config/remote/UserGroupModel.h"
#include "game/events/daily/OnlineRewardsModel.h"
#include "game/events/frame/ActivityModel.h"
#include "game/flow/ControlCenterModel.h"
#include "game/flow/LoadingStep.h"
#include "game/flow/SceneFsm.h"
#include "game/home/decorating/HotelAudioModel.h"
#include "game/home/rooms/RoomManager.h"
#include "game/hotel/reputation/HotelReputationModel.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/OrderRules.h"
#include "game/sdk/analytics/BIDataCollectManager.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/assets/HotPatchManager.h"
#include "game/shop/offers/HotelSpecialOfferModel.h"
#include "game/shop/offers/SpecialPackModel.h"
#include "game/shop/store/StoreModel.h"
#include "game/shop/store/windows/ShopControllerNew.h"
#include "game/ui/UIRoot.h"
#include "game/wallet/ItemFragmentSubSystem.h"

namespace larkmoor {
namespace {

using enum LoadingStep::When;

void InitConfigHub() {
  AdConfigManager::Instance().Init();
  PiggyBankConfigManager::Instance().Init();
  ConfigHubManager::Instance().Init();
}

// Those of the features that come and go.
template <LoadingStep::When when>
void RunRegistered() {
  for (const LoadingStep& step : Registered<LoadingStep>()) {
    if (step.when == when) Guarded(step.name, step.run);
  }
}

// In this order: later ones may use what earlier ones have prepared. One that fails stops no other.
constexpr LoadingStep Steps[] = {
    {"pictures", [] { UIRoot::Instance().KeepPictures(); }},  // first: they are read while the others run
    {"patches", [] { HotPatchManager::Init(); }},
    {"tables", InitConfigs},
    {"play time", [] { BIDataCollectManager::Instance().SaveTotalLife(); }},
    {"tables", ReloadConfigs},
    {"the report of loading", [] { LarkmoorBiManager::SendGameEvent(GameEventLoading); }},
    {"the user group", [] { UserGroupModel::Instance().Init(); }},
    {"the config hub", InitConfigHub},
    {"the control center", ControlCenterModel::Init},
    {"merge board", [] { MergeManager::Instance().Refresh(); }, EveryPass},
    {"rooms", [] { RoomManager::Instance().Init(); }, EveryPass},
    {"orders", OrderRules::CatchUp, EveryPass},
    {"reputation", [] { HotelReputationModel::Instance().Init(); }},
    {"fragments", [] { ItemFragmentSubSystem::Instance().ReLoadConfig(); }},
    {"the sounds of decorating", [] { HotelAudioModel::Instance(); }},
    {"purchases", [] { StoreModel::Instance().InitIAP(); }},
    {"special packs", [] { SpecialPackModel::Instance().Init(); }, EveryPass},
    {"the hotel's offers", [] { HotelSpecialOfferModel::Instance().Init(); }, EveryPass},
    {"the shop's templates", ShopControllerNew::InitPool},
    {"sales", [] { StoreModel::Instance().RequestActivityInfosFromServer(); }, EveryPass},
    {"adverts", [] { AdLogicManager::Instance().Init(); }},
    {"the day's videos", [] { DailyRVModel::Instance(); }},
    {"parcels", [] { OnlineRewardsModel::Instance().UpdateTime(); }, EveryPass},
    {"events and friends, once", RunRegistered<Once>},
    {"live events", [] { Activity::Model::Instance().Init(); }},
    {"their schedule", [] { Activity::Model::Instance().RequestActivityInfosFromServer(); }, EveryPass},
    {"events and friends", RunRegistered<EveryPass>, EveryPass},
    {"the home's checks", InitHomeChecks},
};

}  // namespace

void InitGameData() {
  const bool first = !std::exchange(SceneFsm::Instance().ClientInited, true);
  for (const auto& [name, run, when] : Steps) {
    if (first || when == EveryPass) Guarded(name, run);
  }
}

}  // namespace larkmoor
