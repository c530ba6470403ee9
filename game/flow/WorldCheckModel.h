#pragma once
#include <set>
#include <string_view>
#include <vector>

#include "game/core/Manager.h"
#include "game/core/Registry.h"

namespace larkmoor {

class UIWindow;

// Something that the home may want to show when the player arrives. It is a routine, and the next one's turn comes when
// it has ended: so windows needn't know who opened them, and however one is closed, the chain goes on.
//
//   Routine CheckDay30() {
//     if (DailyBonusModel::Instance().IsDue()) co_await WorldCheckModel::Show(UIManager::Instance().OpenWindow(Path));
//   }
//   REGISTER(HomeCheck, "WorldCheckModel.CheckDay30", CheckDay30);
struct HomeCheck {
  std::string_view name;
  Routine (*run)();
};

// A reason for the chain to wait, such as a guide that is running. It also waits while the player isn't at home.
struct HomeCheckPause {
  bool (*holds)();
};

// Runs the home's checks one after the other, in the order of game/app/HomeChecks.cpp.
class WorldCheckModel : public Manager<WorldCheckModel> {
 public:
  struct Chain {
    std::vector<std::string> names;
    std::vector<std::vector<std::string>> exclusive;  // of each group, only one shows something in a pass
    std::vector<std::string> notAtFirst;              // skipped until FirstLoginOver, and so again after a scene
    std::vector<std::string> notSoon;                 // and these while the player is new to the game
    bool (*isNewPlayer)() = [] { return false; };
    std::vector<std::string> spaced;  // after one of these, none of them for a while; nor ever right after a scene
    double pause = 0;                 // seconds
  };
  void Init(Chain chain);
  const std::vector<std::string>& GetAllCheckFuncName() const { return chain_.names; }

  void RestartCheck();
  void StopCheck() { pass_.Stop(); }
  void FirstLoginOver() { firstLogin_ = afterScene_ = false; }
  bool IsFirstLogin() const { return firstLogin_; }
  bool IsChecking() const { return pass_.Running(); }
  static bool IsStopCheck();  // whether the chain has to wait

  // For the check whose turn it is.
  static Routine Show(Ref<UIWindow> window);  // until it is closed; none: nothing was shown
  static Routine ShownIf(bool shown);         // for a model that opens what is due and says so; the chain waits for it
  static void AddChainNameToFilter();         // it has shown something else than a window

  void OnWake() override;

 private:
  Routine Pass();
  bool IsFiltered(const std::string& name) const;

  Chain chain_;
  std::set<std::string> shown_;  // in this pass
  std::string turn_;
  RoutineHandle pass_;
  bool firstLogin_ = true;
  bool afterScene_ = false;
  double quietUntil_ = 0;
};

}  // namespace larkmoor
