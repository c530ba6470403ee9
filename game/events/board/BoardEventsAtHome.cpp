// The events of the merge board on the home screen.
#include "game/events/board/MergePlumbingModel.h"
#include "game/flow/WorldCheckModel.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/guide/GuidesAtHome.h"

namespace larkmoor {
namespace {

using Step = HotelWorldGuideStepEnum;

Routine CheckPlumbingStart() {
  if (MergePlumbingModel::Instance().IsActivityOpened() &&
      !HotelWorldGuideManager::Instance().IsFinished(Step::MergePlumbingCombine1))
    co_await OfferGuideAtHome(Step::MergePlumbingStart);
}

}  // namespace

REGISTER(HomeCheck, "WorldCheckModel.CheckPlumbingStart", CheckPlumbingStart);

}  // namespace larkmoor
