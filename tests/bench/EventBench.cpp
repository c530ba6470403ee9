/*
 * Times a frame's worth of event dispatching, to show how the cost depends on how many names the
 * listeners are spread over.
 */
#include "game/core/EventDispatcher.h"
#include "tests/bench/Bench.h"

using namespace larkmoor;

namespace {

struct Listener : Component {
  int heard = 0;
  void Hear(int by) { heard += by; }
};

// A frame with 10,000 events, and 1,000 listeners spread over so many names.
double Dispatch(int names) {
  World world;
  world.clock.Simulate(0);
  auto nameOf = [&](int i) { return "AN_EVENT_WITH_A_USUAL_NAME_" + std::to_string(i % names); };
  auto listener = SceneObject::Create("listener")->Add<Listener>();
  std::vector<std::string> sent;
  // All registrations share one listener; 100 names get 10 registrations each, 1,000 names get one
  // each.
  for (int i = 0; i < 1000; ++i)
    EventDispatcher::Instance().AddEventListener(Event<int>{nameOf(i)}, listener.Get(), &Listener::Hear);
  // Put together beforehand, so that joining the strings is not part of the measured time.
  for (int i = 0; i < 10000; ++i) sent.push_back(nameOf(i));
  return bench::Median(30, [&] {
    for (const auto& name : sent) EventDispatcher::DispatchEvent(Event<int>{name}, 1);
    world.RunFrame();
  });
}

}  // namespace

BENCH(events_10000_of_one_name, ms) { return Dispatch(1); }
BENCH(events_10000_of_100_names, ms) { return Dispatch(100); }
BENCH(events_10000_of_1000_names, ms) { return Dispatch(1000); }
