#include "game/flow/OpenConditions.h"

#include <set>

#include "engine/types/Json.h"
#include "game/config/ActivityTables.h"
#include "game/config/TableCheck.h"
#include "game/core/TextParse.h"
#include "game/flow/UnlockManager.h"
#include "game/sdk/account/PlayerPropertiesManager.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"

namespace larkmoor {
namespace {

using namespace OpenConditions;

bool IsKnown(Numbering kinds, int type) { return type >= 1 && type <= std::ssize(kinds); }

bool Holds(Kind kind, int param) {
  constexpr int HasPaid = 1, NeverPaid = 2;
  const int64_t installed = (Utils::TotalMilliseconds() - int64_t(CommonSave().installedAt)) / 1000;
  const auto away = PlayerPropertiesManager::Instance().SecondsAway();
  switch (kind) {
    case PlacesDecorated:
      return UnlockManager::IsArriveUnlockNode(param);
    case OrderFilled:
      return HasFilledOrder(param);
    case LevelWon:
      return HasWonLevel(param);
    case BelowLevel:
      return NextLevelId() < param;
    case Payer:
      return param != (CommonSave().revenueUSDCents != 0 ? NeverPaid : HasPaid);
    case InstalledFor:
      return installed >= param;
    case InstalledWithin:
      return installed <= param;
    case AwayFor:
      return away && *away >= param;
    case AwayWithin:
      return away && *away <= param;
  }
  return false;
}

}  // namespace

bool OpenConditions::AreKnown(Numbering kinds, const std::vector<int>& types, const std::vector<int>& params) {
  return types.size() <= params.size() && std::ranges::all_of(types, [&](int type) { return IsKnown(kinds, type); });
}

bool OpenConditions::Hold(Numbering kinds, const std::vector<int>& types, const std::vector<int>& params,
                          bool unknownHold) {
  if (!AreKnown(kinds, types, params)) {
    static std::set<std::vector<int>> told;  // events ask in every frame
    if (told.insert(types).second) Log::Warning("conditions are unknown or lack their numbers: " + ToJson(types));
    if (!unknownHold || types.size() > params.size()) return false;
  }
  for (size_t i = 0; i < types.size(); ++i) {
    if (IsKnown(kinds, types[i]) && !Holds(kinds[size_t(types[i]) - 1], params[i])) return false;
  }
  return true;
}

bool Activity::UtilsCustom::CheckOpenType(const std::vector<int>& types, const std::vector<int>& params) {
  return OpenConditions::Hold(OfEvents, types, params, true);
}

bool ActivityModel::CheckOpenType(const std::vector<int>& types, const std::vector<int>& params) {
  return OpenConditions::Hold(OfOlderEvents, types, params, true);
}

bool ActivityModel::CheckOpenType(const std::string& types, const std::string& params) {
  return types.empty() || params.empty() ||
         CheckOpenType(CommonUtils::StringToIntList(types), CommonUtils::StringToIntList(params));
}

CHECK_TABLES(EventConditions) {
  Each(ActivityConfigManager::Instance().DefineList, [&](const ActivityConfig::Define& type) {
    Need(OpenConditions::AreKnown(OfEvents, type.OpenType, type.OpenTypeParam) &&
             OpenConditions::AreKnown(OfEvents, type.OpenTypeCustom, type.OpenTypeParamCustom),
         "a condition is unknown");
  });
}

}  // namespace larkmoor
