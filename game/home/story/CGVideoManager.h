#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// The opening film: moving pictures with subtitles, shown once to each player.
class CGVideoManager : public Manager<CGVideoManager> {
 public:
  // `endCallBack` is called once: when the film has ended or was skipped, or at once if there is none to show.
  void TryStartCG(Callback<> startCallBack, Callback<> endCallBack);
  void StopVideo();
  bool IsVideoPlaying() const;
};

}  // namespace larkmoor
