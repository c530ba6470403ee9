/*
 * Stores positions in a component on the part itself: Record writes one for each pair of type and
 * domain, and Get reads it back.
 */
#include "game/ui/UIPosModel.h"

#include <map>

namespace larkmoor::UIPosModel {
namespace {

struct RecordedPositions : Component {
  std::map<std::pair<PosType, Domain>, Vec2> positions;
};

Vec2 PositionOf(const SceneObject& part, PosType type) {
  if (type == PosType::LocalPos) return part.LocalPosition();
  return type == PosType::Pos ? part.WorldPosition() : part.Position();
}

}  // namespace

void Record(PosType type, Domain domain, std::initializer_list<Ref<SceneObject>> parts) {
  for (const auto& part : parts) {
    // Recording the same pair again replaces the earlier position.
    if (part) part->GetOrAdd<RecordedPositions>()->positions[{type, domain}] = PositionOf(*part, type);
  }
}

Vec2 Get(const SceneObject& part, PosType type, Domain domain) {
  const auto recorded = part.Get<RecordedPositions>();
  // For a pair that was never recorded, [] adds a zero entry.
  return recorded ? recorded->positions[{type, domain}] : Vec2{};
}

}  // namespace larkmoor::UIPosModel
