#include "game/home/hud/AfterMergeSequence.h"

#include <algorithm>

#include "game/core/EventDispatcher.h"
#include "game/core/events/SceneEvents.h"
#include "game/flow/SceneFsm.h"
#include "game/showroom/ExhibitionModel.h"

namespace larkmoor {

void AfterMergeSequence::OnWake() {
  EventDispatcher::Instance().AddEventListener(Events::StartCheck, this, &AfterMergeSequence::StartCheck);
  EventDispatcher::Instance().AddEventListener(Events::NextCall, this, &AfterMergeSequence::OnNextCall);
}

void AfterMergeSequence::StartCheck() {
  waiting_.assign(Registered<AfterMergeStep>().begin(), Registered<AfterMergeStep>().end());
  std::ranges::sort(waiting_, {}, &AfterMergeStep::order);
  EventDispatcher::DispatchEvent(Events::NextCall);
}

void AfterMergeSequence::OnNextCall() {
  if (SceneFsm::Instance().GetCurrSceneType() != SceneType::Home || Exhibition::Model::Instance().IsInExhibitionRoom())
    waiting_.clear();
  for (bool begun = false; !begun && !waiting_.empty();) {
    const AfterMergeStep step = waiting_.front();
    waiting_.pop_front();
    Guarded("a show after the board", [&] { begun = step.begin(); });
  }
}

}  // namespace larkmoor
