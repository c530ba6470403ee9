/*
 * Ties a room's saved state to its picture on the screen. RoomData answers what is unlocked and
 * chosen, the nodes put their furniture into places, and the RoomGraphic exists from InitGraphic
 * until its parent goes; methods that need it do nothing, or return nothing, without it. For the
 * finished room, ToOriginDisplayState has to come before ExecuteRoomCompleteShow, which brings the
 * chosen furniture back piece by piece and then the life. Picture works from the save alone and
 * needs no graphic.
 */
#include "game/home/rooms/Room.h"

#include <algorithm>

#include "engine/assets/Template.h"
#include "engine/render/DrawList.h"
#include "engine/render/RenderTarget.h"
#include "engine/ui/Screen.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/HomeEvents.h"
#include "game/home/rooms/MethodInjector.h"
#include "game/home/rooms/Place.h"
#include "game/home/rooms/RoomGraphic.h"
#include "game/home/rooms/RoomItemGraphic.h"
#include "game/home/rooms/RoomPicture.h"
#include "game/sdk/storage/StorageHome.h"

namespace larkmoor {
namespace {

constexpr double SecondsBetweenDrops = 0.4, SecondsBeforeFlash = 0.8, SecondsOfFlash = 2;

}  // namespace

Room::Room(const TableRoom& config) : data_(config) {
  // Appending to a deque doesn't move its elements, so pointers to earlier nodes stay valid while
  // the rest are added.
  for (const TableRoom_Node* node : data_.GetAllNode()) nodes_.emplace_back(*node, *this);
}

RoomNode* Room::GetNode(int nodeId) {
  const auto found = std::find_if(nodes_.begin(), nodes_.end(), [&](auto& node) { return node.Id() == nodeId; });
  return found == nodes_.end() ? nullptr : &*found;
}

bool Room::IsUnlock() const { return data_.GetStorageRoom().unlocked; }

void Room::Unlock() {
  if (!IsToBeContinuedRoomLevel()) data_.GetStorageRoom().unlocked = true;
}

bool Room::NeedClean() const { return Config().NeedClean && !data_.GetStorageRoom().alreadyClean; }
bool Room::IsComplete() const { return data_.GetStorageRoom().alreadyComplete; }

bool Room::HaveRedPoint() const {
  return std::any_of(nodes_.begin(), nodes_.end(), [](const RoomNode& node) { return node.HaveRedPointItem(); });
}

void Room::Reset() {
  // The record goes first, so that Open starts from an empty one and unlocks the starting places
  // again.
  data_.Clear();
  data_.Open();
}

void Room::InitGraphic(SceneObject& parent) {
  graphic_ = RoomGraphic::Make(ResId(), parent);
  graphic_->ShowDirtyStuffRoot(NeedClean());
  // Settled before the loop, because the loop saves selections itself: asked inside it, the first
  // standard piece would make the room count as furnished and the other places would stay without
  // theirs.
  const bool bare = std::none_of(nodes_.begin(), nodes_.end(), [](RoomNode& node) { return node.SelectedItem(); });
  for (RoomNode& node : nodes_) {
    RoomItem* standard = IsExhibitionRoom() && bare ? node.GetItem(node.Config().defaultRoomItem) : nullptr;
    if (standard) standard->SaveSelection();
    node.ResetDefault();
  }
  RefreshLife();
}

void Room::CheckTriggeredSubPart() {
  if (!graphic_) return;
  // All places are switched on first, so what the relations make of them doesn't depend on what an
  // earlier call had hidden.
  for (const auto& place : graphic_->Places()) place->Object().SetActive(true);
  for (RoomNode& node : nodes_) node.ApplyRelations();
}

void Room::RefreshLife() {
  if (!graphic_) return;
  graphic_->ShowLife(
      [this](int nodeId) { return nodeId ? !data_.GetNodeSelectedItemId(nodeId).empty() : !NeedClean(); });
}

RoomNode* Room::TapTest(Vec2 worldPoint) {
  if (!graphic_) return nullptr;
  RoomNode* foremost = nullptr;
  for (const auto& place : graphic_->Places()) {
    RoomNode* node = GetNode(place->NodeId());
    // The places run from back to front, so a later hit replaces an earlier one and the last is
    // the foremost.
    if (node && node->CurrentItem() && place->Shown() && place->Shown()->TouchTest(worldPoint)) foremost = node;
  }
  return foremost;
}

void Room::FocusOn(const RoomNode& node) {
  if (const auto place = node.GetPlace()) graphic_->FocusOn(place->BubbleWorldPosition());
}

void Room::FocusOff() {
  if (graphic_) graphic_->FocusOff();
}

void Room::ToOriginDisplayState() {
  if (!graphic_) return;
  graphic_->ShowLife([](int) { return false; });
  for (RoomNode& node : nodes_) node.SetItem(nullptr);
}

Routine Room::ExecuteRoomCompleteShow() {
  std::vector<RoomNode*> decorated;
  for (RoomNode& node : nodes_) {
    if (node.SelectedItem()) decorated.push_back(&node);
  }
  // The order numbers are given out as places are earned, from 0 on. Places with equal numbers
  // keep the order of their table, as the sort is stable.
  std::stable_sort(decorated.begin(), decorated.end(), [this](RoomNode* a, RoomNode* b) {
    return data_.GetNodeStorage(a->Id()).purchasedOrder < data_.GetNodeStorage(b->Id()).purchasedOrder;
  });
  const std::string move = MethodInjector::I().ExItemCompleteAni([] { return FurnitureMove::CompleteShow; });
  for (RoomNode* node : decorated) {
    // Held from before Install, which may put another graphic in its place. If the same one is
    // still shown afterwards, it must not disappear.
    const auto old = node->Graphic();
    node->Install(node->SelectedItem(), nullptr, move);
    if (old && old != node->Graphic()) old->Disappear();
    EventDispatcher::DispatchEvent(Events::OnRoomCompleteItemDrop, node->IsDissolution());
    co_await Seconds{SecondsBetweenDrops};
  }
  co_await Seconds{SecondsBeforeFlash};
  // The room may have been left during the waits, and its graphic with it.
  if (!graphic_) co_return;
  // Brings back the people that ToOriginDisplayState sent away.
  RefreshLife();
  const auto flash = Build("Room/ConstructionCompleted", &graphic_->Object());
  EventDispatcher::DispatchEvent(Events::OnRoomCompleteFlashLight);
  co_await Seconds{SecondsOfFlash};
  // The routine ends 2 seconds after the flash begins, but the object stays for another 2. The
  // timer belongs to the graphic, so it is started only if that still exists.
  if (graphic_) graphic_->After(SecondsOfFlash, [flash] { SceneObject::Destroy(flash); });  // the confetti still falls
}

SpritePtr Room::Picture() {
  const auto look = [this](int nodeId) {
    RoomNode* node = GetNode(nodeId);
    return node && node->SelectedItem() ? node->SelectedItem()->Look() : std::string(Place::Old);
  };
  // Such a key reads "clean 3 old 2": the state of the floor, then one look for each node in table
  // order. A new picture is requested only when the key differs from the last one.
  std::string looks = NeedClean() ? "dirty" : "clean";
  for (const RoomNode& node : nodes_) looks += " " + look(node.Id());
  if (std::exchange(pictured_, looks) != looks) picture_ = RoomPicture::Small(ResId(), {look, NeedClean()});
  return picture_;
}

Bitmap Room::Photo() const {
  if (!graphic_ || !Screen::Current().CanDraw()) return {};
  RenderTarget target(int(CanvasArea.width), int(CanvasArea.height));
  Screen::Current().Draw(target, graphic_->Object());
  return target.Read();
}

}  // namespace larkmoor
