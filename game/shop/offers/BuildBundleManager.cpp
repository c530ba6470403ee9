/*
 * Offers the bundles of each merge line in their order, each for a limited time. TriggerBundle
 * starts an offer once WhyNot has no objection, and the record stays in triggerBundle after the
 * end, to time a repeat. The shop comes in through Bind, which accepts an order only while the
 * offer runs, and Grant, which has BuyBuildBundle move the record to boughtIBundle. The time of
 * that purchase starts the wait for the next bundle of the line.
 */
#include "game/shop/offers/BuildBundleManager.h"

#include "engine/app/Trace.h"
#include "game/config/GameConfigManager.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/config/TableCheck.h"
#include "game/core/Format.h"
#include "game/flow/UnlockManager.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/shop/offers/Offers.h"
#include "game/shop/store/ProductKind.h"

namespace larkmoor {
namespace {

using std::chrono::hours;

StorageBuildingBundle& Data() { return HotelSave().buildingBundle; }
const ConfigTable<BuildingBundle>& Rows() { return BuildBundleConfigManager::Instance().BuildingBundleList; }

std::vector<ItemData> GoodsOf(const BuildingBundle& row) {
  return ItemData::Zip(row.BundleItemList, row.BundleItemCountList);
}

const BuildingBundle* InLine(int lineId, int order) {
  for (const BuildingBundle& row : Rows()) {
    if (row.Re_line == lineId && row.Order == order) return &row;
  }
  return nullptr;
}

bool Bind(const HotelShopConfig& sold, ShopOrder& order) {
  const BuildingBundle* row = Rows().Find(&BuildingBundle::ShopItemId, sold.Id);
  if (!row) return false;
  order.SetGoods(GoodsOf(*row));
  return BuildBundleManager::Instance().GetLeftTime(row->BundleId) > 0;
}

// Doesn't check the time left again, so an order bound before the offer ended still counts as
// bought afterwards.
bool Grant(const ShopOrder& order) {
  if (const BuildingBundle* row = Rows().Find(&BuildingBundle::ShopItemId, order.shopId)) {
    BuildBundleManager::Instance().BuyBuildBundle(row->BundleId);
    LarkmoorBiManager::SendGameEvent(GameEventBuildingBundleBuy, {{"parm", order.source}, {"id", row->BundleId}});
  }
  return true;
}

REGISTER(ProductKind, .type = eProductType::BuildingBundle, .bind = Bind, .grant = Grant,
         .source = Offers::Building.source, .reason = BiEventLarkmoor::ItemChangeReason::BuyBuildingbundle);

}  // namespace

const BuildingBundle* BuildBundleManager::Row(int bundleId) {
  const BuildingBundle* row = Rows().Find(&BuildingBundle::BundleId, bundleId);
  if (!row) return nullptr;
  std::vector<ItemData> shown = GoodsOf(*row);
  if (!shown.empty()) shown.push_back({row->BuildId, 1});
  return Offers::IsSound(row->ShopItemId, shown) ? row : nullptr;
}

// Saved times come from here too, so a changed offset shifts running offers and waits.
Moment BuildBundleManager::Now() const { return ServerNow() + hours(debugHourOffset); }

// Goes by the highest place bought: with 1 and 3 bought it looks for 4, with none for 1. Gives -1
// if the line has no such place.
int BuildBundleManager::GetMergeLineBundle(int lineId) const {
  int bought = 0;
  for (const BuildingBundle& row : Rows()) {
    if (row.Re_line == lineId && Data().boughtIBundle.Has(row.BundleId)) bought = std::max(bought, row.Order);
  }
  const BuildingBundle* next = InLine(lineId, bought + 1);
  return next ? next->BundleId : -1;
}

bool BuildBundleManager::IsCanTriggerBundle(int bundleId) const {
  if (!UnlockManager::IsOpen(UnlockManager::MergeUnlockType::BuildingBundleUnlockLevel)) return false;
  const BuildingBundle* row = Row(bundleId);
  const char* why = row ? WhyNot(*row) : "it has no sound row";
  if (why) Trace::Tell("offer", Format("no building bundle {0}: {1}", bundleId, why));
  return !why;
}

const char* BuildBundleManager::WhyNot(const BuildingBundle& row) const {
  if (Data().boughtIBundle.Has(row.BundleId)) return "it is bought";
  if (GetLeftTime(row.BundleId) > 0) return "it is on offer already";
  if (!Offers::HasRoom()) return "too many are on offer";
  const auto after = [&](const auto& start) {
    return Now() >= start.When() + hours(row.CdTime) ? nullptr : "it is too early";
  };
  // A repeat waits from the start of the last offer, not its end: with ValidTime 24 and CdTime 72
  // it may return 48 hours after it ran out.
  if (const StorageBuildingBundleItem* earlier = Data().triggerBundle.Find(row.BundleId))
    return after(earlier->startShowTime);
  // The first of a line can start at once; a later one waits its own CdTime from the purchase
  // before it.
  if (row.Order <= 1) return nullptr;
  const BuildingBundle* before = InLine(row.Re_line, row.Order - 1);
  const StorageBuildingBundleItem* bought = before ? Data().boughtIBundle.Find(before->BundleId) : nullptr;
  return bought ? after(bought->buyTime) : "the one before it isn't bought";
}

void BuildBundleManager::TriggerBundle(int bundleId) {
  if (!IsCanTriggerBundle(bundleId)) return;
  // A repeat reuses the record and keeps its autoShowTime, so an offer that popped up earlier
  // today won't again before tomorrow.
  StorageBuildingBundleItem& offer = Data().triggerBundle.GetOrAdd(bundleId);
  offer.startShowTime = Now();
  offer.endShowTime = Now() + hours(Row(bundleId)->ValidTime);
  LarkmoorBiManager::SendGameEvent(GameEventBuildingBundleActive, {{"id", bundleId}});
}

std::vector<int> BuildBundleManager::GetInDurationBundles() const {
  std::vector<int> ids;
  for (const auto [id, offer] : Data().triggerBundle) {
    // Ended offers stay in the map, and a saved id may no longer have a sound row.
    if (GetLeftTime(id) > 0 && Row(id)) ids.push_back(id);
  }
  return ids;
}

// Also 0 once bought, since buying takes the record out of triggerBundle.
int64_t BuildBundleManager::GetLeftTime(int bundleId) const {
  const StorageBuildingBundleItem* offer = Data().triggerBundle.Find(bundleId);
  return offer ? SecondsUntil(offer->endShowTime.When(), Now()) : 0;
}

// Gives the same id until SetAutoShowTime marks it, and 0 when none is left.
int BuildBundleManager::GetOneTodayNotPopBundle() const {
  for (const int id : GetInDurationBundles()) {
    if (DayOf(Data().triggerBundle.Find(id)->autoShowTime.When()) != DayOf(Now())) return id;
  }
  return 0;
}

void BuildBundleManager::SetAutoShowTime(int bundleId) {
  if (auto* offer = Data().triggerBundle.Find(bundleId)) offer->autoShowTime = Now();
}

void BuildBundleManager::BuyBuildBundle(int bundleId) {
  // Moving the record ends the offer. If there was none, the next line adds a record, so that
  // buyTime is kept either way.
  if (auto offer = Data().triggerBundle.Take(bundleId)) Data().boughtIBundle.Set(bundleId, std::move(offer));
  Data().boughtIBundle.GetOrAdd(bundleId).buyTime = Now();
}

void BuildBundleManager::ClearAllData() {
  Data().boughtIBundle.Clear();
  Data().triggerBundle.Clear();
}

CHECK_TABLES(BuildingBundles) {
  const auto& shop = RavadIvodConfigManager::Instance().ShopList;
  Each(Rows(), [&](const BuildingBundle& row) {
    const HotelShopConfig* sold = shop.Find(row.ShopItemId);
    Need(sold && sold->ProductType == eProductType::BuildingBundle, "its row of the shop must have the type 20");
    // Bind and Grant look bundles up by this id and get a single row, so two bundles can't share
    // it.
    Need(Rows().Find(&BuildingBundle::ShopItemId, row.ShopItemId) == &row, "another has that row of the shop");
    // Row by row this rules out gaps: 3 needs 2, and 2 needs 1. Behind a gap, WhyNot would refuse
    // a bundle its first offer.
    Need(row.Order == 1 || InLine(row.Re_line, row.Order - 1), "its line has none before it");
    Id(GameConfigManager::Instance().MergeItemList, row.BuildId);
    Text(row.Name);
    Rewards(row.BundleItemList, row.BundleItemCountList);
  });
}

}  // namespace larkmoor
