#pragma once
#include "game/ui/UIWindow.h"

namespace larkmoor {

// Shows a gift for a moment, in which nothing can be touched.
class GiftGroupController : public UIWindow {
 public:
  static constexpr char Path[] = "VexloUI/Invite/GiftGroup";
  void Init(Callback<> then) { Start(Show(std::move(then))); }

 private:
  Routine Show(Callback<> then);
};

}  // namespace larkmoor
