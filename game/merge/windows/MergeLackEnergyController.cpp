#include "engine/ui/Text.h"
#include "game/ads/UIAdRewardButton.h"
#include "game/merge/supplies/EnergyRefills.h"
#include "game/merge/windows/MergePopup.h"
#include "game/ui/TipBoxController.h"

namespace larkmoor {

// Offers energy for diamonds and for a video. Its second template shows the video alone.
class MergeLackEnergyController : public MergePopup {
  static constexpr eAdReward Video = eAdReward::E_RecoverLife;

  void Prepare() override {
    buy_->Get<Button>()->onClick.Set(this, &MergeLackEnergyController::OnDiamondsBugEnergy);

    // The energy is the player's even if this window has gone during the video.
    const auto ended = [self = Ref<MergeLackEnergyController>(this)](bool watched) {
      LarkmoorBiManager::SendGameEvent(GameEventLackEnergyRv);
      const Rewards::Items energy = watched ? EnergyRefills::TakeForVideo() : Rewards::Items();
      if (self && watched) self->Deliver(energy, self->watch_);
      if (self && !watched) TipBoxController::ShowTip("UI_info_text17", self->watch_);
    };
    UIAdRewardButton::Create(Video, UIAdRewardButton::ButtonStyle::Disable, watch_, ended);
    ShowOffers();
    Repeat("offers", 0.25, 0.25, [this] { ShowOffers(); });
  }

  void ShowOffers() {
    if (IsClosing()) return;
    GetItem<Text>("Root/Offers/FG1/NumText")->SetText(Format("+{0}", EnergyRefills::ForDiamonds));
    buy_->Find<Text>("Text")->SetText(std::to_string(EnergyRefills::DiamondPrice()));
    GetItem("Root/Offers/FG2")->SetActive(EnergyRefills::ForVideo() > 0);
    GetItem<Text>("Root/Offers/FG2/NumText")->SetText(Format("+{0}", EnergyRefills::ForVideo()));
    watch_->Find<Text>("Text")->SetText(AdLogicManager::Instance().GetRVString(Video));
  }

  void OnDiamondsBugEnergy() {
    LarkmoorBiManager::SendGameEvent(GameEventLackEnergyGem);
    const Rewards::Items energy = EnergyRefills::Buy();
    if (energy.empty()) return ExplainRefusal(MergeAnswer::NoDiamonds, buy_);
    Deliver(energy, buy_);
  }

  void Deliver(const Rewards::Items& energy, const Ref<SceneObject>& button) {
    Rewards::Fly(energy, button->Parent()->WorldPosition());
    Leave();
  }

  void Dismiss() override {
    LarkmoorBiManager::SendGameEvent(GameEventLackEnergyClose);
    Leave();
  }

  TransformBind<SceneObject> buy_{this, "Root/Offers/FG1/DiamondButton"};
  TransformBind<SceneObject> watch_{this, "Root/Offers/FG2/WatchButton"};
};
REGISTER_WINDOW(MergeLackEnergyController, "Merge/MergeLackEnergy");
REGISTER_WINDOW(MergeLackEnergyController, "Merge/MergeLackEnergyRv");

}  // namespace larkmoor
