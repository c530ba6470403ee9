#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: letters from the server.
class HotelMailModel : public Manager<HotelMailModel> {
 public:
  bool HasMails() const { return false; }
  void RequestMailList() {}
  void CheckIsHaveNoReadSystemMails() {}
};

}  // namespace larkmoor
