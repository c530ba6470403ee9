/*
 * Sets up the roots for windows and levels, builds windows from their templates and gives each a
 * drawing order within its layer. It also passes on pointer releases that no window has covered,
 * and moves parts back onto the screen. Orders are plain numbers: a layer starts at its enum value
 * and has room up to the next layer's value. OnWake has to run first, since the other steps use
 * mRoot.
 */
#include "game/ui/UIRoot.h"

#include <algorithm>

#include "engine/assets/ContentFiles.h"
#include "engine/assets/Template.h"
#include "engine/render/Texture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Screen.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/UIEvents.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

constexpr int Step = 20;  // between windows

// Has to stay sorted by value, since SetCanvasOrder finds the end of a layer's room here with a
// binary search. A new layer must be added, and a window's layer must lie below End, which has no
// successor.
constexpr UIWindowLayer Layers[] = {UIWindowLayer::Normal0,    UIWindowLayer::Blur,   UIWindowLayer::Normal,
                                    UIWindowLayer::PopupTip,   UIWindowLayer::Effect, UIWindowLayer::Waiting,
                                    UIWindowLayer::TapCatcher, UIWindowLayer::Max,    UIWindowLayer::Guide,
                                    UIWindowLayer::SystemTip,  UIWindowLayer::Dialog, UIWindowLayer::HighDialog,
                                    UIWindowLayer::Advert,     UIWindowLayer::Debug,  UIWindowLayer::End};

}  // namespace

void UIRoot::OnWake() {
  mRoot = Screen::Current().CreateRoot("Canvas", &Object());
  MapRoot = Screen::Current().CreateRoot("MapRoot", &Object());
  Pointer::Current().onRelease.Add(this, &UIRoot::OnRelease);
  mUILoading = Build("UILoading", mRoot.Get(), false);
  if (!mUILoading) return;
  const auto canvas = mUILoading->GetOrAdd<Canvas>();
  canvas->ownOrder = true;
  // With an order of its own, the loading screen stands at the start of the SystemTip layer,
  // whatever its place among the children.
  canvas->order = int(UIWindowLayer::SystemTip);
}

// Only what no window has covered is told: it is meant for the scene behind them.
void UIRoot::OnRelease(const PointerEvent& event) {
  // Both ends of the touch count: a drag that starts on a window and ends beside it isn't told,
  // nor one the other way round.
  for (const Ref<SceneObject>& touched : {event.pressed, event.Under()}) {
    if (touched && touched->Under(mRoot.Get())) return;
  }
  EventDispatcher::DispatchEvent(Events::UIPointerUpEvent, event);
  EventDispatcher::DispatchEvent(event.dragging ? Events::UIEndDragEvent : Events::UIClickEvent, event);
}

Ref<UIWindow> UIRoot::CreateWindow(std::string_view path, const ComponentClass& component,
                                   const Ref<SceneObject>& parent) {
  // The class name without its namespace: "Common/Waiting" and "larkmoor::UIWaitingController"
  // give "Common/Waiting@UIWaitingController". Without a colon, npos + 1 is 0 and the whole name
  // is taken.
  const std::string own = std::string(path) + "@" + component.name.substr(component.name.rfind(':') + 1);
  const bool hasOwn = ContentFiles::Shared().Exists("ui/" + own + ".ui");
  const Ref<SceneObject> object = Build(hasOwn ? own : path, parent.Get());
  if (!object) return {};
  // The cast isn't checked, so the component must be a class derived from UIWindow.
  return static_cast<UIWindow*>(object->Add(component));
}

void UIRoot::SetCanvasOrder(UIWindow& window, UIWindowLayer layer) {
  std::vector<UIWindow*> others;
  for (const SceneObject* child : mRoot->RawChildren()) {
    const auto other = child->Get<UIWindow>();
    // The window itself is left out, or it would climb above its own old place each time.
    if (other && other->open_ && other != &window && other->layer_ == layer) others.push_back(other.Get());
  }
  std::stable_sort(others.begin(), others.end(), [](auto* a, auto* b) { return a->depth_ < b->depth_; });
  int next = others.empty() ? int(layer) : others.back()->depth_ + Step;
  // Say a layer starts at 1000 and its windows stand at 1000 and 1040: the next gets 1060. If 1080
  // were beyond the next layer's start, the two would move to 1000 and 1020, and the new one would
  // get 1040. The sort above keeps their order through this.
  if (next + Step > int(*std::upper_bound(std::begin(Layers), std::end(Layers), layer))) {
    next = int(layer);  // the layer's numbers have been used up: close the gaps that windows have left
    for (UIWindow* other : others) other->SetDepth(std::exchange(next, next + Step));
  }
  window.layer_ = layer;
  window.SetDepth(next);
}

void UIRoot::KeepPictures() {
  for (const char* name : {"ui", "icons"}) {
    const auto sheet = pictures_.emplace_back(Assets::Get<SpriteAtlas>(name));
    if (!sheet) continue;
    for (const auto& [_, sprite] : sheet->Sprites()) sprite->texture->Prepare();
  }
}

void UIRoot::SwitchCanvasScaler(bool isInCooking) {
  const Vec2 size = isInCooking ? Vec2{1365, 768} : Vec2{1334, 750};
  mRoot->SetSize(size);
  // Both sizes fill the same height: 768 units at a scale of 750/768 are 750 again.
  mRoot->SetScale(750 / size.y);
}

bool UIRoot::FitUIPos(const Ref<SceneObject>& ui, const Ref<SceneObject>& safeArea) {
  const Rect all = mRoot->LocalRect(), safe = safeArea ? OnScreen(*safeArea) : all;
  // Turns the safe area into margins from the root's edges; without one, all four are zero.
  return FitUIPos(ui, all.Top() - safe.Top(), safe.y - all.y, safe.x - all.x, all.Right() - safe.Right());
}

bool UIRoot::FitUIPos(const Ref<SceneObject>& ui, float top, float bottom, float left, float right) {
  if (!ui) return false;
  const Rect all = mRoot->LocalRect(), now = OnScreen(*ui);
  // What is too large for the screen keeps its left and upper edges on it.
  const Vec2 move{std::max(all.x + left - now.x, std::min(0.f, all.Right() - right - now.Right())),
                  std::min(all.Top() - top - now.Top(), std::max(0.f, all.y + bottom - now.y))};
  if (move == Vec2{}) return false;
  // The move was measured in the root's space, but the position is set in the world's.
  ui->SetWorldPosition(ui->WorldPosition() + mRoot->ToWorld().Turn(move));
  return true;
}

Rect UIRoot::OnScreen(const SceneObject& part) const {
  return (mRoot->ToWorld().Inverse() * part.ToWorld()).Bounds(part.LocalRect());
}

}  // namespace larkmoor
