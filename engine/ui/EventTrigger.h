#pragma once
#include <array>

#include "engine/types/Record.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

// Hears everything that the pointer does to its object, and hands it to whoever asks, without a class of their own:
//
//   object->GetOrAdd<EventTrigger>()->On(PointerKind::Down).Add(this, &Lamp::Light);
//
// Nothing above its object hears of any event that came here, asked for or not.
class EventTrigger : public Component,
                     public HoverHandler,
                     public PressHandler,
                     public ClickHandler,
                     public DragHandler,
                     public DropHandler,
                     public WheelHandler,
                     public SelectHandler,
                     public SubmitHandler {
 public:
  RECORD(EventTrigger)

  Signal<const PointerEvent&>& On(PointerKind kind) { return signals_[size_t(kind)]; }

  void OnPointerEnter(const PointerEvent& event) override { On(PointerKind::Enter)(event); }
  void OnPointerExit(const PointerEvent& event) override { On(PointerKind::Exit)(event); }
  void OnPointerDown(const PointerEvent& event) override { On(PointerKind::Down)(event); }
  void OnPointerUp(const PointerEvent& event) override { On(PointerKind::Up)(event); }
  void OnPointerClick(const PointerEvent& event) override { On(PointerKind::Click)(event); }
  void OnBeginDrag(const PointerEvent& event) override { On(PointerKind::BeginDrag)(event); }
  void OnDrag(const PointerEvent& event) override { On(PointerKind::Drag)(event); }
  void OnEndDrag(const PointerEvent& event) override { On(PointerKind::EndDrag)(event); }
  void OnDrop(const PointerEvent& event) override { On(PointerKind::Drop)(event); }
  void OnWheel(const PointerEvent& event) override { On(PointerKind::Wheel)(event); }
  void OnSelect(const PointerEvent& event) override { On(PointerKind::Select)(event); }
  void OnDeselect(const PointerEvent& event) override { On(PointerKind::Deselect)(event); }
  void OnSubmit(const PointerEvent& event) override { On(PointerKind::Submit)(event); }

 private:
  std::array<Signal<const PointerEvent&>, size_t(PointerKind::Submit) + 1> signals_;
};

}  // namespace engine
