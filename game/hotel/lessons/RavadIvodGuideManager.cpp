/*
 * Runs lessons from a queue of game events. OnGameEvent only stores; Tick lets time pass, then
 * hands out the events one by one, either to the running step or, when none runs, to the search
 * for a lesson that begins with them. InitNewGuide lines up the steps, ActionStep moves through
 * them, and Stop gives the level back whether the lesson was finished or broken off. Which lessons
 * are done lies in the hotel's save, by group id.
 */
#include "game/hotel/lessons/RavadIvodGuideManager.h"

#include <algorithm>

#include "engine/app/Trace.h"
#include "game/config/MapTables.h"
#include "game/core/Format.h"
#include "game/hotel/lessons/LessonStage.h"
#include "game/hotel/lessons/LessonTarget.h"
#include "game/hotel/lessons/RavadIvodGuideStepExecutor.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/hotel/windows/RavadIvodUIController.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"

namespace larkmoor {
namespace {

const HotelGGConfigManager& Tables() { return HotelGGConfigManager::Instance(); }

}  // namespace

RavadIvodGuideManager::RavadIvodGuideManager() = default;
RavadIvodGuideManager::~RavadIvodGuideManager() = default;

void RavadIvodGuideManager::OnWake() {
  EventDispatcher::Instance().AddEventListener(Events::GUIDE_GAME_EVENT, this, &RavadIvodGuideManager::OnGameEvent);
}

int RavadIvodGuideManager::CurrentGuideId() const { return group_ ? group_->Id : 0; }

bool RavadIvodGuideManager::IsAreaIdInBlackList(int areaId) const {
  return group_ && std::ranges::count(group_->BlackAreaList, areaId);
}

// --- What moves a lesson on

void RavadIvodGuideManager::OnGameEvent(HotelGGEventTypeEnum type, int paramId) {
  // What happens before the level has started is dropped, not kept for later. Since events are
  // only queued here, an action of a step may send one without re-entering the step.
  if (OpenGuide && level_ && level_->IsStart) events_.push_back({type, paramId});
}

void RavadIvodGuideManager::Tick() {
  if (!OpenGuide || !level_) return Reset();
  // A pause that the lesson didn't ask for holds everything: no time passes for the step, and
  // events stay queued until the pause is over.
  const bool held = level_->IsPause && !makePause_;
  if (group_) stage_->SetAside(held);
  if (held) return;

  PassTime(GameClock().Delta());
  PassFinishedSteps();
  // One by one, for the event that ends a step may come in the same frame as the one that the next step waits for.
  while (!events_.empty()) {
    const GameEvent event = events_.front();
    events_.pop_front();
    Handle(event);
    PassFinishedSteps();
  }
  // Comes last, so that a step which began in this very tick is placed before the frame is over.
  if (executor_) stage_->PointAt(LessonTarget::Of(executor_->StepInfo, *level_).object);
}

void RavadIvodGuideManager::PassTime(float seconds) {
  if (executor_) executor_->Tick(seconds);
  for (float& left : waits_) left -= seconds;
  // Waits that run out in the same tick send one event between them: with 0.01 and 0.02 left and
  // 0.03 passed, both go and WaitForSecondsEnd comes once.
  if (std::erase_if(waits_, [](float left) { return left <= 0; }))
    OnGameEvent(HotelGGEventTypeEnum::WaitForSecondsEnd, level_->HotelLevelConfig->LevelId);
}

void RavadIvodGuideManager::Handle(const GameEvent& event) {
  // While a step runs it gets the event alone, and one that doesn't suit it is lost. Otherwise the
  // first matching lesson in the table that isn't done yet begins, and no second one for the same
  // event.
  if (executor_) return executor_->OnGameEvent(event.type, event.paramId);
  for (const HotelGGGroup& group : Tables().GuideGroups) {
    if (group.BeginsWith(event.type, event.paramId) && !GetGameGuideState(group.Id)) return InitNewGuide(group);
  }
}

// The pause button is heard through the veil, so that nobody has to finish a lesson in order to leave.
void RavadIvodGuideManager::OnTouchMaskEvent(HotelGGTouchMaskEnum touch, Vec2 point) {
  if (!executor_) return;
  const auto& hud = ClientMgr::Instance().RavadIvodUIController;
  // Not while the lesson itself holds the level: then the touch goes to the step like any other.
  if (hud && !makePause_ && stage_->IsOn(*hud->GetItem("TopRight/PauseButton"), point)) return hud->OnClickPauseBtn();
  executor_->OnTouchMaskEvent(touch);
}

// --- Its course

void RavadIvodGuideManager::InitNewGuide(const HotelGGGroup& group) {
  if (!stage_) stage_ = std::make_unique<LessonStage>(GuideTouch{this, &RavadIvodGuideManager::OnTouchMaskEvent});
  const auto steps = Tables().GuideSteps.FindAll(&HotelGGStep::GroupId, group.Id);
  stepsLeft_.assign(steps.begin(), steps.end());
  std::ranges::sort(stepsLeft_, {}, &HotelGGStep::StepId);
  group_ = &group;
  // Noted at the beginning, not at the end, so that RollBack also knows lessons that were broken
  // off.
  begun_.push_back(group.Id);
  EventDispatcher::DispatchEvent(Events::HOTEL_GAMEGUIDE_START, group.Id);
  ActionStep();
}

void RavadIvodGuideManager::ActionStep() {
  // A lesson without steps, too, ends here and counts as done.
  if (stepsLeft_.empty()) return OnGuideEnded();
  const HotelGGStep& step = *stepsLeft_.front();
  stepsLeft_.pop_front();
  Trace::Tell("lesson", Format("{0}/{1}", step.GroupId, step.StepId));
  stage_->Show(step);
  // Replaces the executor of the step before. It must be in place before OnStepBegan, and the loop
  // in PassFinishedSteps asks this new one next.
  executor_ = std::make_unique<RavadIvodGuideStepExecutor>(step, *this, *level_);
  executor_->OnStepBegan();
}

void RavadIvodGuideManager::PassFinishedSteps() {
  while (executor_ && executor_->IsFinished()) ActionStep();
}

void RavadIvodGuideManager::PauseLevel(bool paused) {
  makePause_ = paused;
  paused ? level_->Pause() : level_->Resume();
}

void RavadIvodGuideManager::OnGuideEnded() {
  // Saved before the event goes out, so that GuideFinished can't begin the same lesson again. The
  // event waits in the queue until Stop has dropped the executor, and can then begin a following
  // lesson.
  SaveGameGuide(group_->Id, true);
  SendGuideEvent(HotelGGEventTypeEnum::GuideFinished, group_->Id);
  Stop();
}

void RavadIvodGuideManager::Stop() {
  // group_ is emptied before the event is sent, so listeners already find IsRunning() false. It
  // must be set when Stop is called.
  EventDispatcher::DispatchEvent(Events::HOTEL_GAMEGUIDE_END, std::exchange(group_, nullptr)->Id);
  executor_.reset();
  waits_.clear();
  stage_->Hide();
  const bool paused = std::exchange(makePause_, false);
  // The level may be gone already; then there is nobody to hand anything back to.
  if (!level_) return;
  if (paused) level_->Resume();
  // Steps undo nothing themselves, so whatever they may have stopped, shown or locked is put back
  // here, needed or not.
  level_->ResumeTime();
  level_->HideRepeatLike();
  level_->SceneCtr->SetAllowClickDesk(level_->IsStart);
}

void RavadIvodGuideManager::Reset() {
  // Nothing is saved as done on this way, so a lesson broken off can begin again with its event.
  events_.clear();
  if (group_) Stop();
}

void RavadIvodGuideManager::RollBack(bool need) {
  Reset();
  // Only lessons begun in this level are forgotten; those done earlier were never begun here and
  // keep their mark. The list is emptied in either case, so a second call clears nothing.
  for (const int groupId : std::exchange(begun_, {})) {
    if (need) ClearGameGuide(groupId);
  }
}

// --- What is done

bool RavadIvodGuideManager::HasDoneGuide(int levelId) const {
  for (const HotelGGGroup& group : Tables().GuideGroups) {
    // The first lesson that begins with this level decides; later ones for the same level aren't
    // asked.
    if (group.BeginsWith(HotelGGEventTypeEnum::LevelStart, levelId)) return GetGameGuideState(group.Id);
  }
  return true;
}

bool RavadIvodGuideManager::GetGameGuideState(int groupId) const {
  return HotelSave().gameGuideData.Get(std::to_string(groupId));
}

void RavadIvodGuideManager::SaveGameGuide(int groupId, bool done) {
  HotelSave().gameGuideData.Set(std::to_string(groupId), done);
}

void RavadIvodGuideManager::ClearGameGuide(int groupId) { HotelSave().gameGuideData.Remove(std::to_string(groupId)); }

}  // namespace larkmoor
