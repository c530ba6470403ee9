#include "engine/ui/Layout.h"

#include "engine/ui/Graphic.h"
#include "engine/ui/LayoutElement.h"

namespace engine {
namespace {

std::vector<Layout*> active;
std::vector<Ref<SceneObject>> changed;
bool rebuilding = false;  // what layouts do to each other is no news to them

}  // namespace

void Layout::OnEnable() {
  active.push_back(this);
  Object().SetLayoutListener(this);
  LayoutChanged();
}

void Layout::OnDisable() {
  std::erase(active, this);
  changed_ = false;
  const auto others = LayoutsOf(Object());
  Object().SetLayoutListener(others.empty() ? nullptr : others.front());
}

void Layout::LayoutChanged() {
  if (rebuilding || changed_) return;
  changed_ = true;
  changed.push_back(&Object());
}

bool Layout::Resized() {
  if (!Object().Parent()) return false;  // that was destroyed in this frame
  const auto differs = [](Vec2 a, Vec2 b) { return std::abs(a.x - b.x) + std::abs(a.y - b.y) > 0.01f; };
  const Vec2 size = Object().Size(), parentSize = Object().Parent()->Size();
  const bool resized = differs(size, lastSize_) || differs(parentSize, lastParentSize_);
  lastSize_ = size;
  lastParentSize_ = parentSize;
  return resized;
}

void Layout::RebuildChanged() {
  // Layouts may depend on each other's results through objects between them that have none. Few rounds settle that.
  for (int round = 0; round < 4; ++round) {
    for (Layout* layout : active) {
      if (layout->Resized()) layout->LayoutChanged();
    }
    if (changed.empty()) return;
    const auto objects = std::exchange(changed, {});
    for (const auto& object : objects) {
      if (!object) continue;
      const auto layouts = LayoutsOf(*object);
      if (std::any_of(layouts.begin(), layouts.end(), [](const Layout* layout) { return layout->changed_; }))
        Rebuild(object);
    }
  }
}

void Layout::Rebuild(const Ref<SceneObject>& object) {
  if (!object || rebuilding) return;
  SceneObject* top = object.Get();
  while (top->Parent() && !LayoutsOf(*top->Parent()).empty()) top = top->Parent().Get();
  rebuilding = true;
  Guarded("layout of " + top->Name(), [&] {
    for (Axis axis : {Axis::X, Axis::Y}) {  // heights come second, since those of texts depend on their widths
      SetSize(*top, axis, SizeOf(*top, axis));
      Settle(*top, axis);
    }
  });
  rebuilding = false;
}

void Layout::Settle(SceneObject& object, Axis axis) {
  const auto layouts = LayoutsOf(object);
  std::vector<SceneObject*> inner;
  for (SceneObject* child : object.RawChildren()) {
    if (!child->ActiveSelf() || LayoutsOf(*child).empty()) continue;
    inner.push_back(child);
    SetSize(*child, axis, SizeOf(*child, axis));
  }
  for (Layout* layout : layouts) {
    layout->changed_ = false;
    layout->PlaceChildren(axis);
    layout->Resized();
  }
  for (SceneObject* child : inner) Settle(*child, axis);
}

// --- For those that derive from it

std::vector<Layout*> Layout::LayoutsOf(const SceneObject& object) {
  std::vector<Layout*> layouts;
  for (Component* component : object.Components()) {
    if (!component->Enabled()) continue;
    if (auto* layout = dynamic_cast<Layout*>(component)) layouts.push_back(layout);
  }
  return layouts;
}

std::vector<SceneObject*> Layout::ChildrenOf(const SceneObject& object) {
  std::vector<SceneObject*> children;
  for (SceneObject* child : object.RawChildren()) {
    const auto element = child->Get<LayoutElement>();
    if (child->ActiveSelf() && !(element && element->Enabled() && element->Ignore())) children.push_back(child);
  }
  return children;
}

Demand Layout::DemandOf(const SceneObject& object, Axis axis) {
  Demand demand;
  for (const Component* component : object.Components()) {
    if (!component->Enabled()) continue;
    if (const auto* layout = dynamic_cast<const Layout*>(component)) {
      if (const auto children = layout->ChildrenDemand(axis)) {
        demand = *children;
        break;
      }
    } else if (const auto* graphic = dynamic_cast<const Graphic*>(component)) {
      const float width = axis == Axis::X ? 0 : object.Size().x;
      demand.preferred = std::max(demand.preferred, Along(graphic->PreferredSize(width), axis));
    }
  }
  if (const auto element = object.Get<LayoutElement>(); element && element->Enabled()) element->Override(demand, axis);
  demand.preferred = std::max(demand.preferred, demand.least);
  return demand;
}

float Layout::SizeOf(const SceneObject& object, Axis axis) {
  for (const Layout* layout : LayoutsOf(object)) {
    if (const auto size = layout->OwnSize(axis)) return *size;
  }
  return Along(object.Size(), axis);
}

void Layout::SetSize(SceneObject& object, Axis axis, float size) {
  Vec2 whole = object.Size();
  if (Along(whole, axis) == size) return;
  Along(whole, axis) = size;
  object.SetSize(whole);
}

void Layout::SetPlace(SceneObject& object, Axis axis, float from) {
  const auto parent = object.Parent();
  Vec2 place = object.LocalPosition();
  Along(place, axis) = from + Along(object.Pivot(), axis) * Along(object.Size(), axis) -
                       Along(parent->Pivot(), axis) * Along(parent->Size(), axis);
  object.SetLocalPosition(place);
}

}  // namespace engine
