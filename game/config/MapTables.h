#pragma once
#include <string>
#include <vector>

#include "engine/types/Record.h"

namespace larkmoor {

// The tables of one hotel map. Times are seconds; a range is [from, to]; weights stand beside the list that they deal
// out; the id of a facility is that of its ToolsAreaConfig.

struct HotelLevelConfig {
  RECORD(HotelLevelConfig)
  FIELD(LevelId, int) = 0;
  FIELD(LevelNumber, int) = 0;
  FIELD(Chapter, int) = 0;
  FIELD(Reward, std::string);  // "item,count;item,count", with the chapter's reward at this level

  // The goal
  FIELD(LevelType, bool) = false;  // hard, and worth twice the coins
  FIELD(TimeOut, int) = 0;
  FIELD(ObjectiveType, int) = 0;  // 0 coins, 1 likes, 2 happy guests, 3 matching rooms
  FIELD(ObjectiveValue, int) = 0;
  FIELD(FailType, std::vector<int>);  // lost by 1 a dropped item, 2 a missed order, 3 a missed guest

  // The guests
  FIELD(GuestCount, int) = 0;
  FIELD(GuestGroupFirst, int) = 0;  // how many come first, all to different rooms
  FIELD(GuestTimeline, std::vector<float>);
  FIELD(GuestTypeGroup, std::vector<int>);
  FIELD(GuestTypeGroupWeight, std::vector<int>);
  FIELD(RoomType, std::vector<int>);
  FIELD(RoomTypeWeight, std::vector<int>);
  FIELD(RoomStayTime, std::vector<float>);
  FIELD(GuestDriveLimit, int) = 0;
  FIELD(GuestDriveInterval, std::vector<float>);

  // What they ask for
  FIELD(RoomServiceItems, std::vector<int>);
  FIELD(RoomServiceWeight, std::vector<int>);
  FIELD(RoomOrderCount, std::vector<int>);  // by guest
  FIELD(RoomServiceLimit, int) = 0;         // at a time
  FIELD(GeneratorCount, std::vector<int>);  // orders that come together; the next two say when
  FIELD(GeneratorCondition, std::vector<int>);
  FIELD(GeneratorTimeLimit, std::vector<float>);
  FIELD(SpecialServiceRatio, float) = 0;
  FIELD(SpecialServiceArea, std::vector<int>);
  FIELD(SpecialServiceWeight, std::vector<int>);
  FIELD(SlotCount, std::vector<int>);
  FIELD(VendingTools, int) = 0;
  FIELD(GoldOrderCount, int) = 0;
  FIELD(LoveProcessValue, std::vector<int>);
  FIELD(LoveProcessReward, std::vector<int>);
};

// What is added to a level when it comes round again.
struct HotelLoopLevelConfig {
  RECORD(HotelLoopLevelConfig)
  FIELD(Id, int) = 0;  // 1 for the first round; the last row serves all later ones
  FIELD(GuestCount, int) = 0;
  FIELD(Timeout, int) = 0;
  FIELD(ObjectiveValue0, int) = 0;  // by the level's ObjectiveType
  FIELD(ObjectiveValue1, int) = 0;
  FIELD(ObjectiveValue2, int) = 0;
  FIELD(ObjectiveValue3, int) = 0;
  FIELD(RoomStayTime, std::vector<float>);
  FIELD(RoomServiceLimit, int) = 0;
  FIELD(Chapter, std::vector<int>);  // the levels of the round that carry the rewards
  FIELD(Reward1, std::string);
  FIELD(Reward2, std::string);
  FIELD(Reward3, std::string);
};

// A guest whose visit is laid down, for levels that explain something.
struct HotelTimelineConfig {
  RECORD(HotelTimelineConfig)
  FIELD(Id, int) = 0;
  FIELD(LevelId, int) = 0;
  FIELD(SpawnInterval, float) = 0;
  FIELD(RoomType, int) = 0;
  FIELD(SpecialService, std::vector<int>);
  FIELD(RoomServiceInterval, std::vector<float>);
  FIELD(RoomService, std::vector<int>);
  FIELD(RoomStayTime, float) = 0;
  FIELD(PatiencePhase, int) = 0;
  FIELD(GroupId, int) = 0;
  FIELD(BornType, int) = 0;
  FIELD(IsDriving, bool) = false;
  FIELD(IsVip, bool) = false;
  FIELD(SlotCount, int) = 0;
  FIELD(VendingTools, int) = 0;
};

struct GuestGroupConfig {
  RECORD(GuestGroupConfig)
  FIELD(Id, int) = 0;
  FIELD(MoveSpeed, float) = 0;
  FIELD(HotDuration, float) = 0;
  FIELD(WatchDuration, std::vector<float>);
  FIELD(Patience, std::vector<float>);  // of each mood
  FIELD(AvatarGroup, std::vector<std::string>);
  FIELD(Viechles, std::vector<std::string>);
};

struct SpecialGuestConfig {
  RECORD(SpecialGuestConfig)
  FIELD(LevelId, int) = 0;
  FIELD(Spawn, float) = 0;
  FIELD(Destination, int) = 0;
  FIELD(WaitTime, std::vector<float>);
  FIELD(OrderInterval, std::vector<float>);
  FIELD(OrderCount, int) = 0;
  FIELD(OrderItems, std::vector<int>);
  FIELD(OrderService, std::vector<int>);
  FIELD(ItemsWeight, std::vector<int>);  // of the items, then of the services
  FIELD(OrderRule, int) = 0;             // 0 mixed, 1 items first, 2 services first
  FIELD(GuestGroup, int) = 0;
  FIELD(GuestAction, std::string);
  FIELD(GuestType, int) = 0;
};

// A kind of facility.
struct ToolsAreaConfig {
  RECORD(ToolsAreaConfig)
  FIELD(Id, int) = 0;
  FIELD(Type, int) = 0;   // eHotelComponentType
  FIELD(Image, int) = 0;  // the facility whose level decides how it looks
  FIELD(ItemNeed, std::vector<int>);
  FIELD(Output, std::vector<int>);
  FIELD(RelateID, std::vector<int>);  // for each output the facility whose level it has
  FIELD(ShowOutput, bool) = false;
  FIELD(AutoWork, bool) = false;
  FIELD(ShowTimeCost, bool) = false;  // what the upgrade window tells of it
  FIELD(ShowTimeLast, bool) = false;
  FIELD(ShowLove, bool) = false;
  FIELD(Worker, int) = 0;  // 0 the waiter, 1 the receptionist
  FIELD(ServiceIcon, std::string);
  FIELD(SpecialServiceType, int) = 0;
  FIELD(SpecialTriggerType, int) = 0;
  FIELD(VendingGoods, std::vector<int>);
  FIELD(VendingTriggerType, int) = 0;
};

// A facility that stands in the map's scene.
struct ResponseAreaConfig {
  RECORD(ResponseAreaConfig)
  FIELD(Id, int) = 0;
  FIELD(HungNode, std::string);  // the object below "Hotel/"
  FIELD(PathNode, int) = 0;
  FIELD(ToolID, int) = 0;
  FIELD(ToolSource, int) = 0;    // where its material comes from, by the Id of this table
  FIELD(DependOnArea, int) = 0;  // likewise what it belongs to
};

// What makes a level easier after some losses.
struct DynamicDifficultyConfig {
  RECORD(DynamicDifficultyConfig)
  FIELD(Id, int) = 0;
  FIELD(FailRange, std::vector<int>);
  FIELD(TimelineAdjust, float) = 1;
  FIELD(CheckInLimit, int) = 0;
  FIELD(RoomServiceLimit, int) = 0;
  FIELD(GeneratorTimeLimitAdjust, float) = 1;
  FIELD(PatienceAdjust, float) = 1;
  FIELD(TimeCostAdjust, float) = 1;
  FIELD(TimeCleanAdjust, float) = 1;
  FIELD(TimeRestAdjust, std::vector<float>);
};

// One level of a facility, or of an item that it makes.
struct HotelUpgradeConfig {
  RECORD(HotelUpgradeConfig)
  FIELD(Id, int) = 0;
  FIELD(ItemId, int) = 0;
  FIELD(Level, int) = 0;
  FIELD(Name, std::string);
  FIELD(Desc, std::string);
  FIELD(IsCombine, bool) = false;
  FIELD(CombineImage, std::vector<std::string>);
  FIELD(ImageUI, std::string);
  FIELD(Image, std::string);
  FIELD(Patience, int) = 0;
  FIELD(Cost, std::vector<int>);   // coins for a service, by how much patience it took
  FIELD(Cost1, std::vector<int>);  // for a room: at check-in
  FIELD(Cost2, std::vector<int>);  // and at check-out
  FIELD(TimeCost, float) = 0;
  FIELD(TimeClean, float) = 0;
  FIELD(TimeLast, float) = 0;
  FIELD(Slots, int) = 0;
  FIELD(ToolCount, int) = 0;
  FIELD(LoveBonus, int) = 0;
  FIELD(Coins, int) = 0;  // the price of the next level
  FIELD(Diamond, int) = 0;
  FIELD(DeliveryTime, float) = 0;
  FIELD(UnlockLevelId, int) = 0;
  FIELD(RecommendPriority, int) = 0;
  FIELD(ShowPriority, int) = 0;  // place in the upgrade window; below 1: not there
  FIELD(Demonstration, std::string);
};

// What staff carry.
struct ItemsConfig {
  RECORD(ItemsConfig)
  FIELD(Id, int) = 0;
  FIELD(Name, std::string);
  FIELD(Type, int) = 0;
  FIELD(ScaleInHand, float) = 1;
  FIELD(OffsetLeft, std::vector<float>);
  FIELD(OffsetRight, std::vector<float>);
};

// A level of a winning streak.
struct KeepWinConfig {
  RECORD(KeepWinConfig)
  FIELD(Id, int) = 0;
  FIELD(GroupId, int) = 0;
  FIELD(LevelId, int) = 0;
  FIELD(KeyLevel, bool) = false;
  FIELD(LevelImage, std::string);
  FIELD(GoldOrderCount, int) = 0;
  FIELD(Reward, std::vector<int>);
  FIELD(RewardCount, std::vector<int>);
};

}  // namespace larkmoor
