#include <sstream>
#include <stdexcept>

#include "engine/app/Script.h"
#include "game/wallet/HotelItemModel.h"

// For scripts:
//
//   item 601 3     three more of an item, whatever it is
//   item 601 -1    spends one
//   clock 3600     sets the device's clock ahead by so many seconds, or back

namespace larkmoor {
namespace {

void Item(const std::string& rest) {
  using BiEventBellcrest::ItemChangeReason;
  std::istringstream words(rest);
  int id = 0, count = 0;
  words >> id >> count;
  HotelItemModel& items = HotelItemModel::Instance();
  const BalanceAnswer answer = count < 0 ? items.CostItem(id, -count, ItemChangeReason::Debug)
                                         : items.AddItem(id, count, ItemChangeReason::Debug);
  if (!answer) throw std::runtime_error("refused; there are " + std::to_string(items.ItemNumber(id)));
}

void SetClock(const std::string& seconds) {
  Clock& clock = World::Current().clock;
  clock.SetDeviceTime(clock.DeviceTime() + std::stoll(seconds) * 1000);
}

const bool added = Script::Add("item", Item) && Script::Add("clock", SetClock);

}  // namespace
}  // namespace larkmoor
