#include "engine/ui/Pointer.h"

#include "engine/core/World.h"
#include "engine/ui/InputBlock.h"
#include "engine/ui/Screen.h"

namespace engine {
namespace {

constexpr float DragDistance = 12;
constexpr float SameSpot = 30;
constexpr double QuickClick = 0.5, ShortestLook = 1, LongestLook = 2;  // seconds

Pointer* current = nullptr;

// Whether the component is such a handler; with an event, it hears it.
template <class Handler, void (Handler::*hook)(const PointerEvent&)>
bool Visit(Component& component, const PointerEvent* event) {
  auto* handler = dynamic_cast<Handler*>(&component);
  if (handler && event) Guarded(component.TypeName(), [&] { (handler->*hook)(*event); });
  return handler;
}

struct Kind {
  bool (*visit)(Component& component, const PointerEvent* event);
  bool ends = false;  // ends something that was told before, so those hidden or switched off meanwhile hear it, too
};

// In the order of PointerKind.
constexpr Kind kinds[] = {
    {Visit<HoverHandler, &HoverHandler::OnPointerEnter>}, {Visit<HoverHandler, &HoverHandler::OnPointerExit>, true},
    {Visit<PressHandler, &PressHandler::OnPointerDown>},  {Visit<PressHandler, &PressHandler::OnPointerUp>, true},
    {Visit<ClickHandler, &ClickHandler::OnPointerClick>}, {Visit<DragHandler, &DragHandler::OnBeginDrag>},
    {Visit<DragHandler, &DragHandler::OnDrag>},           {Visit<DragHandler, &DragHandler::OnEndDrag>, true},
    {Visit<DropHandler, &DropHandler::OnDrop>},           {Visit<WheelHandler, &WheelHandler::OnWheel>},
    {Visit<SelectHandler, &SelectHandler::OnSelect>},     {Visit<SelectHandler, &SelectHandler::OnDeselect>, true},
    {Visit<SubmitHandler, &SubmitHandler::OnSubmit>},
};
static_assert(std::size(kinds) == size_t(PointerKind::Submit) + 1);

bool Hears(const SceneObject& object, PointerKind kind) {
  for (Component* component : object.Components()) {
    if (component->Active() && kinds[size_t(kind)].visit(*component, nullptr)) return true;
  }
  return false;
}

}  // namespace

Ref<SceneObject> PointerEvent::Under() const {
  for (const auto& graphic : hits) {
    if (graphic) return &graphic->Object();
  }
  return {};
}

Ref<SceneObject> PointerEvent::Behind(const SceneObject& object) const {
  for (const auto& graphic : hits) {
    if (graphic && !graphic->Object().Under(&object)) return &graphic->Object();
  }
  return {};
}

Vec2 PointerEvent::WorldPosition() const { return (position - CanvasArea.Centre()) / 100; }

Pointer::Pointer(World& world) : world_(world) {
  current = this;
  world.Join(Phase::Input, "Pointer", [this] { Step(); });
}

Pointer::~Pointer() { current = nullptr; }

Pointer& Pointer::Current() {
  if (!current) throw std::logic_error("there is no pointer");
  return *current;
}

std::vector<Ref<Graphic>> Pointer::HitsAt(Vec2 point) {
  if (InputBlock::Any()) return {};
  return Screen::Current().HitsAt(point);
}

// --- Who hears what

bool Pointer::Send(const Ref<SceneObject>& object, PointerKind kind, const PointerEvent& event) {
  if (!object) return false;
  const std::vector<Ref<Component>> components(object->Components().begin(), object->Components().end());
  bool heard = false;
  for (const auto& component : components) {
    if (!component || !(component->Active() || kinds[size_t(kind)].ends)) continue;
    heard |= kinds[size_t(kind)].visit(*component, &event);
  }
  return heard;
}

Ref<SceneObject> Pointer::HandlerAbove(const Ref<SceneObject>& object, PointerKind kind) {
  for (Ref<SceneObject> above = object; above; above = above->Parent()) {
    if (Hears(*above, kind)) return above;
  }
  return {};
}

Ref<SceneObject> Pointer::SendUp(const Ref<SceneObject>& object, PointerKind kind, const PointerEvent& event) {
  auto hears = HandlerAbove(object, kind);
  Send(hears, kind, event);
  return hears;
}

void Pointer::Select(const Ref<SceneObject>& object) {
  if (selected_ == object) return;
  const auto before = std::exchange(selected_, object);
  Send(before, PointerKind::Deselect, event_);
  if (selected_ == object) Send(object, PointerKind::Select, event_);
}

void Pointer::CancelClick() {
  if (press_) press_->clickTaker = nullptr;
}

bool Pointer::ClicksQuickly() const { return world_.clock.RealTime() - lastClick_ < QuickClick; }

// --- The pointer's frame

void Pointer::Step() {
  const Input& input = world_.input;
  taken_ = false;
  if (!press_) event_.pressed = event_.dragged = nullptr;
  if (selected_ && !selected_->Active()) Select(nullptr);

  const Touch* touch = nullptr;
  if (press_) {
    touch = input.Find(event_.finger);
  } else {
    for (const Touch& each : input.Touches()) {
      if (each.phase == Touch::Began && !touch) touch = &each;
    }
  }
  const Vec2 before = event_.position;
  event_.position = touch ? touch->position : input.Pointer();
  event_.moved = touch ? touch->moved : event_.position - before;
  event_.wheel = input.Wheel();

  if (touch || event_.moved != Vec2{} || event_.wheel != 0) Look();
  if (touch && !press_) {
    Begin(*touch);
  } else if (press_) {
    const bool lost = !touch || touch->phase == Touch::Cancelled;
    if (!lost) Move();
    if (lost || touch->phase == Touch::Ended) End(lost);
  }
  if (event_.wheel != 0) SendUp(event_.Under(), PointerKind::Wheel, event_);
  HearKeys();
}

void Pointer::Look() {
  // A widget shrinks under the finger, and lists move: a finger that rests stays where it touched the widget, or taps
  // near an edge would miss.
  Vec2 point = event_.position;
  if (press_ && press_->clickTaker && !event_.dragging)
    point += Screen::Current().ToCanvas(*press_->clickTaker, press_->grip) - event_.pressedAt;
  event_.hits = HitsAt(point);

  auto hovered = HandlerAbove(event_.Under(), PointerKind::Enter);
  if (hovered == hovered_) return;
  Send(std::exchange(hovered_, hovered), PointerKind::Exit, event_);
  Send(hovered, PointerKind::Enter, event_);
}

// Unless quick clicks go on where something else has come up meanwhile, and there was no time to see it.
bool Pointer::Admit(const Touch& touch) {
  auto taker = HandlerAbove(event_.Under(), PointerKind::Click);
  if (!taker) taker = HandlerAbove(event_.Under(), PointerKind::Down);
  if (ClicksQuickly() && (touch.position - event_.pressedAt).Length() < SameSpot) {
    if (taker == lastTaker_) return true;
    const double look = std::clamp(lastHeard_ - firstHeard_, ShortestLook, LongestLook);
    if (world_.clock.RealTime() - lastHeard_ < look) return false;
  }
  lastTaker_ = taker;
  firstHeard_ = world_.clock.RealTime();
  return true;
}

void Pointer::Begin(const Touch& touch) {
  if (InputBlock::Any() || !Admit(touch)) {
    lastClick_ = world_.clock.RealTime();
    return;
  }
  event_.finger = touch.finger;
  event_.pressedAt = touch.position;
  event_.dragging = false;
  event_.dragged = nullptr;
  const auto top = event_.pressed = event_.Under();

  // All settled before anyone hears: a press that closes or opens a window must not click what then lies beneath.
  press_.emplace();
  press_->taker = HandlerAbove(top, PointerKind::Down);
  press_->clickTaker = HandlerAbove(top, PointerKind::Click);
  press_->dragTaker = HandlerAbove(top, PointerKind::Drag);
  if (press_->clickTaker) press_->grip = Screen::Current().ToLocal(*press_->clickTaker, touch.position);
  Select(HandlerAbove(top, PointerKind::Select));
  Send(press_->taker, PointerKind::Down, event_);
}

void Pointer::Move() {
  if (!event_.dragging && (event_.position - event_.pressedAt).Length() > DragDistance) {
    event_.dragging = true;
    if (press_->dragTaker && !InputBlock::Any()) {
      event_.dragged = press_->dragTaker;
      keepClick_ = false;
      Send(event_.dragged, PointerKind::BeginDrag, event_);
      if (!keepClick_) {
        press_->clickTaker = nullptr;
        if (!(press_->taker == event_.dragged)) Send(std::exchange(press_->taker, nullptr), PointerKind::Up, event_);
      }
    }
  }
  if (event_.moved != Vec2{}) Send(event_.dragged, PointerKind::Drag, event_);
}

void Pointer::End(bool cancelled) {
  const auto under = event_.Under();
  const bool click = !cancelled && press_->clickTaker && HandlerAbove(under, PointerKind::Click) == press_->clickTaker;
  lastHeard_ = world_.clock.RealTime();
  lastClick_ = event_.dragging ? lastHeard_ - QuickClick : lastHeard_;  // who drags on means what is there now
  Send(press_->taker, PointerKind::Up, event_);
  if (click) Send(press_->clickTaker, PointerKind::Click, event_);
  if (!cancelled && event_.dragged) SendUp(under, PointerKind::Drop, event_);
  Send(event_.dragged, PointerKind::EndDrag, event_);
  press_.reset();
  if (!cancelled && !taken_ && !InputBlock::Any()) onRelease(event_);
  if (event_.finger != Touch::Mouse) {  // a lifted finger is over nothing
    event_.hits.clear();
    Send(std::exchange(hovered_, nullptr), PointerKind::Exit, event_);
  }
}

// --- Keys

Ref<Component> Pointer::Typist() const {
  if (!selected_) return {};
  for (Component* component : selected_->Components()) {
    if (component->Active() && dynamic_cast<TypingHandler*>(component)) return component;
  }
  return {};
}

void Pointer::HearKeys() {
  Input& input = world_.input;
  if (auto typist = Typist()) {
    const Input keys = input;
    input.TakeKeys();
    Guarded(typist->TypeName(), [&] { dynamic_cast<TypingHandler&>(*typist).OnTyping(keys); });
  } else if (selected_ && input.WentDown(Key::Enter)) {
    Send(selected_, PointerKind::Submit, event_);
  }
}

}  // namespace engine
