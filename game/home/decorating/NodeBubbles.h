#pragma once
#include <string>
#include <vector>

#include "game/core/Manager.h"

namespace larkmoor {

class Room;
class RoomNode;
class UIBubble;

// The bubbles of one room, one for each place: which of them are seen, and where. They keep within its own object.
class NodeBubbles : public Component {
 public:
  void Init(Room& room, const Callback<RoomNode&, const std::string&>& onTap);
  void Refresh(bool preview);
  void HideAll();
  Ref<UIBubble> Of(int nodeId) const;  // shown or not

 private:
  bool IsDue(const RoomNode& node, bool preview) const;
  void PointAtNext(const std::vector<Ref<UIBubble>>& shown) const;

  Room* room_ = nullptr;
  std::vector<Ref<UIBubble>> bubbles_;
};

}  // namespace larkmoor
