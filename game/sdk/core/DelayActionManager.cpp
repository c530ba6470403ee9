#include "game/sdk/core/DelayActionManager.h"

#include "engine/core/MainThread.h"

namespace larkmoor {

void DelayActionManager::DebounceInMainThread(const std::string& key, int milliseconds, std::function<void()> action) {
  if (milliseconds < 1) return action();
  if (!OnMainThread()) return PostToMain([=] { DebounceInMainThread(key, milliseconds, action); });
  Instance().waiting_[key] = {GameClock().RealTime() + milliseconds / 1000.0, std::move(action)};
}

void DelayActionManager::OnUpdate() {
  const double now = GameClock().RealTime();
  std::vector<Last> due;
  std::erase_if(waiting_, [&](auto& entry) {
    if (now < entry.second.due) return false;
    due.push_back(std::move(entry.second));
    return true;
  });
  for (Last& last : due) Guarded("delayed action", last.action);
}

}  // namespace larkmoor
