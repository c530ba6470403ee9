#include "game/sdk/core/EventManager.h"

#include <doctest/doctest.h>

#include "game/sdk/core/BackKey.h"
#include "game/sdk/core/SDKEvents.h"

using namespace larkmoor;

namespace {

struct Listener : Component {
  std::string heard;
  void OnResolved(const ProfileResolvedEvent& event) { heard += event.server ? "server " : "local "; }
  void OnBack() { heard += "back "; }
  void OnUpdate() override { heard += GameInput().WentDown(Key::Escape) ? "key " : ""; }
};

}  // namespace

TEST_CASE("a listener hears each event once, also from other threads, until it leaves") {
  World world;
  auto listener = SceneObject::Create("listener")->Add<Listener>();
  EventManager::Subscribe(listener.Get(), &Listener::OnResolved);
  EventManager::Subscribe(listener.Get(), &Listener::OnResolved);
  EventManager::Trigger(ProfileResolvedEvent{});
  std::thread([] { EventManager::TriggerInMainThread(ProfileResolvedEvent{true}); }).join();
  CHECK(listener->heard == "local ");
  world.RunFrame();
  CHECK(listener->heard == "local server ");
  EventManager::Unsubscribe(listener.Get(), &Listener::OnResolved);
  EventManager::Trigger(ProfileResolvedEvent{});
  CHECK(listener->heard == "local server ");
}

TEST_CASE("the back key belongs to its listeners while there are any") {
  World world;
  auto listener = SceneObject::Create("listener")->Add<Listener>();
  world.RunFrame();
  const Callback<> back(listener.Get(), &Listener::OnBack);
  BackKey::Instance().AddBackButtonCallback(back);
  world.input.PressKey(Key::Escape);
  world.RunFrame();
  CHECK(listener->heard == "back ");
  BackKey::Instance().RemoveBackButtonCallback(back);
  world.input.PressKey(Key::Escape);
  world.RunFrame();
  CHECK(listener->heard == "back key ");
}
