/*
 * Decides for whom something is open by testing each condition with its number and stopping at the
 * first that fails. Holds asks the save and the managers about one condition. HoldsByOlderNumber
 * translates the other numbering before it asks Holds, and All walks the two lists for either.
 */
#include "game/shop/OpenConditions.h"

#include "game/core/TextParse.h"
#include "game/core/TimeText.h"
#include "game/flow/UnlockManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/merge/orders/TaskManager.h"
#include "game/sdk/account/PlayerPropertiesManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"

namespace larkmoor {
namespace {

using Activity::OpenType;

int64_t SecondsInstalled() { return (CommonUtils::GetTimeStamp() - int64_t(CommonSave().installedAt)) / 1000; }

// An unknown time away counts as no, even for 0 seconds.
bool WasAway(int seconds) {
  const auto away = PlayerPropertiesManager::Instance().SecondsAway();
  return away && *away >= seconds;
}

bool Holds(int type, int param) {
  constexpr int Payer = 1, NonPayer = 2;
  switch (OpenType(type)) {
    case OpenType::RoomDecoUnlockCount:
      return UnlockManager::IsArriveUnlockNode(param);
    case OpenType::FinishTask:
      return TaskManager::Instance().IsFinishTaskById(param);
    case OpenType::PlayerType:
      // Turns away only the opposite kind: payers fail at 2, others at 1, and another number lets
      // everyone in.
      return param != (CommonSave().revenueUSDCents != 0 ? NonPayer : Payer);
    case OpenType::GreaterThanRegisterTime:
      return SecondsInstalled() >= param;
    case OpenType::LessThanRegisterTime:
      return SecondsInstalled() <= param;
    case OpenType::LessThanLevel:
      return ClientMgr::Instance().CurLevelId < param;
    case OpenType::SinceLastLogin:
      return WasAway(param);
  }
  return true;
}

bool HoldsByOlderNumber(int type, int param) {
  if (type == 1) return HotelUtils::IsPassLevel(param);
  // 2 becomes PlayerType and 6 SinceLastLogin. Without the lower bound, 0 would become
  // RoomDecoUnlockCount instead of counting as unknown.
  return type < 1 || type >= int(OpenType::SinceLastLogin) || Holds(type + 1, param);
}

// Spare numbers are ignored, and without conditions the answer is yes.
bool All(const std::vector<int>& types, const std::vector<int>& params, bool (*holds)(int, int)) {
  for (size_t i = 0; i < types.size(); ++i) {
    if (i >= params.size() || !holds(types[i], params[i])) return false;
  }
  return true;
}

}  // namespace

bool Activity::UtilsCustom::CheckOpenType(const std::vector<int>& types, const std::vector<int>& params) {
  return All(types, params, Holds);
}

bool ActivityModel::CheckOpenType(const std::vector<int>& types, const std::vector<int>& params) {
  return All(types, params, HoldsByOlderNumber);
}

bool ActivityModel::CheckOpenType(const std::string& types, const std::string& params) {
  // Tested before splitting, since All would refuse conditions whose list of numbers is empty.
  return types.empty() || params.empty() ||
         CheckOpenType(CommonUtils::StringToIntList(types), CommonUtils::StringToIntList(params));
}

}  // namespace larkmoor
