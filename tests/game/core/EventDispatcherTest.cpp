/*
 * Checks how events travel from the sending thread to listeners on the main thread. DispatchEvent
 * puts an event in a queue that RunFrame delivers, while DispatchEventImmediately calls the
 * listeners on the spot. The Bus fixture gives each test a world, the dispatcher, a Hud that
 * writes down what it hears and a captured log. Heard hands out the notes and empties them for the
 * next step.
 */
#include "game/core/EventDispatcher.h"

#include <doctest/doctest.h>

#include <thread>

#include "engine/app/Trace.h"
#include "engine/core/MainThread.h"

using namespace larkmoor;

namespace {

struct Guest : Component {
  int number = 0;
};

constexpr Event<int> Gold{"GOLD"};
constexpr Event<std::string, bool> Words{"WORDS"};
constexpr Event<Ref<Guest>> Arrival{"ARRIVAL"};
constexpr Event<int, int> Work{"WORK"};
constexpr Event<> Ask{"ASK"}, Answer{"ANSWER"}, Ring{"RING"};

// Turns the question whether a call compiles into a value, so the asserts below can prove that
// wrong arguments are refused: an Event<int> takes no float, and a listener for it may not take a
// bool.
template <class E, class... V>
concept Sends = requires(E event, V... values) { EventDispatcher::DispatchEvent(event, values...); };
template <class E, class F>
concept Listens = requires(EventDispatcher bus, E event, F* function) { bus.AddEventListener(event, function); };
static_assert(Sends<Event<int>, int> && Listens<Event<int>, void(int)>);
static_assert(!Sends<Event<int>> && !Sends<Event<int>, int, int> && !Sends<Event<int>, float>);
static_assert(!Sends<GameEvent<>> && !Listens<Event<int>, void(bool)>);

struct Hud : Component {
  std::vector<std::string> heard;
  void Note(std::string what) { heard.push_back(std::move(what)); }

  void OnAny() { Note("any"); }
  void OnGold(int amount) { Note("gold " + std::to_string(amount)); }
  void OnWords(const std::string& words, bool loud) { Note(words + (loud ? "!" : "")); }
  // Remains still reaches the component after its object is destroyed, when guest itself already
  // tests false.
  void OnGuest(const Ref<Guest>& guest) { Note((guest ? "here " : "gone ") + std::to_string(guest.Remains()->number)); }
  void Fail() { throw std::runtime_error("failed"); }
  std::vector<std::string> Heard() { return std::exchange(heard, {}); }
};

using Heard = std::vector<std::string>;

// lines is declared before the sink is set, as the sink writes to it; the destructor puts the old
// sink back before lines goes.
struct Logged {
  std::vector<std::string> lines;
  Log::Sink before = Log::SetSink([this](LogLevel, std::string_view line) { lines.emplace_back(line); });
  ~Logged() { Log::SetSink(before); }
};

struct Bus {
  World world;
  EventDispatcher& bus = EventDispatcher::Instance();
  Ref<Hud> hud = SceneObject::Create("hud")->Add<Hud>();
  Logged log;
};

}  // namespace

TEST_CASE_FIXTURE(Bus, "listeners take what they want of an event, at the next frame, in their order") {
  CHECK_FALSE(EventDispatcher::DispatchEvent(Gold, 1));
  bus.AddEventListener(Gold, hud.Get(), &Hud::OnGold);
  bus.AddEventListener(Gold, hud.Get(), &Hud::OnAny);
  bus.AddEventListener(Gold, hud.Get(), [this](int amount) { hud->Note("lambda " + std::to_string(amount)); });
  CHECK(EventDispatcher::DispatchEvent(Gold, 20));
  CHECK(hud->heard.empty());
  world.RunFrame();
  CHECK(hud->Heard() == Heard{"gold 20", "any", "lambda 20"});
  world.RunFrame();
  CHECK(hud->heard.empty());

  bus.AddEventListener(Words, hud.Get(), &Hud::OnWords);
  bus.DispatchEventImmediately(Words, "hello", true);
  CHECK(hud->Heard() == Heard{"hello!"});
  CHECK(log.lines.empty());
}

TEST_CASE_FIXTURE(Bus, "a listener is removed as often as it was added, and ends with its owner") {
  for (int i = 0; i < 2; ++i) bus.AddEventListener(Gold, hud.Get(), &Hud::OnGold);
  // OnAny was never added, so this must change nothing; the next line takes off just one of the
  // two OnGold.
  bus.RemoveEventListener(Gold, hud.Get(), &Hud::OnAny);
  bus.RemoveEventListener(Gold, hud.Get(), &Hud::OnGold);
  bus.DispatchEventImmediately(Gold, 1);
  CHECK(hud->Heard() == Heard{"gold 1"});
  // Queued while the hud lives but due after its destruction, so it must not be heard.
  EventDispatcher::DispatchEvent(Gold, 2);
  Kept<Hud> remains = hud;
  hud->Object().Destroy();
  world.RunFrame();
  CHECK(remains.Remains()->heard.empty());
}

TEST_CASE_FIXTURE(Bus, "what listeners send arrives in the same frame, after all that was sent before") {
  bus.AddEventListener(Ask, hud.Get(), [] { EventDispatcher::DispatchEvent(Answer); });
  for (auto event : {Ask, Answer, Ring}) bus.AddEventListener(event, [=, this] { hud->Note(std::string(event.name)); });
  for (auto event : {Ask, Ask, Ring}) EventDispatcher::DispatchEvent(event);
  world.RunFrame();
  CHECK(hud->Heard() == Heard{"ASK", "ASK", "RING", "ANSWER", "ANSWER"});

  // Ask and Answer now set each other off without end. RunFrame must still come back, with one
  // line logged.
  bus.AddEventListener(Answer, hud.Get(), [] { EventDispatcher::DispatchEvent(Ask); });
  EventDispatcher::DispatchEvent(Ask);
  world.RunFrame();
  CHECK(log.lines.size() == 1);
}

TEST_CASE_FIXTURE(Bus, "a listener that fails is logged by the event's name and harms no other") {
  bus.AddEventListener(Gold, hud.Get(), &Hud::Fail);
  bus.AddEventListener(Gold, hud.Get(), &Hud::OnGold);
  EventDispatcher::DispatchEvent(Gold, 1);
  world.RunFrame();
  CHECK(hud->Heard() == Heard{"gold 1"});
  CHECK(log.lines == Heard{"listener of GOLD: failed"});
}

TEST_CASE_FIXTURE(Bus, "an event still tells who it was about") {
  bus.AddEventListener(Arrival, hud.Get(), &Hud::OnGuest);
  auto guest = SceneObject::Create("guest")->Add<Guest>();
  guest->number = 7;
  EventDispatcher::DispatchEvent(Arrival, guest);
  world.RunFrame();
  // The queued event holds its own reference, so it can still tell number 7 after the guest is
  // destroyed and the local reference cleared.
  EventDispatcher::DispatchEvent(Arrival, guest);
  guest->Object().DestroyNow();
  guest = nullptr;
  world.RunFrame();
  CHECK(hud->Heard() == Heard{"here 7", "gone 7"});
}

TEST_CASE_FIXTURE(Bus,
                  "eight threads at once lose no event, and each arrives on the main thread in its thread's order") {
  constexpr int Threads = 8, Each = 5000;
  std::vector<int> last(Threads, -1);
  int heard = 0, disorder = 0;
  // Plain counters will do, as the listener is meant to run on the main thread alone. last starts
  // at -1, so each thread's first number must be 0.
  bus.AddEventListener(Work, [&](int thread, int number) {
    disorder += !OnMainThread() || number != last[size_t(thread)] + 1;
    last[size_t(thread)] = number;
    ++heard;
  });
  std::atomic<int> running = Threads;
  std::vector<std::jthread> threads;
  for (int thread = 0; thread < Threads; ++thread) {
    threads.emplace_back([thread, &running] {
      for (int i = 0; i < Each; ++i) EventDispatcher::DispatchEvent(Work, thread, i);
      --running;
    });
  }
  while (running > 0) world.RunFrame();
  // running falls only after a thread's last send, but that send may come after the loop's last
  // frame took the queue; one more frame gets the rest.
  world.RunFrame();
  CHECK(heard == Threads * Each);
  CHECK(disorder == 0);
}

TEST_CASE_FIXTURE(Bus, "the trace tells each event once, when it is heard") {
  Heard told;
  Ref<Hud> teller = hud;
  Trace::Told().Add(teller.Get(), [&](std::string_view kind, std::string_view what) {
    told.push_back(std::string(kind) + " " + std::string(what));
  });
  bus.AddEventListener(Gold, hud.Get(), &Hud::OnAny);
  // Two listeners, yet one line is expected; Ring has no listener and is not told at all.
  bus.AddEventListener(Gold, hud.Get(), &Hud::OnAny);
  std::jthread([] { EventDispatcher::DispatchEvent(Gold, 1); }).join();
  EventDispatcher::DispatchEvent(Ring);
  CHECK(told.empty());
  world.RunFrame();
  CHECK(told == Heard{"event GOLD"});
}
