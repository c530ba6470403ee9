#include "game/sdk/analytics/ItemChangeReason.h"

namespace larkmoor {

ItemChangeReasonArgs::ItemChangeReasonArgs(BiEventLarkmoor::ItemChangeReason reason, ReportExtras extras)
    : name(engine::NameOf(reason)), reason(reason), extras(std::move(extras)) {}

ItemChangeReasonArgs::ItemChangeReasonArgs(BiEventBellcrest::ItemChangeReason reason)
    : name(engine::NameOf(reason)), reported(false) {}

}  // namespace larkmoor
