// The piggy bank on the home screen.
#include "game/events/piggy_bank/PiggyBankABTestModel.h"
#include "game/events/piggy_bank/PiggyBankActivityModel.h"
#include "game/home/hud/HudEntry.h"

namespace larkmoor {
namespace {

bool PiggyBankCheck() {
  PiggyBankActivityModel& bank = PiggyBankActivityModel::Instance();
  if (!bank.IsActivityOpened()) return false;
  bank.ShouldAddLevelWin = false;
  return bank.PopUI();
}

}  // namespace

REGISTER(AfterMergeStep, 1, PiggyBankCheck);
REGISTER(OnHudOpen, [] { PiggyBankABTestModel::Instance().CheckUserGroup(); });

}  // namespace larkmoor
