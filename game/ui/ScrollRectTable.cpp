/*
 * Shows a long list with few cells by using those that leave the view for the indices that enter
 * it. SetData gives the content its full length and restores the place; from then on each scroll
 * leads to Update, which releases, takes, places and renders cells. Lengths run along axis_ from
 * the list's beginning, and Passed and PositionAt translate between them and the scroll view's
 * fractions. RowStart is the base of all this measuring, so a table with uneven rows overrides it
 * together with TemplateOf.
 */
#include "game/ui/ScrollRectTable.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/types/Type.h"
#include "engine/ui/Layout.h"

namespace larkmoor {

constexpr float SecondsToGlide = 0.25f;

REGISTER_COMPONENT(ScrollRectTable);

void ScrollRectTable::OnWake() {
  view_ = Get<ScrollView>();
  if (!view_) return Log::Warning("'" + Object().Path() + "' has no ScrollView for its table");
  axis_ = view_->vertical ? Axis::Y : Axis::X;
  view_->onScroll.Add(this, [this](Vec2) { Update(); });
}

// The first call builds a cell to learn the size and leaves it among the spare ones for the next
// Take. With cells of 100 and a spacing of 10, row 3 starts at 330.
float ScrollRectTable::RowStart(int row) {
  if (cellSize_ == Vec2{}) {
    const Cell first = Take(cell);
    if (!first.object) return 0;
    cellSize_ = first.object->Size();
    free_.push_back(first);
  }
  return float(row) * Along(cellSize_ + spacing, axis_);
}

// Halves the range until one row is left: the last that starts at or before the distance. With 5
// rows of 110, 250 tries rows 2 and 3 and gives 2. It needs starts that never decrease; an empty
// list gives 0.
int ScrollRectTable::RowAt(float distance) {
  int row = 0;
  for (int end = Rows(); end - row > 1;) {
    const int middle = (row + end) / 2;
    (RowStart(middle) <= distance ? row : end) = middle;
  }
  return row;
}

void ScrollRectTable::SetData(int count) {
  if (!view_ || !view_->content) return;
  // Read before the content changes its size: the view's position is a fraction of the hidden
  // length and would mean another place afterwards.
  const float passed = Passed();
  for (const auto& [index, cell] : std::exchange(shown_, {})) Release(index, cell);
  count_ = std::max(count, 0);
  unit = std::max(unit, 1);
  Vec2 size = view_->content->Size();
  // The last row has no space behind it; without rows this would fall below 0.
  Along(size, axis_) = std::max(0.f, RowStart(Rows()) - Along(spacing, axis_));
  view_->content->SetSize(size);
  SetPassed(passed);
}

float ScrollRectTable::Seen() const { return Along(view_->content->Parent()->Size(), axis_); }

// A vertical view counts from the bottom, with 1 at the top: 0.75 with 400 hidden means that 100
// have passed.
float ScrollRectTable::Passed() const {
  const float part = Along(view_->Position(), axis_);
  return Along(view_->Hidden(), axis_) * (axis_ == Axis::Y ? 1 - part : part);
}

Vec2 ScrollRectTable::PositionAt(float length) const {
  const float hidden = Along(view_->Hidden(), axis_);
  const float part = hidden > 0 ? std::clamp(length / hidden, 0.f, 1.f) : 0;
  Vec2 position = view_->Position();
  Along(position, axis_) = axis_ == Axis::Y ? 1 - part : part;
  return position;
}

void ScrollRectTable::SetPassed(float length) {
  // A glide still running would move the view away from the new place.
  KillTweens(view_);
  view_->SetPosition(PositionAt(length));
  Update();
}

float ScrollRectTable::Index() {
  if (count_ == 0) return 0;
  const int row = RowAt(Passed());
  // With two cells side by side and rows of 110, 275 passed is row 2 and a half, so index 5.
  return RowLength(row) > 0 ? (float(row) + (Passed() - RowStart(row)) / RowLength(row)) * float(unit) : 0;
}

// The way back from Index. The list must not be empty, or the clamp would have its upper bound
// below its lower one; both callers see to that.
float ScrollRectTable::DistanceTo(float index) {
  const float rows = index / float(unit);
  const int row = std::clamp(int(rows), 0, Rows() - 1);
  return RowStart(row) + (rows - float(row)) * RowLength(row);
}

void ScrollRectTable::SetIndex(float index) {
  if (count_ > 0) SetPassed(DistanceTo(index));
}

void ScrollRectTable::NearIndex(float index) {
  // Near means no further than the number of cells shown plus two rows: with 8 shown, two side by
  // side, up to 12 indices.
  if (shown_.empty() || std::abs(index - Index()) > float(int(shown_.size()) + 2 * unit)) return SetIndex(index);
  KillTweens(view_);
  ScrollTo(view_, PositionAt(DistanceTo(index)), SecondsToGlide);
}

int ScrollRectTable::Pull() const {
  if (!view_ || !view_->content) return 0;
  const SceneObject& content = *view_->content;
  const Rect view = content.Parent()->LocalRect(), own = content.LocalRect();
  const Vec2 at = content.LocalPosition();
  // The gap between the view's front edge and the content's, negative once the list has moved on.
  // With 400 hidden and an allowance of 100, -520 is 120 past the back and counts as a pull.
  const float before = axis_ == Axis::Y ? view.Top() - (at.y + own.Top()) : at.x + own.x - view.x;
  const float allowance = elastic * Along(view.Size(), axis_);
  return before > allowance ? -1 : -before - Along(view_->Hidden(), axis_) > allowance ? 1 : 0;
}

void ScrollRectTable::OnDrag(const PointerEvent&) {
  const int pull = Pull();
  if (pull && !std::exchange(toldOfPull_, true)) pull < 0 ? onDragFront() : onDragBack();
}

// Judged by where the list is when let go, so a pull that was taken back tells nothing here.
void ScrollRectTable::OnEndDrag(const PointerEvent&) {
  if (const int pull = Pull()) pull < 0 ? onEndDragFront() : onEndDragBack();
}

Ref<SceneObject> ScrollRectTable::CellAt(int index) const {
  const auto found = shown_.find(index);
  return found == shown_.end() ? nullptr : found->second.object;
}

std::vector<int> ScrollRectTable::ShownIndices() const {
  std::vector<int> indices;
  for (const auto& [index, cell] : shown_) indices.push_back(index);
  return indices;
}

// A spare cell serves only for the template it was made of. The object is null if nothing could be
// built, which callers must check.
ScrollRectTable::Cell ScrollRectTable::Take(const std::string& madeOf) {
  const auto spare = std::ranges::find(free_, madeOf, &Cell::madeOf);
  if (spare == free_.end()) return {Build(madeOf, view_->content.Get()), madeOf};
  const Cell taken = *spare;
  free_.erase(spare);
  taken.object->SetActive(true);
  return taken;
}

void ScrollRectTable::Release(int index, const Cell& cell) {
  onRelease(index, cell.object);
  free_.push_back(cell);
}

void ScrollRectTable::Update() {
  if (!view_ || !view_->content) return;
  // `end` is one past the last index. With rows of 110, two cells each, 250 passed and 250 seen,
  // rows 2 to 4 give 4 to 9, or 4 to 8 if there are only 9 cells.
  const int first = RowAt(Passed()) * unit, end = std::min((RowAt(Passed() + Seen()) + 1) * unit, count_);
  for (auto shown = shown_.begin(); shown != shown_.end();) {
    // A copy, since erasing destroys the entry before Release needs it.
    const auto [index, cell] = *shown;
    const bool stays = index >= first && index < end;
    shown = stays ? std::next(shown) : shown_.erase(shown);
    if (!stays) Release(index, cell);
  }
  for (int index = first; index < end; ++index) {
    if (shown_.contains(index)) continue;
    const Cell next = Take(TemplateOf(index));
    if (!next.object) return;
    // Entered before onRender, so that its listeners already find the cell through CellAt.
    shown_[index] = next;
    next.object->SetLocalPosition(PlaceOf(*next.object, index));
    onRender(index, next.object);
  }
  // Hidden only now: a cell released and taken again in the same pass stays active throughout.
  for (const Cell& spare : free_) spare.object->SetActive(false);
}

// Rows follow each other from the upper or left edge on, each in the middle of the other direction.
Vec2 ScrollRectTable::PlaceOf(const SceneObject& cell, int index) {
  const Rect area = view_->content->LocalRect();
  const Vec2 step = cell.Size() + spacing;
  const int row = index / unit;
  // RowLength includes the spacing, which must go before halving to hit the middle of the cell.
  const float along = RowStart(row) + (RowLength(row) - Along(spacing, axis_)) / 2;
  // Counted from the middle: three cells get -1, 0 and 1, two get -0.5 and 0.5.
  const float column = float(index % unit) - float(unit - 1) / 2;
  const Vec2 middle = axis_ == Axis::Y ? Vec2{area.Centre().x + column * step.x, area.Top() - along}
                                       : Vec2{area.x + along, area.Centre().y - column * step.y};
  // From the cell's middle to its pivot: a pivot at the top of a cell 100 high lies 50 higher.
  return middle + (cell.Pivot() - Vec2{0.5f, 0.5f}) * cell.Size();
}

}  // namespace larkmoor
