// The piggy bank on the home screen.
#include "engine/animation/Tween.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/config/remote/PiggyBankABTestModel.h"
#include "game/config/remote/PiggyBankConfigManager.h"
#include "game/core/Format.h"
#include "game/events/piggy_bank/PiggyBankActivityModel.h"
#include "game/flow/HudEntry.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

PiggyBankActivityModel& Piggy() { return PiggyBankActivityModel::Instance(); }

// Its button, which counts up to what the bank holds.
class PiggyBankButtonController : public Component {
 public:
  void OnEnable() override { LarkmoorBiManager::SendGameEvent(GameEventPiggyBankIconShow); }

  // While a count runs, this returns before TakeLastShown is called, so the count ends
  // undisturbed. With 120 shown last and 150 now, the button starts at 120 and counts up to 150;
  // with 200 and 30, it shows 30 at once.
  void ReloadFromData() {
    if (counting_.Running()) return;
    const int last = Piggy().TakeLastShown(), now = Piggy().Diamonds();
    Object().Need("Root/Full")->SetActive(Piggy().IsFull());
    Object().Need("Root/Progress")->SetActive(!Piggy().IsFull());
    Show(std::min(last, now));
    if (last < now) counting_ = Count(last, now, 1, {this, &PiggyBankButtonController::Show});
  }

 private:
  // Called for each step of the count too, and looks the bank up each time: if it is gone by then,
  // the last picture stays.
  void Show(int64_t amount) {
    const auto* bank = Piggy().GetConfig();
    if (!bank) return;
    // The floor of 1 keeps a RewardUp of 0 from being a divisor.
    Object().Find<Slider>("Root/Progress")->SetValue(float(amount) / float(std::max(bank->RewardUp, 1)));
    Object().Find<Text>("Root/Progress/ProgressText")->SetText(Format("{0}/{1}", amount, bank->RewardUp));
  }

  Tween counting_;
};

void OpenBank() {
  UIManager::Instance().OpenWindow(PiggyBankWindows::Main);
  LarkmoorBiManager::SendGameEvent(GameEventPiggyBankIconClick);
}

// The tests run from left to right, so the window opens only in an open activity with diamonds
// pending; otherwise the step answers false.
bool ShowGain() {
  return Piggy().IsActivityOpened() && Piggy().Pending() > 0 &&
         UIManager::Instance().OpenWindow(PiggyBankWindows::Gain);
}

}  // namespace

REGISTER(
    HudEntry, .name = "PiggyBank", .type = ButtonType::PiggyBank, .icon = "piggy_bank/icon", .label = "UI_hud_piggy",
    .shown = [] { return Piggy().IsShown(); },
    .badge = [] { return int(Piggy().IsFull() || Piggy().IsActivityInReward()); }, .tap = OpenBank,
    .look = "PiggyBank/PiggyBankButton",
    .refresh = [](SceneObject& button) { button.GetOrAdd<PiggyBankButtonController>()->ReloadFromData(); });
REGISTER(AfterMergeStep, 1, ShowGain);
REGISTER(OnHudOpen, [] { PiggyBankABTestModel::Instance().CheckUserGroup(); });

}  // namespace larkmoor
