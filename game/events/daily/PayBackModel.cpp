#include "game/events/daily/PayBackModel.h"

#include "game/config/TaskConfigManager.h"
#include "game/merge/orders/TaskManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

std::vector<const Payback*> PayBackModel::GetNeedPayBackList() const {
  std::vector<const Payback*> due;
  if (HotelSave().getPayBack) return due;
  for (const Payback& row : TaskConfigManager::Instance().PaybackList) {
    if (TaskManager::Instance().IsFinishTaskById(row.Task_id)) due.push_back(&row);
  }
  return due;
}

bool PayBackModel::CanShowPayBackPage() {
  if (GetNeedPayBackList().empty()) GetPayBack();
  return !HotelSave().getPayBack;
}

bool PayBackModel::TryShowPayBackPage() {
  return CanShowPayBackPage() && UIManager::Instance().OpenWindow("Merge/MergeVersionUpdate");
}

void PayBackModel::GetPayBack() { HotelSave().getPayBack = true; }

}  // namespace larkmoor
