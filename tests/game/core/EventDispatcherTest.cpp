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

struct Hud : Component {
  std::vector<std::string> heard;
  void Note(std::string what) { heard.push_back(std::move(what)); }

  void OnAny() { Note("any"); }
  void OnEvent(const BaseEvent& event) { Note(event.type); }
  void OnGold(int amount) { Note("gold " + std::to_string(amount)); }
  void OnWords(const std::string& words, bool loud) { Note(words + (loud ? "!" : "")); }
  void OnGuest(const Ref<Guest>& guest) { Note((guest ? "here " : "gone ") + std::to_string(guest.Remains()->number)); }
  void Fail() { throw std::runtime_error("failed"); }
  std::vector<std::string> Heard() { return std::exchange(heard, {}); }
};

using Heard = std::vector<std::string>;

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
  CHECK_FALSE(CommonEvent<int>::DispatchEvent("GOLD", 1));
  bus.AddEventListener("GOLD", hud.Get(), &Hud::OnGold);
  bus.AddEventListener("GOLD", hud.Get(), &Hud::OnAny);
  bus.AddEventListener("GOLD", hud.Get(), &Hud::OnEvent);
  bus.AddEventListener("GOLD", hud.Get(), [this](int amount) { hud->Note("lambda " + std::to_string(amount)); });
  CHECK(CommonEvent<int>::DispatchEvent("GOLD", 20));
  CHECK(hud->heard.empty());
  world.RunFrame();
  CHECK(hud->Heard() == Heard{"gold 20", "any", "GOLD", "lambda 20"});
  world.RunFrame();
  CHECK(hud->heard.empty());

  bus.AddEventListener("WORDS", hud.Get(), &Hud::OnWords);
  bus.DispatchEventImmediately(CommonEvent<std::string, bool>("WORDS", "hello", true));
  CHECK(hud->Heard() == Heard{"hello!"});
  CHECK(log.lines.empty());
}

TEST_CASE_FIXTURE(Bus, "a listener is removed as often as it was added, and ends with its owner") {
  for (int i = 0; i < 2; ++i) bus.AddEventListener("GOLD", hud.Get(), &Hud::OnGold);
  bus.RemoveEventListener("GOLD", hud.Get(), &Hud::OnAny);
  bus.RemoveEventListener("GOLD", hud.Get(), &Hud::OnGold);
  bus.DispatchEventImmediately(CommonEvent<int>("GOLD", 1));
  CHECK(hud->Heard() == Heard{"gold 1"});
  CommonEvent<int>::DispatchEvent("GOLD", 2);
  Kept<Hud> remains = hud;
  hud->Object().Destroy();
  world.RunFrame();
  CHECK(remains.Remains()->heard.empty());
}

TEST_CASE_FIXTURE(Bus, "what listeners send arrives in the same frame, after all that was sent before") {
  bus.AddEventListener("ASK", hud.Get(), [] { CommonEvent<>::DispatchEvent("ANSWER"); });
  for (const char* type : {"ASK", "ANSWER", "GOLD"}) bus.AddEventListener(type, hud.Get(), &Hud::OnEvent);
  for (const char* type : {"ASK", "ASK", "GOLD"}) CommonEvent<>::DispatchEvent(type);
  world.RunFrame();
  CHECK(hud->Heard() == Heard{"ASK", "ASK", "GOLD", "ANSWER", "ANSWER"});

  bus.AddEventListener("ANSWER", hud.Get(), [] { CommonEvent<>::DispatchEvent("ASK"); });
  CommonEvent<>::DispatchEvent("ASK");
  world.RunFrame();
  CHECK(log.lines.size() == 1);
}

TEST_CASE_FIXTURE(Bus,
                  "a listener that fails or expects other values is logged by the event's name and harms no other") {
  bus.AddEventListener("GOLD", hud.Get(), &Hud::Fail);
  bus.AddEventListener("GOLD", hud.Get(), &Hud::OnWords);
  bus.AddEventListener("GOLD", hud.Get(), &Hud::OnGold);
  CommonEvent<int>::DispatchEvent("GOLD", 1);
  world.RunFrame();
  CHECK(hud->Heard() == Heard{"gold 1"});
  REQUIRE(log.lines.size() == 2);
  CHECK(log.lines[0] == "listener of GOLD: failed");
  CHECK(log.lines[1].starts_with("listener of GOLD: "));
}

TEST_CASE_FIXTURE(Bus, "an event still tells who it was about") {
  bus.AddEventListener("GUEST", hud.Get(), &Hud::OnGuest);
  auto guest = SceneObject::Create("guest")->Add<Guest>();
  guest->number = 7;
  CommonEvent<Ref<Guest>>::DispatchEvent("GUEST", guest);
  world.RunFrame();
  CommonEvent<Ref<Guest>>::DispatchEvent("GUEST", guest);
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
  bus.AddEventListener("WORK", [&](int thread, int number) {
    disorder += !OnMainThread() || number != last[size_t(thread)] + 1;
    last[size_t(thread)] = number;
    ++heard;
  });
  std::atomic<int> running = Threads;
  std::vector<std::jthread> threads;
  for (int thread = 0; thread < Threads; ++thread) {
    threads.emplace_back([thread, &running] {
      for (int i = 0; i < Each; ++i) CommonEvent<int, int>::DispatchEvent("WORK", thread, i);
      --running;
    });
  }
  while (running > 0) world.RunFrame();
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
  bus.AddEventListener("GOLD", hud.Get(), &Hud::OnAny);
  bus.AddEventListener("GOLD", hud.Get(), &Hud::OnAny);
  std::jthread([] { CommonEvent<>::DispatchEvent("GOLD"); }).join();
  CommonEvent<>::DispatchEvent("UNHEARD");
  CHECK(told.empty());
  world.RunFrame();
  CHECK(told == Heard{"event GOLD"});
}
