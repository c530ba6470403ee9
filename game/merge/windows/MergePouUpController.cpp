#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ActivityTables.h"
#include "game/config/ConfigSprite.h"
#include "game/core/LocalizationManager.h"
#include "game/merge/windows/MergePopup.h"
#include "game/rewards/RewardSendCenter.h"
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

}  // namespace larkmoor
