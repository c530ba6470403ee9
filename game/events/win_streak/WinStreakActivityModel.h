#pragma once
#include <optional>
#include <string>

#include "game/events/frame/ActivityEntityBaseModel.h"
#include "game/rewards/OwedPrize.h"

namespace larkmoor {

struct StorageActivityWinStreak;

// The win streak: hotel levels won in a row. Each win brings golden orders into the next level, whose guests never lose
// patience, and every third one a gift. Whoever loses or leaves a level begins anew; so while one runs, the save holds
// no streak. A gift that isn't taken waits in the RewardSendCenter, and comes by itself after the event.
class WinStreakActivityModel : public ActivityEntityBaseModel<WinStreakActivityModel> {
 public:
  static constexpr int WINSTREAK_CYCLE = 3;  // wins from one gift to the next

  void OnWake() override { activityName = "WinStreak"; }
  void InitFromServerData(const ResActivity& record) override;
  bool IsActivityOpened() const override;

  int GetWinLevelContinuousAmount() const;  // wins in a row; 0 while it isn't open
  int GetGoldenOrderCount() const;          // that they bring into a level

  // --- The next gift, or the one that waits
  int StepsToGift() const;      // wins of the cycle; all of them while it waits
  int PrizesInGift() const;     // 0 if the tables have none
  Rewards::Items Gift() const;  // what may be in it; what is in it once it waits
  bool CanGetReward() const;
  void GetReward(Callback<> then = {});  // opens it, if it waits

  // --- A level
  void OnLevelStart(int levelId);
  void OnLevelSuccess();
  void OnLevelFail() { played_.reset(); }
  void OnLevelEnd() { played_.reset(); }
  bool NeedWarning() const;  // giving it up would end a streak

  // --- By itself: a gift at once, and the event once a day
  bool CheckAutoPop() const;
  void ReportAutoPop();
  void NoteVisit();  // its window has opened, by itself or not: that will do for today

  std::string Debug_SetWinTimes(int wins);

 private:
  StorageActivityWinStreak* Run() const;  // none while there is no run
  OwedPrize Waiting() const { return {ActivityId, ActivityType}; }

  // What the running level has taken out of the save. Its run may end before it does.
  struct Played {
    std::string run;
    int wins;
    OwedPrize gift;
    int64_t end;
  };
  void OweGift(StorageActivityWinStreak& run, const Played& played);
  std::optional<Played> played_;
};

// The paths of its windows.
namespace WinStreakWindows {
inline constexpr char Main[] = "WinStreak/UIWinStreak", Help[] = "WinStreak/UIWinStreakHelp",
                      Warning[] = "WinStreak/UIWinStreakWarning";
}

}  // namespace larkmoor
