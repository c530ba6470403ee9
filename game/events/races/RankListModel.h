#pragma once
#include "game/core/Manager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// Not open yet: the star cup.
class RankListModel : public Manager<RankListModel> {
 public:
  bool IsActivityOpened() const { return false; }
  bool IsNextSubActivityCanStart() const { return false; }
  bool CanPopStartActivityWnd() const { return false; }
  bool TryFlyStar() { return false; }
  Ref<UIWindow> PopStartActivityWnd() { return {}; }
};

}  // namespace larkmoor
