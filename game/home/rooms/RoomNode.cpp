#include "game/home/rooms/RoomNode.h"

#include <algorithm>

#include "game/core/TextParse.h"
#include "game/home/rooms/DataVisiter.h"
#include "game/home/rooms/Place.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomGraphic.h"
#include "game/home/rooms/RoomItemGraphic.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/wallet/UserData.h"

namespace larkmoor {
namespace {

constexpr float SecondsToDissolve = 0.9f;

using CommonUtils::Split;

std::string LookOf(const RoomItem* item) { return item ? item->Look() : std::string(Place::Old); }

}  // namespace

RoomNode::RoomNode(const TableRoom_Node& config, Room& room) : config_(config), room_(room) {
  std::vector<const TableRoom_Item*> rows;
  for (const TableRoom_Item& row : DataVisiter::Instance().GetRoomItemConfig()) {
    if (DataVisiter::NodeIdOf(row.itemId) == config.id) rows.push_back(&row);
  }
  std::stable_sort(rows.begin(), rows.end(), [](auto* a, auto* b) { return a->SortOrder < b->SortOrder; });
  for (const TableRoom_Item* row : rows) items_.emplace_back(*row, *this);
}

RoomItem* RoomNode::GetItem(std::string_view itemId) {
  const auto found = std::find_if(items_.begin(), items_.end(), [&](auto& item) { return item.GraphicId() == itemId; });
  return found == items_.end() ? nullptr : &*found;
}

RoomItem* RoomNode::SelectedItem() { return GetItem(room_.Data().GetNodeSelectedItemId(Id())); }

NodeStatus RoomNode::Status() const { return room_.Data().GetNodeStatus(Id()); }

void RoomNode::RefreshNodeStatus() {
  if (room_.IsExhibitionRoom()) return;  // its places always wait for more
  const size_t received =
      std::count_if(items_.begin(), items_.end(), [](auto& item) { return item.Status() == ItemStatus::Received; });
  if (received == 0) return;
  room_.Data().RaiseNodeStatus(Id(),
                               received < items_.size() ? NodeStatus::HaveItemPurchased : NodeStatus::AllItemPurchased);
}

bool RoomNode::PreviewGreen() const {
  return std::all_of(items_.begin(), items_.end(), [](auto& item) { return item.IsFree() || item.IsPurchased(); });
}

bool RoomNode::HaveRedPointItem() const {
  return std::any_of(items_.begin(), items_.end(), [](auto& item) { return item.Status() == ItemStatus::RedPoint; });
}

bool RoomNode::HaveItemCanDecorByWand() const {
  return std::any_of(items_.begin(), items_.end(), [](const RoomItem& item) {
    return item.IsMagicWandItem() && UserData::Instance().CanAfford(item.Price());
  });
}

int RoomNode::CurrentEarnedExp() const {
  const StorageNode* record = room_.Data().FindNode(Id());
  return record ? *record->earnedExp : 0;
}
void RoomNode::SetCurrentEarnedExp(int experience) { room_.Data().GetNodeStorage(Id()).earnedExp = experience; }

Ref<Place> RoomNode::GetPlace() const { return room_.Graphic() ? room_.Graphic()->PlaceOf(Id()) : nullptr; }

Ref<RoomItemGraphic> RoomNode::Graphic() const {
  const auto place = GetPlace();
  return place ? place->Shown() : nullptr;
}

Vec2 RoomNode::WorldPos() const {
  const Ref<RoomGraphic>& room = room_.Graphic();
  if (!room) return {};
  const auto place = GetPlace();
  return room->Unfocused(place ? place->BubbleWorldPosition() : room->Object().WorldPosition());
}

void RoomNode::SetItem(RoomItem* item, std::string_view move) {
  current_ = item;
  const auto place = GetPlace();
  if (!place) return;
  if (!place->clip && IsDissolution()) place->clip = Assets::Get<Clip>("furniture_fixed");
  const auto before = place->Shown(), now = place->Show(LookOf(item));
  room_.CheckTriggeredSubPart();
  if (!now || move.empty()) return;
  now->Play(move);
  if (before && before != now && IsDissolution()) before->ShowFor(SecondsToDissolve);
}

void RoomNode::Install(RoomItem* item, RoomItem* former, std::string_view move) {
  if (IsDissolution()) SetItem(former);
  SetItem(item, move);
  if (const auto graphic = Graphic()) graphic->Land(move);
  for (const auto& otherId : Split(config_.animateOther, '#')) {
    const RoomNode* other = room_.GetNode(CommonUtils::Parse(otherId));
    if (other && other->CurrentItem() && other->Graphic()) other->Graphic()->Play(FurnitureMove::Choice);
  }
}

void RoomNode::SwitchLight(bool on) {
  const auto graphic = Graphic();
  if (!graphic) return;
  for (const auto& path : Split(config_.hideOnSelect, '#')) graphic->ToggleSubPart(path, on);
}

// "Shade#9000102,Cord#9000103"
void RoomNode::TogglePartsByNodes(const std::string& parts, bool shownWithThem) {
  for (const auto& entry : Split(parts, ',')) {
    const auto pathAndNode = Split(entry, '#');
    if (pathAndNode.size() < 2) continue;
    const bool owned = room_.Data().IsNodeOwned(CommonUtils::Parse<int>(pathAndNode[1]));
    Graphic()->ToggleSubPart(pathAndNode[0], owned == shownWithThem);
  }
}

void RoomNode::ApplyRelations() {
  for (const int hiddenId : config_.Node_Hide) {
    const auto hidden = room_.IsExhibitionRoom() ? nullptr : room_.Graphic()->PlaceOf(hiddenId);
    if (hidden && current_) hidden->Object().SetActive(false);
  }
  if (!Graphic()) return;
  TogglePartsByNodes(config_.partShowByOtherNode, true);
  TogglePartsByNodes(config_.partHideByOtherNode, false);
  // "9000102_1,Cloth/Red|9000102_2,Cloth/Blue"
  for (const auto& entry : Split(config_.showAlongWithNodeItem, '|')) {
    const auto itemAndPath = Split(entry, ',');
    if (itemAndPath.size() < 2) continue;
    const RoomNode* other = room_.GetNode(DataVisiter::NodeIdOf(itemAndPath[0]));
    if (other && other->current_ && other->current_->GraphicId() == itemAndPath[0])
      Graphic()->OnlyShowPart(itemAndPath[1]);
  }
}

}  // namespace larkmoor
