/*
 * Builds and drives one look of a place in a room. Init nests the body so that clips act about the
 * point where the furniture is held, and copies the finished half when the place has a mirrored
 * twin. Playing, hiding and switching parts then run through the same list of animators, which
 * keeps both halves in step. Tap tests use the areas that Init worked out, so Init has to come
 * first.
 */
#include "game/home/rooms/RoomItemGraphic.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/animation/Particles.h"
#include "engine/assets/Template.h"
#include "engine/render/Texture.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "game/home/rooms/Place.h"

namespace larkmoor {
namespace {

constexpr Rect AreaWithoutDrawing{-60, -60, 120, 120};
constexpr float SecondsToLand = 0.3f, SecondsOfSparks = 2;
constexpr Vec2 FingerTip[] = {{0, 0}, {-12, 0}, {12, 0}, {0, -12}, {0, 12}};  // slender legs are hard to hit
constexpr char HangingClip[] = "furniture_hanging";

// The trimmed part, measured from the centre of the untrimmed drawing. A drawing of 100 by 80
// whose trimmed part starts at (10, 20) and measures 60 by 40 gives, stretched by 2, the corner
// (-80, -40) and the size 120 by 80.
Rect VisiblePart(const Sprite& drawing, float stretch) {
  const Vec2 corner = (drawing.trimmed.Min() - drawing.size / 2) * stretch;
  return {corner.x, corner.y, drawing.trimmed.width * stretch, drawing.trimmed.height * stretch};
}

}  // namespace

void RoomItemGraphic::Init(const Place& place, std::string look, const SpritePtr& drawing, Ref<SceneObject> parts) {
  look_ = std::move(look);
  area_ = drawing ? VisiblePart(*drawing, place.stretch) : place.tap.Empty() ? AreaWithoutDrawing : place.tap;
  tapArea_ = place.tap.Empty() ? area_ : place.tap;
  // Left null if the place names its own tap area: TouchTest then settles for the rectangle and
  // reads no pixels.
  if (place.tap.Empty()) outline_ = drawing;
  const auto view = parts ? parts->Get<ChoiceView>() : nullptr;
  const ClipPtr clip = view && view->clip ? view->clip : place.clip ? place.clip : Assets::Get<Clip>("furniture");

  // Clips turn and squash the body around the point that it stands on, or hangs from.
  const Vec2 hold{area_.Centre().x, clip && clip->Name().starts_with(HangingClip) ? area_.Top() : area_.y};
  const Vec2 size = drawing ? drawing->size * place.stretch : area_.Size();
  const auto half = SceneObject::Create("One", &Object());
  const auto holder = SceneObject::Create("Hold", half);
  holder->SetPosition(hold);
  const auto body = parts ? parts : SceneObject::Create(look_);
  body->SetParent(holder);
  body->SetName("Body");
  body->SetActive(true);
  body->SetSizeDelta(size);
  // The pivot is the hold point as a fraction of the body, so the drawing stays where it was
  // although the holder has moved. With a width of 100 and hold.x at -10 it is 0.4.
  body->SetPivot({0.5f + hold.x / size.x, 0.5f + hold.y / size.y});
  if (drawing) body->GetOrAdd<Image>()->sprite = drawing;
  body->GetOrAdd<CanvasGroup>();
  body->GetOrAdd<Animator>()->SetClip(clip);
  bodies_ = {body->Get<Animator>()};

  if (place.twin == Vec2{}) return;
  // Copied last, so that the twin gets the finished body with its drawing and clip.
  const auto twin = Copy(*half, &Object());
  twin->SetName("Twin");
  twin->SetPosition(place.twin);
  twin->SetScale({-1, 1});
  bodies_.push_back(twin->Find<Animator>("Hold/Body"));
}

void RoomItemGraphic::Rest() {
  // A hide still pending from ShowFor would otherwise switch off the look that is about to play.
  Cancel("hide");
  for (const auto& body : bodies_) {
    body->Object().SetPosition({});
    body->Object().SetScale(1);
    body->Object().SetRotation(0);
    body->Get<CanvasGroup>()->alpha = 1;
  }
}

void RoomItemGraphic::Toggle(bool shown) {
  Object().SetActive(shown);
  if (shown) Play(FurnitureMove::Normal);
}

void RoomItemGraphic::Play(std::string_view move) {
  Rest();
  for (const auto& body : bodies_) body->Play(move);
}

void RoomItemGraphic::Land(std::string_view move) {
  Play(move);
  After(SecondsToLand, [this] {
    for (const auto& half : Object().Children()) {
      const auto sparks = Build("Room/Landing", half);
      if (!sparks) return;
      sparks->SetPosition(area_.Centre());
      for (Emitter& emitter : sparks->Get<Particles>()->Emitters()) emitter.area = area_.Size();
      After(SecondsOfSparks, [sparks] { SceneObject::Destroy(sparks); });
    }
  });
}

void RoomItemGraphic::ShowFor(float seconds) {
  Toggle(true);
  // Set after Toggle, which reaches Rest by way of Play and would cancel it.
  Repeat("hide", seconds, 0, [this] { Toggle(false); });
}

void RoomItemGraphic::Disappear() {
  ShowFor(bodies_.front()->Length(FurnitureMove::Disappear));
  // Straight to the animators: this class's own Play would go through Rest and cancel the hide
  // that ShowFor has just set.
  for (const auto& body : bodies_) body->Play(FurnitureMove::Disappear);
}

void RoomItemGraphic::ToggleSubPart(std::string_view path, bool shown) {
  for (const auto& body : bodies_) {
    if (const auto part = body->Find(path)) part->SetActive(shown);
  }
}

void RoomItemGraphic::OnlyShowPart(std::string_view path) {
  for (const auto& body : bodies_) {
    const auto part = body->Find(path);
    if (!part) continue;
    for (const auto& sibling : part->Parent()->Children()) sibling->SetActive(sibling == part);
  }
}

// Needs outline_. The point becomes a fraction of area_ and then of the sprite's uv: a quarter of
// the way across, with uv.x 0.5 and uv.width 0.2, reads the texture at 0.55.
bool RoomItemGraphic::IsDrawnAt(Vec2 point) const {
  const Rect& uv = outline_->uv;
  const Vec2 part{(point.x - area_.x) / area_.width, (point.y - area_.y) / area_.height};
  return area_.Contains(point) && outline_->texture->IsSolidAt({uv.x + part.x * uv.width, uv.y + part.y * uv.height});
}

bool RoomItemGraphic::TouchTest(Vec2 worldPoint) const {
  const auto& halves = Object().RawChildren();
  return Object().Active() && std::any_of(halves.begin(), halves.end(), [&](const SceneObject* half) {
           // Going through the half's own space undoes the twin's mirroring, so both halves share
           // one set of areas.
           const Vec2 point = half->WorldToLocal(worldPoint);
           return tapArea_.Contains(point) &&
                  (!outline_ || std::ranges::any_of(FingerTip, [&](Vec2 beside) { return IsDrawnAt(point + beside); }));
         });
}

}  // namespace larkmoor
