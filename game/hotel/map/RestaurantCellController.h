#pragma once
#include <optional>

#include "game/core/TransformBind.h"
#include "game/hotel/map/HotelRestaurantModel.h"

namespace larkmoor {

class RestaurantDownloadButtonController;
class RestaurantNameController;

// One hotel on the world map: in colour and with its guests once it is open, grey and locked before.
class RestaurantCellController : public Component {
 public:
  // A `veiled` one looks closed until its unlock has been shown.
  void SetData(const HotelWorldMapConfig& map, bool veiled);
  int MapId() const;
  bool IsVeiled() const { return veiled_; }
  bool CanEnter() const;  // it is open, and all of it is on the device

  void SetSelected(bool selected);
  void MainClicked();
  Routine PlayUnlockAnima();

  Callback<> ClickedAction;  // only if it can be entered
  Callback<> onDownloadEnd;

 private:
  bool IsOpen() const;
  bool IsReady() const;
  void Refresh();
  void ShowLockBubble();
  void ShowProgress();

  TransformBind<SceneObject> bubble_{this, "Root/LockBubble"}, progress_{this, "Root/UnlockProgress"};
  std::optional<HotelRestaurantModel> map_;
  Ref<RestaurantNameController> name_;
  Ref<RestaurantDownloadButtonController> download_;
  bool veiled_ = false, selected_ = false;
};

}  // namespace larkmoor
