#pragma once
#include <string>
#include <vector>

#include "engine/types/Record.h"

// The rows of tables/UserGroup/ad.json.
namespace larkmoor {

// Which rows of the other tables hold for one group of players.
struct AdUserGroup {
  RECORD(AdUserGroup)
  FIELD(Id, int) = 0;
  FIELD(UserGroup, int) = 0;
  FIELD(AdBase, int) = 0;  // these three are a GroupId each
  FIELD(AdInterstitial, int) = 0;
  FIELD(AdReward, int) = 0;  // also that of the ad task, and the Id of the video shop's list
};

struct AdBase {
  RECORD(AdBase)
  FIELD(Id, int) = 0;
  FIELD(GroupId, int) = 0;
  FIELD(AdDeliveryTime, int) = 0;      // seconds that a video takes off a delivery
  FIELD(GcdInterstitial, int) = 0;     // seconds between any two interstitials
  FIELD(FreezeInterstitial, int) = 0;  // seconds without any, from the program's start
};

struct AdInterstitial {
  RECORD(AdInterstitial)
  FIELD(Id, int) = 0;
  FIELD(GroupId, int) = 0;
  FIELD(PlaceId, int) = 0;       // an eAdInterstitial
  FIELD(UnlockLevel, int) = 0;   // decorated places
  FIELD(ShowInterval, int) = 0;  // seconds
  FIELD(LimitPerDay, int) = 0;
  FIELD(Arg1, int) = 0;  // for E_Merge: merges between two tries
};

struct AdReward {
  RECORD(AdReward)
  FIELD(Id, int) = 0;
  FIELD(GroupId, int) = 0;
  FIELD(PlaceId, int) = 0;                       // an eAdReward
  FIELD(ShowInterval, int) = 0;                  // seconds
  FIELD(LimitPerDay, int) = 0;                   // below 0: none
  FIELD(LimitPerDayCoEffect, std::vector<int>);  // placements for which a video counts, too; the highest limit holds
};

struct AdControl {
  RECORD(AdControl)
  FIELD(Id, int) = 0;
  FIELD(ReviveType, int) = 0;  // 1: a level may be saved by a video
};

// Videos one after the other, with a prize for each.
struct VideoSteps {
  RECORD(VideoSteps)
  FIELD(Id, int) = 0;
  FIELD(RewardIDs, std::vector<int>);  // as many as there are steps
  FIELD(RewardNums, std::vector<int>);
  FIELD(IsSpecialReward, std::vector<int>);  // 1: a big one
  FIELD(WaitTime, std::vector<int>);         // seconds
};

// Each WaitTime follows its step's video.
struct AdTask : VideoSteps {
  RECORD(AdTask, VideoSteps)
  FIELD(GroupId, int) = 0;
  FIELD(HaveAds, bool) = false;  // it is offered
};

// Of tables/UserGroupConfig/usergroup.json. Each WaitTime comes before its step's video; the last serves all later
// ones.
struct UserGroupAdTask : VideoSteps {
  RECORD(UserGroupAdTask, VideoSteps)
  FIELD(UserGroup, int) = 0;
  FIELD(RevenueUSDCents, int) = 0;  // that the player must have spent
};

// One entry of the daily video shop.
struct RVshopResource {
  enum { Items = 1 };
  enum { ForVideo = 1, ForPrice, ForFree, ForPurchase };

  RECORD(RVshopResource)
  FIELD(Id, int) = 0;
  FIELD(RewardType, int) = Items;
  FIELD(RewardID, std::vector<int>);
  FIELD(Amount, std::vector<int>);
  FIELD(ConsumeType, int) = ForVideo;  // there is no currency for ForPrice: such entries are left out
  FIELD(ConsumeAmount, int) = 0;       // for a purchase: the row of the shop, which also says what it gives
};

struct RVshopList {
  RECORD(RVshopList)
  FIELD(Id, int) = 0;
  FIELD(HaveAds, bool) = false;   // it is offered
  FIELD(List, std::vector<int>);  // its entries, in their order
  FIELD(RvshopCD, int) = 0;       // seconds between two timed openings
};

}  // namespace larkmoor
