/*
 * Runs one signal three times while its listeners change the list or end the signal, and counts
 * who was heard.
 */
#include "engine/core/Callback.h"

#include <doctest/doctest.h>

using namespace engine;

namespace {

struct Listener : Referable {
  int calls = 0;
  void Hear(int by) { calls += by; }
};

}  // namespace

TEST_CASE("listeners may remove themselves, remove their neighbour, add others, fail, or end the signal itself") {
  auto log = Log::SetSink([](LogLevel, std::string_view) {});
  auto signal = std::make_unique<Signal<int>>();
  Listener first, second;
  auto dying = std::make_unique<Listener>();
  signal->Add(&first, [&](int) { signal->Remove({&second, &Listener::Hear}); });
  signal->Add(&first, &Listener::Hear);
  signal->Add(&first, &Listener::Hear);
  signal->Add(&second, &Listener::Hear);
  signal->Add(dying.get(), &Listener::Hear);
  signal->Add([&](int) { throw std::runtime_error("no"); });
  signal->Add([&](int) { signal->Add(&first, &Listener::Hear); });
  dying.reset();
  (*signal)(1);
  CHECK(first.calls == 2);
  CHECK(second.calls == 0);
  // The remover, two entries of first, the thrower, the adder and the one it has just added;
  // second and dying are gone.
  CHECK(signal->Count() == 6);
  CHECK(signal->Remove({&first, &Listener::Hear}));
  (*signal)(1);
  // Remove took one of three equal entries, so two are left and 2 + 2 makes 4.
  CHECK(first.calls == 4);
  signal->Add([&](int) { signal.reset(); });
  signal->Add([&](int by) { second.Hear(by); });
  (*signal)(1);
  // The listener after the one that destroyed the signal is still called.
  CHECK(second.calls == 1);
  Log::SetSink(log);
}
