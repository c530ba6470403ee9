/*
 * Gives the musician his own walking speed and shows the part "EffectRoot" just while the last
 * animation set is "work".
 */
#include "game/hotel/actors/Musician.h"

namespace larkmoor {

void Musician::Init() {
  constexpr float Stroll = 150;
  InitSpeed(Stroll);
  Employee::Init();
}

void Musician::ChangeAnimation(const std::string& name, bool loop, Callback<> callback, float duration,
                               float timeScale) {
  Employee::ChangeAnimation(name, loop, std::move(callback), duration, timeScale);
  if (const auto notes = Find("EffectRoot")) notes->SetActive(name == "work");
}

}  // namespace larkmoor
