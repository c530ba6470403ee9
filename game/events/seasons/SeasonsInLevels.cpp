// In a season, guests carry its currency, which a level pays when it is won.
#include "game/events/seasons/Season.h"
#include "game/events/seasons/SeasonRoom.h"
#include "game/hotel/level/LevelEvent.h"

namespace larkmoor {

REGISTER(
    LevelEvent, .order = 20,
    .onStart =
        [](LevelState& level) {
          for (const Season* season : Season::All()) season->BeginLevel(level);
        },
    .onEnd =
        [](const LevelState& level, bool won) {
          for (const Season* season : Season::All()) season->EndLevel(level, won);
        },
    .onQuit =
        [] {
          for (Season* season : Season::All()) season->TryDownloadRoomRes();
        },
    .warning =
        [](const LevelState& level, int levelId) {
          for (const Season* season : Season::All()) {
            if (const int lost = season->AtStake(level, levelId)) return LevelWarning{SeasonRoom::Warning, lost};
          }
          return LevelWarning();
        });

}  // namespace larkmoor
