#pragma once
#include <deque>

#include "game/core/Manager.h"

namespace larkmoor {

// Popups that wait until the player is neither in a level nor in a guide.
class PopUIMgr : public Manager<PopUIMgr> {
 public:
  void SetPop(Callback<> show);  // once, however often it is asked for
  int Count() const { return int(waiting_.size()); }
  void Pop();  // the first, if it may show now

 private:
  std::deque<Callback<>> waiting_;
};

}  // namespace larkmoor
