#include "game/home/rooms/Decorating.h"

#include "game/core/EventDispatcher.h"
#include "game/core/GameEventDispatcher.h"
#include "game/core/TextParse.h"
#include "game/core/events/HomeEvents.h"
#include "game/home/rooms/DecorationProgressAwardsManager.h"
#include "game/home/rooms/MethodInjector.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/hotel/reputation/HotelReputationModel.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/TaskManager.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/storage/Plays.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/wallet/UserData.h"

namespace larkmoor::Decorating {
namespace {

bool CostsDiamonds(const RoomItem& item) {
  const std::vector<ItemData> price = item.Price();
  return !price.empty() && price.front().id == ResourceId::Diamond;
}

// The rooms of events have no part in the home's progress.
bool IsOwn(const Room& room) { return !RoomManager::IsEventRoom(room.Id()); }

ItemChangeReasonArgs ReasonFor(const Room& room) {
  if (!room.IsExhibitionRoom()) return BiEventLarkmoor::ItemChangeReason::RoomBuyFurniture;
  return {BiEventLarkmoor::ItemChangeReason::CollectionRoomToken, {{"data1", std::to_string(room.Id())}}};
}

bool Pay(const RoomItem& item) {
  const std::vector<ItemData> price = item.Price();
  if (price.empty()) return !item.WatchVideo();
  UserData& wallet = UserData::Instance();
  return wallet.CanAfford(price) && bool(wallet.CosumeRes(price, ReasonFor(item.Node().GetRoom())));
}

void Report(const RoomItem& item, bool first, DecorRoomItemChangeReason how) {
  const int roomId = item.Node().GetRoom().Id(), nodeId = item.Node().Id();
  if (item.Node().GetRoom().IsExhibitionRoom()) how = DecorRoomItemChangeReason::EXHIBITION_TOKEN;
  LarkmoorBiManager::SendDecorationEvent(first ? DecorFeatureType::purchase_style : DecorFeatureType::change_style,
                                         roomId, nodeId, item.Id(), how);
  EventDispatcher::DispatchEvent(first ? Events::ONNodeFirstPurchased : Events::OnDecoItemChange, roomId, nodeId,
                                 item.Id());
}

void Count() {
  MergeManager::Instance().counters.AddDecoCount();
  GameEventDispatcher::Instance().Dispatch(DECORATED);
}

bool GainExperience(RoomItem& item) {
  const MethodInjector& steps = MethodInjector::I();
  HotelReputationModel& reputation = HotelReputationModel::Instance();
  if (!steps.ExShouldAddExp([&](RoomItem& bought) { return reputation.ShouldAddItemExp(bought); }, item)) return false;
  steps.ExAddExp([&](RoomItem& bought) { reputation.OnUnlockRoomItem(bought); }, item);
  return true;
}

std::vector<RoomNode*> InstallAdditions(const RoomNode& node) {
  std::vector<RoomNode*> additions;
  for (const int id : CommonUtils::StringToIntList(node.Config().addition_nodes)) {
    RoomNode* addition = node.GetRoom().GetNode(id);
    if (!addition || addition->Items().empty() || addition->SelectedItem()) continue;
    node.GetRoom().Data().BuyNodeSuccess(id);
    for (RoomItem& item : addition->Items()) item.Receive();
    addition->Items().front().SaveSelection();
    additions.push_back(addition);
  }
  return additions;
}

void Select(RoomItem& item) {
  item.SaveSelection();
  Plays::Add(CommonSave());
}

Taken Change(RoomItem& item) {
  if (item.Node().SelectedItem() == &item) return {Answer::Unchanged};
  Select(item);
  Report(item, false, DecorRoomItemChangeReason::FREE);
  return {Answer::Changed};
}

}  // namespace

bool IsCleaningEarned(const Room& room) {
  const TaskManager& orders = TaskManager::Instance();
  const int first = orders.GetFirstNodeTaskId();
  return first < 0 || orders.IsFinishTask(first, room.Id());
}

bool Clean(Room& room) {
  if (!room.NeedClean()) return false;
  // The order has earned it; who can't pay the price as well isn't kept waiting.
  const ItemData price = ItemData::Parse(room.Config().UnlockCost);
  UserData& wallet = UserData::Instance();
  if (wallet.CanAfford(price))
    static_cast<void>(wallet.CosumeRes(price, BiEventLarkmoor::ItemChangeReason::RoomBuyFurniture));
  room.Data().GetStorageRoom().alreadyClean = true;
  if (!IsOwn(room)) return true;
  HomeSave().unlockNodeCount += 1;
  HotelReputationModel::Instance().SetOtherReputationExp(
      room.MapId(), room.Id(), HotelReputationModel::CleanAddReputationUniCode, room.Config().Item_Exp);
  return true;
}

bool IsEarnedByOrder(const RoomNode& node) { return TaskManager::Instance().FindRoomNodeTask(node.Id()); }

void EarnNode(RoomNode& node) {
  if (node.GetRoom().Data().BuyNodeSuccess(node.Id()))
    EventDispatcher::DispatchEvent(Events::ONBuyNodeSuccess, node.GetRoom().Id(), node.Id());
}

bool CanAffordNode(const RoomNode& node) {
  const auto usual = [](const ItemData& price) { return UserData::Instance().CanAfford(price); };
  const MethodInjector& steps = MethodInjector::I();
  return steps.ExNodeCanAfford([&](int) { return steps.ExAffordNodeTest(usual, node.Price()); }, node.Id());
}

bool BuyNode(RoomNode& node) {
  if (node.Status() != NodeStatus::Unlock || IsEarnedByOrder(node) || !CanAffordNode(node)) return false;
  const auto usual = [](const ItemData& price) {
    static_cast<void>(UserData::Instance().CosumeRes(price, BiEventBellcrest::ItemChangeReason::Star));
  };
  MethodInjector::I().ExBuyNodeCost(usual, node.Price());
  EarnNode(node);
  TaskManager::Instance().Init(node.GetRoom().Id());  // it may open orders
  return true;
}

Taken TakeItem(RoomItem& item, Payment payment) {
  RoomNode& node = item.Node();
  if (item.Status() == ItemStatus::Lock || node.Status() < NodeStatus::Own) return {Answer::Locked};
  if (item.IsPurchased() && node.SelectedItem()) return Change(item);
  if (payment == Payment::Video && !item.WatchVideo()) return {Answer::Locked};
  if (payment == Payment::Price && item.Status() == ItemStatus::UnBuy && !Pay(item)) return {Answer::TooDear};

  Taken taken{Answer::Bought};
  taken.first = node.Status() == NodeStatus::Own && !node.SelectedItem();
  Select(item);
  item.Receive();
  if (taken.first) {
    HomeSave().unlockNodeCount += IsOwn(node.GetRoom());
    taken.award = Rewards::Grant(item.ItemReward(), {BiEventLarkmoor::ItemChangeReason::RoomBuyFurniture});
    taken.additions = InstallAdditions(node);
    node.GetRoom().Data().Open();
  }
  if (payment == Payment::Price && !CostsDiamonds(item) && IsOwn(node.GetRoom())) Count();
  Report(item, taken.first,
         payment == Payment::Video ? DecorRoomItemChangeReason::ADS
         : CostsDiamonds(item)     ? DecorRoomItemChangeReason::DIAMOND
                                   : DecorRoomItemChangeReason::FREE);
  EventDispatcher::Instance().DispatchEventImmediately(Events::IsFirstDecoItem, taken.first);
  taken.experience = GainExperience(item);
  EventDispatcher::DispatchEvent(Events::BuyDecoItemSuccess, node.Id());
  GameEventDispatcher::Instance().Dispatch(DO_REFRESH_DECOAWARDS);
  return taken;
}

}  // namespace larkmoor::Decorating
