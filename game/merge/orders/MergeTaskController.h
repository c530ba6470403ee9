#pragma once
#include "game/config/TaskItemConfig.h"
#include "game/ui/BaseSnapScrollView.h"

namespace larkmoor {

class MergeTaskItem;

enum class EneterTaskViewSource { merge, main };  // over the board, or over the room

// The current board's orders as a row of large cards, that of the day in front. Here they are filled, by their
// TaskSource. It may be opened with a place, whose order then stands in the middle, and with whether that gets a
// pointing hand.
class MergeTaskController : public BaseSnapScrollView {
 public:
  static Ref<MergeTaskController> Instance();  // none unless it is open
  static Ref<MergeTaskController> Open(int taskId);

  EneterTaskViewSource source = EneterTaskViewSource::merge;  // by the scene, unless the opener knows better
  bool isForceShowGuide = false;

  void Refresh();
  void MoveToTaskId(int taskId);  // to the first card if it isn't current
  void MoveToTaskGroup(int nodeId);
  Ref<MergeTaskItem> FindTaskItemByTaskId(int taskId) const;

  // --- For the cards
  bool IsBusy() const { return isInCompleteTaskCd_ || IsClosing(); }
  // Call it before an order is filled: the cards stay as they are, and take no taps, until the guest has had the time
  // to be glad. Then they are filled anew, and `then` is called.
  void HoldStill(Callback<> then = {});
  void GoMerge();

  void OnInitWindowProperty(UIWindowProperty& property) override;
  void OnPrivateAwake() override;
  void OnOpenWindow(const OpenArgs& args) override;
  void OnRefreshData() override;
  void OnCloseWindow(bool destroy) override;
  void OnClickBgMask() override;
  void OnAndroidBackDown() override { OnClickBgMask(); }

 private:
  int IndexOf(int taskId) const;

  std::vector<TaskItemConfig> datas_;
  Ref<SceneObject> dailytaskItem_;
  bool isInCompleteTaskCd_ = false;
  TransformBind<SceneObject> closeBtn_{this, "Root/CloseBtn"};
};

}  // namespace larkmoor
