#pragma once
#include <string>
#include <string_view>

#include "engine/core/Component.h"

namespace larkmoor {

// How far an event has come, beside a level: a bar that fills by what the level has just brought. One widget for all
// events, in a slot of the UIScheduleGroup:
//
//   EventProgress::Create(slot, {.icon = "speed_race/icon", .done = 2, .total = 5, .gained = 1, .badge = "#2"});
class EventProgress : public engine::Component {
 public:
  struct View {
    std::string_view icon;
    int done = 0, total = 1;
    int gained = 0;                  // of those that are done: the bar begins without them
    float wait = 0.8f;               // seconds before it fills
    std::string badge;               // a word on its corner
    const char* whenFull = nullptr;  // a key, in place of "5/5"
    int prizes = 0;                  // in the gift at the bar's end; none is shown without a number
    void (*tap)(const engine::Ref<engine::SceneObject>& widget) = nullptr;
  };
  static engine::Ref<EventProgress> Create(engine::SceneObject& slot, const View& view);

 private:
  void Show(int done, int total, const char* whenFull);
};

}  // namespace larkmoor
