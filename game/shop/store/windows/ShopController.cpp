#include "game/config/remote/PiggyBankABTestModel.h"
#include "game/shop/store/windows/ShopWindow.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

// The shop as it used to be laid out, without tabs. Its opener may name a shelf.
class ShopController : public ShopWindow {
  void PrivateAwake() override {
    PiggyBankABTestModel::Instance().CheckUserGroup();
    Stock(Shelves::Legacy());
    Reveal();
  }
  void OnOpenWindow(const OpenArgs& args) override { ScrollToShelf(args.Get<size_t>(0), 0.8f); }
};
REGISTER_WINDOW(ShopController, "VexloUI/Shop/Shop");

REGISTER(DebugCfg, DebugTab::ShopSales, "旧版商店", "legacy shop", "shelf", [](DebugCall& call) {
  UIManager::Instance().OpenWindowNew<ShopController>(UIWindowType::PopupTip, true, {}, {call.Int(1, 0)});
  call.CloseMenu();
});

}  // namespace
}  // namespace larkmoor
