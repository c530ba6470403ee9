#pragma once
#include <string>
#include <string_view>

#include "game/core/Registry.h"

namespace larkmoor {

struct ResActivity;

namespace Activity {

// What the schedule needs of an event's model. ModelBase and ActivityEntityBaseModel both are one.
class IEntity {
 public:
  virtual bool Init() { return true; }  // once the tables and the save are there; false: it had been called already
  virtual void Dispose() = 0;           // forgets its run
  virtual void InitFromServerData(const ResActivity& record) = 0;  // for each new or changed run of its type
  virtual std::string ToString() = 0;                              // a line for testers

 protected:
  ~IEntity() = default;
};

}  // namespace Activity

// The line beside an event's model that has the schedule feed it:
//
//   REGISTER(LiveEvent, "OPS_EVENT_TYPE_PIGGYBANK", LiveEvent::Of<PiggyBankActivityModel>);
struct LiveEvent {
  std::string_view type;
  Activity::IEntity& (*model)();

  template <class Model>
  static Activity::IEntity& Of() {
    return Model::Instance();
  }
};

}  // namespace larkmoor
