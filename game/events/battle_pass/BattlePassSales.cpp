#include "game/events/battle_pass/BattlePassSales.h"

#include <algorithm>

#include "engine/types/Json.h"
#include "game/config/ItemTables.h"
#include "game/config/remote/UserGroupModel.h"
#include "game/core/GameCommonConst.h"
#include "game/events/battle_pass/BattlePassActivityModel.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageBattlePassActivity.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/shop/store/ProductKind.h"
#include "game/shop/store/PurchaseService.h"
#include "game/shop/store/StoreModel.h"
#include "game/wallet/HotelEnergyModel.h"
#include "game/wallet/HotelItemModel.h"
#include "game/wallet/WalletHooks.h"

namespace larkmoor {
namespace {

using Bundle = BattlePassBundlesConfig;

BattlePassActivityModel& Pass() { return BattlePassActivityModel::Instance(); }
bool IsOpen() { return Pass().carrier().IsActivityOpened(); }
bool IsGiftBag(const Bundle& bundle) { return bundle.location == 0; }

const Bundle* BundleOf(int shopId, const BattlePassConfigManager& tables) {
  return tables.bundles.Find(&Bundle::shopItemId, shopId);
}

float PriceOf(int shopId) {
  const HotelShopConfig* row = StoreModel::GetShopConfigById(StoreModel::Instance().PaidRowOf(shopId));
  return row ? row->Price : 0;
}

const Bundle* BundleOfAnySeason(int shopId) {
  for (const auto season : {BattlePassConfigManager::Easter, BattlePassConfigManager::Blossom})
    if (const Bundle* bundle = BundleOf(shopId, BattlePassConfigManager::Of(season))) return bundle;
  return nullptr;
}

int TicketBoost(size_t which) {
  const auto& boosts = Pass().config().activity().goldenTicketBundle;
  return which < boosts.size() ? boosts[which] : 0;
}

int EnergyOfTicket() {
  return Pass().state() == Activity::State::Open && Pass().goldenTicketState() ? TicketBoost(0) : 0;
}

// Beyond the last level there is next to no room for more.
bool IsOffered(const Bundle& bundle) {
  const int gathered = Pass().storage().totalCoins;
  return IsOpen() && Pass().standing().level <= Pass().maxLevel() && gathered >= bundle.coinRange[0] &&
         gathered <= bundle.coinRange[1];
}

bool HasTicket(const ShopOrder& order) {
  const HotelShopConfig* row = StoreModel::GetShopConfigById(order.shopId);
  const int type = row ? row->ProductType : order.type;
  return type == eProductType::BattlePassGoldenTicket || type == eProductType::BattlePassGiftBag;
}

// Paid for, and still under way.
struct Coming {
  int points = 0;
  bool ticket = false;
};
Coming WhatIsComing() {
  Coming coming;
  for (const Receipt& receipt : PurchaseService::Current().Unfinished()) {
    ShopOrder order;
    if (!FromJson(order, receipt.userData)) continue;
    coming.ticket |= HasTicket(order);
    for (const auto [id, count] : order.Goods())
      if (HotelItemModel::Instance().GetItemTypeById(id) == eBoosterType::BattlePassCoin) coming.points += count;
  }
  return coming;
}

bool BindTicket(const HotelShopConfig& row, ShopOrder&) {
  return BattlePassSales::IsTicketOnOffer() && row.Id == BattlePassSales::GetGoldenTickectShopItemId() &&
         !WhatIsComing().ticket;
}

// It has to be of use also when all else has arrived. The gift bag holds what is missing now.
bool BindBundle(const HotelShopConfig& row, ShopOrder& order) {
  const Bundle* bundle = BundleOf(row.Id, Pass().config());
  if (!bundle || !IsOffered(*bundle)) return false;
  const Coming coming = WhatIsComing();
  if (Pass().After(coming.points).level > Pass().maxLevel() || (coming.ticket && HasTicket(order)) ||
      (coming.points > 0 && IsGiftBag(*bundle)))
    return false;
  order.SetGoods({{Pass().carrier().PassCoin(), bundle->rewardCoins}});
  return true;
}

// What arrives after the end of its season, or once that has no more use for it, waits for the next one.
bool GrantTicket(const ShopOrder&) {
  if (!Pass().IsOn() || Pass().goldenTicketState()) return false;
  Pass().OnBuyGoldenTicket();
  return true;
}

bool GrantBundle(const ShopOrder& order) {
  const bool isOfUse = HasTicket(order) ? !Pass().goldenTicketState() : Pass().standing().level <= Pass().maxLevel();
  if (!Pass().IsOn() || !isOfUse) return false;
  const Bundle* bundle = BundleOfAnySeason(order.shopId);
  if (bundle && IsGiftBag(*bundle)) HotelSave().buyBattlePassGift = 1;
  Pass().storage().isBoughtLevel = true;
  return true;
}

}  // namespace

REGISTER(ProductKind, .type = eProductType::BattlePassGoldenTicket, .bind = BindTicket, .grant = GrantTicket);
REGISTER(
    ProductKind, .type = eProductType::WeeklyCard2,
    .claims = [](const HotelShopConfig& row) { return BundleOfAnySeason(row.Id) != nullptr; }, .bind = BindBundle,
    .grant = GrantBundle);
REGISTER(
    ProductKind, .type = eProductType::BattlePassGiftBag, .bind = BindBundle,
    .grant = [](const ShopOrder& order) { return GrantBundle(order) && (Pass().OnBuyGoldenTicket(), true); });
REGISTER(EnergyBonus, EnergyOfTicket);

bool BattlePassSales::IsTicketOnOffer() { return IsOpen() && !Pass().goldenTicketState(); }

int BattlePassSales::GetGoldenTickectShopItemId() {
  if (const int forAll = Pass().config().activity().goldenTicketShopItem) return forAll;
  const auto offers = UserGroupModel::Instance().GetBundleSakura();
  return offers.empty() ? 0 : offers.front().ShopItemId;
}

std::vector<BattlePassSales::Boost> BattlePassSales::Boosts() {
  const int energy = HotelEnergyModel::Instance().MaxEnergyNumber() - EnergyOfTicket();
  std::vector<Boost> boosts = {{"icons/energy", "pass_boost_energy", energy},
                               {"icons/luggage", "pass_boost_guests", GameCommonConst::C_AddCustomerCountOnce},
                               {"icons/timer", "pass_boost_time"}};
  for (size_t i = 0; i < boosts.size(); ++i) {
    boosts[i].raised = boosts[i].usual + TicketBoost(i);
    boosts[i].text = Pass().config().GetText(BattlePassConfigManager::BoostText + int(i), boosts[i].text);
  }
  std::erase_if(boosts, [](const Boost& boost) { return boost.raised == boost.usual; });
  return boosts;
}

std::vector<const Bundle*> BattlePassSales::LevelBundles() {
  std::vector<const Bundle*> offered;
  for (const Bundle& bundle : Pass().config().bundles)
    if (!IsGiftBag(bundle) && IsOffered(bundle)) offered.push_back(&bundle);
  std::ranges::sort(offered, {}, &Bundle::location);
  const auto [rest, end] =
      std::ranges::unique(offered, {}, [](const Bundle* bundle) { return Pass().After(bundle->rewardCoins).level; });
  offered.erase(rest, end);
  return offered;
}

int BattlePassSales::Discount(const Bundle& giftBag) {
  float coin = 0;  // at the best price there is
  for (const Bundle& bundle : Pass().config().bundles) {
    const float price = PriceOf(bundle.shopItemId) / float(bundle.rewardCoins);
    if (!IsGiftBag(bundle) && (coin == 0 || price < coin)) coin = price;
  }
  const float ticket = Pass().goldenTicketState() ? 0 : PriceOf(GetGoldenTickectShopItemId());
  const float apart = ticket + coin * float(giftBag.rewardCoins);
  return apart > 0 ? int(100 * (1 - PriceOf(giftBag.shopItemId) / apart)) : 0;
}

const Bundle* BattlePassSales::GetGiftBag() {
  const int days = Pass().config().GetConst(BattlePassConfigManager::GiftBagDays, 0);
  if (HotelSave().buyBattlePassGift || !IsOpen() || Pass().carrier().GetActivityLeftTime() > days * Activity::Day)
    return nullptr;
  for (const Bundle& bundle : Pass().config().bundles) {
    const HotelShopConfig* row = IsGiftBag(bundle) ? StoreModel::GetShopConfigById(bundle.shopItemId) : nullptr;
    const bool withTicket = row && row->ProductType == eProductType::BattlePassGiftBag;
    if (row && withTicket != Pass().goldenTicketState() && IsOffered(bundle)) return &bundle;
  }
  return nullptr;
}

}  // namespace larkmoor
