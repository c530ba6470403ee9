#include "game/home/hud/PopUIMgr.h"

#include <algorithm>

#include "game/flow/SceneFsm.h"
#include "game/flow/guides/WorldGuideManager.h"

namespace larkmoor {

void PopUIMgr::SetPop(Callback<> show) {
  if (std::ranges::find(waiting_, show) == waiting_.end()) waiting_.push_back(std::move(show));
}

void PopUIMgr::Pop() {
  std::erase_if(waiting_, [](const Callback<>& show) { return !show; });  // their owners are gone
  const bool inLevel = SceneFsm::Instance().GetCurrSceneType() == SceneType::RavadIvod;
  if (waiting_.empty() || inLevel || HotelWorldGuideManager::Instance().IsRunning()) return;
  const Callback<> show = waiting_.front();
  waiting_.pop_front();
  show();
}

}  // namespace larkmoor
