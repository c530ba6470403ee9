#pragma once
#include <string>

#include "game/core/Manager.h"

namespace larkmoor {

class RoomItem;

// A piece of furniture on the strip: its picture, what it costs, and what comes with it.
class UISelectableItem : public Component {
 public:
  void Init(RoomItem& item);
  RoomItem& Item() const { return *item_; }
  void SetSelected(bool selected);

  static std::string PriceText(const RoomItem& item);  // with the pictures of its currencies

 private:
  void ColorPrice();

  RoomItem* item_ = nullptr;
};

}  // namespace larkmoor
