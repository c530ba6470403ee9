#pragma once
#include "game/flow/guides/WorldGuide.h"

namespace larkmoor {

class GuideViews;

// Puts one step of a guide on the screen, and keeps hole, hand and words in their places. Under its mask no window
// hears the back key, which could close what the step points at: the key counts as a touch beside the hole.
class GuideStage : public Referable {
 public:
  Callback<bool /*inside*/> onTouch;

  void Show(HotelWorldGuideData data);
  const GuideStep& Shown() const { return shown_; }
  bool Follow();  // once a frame; false if there is nothing, or no longer anything, to point at
  bool IsPlaced() const { return placed_; }
  HotelWorldGuideData Finish();  // the player has done it: sounds, reports and hides
  void Hide();

 private:
  void Place(bool init);
  void Speak();
  void OnBackKey();

  Ref<GuideViews> views_;  // made for the first step
  GuideStep shown_;
  double placeAt_ = 0;
  bool placed_ = false;
};

}  // namespace larkmoor
