#pragma once
#include <vector>

#include "game/core/TransformBind.h"
#include "game/home/decorating/ChoicePanel.h"

namespace larkmoor {

class RoomItem;
class UIDecorationMainController;
class UISelectableItem;

// The strip with a place's furniture. A tap on a piece tries it on the spot; the buttons beside them take it.
class UIItemGroup : public Component, public ChoicePanel {
 public:
  static constexpr float SecondsToSlide = 0.3f;
  bool ShowGuide = false;               // the next time only, an arrow points at each piece
  Callback<RoomItem&> onSelect, onTap;  // a tap selects, too

  void Init(UIDecorationMainController& screen);
  void Show(RoomNode& node, const std::string& itemId, bool onBuy) override;
  void Hide() override;
  void SelectItem(RoomItem& item, std::string_view move);

  void OnSelectionConfirmClick();  // for its price, or because it is the player's already
  void OnWatchAdsClick();
  const Ref<SceneObject>& ConfirmSelectBtn() const { return confirm_; }
  Ref<SceneObject> CellAt(size_t index) const;  // none beyond the last one

 private:
  bool TakesTaps() const;
  void MakeCells(RoomNode& node);
  void UpdateButtons();

  TransformBind<SceneObject> group_{this, "SelectFurnituresGroup"};
  TransformBind<SceneObject> cellRow_{this, "SelectFurnituresGroup/FurnituresLayout"};
  TransformBind<SceneObject> confirm_{this, "SelectFurnituresGroup/ButtonGroup/ConfirmSelectButton"};
  TransformBind<SceneObject> video_{this, "SelectFurnituresGroup/ButtonGroup/WatchVideoGetButton"};
  Ref<UIDecorationMainController> screen_;
  std::vector<Ref<UISelectableItem>> cells_;
  RoomItem* selected_ = nullptr;
  bool lightsOff_ = false, watching_ = false;
};

}  // namespace larkmoor
