#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/rooms/RoomPicture.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/showroom/RoomShare.h"
#include "game/ui/UINameConst.h"
#include "game/ui/UIWindow.h"

namespace larkmoor::Exhibition {

// The photo of a room, to keep or to show to friends. RoomManager::CaptureRoom takes it and opens this.
class UIShare : public UIWindow {
  void PrivateAwake() override {
    isPlayDefaultOpenAudio = false;
    BindClick("Root/ButtonGroup/CloseButton", {this, &UIWindow::Leave});
    BindClick("Root/ButtonGroup/SaveButtonGroup",
              {this, [this] { note_->SetText(RoomPicture::SavePhoto(*photo_, room_->Id())); }});
    BindClick("Root/ButtonGroup/ShareButtonGroup", {this, &UIShare::Share});
  }

  void OnOpenWindow(const OpenArgs& args) override {
    room_ = RoomManager::Instance().CurrentInOrStrorageRoom();
    photo_ = args.Count() ? args.Get<std::shared_ptr<Bitmap>>(0) : std::make_shared<Bitmap>(room_->Photo());
    onOver_ = args.Get<Callback<bool>>(1);
    offer_ = ShareOffer::Of(room_->Id());
    picture_->sprite = photo_->Empty() ? room_->Picture() : RoomPicture::ToSprite(*photo_);
    caption_->SetTerm(room_->Config().Room_Name);
    GetItem("Root/ButtonGroup/ShareButtonGroup")->SetActive(offer_.IsOpen() && !photo_->Empty());
    reward_->Object().SetActive(offer_.IsRewarded());
    reward_->SetText(offer_.RewardText());
    AudioManager::Instance().PlaySound("sfx_room_photo");
  }

  void OnCloseWindow(bool) override { std::exchange(onOver_, {})(shared_); }

  void Share() {
    offer_.Share(*photo_, {this, [this](bool shared) {
                             shared_ = shared;
                             if (shared) Leave();
                           }});
  }

  TransformBind<Image> picture_{this, "Root/MidImage/RoomImage"};
  TransformBind<Text> caption_{this, "Root/MidImage/Caption"};
  TransformBind<Text> reward_{this, "Root/ButtonGroup/ShareButtonGroup/Reward"};
  TransformBind<Text> note_{this, "Root/Note"};
  std::shared_ptr<Bitmap> photo_;
  Room* room_ = nullptr;
  Callback<bool> onOver_;
  ShareOffer offer_;
  bool shared_ = false;
};
REGISTER_WINDOW(UIShare, UINameConst::UIRoomCaptureController);

}  // namespace larkmoor::Exhibition
