#pragma once
#include <array>

#include "game/hotel/actors/Employee.h"

namespace larkmoor {

// Fetches and brings, a thing in each hand. With the booster for speed he flies.
class Waiter : public Employee {
 public:
  Waiter() : Employee(EmployeeType::WAITER) {}

  void TakeItem(const HotelItemData& item);  // into the first free hand
  HotelItemData GetItem(int itemId) const override;
  bool UseItem(int itemId) override;
  void ThrowItem(HandType hand);
  const HotelItemData& InHand(HandType hand) const { return hands_.at(size_t(hand)); }
  int TakeGoodsCout() const { return bool(hands_[0]) + bool(hands_[1]); }
  bool IsFullGoods() const { return TakeGoodsCout() == int(hands_.size()); }

  void Init() override;
  void ReSetGameInfo(bool resetLocalPosition) override;
  std::string GetRunAniName() const override;
  std::string GetIdleAniName() const override;
  std::string GetAnimaName(const std::string& name) const;  // or its flying variant
  void ChangeAnimation(const std::string& name, bool loop = true, Callback<> callback = {}, float duration = 0,
                       float timeScale = 1) override;

 private:
  float ShowDoubt() override;
  void OnWalkBegins(Walk& walk) override;
  void OnArrived(const Walk& walk) override;
  void ShowHandGoods();
  void TakeUpPose();

  std::array<HotelItemData, 2> hands_;  // by HandType
};

}  // namespace larkmoor
