#include "engine/ui/SceneWalk.h"

#include "engine/core/SceneObject.h"
#include "engine/render/DrawList.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Screen.h"

namespace engine {
namespace {

enum Role : int8_t { Unknown, None, IsGraphic, IsCanvas, IsGroup, IsMask };

// Asked for every component in every frame, so each class is looked at only once.
Role RoleOf(const Component& component) {
  int8_t& role = component.Class().screenRole;
  if (role == Unknown) {
    role = dynamic_cast<const Graphic*>(&component)       ? IsGraphic
           : dynamic_cast<const Canvas*>(&component)      ? IsCanvas
           : dynamic_cast<const CanvasGroup*>(&component) ? IsGroup
           : dynamic_cast<const Mask*>(&component)        ? IsMask
                                                          : None;
  }
  return Role(role);
}

// Whatever is further away is parked.
constexpr Rect Surroundings{-CanvasArea.width, -CanvasArea.height, 3 * CanvasArea.width, 3 * CanvasArea.height};

constexpr float LeastAlpha = 1 / 512.f;

}  // namespace

const View View::OfCanvases{{100, 0, 0, 100, CanvasArea.width / 2, CanvasArea.height / 2}, 0};

View View::Of(const Affine& toCanvas) {
  static uint32_t last = 0;
  if (toCanvas == OfCanvases.toCanvas) return OfCanvases;
  return {toCanvas, ++last * 0x9E3779B1u};  // far apart, since the stamps of objects are added to it
}

SceneWalk::SceneWalk(Screen& screen, Purpose purpose, const View& world, const Rect& area, bool canvases)
    : screen_(screen), purpose_(purpose), world_(world), canvases_(canvases), clips_{area} {}

void SceneWalk::Add(const SceneObject& object) {
  if (!object.Active()) return;
  Context context{clips_.front()};
  context.onCanvas = object.Parent() && object.Parent()->GetAbove<Canvas>();
  Visit(object, context);
}

void SceneWalk::Visit(const SceneObject& object, const Context& above) {
  const Context* context = &above;
  Context own;
  bool shows = false;
  for (const Component* component : object.Components()) {
    const Role role = RoleOf(*component);
    if (role == None) continue;
    if (role == IsGraphic) {
      shows = true;
      continue;
    }
    if (context == &above) {
      own = above;
      context = &own;
    }
    if (!Apply(*component, object, own)) return;
  }
  if (shows) {
    for (Component* component : object.Components()) {
      if (RoleOf(*component) == IsGraphic && component->Active())
        Take(static_cast<Graphic&>(*component), object, *context);
    }
  }
  for (const SceneObject* child : object.RawChildren()) {
    if (child->ActiveSelf()) Visit(*child, *context);
  }
}

// Returns whether anything below can be met at all.
bool SceneWalk::Apply(const Component& component, const SceneObject& object, Context& context) {
  const auto bounds = [&] {
    return ((context.onCanvas ? View::OfCanvases : world_).toCanvas * object.ToWorld()).Bounds(object.LocalRect());
  };
  switch (RoleOf(component)) {
    case IsCanvas: {
      const auto& canvas = static_cast<const Canvas&>(component);
      if (!canvases_ || !canvas.Active()) return false;
      const bool nested = std::exchange(context.onCanvas, true);
      if (!nested || canvas.ownOrder) {
        if (!canvas.layer.empty()) context.layer = screen_.LayerIndex(canvas.layer);
        context.order = canvas.order;
      }
      return bounds().Overlaps(Surroundings);
    }
    case IsGroup: {
      const auto& group = static_cast<const CanvasGroup&>(component);
      if (!group.Active()) return true;
      context.alpha = group.ignoreAbove ? group.alpha : context.alpha * group.alpha;
      context.touches = group.blocksTouches && (context.touches || group.ignoreAbove);
      return true;
    }
    case IsMask:
      if (!component.Active()) return true;
      context.clip = context.clip.Cut(bounds());
      context.clipIndex = int(clips_.size());
      clips_.push_back(context.clip);
      return !context.clip.Empty();
    default:
      return true;
  }
}

void SceneWalk::Take(Graphic& graphic, const SceneObject& object, const Context& context) {
  const bool touching = purpose_ == Purpose::Touching;
  if (touching ? !context.touches || !graphic.touchable : context.alpha * graphic.color.a < LeastAlpha) return;
  const View& view = context.onCanvas ? View::OfCanvases : world_;
  const Affine toCanvas = view.toCanvas * object.ToWorld();
  if (toCanvas.Determinant() == 0) return;
  if (touching || !graphic.overflows_) {
    const Rect area = graphic.Area();
    if (area.Empty() || !toCanvas.Bounds(area).Overlaps(context.clip)) return;
  }
  const int layer = graphic.layer.empty() ? context.layer : screen_.LayerIndex(graphic.layer);
  const int order = context.order + graphic.order;
  if (runs_.empty() || runs_.back().layer != layer || runs_.back().order != order)
    runs_.push_back({layer, order, int(found_.size()), 0});
  found_.push_back({&graphic, toCanvas, object.PlaceStamp() + view.stamp, context.alpha, context.clipIndex});
  runs_.back().end = int(found_.size());
}

void SceneWalk::Sort() {
  std::stable_sort(runs_.begin(), runs_.end(), [](const Run& a, const Run& b) {
    return a.layer != b.layer ? a.layer < b.layer : a.order < b.order;
  });
}

void SceneWalk::Draw(DrawList& list, int belowOrder) {
  Sort();
  int clip = 0;  // the whole area needs none
  const auto changeClip = [&](int next) {
    if (next == clip) return;
    if (clip) list.PopClip();
    if (next) list.PushClip(clips_[size_t(next)]);
    clip = next;
  };
  for (const Run& run : runs_) {
    if (run.order >= belowOrder) continue;
    for (int i = run.begin; i < run.end; ++i) {
      const Found& found = found_[size_t(i)];
      changeClip(found.clip);
      try {
        found.graphic->Draw({list, found.toCanvas, {1, 1, 1, found.alpha}, found.stamp});
      } catch (...) {
        LogFailure(found.graphic->TypeName() + ".Draw");
        found.graphic->SetEnabled(false);  // it would fail in every frame
      }
    }
  }
  changeClip(0);
}

}  // namespace engine
