#pragma once
#include "engine/types/Record.h"
#include "engine/types/Type.h"
#include "game/sdk/analytics/ReportText.h"

namespace larkmoor {

// Why a balance changes, as the reports on how the game is played name it.
namespace BiEventLarkmoor {

ENUM(ItemChangeReason, Debug = 0, CreateProfile = 1, Iap = 2, SaleMergeItem = 3, DailyBonus = 4, MainTaskReward = 5,
     DailyTaskReward = 6, HarvestMergeItem = 7, BindFacebook = 8, LikeUs = 9, TimeEnergy = 10, AdEnergy = 11,
     ShopBuyEnergy = 12, UnlockMergeItem = 13, BuyBag = 14, UseBuilding = 15, BreakBubble = 16, ShopFlashSale = 17,
     ShopBuyCoin = 18, SpeedUp = 19, RoomBuyFurniture = 20, SplitMergeItem = 21, UdosaleMergeItem = 22, LevelUp = 23,
     BuyWeeklycard = 24, BuyBuildingbundle = 25, EnableNotification = 26, Epictask = 27, Gallery = 28, ShopSales = 29,
     Ranklist = 30, Synthesistask = 31, Plumbing = 32, CookingRace = 33, RoomDecorationCoinUse = 34, Social = 35,
     ActivityReward = 36, CollectionRoomToken = 37, RoomShare = 38, CompleteRoomReward = 39, MergeEaster = 40,
     MergeEasterGain = 41, RewardCenter = 42, AdsTask = 43, CompleteRoomAdsReward = 44)

}  // namespace BiEventLarkmoor

// The same for what belongs to the hotel's levels. Nobody is told of these changes.
namespace BiEventBellcrest {

ENUM(ItemChangeReason, Debug = 0, Iap = 1, CreateProfile = 2, Fte = 3, PassLevel = 4, DailyBonus = 5, TaskReward = 6,
     BindFacebook = 7, Ads = 8, TimeEnergy = 9, Social = 10, Mail = 11, BuyEnergy = 12, BuyBoost = 13,
     BuyInLevelBoost = 14, PlayLevel = 15, Upgrade = 16, MapPorduce = 17, Speedup = 18, Levellpackl = 19,
     BindApple = 20, Bag = 21, FailLevel = 22, WinStreak = 23, Respawn = 24, Prestige = 25, Star = 26,
     ActivityLogin = 27, ActivityTask = 28, ActivityPuzzle = 29, ActivityTokenExchange = 30, ActivityReward = 31,
     ShopSale = 32, DailyAccubonus = 33, ActivityRecall = 34, GameEventEasterdayExchange = 35,
     GameEventEasterdayRewards = 36, UpdateReward = 37, ShopFreegift = 38, RoomShare = 39, PortraitUnlock = 40,
     Speedrun = 41)

}  // namespace BiEventBellcrest

// Every change of a balance has one, of either kind, with what else the report should say:
//
//   using BiEventLarkmoor::ItemChangeReason;
//   coins.CostCoin(price, ItemChangeReason::BuyBag);
//   coins.CostCoin(price, {ItemChangeReason::RoomBuyFurniture, {{"data1", roomId}}});
struct ItemChangeReasonArgs {
  ItemChangeReasonArgs(BiEventLarkmoor::ItemChangeReason reason, ReportExtras extras = {});
  ItemChangeReasonArgs(BiEventBellcrest::ItemChangeReason reason);

  std::string_view name;  // of either kind
  bool reported = true;
  BiEventLarkmoor::ItemChangeReason reason{};
  ReportExtras extras;
};

}  // namespace larkmoor
