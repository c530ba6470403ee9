#pragma once
#include "game/hotel/facilities/HotelBaseComponent.h"

namespace larkmoor {

// Sells the first guest in its line one of its goods. It begins each level empty.
class VendingMachineComponent : public HotelBaseComponent {
 public:
  void TryAddGuest(Guest& guest);
  bool RemoveGuest(Guest& guest);
  int GetRandomItem();  // what the first in line wants from now on, be it there or not

  bool IsItemSellOut(int itemId) const;
  bool IsNoGuestNeedItemNow() const { return wanted_ && IsItemSellOut(wanted_); }  // what is wanted is sold out
  bool IsNeedSupply() const override;
  void ReceivedSupply() override;

  void Reset() override;
  void HintRemedy() override;

 private:
  struct VendingGoodsData {
    int ItemId;
    bool IsSell = true;
  };
  eCanWorkReason CheckCanWork(Employee* worker) override;
  void WorkStart(Employee*) override {}
  void WorkDone() override;
  void OnInitData() override { ShowGoods(); }
  bool IsCalled() const;
  void SellItem(int itemId);
  void ShowGoods();

  std::vector<Ref<Guest>> guests_;
  std::vector<VendingGoodsData> goods_;
  int wanted_ = 0;
};

// Fills up the facility that it belongs to.
class SupplyMachineComponent : public HotelBaseComponent {
 public:
  Ref<HotelBaseComponent> SupplyTarget;
  void OnMapComponentsInited() override;

 private:
  eCanWorkReason CheckCanWork(Employee* worker) override;
  void WorkDone() override { SupplyTarget->ReceivedSupply(); }
};

}  // namespace larkmoor
