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

float ScrollRectTable::RowLength() {
  if (cellSize_ == Vec2{}) {
    const auto first = Take();
    if (!first) return 0;
    cellSize_ = first->Size();
    free_.push_back(first);
  }
  return Along(cellSize_ + spacing, axis_);
}

void ScrollRectTable::SetData(int count) {
  if (!view_ || !view_->content) return;
  const float index = Index();
  for (const auto& [shown, cell] : std::exchange(shown_, {})) Release(shown, cell);
  count_ = std::max(count, 0);
  unit = std::max(unit, 1);
  Vec2 size = view_->content->Size();
  Along(size, axis_) = std::max(0.f, float((count_ + unit - 1) / unit) * RowLength() - Along(spacing, axis_));
  view_->content->SetSize(size);
  SetIndex(index);
}

float ScrollRectTable::Passed() const {
  const float part = Along(view_->Position(), axis_);
  return Along(view_->Hidden(), axis_) * (axis_ == Axis::Y ? 1 - part : part);
}

float ScrollRectTable::Index() const {
  const float length = Along(cellSize_ + spacing, axis_);
  return cellSize_ == Vec2{} || length <= 0 ? 0 : Passed() / length * float(unit);
}

Vec2 ScrollRectTable::PositionOf(float index) {
  const float hidden = Along(view_->Hidden(), axis_);
  const float part = hidden > 0 ? std::clamp(index / float(unit) * RowLength() / hidden, 0.f, 1.f) : 0;
  Vec2 position = view_->Position();
  Along(position, axis_) = axis_ == Axis::Y ? 1 - part : part;
  return position;
}

void ScrollRectTable::SetIndex(float index) {
  if (!view_ || !view_->content) return;
  KillTweens(view_);
  view_->SetPosition(PositionOf(index));
  Update();
}

void ScrollRectTable::NearIndex(float index) {
  if (shown_.empty() || std::abs(index - Index()) > float(int(shown_.size()) + 2 * unit)) return SetIndex(index);
  KillTweens(view_);
  ScrollTo(view_, PositionOf(index), SecondsToGlide);
}

int ScrollRectTable::Pull() const {
  if (!view_ || !view_->content) return 0;
  const SceneObject& content = *view_->content;
  const Rect view = content.Parent()->LocalRect(), own = content.LocalRect();
  const Vec2 at = content.LocalPosition();
  const float before = axis_ == Axis::Y ? view.Top() - (at.y + own.Top()) : at.x + own.x - view.x;
  const float allowance = elastic * Along(view.Size(), axis_);
  return before > allowance ? -1 : -before - Along(view_->Hidden(), axis_) > allowance ? 1 : 0;
}

void ScrollRectTable::OnDrag(const PointerEvent&) {
  const int pull = Pull();
  if (pull && !std::exchange(toldOfPull_, true)) pull < 0 ? onDragFront() : onDragBack();
}

void ScrollRectTable::OnEndDrag(const PointerEvent&) {
  if (const int pull = Pull()) pull < 0 ? onEndDragFront() : onEndDragBack();
}

Ref<SceneObject> ScrollRectTable::CellAt(int index) const {
  const auto found = shown_.find(index);
  return found == shown_.end() ? nullptr : found->second;
}

Ref<SceneObject> ScrollRectTable::Take() {
  if (free_.empty()) return Build(cell, view_->content.Get());
  const auto taken = free_.back();
  free_.pop_back();
  taken->SetActive(true);
  return taken;
}

void ScrollRectTable::Release(int index, const Ref<SceneObject>& cell) {
  onRelease(index, cell);
  free_.push_back(cell);
}

void ScrollRectTable::Update() {
  const float length = view_ && view_->content ? RowLength() : 0;
  if (length <= 0) return;
  const float passed = Passed(), seen = Along(view_->content->Parent()->Size(), axis_);
  const int first = std::max(int(std::floor(passed / length)), 0) * unit;
  const int end = std::min((int(std::floor((passed + seen) / length)) + 1) * unit, count_);
  for (auto shown = shown_.begin(); shown != shown_.end();) {
    const auto [index, cell] = *shown;
    const bool stays = index >= first && index < end;
    shown = stays ? std::next(shown) : shown_.erase(shown);
    if (!stays) Release(index, cell);
  }
  for (int index = first; index < end; ++index) {
    if (shown_.contains(index)) continue;
    const auto next = Take();
    if (!next) return;
    shown_[index] = next;
    Place(*next, index);
    onRender(index, next);
  }
  for (const auto& spare : free_) spare->SetActive(false);
}

// Rows follow each other from the upper or left edge on, each in the middle of the other direction.
void ScrollRectTable::Place(SceneObject& cell, int index) const {
  const Rect area = view_->content->LocalRect();
  const Vec2 step = cellSize_ + spacing;
  const float row = float(index / unit), column = float(index % unit) - float(unit - 1) / 2;
  const Vec2 middle = axis_ == Axis::Y
                          ? Vec2{area.Centre().x + column * step.x, area.Top() - cellSize_.y / 2 - row * step.y}
                          : Vec2{area.x + cellSize_.x / 2 + row * step.x, area.Centre().y - column * step.y};
  cell.SetLocalPosition(middle + (cell.Pivot() - Vec2{0.5f, 0.5f}) * cellSize_);
}

}  // namespace larkmoor
