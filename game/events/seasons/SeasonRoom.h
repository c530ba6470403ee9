#pragma once

namespace larkmoor {

struct MethodInjector;

// What is seen in a season's room, and what is done differently there.
namespace SeasonRoom {

inline constexpr char Path[] = "BattlePass/SeasonMainUI";  // its HUD
inline constexpr char Exchange[] = "BattlePass/Exchange", NotEnough[] = "BattlePass/NotEnough";
inline constexpr char Invitation[] = "BattlePass/BattlePassLoginUI";
inline constexpr char End[] = "BattlePass/BattlePassEnd";  // of the last pass
inline constexpr char Warning[] = "BattlePass/BattlePassWarning";

void Adjust(MethodInjector& steps);

}  // namespace SeasonRoom
}  // namespace larkmoor
