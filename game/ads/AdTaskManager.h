#pragma once
#include <string>

#include "game/ads/VideoLadder.h"
#include "game/core/Manager.h"

namespace larkmoor {

// The ad task: a ladder that begins anew each day, taken or not, at a second of the UTC day that the table "global"
// names. The daily video shop has taken its place in the game: it sleeps until its window is opened.
class AdTaskManager : public Manager<AdTaskManager>, public VideoLadder {
 public:
  static constexpr char Window[] = "VexloUI/AdTask/WatchVedioUI";

  void InitData();  // wakes it, if the player's group has a row
  void Dispose();
  bool IsInit() const { return isInit_; }
  int ConfigID() const;
  bool GetOpenStatus() const;
  bool ShouldAutoPopAdTask();  // true if it has opened its window
  void Reset();
  void DEBUG_ClearCD();
  std::string DEBUG_Print() const;

  bool IsFromMain = true;  // for reports: its window was opened from the home, not from the store

  const VideoSteps* Config() const override;
  eAdReward Placement() const override { return eAdReward::E_AdTaskNew; }
  int Count() const override;
  int GetWaitLeftSecond() const override;
  int GetResetLeftTime() const override;
  void TryResetTask() override;

 private:
  RewardOrigin Origin(const ItemData& prize) const override;
  void Advance(const ItemData& prize) override;
  void OnWatch(bool watched, const ItemData& prize) override;
  void RefreshRedPoint();

  bool isInit_ = false;
};

}  // namespace larkmoor
