/*
 * Plays rumble patterns on one SDL game controller, which is looked for again at each use. Vibrate
 * turns its pulses into delayed calls, and each of them compares its pattern number with the
 * shared one, so a newer pattern drops what is left of an older one.
 */
#include "engine/platform/GamePad.h"

#include <SDL.h>

#include <utility>

#include "engine/animation/Tween.h"

namespace engine {
namespace {

SDL_GameController* pad = nullptr;

// It may be plugged in and out at any time.
SDL_GameController* Connected() {
  if (!SDL_WasInit(SDL_INIT_GAMECONTROLLER)) return nullptr;
  if (pad && SDL_GameControllerGetAttached(pad)) return pad;
  if (pad) SDL_GameControllerClose(std::exchange(pad, nullptr));
  for (int i = 0; i < SDL_NumJoysticks() && !pad; ++i) {
    pad = SDL_GameControllerOpen(i);
    if (pad && !SDL_GameControllerHasRumble(pad)) SDL_GameControllerClose(std::exchange(pad, nullptr));
  }
  return pad;
}

int playing = 0;  // the number of the last pattern

}  // namespace

bool GamePad::CanVibrate() { return Connected(); }

void GamePad::Vibrate(std::vector<Pulse> pulses) {
  const int number = ++playing;
  float start = 0;
  for (const Pulse& pulse : pulses) {
    if (pulse.strength > 0) {
      Delayed(start, [pulse, number] {
        // Spreads 255 over all 16 bits: 255 * 0x101 is 65535.
        const auto force = Uint16(pulse.strength * 0x101);
        if (number == playing && Connected())
          SDL_GameControllerRumble(Connected(), force, force, Uint32(pulse.milliseconds));
      }).RealTime();
    }
    // Pauses move the start on, too.
    start += float(pulse.milliseconds) / 1000;
  }
}

}  // namespace engine
