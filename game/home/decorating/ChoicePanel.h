#pragma once
#include <string>

#include "game/core/Manager.h"

namespace larkmoor {

class RoomNode;

inline constexpr char ShowroomPanel[] = "Exhibition/UIExhibition";

// Where the player picks a place's furniture: UIItemGroup, or in the showroom a window of its own. It ends by
// UIDecorationMainController's Take or CancelSelection.
class ChoicePanel {
 public:
  // With this choice on trial; without one the place's own, or its first. `onBuy`: the place was paid for just now.
  virtual void Show(RoomNode& node, const std::string& itemId, bool onBuy) = 0;
  virtual void Hide() = 0;

 protected:
  ~ChoicePanel() = default;
};

}  // namespace larkmoor
