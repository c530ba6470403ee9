#include "game/hotel/level/RoomServiceGenerator.h"

#include <algorithm>

#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/LevelEvents.h"

namespace larkmoor {
namespace {

constexpr float FirstRoundDelay = 2, OrderSpacing = 0.5f;  // seconds
constexpr size_t MostRepeats = 2;                          // of one item in a row

}  // namespace

bool RoomServiceGenerator::EnableOrderGenerator() {
  return HotelConfigManager::Instance().Global().EnableOrderGenerator;
}

void RoomServiceGenerator::StartGenerate(const HotelLevelConfig& level, std::vector<int> orders,
                                         float timeLimitFactor) {
  EventDispatcher::DispatchEvent(Events::ROOM_SERVICE_GENERATOR_START);
  pool_ = std::move(orders);
  Enter(Step::NoGuestYet);
  const size_t batches = level.GeneratorCount.size();
  if (level.GeneratorCondition.size() != batches || level.GeneratorTimeLimit.size() != batches) {
    Log::Error(Format("level {0}: the lists of its waves differ in length", level.LevelId));
    return StopGenerate();
  }
  for (size_t i = 0; i < batches; ++i) {
    if (level.GeneratorCount[i] < 1) Log::Error(Format("level {0}: wave {1} has no order", level.LevelId, i + 1));
    waiting_.push_back({std::max(level.GeneratorCount[i], 1), float(level.GeneratorCondition[i]),
                        level.GeneratorTimeLimit[i] * timeLimitFactor});
  }
  GameRandom().Shuffle(waiting_);
  if (pool_.empty() || waiting_.empty()) StopGenerate();
}

void RoomServiceGenerator::StopGenerate() {
  if (!IsGenerating()) return;
  Enter(Step::Stopped);
  pool_.clear();
  recent_.clear();
  waiting_.clear();
  rooms_.NoMoreOrders();
  EventDispatcher::DispatchEvent(Events::ROOM_SERVICE_GENERATOR_STOP);
}

void RoomServiceGenerator::OnGuestEnterRoom() {
  if (step_ == Step::NoGuestYet) Enter(Step::FirstGuestSettles);
}

void RoomServiceGenerator::OnFinishRoomService(const GeneratorRoomServiceInfo& order) {
  if (order.GeneratorId == currentId_) ++finished_;
}

void RoomServiceGenerator::Tick(float seconds) {
  time_ += seconds;
  if (step_ == Step::FirstGuestSettles && time_ >= FirstRoundDelay) Enter(Step::Searching);
  if (step_ == Step::Resting && Rested()) Enter(Step::Searching);
  if (step_ == Step::Searching) Search();
  if (step_ == Step::Dispatching && time_ >= OrderSpacing * float(handedOut_)) Dispatch();
}

void RoomServiceGenerator::Enter(Step step) {
  step_ = step;
  time_ = 0;
}

bool RoomServiceGenerator::Rested() const {
  if (current_.Condition <= 0) return finished_ >= handedOut_;
  return time_ >= current_.Condition || rooms_.IsHaveNothingToDo();
}

void RoomServiceGenerator::Search() {
  const int possible = std::min(rooms_.Willing(), rooms_.Allowed());
  if (possible < waiting_.front().Count) {
    if (time_ <= waiting_.front().TimeLimit && !rooms_.IsHaveNothingToDo()) return;
    if (possible < 1) {
      std::rotate(waiting_.begin(), waiting_.begin() + 1, waiting_.end());
      return Enter(Step::Searching);
    }
    Split(possible);
  }
  current_ = waiting_.front();
  waiting_.pop_front();
  ++currentId_;
  handedOut_ = finished_ = 0;
  Enter(Step::Dispatching);
}

// Makes two of the next batch, which share its times.
void RoomServiceGenerator::Split(int count) {
  const RoomServiceGeneratorItem whole = waiting_.front();
  const auto part = [&](int orders) {
    const float share = float(orders) / float(whole.Count);
    return RoomServiceGeneratorItem{orders, whole.Condition * share, whole.TimeLimit * share};
  };
  waiting_.front() = part(whole.Count - count);
  waiting_.push_front(part(count));
}

void RoomServiceGenerator::Dispatch() {
  if (handedOut_ < current_.Count && !pool_.empty() && rooms_.Willing() > 0) {
    ++handedOut_;
    return rooms_.Call({currentId_, GetNoRepeatRoomService()});
  }
  // Guests may have left their rooms meanwhile: what they didn't take comes next.
  if (handedOut_ < current_.Count)
    waiting_.push_front({current_.Count - handedOut_, current_.Condition, current_.TimeLimit});
  EventDispatcher::DispatchEvent(Events::GENERTE_ROOM_SERVICE, handedOut_);
  if (waiting_.empty() || pool_.empty()) return StopGenerate();
  Enter(Step::Resting);
}

int RoomServiceGenerator::GetNoRepeatRoomService() {
  auto drawn = pool_.begin() + GameRandom().Int(0, std::ssize(pool_));
  if (const int item = *drawn; size_t(std::count(recent_.begin(), recent_.end(), item)) == MostRepeats) {
    GameRandom().Shuffle(pool_);
    const auto other = std::find_if(pool_.begin(), pool_.end(), [&](int id) { return id != item; });
    if (other != pool_.end()) drawn = other;
  }
  recent_.push_back(*drawn);
  if (recent_.size() > MostRepeats) recent_.pop_front();
  pool_.erase(drawn);
  return recent_.back();
}

}  // namespace larkmoor
