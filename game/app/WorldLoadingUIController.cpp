#include "engine/animation/Tween.h"
#include "engine/ui/Slider.h"
#include "game/app/SceneStates.h"
#include "game/core/LocalizationManager.h"
#include "game/core/LocalizeTextLabel.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// Covers the world map while that is made ready for another world. Its arguments: the world, the map to show there, a
// Callback<bool> that hears whether the player has come there, and whether to celebrate the arrival.
class WorldLoadingUIController : public UIWindow {
 public:
  void PrivateAwake() override { slider_->onChange.Add(this, &WorldLoadingUIController::ShowProgress); }
  void OnInitWindowProperty(UIWindowProperty& property) override { property.layer = UIWindowLayer::PopupTip; }
  void OnOpenWindow(const OpenArgs& args) override {
    slider_->SetValue(0);
    ShowProgress(0);
    if (args.Count() > 0) Start(EnterWorld(args));
  }

 private:
  Routine EnterWorld(OpenArgs args) {
    co_await NextFrame{};  // the map may take a moment, and this should be seen by then
    const bool there = SceneFsmChapter::OpenWorldMap(
        args.Get<int>(0), args.Get<int>(1, ClientMgr::Instance().CurMapId()), args.IsTrue(3));
    if (there) co_await SlideTo(slider_.Get(), 1, 0.5f).Ease(Ease::Linear);
    const auto onFinish = args.Get<Callback<bool>>(2);
    CloseWindowWithinUIMgr();
    onFinish(there);
  }
  void ShowProgress(float part) { text_->SetText(Localized("UI_loading_progress_text", part * 100)); }

  TransformBind<Slider> slider_{this, "Slider"};
  TransformBind<LocalizeTextLabel> text_{this, "Slider/progressinfo"};
};
REGISTER_WINDOW(WorldLoadingUIController, "VexloMaps/WorldCommon/Plane_Loading");

}  // namespace larkmoor
