#pragma once
#include <functional>
#include <string>

#include "game/ads/AdPlacements.h"
#include "game/core/Manager.h"

namespace larkmoor {

// Beside an advert's button: reports each time that the player could have taken the offer, once for each appearance.
class AdPlacementMonitor : public Component {
 public:
  using CustomCheck = std::function<bool()>;

  void OnWake() override;
  void OnDisable() override { validShould_ = false; }

 protected:
  virtual bool IsOffered() const = 0;
  virtual void Report() const = 0;

  CustomCheck customCheck_;
  bool validShould_ = false;  // this appearance has been reported

 private:
  void Check();
};

// The button must also be on the screen, and the video allowed.
class AdRewardedVideoPlacementMonitor : public AdPlacementMonitor {
 public:
  static void Bind(SceneObject& button, eAdReward pos, CustomCheck check = {});  // again: in place of that before

 private:
  bool IsOffered() const override;
  void Report() const override;

  eAdReward pos_{};
};

class AdOfferWallPlacementMonitor : public AdPlacementMonitor {
 public:
  static void Bind(SceneObject& button, std::string placement, CustomCheck check = {});

 private:
  bool IsOffered() const override { return !placement_.empty(); }
  void Report() const override;

  std::string placement_;
};

}  // namespace larkmoor
