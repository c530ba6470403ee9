#pragma once
#include "engine/ui/Toggle.h"
#include "game/core/TransformBind.h"

namespace larkmoor {

// A booster to take into a level. It is locked, or can be chosen or bought, or works without end for a while.
class HotelLevelObjectiveItemController : public Component {
 public:
  RECORD(HotelLevelObjectiveItemController)
  FIELD(itemId, int) = 0;
  FIELD(sound, std::string);  // as it is chosen

  bool IsSelect() const { return toggle_->on; }  // never an endless one: the level applies that by itself
  void Choose() { toggle_->SetOn(true); }        // as a tap does

  void OnWake() override;

 private:
  int EndlessSeconds() const;
  void Refresh();
  void OnToggled(bool chosen);
  void OnClickLock();

  TransformBind<Toggle> toggle_{this, "Item"};
};

}  // namespace larkmoor
