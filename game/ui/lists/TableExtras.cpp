/*
 * Three components that work on the ScrollRectTable and ScrollView beside them. Page turning acts
 * on drags, while the arc and the edges are worked out anew in each late update from where the
 * cells lie. The edge watcher gathers the visible rows, tells its listeners, and then places the
 * pinned copy by the first and last of them.
 */
#include "game/ui/lists/TableExtras.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/Template.h"
#include "engine/types/Type.h"

namespace larkmoor {
namespace {

constexpr float LeastTurn = 0.3f;  // of a page
constexpr float Whole = 0.999f;

Axis AxisOf(const ScrollView& view) { return view.vertical ? Axis::Y : Axis::X; }

// From the middle of the view to that of the cell.
Vec2 OffCentre(const SceneObject& cell, const ScrollView& view) {
  const SceneObject& port = *view.content->Parent();
  return port.WorldToLocal(cell.ToWorld().Apply(cell.LocalRect().Centre())) - port.LocalRect().Centre();
}

}  // namespace

REGISTER_COMPONENT(TablePages);
REGISTER_COMPONENT(TableArc);
REGISTER_COMPONENT(TableEdges);

void TablePages::TurnTo(int page) {
  const auto table = Get<ScrollRectTable>();
  // With 7 entries and a unit of 3, the last page is (7 - 1) / 3 = 2; an empty table has page 0.
  page = std::clamp(page, 0, std::max(table->Count() - 1, 0) / table->unit);
  Get<ScrollView>()->StopMovement();
  table->NearIndex(float(page * table->unit));
  if (std::exchange(page_, page) != page) onPageChanged(page);
}

void TablePages::OnBeginDrag(const PointerEvent&) { dragFrom_ = Get<ScrollRectTable>()->Index(); }

void TablePages::OnEndDrag(const PointerEvent&) {
  const auto table = Get<ScrollRectTable>();
  const float pages = (table->Index() - dragFrom_) / float(table->unit);
  // A drag turns one page at most, however far it went. From index 3 to 4 with a unit of 3 is a
  // third of a page, enough to turn; below 0.3 TurnTo goes back to the same page.
  TurnTo(page_ + (pages >= LeastTurn) - (pages <= -LeastTurn));
}

void TableArc::OnLateUpdate() {
  const auto table = Get<ScrollRectTable>();
  const auto view = Get<ScrollView>();
  const float radius = Object().Size().x * radiusScale;
  if (radius <= 0) return;
  for (const int index : table->ShownIndices()) {
    SceneObject& cell = *table->CellAt(index);
    // With a radius of 500, a cell 250 to the right turns by -30 degrees and sinks by 67. The
    // clamp is for cells beyond the radius, where asin has no answer.
    const float angle = std::asin(std::clamp(OffCentre(cell, *view).x / radius, -1.f, 1.f));
    cell.SetRotation(-angle * 180 / Pi);
    cell.SetLocalPosition(
        {cell.LocalPosition().x, view->content->LocalRect().Centre().y - radius * (1 - std::cos(angle))});
  }
}

void TableEdges::Pin(int index) {
  const auto table = Get<ScrollRectTable>();
  pinned_ = index < table->Count() ? index : -1;
  if (pinned_ < 0) return SceneObject::Destroy(std::exchange(copy_, {}));
  if (!copy_) copy_ = Build(table->cell, Get<ScrollView>()->content->Parent());
  if (copy_) table->onRender(pinned_, copy_);
}

void TableEdges::OnLateUpdate() {
  const auto table = Get<ScrollRectTable>();
  const auto view = Get<ScrollView>();
  const Axis axis = AxisOf(*view);
  const float length = Along(view->content->Parent()->Size(), axis);
  std::vector<Edge> seen;
  for (const int index : table->ShownIndices()) {
    const auto cell = table->CellAt(index);
    const float away = std::abs(Along(OffCentre(*cell, *view), axis)), size = Along(cell->Size(), axis);
    // In a view of 600, a cell of 100 whose middle is 320 away shows 350 - 320 = 30, a share of
    // 0.3. The other two limits are for cells wholly inside and for those longer than the view.
    const float shown = std::min({(length + size) / 2 - away, size, length});
    if (shown > 0) seen.push_back({index, shown / size});
    onCellMove(index, cell, 1 - away / length / 2);
  }
  if (seen.empty()) return;
  onFading(seen.front(), seen.back());
  if (copy_) PlaceCopy(seen.front(), seen.back());
}

void TableEdges::PlaceCopy(Edge first, Edge last) {
  const auto view = Get<ScrollView>();
  const bool before = pinned_ < first.index || (pinned_ == first.index && first.shown < Whole);
  const bool behind = pinned_ > last.index || (pinned_ == last.index && last.shown < Whole);
  copy_->SetActive((before || behind) && view->Enabled());  // not while the table moves by itself

  const Axis axis = AxisOf(*view);
  const Rect port = copy_->Parent()->LocalRect();
  Vec2 place = port.Centre() - copy_->LocalRect().Centre();
  // Half the free length from the centre puts the copy flush with the edge: 250 for a copy of 100
  // in 600. Y grows upwards and X to the right, so `before` means plus on Y and minus on X.
  Along(place, axis) += Along(port.Size() - copy_->Size(), axis) / (before == (axis == Axis::Y) ? 2 : -2);
  copy_->SetLocalPosition(place);
}

}  // namespace larkmoor
