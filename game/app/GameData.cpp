#include "game/app/GameData.h"

#include <string_view>

#include "engine/core/Log.h"
#include "game/ads/AdLogicManager.h"
#include "game/app/HomeChecks.h"
#include "game/config/AdConfigManager.h"
#include "game/config/Configs.h"
#include "game/config/remote/ConfigHubManager.h"
#include "game/config/remote/PiggyBankConfigManager.h"
#include "game/config/remote/UserGroupModel.h"
#include "game/events/battle_pass/BattlePassActivityModel.h"
#include "game/events/daily/OnlineRewardsModel.h"
#include "game/events/frame/ActivityModel.h"
#include "game/events/seasons/EasterActivitModel.h"
#include "game/events/seasons/SakuraActivityModel.h"
#include "game/events/streaks/LevelRushActivityModel.h"
#include "game/events/streaks/RecallModel.h"
#include "game/events/streaks/WinStreakActivityModel.h"
#include "game/flow/ControlCenterModel.h"
#include "game/flow/SceneFsm.h"
#include "game/home/decorating/HotelAudioModel.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/showroom/PostCardModel.h"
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
#include "game/social/NewEventModel.h"
#include "game/social/UserProfileModel.h"
#include "game/ui/UIRoot.h"
#include "game/wallet/ItemFragmentSubSystem.h"

namespace larkmoor {
namespace {

enum class When {
  Once,      // in the first pass of the loading screen, and in the first after each reload
  EveryPass  // on the way to the login, and from there to the home
};

void InitConfigHub() {
  AdConfigManager::Instance().Init();
  PiggyBankConfigManager::Instance().Init();
  ConfigHubManager::Instance().Init();
}

void InitLevelEvents() {
  RecallModel::Instance().Init();
  BattlePassActivityModel::Instance().ClearCache();
  EasterActivitModel::Instance().Init();
  LevelRushActivityModel::Instance().Init();
  SakuraActivityModel::Instance().Init();
  WinStreakActivityModel::Instance().Init();
}

void FetchSeasonRooms() {
  EasterActivitModel::Instance().TryDownloadRoomRes();
  SakuraActivityModel::Instance().TryDownloadRoomRes();
}

// In this order: later ones may use what earlier ones have prepared. One that fails stops no other.
constexpr struct {
  std::string_view name;
  void (*run)();
  When when = When::Once;
} Steps[] = {
    {"pictures", [] { UIRoot::Instance().KeepPictures(); }},  // first: they are read while the others run
    {"patches", [] { HotPatchManager::Init(); }},
    {"tables", InitConfigs},
    {"play time", [] { BIDataCollectManager::Instance().SaveTotalLife(); }},
    {"tables", ReloadConfigs},
    {"the report of loading", [] { LarkmoorBiManager::SendGameEvent(GameEventLoading); }},
    {"the user group", [] { UserGroupModel::Instance().Init(); }},
    {"the config hub", InitConfigHub},
    {"the control center", ControlCenterModel::Init},
    {"merge board", [] { MergeManager::Instance().Refresh(); }, When::EveryPass},
    {"rooms", [] { RoomManager::Instance().Init(); }, When::EveryPass},
    {"orders", OrderRules::CatchUp, When::EveryPass},
    {"reputation", [] { HotelReputationModel::Instance().Init(); }},
    {"fragments", [] { ItemFragmentSubSystem::Instance().ReLoadConfig(); }},
    {"the sounds of decorating", [] { HotelAudioModel::Instance(); }},
    {"purchases", [] { StoreModel::Instance().InitIAP(); }},
    {"special packs", [] { SpecialPackModel::Instance().Init(); }, When::EveryPass},
    {"the hotel's offers", [] { HotelSpecialOfferModel::Instance().Init(); }, When::EveryPass},
    {"the shop's templates", ShopControllerNew::InitPool},
    {"sales", [] { StoreModel::Instance().RequestActivityInfosFromServer(); }, When::EveryPass},
    {"adverts", [] { AdLogicManager::Instance().Init(); }},
    {"parcels", [] { OnlineRewardsModel::Instance().UpdateTime(); }, When::EveryPass},
    {"postcards", [] { PostCardModel::Instance().Init(); }},
    {"the profile", [] { UserProfileModel::Instance().Init(); }},
    {"announcements", [] { NewEventModel::Instance().GetUpdateInfo(); }, When::EveryPass},
    {"the events around levels", InitLevelEvents},
    {"live events", [] { Activity::Model::Instance().Init(); }},
    {"their schedule", [] { Activity::Model::Instance().RequestActivityInfosFromServer(); }, When::EveryPass},
    {"the seasons' rooms", FetchSeasonRooms, When::EveryPass},
    {"the home's checks", InitHomeChecks},
};

}  // namespace

void InitGameData() {
  const bool first = !std::exchange(SceneFsm::Instance().ClientInited, true);
  for (const auto& [name, run, when] : Steps) {
    if (first || when == When::EveryPass) Guarded(name, run);
  }
}

}  // namespace larkmoor
