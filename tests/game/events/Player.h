#pragma once
#include "game/events/frame/ActivityModel.h"
#include "game/merge/board/MergeManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/wallet/UserData.h"
#include "tests/game/Program.h"

namespace larkmoor {

// A player for whom all is open, without a server, on Sunday the 31st of January 2027 at noon.
struct EventPlayer : Program {
  static constexpr int64_t Sunday = 1'801'396'800'000, Minute = 60'000, Hour = 60 * Minute, Day = 24 * Hour;
  Activity::Model& schedule = Activity::Model::Instance();

  EventPlayer() : Program({.headless = true, .now = Sunday}) {
    GameClock().SetDeviceOffset(0);
    StorageManager::Instance().Init();
    StorageManager::Instance().Clear();
    HomeSave().unlockNodeCount = 49;
    MergeManager::Instance().Refresh();
    schedule.Init();
  }

  static void At(int64_t sinceSunday) { GameClock().SetDeviceTime(Sunday + sinceSunday); }
  static void Pass(int64_t time) { GameClock().SetDeviceTime(GameClock().DeviceTime() + time); }
  static int Diamonds() { return UserData::Instance().GetRes(ResourceId::Diamond); }

  static ResActivity RunOf(std::string type, int64_t start, int64_t end, int64_t rewardEnd) {
    return {.ActivityId = type + "-1",
            .ActivityType = type,
            .StartTime = uint64_t(Sunday + start),
            .EndTime = uint64_t(Sunday + end),
            .RewardEndTime = uint64_t(Sunday + rewardEnd)};
  }
  void Announce(std::vector<ResActivity> runs) { schedule.ParseActivityServerData({.Activities = std::move(runs)}); }
};

}  // namespace larkmoor
