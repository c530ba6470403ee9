#include "engine/ui/LayoutElement.h"

#include "engine/types/Type.h"
#include "engine/ui/Layout.h"

namespace engine {

REGISTER_COMPONENT(LayoutElement);

void LayoutElement::OnFieldsSet() { Object().NotifyLayout(); }

void LayoutElement::SetIgnore(bool ignore) {
  if (std::exchange(ignore_, ignore) != ignore) OnFieldsSet();
}
void LayoutElement::SetLeast(Vec2 size) {
  if (std::exchange(least_, size) != size) OnFieldsSet();
}
void LayoutElement::SetPreferred(Vec2 size) {
  if (std::exchange(preferred_, size) != size) OnFieldsSet();
}
void LayoutElement::SetFlexible(Vec2 share) {
  if (std::exchange(flexible_, share) != share) OnFieldsSet();
}

void LayoutElement::Override(Demand& demand, Axis axis) const {
  const auto take = [&](float& value, Vec2 own) {
    if (Along(own, axis) >= 0) value = Along(own, axis);
  };
  take(demand.least, least_);
  take(demand.preferred, preferred_);
  take(demand.flexible, flexible_);
}

}  // namespace engine
