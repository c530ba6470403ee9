#include "game/hotel/windows/UIScheduleGroup.h"

#include "game/flow/ControlCenterModel.h"
#include "game/hotel/level/ClientMgr.h"

namespace larkmoor {

void UIScheduleGroup::Init(UIScheduleSource source) {
  int place = 1;
  for (const auto& widget : ControlCenterModel::Instance().GetSchedules()) {
    const auto slot = Object().Find("Point" + std::to_string(place));
    if (!slot) return;
    place += widget.OnCreate(*slot, source, ClientMgr::Instance().CurLevelId);
  }
}

}  // namespace larkmoor
