#pragma once
#include <optional>

#include "engine/animation/Tween.h"
#include "game/hotel/level/LevelTypes.h"
#include "game/hotel/windows/LevelPopup.h"
#include "game/rewards/Underway.h"

namespace larkmoor {

struct LevelState;

// What a won level has brought: its star flies up, and its coins are counted and follow. All that is the player's
// already; only the video's second helping is granted here. It takes the stars, the coins, the level's id and its
// number. However it is closed, the player goes home.
class LevelResultController : public LevelPopup {
 public:
  Ref<SceneObject> RowOf(eConditionType goal) const;  // for events to point at

  void ShowSample();  // as it stands once all is counted

  void PrivateAwake() override;
  void OnOpenWindow(const OpenArgs& args) override;
  void OnCloseWindow(bool destroy) override;
  void OnAndroidBackDown() override;

 private:
  void Fill(int levelId, int number, const LevelState& level);
  void FillRows(const LevelState& level);
  void ShowBill();
  Routine Show();
  void FlyStar();
  void CountCoins(int from, int to, float seconds);
  void FlyCoins(Callback<> then = {});
  void OnClickRV();
  void ShowDoubled();
  void OnClickContinue();

  TransformBind<SceneObject> star_{this, "Root/StarGroup"}, coins_{this, "Root/ResultGroup/CoinsGained"};
  TransformBind<SceneObject> rows_{this, "Root/ResultGroup/GuestsNeeds"}, buttons_{this, "Root/ButtonGroup"};
  std::optional<Underway> starsToCome_, coinsToCome_;  // the bar leaves them out
  int stars_ = 0, money_ = 0;
  bool inVideo_ = false;
  Tween counting_;
};

}  // namespace larkmoor
