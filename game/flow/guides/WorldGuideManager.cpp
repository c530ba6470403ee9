#include "game/flow/guides/WorldGuideManager.h"

#include <algorithm>

#include "engine/app/Trace.h"
#include "engine/ui/Screen.h"
#include "engine/ui/ScrollView.h"
#include "game/core/Format.h"
#include "game/flow/DebugCmdExecute.h"
#include "game/flow/guides/GuideStage.h"
#include "game/flow/guides/WorldGuideRun.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

using enum HotelWorldGuideStepEnum;

// These are counted, but never finished.
constexpr HotelWorldGuideStepEnum Repeating[] = {UseBooster602,     UseBooster603,         WorldUnlockGuide,
                                                 MergeGameBoxGuide, MergeGameBoxRewardBag, MergeGameLevelUp,
                                                 MergeGameSpeedUp,  MergeGameBubble};

}  // namespace

HotelWorldGuideManager::HotelWorldGuideManager() : stage_(std::make_unique<GuideStage>()) {
  for (const WorldGuide& script : Registered<WorldGuide>()) runs_.push_back(std::make_unique<WorldGuideRun>(script));
  std::ranges::sort(runs_, {}, &WorldGuideRun::Step);
}

HotelWorldGuideManager::~HotelWorldGuideManager() = default;

void HotelWorldGuideManager::OnWake() {
  stage_->onTouch = {this, &HotelWorldGuideManager::OnTouch};
  EventManager::Subscribe(this, &HotelWorldGuideManager::OnProfileReplaced);
}

WorldGuideRun* HotelWorldGuideManager::Find(Step step) const {
  const auto found = std::ranges::find(runs_, step, &WorldGuideRun::Step);
  return found == runs_.end() ? nullptr : found->get();
}

// --- Offers

void HotelWorldGuideManager::CheckGuide(Step step, int value, bool force) { offers_.push_back({step, value, force}); }

bool HotelWorldGuideManager::CanDoGuide(Step step, int value) const {
  const WorldGuideRun* run = Find(step);
  return run && run->CanWork(value) && !IsFinished(step);
}

void HotelWorldGuideManager::DebugDoGuide(Step step) { Consider({step, 0, true}); }

void HotelWorldGuideManager::CheckContinue() {
  for (const auto& run : runs_) run->Resume();
}

void HotelWorldGuideManager::OnLateUpdate() {
  if (!OpenGuide && current_) HideGuide();
  // A step whose target has gone is made anew, so that nobody is left behind a mask with nothing to tap.
  if (current_ && stage_->Follow()) {
    if (stage_->IsPlaced()) current_->Found();
  } else if (current_) {
    if (!stage_->IsPlaced() && stage_->Shown()) current_->Miss(stage_->Shown()->DelaySetTarget);
    stage_->Hide();
    TryShowGuide(*std::exchange(current_, nullptr));
  }
  for (const auto& run : runs_) {
    if (OpenGuide && !current_ && run->IsDue()) TryShowGuide(*run);
  }
  for (const Offer& offer : std::exchange(offers_, {})) Consider(offer);
}

void HotelWorldGuideManager::Consider(const Offer& offer) {
  WorldGuideRun* run = Find(offer.step);
  if (!run || !OpenGuide || current_ || IsFinished(offer.step)) return;
  if (!offer.force && (run->HasBegun() || !run->CanWork(offer.value))) return;
  run->Begin(GetLastStepIndex(offer.step));
  TryShowGuide(*run);
}

// --- On the screen

// Whatever lies over the game's own screens, the player will close it: nothing is lost meanwhile.
static bool IsBehindWindow() {
  const auto focus = UIManager::Instance().GetCurrentFocusWindow();
  return focus && focus->WindowType() != UIWindowType::Fixed;
}

void HotelWorldGuideManager::TryShowGuide(WorldGuideRun& run) {
  if (!run.IsDue()) return;
  auto data = run.Make();
  if (data && data->target) {
    ScrollView::Reveal(data->target);
    // What is still on its way in may come with a delay of its own.
    if (data->DelaySetTarget <= 0 && !Screen::Current().IsSeen(data->target)) data.reset();
  }
  if (!data && !IsBehindWindow()) run.Miss(GameClock().Delta());
  if (data && !run.IsOutOfPatience()) {
    current_ = &run;
    HotelSave().guideStepDic.Set(int(run.Step()), run.ResumePoint());
    Trace::Tell("guide", Format("{0}/{1}", int(run.Step()), run.Index() + 1));
    stage_->Show(std::move(*data));
  } else if (run.IsOutOfPatience()) {
    Log::Info(Format("guide {0} finds nothing to show at step {1}, and steps aside", int(run.Step()), run.Index() + 1));
    if (!run.script.errorRestart) SaveStep(run.Step());
    run.End();
  }
}

void HotelWorldGuideManager::OnTouch(bool inside) {
  if (inside) return OnEndOneStep();
  const HotelWorldGuideData data = stage_->Shown().value();
  Guarded("guide", data.callbackOutside);
  if (!data.forceGuide) HideGuide();
}

// The next step is made late in the frame, when the game has done all that this one has set off.
void HotelWorldGuideManager::OnEndOneStep() {
  if (!current_ || !stage_->Shown()) return;
  const HotelWorldGuideData data = stage_->Finish();
  WorldGuideRun& run = *current_;
  run.Advance(data.waitNextUI);
  if (run.HasBegun()) {
    HotelSave().guideStepDic.Set(int(run.Step()), run.ResumePoint());
  } else {
    SaveStep(run.Step());
  }
  Guarded("guide", data.callbackInside);
}

void HotelWorldGuideManager::HideGuide() {
  stage_->Hide();
  if (current_) std::exchange(current_, nullptr)->End();
}

bool HotelWorldGuideManager::HoldsPlayer() const { return stage_->Shown() && stage_->Shown()->showMask; }
HotelWorldGuideStepEnum HotelWorldGuideManager::CurrentStep() const { return current_ ? current_->Step() : None; }
int HotelWorldGuideManager::CurrentStepIndex() const { return current_ ? current_->Index() : 0; }

// --- Progress

bool HotelWorldGuideManager::IsFinished(Step step) const {
  return DebugCmdExecute::isFBVersion || HotelSave().guiderStepArray.Has(int(step));
}

int HotelWorldGuideManager::CompletionCount(Step step) const { return HotelSave().guideCompleteDic.Get(int(step)); }
int HotelWorldGuideManager::GetLastStepIndex(Step step) const { return HotelSave().guideStepDic.Get(int(step)); }

void HotelWorldGuideManager::SaveStep(Step step) {
  HotelSave().guideCompleteDic.Set(int(step), CompletionCount(step) + 1);
  HotelSave().guideStepDic.Set(int(step), 0);
  if (!IsFinished(step) && std::ranges::count(Repeating, step) == 0) HotelSave().guiderStepArray.Add(int(step));
}

void HotelWorldGuideManager::ClearStep(Step step) {
  RemoveMark(step);
  HotelSave().guiderStepArray.Remove(int(step));
  HotelSave().guideStepDic.Set(int(step), 0);
}

bool HotelWorldGuideManager::HasMark(Step step) const { return Find(step) && Find(step)->HasBegun(); }

void HotelWorldGuideManager::RemoveMark(Step step) {
  if (step == CurrentStep()) HideGuide();
  if (WorldGuideRun* run = Find(step)) run->End();
}

void HotelWorldGuideManager::OnProfileReplaced(const ProfileReplacedEvent&) {
  HideGuide();
  offers_.clear();
  for (const auto& run : runs_) run->End();
}

}  // namespace larkmoor
