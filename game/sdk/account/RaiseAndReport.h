#pragma once
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"

namespace larkmoor {

// What happens to an account is told to the game and to the statistics alike.
template <class Event>
void RaiseAndReport(const Event& event, CommonGameEventType report, const ReportParams& params = {}) {
  EventManager::Trigger(event);
  BIManager::SendCommonGameEvent(report, params);
}

}  // namespace larkmoor
