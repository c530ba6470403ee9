#include "game/hotel/level/HotelUtils.h"

#include <cmath>

#include "game/ads/AdLogicManager.h"
#include "game/config/ConfigSprite.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/TimeUtils.h"
#include "game/flow/OpenConditions.h"
#include "game/flow/UnlockManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/GuestSpawner.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/LevelWindows.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/ui/UINameConst.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor::HotelUtils {
namespace {

constexpr float SecondsPerGuest = 10;  // for somebody who is quick

int Here() { return ClientMgr::Instance().CurWorldId(); }

SpritePtr SpriteOf(int worldId, std::string HotelWorldConfig::*column) {
  const HotelWorldConfig* world = GetWorldCfg(worldId);
  return world ? ConfigSprite(world->*column) : nullptr;
}

SpritePtr CoinHere(std::string HotelWorldConfig::*column) { return SpriteOf(ConvertWorldId(Here()), column); }

}  // namespace

bool IsArrivedLevel(int gate) { return UnlockManager::IsArriveUnlockNode(gate); }

bool IsPassLevel(int levelId) {
  return levelId < 1 ||
         HotelMapModel::Instance().GetLatestLevelByMap(CommonUtils::GetMapIdByLevelId(levelId)) > levelId;
}

FILL_HOOK(OpenConditions::HasWonLevel, IsPassLevel);

int GetDiamondByTime(float seconds) {
  return int(
      std::ceil(std::max(seconds, 0.f) / float(std::max(HotelConfigManager::Instance().Global().DeliveryPrice, 1))));
}

std::string GetFormatTimeString(int64_t seconds) { return TimeSpanExtensions::GetTimeStringByHourMinSec(seconds); }

void OpenLevelChanceUI() {
  HotelLevelCollection& level = *ClientMgr::Instance().LevelCollection;
  if (!level.IsStart) return;
  AdLogicManager& ads = AdLogicManager::Instance();
  const bool video = ads.ReviveType() == 1 && level.WatchAdReviveCount == 0 && ads.ShouldShowRV(eAdReward::Revive);
  // Forgiven without time or guests to reach the goal with, the level would end again at once.
  const bool isOver = !level.IsUseTimelineConfig && level.GetCurrent() < level.CompleteTarget &&
                      (level.LastTime < SecondsPerGuest || level.Spawner().IsNobodyLeftToServe());
  const auto kind = level.FaildReason.empty() || isOver ? LevelChanceType::GuestOver : LevelChanceType::OrderSkipped;
  if (LevelWindows::Open(video ? UINameConst::LevelChanceVideoUI : UINameConst::LevelChanceUI, UIWindowType::Fixed,
                         {kind}))
    return;
  level.GiveUpChance = true;
  level.End();
}

void SetUIBgTheme(const Ref<SceneObject>& group, ActivityMapType kind) {
  const auto activity = group ? group->Find("Activity") : nullptr;
  if (!activity) return;
  activity->SetActive(kind == ActivityMapType::Sakura);
  if (const auto normal = group->Find("Normal")) normal->SetActive(!activity->ActiveSelf());
}

int ConvertWorldId(int worldId) { return HotelCoinModel::Instance().ConvertWorldId(worldId); }

const HotelWorldConfig* GetWorldCfg(int worldId) {
  return HotelConfigManager::Instance().HotelWorldConfigs.Find(worldId);
}

SpritePtr GetWorldCoinSprite(int worldId) {
  const HotelWorldConfig* world = GetWorldCfg(ConvertWorldId(worldId));
  return world ? HotelItemModel::Instance().GetItemSprite(world->CoinId) : nullptr;
}

SpritePtr GetCurCoinSprite() { return GetWorldCoinSprite(Here()); }
SpritePtr GetCurGameCoinSprite() { return CoinHere(&HotelWorldConfig::gameCoin); }
SpritePtr GetCurGameCoinDoubleSprite() { return CoinHere(&HotelWorldConfig::gameCoinDouble); }
SpritePtr GetCurLevelVectoryCoin() { return CoinHere(&HotelWorldConfig::levelVectoryCoin); }
SpritePtr GetCurLevelVectoryCoinDouble() { return CoinHere(&HotelWorldConfig::levelVectoryCoinDouble); }
SpritePtr GetCurCheckoutCoin() { return CoinHere(&HotelWorldConfig::checkoutCoin); }
SpritePtr GetCurDailyBonusCoinSprite() { return SpriteOf(Here(), &HotelWorldConfig::dailyBonusCoin); }

SpritePtr GetMainObjectiveSprite(eConditionType goal) {
  switch (goal) {
    case eConditionType::Like:
      return ConfigSprite("hotel/icon_likes");
    case eConditionType::Satisfaction:
      return ConfigSprite("hotel/icon_smile");
    case eConditionType::MatchRoom:
      return ConfigSprite("hotel/icon_map_key_mix");
    default:
      return GetCurCoinSprite();
  }
}

}  // namespace larkmoor::HotelUtils
