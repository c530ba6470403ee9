#include "game/ui/UIMask.h"

#include "game/core/EventDispatcher.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

constexpr char Path[] = "VexloUI/UIMask/UIMask";

class UIMaskController : public UIWindow {
 public:
  int count = 0;

  void PrivateAwake() override { isPlayDefaultOpenAudio = false; }
  void OnInitWindowProperty(UIWindowProperty& property) override { property.layer = UIWindowLayer::Waiting; }
  void AddEventListener() override {
    EventDispatcher::Instance().AddEventListener(Events::OnResetUI, this, [this] { CloseWindowWithinUIMgr(); });
  }
};

}  // namespace

void UIMask::Enable(bool enable) {
  auto mask = UIManager::Instance().GetOpenedWindowByPath<UIMaskController>(Path);
  // Beside the stack, where no other window closes it.
  if (!mask && enable) mask = UIManager::Instance().OpenWindow<UIMaskController>(Path, UIWindowType::SystemPopupTip);
  if (!mask) return;
  mask->count += enable ? 1 : -1;
  if (mask->count == 0) mask->CloseWindowWithinUIMgr();
}

}  // namespace larkmoor
