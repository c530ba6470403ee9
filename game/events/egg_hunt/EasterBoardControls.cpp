#include "game/ads/AdLogicManager.h"
#include "game/events/board/EventBoardControls.h"
#include "game/events/egg_hunt/EasterModel.h"
#include "game/events/egg_hunt/EasterTaskManager.h"
#include "game/sdk/network/ServerClock.h"

namespace larkmoor {

// An egg with a gift for a video floats by now and then, too.
class EasterBoardControls : public EventBoardControls {
 public:
  RECORD(EasterBoardControls)

 private:
  static EasterModel& Event() { return EasterModel::Instance(); }

  Run CurrentRun() const override {
    return {Event().IsActivityOpened(), Event().ActivityType(), Event().ActivityId(), "Easter_EventEnd"};
  }
  std::string_view Window() const override { return "EventApeilEaster2022/EasterInformation"; }

  void Refresh(bool open) override {
    button_->Find("redPoint")->SetActive(Event().IsHaveAvailabeTaskProgressAwards());
    bubble_->SetActive(open && IsBubbleDue());
    Object().Need("AllFilled")->SetActive(open && EasterTaskManager::Instance().AreAllFilled());
  }

  // It stays for a while, rests as long as its video does, and comes again.
  static bool IsBubbleDue() {
    constexpr int TasksBefore = 5;
    constexpr eAdReward Video = eAdReward::E_EasterBubble;
    AdLogicManager& ads = AdLogicManager::Instance();
    if (Event().GetFinishEasterTaskCount() < TasksBefore || EasterTaskManager::Instance().AreAllFilled()) return false;
    if (ads.GetRvCountLeft(Video) < 1 || ads.IsRewardedVideoInCD(Video)) return false;
    const auto age = [] { return std::chrono::floor<seconds>(ServerNow() - Event().GetShowEasterBubbleTime()); };
    if (age() > seconds(Event().BubbleLiveTime() + ads.GetRewardedVideoCDinSeconds(Video)))
      Event().SetShowEasterBubbleTime(ServerNow());
    return age() < seconds(Event().BubbleLiveTime());
  }

  TransformBind<SceneObject> bubble_{this, "Bubble"};
};
REGISTER_COMPONENT(EasterBoardControls);

}  // namespace larkmoor
