#include "engine/ui/GridLayout.h"

#include "engine/render/FieldForms.h"

namespace engine {

REGISTER_COMPONENT(GridLayout);

GridLayout::Counts GridLayout::CountsFor(int count) const {
  if (rows_ > 0) return {(count + rows_ - 1) / rows_, std::min(rows_, count)};
  int columns = columns_;
  if (columns <= 0) {
    const float room = Object().Size().x - padding_.left - padding_.right + spacing_.x;
    columns = int((room + 0.01f) / std::max(cell_.x + spacing_.x, 1.f));
  }
  columns = std::max(1, columns);
  return {std::min(columns, count), (count + columns - 1) / columns};
}

std::optional<Demand> GridLayout::ChildrenDemand(Axis axis) const {
  const Counts counts = CountsFor(int(ChildrenOf(Object()).size()));
  const int count = axis == Axis::X ? counts.columns : counts.rows;
  const float rims = axis == Axis::X ? padding_.left + padding_.right : padding_.bottom + padding_.top;
  const float size = rims + float(count) * Along(cell_, axis) + float(std::max(0, count - 1)) * Along(spacing_, axis);
  return Demand{size, size};
}

void GridLayout::PlaceChildren(Axis axis) {
  auto children = ChildrenOf(Object());
  if (reverse_) std::reverse(children.begin(), children.end());
  const Counts counts = CountsFor(int(children.size()));
  const float step = Along(cell_, axis) + Along(spacing_, axis);
  const float rest = Along(Object().Size(), axis) - ChildrenDemand(axis)->preferred;
  const float start = (axis == Axis::X ? padding_.left : padding_.bottom) + rest * Along(FreeRoom(align_), axis);
  for (int i = 0; i < int(children.size()); ++i) {
    const int column = rows_ > 0 ? i / rows_ : i % counts.columns;
    const int row = rows_ > 0 ? i % rows_ : i / counts.columns;
    SceneObject& child = *children[size_t(i)];
    SetSize(child, axis, Along(cell_, axis));
    SetPlace(child, axis, start + step * float(axis == Axis::X ? column : counts.rows - 1 - row));
  }
}

}  // namespace engine
