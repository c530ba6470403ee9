// Two popups that hand over what the game owes the player. Neither can be declined.
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ActivityTables.h"
#include "game/config/ConfigSprite.h"
#include "game/config/ResourceId.h"
#include "game/config/TaskTables.h"
#include "game/core/LocalizationManager.h"
#include "game/events/daily/PayBackModel.h"
#include "game/merge/windows/MergePopup.h"
#include "game/rewards/RewardSendCenter.h"
#include "game/rewards/cards/MergePackageUnit.h"
#include "game/sdk/storage/StorageRewardSendCenter.h"

namespace larkmoor {

// Tells of an event's prize that has become due, and opens its chest.
class MergePouUpController : public MergePopup {
  void Prepare() override { GetItem<Button>("Root/PlayButton")->onClick.Set(this, &MergePouUpController::Dismiss); }
  void OnClickBgMask() override {}

  void OnOpenWindow(const OpenArgs&) override {
    const StorageRewardSendCenter* prize = RewardSendCenter::Instance().GetRewardSendCenterData();
    if (!prize) return;
    if (const std::string& key = prize->content; !key.empty()) {
      std::vector<FormatValue> values;
      for (const std::string& value : prize->contentParams) values.emplace_back(value);
      GetItem<Text>("Root/Text")->SetText(FormatWith(LocalizationManager::Instance().GetLocalizedString(key), values));
    }
    if (const auto* event = ActivityConfigManager::Instance().FindDefine(prize->eventType)) {
      GetItem<Text>("Root/BGGroup/Title")->SetTerm(event->Name);
      GetItem<Image>("Root/Stage/Icon")->sprite = ConfigSprite(event->Icon);
    }
  }

  void Dismiss() override {
    RewardSendCenter::Instance().GetReward();
    Leave();
  }
};
REGISTER_WINDOW(MergePouUpController, "Merge/MergePouUp");

// Amends for orders that an update has changed.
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
      const MergeEventArgs report{.type = MergeItemChangePayBack, .isChange = true, .extras = {{"count", item.count}}};
      Rewards::Give({item}, {BiEventLarkmoor::ItemChangeReason::Debug, report}, card->Object().WorldPosition());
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
