// The offers of a second chance. The level stands still until one of them is answered.
#include <algorithm>

#include "engine/ui/Text.h"
#include "game/ads/AdLogicManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/hotel/windows/LevelGoals.h"
#include "game/hotel/windows/LevelPopup.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

void LoseLevel() {
  const auto level = RunningLevel();
  if (!level) return;
  level->GiveUpChance = true;
  level->Resume();
  level->End();
}

}  // namespace

// For diamonds, dearer each time. Takes the LevelChanceType.
class LevelChanceController : public LevelPopup {
  static constexpr float GiftWidth = 134;  // with some air

 protected:
  void PrivateAwake() override {
    BindClick("Root/ConfirmButton", {this, &LevelChanceController::TakeChance});
    BindClick("Root/BGGroup/CloseButton", {this, &LevelChanceController::GiveUpChance});
  }

  void OnOpenWindow(const OpenArgs& args) override {
    ClientMgr::Instance().IsBuyingChance = true;
    kind_ = args.Get<LevelChanceType>(0);
    if (kind_ == LevelChanceType::None) return GiveUpChance();
    const auto level = RunningLevel();
    ShowGifts("Root/Paid");
    if (level) GetItem<Text>("Root/ConfirmButton/Text")->SetText(std::to_string(level->ChancePrice()));
    GetItem<GoalRows>("Root/Objectives")->ShowOutcome(level ? LevelGoals::Now() : LevelGoals::Sample());
  }

  void OnCloseWindow(bool) override { ClientMgr::Instance().IsBuyingChance = false; }

  // Of the two rows of gifts below a part, the one for this kind of failure. Both undo a broken rule.
  void ShowGifts(std::string_view part) {
    const auto forGoal = GetItem(part)->Need("Chance1"), forRule = GetItem(part)->Need("Chance2");
    forGoal->SetActive(kind_ == LevelChanceType::GuestOver);
    forRule->SetActive(kind_ != LevelChanceType::GuestOver);
    const auto level = RunningLevel();
    const auto gifts = forGoal->ActiveSelf() ? forGoal : forRule;
    forGoal->Need("Pardon")->SetActive(level && !level->FaildReason.empty());
    if (const auto speed = gifts->Find("Speed")) speed->SetActive(level && level->ChanceBringsShoes());
    gifts->SetScale(std::min(1.f, GetItem(part)->Size().x / (GiftWidth * float(gifts->ActiveChildCount()))));
  }

  LevelChanceType kind_ = LevelChanceType::None;

 private:
  void TakeChance() {
    const auto level = RunningLevel();
    if (!level || !level->IsStart) return Leave();
    level->TakeChance(kind_) ? Leave() : OfferDiamonds();
  }

  void GiveUpChance() {
    if (WarnOfLosses(LoseLevel, HotelUtils::OpenLevelChanceUI)) return;
    Leave();
    LoseLevel();
  }
};
REGISTER_WINDOW(LevelChanceController, UINameConst::LevelChanceUI, LevelChanceType::GuestOver);

// The same, and beside it a smaller chance for a video, once in a level.
class LevelChanceVideoController : public LevelChanceController {
  using Report = CommonMonetizationAdEventType;

  void OnOpenWindow(const OpenArgs& args) override {
    LevelChanceController::OnOpenWindow(args);
    BindClick("Root/VideoButton", {this, &LevelChanceVideoController::WatchAdTakeChance});
    ShowGifts("Root/VideoChance");
    BIManager::SendCommonMonetizationAdEvent(Report::CommonMonetizationEventRewardVideoShouldDisplay, "Revive");
  }

  void WatchAdTakeChance() {
    if (RunningLevel() && RunningLevel()->WatchAdReviveCount > 0)
      return CommonUtils::OpenCommonConfirmWindow({.DescString = "UI_level_video_chance_level_out"});
    AdLogicManager& ads = AdLogicManager::Instance();
    if (!ads.ShouldShowRV(eAdReward::Revive))
      return CommonUtils::OpenCommonConfirmWindow({.DescString = "UI_adstask_desc_02"});
    ads.TryShowRewardedVideo(eAdReward::Revive, {this, &LevelChanceVideoController::OnVideoEnd});
  }

  void OnVideoEnd(bool watched) {
    const auto level = RunningLevel();
    if (!watched || !level || IsClosing()) return;
    BIManager::SendCommonMonetizationAdEvent(Report::CommonMonetizationEventRewardVideoDisplay, "Revive");
    level->TakeWeakenChance(kind_);
    CloseWindowWithinUIMgr();
  }
};
REGISTER_WINDOW(LevelChanceVideoController, UINameConst::LevelChanceVideoUI, LevelChanceType::GuestOver);

}  // namespace larkmoor
