#pragma once
#include "game/hotel/windows/LevelPopup.h"

namespace larkmoor {

// Asks before a level is given up that would cost something in an event. The LevelWarning of that event names a window
// of this class, made of the piece "Events/LossWarning":
//
//   class StreakWarning : public LossWarning {
//     void Show(int wins) override { GetItem<Text>("Root/Text")->SetText(Localized("UI_win_streak_warning", wins)); }
//   };
//   REGISTER_WINDOW(StreakWarning, "WinStreak/UIWinStreakWarning", Callback<>(), Callback<>(), 4);
class LossWarning : public LevelPopup {
 public:
  void PrivateAwake() override;
  void OnOpenWindow(const OpenArgs& args) final;

 protected:
  virtual void Show(int atStake) = 0;
  virtual void OnGiveUp(int /*atStake*/) {}

 private:
  void Answer(Callback<>& answer);

  Callback<> quit_, stay_;
  int atStake_ = 0;
};

}  // namespace larkmoor
