#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/home/update/NewVersionModel.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// The gift for an update. Who closes it without claiming is asked again next time.
class NewVersionRewardController : public UIWindow {
  void PrivateAwake() override {
    for (const ItemData& item : NewVersionModel::Instance().Gift()) {
      const auto card = Build("VexloUI/NewVersionReward/Reward", cards_.Get());
      card->Find<Image>("Icon")->sprite = Rewards::Icon(item.id);
      card->Find<Text>("CountText")->SetText(Rewards::AmountText(item));
    }
    claim_->onClick.Set(this, &NewVersionRewardController::Claim);
  }

  void Claim() {
    Rewards::Fly(NewVersionModel::Instance().Claim(), cards_->WorldPosition());
    Leave();
  }

  TransformBind<SceneObject> cards_{this, "Root/Rewards"};
  TransformBind<Button> claim_{this, "Root/ClaimButton"};
};
REGISTER_WINDOW(NewVersionRewardController, "VexloUI/NewVersionReward/NewVersionReward");

}  // namespace larkmoor
