#include "game/hotel/level/LevelReport.h"

#include <cmath>

#include "engine/types/Json.h"
#include "engine/types/Values.h"
#include "game/config/MapTables.h"
#include "game/config/WorldTables.h"
#include "game/core/Format.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/GameBIManager.h"
#include "game/hotel/level/GameHelper.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/LevelEvent.h"
#include "game/hotel/reputation/HotelReputationModel.h"
#include "game/sdk/analytics/HotelBI.h"

namespace larkmoor {
namespace {

constexpr const char* Goals[] = {"E_coin", "E_coin", "E_like", "E_face", "E_room"};  // by eConditionType
constexpr const char* Failures[] = {"main", "throw", "expired", "leave"};            // by eFaildConditionType

BiEventBellcrest::LevelInfo& Record() { return GameBIManager::Instance().LevelInfo; }

// Some of the first world's levels have an event of their own, named after them.
void SendBIEventOnLevelPass(int levelId) {
  if (CommonUtils::GetWorldIdByLevelId(levelId) != HotelConst::InitWorldId) return;
  HotelEventType type{};
  if (SetText(type, Format("GameEventFtePass1{0}", CommonUtils::GetLevelIndex(levelId)))) HotelBI::SendGameEvent(type);
}

}  // namespace

void LevelReport::Won(const HotelLevelCollection& level, int stars, int coins) {
  const int levelId = level.HotelLevelConfig->LevelId;
  const HotelReputationModel& reputation = HotelReputationModel::Instance();
  auto& record = Record();
  record.LevelResult = "pass";
  record.FailReason = "none";
  record.Star = stars;
  record.Coin = coins;
  if (level.IsEnableVipGuest)
    record.LevelVipGuestCoin = level.VipGuestCheckCount * ClientMgr::Instance().CurMap().VIPMultiplier;
  record.VipGuestProportion = Format("{0}", reputation.GetVipGuestPercent(levelId));
  record.Prestige = reputation.GetCurLv(CommonUtils::GetMapIdByLevelId(levelId));
  SendBIEventOnLevelPass(levelId);
}

void LevelReport::Lost(const HotelLevelCollection& level, int coins) {
  auto& record = Record();
  record.LevelResult = "fail";
  record.FailReason = level.FaildReason.empty() ? "target" : Failures[int(level.FaildReason.back())];
  record.Star = 0;
  record.Coin = coins;
}

void LevelReport::Send(const HotelLevelCollection& level, const std::vector<eFaildConditionType>& boughtChances) {
  const int levelId = level.HotelLevelConfig->LevelId;
  auto& record = Record();
  record.MapId = CommonUtils::GetMapIdByLevelId(levelId);
  record.EnterTime = GameHelper::Instance().GetLevelEnterTime(levelId);
  record.LevelMode = Goals[int(level.CompleteCondition)];
  record.LevelTarget = level.CompleteTarget;
  record.LevelFailTypeThrow = level.HasFailCondition(eFaildConditionType::Drop);
  record.LevelFailTypeExpired = level.HasFailCondition(eFaildConditionType::MissOrder);
  record.LevelFailTypeLeave = level.HasFailCondition(eFaildConditionType::MissGuest);

  record.LevelTimeConfig = uint32_t(level.LevelTime);
  record.LevelTime = uint32_t(std::lround(level.PlayTime));
  record.LevelStartTime = level.LevelStartTime;
  record.LevelEndTime = level.LevelEndTime ? level.LevelEndTime : GameClock().DeviceTime();

  record.LevelScore = level.GetCurrent();
  record.Like = level.LikeCount;
  record.Smile = level.SatisfactionCount;
  record.MatchKey = level.MathRoomCount;
  record.Orders = ToJson(level.FinishedWork);
  record.LevelRushOrders = level.FinishedLevelRushOrder;
  record.LevelInVip = level.VipGuestAppearCount;
  record.LevelInVipGuestCoin = level.VipGuestMoney;
  record.VipGuestCount = HotelReputationModel::Instance().GetCurTotalVipNum();

  std::vector<std::string> reasons;
  for (const eFaildConditionType reason : boughtChances) reasons.push_back(Failures[int(reason)]);
  record.RespawnSequence = ToJson(reasons);
  record.RespawnCount = level.BuyReviveCnt;
  record.RespawnAdCount = level.WatchAdReviveCount;
  LevelEvents::Report(level, record);
  HotelBI::SendEvent(record);
}

}  // namespace larkmoor
