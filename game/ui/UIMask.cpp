/*
 * Keeps one window in front of the others while it is asked for. The requests are kept in that
 * window itself, as a count and a flag, and it closes when neither holds it any longer.
 */
#include "game/ui/UIMask.h"

#include <algorithm>

#include "game/core/EventDispatcher.h"
#include "game/core/events/UIEvents.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

constexpr char Path[] = "VexloUI/UIMask/UIMask";

class UIMaskController : public UIWindow {
 public:
  int count = 0;
  bool forAll = false;

  void PrivateAwake() override { isPlayDefaultOpenAudio = false; }
  // The call that opens it names no layer, so this one decides instead of the default for
  // SystemPopupTip.
  void OnInitWindowProperty(UIWindowProperty& property) override { property.layer = UIWindowLayer::Waiting; }
  void AddEventListener() override {
    // Closes whatever the count is.
    EventDispatcher::Instance().AddEventListener(Events::OnResetUI, this, [this] { CloseWindowWithinUIMgr(); });
  }
};

// None if it isn't shown and needn't be.
Ref<UIMaskController> Mask(bool needed) {
  UIManager& manager = UIManager::Instance();
  const auto mask = manager.GetOpenedWindowByPath<UIMaskController>(Path);
  // Beside the stack, where no other window closes it.
  return mask || !needed ? mask : manager.OpenWindow<UIMaskController>(Path, UIWindowType::SystemPopupTip);
}

void CloseUnneeded(UIMaskController& mask) {
  if (mask.count == 0 && !mask.forAll) mask.CloseWindowWithinUIMgr();
}

}  // namespace

void UIMask::Enable(bool enable) {
  const auto mask = Mask(enable);
  if (!mask) return;
  // Two calls with true and one with false leave 1, so the mask stays. It can't fall below 0 when
  // only forAll holds the mask.
  mask->count = std::max(mask->count + (enable ? 1 : -1), 0);
  CloseUnneeded(*mask);
}

void UIMask::EnableForAll(bool enable) {
  const auto mask = Mask(enable);
  if (!mask) return;
  mask->forAll = enable;
  CloseUnneeded(*mask);
}

}  // namespace larkmoor
