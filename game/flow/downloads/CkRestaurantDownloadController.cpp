/*
 * Runs a download in a popup window and shows its progress. Both entry points pass Open a function
 * that yields the files needed, and the routine it starts reports back through the listener
 * methods. With a callback for the arrival the window closes by itself, otherwise it turns to its
 * completion page and waits for the button.
 */
#include "game/flow/downloads/CkRestaurantDownloadController.h"

#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/core/Format.h"
#include "game/sdk/downloads/DownloadManager.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

constexpr char Path[] = "Common/CkRestaurantDownload";

}  // namespace

REGISTER_WINDOW(CkRestaurantDownloadController, Path);

void CkRestaurantDownloadController::ShowLackRes(int mapId) {
  // The empty callback is what makes OnDownloadFinished stay on the completion page.
  const auto fetch = [mapId] { Open([mapId] { return LevelResVisiter::GetMapNeedDownloadRes(mapId); }, {}); };
  CommonUtils::OpenCommonConfirmWindow({.DescString = "UI_download_resources_tip", .OKCallback = fetch});
}

void CkRestaurantDownloadController::FetchRoom(int roomId, Callback<> arrived) {
  Open([roomId] { return LevelResVisiter::GetRoomNeedDownloadRes(roomId); }, std::move(arrived));
}

void CkRestaurantDownloadController::Open(DownloadUtils::Needs needs, Callback<> arrived) {
  const auto window = UIManager::Instance().OpenWindow<CkRestaurantDownloadController>(Path, UIWindowType::PopupTip);
  if (!window) return;
  window->needs_ = std::move(needs);
  window->arrived_ = std::move(arrived);
  window->StartDownload();
}

void CkRestaurantDownloadController::PrivateAwake() {
  isPlayDefaultOpenAudio = false;
  BindClick("Root/DownloadComplete/ButtonGroup/ConfirmButton", {this, &UIWindow::Leave});
}

void CkRestaurantDownloadController::OnCloseWindow(bool) {
  download_.Stop();
  // A finished download has already cleared the flag, so closing the window after that aborts
  // nothing.
  if (std::exchange(isDownloading_, false)) DownloadManager::Instance().AbortAllDownloadTask();
}

// Serves as the retry too: a former routine is stopped and the bar goes back to 0. The function in
// needs_ is kept, so that each try can ask it again.
void CkRestaurantDownloadController::StartDownload() {
  download_.Stop();
  isDownloading_ = true;
  OnDownloading(0);
  download_ = Start(DownloadUtils::Download(*this, needs_));
}

void CkRestaurantDownloadController::OnDownloading(float rate) {
  downloading_->Find<Slider>("Slider")->SetValue(rate);
  downloading_->Find<Text>("Slider/ProgressText")->SetText(Format("{0} %", int(rate * 100)));
}

void CkRestaurantDownloadController::OnDownloadFinished() {
  isDownloading_ = false;
  // A window on its way out must not change pages or be closed a second time.
  if (IsClosing()) return;
  OnDownloading(1);
  if (arrived_) return CloseWindowWithinUIMgrNew(true, true, arrived_);
  downloading_->SetActive(false);
  complete_->SetActive(true);
}

void CkRestaurantDownloadController::OnDownloadResFailed() {
  // The flag stays true after a failure, so leaving from the tip still aborts the downloads.
  if (IsClosing()) return;
  LevelResVisiter::TipDownLoadError({this, &CkRestaurantDownloadController::StartDownload}, {this, &UIWindow::Leave});
}

}  // namespace larkmoor
