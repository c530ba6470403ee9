/*
 * Collects the scene's graphics into an ordered draw list, hands it to a renderer, and tells where
 * an object's points are seen and what lies under a point. The constructor joins two phases of the
 * world: changed layouts are rebuilt in Phase::Layout, and the frame is listed and shown in
 * Phase::Draw. Drawing and hit testing both go through a SceneWalk, which differs in purpose, view
 * and area. Objects below a Canvas are placed by the fixed View::OfCanvases, others by the main
 * camera's view, which WorldView() keeps up to date.
 */
#include "engine/ui/Screen.h"

#include "engine/core/World.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Mask.h"

namespace engine {
namespace {

Screen* current = nullptr;

}  // namespace

Screen::Screen(World& world) : world_(world), worldView_(View::OfCanvases) {
  current = this;
  world.Join(Phase::Layout, "layout", [] { Layout::RebuildChanged(); });
  world.Join(Phase::Draw, "screen", [this] {
    if (!everyFrame_) return;
    Show();
    if (renderer_) renderer_->PrepareNext();
  });
}

void Screen::Show() {
  list_.Clear();
  WalkAll(SceneWalk::Purpose::Drawing, WorldView(), CanvasArea).Draw(list_);
  if (renderer_) renderer_->Show(list_);
}

Screen::~Screen() {
  // A screen made later may have taken over as the current one; the end of an older one must not
  // clear that.
  if (current == this) current = nullptr;
}

Screen& Screen::Current() {
  if (!current) throw std::logic_error("there is no screen");
  return *current;
}

Ref<SceneObject> Screen::CreateRoot(std::string name, SceneObject* parent) {
  auto root = SceneObject::Create(std::move(name), parent);
  // Undoes the scale of the canvas view, so that one unit of a root without a scaled parent is one
  // canvas unit.
  root->SetScale(1 / View::OfCanvases.toCanvas.a);
  root->SetSize(CanvasArea.Size());
  root->Add<Canvas>();
  return root;
}

void Screen::SetLayers(std::vector<std::string> names) {
  layers_ = std::move(names);
  // Goes to the front of the list, which is the back of the picture, and moves the others up by
  // one: {"A", "B"} becomes Default 0, A 1, B 2.
  if (std::find(layers_.begin(), layers_.end(), "Default") == layers_.end()) layers_.insert(layers_.begin(), "Default");
}

int Screen::LayerIndex(std::string_view name) {
  const auto found = std::find(layers_.begin(), layers_.end(), name);
  // Taken before the name is added, since emplace_back may move the storage that `found` points
  // into. For an unknown name this is the old size, which is just the place it then gets, so the
  // next call finds it without a warning.
  const int index = int(found - layers_.begin());
  if (found == layers_.end()) {
    Log::Warning("there is no layer '" + std::string(name) + "'");
    layers_.emplace_back(name);
  }
  return index;
}

// --- Places

const View& Screen::WorldView() const {
  const auto camera = Camera::Main();
  const Affine toCanvas = camera ? camera->ToCanvas() : View::OfCanvases.toCanvas;
  // The view is made anew only when the camera's transform differs. Callers get a reference to
  // this member, so a later call can change what they hold.
  if (toCanvas != worldView_.toCanvas) worldView_ = View::Of(toCanvas);
  return worldView_;
}

Vec2 Screen::ToCanvas(const SceneObject& object, Vec2 local) const {
  const View& view = object.GetAbove<Canvas>() ? View::OfCanvases : WorldView();
  return view.toCanvas.Apply(object.ToWorld().Apply(local));
}

Vec2 Screen::ToLocal(const SceneObject& object, Vec2 canvasPoint) const {
  const View& view = object.GetAbove<Canvas>() ? View::OfCanvases : WorldView();
  return object.WorldToLocal(view.toCanvas.Inverse().Apply(canvasPoint));
}

bool Screen::IsSeen(const Ref<SceneObject>& object) const {
  if (!object || !object->Active()) return false;
  const Vec2 middle = ToCanvas(*object, object->LocalRect().Centre());
  if (!CanvasArea.Contains(middle)) return false;
  // Starts at the object itself, so its own mask counts, too. The middle is taken back into the
  // space of each masking object, as masks may be turned or scaled.
  for (Ref<SceneObject> above = object; above; above = above->Parent()) {
    const auto mask = above->Get<Mask>();
    if (mask && mask->Active() && !above->LocalRect().Contains(ToLocal(*above, middle))) return false;
  }
  return true;
}

std::vector<Ref<Graphic>> Screen::HitsAt(Vec2 point) {
  std::vector<Ref<Graphic>> hits;
  const Rect spot{point.x, point.y, 0.01f, 0.01f};
  WalkAll(SceneWalk::Purpose::Touching, WorldView(), spot).EachFromFront([&](const SceneWalk::Found& found) {
    // The area given to the walk is only a tiny spot around the point; the exact test is made
    // here, in the graphic's own units.
    const Vec2 local = found.toCanvas.Inverse().Apply(point);
    if (found.graphic->Area().Contains(local) && found.graphic->Hit(local)) hits.push_back(found.graphic);
  });
  return hits;
}

// --- Pictures

SceneWalk Screen::WalkAll(SceneWalk::Purpose purpose, const View& world, const Rect& area, bool canvases) {
  SceneWalk walk(*this, purpose, world, area, canvases);
  if (world_.scenes.Root()) walk.Add(*world_.scenes.Root());
  walk.Add(world_.Persistent());
  return walk;
}

void Screen::Draw(RenderTarget& target, SceneWalk walk, int belowOrder) {
  DrawList list;
  walk.Draw(list, belowOrder);
  if (renderer_) renderer_->Draw(list, target);
}

void Screen::Draw(RenderTarget& target) { DrawBehind(target, SceneWalk::AllOrders); }

void Screen::DrawBehind(RenderTarget& target, int order) {
  Draw(target, WalkAll(SceneWalk::Purpose::Drawing, WorldView(), CanvasArea), order);
}

void Screen::Draw(RenderTarget& target, const SceneObject& object) {
  SceneWalk walk(*this, SceneWalk::Purpose::Drawing, WorldView(), CanvasArea);
  walk.Add(object);
  Draw(target, std::move(walk));
}

void Screen::Draw(RenderTarget& target, const Camera& camera) {
  // The view is made for this camera alone and leaves the cached one of the main camera as it is.
  Draw(target, WalkAll(SceneWalk::Purpose::Drawing, View::Of(camera.ToCanvas()), CanvasArea, false));
}

}  // namespace engine
