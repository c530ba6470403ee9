#pragma once
#include <vector>

#include "game/ui/UIWindow.h"

namespace larkmoor {

class HotelUpgradeItem;
class HotelUpgradeModel;

// The facilities of the present hotel, and what the next upgrade of the selected one brings, costs and takes. Its
// argument, if any, is the facility to select.
class UpgradeWindow : public UIWindow {
 public:
  // --- For guides
  void SelectItem(int id);  // and scrolls there
  void OnClickUpgrade();

  void PrivateAwake() override;
  void AddEventListener() override;
  void OnOpenWindow(const OpenArgs& args) override;
  void OnCloseWindow(bool) override;

 private:
  Ref<SceneObject> CellOf(int id) const;
  void Refresh();
  void ShowAttributes(bool withNext);
  void ShowPrice(const HotelUpgradeItem& item);
  void ShowDelivery();
  void OnClickSpeedUp();
  void OnClickVideo();

  TransformBind<SceneObject> cells_{this, "Root/List/Viewport/Content"};
  TransformBind<SceneObject> attributes_{this, "Root/Content/Attributes"};
  TransformBind<SceneObject> idle_{this, "Root/Content/Idle"}, delivering_{this, "Root/Content/Delivering"};
  TransformBind<SceneObject> upgrade_{this, "Root/Content/Idle/UpgradeButton"};
  Ref<HotelUpgradeModel> model_;
  std::vector<int> ids_;  // as their cells lie
  int curId_ = 0;
};

}  // namespace larkmoor
