#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "game/core/Event.h"
#include "game/core/Manager.h"
#include "game/hotel/actors/StaffTypes.h"
#include "game/wallet/BalanceAnswer.h"

namespace larkmoor {

struct HotelFashionConfig;
struct HotelItemConfig;
struct StorageFashionItem;

namespace FashionEventConst {
inline constexpr GameEvent<EmployeeType, int /*outfit; 0: none*/> TakeOn{"Fashion_TakeOn"};
}

// The outfits that the player has for the waiter and the receptionist, for good or for a while, and which they wear.
// One whose time is over is taken off within a second, or as soon as anybody asks for it.
class HotelFashionModel : public Manager<HotelFashionModel> {
 public:
  void AddFashion(int id, int duration);  // for so many seconds from now; below 1 for good
  bool IsForSale(int id);                 // in the wardrobe, and not owned
  [[nodiscard]] BalanceAnswer Buy(int id);

  void TakeOn(EmployeeType staff, int id);  // 0 takes it off
  std::string GetSpineName(EmployeeType staff);

  bool IsOwned(int id);
  bool IsOn(int id) const;
  int64_t TimeLeft(int id);            // seconds; 0 also for one that is owned for good
  std::string TimeLeftString(int id);  // empty then

  static const HotelFashionConfig* GetConfig(int id);
  static std::vector<const HotelFashionConfig*> GetConfigs(EmployeeType staff);
  static const HotelItemConfig* ItemOf(int id);

  int UnseenCount() const;
  void RedClear();  // all have been seen
  void TimeCheck();

  void OnWake() override;

 private:
  int64_t TimeLeft(StorageFashionItem& outfit);
};

}  // namespace larkmoor
