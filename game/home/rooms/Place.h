#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Clip.h"
#include "game/core/Manager.h"

namespace larkmoor {

class RoomItemGraphic;

// Beside what one choice has besides its drawing: how that choice differs from others of its place.
class ChoiceView : public Component {
 public:
  RECORD(ChoiceView)

  FIELD(clip, ClipPtr);        // how it moves
  FIELD(shift, Vec2);          // where its bubble stands, from that of the place
  FIELD(beside, std::string);  // "9000101_3": shifted only while that is shown, too
};

// A spot for furniture in a room's template, named like its node. It shows one look at a time: "old", or a choice's
// number. docs/rooms.md says how both are written.
class Place : public Component {
 public:
  RECORD(Place)
  static constexpr std::string_view Old = "old";

  FIELD(bubble, Vec2);        // where its bubble stands
  FIELD(tap, Rect);           // empty: wherever its drawing reaches
  FIELD(twin, Vec2);          // the way to a mirrored second one
  FIELD(stretch, float) = 1;  // of its drawings
  FIELD(clip, ClipPtr);       // how it moves

  void Init(int roomResId);  // hides all looks
  int NodeId() const;

  // In place of the one that was shown. None, and an empty spot, if there is no such look; only "old" may be missing.
  Ref<RoomItemGraphic> Show(std::string_view look);
  const Ref<RoomItemGraphic>& Shown() const { return shown_; }

  Vec2 BubbleWorldPosition() const;  // the room comes closer to it, too

 private:
  Ref<RoomItemGraphic> Make(std::string_view look);

  int roomResId_ = 0;
  std::vector<Ref<RoomItemGraphic>> looks_;  // those that were shown so far
  Ref<RoomItemGraphic> shown_;
};

// For people and other life in a room: hidden until this node is decorated, or without one until the room is clean.
class ShownAfter : public Component {
 public:
  RECORD(ShownAfter)

  FIELD(node, int) = 0;
};

}  // namespace larkmoor
