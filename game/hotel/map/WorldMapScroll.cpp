/*
 * Turns the end of a drag or a notch of the wheel into a move to one page. Both go through TurnTo,
 * which tells onPageChanged once the tween is over; JumpToPage and GotoPage move without telling
 * anybody.
 */
#include "game/hotel/map/WorldMapScroll.h"

#include <algorithm>
#include <cmath>

#include "engine/types/Type.h"
#include "engine/ui/Scrollbar.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/HotelEvents.h"

namespace larkmoor {
namespace {

constexpr float SecondsToTurn = 0.4f, LongestSwipe = 0.3f;
constexpr float LeastSwipe = 0.04f;  // of the whole way
constexpr float LeastDrag = 0.06f;   // of a page

}  // namespace

REGISTER_COMPONENT(WorldMapScroll);

int WorldMapScroll::PageAfter(const Drag& drag, const std::vector<float>& pages, int current) {
  const int count = int(pages.size());
  // From page 1 of three, 0.1 of the way in 0.2 seconds leads to page 2, and the same swipe there
  // stays, as it is the last.
  if (drag.seconds < LongestSwipe)
    return std::abs(drag.part) < LeastSwipe ? current : std::clamp(current + (drag.part > 0 ? 1 : -1), 0, count - 1);
  // With 3 pages, 0.015 of the way is 0.045 of a page and stays; 0.03 is 0.09 and seeks the
  // nearest. Halfway between two, the later one wins.
  if (std::abs(drag.part) * float(count) < LeastDrag) return current;
  int nearest = 0;
  for (int page = 1; page < count; ++page) {
    if (std::abs(pages[page] - drag.endsAt) <= std::abs(pages[nearest] - drag.endsAt)) nearest = page;
  }
  return nearest;
}

void WorldMapScroll::Init(std::vector<float> pages) {
  pages_ = std::move(pages);
  JumpToPage(0);
}

void WorldMapScroll::JumpToPage(int index) {
  GotoPage(index);
  move_.Complete();
}

void WorldMapScroll::GotoPage(int index) {
  if (pages_.empty()) return;
  page_ = std::clamp(index, 0, LastPage());
  // Whatever motion the drag left behind would pull against the tween.
  StopMovement();
  move_.Kill();
  move_ = MoveX(content, pages_[page_], SecondsToTurn).Ease(Ease::OutCubic);
}

void WorldMapScroll::TurnTo(int index) {
  GotoPage(index);
  move_.Then(this, [this] { onPageChanged(page_); });
}

void WorldMapScroll::OnBeginDrag(const PointerEvent& event) {
  ScrollView::OnBeginDrag(event);
  if (!Dragging()) return;
  move_.Kill();
  dragBegan_ = GameClock().RealTime();
  draggedFrom_ = content->Position().x;
  EventDispatcher::DispatchEvent(Events::StartDragWorldBg);
}

void WorldMapScroll::OnEndDrag(const PointerEvent& event) {
  // Asked before the base class ends the drag.
  const bool dragged = Dragging();
  ScrollView::OnEndDrag(event);
  if (!dragged || pages_.empty()) return;
  const float x = content->Position().x, seconds = float(GameClock().RealTime() - dragBegan_);
  // Content that moves left has a smaller x, hence the order of the subtraction. The 1 keeps it
  // from dividing by zero when nothing is hidden.
  TurnTo(PageAfter({seconds, (draggedFrom_ - x) / std::max(Hidden().x, 1.f), x}, pages_, page_));
}

void WorldMapScroll::OnWheel(const PointerEvent& event) {
  if (Dragging() || move_.Running()) return;
  EventDispatcher::DispatchEvent(Events::StartDragWorldBg);
  TurnTo(page_ + (event.wheel < 0 ? 1 : -1));
}

}  // namespace larkmoor
