/*
 * Shows an open book and draws the sheet that is being turned. A drag or a request lifts a sheet:
 * pictures are taken of its two sides, and the pages below are set to what it will uncover. The
 * drag moves the progress of the turn directly, and a tween takes it to one end once it is let go.
 * Draw asks PageFold for the shape at that progress and paints shade, front, shadow and back. The
 * turn exists from lifting to landing, and no other can begin meanwhile.
 */
#include "game/hotel/reputation/Book.h"

#include "engine/render/RenderTarget.h"
#include "engine/types/Type.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Screen.h"
#include "game/hotel/reputation/PageFold.h"
#include "game/sdk/audio/AudioManager.h"

namespace larkmoor {
namespace {

constexpr float EnoughToTurn = 0.15f;  // a sheet that is let go before this falls back
constexpr Vec2 ShadowOffset{-7, -7};
constexpr Color Shadow = Color::Hex(0x3a1c1030);

// Pages that aren't seen stay active, so that they are laid out when their picture is taken.
void Show(const Ref<SceneObject>& page, bool shown) {
  if (!page) return;
  const auto group = page->GetOrAdd<CanvasGroup>();
  group->alpha = shown ? 1 : 0;
  group->blocksTouches = shown;
}

std::shared_ptr<Texture> PictureOf(const Ref<SceneObject>& page) {
  if (!page || !Screen::Current().CanDraw()) return nullptr;
  RenderTarget target(int(CanvasArea.width), int(CanvasArea.height));
  // A hidden page would come out empty, so it is made visible first. It stays so afterwards, and
  // the caller has to set the pages again with ShowPages.
  Show(page, true);
  Screen::Current().Draw(target, *page);
  return target.Picture();
}

template <class VertexOf>
void AddFan(DrawList& list, std::shared_ptr<Texture> texture, const std::vector<PageFold::Corner>& corners,
            VertexOf vertexOf) {
  Shape shape{std::move(texture)};
  for (size_t i = 1; i + 1 < corners.size(); ++i) {
    // Each triangle of the fan is given as four vertices, with the last one twice. Five corners
    // make 3 triangles and 12 vertices.
    for (size_t corner : {size_t(0), i, i + 1, i + 1}) shape.vertices.push_back(vertexOf(corners[corner]));
  }
  if (!shape.vertices.empty()) list.Add(shape);
}

}  // namespace

REGISTER_COMPONENT(Book);

void Book::Init(std::vector<Paper> papers, int current, int firstTurnable) {
  papers_ = std::move(papers);
  current_ = current;
  first_ = firstTurnable;
  ShowPages(current_, current_);
}

void Book::ShowPages(int leftOf, int rightOf) {
  for (int i = 0; i < int(papers_.size()); ++i) {
    Show(papers_[i].back, i == leftOf - 1);
    Show(papers_[i].front, i == rightOf);
  }
}

// However many sheets lie between, they go over as one.
bool Book::Lift(int goal) {
  if (turn_ || !CanTurnTo(goal)) return false;
  const int low = std::min(current_, goal), high = std::max(current_, goal);
  const Affine canvasToPicture{1 / CanvasArea.width, 0, 0, 1 / CanvasArea.height};
  // From 2 to 5 the flying sheet has the front of 2 and the back of 4, while the back of 1 and the
  // front of 5 lie below it. Going from 5 to 2 uses the same four pages.
  turn_ = Turn{.goal = goal,
               .forward = goal > current_,
               .front = PictureOf(papers_[low].front),
               .back = PictureOf(papers_[high - 1].back),
               .toPicture = canvasToPicture * View::OfCanvases.toCanvas * Object().ToWorld()};
  // Must follow the pictures, since taking them leaves their pages visible.
  ShowPages(low, high);
  AudioManager::Instance().PlaySound("sfx_page_turn");
  return true;
}

void Book::Settle(bool turned) {
  const float end = turned ? 1 : 0;
  turn_->held = false;
  // The time shrinks with the root of the way that is left: at a turnTime of 0.4, a quarter of the
  // way takes 0.2 seconds.
  Change(turn_->progress, end, turnTime * std::sqrt(std::abs(end - turn_->progress)),
         {this, [this](float progress) { turn_->progress = progress; }})
      .Ease(Ease::InOutSine)
      .Then(this, [this, turned] {
        if (turned) current_ = turn_->goal;
        // The turn is over before the pages are shown and the signal goes out, so a listener finds
        // the new paper in place and can turn on at once.
        turn_.reset();
        ShowPages(current_, current_);
        if (turned) onTurned();
      });
}

void Book::TurnTo(int paper) {
  if (Lift(paper)) Settle(true);
}

void Book::OnBeginDrag(const PointerEvent& event) {
  if (Lift(current_ + (event.position.x < event.pressedAt.x ? 1 : -1))) turn_->held = true;
}

void Book::OnDrag(const PointerEvent& event) {
  if (!turn_ || !turn_->held) return;
  const float moved = (event.position.x - event.pressedAt.x) / Object().Size().x;
  // A drag over the full width of both pages makes a whole turn. Pulling the other way holds the
  // sheet at 0 and doesn't lift another.
  turn_->progress = std::clamp(turn_->forward ? -moved : moved, 0.f, 1.f);
}

void Book::OnEndDrag(const PointerEvent&) {
  if (turn_ && turn_->held) Settle(turn_->progress >= EnoughToTurn);
}

void Book::Draw(const Painting& painting) {
  if (!turn_) return;
  const Rect area = Area();
  const Vec2 spine{area.Centre().x, area.y};
  // Turning back is the mirror image of turning on.
  const float side = turn_->forward ? 1 : -1;
  const auto inBook = [&](Vec2 point, float towards) { return spine + Vec2{point.x * towards, point.y}; };
  const auto vertex = [&](Vec2 seen, Color color, Vec2 uv = {}) {
    return Vertex{painting.toCanvas.Apply(inBook(seen, side)), uv, Premultiplied(color * painting.tint)};
  };

  const PageFold fold({area.width / 2, area.height}, turn_->progress);
  AddFan(painting.list, nullptr, fold.Shade(),
         [&](const PageFold::Corner& corner) { return vertex(corner.seen, Shadow.WithAlpha(1 - corner.light)); });
  const auto strips = fold.Strips();
  const auto drawSide = [&](bool back) {
    // Turning back, the side that is seen first is the sheet's back, so the two pictures change
    // places.
    const auto& picture = back == turn_->forward ? turn_->back : turn_->front;
    for (const PageFold::Strip& strip : strips) {
      if (strip.back != back || !picture) continue;
      AddFan(painting.list, picture, strip.corners, [&](const PageFold::Corner& corner) {
        // At rest the far side of the sheet lies on the other page, so its place in the picture is
        // looked up across the spine.
        const Vec2 uv = turn_->toPicture.Apply(inBook(corner.onSheet, back ? -side : side));
        return vertex(corner.seen, {corner.light, corner.light, corner.light}, uv);
      });
    }
  };
  drawSide(false);
  // The shadow is furthest away halfway through the turn and meets the sheet at both ends.
  const Vec2 offset = ShadowOffset * std::sin(Pi * turn_->progress);
  for (const PageFold::Strip& strip : strips) {
    if (!strip.back) continue;
    AddFan(painting.list, nullptr, strip.corners,
           [&](const PageFold::Corner& corner) { return vertex(corner.seen + offset, Shadow); });
  }
  // Drawn last, so that the side that is folded over covers its own shadow, which falls on the
  // part still lying flat.
  drawSide(true);
}

}  // namespace larkmoor
