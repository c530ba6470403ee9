#pragma once
#include "game/core/TransformBind.h"
#include "game/flow/DownloadUtils.h"

// What hangs around a hotel on the world map.
namespace larkmoor {

struct HotelWorldMapConfig;

// Its name, with the stars of its reputation, while it is the selected one.
class RestaurantNameController : public Component {
 public:
  void SetData(const HotelWorldMapConfig& map);
  void Show(bool shown);
};

// Fetches what the device lacks of a map, and shows how far that is.
class RestaurantDownloadButtonController : public Component, public DownloadingListener {
 public:
  void SetData(int mapId, Callback<> onFinished);
  void DownloadBtnClicked();

  void Prepare2Download(bool) override { OnDownloading(0); }
  void OnDownloading(float rate) override;
  void OnDownloadFinished() override;
  void OnDownloadVersionFileFailed() override { OnDownloadResFailed(); }
  void OnDownloadResFailed() override;

 private:
  void ShowRunning(bool running);

  int mapId_ = 0;
  Callback<> onFinished_;
  RoutineHandle download_;
};

// Its timed reward: how long that will take, or the button that collects it.
class RestaurantTimingRewardGeneratorController : public Component {
 public:
  void SetData(int mapId);
  void ConfirmButtonClicked();

 private:
  void Refresh();

  TransformBind<SceneObject> time_{this, "Time"}, confirm_{this, "ConfirmButton"};
  int mapId_ = 0;
};

}  // namespace larkmoor
