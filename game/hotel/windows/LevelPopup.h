#pragma once
#include "game/ui/UIWindow.h"

namespace larkmoor {

// A window over a level. It is dressed for the map's season, and goes when the level is cleared away.
class LevelPopup : public UIWindow {
 public:
  void AddEventListener() override;

 protected:
  // If a live event has something to lose with this level, closes this window for that event's warning, which calls
  // one of the two, and says so. They must not depend on this window.
  bool WarnOfLosses(Callback<> quit, Callback<> stay);
};

void DressForSeason(const UIWindow& window);  // its "Root/BGGroup"
void OfferDiamonds();                         // to somebody who has too few

}  // namespace larkmoor
