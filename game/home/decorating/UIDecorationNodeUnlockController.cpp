#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/LocalizationManager.h"
#include "game/home/decorating/UIBubble.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/rooms/RoomNode.h"
#include "game/ui/UIWindow.h"
#include "game/wallet/UserData.h"

namespace larkmoor {

// Asks before a place is paid for, or tells that the player is short. Its arguments are the node, and what its one
// button does then.
class UIDecorationNodeUnlockController : public UIWindow {
  void PrivateAwake() override {
    for (const auto& button : {unlock_.Get(), earn_.Get()})
      BindClick(button, {this, [this] { CloseWindowWithinUIMgrNew(true, true, onButton_); }});
  }

  void OnOpenWindow(const OpenArgs& args) override {
    onButton_ = args.Get<Callback<>>(1);
    RoomNode* node = RoomManager::Instance().GetNode(args.Get<int>(0));
    if (!node) return;
    const ItemData price = node->Price();
    const int balance = UserData::Instance().GetRes(price.id);
    const bool enough = balance >= price.count;
    if (!node->Items().empty()) picture_->sprite = node->Items().front().Icon();
    currency_->sprite = UserData::GetResourceIcon(price.id);
    count_->SetText(Localized("UI_progress", balance, price.count));
    count_->color = enough ? UIBubble::StarTextColor_On : UIBubble::StarTextColor_Off;
    words_->SetTerm(enough ? "UI_decorate_unlock_text" : "UI_decorate_lack_stars");
    unlock_->SetActive(enough);
    earn_->SetActive(!enough);
  }

  TransformBind<Image> picture_{this, "Root/Card/Icon"}, currency_{this, "Root/ItemCell/Icon"};
  TransformBind<Text> count_{this, "Root/ItemCell/TitleText"}, words_{this, "Root/Words"};
  TransformBind<SceneObject> unlock_{this, "Root/Unlock"}, earn_{this, "Root/UnlockNotEnoghResource"};
  Callback<> onButton_;
};
REGISTER_WINDOW(UIDecorationNodeUnlockController, "Home/UIDecorationNodeUnlock", 9000101);

}  // namespace larkmoor
