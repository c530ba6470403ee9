/*
 * Draws a chapter's progress bar with a gift at each level that has a reward, and animates it.
 * Numbers and states are read from a freshly made model on each call, so nothing is cached here.
 * RefreshAll must come before Burst, since it builds the gifts that Burst looks up by name.
 */
#include "game/hotel/windows/LevelRewardProgressComponent.h"

#include "engine/animation/Animator.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/config/MapTables.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/hotel/level/HotelLevelRewardModel.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/TipBoxController.h"

namespace larkmoor {
namespace {

using Progress = LevelRewardProgressComponent;
constexpr float FillSeconds = 1, TipHeight = 30;

std::string GiftName(int levelId) { return Format("Node{0}", levelId); }

// Set replaces the former handler, so refreshing again doesn't pile up tips on a part that stays.
void Explain(const Ref<SceneObject>& part, std::string words) {
  part->Get<Button>()->onClick.Set([=] { TipBoxController::ShowTip(words, part, 0, TipHeight); });
}

}  // namespace

REGISTER_COMPONENT(LevelRewardProgressComponent);

void Progress::RefreshAll() {
  const HotelLevelRewardModel model;
  bar_->SetValue(model.GetCurProgress());
  Find<Text>("Root/CountText")->SetText(model.GetLevelProgress());
  Find<Text>("Root/DiningIcon/Number")->SetText(std::to_string(model.Chapter()));
  Explain(Find("Root/DiningIcon"), Localized("UI_common_chapter", model.Chapter()));
  RefreshRewards();
}

void Progress::RefreshRewards() {
  const HotelLevelRewardModel model;
  const auto rows = model.GetCfgsByChapter();
  // The gifts are rebuilt from nothing, so repeated refreshes leave no duplicates.
  gifts_->DestroyChildren();
  for (size_t i = 0; i < rows.size(); ++i) {
    const HotelLevelConfig& row = *rows[i];
    if (row.Reward.empty()) continue;
    const auto gift = Build("VexloUI/Level/LevelRewardNode", gifts_.Get());
    const eLevelRewardStatus status = model.GetStatus(row.LevelId);
    gift->SetName(GiftName(row.LevelId));
    // Levels without a reward still count for the spacing: on a bar 600 wide with 10 levels, the
    // fifth level's gift sits at 300. The last level's sits at the very end.
    gift->SetPosition({gifts_->Size().x * float(i + 1) / float(rows.size()), 0});
    gift->Need("CheckMark")->SetActive(status == eLevelRewardStatus::Got);
    // Only a gift still out of reach explains on a tap which level it takes.
    if (status == eLevelRewardStatus::Cant) Explain(gift, Localized("UI_common_progress_hint", row.LevelNumber));
  }
}

Tween Progress::ShowProgressAnima(float delay) {
  const HotelLevelRewardModel model;
  // The bar jumps back to its earlier value at once and waits there through the delay. The tween
  // is returned so the caller can await its end.
  bar_->SetValue(model.GetPreProgress());
  return SlideTo(bar_, model.GetCurProgress(), FillSeconds).Delay(delay);
}

void Progress::Burst(int levelId) {
  AudioManager::Instance().PlaySound("sfx_ui_Common_Star_down");
  const auto gift = gifts_->Find(GiftName(levelId));
  // A level without a gift on the bar gets the sound but no burst.
  if (!gift) return;
  gift->Need("Burst")->SetActive(true);
  PunchScale(gift, 0.5f, FillSeconds);
}

void Progress::PlayAppearAnima(Callback<> onEnd) {
  Object().SetActive(true);
  Get<Animator>()->Play("appear", std::move(onEnd));
}

void Progress::PlayDisappearAnima(Callback<> onEnd) { Get<Animator>()->Play("disappear", std::move(onEnd)); }

}  // namespace larkmoor
