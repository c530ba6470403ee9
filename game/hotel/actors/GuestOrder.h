#pragma once
#include <functional>
#include <initializer_list>

#include "game/hotel/actors/GuestPart.h"
#include "game/hotel/actors/Patience.h"
#include "game/hotel/level/OrderAttr.h"

namespace larkmoor {

// Something that a guest asks for, with what follows either way.
struct Wish {
  GuestServiceState waiting, missed;
  SpritePtr icon;
  int extraPatience = 0;  // seconds, by the facility
  int subject = 0;        // the item or facility, for the report of a miss
  bool smile = false, love = false;
  std::function<void()> serve;       // the staff has done its part; this pays
  std::function<void()> onMiss;      // at once, if there is anything to do
  std::function<void()> afterAnger;  // a little later
};

// What is paid for it.
struct Bill {
  GuestServiceState served;
  std::vector<int> prices;  // by mood, from green to red
  int bonus = 0;
  std::string work;  // its kind, for the report
  bool matchedRoom = false, smile = false;

  static Bill ForItem(GuestServiceState served, const HotelItemData& item);
  static Bill At(GuestServiceState served, const HotelBaseComponent& facility, std::string_view work = {});
};

// The one order that a guest has at a time, from the bubble to the coins or the anger.
class GuestOrder : public GuestPart {
 public:
  using GuestPart::GuestPart;

  Patience patience;

  void Place(Wish wish, std::initializer_list<OrderAttrType> never = {});
  void Tick(float seconds);
  void Serve();  // nothing unless one is waiting
  void Pay(const Bill& bill);
  void ShowMoney(int price);  // pays just that
  void ResetTimeAndSmile();

  bool Has(OrderAttrType extra) const { return extras_.Has(extra); }
  bool CanShowSmile() const;
  bool UseMiniTimer() const { return mini_; }
  void SetUseMiniTimer(bool mini);

 private:
  bool Waiting() const { return wish_.serve && guest_.Status == wish_.waiting; }
  void ShowMood();
  void TellGuides() const;
  void TimeOut();

  Wish wish_{};
  OrderAttrs extras_;
  bool mini_ = false;
};

}  // namespace larkmoor
