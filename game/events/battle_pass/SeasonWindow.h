#pragma once
#include "game/core/EventDispatcher.h"
#include "game/core/events/LiveEvents.h"
#include "game/events/battle_pass/BattlePassActivityModel.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// Belongs to the season in which it is opened, and closes with it.
class SeasonWindow : public UIWindow {
 public:
  void AddEventListener() override {
    EventDispatcher::Instance().AddEventListener(Events::EventBattlePassStateUpdate, this,
                                                 [this] { IsStillOn() ? OnSeasonState() : Leave(); });
  }

 protected:
  virtual void OnSeasonState() {}  // it pays only, by now

 private:
  bool IsStillOn() const {
    const BattlePassActivityModel& pass = BattlePassActivityModel::Instance();
    return pass.IsOn() && &pass.carrier() == season_;
  }
  const Season* season_ = &BattlePassActivityModel::Instance().carrier();
};

}  // namespace larkmoor
