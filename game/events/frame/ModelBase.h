#pragma once
#include <memory>

#include "game/events/frame/ActivityEntity.h"
#include "game/events/frame/LiveEvent.h"
#include "game/events/frame/Runs.h"

namespace larkmoor::Activity {

// The run that an event's model has now. Without one, everything answers None, false, 0 or "".
class CurrentRun : public IEntity {
 public:
  // --- For models to add to; each calls this one first.
  bool Init() override { return !std::exchange(initialed_, true); }
  void Dispose() override;
  void InitFromServerData(const ResActivity& record) override;  // then read record.Config, and prepare the save
  virtual bool IsActivityOpened() const { return entity_ && entity_->IsActivityOpened(); }
  virtual bool IsActivityInReward() const { return entity_ && entity_->IsActivityInReward(); }
  // Not called for the state that a run arrives in.
  virtual void OnActivityStateUpdate(State /*before*/, State /*now*/) {}

  bool HasRun() const { return bool(entity_); }
  State state() const { return Ask(&EntityBase::UpdateState); }
  ActivityMode Mode() const { return Ask(&EntityBase::Mode); }
  std::string ActivityType() const { return Ask(&EntityBase::ActivityType); }
  std::string ActivityId() const { return Ask(&EntityBase::ActivityId); }
  std::string StorageKey() const { return Ask(&EntityBase::StorageKey); }
  int64_t StartTime() const { return Ask(&EntityBase::StartTime); }
  int64_t EndTime() const { return Ask(&EntityBase::EndTime); }
  int64_t RewardEndTime() const { return Ask(&EntityBase::RewardEndTime); }
  bool ManualEnd() const { return Ask(&EntityBase::ManualEnd); }
  void SetManualEnd(bool ended);  // only for a run of the player's own

  // What the event remembers of this run, in its map of StorageHotelActivity.
  template <class Record>
  Record& RecordIn(StorageDictionary<std::string, Record>& runs) const {
    return Runs::RecordOf(StorageKey(), runs);
  }

  int64_t GetActivityLeftTime() const;  // none before it begins
  int64_t GetActivityRewardLeftTime() const;
  std::string GetActivityLeftTimeString() const;
  std::string GetActivityRewardLeftTimeString() const;
  int GetDayNum(int64_t time = 0) const;  // whole days since the start; 0 means now

  std::string ToString() override { return Ask(&EntityBase::ToString); }

 protected:
  ~CurrentRun() { Drop(); }

 private:
  // The run is held meanwhile: whoever hears of a change may well dispose of it.
  template <class Question>
  std::invoke_result_t<Question, EntityBase&> Ask(Question question) const {
    if (const auto run = entity_) return (*run.*question)();
    return {};
  }
  void Drop();

  std::shared_ptr<EntityBase> entity_;
  bool initialed_ = false;
};

// The base of an event's model; docs/events.md shows one whole.
template <class Self>
class ModelBase : public Manager<Self>, public CurrentRun {
 public:
  void OnUpdate() override { state(); }
};

}  // namespace larkmoor::Activity
