#pragma once
#include <deque>
#include <string>
#include <vector>

#include "game/rewards/Rewards.h"
#include "game/rewards/Underway.h"

namespace larkmoor {

class RewardBoxWindow;

// Lets chests and boxes be seen one after the other. All that they hold is the player's already, so one that is never
// seen, because the scene changes or the game ends, costs nothing.
class RewardBoxQueue : public Manager<RewardBoxQueue> {
 public:
  using Opener = std::function<Ref<RewardBoxWindow>(const Rewards::Items&)>;

  // `then` is called exactly once: when its window is gone, however that came about, or soon if it holds nothing.
  void Add(Rewards::Items granted, Opener open, Callback<> then, RewardBoard board = RewardBoard::Main);
  void AddChest(Rewards::Items granted, ChestType chest, Callback<> then, RewardBoard board = RewardBoard::Main);
  void AddBox(Rewards::Items granted, GiftBoxType box, Callback<> then, RewardBoard board = RewardBoard::Main);

  Ref<RewardBoxWindow> Current() const;
  bool IsBusy() const { return showing_ || !waiting_.empty(); }

  void OnWake() override;
  void OnUpdate() override;

 private:
  struct Entry {
    Rewards::Items items;
    Opener open;
    Callback<> then;
    RewardBoard board;
    std::vector<Underway> underway;
  };
  void ShowNext();

  std::deque<Entry> waiting_;
  Ref<RewardBoxWindow> window_;
  Callback<> then_;
  bool showing_ = false;
};

}  // namespace larkmoor
