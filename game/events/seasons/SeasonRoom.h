#pragma once
#include "engine/core/SceneObject.h"

namespace larkmoor {

class RoomItem;
struct MethodInjector;

// What is seen in a season's room, and what is done differently there.
namespace SeasonRoom {

inline constexpr char Path[] = "BattlePass/SeasonMainUI";  // its HUD
inline constexpr char Exchange[] = "BattlePass/Exchange", NotEnough[] = "BattlePass/NotEnough";
inline constexpr char Invitation[] = "BattlePass/BattlePassLoginUI";  // opened with a Notice
inline constexpr char End[] = "BattlePass/BattlePassEnd";             // of the last pass
inline constexpr char Warning[] = "BattlePass/BattlePassWarning";

enum class Notice { Begins, Ending, LuckyDays, Ended };  // "Ending" comes from the debug menu alone

void Adjust(MethodInjector& steps);
bool RaisesPass(const RoomItem& piece);                              // more than what its place has had
void Play();                                                         // the next level, from there
void OnTapProgress(const engine::Ref<engine::SceneObject>& widget);  // which a level's window shows

}  // namespace SeasonRoom
}  // namespace larkmoor
