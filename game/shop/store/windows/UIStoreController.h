#pragma once
#include "game/shop/store/windows/ShopWindow.h"

namespace larkmoor {

// The short way to diamonds, for those who lack some in a level or at an upgrade. At first it shows only a few.
class UIStoreController : public ShopWindow {
 public:
  static Ref<UIStoreController> Open();

  void PrivateAwake() override;
  void OnOpenWindow(const OpenArgs&) override;
  void OnCloseWindow(bool destroy) override;

 private:
  Ware More();
  void Expand();

  bool expanded_ = false;
};

}  // namespace larkmoor
