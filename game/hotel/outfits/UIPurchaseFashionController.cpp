/*
 * Presents a new outfit, then lets the player go on. The prompt doubles as the lock: a tap on Dim
 * and the back button share one handler, which does nothing until the prompt is active. Closing
 * runs the callback from the arguments, and the wardrobe uses that to put the outfit on.
 */
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/Format.h"
#include "game/hotel/outfits/HotelFashionModel.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// Shows an outfit that the player has just got. It is opened with the id of its item, and what is to follow.
class UIPurchaseFashionController : public UIWindow {
  static constexpr float SecondsToAdmire = 1;

  void PrivateAwake() override {
    isPlayDefaultOpenAudio = false;
    BindClick("Dim", {this, &UIPurchaseFashionController::OnAndroidBackDown}, {}, false);
  }

  void OnOpenWindow(const OpenArgs& args) override {
    const int itemId = args.Get<int>(0);
    const HotelItemConfig* item = HotelConfigManager::Instance().GetData_ItemsConfig(itemId);
    if (!item || !HotelFashionModel::GetConfig(item->Type)) {
      Log::Error(Format("item {0} is no outfit", itemId));
      // Closes before onClose_ is taken from the arguments, so the caller's callback isn't run for
      // a wrong item.
      return CloseWindowWithinUIMgr();
    }
    onClose_ = args.Get<Callback<>>(1);
    GetItem<Image>("Root/Item/IconImage")->sprite = ConfigSprite(item->Image);
    GetItem<Text>("Root/Name")->SetTerm(item->Name);
    AudioManager::Instance().PlaySound("sfx_ui_Common_Ticket");
    After(SecondsToAdmire, [this] { prompt_->SetActive(true); });
  }

  void OnAndroidBackDown() override {
    if (prompt_->ActiveSelf()) Leave();
  }
  // Emptied before it is called, so that the callback runs just once even if it leads back here.
  void OnCloseWindow(bool) override { std::exchange(onClose_, {})(); }

  TransformBind<SceneObject> prompt_{this, "Root/TapToOpen"};
  Callback<> onClose_;
};
REGISTER_WINDOW(UIPurchaseFashionController, "RovudED/UIPurchaseFashion", 701);

}  // namespace larkmoor
