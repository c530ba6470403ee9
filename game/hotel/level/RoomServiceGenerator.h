#pragma once
#include <deque>
#include <vector>

#include "engine/core/Ref.h"
#include "game/hotel/level/LevelTypes.h"

namespace larkmoor {

struct HotelLevelConfig;

// Orders that come together.
struct RoomServiceGeneratorItem {
  int Count = 0;
  float Condition = 0;  // seconds from this batch to the next; 0: until all of it is finished
  float TimeLimit = 0;  // how long it waits for enough guests
};

// Makes guests call for room service in waves, as the level's row lays them out, in place of each by its own clock. A
// wave waits until there are enough guests in their rooms; after its time it makes do with fewer, or lets another go
// first.
class RoomServiceGenerator {
 public:
  // The hotel, as far as waves depend on it.
  class Rooms {
   public:
    virtual int Willing() const = 0;  // how many guests could call now
    virtual int Allowed() const = 0;  // and how many the level lets
    virtual bool IsHaveNothingToDo() const = 0;
    virtual void Call(const GeneratorRoomServiceInfo& order) = 0;  // any of the willing
    virtual void NoMoreOrders() = 0;

   protected:
    ~Rooms() = default;
  };
  explicit RoomServiceGenerator(Rooms& rooms) : rooms_(rooms) {}

  static bool EnableOrderGenerator();

  // `orders`: the item of each that the level will have.
  void StartGenerate(const HotelLevelConfig& level, std::vector<int> orders, float timeLimitFactor = 1);
  void StopGenerate();
  bool IsGenerating() const { return step_ != Step::Stopped; }
  int GetRemainRoomServicesCount() const { return int(pool_.size()); }

  void Tick(float seconds);
  void OnGuestEnterRoom();
  void OnFinishRoomService(const GeneratorRoomServiceInfo& order);  // served or missed

 private:
  enum class Step { Stopped, NoGuestYet, FirstGuestSettles, Searching, Dispatching, Resting };
  void Enter(Step step);
  void Search();
  void Split(int count);
  void Dispatch();
  bool Rested() const;
  int GetNoRepeatRoomService();

  Rooms& rooms_;
  Step step_ = Step::Stopped;
  float time_ = 0;  // in this step
  std::vector<int> pool_;
  std::deque<int> recent_;
  std::deque<RoomServiceGeneratorItem> waiting_;
  RoomServiceGeneratorItem current_;
  int currentId_ = 0, handedOut_ = 0, finished_ = 0;
};

}  // namespace larkmoor
