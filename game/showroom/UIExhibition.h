#pragma once
#include "game/home/decorating/ChoicePanel.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

class RoomItem;
class UIItemGroup;
struct PrizeSource;

namespace Exhibition {

// What may stand in one place of the showroom. It is the home's strip of furniture; a prize that the player lacks says
// where to win it, and leads there while its event runs.
class UIExhibition : public UIWindow, public ChoicePanel {
 public:
  static Ref<UIExhibition> I();  // none unless it is open

  void Show(RoomNode& node, const std::string& itemId, bool onBuy) override;
  void Hide() override;

  // For guides; none beyond the last one.
  Ref<SceneObject> GetExhibitionItemObject(size_t index) const;
  Ref<SceneObject> ConfirmBtn() const;

  void OnInitWindowProperty(UIWindowProperty& property) override {
    property.allowBecomeTopWindow = false;  // the back key is the HUD's, with and without the strip
  }
  void PrivateAwake() override;

 private:
  void OnSelect(RoomItem& item);
  void OnGotoClick();

  TransformBind<SceneObject> strip_{this, "Root/SelectUI"};
  TransformBind<SceneObject> tip_{this, "Root/SelectUI/SelectFurnituresGroup/ButtonGroup/TipGo"};
  Ref<UIItemGroup> choices_;
  int prize_ = 0;                        // that is chosen
  const PrizeSource* source_ = nullptr;  // where it can be won now
};

}  // namespace Exhibition
}  // namespace larkmoor
