#include "engine/animation/Tween.h"
#include "engine/ui/Slider.h"
#include "game/app/SceneStates.h"
#include "game/core/LocalizationManager.h"
#include "game/core/LocalizeTextLabel.h"
#include "game/flow/DownloadUtils.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// Covers the world map while that is fetched and made ready for another world. Its arguments: the world, the map to
// show there, a Callback<bool> that hears whether the player has come there, and whether to celebrate the arrival.
class WorldLoadingUIController : public UIWindow, DownloadingListener {
 public:
  void PrivateAwake() override { slider_->onChange.Add(this, &WorldLoadingUIController::ShowProgress); }
  void OnInitWindowProperty(UIWindowProperty& property) override { property.layer = UIWindowLayer::PopupTip; }
  void OnOpenWindow(const OpenArgs& args) override {
    slider_->SetValue(0);
    ShowProgress(0);
    args_ = args;
    if (args.Count() > 0) StartDownload();
  }

 private:
  static constexpr float Downloaded = 0.9f;  // of the bar

  void StartDownload() {
    const int worldId = args_.Get<int>(0);
    const auto needed = LevelResVisiter::GetWorldNeedDownloadRes(worldId);
    if (!needed || needed->empty()) return OnDownloadFinished();  // no try brings a world that has no row
    Start(DownloadUtils::Download(*this, [worldId] { return LevelResVisiter::GetWorldNeedDownloadRes(worldId); }));
  }
  void OnDownloading(float rate) override { slider_->SetValue(rate * Downloaded); }
  void OnDownloadFinished() override { Start(EnterWorld()); }
  void OnDownloadResFailed() override {
    LevelResVisiter::TipDownLoadError({this, &WorldLoadingUIController::StartDownload},
                                      {this, [this] { OnLoadingOver(false); }});
  }

  Routine EnterWorld() {
    co_await NextFrame{};  // the map may take a moment, and this should be seen by then
    const bool there = SceneFsmChapter::OpenWorldMap(
        args_.Get<int>(0), args_.Get<int>(1, ClientMgr::Instance().CurMapId()), args_.IsTrue(3));
    if (there) co_await SlideTo(slider_.Get(), 1, 0.5f).Ease(Ease::Linear);
    OnLoadingOver(there);
  }
  void OnLoadingOver(bool success) {
    const auto onFinish = args_.Get<Callback<bool>>(2);
    CloseWindowWithinUIMgr();
    onFinish(success);
  }
  void ShowProgress(float part) { text_->SetText(Localized("UI_loading_progress_text", part * 100)); }

  TransformBind<Slider> slider_{this, "Slider"};
  TransformBind<LocalizeTextLabel> text_{this, "Slider/progressinfo"};
  OpenArgs args_;
};
REGISTER_WINDOW(WorldLoadingUIController, "VexloMaps/WorldCommon/Plane_Loading",
                [](UIWindow& window) { window.GetItem<Slider>("Slider")->SetValue(0.6f); });

}  // namespace larkmoor
