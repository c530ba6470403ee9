#pragma once
#include "game/flow/DownloadUtils.h"
#include "game/flow/SceneFsm.h"

namespace larkmoor {

// The part of a loading screen that asks whether this game may still play, and fetches what the next scene needs. After
// a failure the player chooses: another try, or what is on the device. A game that must be updated gets no further.
class ContentUpdate : public Component, DownloadingListener {
 public:
  Routine Run(SceneType next, Callback<float /*0 to 1*/> onProgress);

 private:
  Routine CheckAppVersion();
  void OnDownloading(float rate) override;
  void OnDownloadFinished() override { arrived_ = true; }
  void OnDownloadResFailed() override {}

  Callback<float> onProgress_;
  bool arrived_ = false;
  std::optional<bool> mayPlay_, retry_;
};

}  // namespace larkmoor
