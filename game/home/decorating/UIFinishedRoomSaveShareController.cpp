#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/LocalizationManager.h"
#include "game/home/HomeHooks.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/rooms/RoomPicture.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UINameConst.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// A photo of the shown room, to keep or to share. Its argument is called once it has closed, in whichever way.
class UIFinishedRoomSaveShareController : public UIWindow {
  void PrivateAwake() override {
    isPlayDefaultOpenAudio = false;
    BindClick("Root/ButtonGroup/SaveButtonGroup", {this, &UIFinishedRoomSaveShareController::Save});
    BindClick("Root/ButtonGroup/ShareButtonGroup", {this, &UIFinishedRoomSaveShareController::Share})
        ->SetActive(bool(HomeHooks::SharePicture));
  }

  void OnOpenWindow(const OpenArgs& args) override {
    onClosed_ = args.Get<Callback<>>(0);
    UIMainGroupController::HideOtherUIForPopPanel(false);
    CurrencyUtils::Show(TopCurrencyType::None, false);
    Room* room = RoomManager::Instance().CurrentInOrStrorageRoom();
    roomId_ = room->Id();
    photo_ = room->Photo();
    picture_->sprite = photo_.Empty() ? room->Picture() : RoomPicture::ToSprite(photo_);
    caption_->SetTerm(room->Config().Room_Name);
    AudioManager::Instance().PlaySound("sfx_room_photo");
  }

  void OnCloseWindow(bool) override {
    UIMainGroupController::TryAnimShow(this);
    RoomManager::Instance().After(0, [then = std::exchange(onClosed_, {})] { then(); });
  }

  void Save() { note_->SetText(RoomPicture::SavePhoto(photo_, roomId_)); }
  void Share() { HomeHooks::SharePicture(photo_, Localized("NAME"), Localized("UI_social_invite_share_msg")); }

  TransformBind<Image> picture_{this, "Root/MidImage/RoomImage"};
  TransformBind<Text> caption_{this, "Root/MidImage/Caption"}, note_{this, "Root/Note"};
  Bitmap photo_;
  int roomId_ = 0;
  Callback<> onClosed_;
};
REGISTER_WINDOW(UIFinishedRoomSaveShareController, UINameConst::UIFinishedRoomSaveShare);

}  // namespace larkmoor
