/*
 * Moves a content object within its parent, the view, in answer to drags, the wheel, scrollbars
 * and Reveal(). The handlers leave flags behind, from which OnLateUpdate() picks one course a
 * frame: measure the speed of a drag, seek a part, glide, or close a gap that some other change
 * has left. Tell() ends such a frame: it records the position and the stamps that the next frame
 * compares, then updates the bars and sends onScroll.
 */
#include "engine/ui/ScrollView.h"

#include "engine/core/World.h"
#include "engine/types/Type.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Scrollbar.h"

namespace engine {

REGISTER_COMPONENT(ScrollView);

namespace {

constexpr float WheelStep = 100;
constexpr float CaughtFrom = 200;  // units a second: a tap on anything faster only stops it

// How far the content gives way beyond its end when it is pulled by `pull`: ever less, and never as far as `size`.
float Stretch(float pull, float size) {
  // The sign is that of `pull`. In a view of 400 units, a pull of 100 gives about 48, one of 400
  // about 142.
  return size <= 0 ? 0 : std::copysign(size - size / (std::abs(pull) * 0.55f / size + 1), pull);
}

// One direction's way in this step. `gap` is what would bring the content back to its end.
float GlideBy(float& speed, float gap, float seconds) {
  if (gap == 0) {
    // A power of the time, so the loss doesn't depend on the frame rate: 13.5% of the speed is
    // left after a second. It would never quite reach 0 by itself, hence the limit below, which
    // lets Glide() come to rest.
    speed *= std::pow(0.135f, seconds);
    if (std::abs(speed) < 5) speed = 0;
    return speed * seconds;
  }
  speed *= std::exp(-20 * seconds);
  // Close to the end, the whole rest is taken in one step, as the last line only ever takes a
  // share of it: 45% in a step of 0.05 seconds.
  if (std::abs(gap) < 0.5f && std::abs(speed) < 10) {
    speed = 0;
    return gap;
  }
  return speed * seconds + gap * (1 - std::exp(-12 * seconds));
}

float GapOf(float low, float high, float viewLow, float viewHigh) {
  // The sign is that of the move needed. In a view from 0 to 400, content from 20 to 520 gives
  // -20, and content from -150 to 350 gives 50.
  const float gap = low > viewLow ? viewLow - low : std::max(0.f, viewHigh - high);
  return std::abs(gap) < 0.01f ? 0 : gap;  // that much is rounding
}

}  // namespace

void ScrollView::OnWake() {
  if (!content) content = Find("Viewport/Content");
  if (!content) content = Object().Need("Content");
  // This makes no circle: a bar's onMove leads to SetPosition(), but Tell() answers with
  // Scrollbar::Show(), which sends no onMove.
  if (horizontalBar) horizontalBar->onMove.Add(this, &ScrollView::SetHorizontal);
  if (verticalBar) verticalBar->onMove.Add(this, &ScrollView::SetVertical);
}

// --- Where things are

Rect ScrollView::View() const { return content->Parent()->LocalRect(); }

Rect ScrollView::Content() const {
  const Rect own = content->LocalRect();
  const Vec2 at = content->LocalPosition(), scale = content->Scale(), size = own.Size() * scale, view = View().Size();
  // Short content counts as being as long as the view, stretched around its pivot. With the pivot
  // at its top, closing the gap therefore brings its top to the top of the view.
  const Vec2 full{std::max(size.x, view.x), std::max(size.y, view.y)};  // what is too short lies where its pivot is
  const Vec2 low = at - content->Pivot() * full;
  return {low.x, low.y, full.x, full.y};
}

Vec2 ScrollView::Hidden() const { return content ? Content().Size() - View().Size() : Vec2{}; }

Vec2 ScrollView::Gap() const {
  const Rect view = View(), all = Content();
  return Free({GapOf(all.x, all.Right(), view.x, view.Right()), GapOf(all.y, all.Top(), view.y, view.Top())});
}

Vec2 ScrollView::WayTo(const SceneObject& part) const {
  const Rect view = View(), seen = content->Parent()->ToWorld().Inverse().Bounds(part.WorldBounds());
  // A part larger than the view is cut down to the view's size around its middle, since it can't
  // be shown as a whole.
  const Vec2 half = Vec2{std::min(seen.width, view.width), std::min(seen.height, view.height)} / 2;
  const Vec2 low = seen.Centre() - half, high = seen.Centre() + half;
  // GapOf() with the roles exchanged: the view has to cover the part. As the content moves and not
  // the view, the sign is turned. For a view from 0 to 400 and a part from 450 to 500 the result
  // is -100.
  return Free({-GapOf(view.x, view.Right(), low.x, high.x), -GapOf(view.y, view.Top(), low.y, high.y)});
}

Vec2 ScrollView::Free(Vec2 move) const { return {horizontal ? move.x : 0, vertical ? move.y : 0}; }

void ScrollView::MoveContent(Vec2 move) { content->SetPosition(content->Position() + move); }

Vec2 ScrollView::Position() const {
  if (!content) return {};
  // How far the view's lower left corner is past the content's: 25 of 100 hidden units give 0.25.
  // While elastic content is pulled beyond an end, the result leaves the range from 0 to 1.
  const Vec2 hidden = Hidden(), passed = View().Min() - Content().Min();
  return {hidden.x > 0 ? passed.x / hidden.x : 0, hidden.y > 0 ? passed.y / hidden.y : 0};
}

void ScrollView::SetPosition(Vec2 position) {
  if (!content) return;
  Layout::RebuildChanged();  // the content may just have grown
  // A higher position means content further left or down, hence the order of the subtraction: from
  // 1 to 0.75 with 100 hidden units moves it by 25.
  MoveContent((Position() - position) * Hidden());
  StopMovement();
}

void ScrollView::Reveal(const Ref<SceneObject>& part) {
  // Only marks the views; each of them seeks in its own OnLateUpdate(). A ScrollView on the part
  // itself isn't asked.
  for (Ref<SceneObject> above = part->Parent(); above; above = above->Parent()) {
    if (const auto view = above->Get<ScrollView>()) view->sought_ = part;
  }
}

void ScrollView::StopMovement() {
  speed_ = {};
  sought_ = {};
  loose_ = false;
}

// --- Drags

void ScrollView::OnBeginDrag(const PointerEvent& event) {
  const Vec2 way = event.position - event.pressedAt;
  // The larger part of the way decides, and equal parts count as vertical. If sending it up yields
  // no receiver, this view takes the drag itself.
  const bool across = std::abs(way.x) > std::abs(way.y) ? !horizontal : !vertical;
  passedTo_ = across ? Pointer::SendUp(Object().Parent(), PointerKind::BeginDrag, event) : nullptr;
  if (passedTo_ || !content) return;
  dragging_ = true;
  StopMovement();
  // Measured in the parent's space, because the content's own space moves along with the drag.
  // OnDrag() always counts from this start, so errors don't add up.
  dragFrom_ = Screen::Current().ToLocal(*content->Parent(), event.position);
  contentFrom_ = content->Position();
}

void ScrollView::OnDrag(const PointerEvent& event) {
  if (passedTo_) Pointer::Send(passedTo_, PointerKind::Drag, event);
  if (!dragging_ || !content) return;
  const Vec2 point = Screen::Current().ToLocal(*content->Parent(), event.position);
  content->SetPosition(contentFrom_ + Free(point - dragFrom_));
  // The content is first put where the pointer wants it, then back to its end, and if elastic, out
  // again by a lesser amount: pulled 100 beyond the end of a view of 400, it stands 48 beyond.
  const Vec2 gap = Gap(), size = View().Size();
  MoveContent(gap);
  if (elastic) MoveContent({-Stretch(gap.x, size.x), -Stretch(gap.y, size.y)});
  loose_ = dragged_ = true;
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
  dragging_ = false;
  Pointer::Send(std::exchange(passedTo_, nullptr), PointerKind::EndDrag, event);
}

void ScrollView::OnWheel(const PointerEvent& event) {
  const Vec2 hidden = Free(Hidden());
  if (hidden == Vec2{}) {
    Pointer::SendUp(Object().Parent(), PointerKind::Wheel, event);
    return;
  }
  const float way = event.wheel * WheelStep;
  StopMovement();
  // The wheel scrolls sideways only if nothing is hidden vertically. A positive step moves the
  // content down, towards its top, and the next line stops it at the end without any stretch.
  MoveContent(hidden.y > 0 ? Vec2{0, -way} : Vec2{way, 0});
  MoveContent(Gap());
}

// --- Each frame

void ScrollView::OnDisable() {
  dragging_ = false;
  StopMovement();
}

void ScrollView::OnLateUpdate() {
  if (!content) return;
  const World& world = World::Current();
  // Limited, so that a long frame doesn't make the content leap.
  const float seconds = std::min(world.clock.RealDelta(), 0.05f);
  if (speed_.Length() > CaughtFrom && world.input.PointerDown()) {
    Pointer& pointer = Pointer::Current();
    if (pointer.Pressed() && pointer.Pressed()->Under(&Object())) {
      speed_ = {};
      pointer.CancelClick();
    }
  }
  // `dragged_` outlasts the end of a drag until here, so that the last move still counts towards
  // the speed.
  if (dragging_ || dragged_) {
    const Vec2 speed = seconds > 0 ? (content->Position() - last_) / seconds : Vec2{};
    // Blended over some frames, so that one jerk doesn't set the speed, and a finger that rests
    // before it lets go brings it down. At 60 frames a second, the newest speed counts for a
    // third.
    speed_ = inertia ? Lerp(speed_, speed, std::min(1.f, 20 * seconds)) : Vec2{};
    dragged_ = false;
  } else if (sought_) {
    Seek(seconds);
  } else if (loose_) {
    Glide(seconds);
  } else if (content->PlaceStamp() == contentStamp_ && content->Parent()->PlaceStamp() == viewStamp_) {
    return;
  } else {
    MoveContent(Gap());
  }
  Tell();
}

void ScrollView::Glide(float seconds) {
  const Vec2 gap = Gap();
  MoveContent({GlideBy(speed_.x, gap.x, seconds), GlideBy(speed_.y, gap.y, seconds)});
  const Vec2 left = Gap();
  if (!elastic && left != Vec2{}) {
    MoveContent(left);
    speed_ = {};
  }
  // Elastic content stays loose until it is back at its end, even if its speed is gone.
  loose_ = speed_ != Vec2{} || (elastic && left != Vec2{});
}

void ScrollView::Seek(float seconds) {
  Layout::RebuildChanged();  // it may just have been made
  const Vec2 way = WayTo(*sought_), from = content->Position();
  // Without speed, GlideBy() takes just a share of the way, and nothing once there is none left.
  speed_ = {};
  MoveContent({GlideBy(speed_.x, way.x, seconds), GlideBy(speed_.y, way.y, seconds)});
  MoveContent(Gap());
  // No move means that the part is shown or that the content's end allows no more. Without this
  // check, a part that can't be reached would be sought for ever.
  if (content->Position() == from) StopMovement();
}

void ScrollView::Tell() {
  const bool moved = content->Position() != last_;
  // Recorded before onScroll is sent, so that a listener that moves the content causes another
  // round in the next frame.
  last_ = content->Position();
  contentStamp_ = content->PlaceStamp();
  viewStamp_ = content->Parent()->PlaceStamp();
  const Vec2 position = Position(), hidden = Hidden(), all = Content().Size();
  if (horizontalBar) {
    horizontalBar->Object().SetActive(hidden.x > 0);
    horizontalBar->Show(position.x, 1 - hidden.x / all.x);
  }
  if (verticalBar) {
    verticalBar->Object().SetActive(hidden.y > 0);
    verticalBar->Show(position.y, 1 - hidden.y / all.y);
  }
  if (moved) onScroll(position);
}

}  // namespace engine
