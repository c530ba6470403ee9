#pragma once
#include "engine/core/Callback.h"
#include "game/merge/board/MergeTypes.h"

namespace larkmoor {

enum class eAdReward;

// What the board offers for a video: the next level of something just merged, twice the charges for a producer that has
// run dry, a balloon with something that the orders need, and a mystery box after an order.
class VideoOffers : BoardRules {
 public:
  using BoardRules::BoardRules;
  enum Offer { LevelUp, DoubleRecharge };

  // Plays a video, during which no bubble bursts. `ended` is called exactly once, or never if there is none.
  static void Play(eAdReward place, engine::Callback<bool /*watched*/> ended);

  // --- On a cell, for a while. They move with its item, and end with it.
  MergeWait TimeLeft(Offer offer, int index) const;
  bool CanShow(Offer offer, int index) const;  // it runs, and there is a video for it
  // After the video. It may have lasted longer than the offer, but the cell must still hold that item.
  MergeAnswer Take(Offer offer, int index, int id);
  bool OfferDoubleRecharge(int index);  // whether it is made

  // --- Gifts, each with a pause that begins when it is shown
  int LaunchBalloon();     // its item, if one is due now; else NoItem
  bool OfferMysteryBox();  // whether one is due now

  // --- For the other rules of the board
  void AddRvLevelUpMergeCount(int mergedId);
  int GetOccurRvlevelUpRate(int mergedId) const;  // in percent
  void MergeToProductRvLevelUpItem(int index, int mergedId);
  void Freeze(const MergeCell& cell);
  void Thaw(const MergeCell& cell);
};

}  // namespace larkmoor
