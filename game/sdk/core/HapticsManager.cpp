#include "game/sdk/core/HapticsManager.h"

#include <iterator>

namespace larkmoor {
namespace {

constexpr int Short = 20, Middle = 40, Long = 80;  // milliseconds
constexpr int Soft = 40, Firm = 120, Strong = 255;

const std::vector<engine::GamePad::Pulse> Patterns[] = {
    {{Short, Soft}},                                                                                      // Selection
    {{Short, Soft}, {Short, 0}, {Long, Strong}},                                                          // Success
    {{Long, Strong}, {Short, 0}, {Middle, Firm}},                                                         // Warning
    {{Middle, Firm}, {Short, 0}, {Middle, Firm}, {Short, 0}, {Long, Strong}, {Short, 0}, {Short, Soft}},  // Failure
    {{Short, Soft}},                                                                                      // Light
    {{Middle, Firm}},                                                                                     // Medium
    {{Long, Strong}}};                                                                                    // Heavy

}  // namespace

void HapticsManager::Haptics(HapticTypes type) {
  if (Active && type != HapticTypes::None) engine::GamePad::Vibrate(Patterns[int(type)]);
}

}  // namespace larkmoor
