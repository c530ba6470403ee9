#pragma once
#include <string>

#include "engine/types/Wire.h"

namespace larkmoor::BiEventBellcrest {

// How one play of a level went. The level and its windows fill it in.
struct LevelInfo : engine::Message {
  RECORD(LevelInfo, engine::Message)
  WIRE(1, LevelId, uint32_t) = 0;
  WIRE(2, LevelConfigId, uint32_t) = 0;  // the row of a level that comes round again
  WIRE(3, MapId, uint32_t) = 0;
  WIRE(4, LevelTimeConfig, uint32_t) = 0;
  WIRE(5, LevelTime, uint32_t) = 0;
  WIRE(6, LevelMode, std::string);  // the kind of goal
  WIRE(7, LevelTarget, uint32_t) = 0;
  WIRE(8, LevelFailTypeThrow, uint32_t) = 0;
  WIRE(9, LevelFailTypeExpired, uint32_t) = 0;
  WIRE(10, LevelFailTypeLeave, uint32_t) = 0;
  WIRE(11, EnterMode, std::string);   // "entry" or "retry"
  WIRE(12, EnterTime, uint32_t) = 0;  // how often it was entered
  WIRE(13, LevelStartTime, uint64_t) = 0;
  WIRE(14, LevelEndTime, uint64_t) = 0;
  WIRE(15, LevelResult, std::string);
  WIRE(16, LevelScore, uint32_t) = 0;
  WIRE(17, Coin, uint32_t) = 0;  // earned; the result window shows it
  WIRE(18, Like, uint32_t) = 0;
  WIRE(19, Smile, uint32_t) = 0;
  WIRE(20, MatchKey, uint32_t) = 0;
  WIRE(21, Orders, std::string);  // JSON
  WIRE(22, RespawnCount, uint32_t) = 0;
  WIRE(23, RespawnAdCount, uint32_t) = 0;
  WIRE(24, RespawnSequence, std::string);  // JSON: why each second chance was needed
  WIRE(25, BoostDoubleCoin, uint32_t) = 0;
  WIRE(26, BoostSandglass, uint32_t) = 0;
  WIRE(27, BoostFlyingShoes, uint32_t) = 0;
  WIRE(28, BoostMagicWand, uint32_t) = 0;
  WIRE(29, BoostMusic, uint32_t) = 0;
  WIRE(30, FailReason, std::string);
  WIRE(31, WinStreakLevel, uint32_t) = 0;
  WIRE(33, ActivityData, std::string);  // JSON
  WIRE(34, Star, uint32_t) = 0;
  WIRE(35, LevelInVip, uint32_t) = 0;
  WIRE(36, LevelInVipGuestCoin, uint32_t) = 0;
  WIRE(37, LevelVipGuestCoin, uint32_t) = 0;
  WIRE(38, VipGuestCount, uint32_t) = 0;
  WIRE(39, VipGuestProportion, std::string);
  WIRE(40, Prestige, uint32_t) = 0;
  WIRE(41, LevelRushOrders, uint32_t) = 0;
  WIRE(42, BoostDoubleCoinBuff, bool) = false;
  WIRE(43, BoostSandGlassBuff, bool) = false;
  WIRE(44, BoostFlyingShoesBuff, bool) = false;
};

}  // namespace larkmoor::BiEventBellcrest
