#pragma once
#include "game/ads/VideoLadder.h"
#include "game/core/Manager.h"

namespace larkmoor {

// The home's gifts for videos. They begin anew only once all have been taken: after midnight UTC, or two hours after
// the last video if they were begun on an earlier day.
class WatchVideoTaskModel : public Manager<WatchVideoTaskModel>, public VideoLadder {
 public:
  static constexpr char Window[] = "VexloUI/WatchVideoUI/WatchVideoUI";

  bool IsInit() const { return Config(); }
  bool IsRVUnlocked() const;
  void ResetTask();
  void ClearWatchVideoCD();
  void DebugFullTask();

  const VideoSteps* Config() const override;
  eAdReward Placement() const override { return eAdReward::AdTask; }
  int Count() const override;
  int GetWaitLeftSecond() const override;
  int GetResetLeftTime() const override;
  void TryResetTask() override;

 private:
  RewardOrigin Origin(const ItemData& prize) const override;
  void Advance(const ItemData& prize) override;
};

}  // namespace larkmoor
