#pragma once
#include "game/flow/DownloadUtils.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// Shows how a map or a room arrives, and offers another try if it doesn't. Closing it ends the download.
class CkRestaurantDownloadController : public UIWindow, DownloadingListener {
 public:
  static void ShowLackRes(int mapId);                     // asks first
  static void FetchRoom(int roomId, Callback<> arrived);  // goes on by itself; not if the player gives up

  void PrivateAwake() override;
  void OnCloseWindow(bool destroy) override;

 private:
  static void Open(DownloadUtils::Needs needs, Callback<> arrived);
  void StartDownload();
  void OnDownloading(float rate) override;
  void OnDownloadFinished() override;
  void OnDownloadResFailed() override;

  TransformBind<SceneObject> downloading_{this, "Root/Downloading"};
  TransformBind<SceneObject> complete_{this, "Root/DownloadComplete"};
  DownloadUtils::Needs needs_;
  Callback<> arrived_;
  RoutineHandle download_;
  bool isDownloading_ = false;
};

}  // namespace larkmoor
