#include "game/shop/offers/SpecialPackModel.h"

#include "game/config/RavadIvodConfigManager.h"
#include "game/config/TableCheck.h"
#include "game/flow/UnlockManager.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/shop/offers/Offers.h"
#include "game/shop/offers/StartPack.h"
#include "game/shop/store/ProductKind.h"

namespace larkmoor {
namespace {

using std::chrono::hours;

StorageSpecialPack* Latest() {
  auto& packs = HotelSave().specialPackList;
  return packs.Empty() ? nullptr : &packs[packs.Count() - 1];
}

// The packs that follow no other. There should be one, unless there are no packs at all.
std::vector<int> Heads() {
  const auto& tables = RavadIvodConfigManager::Instance();
  std::vector<int> heads;
  for (const HotelShopConfig& row : tables.ShopList) {
    if (row.ProductType == eProductType::SpecialPack && !tables.BundleList.Find(&HotelBundleConfig::NextID, row.Id))
      heads.push_back(row.Id);
  }
  return heads;
}

bool IsOnOffer(const HotelShopConfig& row, ShopOrder&) {
  const StorageSpecialPack* pack = SpecialPackModel::GetCurrentSpecialPack();
  return pack && pack->closePackID == row.Id;
}

bool Grant(const ShopOrder& order) {
  SpecialPackModel::MarkBought(order.shopId);
  LarkmoorBiManager::SendGameEvent(GameEventSpecialPackBuy, {{"parm", order.source}});
  return true;
}

REGISTER(ProductKind, .type = eProductType::SpecialPack, .bind = IsOnOffer, .grant = Grant,
         .source = Offers::SpecialPack.source);

}  // namespace

void SpecialPackModel::Init() {
  const std::vector<int> heads = Heads();
  if (heads.size() == 1) {
    first_ = heads[0];
  } else {
    Log::Warning("special pack config error!");
  }
}

bool SpecialPackModel::GetOpenStatus() {
  return UnlockManager::IsOpen(UnlockManager::MergeUnlockType::SpecialPackUnlockLevel) && GetCurrentOpenBundle();
}

const HotelBundleConfig* SpecialPackModel::GetCurrentOpenBundle() {
  if (const StorageSpecialPack* pack = GetCurrentSpecialPack()) return Offers::SoundBundle(pack->closePackID);
  const HotelBundleConfig* next = Next();
  if (!next || !UnlockManager::IsArriveUnlockNode(next->UnlockLevel)) return nullptr;
  if (ServerNow() < *GetCurrentBundleNeedStartTime() || !Offers::HasRoom()) return nullptr;

  StorageSpecialPack& pack = HotelSave().specialPackList.Add();
  pack.closePackID = next->ShopItemId;
  pack.startValidTime = ServerNow();
  pack.endValidTime = ServerNow() + hours(next->ValidTime);
  LarkmoorBiManager::SendGameEvent(GameEventSpecialPackActive);
  return next;
}

const StorageSpecialPack* SpecialPackModel::GetCurrentSpecialPack() {
  const StorageSpecialPack* pack = Latest();
  const bool isOn = pack && !pack->getReward && pack->startValidTime.When() <= ServerNow();
  return isOn && ServerNow() <= pack->endValidTime.When() ? pack : nullptr;
}

int64_t SpecialPackModel::SecondsLeft() {
  const StorageSpecialPack* pack = GetCurrentSpecialPack();
  return pack ? std::chrono::floor<seconds>(pack->endValidTime.When() - ServerNow()).count() : 0;
}

std::optional<Moment> SpecialPackModel::GetCurrentBundleNeedStartTime() const {
  if (const StorageSpecialPack* pack = GetCurrentSpecialPack()) return pack->startValidTime.When();
  const HotelBundleConfig* next = Next();
  if (!next) return {};
  return Latest() ? Latest()->endValidTime.When() + hours(next->CdTime) : ServerNow();
}

const HotelBundleConfig* SpecialPackModel::Next() const {
  int shopId = first_;
  if (const StorageSpecialPack* pack = Latest()) {
    const HotelBundleConfig* bundle = HotelBundleModel::GetBundleByShopID(pack->closePackID);
    shopId = bundle ? bundle->NextID : 0;
  }
  return shopId != 0 ? Offers::SoundBundle(shopId) : nullptr;
}

void SpecialPackModel::MarkBought(int shopId) {
  for (StorageSpecialPack& pack : HotelSave().specialPackList) {
    if (pack.closePackID != shopId || pack.getReward) continue;
    pack.getReward = true;
    pack.endValidTime = ServerNow();
  }
}

void SpecialPackModel::DebugClearAll() { HotelSave().specialPackList.Clear(); }

void SpecialPackModel::DebugNextTime() {
  if (Latest() && Next()) Latest()->endValidTime = ServerNow() - hours(Next()->CdTime) - milliseconds(1);
}

CHECK_TABLES(Packs) {
  const auto& tables = RavadIvodConfigManager::Instance();
  const auto sold = [&](int shopId) {
    Need(HotelBundleModel::GetBundleByShopID(shopId), "no bundle is sold by the row " + std::to_string(shopId));
  };
  sold(StartPack::ShopId);
  sold(Offers::EnergyPackId);
  Need(Heads().size() == 1, "the special packs must make one chain");
  Each(tables.ShopList, [&](const HotelShopConfig& row) {
    if (row.ProductType == eProductType::SpecialPack) sold(row.Id);
  });
  Each(tables.BundleList, [&](const HotelBundleConfig& bundle) {
    if (bundle.NextID != 0) sold(bundle.NextID);
  });
}

}  // namespace larkmoor
