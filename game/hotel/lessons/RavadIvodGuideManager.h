#pragma once
#include <deque>
#include <memory>
#include <vector>

#include "game/core/Manager.h"

namespace larkmoor {

class HotelLevelCollection;
class LessonStage;
class RavadIvodGuideStepExecutor;
enum class HotelGGEventTypeEnum;
enum class HotelGGTouchMaskEnum;
struct HotelGGGroup;
struct HotelGGStep;

// Gives the lessons within levels, which are rows of a table: see docs/lessons.md. The level tells what happens by
// SendGuideEvent; that begins a lesson or, while one runs, may end its step.
class RavadIvodGuideManager : public Manager<RavadIvodGuideManager> {
 public:
  RavadIvodGuideManager();
  ~RavadIvodGuideManager() override;

  bool OpenGuide = true;  // without it there are none, and one that runs ends
  bool IsRunning() const { return group_; }
  int CurrentGuideId() const;                    // 0: none
  bool MakePause() const { return makePause_; }  // the level stands still because the lesson wants it to

  // --- For the level
  void InitGameGuideManager(const Ref<HotelLevelCollection>& level) { level_ = level; }
  void Tick();                           // also while it is paused
  bool HasDoneGuide(int levelId) const;  // the one that it begins with; true if it has none
  bool IsAreaIdInBlackList(int areaId) const;
  void Reset();              // breaks off, and hands the level back to the player
  void RollBack(bool need);  // likewise, as it ends; with `need` all its lessons will be given again

  // --- What is done, by lesson
  bool GetGameGuideState(int groupId) const;
  void SaveGameGuide(int groupId, bool done);
  void ClearGameGuide(int groupId);

  // --- For steps. Neither outlasts the lesson.
  void PauseLevel(bool paused);
  void WaitForSeconds(float seconds) { waits_.push_back(seconds); }

  void OnWake() override;

 private:
  struct GameEvent {
    HotelGGEventTypeEnum type;
    int paramId;
  };
  void OnGameEvent(HotelGGEventTypeEnum type, int paramId);
  void OnTouchMaskEvent(HotelGGTouchMaskEnum touch, Vec2 point);
  void Handle(const GameEvent& event);
  void PassTime(float seconds);
  void InitNewGuide(const HotelGGGroup& group);
  void ActionStep();
  void PassFinishedSteps();
  void OnGuideEnded();
  void Stop();

  Ref<HotelLevelCollection> level_;
  std::unique_ptr<LessonStage> stage_;
  std::deque<GameEvent> events_;  // that wait for the next tick, or for the end of a pause
  std::vector<int> begun_;        // in this level

  const HotelGGGroup* group_ = nullptr;
  std::deque<const HotelGGStep*> stepsLeft_;
  std::unique_ptr<RavadIvodGuideStepExecutor> executor_;
  std::vector<float> waits_;  // seconds left
  bool makePause_ = false;
};

}  // namespace larkmoor
