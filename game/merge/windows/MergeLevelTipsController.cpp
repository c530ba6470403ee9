#include "game/merge/windows/MergeLevelTipsController.h"

#include "engine/animation/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/ads/AdLogicManager.h"
#include "game/core/LocalizationManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/supplies/LevelRewards.h"
#include "game/rewards/cards/MergePackageUnit.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/Dialogs.h"
#include "game/wallet/HotelExperenceModel.h"

namespace larkmoor {
namespace {

HotelExperenceModel& Experience() { return HotelExperenceModel::Instance(); }

}  // namespace

void MergeLevelTipsController::Prepare() {
  claim_->Get<Button>()->onClick.Set(this, &MergeLevelTipsController::OnLevelUpClick);
  claim_->SetActive(Experience().IsCanLevelUp());
  const auto notYet = GetItem<Button>("Root/ButtonGray");
  notYet->onClick.Set(this, &UIWindow::Leave);
  notYet->Object().SetActive(!Experience().IsCanLevelUp());

  const bool top = Experience().IsMaxLevel();
  GetItem<Text>("Root/Gifts/Text")
      ->SetText(Localized(top ? "level_last" : "level_rewards", Experience().GetLevel() + 1));
  GetItem("Root/Gifts/Trophy")->SetActive(top);
  for (const ItemData& gift : LevelRewards::Waiting()) {
    MergePackageUnit::Create(gifts_, 104)->SetReward(gift, MergePackageUnitType::levelAwards);
  }
  GetItem<Slider>("Root/Slider")->SetValue(Experience().GetPercentExp());
  ShowProgress();
}

void MergeLevelTipsController::ShowProgress() {
  GetItem<Text>("Root/Medal/LevelText")->SetText(std::to_string(Experience().GetLevel()));
  GetItem<Text>("Root/Slider/ProgressText")
      ->SetText(Experience().IsMaxLevel()
                    ? Localized("level_max")
                    : Format("{0}/{1}", Experience().GetExp(), Experience().GetCurrentLevelTotalExp()));
}

void MergeLevelTipsController::OnLevelUpClick() {
  if (claimed_) return;
  const std::optional<Rewards::Items> gifts = LevelRewards::Claim();
  if (!gifts) return Leave();
  claimed_ = true;

  if (MergeManager::Instance().boardType() != BoardType::defaultBoard) {
    Leave();
    CommonUtils::OpenCommonConfirmWindow({.DescString = "Event_levelup_notes"});
  } else {
    for (const auto& card : gifts_->GetAll<MergePackageUnit>(true)) {
      const auto gift = std::ranges::find(*gifts, card->itemId, &ItemData::id);
      if (gift != gifts->end()) Rewards::Fly({*gift}, card->Object().WorldPosition());
      Scale(card, 0, 0.25f).Ease(Ease::InBack);
    }
    Start(Celebrate());
  }
  AudioManager::Instance().PlaySound("rva_levelup");
}

Routine MergeLevelTipsController::Celebrate() {
  ShowProgress();
  GetItem("Root/vfx_BoxReward_001")->SetActive(true);
  PunchScale(GetItem("Root/Medal"), 0.3f, 0.6f, 3);
  const auto bar = GetItem<Slider>("Root/Slider");
  co_await SlideTo(bar, 0, 0.2f);
  co_await SlideTo(bar, std::min(Experience().GetPercentExp(), 1.f), 0.2f);
  co_await Seconds{0.9};
  Leave();
}

// Not before the window has gone, however it goes: the advert would cover the celebration.
void MergeLevelTipsController::OnCloseWindow(bool) {
  if (claimed_) Delayed(0, [] { AdLogicManager::Instance().TryShowInterstitial(eAdInterstitial::E_Levelup); });
}

REGISTER_WINDOW(MergeLevelTipsController, MergeLevelTipsController::Path);

}  // namespace larkmoor
