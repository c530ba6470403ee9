#include "game/flow/WorldCheckModel.h"

#include <algorithm>

#include "engine/app/Trace.h"
#include "engine/core/World.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/HomeEvents.h"
#include "game/flow/SceneFsm.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

bool Has(const std::vector<std::string>& names, const std::string& name) { return std::ranges::count(names, name) > 0; }

}  // namespace

void WorldCheckModel::OnWake() {
  EventDispatcher::Instance().AddEventListener(Events::OnDialogueEnter, this,
                                               [this] { firstLogin_ = afterScene_ = true; });
}

void WorldCheckModel::Init(Chain chain) {
  StopCheck();
  chain_ = std::move(chain);
  firstLogin_ = true;
  afterScene_ = false;
  quietUntil_ = 0;
}

void WorldCheckModel::RestartCheck() {
  StopCheck();
  shown_.clear();
  pass_ = Start(Pass());
}

bool WorldCheckModel::IsStopCheck() {
  const SceneFsm& scenes = SceneFsm::Instance();
  return scenes.GetCurrSceneType() != SceneType::Home || scenes.IsChanging() ||
         std::ranges::any_of(Registered<HomeCheckPause>(), [](const HomeCheckPause& pause) { return pause.holds(); });
}

Routine WorldCheckModel::Pass() {
  const auto& checks = Registered<HomeCheck>();
  for (const std::string& name : chain_.names) {
    co_await Until{[] { return !IsStopCheck(); }};  // at least a frame: a guide that was asked for has begun by then
    const auto check = std::ranges::find(checks, name, &HomeCheck::name);
    if (check == checks.end() || IsFiltered(name)) {
      Trace::Tell("check", name + " skipped");
      continue;
    }
    turn_ = name;
    try {
      co_await check->run();
    } catch (...) {
      LogFailure(name);
    }
    if (!shown_.contains(name)) Trace::Tell("check", name + " passed");
  }
}

bool WorldCheckModel::IsFiltered(const std::string& name) const {
  if (firstLogin_ && Has(chain_.notAtFirst, name)) return true;
  if (Has(chain_.notSoon, name) && chain_.isNewPlayer()) return true;
  if (Has(chain_.spaced, name) && (afterScene_ || engine::GameClock().RealTime() < quietUntil_)) return true;
  return std::ranges::any_of(chain_.exclusive, [&](const std::vector<std::string>& group) {
    return Has(group, name) &&
           std::ranges::any_of(group, [&](const std::string& other) { return shown_.contains(other); });
  });
}

Routine WorldCheckModel::Show(Ref<UIWindow> window) {
  if (!window) co_return;
  AddChainNameToFilter();
  co_await window->Closed();
}

Routine WorldCheckModel::ShownIf(bool shown) {
  if (!shown) co_return;
  AddChainNameToFilter();
  co_await Until{[] { return !IsStopCheck(); }};
}

void WorldCheckModel::AddChainNameToFilter() {
  WorldCheckModel& self = Instance();
  if (!self.IsChecking() || !self.shown_.insert(self.turn_).second) return;
  if (Has(self.chain_.spaced, self.turn_)) self.quietUntil_ = engine::GameClock().RealTime() + self.chain_.pause;
  Trace::Tell("check", self.turn_ + " shown");
}

}  // namespace larkmoor
