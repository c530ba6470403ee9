#pragma once
#include "engine/types/Record.h"
#include "game/core/Manager.h"
#include "game/merge/board/MergeTypes.h"

namespace larkmoor {

// The bubble at a dry producer that refills it for diamonds or for a video. It hides itself once there are charges.
class MergeRechargeView : public Component {
 public:
  RECORD(MergeRechargeView)

  bool RefreshView(int index);  // false if there is nothing to offer

  void OnWake() override;
  void OnUpdate() override;

 private:
  void OnDiamondsSpeedUp();
  void OnWatchRv();

  int index_ = NoCell, id_ = NoItem;
};

}  // namespace larkmoor
