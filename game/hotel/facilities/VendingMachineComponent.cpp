/*
 * Sells goods to a line of guests, of whom only the first calls, and lets a supply machine refill
 * the stock. The first guest's wish is kept in wanted_, where 0 means none, and lasts until it is
 * sold or that guest leaves. Each place in goods_ holds one piece, sold or not.
 * SupplyMachineComponent finds its target once the map's components are ready, and fills it when
 * its own work is done.
 */
#include "game/hotel/facilities/VendingMachineComponent.h"

#include <algorithm>

#include "game/hotel/actors/Guest.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"

namespace larkmoor {

void VendingMachineComponent::Reset() {
  HotelBaseComponent::Reset();
  guests_.clear();
  wanted_ = 0;
  goods_.clear();
  for (const int itemId : Data().toolCfg->VendingGoods) {
    // Zero ids are skipped and don't use up a place: goods 4, 0, 7, 9 with two slots give 4 and 7.
    if (itemId && int(goods_.size()) < Slots()) goods_.push_back({itemId});
  }
  ShowGoods();
}

// --- Its line

void VendingMachineComponent::TryAddGuest(Guest& guest) {
  guests_.push_back(&guest);
  if (guests_.size() == 1) guest.CallVendingService();
}

bool VendingMachineComponent::RemoveGuest(Guest& guest) {
  // Asked before the erasing, which would move another guest to the front.
  const bool wasFirst = !guests_.empty() && guests_.front() == &guest;
  if (!std::erase(guests_, &guest)) return false;
  if (!wasFirst) return true;
  // The wish belonged to the guest who left. When someone further back leaves, it stays.
  wanted_ = 0;
  // Empty references are dropped, so that the new first one can be called.
  std::erase(guests_, nullptr);
  if (!guests_.empty()) guests_.front()->CallVendingService();
  return true;
}

bool VendingMachineComponent::IsCalled() const {
  return !guests_.empty() && guests_.front() && guests_.front()->Status == GuestServiceState::CallVendingService;
}

int VendingMachineComponent::GetRandomItem() {
  return wanted_ = goods_.empty() ? 0 : goods_[size_t(GameRandom().Int(0, int64_t(goods_.size())))].ItemId;
}

// --- Selling

eCanWorkReason VendingMachineComponent::CheckCanWork(Employee*) {
  if (guests_.empty()) return eCanWorkReason::NoGuest;
  if (!IsCalled()) return eCanWorkReason::NoWork;
  // A wish of 0 matches no place, so it counts as sold out too.
  if (!IsItemSellOut(wanted_)) return eCanWorkReason::OK;
  if (wanted_) CurNeedItem = ItemNeed().empty() ? HotelItemData::Of(wanted_) : ItemNeed().front();
  return eCanWorkReason::NotEnoughMaterial;
}

void VendingMachineComponent::HintRemedy() {
  for (const auto& other : Scene().HotelComponents) {
    if (const auto supply = other.As<SupplyMachineComponent>(); supply && supply->SupplyTarget == this)
      supply->PlayHint();
  }
}

// Another guest, with another wish, may have become the first meanwhile.
void VendingMachineComponent::WorkDone() {
  if (!IsCalled() || IsItemSellOut(wanted_)) return;
  // The wish is cleared before DoService, so that it doesn't wipe out a new one made during the
  // call.
  SellItem(std::exchange(wanted_, 0));
  // The copy outlasts the entry in the line, should RemoveGuest erase it during the call.
  Ref(guests_.front())->DoService();
}

// --- Its goods

bool VendingMachineComponent::IsItemSellOut(int itemId) const {
  // An id that the machine doesn't stock also counts as sold out.
  return std::none_of(goods_.begin(), goods_.end(), [&](auto& slot) { return slot.ItemId == itemId && !slot.IsSell; });
}

bool VendingMachineComponent::IsNeedSupply() const {
  // One sold place is enough to ask for supply, though a delivery fills them all.
  return IsUnlock() && std::any_of(goods_.begin(), goods_.end(), [](auto& slot) { return slot.IsSell; });
}

void VendingMachineComponent::ReceivedSupply() {
  for (VendingGoodsData& slot : goods_) slot.IsSell = false;
  ShowGoods();
  Art().Bounce();
}

void VendingMachineComponent::SellItem(int itemId) {
  // There must be an unsold piece, as the result is used unchecked; WorkDone makes sure of it. Of
  // two equal pieces, the earlier place goes first.
  std::find_if(goods_.begin(), goods_.end(), [&](auto& slot) {
    return slot.ItemId == itemId && !slot.IsSell;
  })->IsSell = true;
  ShowGoods();
}

void VendingMachineComponent::ShowGoods() {
  // The first item's level stands for the whole stock, and an empty machine uses 0.
  const int itemLevel = goods_.empty() ? 0 : ClientMgr::Instance().UpgradeModel->GetItemLevelByID(goods_[0].ItemId);
  Art().ShowStock(itemLevel, [&](size_t place) { return place < goods_.size() && !goods_[place].IsSell; });
}

// --- The supply machine

void SupplyMachineComponent::OnMapComponentsInited() {
  SupplyTarget = Scene().GetComponentByAreaID(Data().areaCfg->DependOnArea);
}

eCanWorkReason SupplyMachineComponent::CheckCanWork(Employee* worker) {
  return SupplyTarget && SupplyTarget->IsNeedSupply() ? CheckMaterial(worker) : eCanWorkReason::NoWork;
}

}  // namespace larkmoor
