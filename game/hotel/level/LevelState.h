#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/render/Sprite.h"
#include "game/hotel/level/LevelTypes.h"

namespace larkmoor {

class Guest;
struct DynamicDifficultyConfig;
struct HotelLevelConfig;

// All that one run of a level counts and remembers. It is replaced as a whole, so nothing of it reaches the next run.
struct LevelState {
  const larkmoor::HotelLevelConfig* HotelLevelConfig = nullptr;
  const larkmoor::DynamicDifficultyConfig* DynamicDifficultyConfig = nullptr;  // after some losses

  // --- Where it stands
  bool IsStart = false;               // from the moment its clock runs until it is won or given up
  bool IsPause = false;               // everything stands still
  bool IsPauseTime = false;           // clock, patience and work do; people walk on
  bool IsInGuide = false;             // a guide is explaining something
  bool IsUseTimelineConfig = false;   // the guide's own guests are in; the clock waits until they have gone
  bool NeedShowRepeatLike = false;    // the guide is pointing at a like
  float LevelTime = 0, LastTime = 0;  // seconds: in all, and left
  float PlayTime = 0;
  int64_t LevelStartTime = 0, LevelEndTime = 0;  // by the device's clock

  // --- How it is won and lost
  eConditionType CompleteCondition = eConditionType::None;
  int CompleteTarget = 0;
  std::vector<eFaildConditionType> FaildConditions;  // in force
  std::vector<eFaildConditionType> FaildReason;      // that have happened
  bool GiveUpChance = false;                         // the player wants no second chance: the next end is final
  int BuyReviveCnt = 0, WatchAdReviveCount = 0;

  // --- Guests
  std::vector<engine::Ref<Guest>> CurrentGuestList;  // as they came; one may have gone in this frame
  int RemainGuestCount = 0;                          // still to reach the desk
  int RoomServiceCeilingCount = 0;                   // how many may call from their rooms at once; 0: all
  int AllRoomOrderCount = 0;
  bool HasParkingServiceNow = false;  // a car is in the drive

  // --- What has been earned
  bool IsEnableLike = false, IsEnableSmile = false, IsEnableMatchRoom = false, IsEnableVipGuest = false;
  int Money = 0, LikeCount = 0, SatisfactionCount = 0, MathRoomCount = 0;
  int VipGuestAppearCount = 0, VipGuestCheckCount = 0, VipGuestMoney = 0;
  std::map<std::string, int> FinishedWork;  // by kind, for the report

  // --- Orders that bring something extra: how many there are, are still to be handed out, and have been served
  int GoldOrderCount = 0, RemainGoldOrder = 0, FinishedGoldOrder = 0;
  int LevelRushOrderCount = 0, RemainLevelRushOrder = 0, FinishedLevelRushOrder = 0;
  int RemainMoreCoinOrder = 0, MoreCoinOrderCount = 0;
  int RemainEasterEggOrder = 0, EasterEggCount = 0;
  int RemainSakuraOrder = 0, SakuraCoinCount = 0;
  engine::SpritePtr LevelRushSprite, EasterEggSprite, SakuraCoinSprite;
  int SakuraCoinsPerOrder = 1;

  // --- Boosters, as factors
  float ExtraMoney = 1, ExtraMoveSpeed = 1, ExtraWorkTime = 1;

  // --- The last guest of each kind, for guides to point at
  engine::Ref<Guest> GoldOrderGuest, LevelRushOrderGuest, CurCallVipGuest, CurMoreCoinOrderGuest, CallSlotGuest;
};

}  // namespace larkmoor
