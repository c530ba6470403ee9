// The way of a purchase: from the tap to the service, and from its receipt into the save.
#include <algorithm>
#include <cmath>

#include "engine/platform/Preferences.h"
#include "engine/types/Json.h"
#include "game/ads/AdLogicManager.h"
#include "game/config/GameConfigManager.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/config/ResourceId.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/ShopEvents.h"
#include "game/flow/SceneFsm.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/merge/board/BoardKind.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/plugins/SDK.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/shop/store/PurchaseService.h"
#include "game/shop/store/StoreModel.h"
#include "game/ui/Dialogs.h"
#include "game/ui/NoticeController.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"
#include "game/ui/WaitingManager.h"

namespace larkmoor {
namespace {

constexpr float SecondsToWait = 30;         // then the player may go on; the answer is still taken
constexpr size_t RememberedPurchases = 50;  // far more than are ever unfinished at a time

ShopOrder OrderOf(const Receipt& receipt) {
  ShopOrder order;
  return FromJson(order, receipt.userData) ? order : ShopOrder();
}

void Tell(const char* text) { CommonUtils::OpenCommonConfirmWindow({.DescString = text}); }

int64_t Cents(float dollars) { return std::llround(dollars * 100); }

// By these the user groups, the gates and the events know a player who has paid.
void CountPayment(float dollars) {
  const int64_t cents = Cents(dollars), now = Utils::TotalMilliseconds();
  StorageCommon& save = CommonSave();
  save.revenueCount += 1;
  save.revenueUSDCents += cents;
  save.activeData.activeRevenueUSDCents += cents;
  save.lastRevenueTime = now;
  if (HotelSave().firstRevenueTime == 0) HotelSave().firstRevenueTime = now;
}

void ReportPayment(const Receipt& receipt, const ShopOrder& order) {
  const HotelShopConfig* paid = StoreModel::GetShopConfigById(order.paidId);
  LarkmoorBiManager::SendGameEvent(GameEventIapShopId,
                                   {{"data1", order.paidId}, {"data2", Format("{0}", paid ? paid->Price : 0.f)}});
  if (paid)
    SDK::TrackPurchase(paid->Product_Id, receipt.transactionId, Cents(paid->Price),
                       PurchaseService::Current().IsTest());
}

// What only an event's board knows has to wait for the event.
bool HavePlace(const std::vector<ItemData>& goods) {
  return std::ranges::all_of(goods, [](const ItemData& item) {
    if (!IsMergeItem(item.id)) return true;
    const BoardKind* board = BoardKindEntry::Find(MergeConfigManager::GetBoard(item.id));
    return board && board->IsOpen();
  });
}

void Listen(auto& listeners, const StoreModel::Listener& listener) {
  if (!listener) return;
  listeners.Remove(listener);
  listeners.Add(listener);
}

void Call(auto& listeners, const HotelShopConfig& row, const std::string& transaction) {
  for (const int type : {row.ProductType, int(eProductType::Any)}) listeners[type](row, transaction);
}

// A late answer may open its window over a level, or over the goal of one that is about to begin. The guests wait until
// that has closed, and the notices that have waited behind it.
Routine HoldLevelFor(Ref<UIWindow> window) {
  const std::function<bool()> closed = window->Closed().condition;
  const Ref<HotelLevelCollection>& level = ClientMgr::Instance().LevelCollection;
  bool held = false;
  for (; !closed() || UIManager::Instance().IsWindowOpen(NoticeController::Path); co_await NextFrame{}) {
    if (!level || !level->IsStart || level->IsPause) continue;
    level->Pause();
    held = true;
  }
  if (held && level && level->IsStart) level->Resume();
}

}  // namespace

void StoreModel::AddOnGetIPARewardCallback(Listener listener, int productType) {
  Listen(onSuccess_[productType], listener);
}

void StoreModel::AddOnIPARewardFailedCallback(Listener listener, int productType) {
  Listen(onFailure_[productType], listener);
}

void StoreModel::Purchase(int shopId, Vec2 from, Callback<bool> then) {
  if (!Begin(shopId, from, then)) After(0, [then] { then(false); });
}

bool StoreModel::Begin(int shopId, Vec2 from, const Callback<bool>& then) {
  PurchaseService& service = PurchaseService::Current();
  if (service.Products().empty()) return Tell("UI_cannot_connect_to_store"), false;
  if (IsUnderWay(shopId)) return Global::ShowHint("store_under_way"), false;
  const std::optional<ShopOrder> order = OrderFor(shopId);
  if (!order) return Global::ShowHint("store_not_for_sale"), false;

  asked_.insert(shopId);
  WaitingManager::OpenWindow(SecondsToWait);
  AdLogicManager::Instance().specialOrder = true;
  Log::Info(Format("Purchase Id : {0}", shopId));
  service.Buy({.productId = GetShopConfigById(order->paidId)->Product_Id,
               .payload = Json().Set("currentRoomDecoProgress", HomeSave().unlockNodeCount.Get()).Text(),
               .userData = ToJson(*order)},
              {this, [=, this](PurchaseOutcome outcome, const Receipt& receipt) {
                 asked_.erase(shopId);
                 WaitingManager::CloseWindow();
                 const auto before = UIManager::Instance().GetOpenWindows();
                 then(OnPurchased(outcome, receipt, from));
                 const auto after = UIManager::Instance().GetCurrentFocusWindow();
                 const bool covers =
                     after && (after->WindowName() == NoticeController::Path || !std::ranges::count(before, after));
                 if (covers) Start(HoldLevelFor(after));
               }});
  return true;
}

bool StoreModel::IsUnderWay(int shopId) const {
  return asked_.contains(shopId) ||
         std::ranges::any_of(PurchaseService::Current().Unfinished(),
                             [&](const Receipt& receipt) { return OrderOf(receipt).shopId == shopId; });
}

bool StoreModel::OnPurchased(PurchaseOutcome outcome, const Receipt& receipt, Vec2 from) {
  if (outcome == PurchaseOutcome::Paid) return Deliver(receipt, from);
  Log::Info(Format("OnPurchased failed with reason = {0}", int(outcome)));
  Tell(outcome == PurchaseOutcome::Cancelled ? "UI_purchase_failed_desc_05" : "store_purchase_failed");
  if (const HotelShopConfig* row = GetShopConfigById(OrderOf(receipt).shopId))
    Call(onFailure_, *row, receipt.transactionId);
  return false;
}

// Not before: the login may still bring another save.
Routine StoreModel::DeliverAtHome() {
  co_await Until{[] {
    const SceneFsm& scenes = SceneFsm::Instance();
    return scenes.GetCurrSceneType() == SceneType::Home && !scenes.IsChanging();
  }};
  DeliverUnfinished();
}

void StoreModel::DeliverUnfinished() {
  std::vector<Receipt> unfinished = PurchaseService::Current().Unfinished();
  for (const auto [transaction, order] : HotelSave().purchaseOrders) {  // from a save that has given way to this one
    if (!HotelSave().grantedPurchases.Has(transaction))
      unfinished.push_back({.transactionId = transaction, .userData = order});
  }
  for (const Receipt& receipt : unfinished) Deliver(receipt, {});
}

// The goods and the note that they were given reach the disk together, and only then the receipt is given up. So
// wherever the game ends, the next start finds either all to do or nothing.
bool StoreModel::Deliver(const Receipt& receipt, Vec2 from) {
  auto& granted = HotelSave().grantedPurchases;
  auto& late = HotelSave().latePurchases;
  if (!granted.Has(receipt.transactionId)) {
    const ShopOrder order = OrderOf(receipt);
    if (!GetIPAReward(order, receipt.transactionId, from)) {
      Log::Warning(Format("the purchase of {0} can't be granted now, and is kept", order.shopId));
      if (!late.Has(receipt.transactionId)) {
        late.Add(receipt.transactionId);
        Tell("store_purchase_kept");
      }
      return false;
    }
    late.Remove(receipt.transactionId);
    granted.Add(receipt.transactionId);
    HotelSave().purchaseOrders.Set(receipt.transactionId, receipt.userData);
    if (granted.Count() > RememberedPurchases) {
      HotelSave().purchaseOrders.Remove(granted[0]);
      granted.RemoveAt(0);
    }
    if (!receipt.productId.empty()) ReportPayment(receipt, order);
  }
  if (StorageManager::Instance().SaveToLocalAndWait()) PurchaseService::Current().Finish(receipt.transactionId);
  return true;
}

bool StoreModel::AreKnownGoods(const std::vector<ItemData>& goods) {
  return std::ranges::all_of(goods, [](const ItemData& item) {
    return IsMergeItem(item.id) ? bool(GameConfigManager::Instance().MergeItemList.Find(item.id))
                                : bool(RavadIvodConfigManager::Instance().ItemsList.Find(item.id));
  });
}

bool StoreModel::GetIPAReward(const ShopOrder& order, const std::string& transaction, Vec2 from) {
  const HotelShopConfig* row = GetShopConfigById(order.shopId);
  const ProductKind* kind =
      ProductKind::Of(row ? *row : HotelShopConfig{.Id = order.shopId, .ProductType = order.type});
  // Goods need nobody's help, so they arrive even if all tables have forgotten their row.
  if (!AreKnownGoods(order.Goods()) || !HavePlace(order.Goods()) || (!kind && (row || order.ids.empty()))) return false;
  bool agreed = !kind || !kind->grant;
  if (!agreed) Guarded("granting a purchase", [&] { agreed = kind->grant(order); });
  if (!agreed) return false;

  const Rewards::Items got = Rewards::Grant(
      order.Goods(), {kind ? kind->reason : BiEventLarkmoor::ItemChangeReason::Iap,
                      MergeEventArgs{.type = MergeItemChangeIapBundle, .isChange = true}, RewardBoard(order.board)});
  if (!kind && got.empty()) return false;  // such as points of a season that is over
  AddItemCount(order.shopId);
  AddBuyCount(order);
  const HotelShopConfig* paid = GetShopConfigById(order.paidId);
  CountPayment(paid ? paid->Price : 0);
  constexpr int WeightOfPurchase = 2;
  Preferences::Shared().SetInt("RFMWeight", Preferences::Shared().GetInt("RFMWeight") + WeightOfPurchase);

  if (row) Call(onSuccess_, *row, transaction);
  Guarded("showing a purchase",
          [&] { kind && kind->show ? kind->show(order, got) : Rewards::Fly(got, from, {}, RewardBoard(order.board)); });
  EventDispatcher::DispatchEvent(Events::HOTEL_PURCHASE_SUCCESS, order.shopId);
  return true;
}

}  // namespace larkmoor
