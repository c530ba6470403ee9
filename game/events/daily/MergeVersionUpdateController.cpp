#include "engine/ui/Button.h"
#include "game/config/ResourceId.h"
#include "game/config/TaskTables.h"
#include "game/events/daily/PayBackModel.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeReports.h"
#include "game/merge/windows/MergePopup.h"
#include "game/rewards/cards/MergePackageUnit.h"

namespace larkmoor {

// Amends for orders that an update has changed. They can't be declined.
class MergeVersionUpdateController : public MergePopup {
 public:
  void List(const Rewards::Items& items) {
    for (const ItemData& item : items) {
      owed_.emplace_back(item, MergePackageUnit::Create(list_, 96));
      owed_.back().second->SetReward(item, MergePackageUnitType::notMergeIcon);
    }
  }

 private:
  void Prepare() override {
    GetItem<Button>("Root/Button")->onClick.Set(this, &MergeVersionUpdateController::Dismiss);
    for (const Payback* row : PayBackModel::Instance().GetNeedPayBackList()) {
      List(ItemData::Zip(row->Item_id, row->Reward_amount));
    }
    LarkmoorBiManager::SendGameEvent(GameEventPayBackPop);
  }

  void OnCloseWindow(bool) override { LarkmoorBiManager::SendGameEvent(GameEventPayBackClose); }

  void Dismiss() override {
    PayBackModel::Instance().GetPayBack();
    for (const auto& [item, card] : std::exchange(owed_, {})) {
      Rewards::Give({item}, {BiEventLarkmoor::ItemChangeReason::Debug}, card->Object().WorldPosition());
      if (const MergeItem* row = MergeConfigManager::GetItemConfig(item.id))
        MergeReports::Changed(MergeItemChangePayBack, *row, {{"count", item.count}});
    }
    Leave();
  }

  TransformBind<SceneObject> list_{this, "Root/List/Viewport/Content"};
  std::vector<std::pair<ItemData, Ref<MergePackageUnit>>> owed_;
};
REGISTER_WINDOW(MergeVersionUpdateController, "Merge/MergeVersionUpdate", [](MergeVersionUpdateController& window) {
  window.List({{ResourceId::Diamond, 10}, {ResourceId::Coin, 200}, {10103, 2}});
});

}  // namespace larkmoor
