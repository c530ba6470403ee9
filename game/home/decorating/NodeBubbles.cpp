/*
 * Decides which of a room's places show a bubble, and spreads the bubbles so that they have room.
 * Init builds one for each place, and Refresh then chooses among them, lays them out, and updates
 * their looks. Refresh is to be called again whenever the state of the room or its orders has
 * changed, as nothing here listens for that. The tip and the pointing hint are set anew at its
 * end, from the bubbles that are shown.
 */
#include "game/home/decorating/NodeBubbles.h"

#include <algorithm>

#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "game/flow/UnlockManager.h"
#include "game/home/decorating/BubbleLayout.h"
#include "game/home/decorating/BubbleNotes.h"
#include "game/home/decorating/UIBubble.h"
#include "game/home/rooms/Room.h"
#include "game/merge/orders/TaskManager.h"

namespace larkmoor {
namespace {

constexpr float SecondsToMakeRoom = 0.4f;

// The lowest comes first.
int Urgency(const RoomNode& node) {
  if (node.Status() == NodeStatus::Own) return 0;
  return TaskManager::Instance().IsCanCompleteByNode(node.Id()) ? 1 : 2;
}

}  // namespace

void NodeBubbles::Init(Room& room, const Callback<RoomNode&, const std::string&>& onTap) {
  room_ = &room;
  bubbles_.clear();
  Object().DestroyChildren();
  for (RoomNode& node : room.Nodes()) {
    const auto bubble = Build("Home/FurniturePointButton", &Object(), false)->Add<UIBubble>();
    bubble->Init(node, onTap);
    bubble->Object().SetWorldPosition(node.WorldPos());
    bubbles_.push_back(bubble);
  }
}

Ref<UIBubble> NodeBubbles::Of(int nodeId) const {
  // Searches hidden bubbles too, and gives null for a place that isn't in this room.
  const auto found =
      std::find_if(bubbles_.begin(), bubbles_.end(), [&](auto& one) { return one->Node().Id() == nodeId; });
  return found == bubbles_.end() ? nullptr : *found;
}

void NodeBubbles::HideAll() {
  for (const auto& bubble : bubbles_) bubble->Object().SetActive(false);
}

// A preview shows the places whose Node_Count is 0, whatever their state. Otherwise a place must
// be suggested, the room must be clean, and the place before it decorated.
bool NodeBubbles::IsDue(const RoomNode& node, bool preview) const {
  if (preview) return !node.Config().Node_Count;
  const RoomData& data = room_->Data();
  const auto suggested = data.SuggestedNodes();
  // Compares addresses, so the suggestions have to point at the very rows that the nodes hold.
  if (room_->NeedClean() || std::count(suggested.begin(), suggested.end(), &node.Config()) == 0) return false;
  // Orders may run ahead; the room is decorated in its own order.
  const auto& rows = data.GetAllNode();
  // If the row of place 3 names 4 in Node_Next, 4 waits until 3 is decorated. The first such row
  // decides, and a place that no row names needn't wait.
  const auto before = std::find_if(rows.begin(), rows.end(), [&](const TableRoom_Node* row) {
    return std::count(row->Node_Next.begin(), row->Node_Next.end(), node.Id()) > 0;
  });
  return before == rows.end() || data.IsNodeDecorated((*before)->id);
}

void NodeBubbles::Refresh(bool preview) {
  if (!room_) return;
  std::vector<Ref<UIBubble>> shown;
  std::vector<Vec2> wanted;
  for (const auto& bubble : bubbles_) {
    if (IsDue(bubble->Node(), preview)) {
      shown.push_back(bubble);
      wanted.push_back(Object().WorldToLocal(bubble->Node().WorldPos()));
    } else {
      bubble->Object().SetActive(false);
    }
  }
  // The spots come in the order of wanted, which is also that of shown, so one index serves both.
  // All of it is in this object's local space.
  const std::vector<Vec2> spots = LayOutBubbles(wanted, UIBubble::Diameter, Object().LocalRect());
  for (size_t i = 0; i < shown.size(); ++i) {
    SceneObject& bubble = shown[i]->Object();
    KillTweens(bubble);
    // A bubble that was hidden appears right at its spot, and one already in view slides there
    // from where it is. So this must be asked before SetActive below.
    if (!bubble.ActiveSelf()) bubble.SetLocalPosition(spots[i]);
    Move(bubble, spots[i], SecondsToMakeRoom, Space::Local);
    shown[i]->UpdateStatus(preview);
    // Clears the hint everywhere first, so that PointAtNext leaves it on one bubble at most.
    shown[i]->SetGuideRootStatus(false);
    bubble.SetActive(true);
  }
  LackBuyPanel::HideIfAffordable();
  DecorationTip::PutAt(preview || shown.empty() ? nullptr : shown.front());
  if (!preview && UnlockManager::IsUnlockSoftGuide()) PointAtNext(shown);
}

void NodeBubbles::PointAtNext(const std::vector<Ref<UIBubble>>& shown) const {
  // Among equally urgent ones the first in the room's order wins.
  const auto next = std::min_element(shown.begin(), shown.end(),
                                     [](auto& a, auto& b) { return Urgency(a->Node()) < Urgency(b->Node()); });
  if (next != shown.end()) (*next)->SetGuideRootStatus(true);
}

}  // namespace larkmoor
