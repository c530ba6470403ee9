#pragma once
#include "game/hotel/level/LevelTypes.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

class GoalRows;
class HotelLevelObjectiveItemController;

// The gate to the next level: its goal, the boosters to take along, and Play. Nothing is spent here; the level does
// that as it starts. An event that wants the screen back afterwards opens it by its path with the argument false, and
// hears OnActivityLevelObjClose.
class LevelObjWindow : public UIWindow {
 public:
  // No level is ever closed: a player who has spent stars on furniture needs more than the hotel has levels.
  static Ref<LevelObjWindow> TryOpen(UIWindowType type = UIWindowType::PopupTip);

  void OnClickPlay();
  Ref<HotelLevelObjectiveItemController> Booster(int itemId) const;  // none but for 601 to 603

  void PrivateAwake() override;
  void OnOpenWindow(const OpenArgs& args) override;
  void OnCloseWindow(bool destroy) override;

 private:
  void Fill();
  void OfferGuides();
  void OnClickClose();
  std::vector<int> ChosenBoosters() const;

  TransformBind<SceneObject> play_{this, "Root/LevelGroup/PlayButtonGroup"};
  int levelId_ = 0;
  bool backToHome_ = true;
};

}  // namespace larkmoor
