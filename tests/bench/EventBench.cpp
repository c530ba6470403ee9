#include <benchmark/benchmark.h>

#include "game/core/EventDispatcher.h"

using namespace larkmoor;

namespace {

struct Listener : Component {
  int heard = 0;
  void Hear(int by) { heard += by; }
};

// A frame with 10,000 events, and 1,000 listeners spread over so many names.
void Events10000(benchmark::State& state) {
  World world;
  world.clock.Simulate(0);
  const int names = int(state.range(0));
  auto nameOf = [&](int i) { return "AN_EVENT_WITH_A_USUAL_NAME_" + std::to_string(i % names); };
  auto listener = SceneObject::Create("listener")->Add<Listener>();
  std::vector<std::string> sent;
  for (int i = 0; i < 1000; ++i)
    EventDispatcher::Instance().AddEventListener(nameOf(i), listener.Get(), &Listener::Hear);
  for (int i = 0; i < 10000; ++i) sent.push_back(nameOf(i));
  for (auto _ : state) {
    for (const auto& name : sent) CommonEvent<int>::DispatchEvent(name, 1);
    world.RunFrame();
  }
  benchmark::DoNotOptimize(listener->heard);
}

}  // namespace

BENCHMARK(Events10000)->Arg(1)->Arg(100)->Arg(1000)->Unit(benchmark::kMillisecond);
