#pragma once
#include <map>

#include "engine/ui/ScrollView.h"
#include "game/merge/orders/MergeTaskTipsItem.h"

namespace larkmoor {

// The strip of orders beside the board, whichever that is (TaskSource.h). It follows board and orders by itself; those
// that can be filled rise to the top.
class MergeTaskTipsController : public Component {
 public:
  RECORD(MergeTaskTipsController)

  static Ref<MergeTaskTipsController> Instance();  // none unless it is shown

  void InitOrRefresh();     // at once, without sound or movement
  void RefreshDailyTask();  // offers the guide to the order of the day, if the player hasn't had it
  bool IsCanCompleteTasks() const { return anyReady_; }
  void MoveToTop(float seconds);
  float FreeHeight() const;  // of the wall below the last order
  Ref<MergeTaskTipsItem> HintOf(int taskId) const;  // none if it isn't in the strip

  void OnWake() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnLateUpdate() override;

 private:
  using Content = MergeTaskTipsItem::Content;
  std::vector<Content> Gather() const;
  void Refresh(bool animate);
  Ref<MergeTaskTipsItem> MakeHint(int taskId);
  void OnClickHint(int taskId);

  std::map<int, Ref<MergeTaskTipsItem>> hints_;
  std::vector<int> order_;  // of the hints, from the top
  bool stale_ = false, fresh_ = false, anyReady_ = false;
  TransformBind<SceneObject> content_{this, "Viewport/Content"};
  TransformBind<SceneObject> notice_{this, "Viewport/Content/NoTaskItem"};
  TransformBind<SceneObject> arrow_{this, "Viewport/Content/MergeGuideArrow"};
};

}  // namespace larkmoor
