#pragma once
#include "engine/core/Callback.h"
#include "engine/core/Math.h"
#include "game/ads/AdPlacements.h"
#include "game/config/ItemData.h"

namespace larkmoor {

struct RewardOrigin;
struct VideoSteps;

// Videos that are watched one after the other, with a prize for each and a wait between two. What differs between
// ladders is their row, where they keep their count, and when they begin anew.
class VideoLadder {
 public:
  enum class State { Ready, Loading, Waiting, Done };

  virtual const VideoSteps* Config() const = 0;  // none: it has no steps
  virtual eAdReward Placement() const = 0;
  virtual int Count() const = 0;  // steps taken, which is the index of the next
  virtual int GetWaitLeftSecond() const = 0;
  virtual int GetResetLeftTime() const = 0;  // seconds; below 0 while that isn't known
  virtual void TryResetTask() = 0;           // begins anew if that is due

  int Steps() const;
  ItemData Reward(int step) const;  // nothing beyond the lists
  bool IsSpecialReward(int step) const;
  bool IsAdAllWatched() const { return Count() >= Steps(); }
  State GetState() const;
  bool CanWatchAd() const { return GetState() == State::Ready; }

  // Plays the next step's video, and pays for it whoever is still looking: the prize flies from `from`. False, and no
  // call, if none may be shown.
  bool Watch(engine::Vec2 from = {}, engine::Callback<bool /*watched*/> then = {});

 protected:
  ~VideoLadder() = default;
  virtual RewardOrigin Origin(const ItemData& prize) const = 0;
  virtual void Advance(const ItemData& prize) = 0;
  virtual void OnWatch(bool /*watched*/, const ItemData& /*prize*/) {}
};

}  // namespace larkmoor
