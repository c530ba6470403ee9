#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/ui/PointerEvent.h"
#include "engine/ui/ScrollView.h"
#include "game/sdk/assets/SimpleSceneObjectPool.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// The base of windows with a strip of cards: the one in the middle is the largest, a tap on another brings it there,
// and one beside them counts as behind the window. The derived class names the strip and the cards in OnPrivateAwake,
// then says how many there are:
//
//   void OnPrivateAwake() override { scrollRect = GetItem<ScrollView>("Root/Strip"); }
//   void OnOpenWindow(const OpenArgs&) override { totalCount = int(tasks.size()); RefreshOrInitData(); }
//   void OnRefreshData() override { for (size_t i = 0; i < itemLists.size(); ++i) Show(itemLists[i], tasks[i]); }
class BaseSnapScrollView : public UIWindow, public ClickHandler {
 public:
  virtual void OnPrivateAwake() {}
  virtual void OnRefreshData() {}

  // Once `scrollRect` is set, for those who make cards within OnPrivateAwake. Else it follows that by itself.
  void InitData();
  // Makes or takes away cards at the end until there are `totalCount`.
  void RefreshOrInitData();
  // One of another kind, at this place in the row.
  Ref<SceneObject> AddGameItem(const std::string& path, int order);
  void MoveToIndex(int index);  // into the middle
  void GlideTo(int index);      // the same before the player's eyes
  Ref<SceneObject> GetSceneObjectByIndex(int index) const;

  void PrivateAwake() final;
  void OnPointerClick(const PointerEvent&) override;

 protected:
  std::string itemPath = "Merge/MergeTaskItem";
  int totalCount = 0;
  Ref<ScrollView> scrollRect;
  std::vector<Ref<SceneObject>> itemLists;

 private:
  void MakeRoomAtEnds();
  void ScaleItems();

  std::optional<SimpleSceneObjectPool> pool_;
};

}  // namespace larkmoor
