/*
 * Lets a table have rows of different lengths, and moves it or a single row by tweens. ReloadData
 * sums the lengths into row starts, from which Centering finds how far the table must have passed
 * for a row to lie in the middle. Jumps and glides both aim there; glides run through Begin, which
 * locks scrolling until the tween is killed.
 */
#include "game/ui/lists/TableView.h"

#include <algorithm>

#include "engine/assets/Template.h"

namespace larkmoor {

REGISTER_COMPONENT(TableView);

void TableView::OnWake() {
  constexpr float StopCheck = 0.2f;
  ScrollRectTable::OnWake();
  if (view_) Repeat("stop", StopCheck, StopCheck, [this] { NoticeStop(); });
}

void TableView::NoticeStop() {
  if (onStopMove.Empty()) return;
  // A stop is told at the first check without movement after one with it, so about 0.2 to 0.4
  // seconds late.
  const bool moves = std::exchange(lastPassed_, Passed()) != Passed();
  if (std::exchange(moving_, moves) && !moves) onStopMove();
}

void TableView::ReloadData(int count) {
  starts_.clear();
  if (sizeOfIndex) {
    starts_.push_back(0);
    // Sizes 50 and 80 with a spacing of 10 give 0, 60, 150. The last entry is the list's end,
    // where RowStart stops for rows beyond.
    for (int i = 0; i < count; ++i) starts_.push_back(starts_.back() + sizeOfIndex(i) + Along(spacing, axis_));
  }
  SetData(count);
}

float TableView::RowStart(int row) {
  return starts_.empty() ? ScrollRectTable::RowStart(row) : starts_[std::min(size_t(row), starts_.size() - 1)];
}

float TableView::Centering(int index) {
  index = std::clamp(index, 0, std::max(Count() - 1, 0));
  // The spacing behind the row isn't part of it: from 600, 90 long with 10 of spacing, the middle
  // is 640, and a view of 300 should have passed 490.
  const float middle = RowStart(index) + (RowLength(index) - Along(spacing, axis_)) / 2;
  return std::clamp(middle - Seen() / 2, 0.f, std::max(0.f, Along(view_->Hidden(), axis_)));
}

void TableView::CenterOn(int index) { SetPassed(Centering(index)); }

void TableView::SetScrollEnable(bool enable) {
  view_->StopMovement();
  view_->SetEnabled(enable);
}

Tween TableView::Glide(int index, float seconds) {
  return Change(Passed(), Centering(index), seconds, {this, [this](float passed) { SetPassed(passed); }});
}

void TableView::Begin(Tween move, Callback<> then) {
  SetScrollEnable(false);
  // The tween can outlive the table, hence the Ref; `then` is called either way.
  move_ = move.On(this).OnKill([self = Ref(this), then] {
    if (self) self->SetScrollEnable(true);
    then();
  });
}

void TableView::ScrollToTargetIndex(int index, Ease ease, float seconds, Callback<> then) {
  // An earlier move must end before Begin locks scrolling, or its own end could unlock it in the
  // middle of this one.
  move_.Complete();
  Begin(Glide(index, seconds).Ease(ease), std::move(then));
}

void TableView::MoveCellToTargetIndex(int from, int to, Callback<> then) {
  constexpr float Lift = 1.03f, LiftTime = 0.1f;
  move_.Complete();
  if (from == to || std::min(from, to) < 0 || std::max(from, to) >= Count()) return then();
  if (!CellAt(from)) CenterOn(from);
  const auto row = CellAt(from);
  if (!row) return then();

  const int places = std::abs(to - from);
  // Long ways go faster per place: 3 places take 0.9 seconds, 4 take 0.8 and 10 take 1.
  const float seconds = float(places) * (places <= 3 ? 0.3f : places <= 6 ? 0.2f : 0.1f);
  const auto flying = Copy(*row, view_->content.Get());
  row->SetActive(false);
  const auto tell = [flying, from, to, seconds] {
    if (const auto cell = flying->Get<TableViewCell>()) cell->OnMove(from, to, seconds);
  };
  const auto arrive = [this, flying, to] {
    flying->Destroy();
    ReloadData(Count());
    if (const auto cell = CellAt(to) ? CellAt(to)->Get<TableViewCell>() : nullptr) cell->ShowComplete();
  };
  Begin(Sequence()
            .Append(Scale(flying, Lift, LiftTime))
            .Append(Callback<>(this, tell))
            .Append(Move(flying, PlaceOf(*flying, to), seconds, Space::Local).Ease(Ease::InSine))
            .Join(Glide(to, seconds).Ease(Ease::InSine))
            .Append(Scale(flying, 1, LiftTime))
            .OnStep(this, [flying] { flying->SetLastSibling(); })
            .Then(this, arrive),
        std::move(then));
}

}  // namespace larkmoor
