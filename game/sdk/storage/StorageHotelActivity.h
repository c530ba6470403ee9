#pragma once
#include "game/sdk/storage/StorageActivityCustom.h"
#include "game/sdk/storage/StorageDictionary.h"
#include "game/sdk/storage/StorageList.h"

namespace larkmoor {

struct StorageActivityEaster;
struct StorageActivityPiggyBank;
struct StorageActivitySynthesisTask;
struct StorageActivityTaskGroup;
struct StorageActivityWinStreak;
struct StorageBattlePassActivity;
struct StorageCookingRank;
struct StorageExp;
struct StorageLevelRushActivity;
struct StorageMarchCooking2022;
struct StorageMergeBoard;
struct StorageRank;
struct StorageSakura;
struct StorageSpeedRaceActivity;
struct StorageSummerActivity;

// A run of the schedule that the player has met, and its times there.
struct StorageActivityRun : StorageBase {
  SAVE_RECORD(StorageActivityRun)
  FIELD(id, Saved<std::string>);
  FIELD(type, Saved<std::string>);
  FIELD(startTime, Saved<int64_t>);
  FIELD(endTime, Saved<int64_t>);
  FIELD(rewardEndTime, Saved<int64_t>);
  FIELD(isAhead, Saved<bool>);  // the player has only heard of it: it had yet to begin
};

// Live events. Maps by text hold a record for each run, by its storage key: "Activity_" and the run's id.
struct StorageHotelActivity : StorageBase {
  SAVE_RECORD(StorageHotelActivity)
  FIELD(custom, StorageActivityCustom);
  FIELD(runs, StorageDictionary<std::string, StorageActivityRun>);
  FIELD(activityPiggyBank, StorageDictionary<std::string, StorageActivityPiggyBank>);
  FIELD(activityPiggyBankUserGroup, StorageDictionary<std::string, int32_t>);  // chosen once for each run
  FIELD(activityWinStreak, StorageDictionary<std::string, StorageActivityWinStreak>);
  FIELD(activityBattlePass, StorageDictionary<std::string, StorageBattlePassActivity>);
  FIELD(activityLevelRush, StorageDictionary<std::string, StorageLevelRushActivity>);
  FIELD(activitySakura, StorageDictionary<std::string, StorageSakura>);
  FIELD(activitySpeedRace, StorageDictionary<std::string, StorageSpeedRaceActivity>);
  FIELD(joinSpeedRaceTime, Saved<int32_t>);                                      // races so far
  FIELD(activitySummer, StorageDictionary<std::string, StorageSummerActivity>);  // unused
  FIELD(activitySynthesisTask, StorageDictionary<std::string, StorageActivitySynthesisTask>);
  FIELD(activityBoard, StorageDictionary<std::string, StorageMergeBoard>);  // of the Easter and the plumbing event
  FIELD(activityLevel, StorageDictionary<std::string, StorageExp>);         // of the plumbing event
  FIELD(activityTasks, StorageDictionary<std::string, StorageActivityTaskGroup>);  // of the plumbing event
  FIELD(activityRankList, StorageDictionary<std::string, StorageRank>);
  FIELD(activityMarchCooking2022, StorageDictionary<std::string, StorageMarchCooking2022>);
  FIELD(activityCookingRankData, StorageDictionary<int32_t, StorageCookingRank>);  // past runs, numbered from 1
  FIELD(activityEaster, StorageDictionary<std::string, StorageActivityEaster>);
  FIELD(metEvents, StorageList<std::string>);  // whose buttons the player has seen at home, by HudEntry::name
};

}  // namespace larkmoor
