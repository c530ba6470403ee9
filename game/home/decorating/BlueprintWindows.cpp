#include "game/home/decorating/BlueprintWindows.h"

#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/HomeEvents.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/rooms/RoomPicture.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

constexpr char BlueprintPath[] = "VexloUI/BluePrint/blueprint";
constexpr double SecondsToUnroll = 1.2;

void DrawPlan(const UIWindow& window, const Room& room) {
  window.GetItem<Image>("Root/Paper/Plan")->sprite = RoomPicture::Blueprint(room.ResId());
  window.GetItem<Text>("Root/Title")->SetTerm(room.Config().Room_Name);
}

}  // namespace

REGISTER_WINDOW(BlueprintController, BlueprintPath, 1);
REGISTER_WINDOW(UIHomeCompleteController, "VexloUI/Common/Home_complete_UI", [](UIHomeCompleteController& window) {
  window.Start(window.CoverRoom(*RoomManager::Instance().CurrentStorageRoom()));
});

void BlueprintController::ShowBluePrint(const Room& room, Callback<> onEnd) {
  const auto window =
      UIManager::Instance().OpenWindow<BlueprintController>(BlueprintPath, UIWindowType::PopupTip, {room.Id()});
  if (!window) return onEnd();
  window->onEnd_ = std::move(onEnd);
}

void BlueprintController::PrivateAwake() {
  isPlayDefaultOpenAudio = false;
  BindClick("BG", {this, &BlueprintController::OnTap}, {}, false);
}

void BlueprintController::OnOpenWindow(const OpenArgs& args) {
  roomId_ = args.Get<int>(0);
  if (const Room* room = RoomManager::Instance().GetRoom(roomId_)) DrawPlan(*this, *room);
  AudioManager::Instance().PlaySound("sfx_room_decor_Bluepic");
  EventDispatcher::DispatchEvent(Events::OnBluePrintShow);
  After(SecondsToUnroll, [this] {
    waitsForTap_ = true;
    GetItem("Root/Hint")->SetActive(!HotelWorldGuideManager::Instance().HoldsPlayer());  // a guide says so itself
  });
}

void BlueprintController::OnTap() {
  if (!std::exchange(waitsForTap_, false)) return;
  if (roomId_ == 1) LarkmoorBiManager::SendGameEvent(GameEventFteGuide15);
  AudioManager::Instance().PlaySound("sfx_whoosh");
  Leave();
}

void BlueprintController::OnCloseWindow(bool) {
  EventDispatcher::DispatchEvent(Events::OnBluePrintShowOver);
  RoomManager::Instance().After(0, [onEnd = std::exchange(onEnd_, {})] { onEnd(); });
}

Routine UIHomeCompleteController::CoverRoom(const Room& room) {
  DrawPlan(*this, room);
  Get<Animator>()->Play("cover");
  co_await Seconds{Get<Animator>()->Length("cover")};
}

Routine UIHomeCompleteController::Uncover() {
  Get<Animator>()->Play("uncover");
  co_await Seconds{Get<Animator>()->Length("uncover")};
}

}  // namespace larkmoor
