#include "engine/ui/LineLayout.h"

#include "engine/render/FieldForms.h"

namespace engine {

REGISTER_COMPONENT(HorizontalLayout);
REGISTER_COMPONENT(VerticalLayout);

Vec2 FreeRoom(Alignment alignment) {
  const int place = int(alignment);
  return {float(place % 3) / 2, 1 - float(place / 3) / 2};
}

Demand LineLayout::ChildDemand(const SceneObject& child, Axis axis) const {
  const bool control = axis == Axis::X ? controlWidth_ : controlHeight_;
  const bool expand = axis == Axis::X ? expandWidth_ : expandHeight_;
  Demand demand;
  if (control) {
    demand = DemandOf(child, axis);
  } else {
    demand.least = demand.preferred = SizeOf(child, axis);
  }
  if (expand) demand.flexible = std::max(demand.flexible, 1.f);
  return demand;
}

std::optional<Demand> LineLayout::ChildrenDemand(Axis axis) const {
  Demand all;
  int count = 0;
  for (const SceneObject* child : ChildrenOf(Object())) {
    const Demand demand = ChildDemand(*child, axis);
    if (axis == direction_) {
      const float gap = count++ ? spacing_ : 0;
      all.least += demand.least + gap;
      all.preferred += demand.preferred + gap;
      all.flexible += demand.flexible;
    } else {
      all.least = std::max(all.least, demand.least);
      all.preferred = std::max(all.preferred, demand.preferred);
      all.flexible = std::max(all.flexible, demand.flexible);
    }
  }
  const float rims = axis == Axis::X ? padding_.left + padding_.right : padding_.bottom + padding_.top;
  all.least += rims;
  all.preferred += rims;
  return all;
}

void LineLayout::PlaceChildren(Axis axis) {
  const bool control = axis == Axis::X ? controlWidth_ : controlHeight_;
  const float rims = axis == Axis::X ? padding_.left + padding_.right : padding_.bottom + padding_.top;
  const float room = Along(Object().Size(), axis) - rims;
  const float free = Along(FreeRoom(align_), axis);
  const auto set = [&](SceneObject& child, float from, float slot, float size) {
    if (control) SetSize(child, axis, size = slot);
    SetPlace(child, axis, from + (slot - size) * free);
  };
  auto children = ChildrenOf(Object());
  const float start = axis == Axis::X ? padding_.left : padding_.bottom;

  if (axis != direction_) {
    for (SceneObject* child : children) {
      const Demand demand = ChildDemand(*child, axis);
      const float slot = demand.flexible > 0 ? std::max(room, demand.least)
                         : control           ? std::clamp(room, demand.least, demand.preferred)
                                             : demand.preferred;
      set(*child, start + (room - slot) * free, slot, demand.preferred);
    }
    return;
  }

  // From left to right or, since y grows upwards, from the last to the first.
  if (reverse_ == (axis == Axis::X)) std::reverse(children.begin(), children.end());
  const Demand all = *ChildrenDemand(axis);
  const float extra = std::max(0.f, room + rims - all.preferred);
  // Where there isn't room for all that they would like, everybody gives up the same share of it.
  const float wishes = all.preferred - all.least;
  const float granted = wishes > 0 ? std::clamp((room + rims - all.least) / wishes, 0.f, 1.f) : 1;
  float from = start;
  if (all.flexible == 0 || extra == 0) from += (room + rims - Lerp(all.least, all.preferred, granted)) * free;
  for (SceneObject* child : children) {
    const Demand demand = ChildDemand(*child, axis);
    float slot = Lerp(demand.least, demand.preferred, granted);
    if (all.flexible > 0) slot += extra * demand.flexible / all.flexible;
    set(*child, from, slot, demand.preferred);
    from += slot + spacing_;
  }
}

}  // namespace engine
