/*
 * Opens a tip in the layer above the part it explains, fills it, and lets it go at the next touch
 * or when the explained window is gone. ShowTip and ShowTipTop differ only in the template; both
 * hand over to ShowTipMsg, which sets the text, places the bubble and remembers the window.
 */
#include "game/ui/TipBoxController.h"

#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

constexpr char Path[] = "VexloUI/TipBox/TipBox", PathTop[] = "VexloUI/TipBox/TipBoxTop";

void Sample(TipBoxController& tip) { tip.ShowTipMsg("UI_info_text22"); }

// Beside the stack: a tip covers nothing that would have to come back.
Ref<TipBoxController> Open(const char* path, const Ref<SceneObject>& part) {
  return UIManager::Instance().OpenWindow<TipBoxController>(path, UIWindowType::SystemPopupTip, {}, LayerAbove(part));
}

}  // namespace

// One class serves both templates, so each path is registered.
REGISTER_WINDOW(TipBoxController, Path, Sample);
REGISTER_WINDOW(TipBoxController, PathTop, Sample);

void TipBoxController::ShowTip(std::string message, const Ref<SceneObject>& part, float offsetX, float offsetY) {
  // Without a window there is nothing to fill, and the message is dropped.
  if (const auto tip = Open(Path, part)) tip->ShowTipMsg(std::move(message), part, offsetX, offsetY);
}

void TipBoxController::ShowTipTop(std::string message, const Ref<SceneObject>& part, float offsetX, float offsetY) {
  if (const auto tip = Open(PathTop, part)) tip->ShowTipMsg(std::move(message), part, offsetX, offsetY);
}

void TipBoxController::ShowTipMsg(std::string message, const Ref<SceneObject>& part, float offsetX, float offsetY) {
  text_->SetTerm(std::move(message));
  PlaceTip(place_, &text_->Object(), text_->Object().Find("Tail"), part, {offsetX, offsetY});
  explained_ = ExplainedWindow(part);
}

void TipBoxController::OnUpdate() {
  if (explained_.IsGone() || GameInput().PointerDown()) Leave();
}

}  // namespace larkmoor
