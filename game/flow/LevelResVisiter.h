#pragma once

// Not open yet: what has still to be downloaded. Everything comes with the game.
namespace larkmoor::LevelResVisiter {

inline bool TryShowHomeLackRes(int /*roomId*/) { return false; }
inline bool IsMapResReady(int /*mapId*/, bool /*checkHash*/ = false) { return true; }
inline void TipDownLoadError() {}

}  // namespace larkmoor::LevelResVisiter
