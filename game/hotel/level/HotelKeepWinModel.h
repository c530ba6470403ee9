#pragma once
#include <vector>

#include "game/core/Manager.h"

namespace larkmoor {

struct KeepWinConfig;
struct StorageKeepWin;

// Groups of the current map's levels that are meant to be won in a row. While such a streak runs, they bring golden
// orders; a lost level or the clock ends it for good.
namespace HotelKeepWinModel {

inline bool Enabled = false;  // only the debug menu switches it on

void SetKeepWin(int levelId);  // the player has come to this level: begins, takes up or ends its group's streak
void EndKeepWin();
bool IsRunning();                 // one whose time is up ends here
int64_t SecondsLeft();            // 0 without a streak
int GoldOrderCount(int levelId);  // 0 without a streak

bool IsKeepWinLevel(int levelId);
bool IsKeepWinBeginLevel(int levelId);
bool IsKeepWinEndLevel(int levelId);
const KeepWinConfig* GetKeepWinConfigByLevelId(int levelId);
std::vector<const KeepWinConfig*> GetKeepWinConfigListByGroup(int groupId);
StorageKeepWin& GetStorageKeepWin(int mapId, int groupId);  // a new one if there is none

}  // namespace HotelKeepWinModel

}  // namespace larkmoor
