#pragma once
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/render/Bitmap.h"
#include "game/config/ItemData.h"

namespace larkmoor {

// What a room's photo says to those who see it, and what showing it to them pays: once, whatever the room looks like
// then.
//
//   const ShareOffer offer = ShareOffer::Of(room->Id());
//   offer.Share(photo, {this, [this](bool shared) { … }});
struct ShareOffer {
  std::vector<int> rooms;   // a share of one counts for all of these
  std::string title, text;  // keys
  ItemData reward;

  static ShareOffer Of(int roomId);  // without rooms if its photo can't be shared

  bool IsOpen() const;      // there is a way to share it
  bool IsRewarded() const;  // and it still pays
  std::string RewardText() const;
  // Puts the photo on the game's server and hands its address to the player's friends. The reward is the player's in
  // the same moment. `then` is called once, unless its owner has gone; after a failure the player has been told.
  void Share(const engine::Bitmap& photo, engine::Callback<bool /*shared*/> then) const;
  void Pay() const;  // that reward, if it is still due: Share does it by itself
};

}  // namespace larkmoor
