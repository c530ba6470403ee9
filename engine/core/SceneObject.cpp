/*
 * Keeps the tree of scene objects: who hangs below whom, what is active, where everything lies and
 * how it all ends. Setters only store numbers and call Changed(); Place() works out size and
 * transform when asked, parents first, and caches them. Activity is pushed down instead, by
 * RefreshActive(). An object's end comes in stages: it is marked destroyed and leaves its parent's
 * list, Teardown() later ends its components and children, and then its own Kept passes to the
 * world. Hooks and listeners can change the tree in the middle of a call, so loops that run them
 * work on copies or look again.
 */
#include "engine/core/SceneObject.h"

#include "engine/core/World.h"

namespace engine {
namespace {

// Placements are worked out when somebody asks. `changes` counts every move in the world: while it stands still, all
// placements checked since the last one are known to be right.
uint32_t changes = 1, lastStamp = 0;

}  // namespace

SceneObject::SceneObject(std::string name)
    : Referable(Memory::Shared), name_(std::move(name)), id_(++World::Current().lastId_) {
  // The object keeps its own memory until Teardown() gives this away.
  self_ = this;
  ++World::Current().objectCount_;
}

SceneObject* SceneObject::CreateRoot(std::string name, bool active) {
  auto* object = new SceneObject(std::move(name));
  // A root has no parent to take its state from, so active_ is set directly.
  object->activeSelf_ = object->active_ = active;
  return object;
}

Ref<SceneObject> SceneObject::Create(std::string name, SceneObject* parent, bool active) {
  auto* object = new SceneObject(std::move(name));
  // Set before SetParent(), whose RefreshActive() works out active_ from it.
  object->activeSelf_ = active;
  object->SetParent(parent);
  return object;
}

// --- End of life

void SceneObject::MarkAllDestroyed() {
  MarkDestroyed();
  for (Component* component : components_) component->MarkDestroyed();
}

void SceneObject::Destroy() {
  if (!Alive()) return;
  MarkAllDestroyed();
  // parent_ itself stays set until Teardown(), so a doomed object can still tell its path and
  // place.
  LeaveParent();
  World::Current().doomed_.push_back({this, {}});
}

void SceneObject::DestroyNow() {
  // One already waiting in doomed_ is no longer alive but not yet torn down, and can still be
  // finished here.
  if (tornDown_) return;
  if (Alive()) {
    MarkAllDestroyed();
    LeaveParent();
  }
  Teardown();
}

void SceneObject::Destroy(const Ref<Component>& component) {
  if (!component) return;
  std::erase(component->Object().components_, component.Get());
  // Marked only after it has left the list, since `component->` throws once the component counts
  // as destroyed.
  component->MarkDestroyed();
  World::Current().doomed_.push_back({{}, component});
}

void SceneObject::Teardown() {
  if (std::exchange(tornDown_, true)) return;
  // Place() returns the stored placement while this is set, so it is lifted for one last
  // calculation. Afterwards the placement no longer depends on the parent, which is cleared below.
  tornDown_ = false;
  Place();  // its last place stays readable
  tornDown_ = true;
  // By index, since a teardown hook may add components and so move the vector's storage.
  for (size_t i = 0; i < components_.size(); ++i) components_[i]->Teardown();
  while (!children_.empty()) {  // read again each time: hooks move children to safety
    SceneObject* child = children_.front();
    child->MarkAllDestroyed();
    child->LeaveParent();
    child->Teardown();
  }
  components_.clear();
  layoutListener_ = nullptr;
  parent_ = nullptr;
  active_ = false;
  World& world = World::Current();
  --world.objectCount_;
  // Comes last: from here on the object's memory lasts only as long as this entry or another Kept.
  world.dead_.push_back({std::move(self_), {}});
}

// --- Shown or not

void SceneObject::SetActive(bool active) {
  if (activeSelf_ == active) return;
  activeSelf_ = active;
  RefreshActive();
  if (parent_) parent_->NotifyLayout();
}

void SceneObject::RefreshActive() {
  bool active = activeSelf_ && parent_ && parent_->active_ && !tornDown_;
  // These two have no active parent to depend on, so their own flag decides.
  if (World::Current().scenes.Root() == this || World::Current().persistent_ == this) active = activeSelf_;
  // Everything below depends on this object only through active_, so an unchanged value ends the
  // descent.
  if (active_ == active) return;
  active_ = active;
  // Hooks may change anything, this very state included; what follows each of them looks at things afresh.
  const auto components = components_;
  for (Component* component : components) component->Refresh();
  for (const auto& child : Children()) {
    if (child) child->RefreshActive();
  }
}

// --- Family

void SceneObject::LeaveParent() {
  if (!parent_) return;
  std::erase(parent_->children_, this);
  if (parent_->Alive()) parent_->NotifyLayout();
}

void SceneObject::SetParent(SceneObject* parent, Keep keep) {
  if (!parent) parent = World::Current().scenes.Root();
  if (parent_ == parent || !Alive()) return;
  if (parent->Under(this)) {
    Log::Error("'" + Path() + "' can't hang below itself");
    return;
  }
  // Taken while the old parent still counts; after the change the same numbers would give another
  // place.
  const Affine before = ToWorld();
  const Vec2 size = Size();
  LeaveParent();
  // False for the first parent, given by Create(): there is no earlier place to keep and no
  // OnParentChanged to send.
  bool moved = parent_;
  parent_ = parent;
  parent->children_.push_back(this);
  Changed();
  if (moved && keep == Keep::World) {
    SetSize(size);
    // Splits the transform into the numbers stored here. With an x axis of (0, 2) and a
    // determinant of 6, width is 2, the rotation 90 degrees and the scale (2, 3). A determinant of
    // -6 gives (2, -3), so mirroring survives; skew can't be stored and is lost.
    Affine local = parent->ToWorld().Inverse() * before;
    float width = std::hypot(local.a, local.b);
    SetLocalPosition(local.Shift());
    SetRotation(std::atan2(local.b, local.a) * (180 / Pi));
    SetScale({width, width == 0 ? 0 : local.Determinant() / width});
  }
  RefreshActive();
  NotifyLayout();
  if (!moved) return;
  for (const auto& component : GetAll<Component>(true)) {
    if (component && component->awake_)
      Guarded(component->TypeName() + ".OnParentChanged", [&] { component->OnParentChanged(); });
  }
}

bool SceneObject::Under(const SceneObject* ancestor) const {
  for (const SceneObject* object = this; object; object = object->parent_) {
    if (object == ancestor) return true;
  }
  return false;
}

int SceneObject::ActiveChildCount() const {
  return int(
      std::count_if(children_.begin(), children_.end(), [](const SceneObject* child) { return child->activeSelf_; }));
}

Ref<SceneObject> SceneObject::Child(int index) const {
  return index >= 0 && index < ChildCount() ? children_[size_t(index)] : nullptr;
}

std::vector<Ref<SceneObject>> SceneObject::Children() const { return {children_.begin(), children_.end()}; }

void SceneObject::DestroyChildren() {
  // Loops over a copy, since Destroy() takes each child out of children_ at once.
  for (const auto& child : Children()) child->Destroy();
}

int SceneObject::SiblingIndex() const {
  if (!parent_) return 0;
  return int(std::find(parent_->children_.begin(), parent_->children_.end(), this) - parent_->children_.begin());
}

void SceneObject::SetSiblingIndex(int index) {
  if (!parent_ || !Alive()) return;
  auto& all = parent_->children_;
  index = std::clamp(index, 0, int(all.size()) - 1);
  auto from = std::find(all.begin(), all.end(), this), to = all.begin() + index;
  if (from == to) return;
  // Rotating shifts those in between by one and keeps their order. In A B C D, moving A to 2 gives
  // B C A D, and moving D to 1 gives A D B C.
  if (from < to) {
    std::rotate(from, from + 1, to + 1);
  } else {
    std::rotate(to, from, from + 1);
  }
  parent_->NotifyLayout();
}

Ref<SceneObject> SceneObject::Find(std::string_view path) const {
  const SceneObject* object = this;
  for (std::string_view rest = path; !rest.empty();) {
    auto slash = rest.find('/');
    auto name = rest.substr(0, slash);
    rest = slash == rest.npos ? "" : rest.substr(slash + 1);
    // Empty names are skipped, so "Root//Title" equals "Root/Title" and an empty path finds the
    // object itself.
    if (name.empty()) continue;
    if (name == "..") {
      object = object->parent_;
    } else {
      // The first child of that name is taken without a way back: if it lacks the rest of the
      // path, a later namesake isn't tried.
      auto child =
          std::find_if(object->children_.begin(), object->children_.end(), [&](auto* c) { return c->name_ == name; });
      object = child == object->children_.end() ? nullptr : *child;
    }
    if (!object) {
      MissingObject::Searched(name_, path);
      return {};
    }
  }
  return const_cast<SceneObject*>(object);
}

Ref<SceneObject> SceneObject::Need(std::string_view path) const {
  auto found = Find(path);
  if (!found) Log::Warning("'" + Path() + "' has no '" + std::string(path) + "'");
  return found;
}

Ref<SceneObject> SceneObject::FindDeep(std::string_view name) const {
  for (SceneObject* child : children_) {
    if (child->name_ == name) return child;
    // Depth first: a match below the first child comes before the second child itself.
    if (auto found = child->FindDeep(name)) return found;
  }
  return {};
}

std::string SceneObject::Path() const { return parent_ ? parent_->Path() + "/" + name_ : name_; }

// --- Components

Component* SceneObject::Add(const ComponentClass& which) {
  Component* component = which.create();
  if (!component) throw std::logic_error(which.name + " can't be created without arguments");
  component->class_ = &which;
  component->self_ = component;
  component->object_ = this;
  component->order_ = ++World::Current().lastOrder_;
  // What is added to a destroyed object, say by one of its last hooks, counts as destroyed from
  // the start.
  if (!Alive()) component->MarkDestroyed();
  components_.push_back(component);
  component->Refresh();
  return component;
}

// --- Place

void SceneObject::Changed() {
  moved_ = true;
  // Makes every object's checkedAt_ out of date, while moved_ marks only this one for a new
  // calculation.
  ++changes;
}

const SceneObject::Placement& SceneObject::Place() const {
  if (checkedAt_ == changes || tornDown_) return placement_;
  checkedAt_ = changes;
  // Brings the parent up to date first, so its placement_ can be read directly below. If it was
  // worked out anew, its stamp differs from parentStamp_ and this object follows; otherwise the
  // stored placement stands.
  const uint32_t parentStamp = parent_ ? parent_->Place().stamp : 0;
  if (!moved_ && parentStamp == parentStamp_) return placement_;
  moved_ = false;
  parentStamp_ = parentStamp;
  placement_.size = sizeDelta_;
  // With anchors at 0 and 1 in a parent 400 wide, a sizeDelta_ of -20 gives 380. Where both
  // anchors coincide, the size is sizeDelta_ alone.
  if (parent_) placement_.size += (anchorMax_ - anchorMin_) * parent_->placement_.size;
  const Affine local = Affine::Of(AnchorPoint() + position_, rotation_, scale_);
  placement_.toWorld = parent_ ? parent_->placement_.toWorld * local : local;
  placement_.stamp = ++lastStamp;
  return placement_;
}

Vec2 SceneObject::AnchorPoint() const {
  if (!parent_) return {};
  // The point between the anchors at the pivot's fraction, seen from the parent's pivot. With both
  // anchors at 1 and the parent's pivot at .5, a width of 200 gives (1 - .5) * 200 = 100, its
  // right edge.
  return (anchorMin_ + (anchorMax_ - anchorMin_) * pivot_ - parent_->pivot_) * parent_->Size();
}

Vec2 SceneObject::LocalPosition() const { return AnchorPoint() + position_; }
void SceneObject::SetLocalPosition(Vec2 position) { SetPosition(position - AnchorPoint()); }

void SceneObject::SetPosition(Vec2 position) {
  // An equal value must not count as a change, or every placement in the world would be checked
  // again for nothing.
  if (position_ == position) return;
  position_ = position;
  Changed();
}

void SceneObject::SetScale(Vec2 scale) {
  if (scale_ == scale) return;
  scale_ = scale;
  Changed();
}

void SceneObject::SetRotation(float degrees) {
  if (rotation_ == degrees) return;
  rotation_ = degrees;
  Changed();
}

void SceneObject::SetAnchors(Vec2 min, Vec2 max) {
  if (anchorMin_ == min && anchorMax_ == max) return;
  anchorMin_ = min;
  anchorMax_ = max;
  Changed();
  NotifyLayout();
}

void SceneObject::SetPivot(Vec2 pivot) {
  if (pivot_ == pivot) return;
  pivot_ = pivot;
  Changed();
}

void SceneObject::SetSizeDelta(Vec2 size) {
  if (sizeDelta_ == size) return;
  sizeDelta_ = size;
  Changed();
  NotifyLayout();
}

void SceneObject::SetSize(Vec2 size) {
  // The reverse of the sum in Place(). It holds for the parent's present size; between spread
  // anchors the result still follows the parent later.
  SetSizeDelta(parent_ ? size - (anchorMax_ - anchorMin_) * parent_->Size() : size);
}

void SceneObject::SetInsets(float left, float bottom, float right, float top) {
  // Between anchors at 0 and 1 in a parent 400 wide, left 10 and right 30 give a width of 360.
  // With the pivot at .5 the position is -10, so the object reaches from 10 to 370.
  SetSizeDelta({-left - right, -bottom - top});
  SetPosition({Lerp(left, -right, pivot_.x), Lerp(bottom, -top, pivot_.y)});
}

Rect SceneObject::LocalRect() const {
  Vec2 size = Size();
  return {-pivot_.x * size.x, -pivot_.y * size.y, size.x, size.y};
}

void SceneObject::SetWorldPosition(Vec2 position) {
  SetLocalPosition(parent_ ? parent_->ToWorld().Inverse().Apply(position) : position);
}

Rect SceneObject::WorldBounds() const { return ToWorld().Bounds(LocalRect()); }

void SceneObject::NotifyLayout() {
  if (layoutListener_) layoutListener_->LayoutChanged();
  if (parent_ && parent_->layoutListener_) parent_->layoutListener_->LayoutChanged();
}

}  // namespace engine
