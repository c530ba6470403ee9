#pragma once
#include "game/shop/store/windows/ShopWindow.h"

namespace larkmoor {

// The gift shop. Its opener names the page: 0 bundles, 1 daily deals, 2 flash sale, 3 and 4 diamonds and coins.
//
//   UIManager::Instance().OpenWindow(UINameConst::ShopUI, {page});
class ShopControllerNew : public ShopWindow {
 public:
  static Ref<ShopControllerNew> Instance();  // none unless it is there
  static void InitPool();                    // reads the templates ahead, for the first visit

  void MoveToIndex(int page);

  // For guides.
  Ref<ShopCell> FindPiggyItem() const;
  Ref<SceneObject> FindFlashItemRefreshTrans() const;

  void PrivateAwake() override;
  void OnOpenWindow(const OpenArgs& args) override;
  void OnUpdate() override;

 private:
  static constexpr int Tabs = 4;
  Ref<SceneObject> Tab(int index) const;
  void Highlight(int tab);

  int currentIndex_ = -1;
  std::optional<float> cameToRestAt_;  // a tab that was tapped stays lit until the player scrolls away
};

}  // namespace larkmoor
