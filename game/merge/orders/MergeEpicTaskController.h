#pragma once
#include "game/merge/orders/EpicTaskManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// The notice board: a card for each great order, those that can be filled on top.
class MergeEpicTaskController : public UIWindow {
 public:
  static Ref<MergeEpicTaskController> Instance();  // none unless it is open
  Ref<SceneObject> GetFirstEpicItem() const;       // none without an order

  void OnInitWindowProperty(UIWindowProperty& property) override;
  void PrivateAwake() override;
  void OnOpenWindow(const OpenArgs&) override;
  void OnClickBgMask() override;
  void OnAndroidBackDown() override { OnClickBgMask(); }

 private:
  void RefreshAllItem();
  void RefreshItem(const Ref<SceneObject>& card, const EpicTaskManager::Order& order);
  void OnCompeletTask(int taskId);
  void ShowPreview(const EpicTaskItem& row, Vec2 point);

  TransformBind<SceneObject> cards_{this, "Root/List/Viewport/Content"};
  TransformBind<SceneObject> preview_{this, "Root/PreviewGroup"};
};

}  // namespace larkmoor
