#pragma once
#include "game/config/ItemData.h"
#include "game/events/frame/ModelBase.h"
#include "game/events/speed_race/Race.h"
#include "game/rewards/OwedPrize.h"

namespace larkmoor {

namespace SpeedRace {
struct RaceRewardConfig;
}

// The speed race: who passes five hotel levels first? It begins with its event. Rivals play only while the game does,
// but then they never rest.
class SpeedRaceActivityModel : public Activity::ModelBase<SpeedRaceActivityModel> {
 public:
  void OnWake() override;
  void OnUpdate() override;
  void InitFromServerData(const ResActivity& record) override;

  // --- The race that is on. Without one there are no racers, and no place.
  std::vector<Race::Racer> Racers() const;
  int Levels() const;       // that it takes
  int Done() const;         // of them, by the player
  int Place() const;        // the player's
  int TakeNewSteps();       // levels that have counted since this was last asked
  bool IsFinished() const;  // and paid

  // --- Its end
  bool CheckCanFinishActivity() const;     // the player has passed all, and awaits the prize
  std::vector<ItemData> FinishActivity();  // pays it; what the player has got
  const SpeedRace::RaceRewardConfig* FindRankRewardConfig(int place) const;

  // --- By themselves, once while the game runs: the invitation, and later how the race stands
  bool TryPopLoginUI();
  bool TryPopMainUI();
  static void OpenWindow();

  void SetDone(int racerId, int levels);  // for testers

 private:
  StorageSpeedRaceActivity* Run() const;  // none before it begins
  void OnLevelPass();
  OwedPrize Prize() const { return {ActivityId(), ActivityType(), "prize"}; }
  void OwePrize() const;
  void OnBoost(Race::Boost boost);

  int newSteps_ = 0;
  float sincePlayed_ = 0;
  bool invited_ = false, reminded_ = false;
};

// The paths of its windows.
namespace SpeedRaceWindows {
inline constexpr char Login[] = "EventLevelRace/EventRaceLogin", Main[] = "EventLevelRace/EventRaceMain";
}

}  // namespace larkmoor
