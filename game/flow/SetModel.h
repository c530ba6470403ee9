#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// The player's three switches. They act at once and are kept in the save.
class SetModel : public Manager<SetModel> {
 public:
  void Init();  // lets what was saved act

  bool MusicClose() const;  // true: off
  void SetMusicClose(bool off);
  bool SoundClose() const;
  void SetSoundClose(bool off);
  bool ShakeEnable() const;
  void SetShakeEnable(bool on);
};

}  // namespace larkmoor
