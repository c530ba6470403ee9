/*
 * Shows the ticket of a finished map and hands out its reward once. Opening saves the ticket,
 * which opens the next map, and closes the window again if the reward has been taken. The button
 * and the back key both lead to Take, which marks the reward as taken, gives it and starts the
 * routine that stamps the ticket, moves the journey on and leaves.
 */
#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputBlock.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/Format.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/hotel/map/WorldJourney.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/storage/StorageMap.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// The ticket for a finished map, whose id is its argument: the map's reward, and the way on to the next one.
class HotelMapFinishedController : public UIWindow {
 public:
  void PrivateAwake() override {
    isPlayDefaultOpenAudio = false;
    BindClick("Root/OkButton", {this, &HotelMapFinishedController::Take});
  }
  void OnAndroidBackDown() override { Take(); }

  void OnOpenWindow(const OpenArgs& args) override {
    HotelMapModel& maps = HotelMapModel::Instance();
    const auto saved = maps.GetStorageByMapID(args.Get<int>(0));
    map_ = HotelConfigManager::Instance().GetMapConfig(args.Get<int>(0));
    if (!map_ || !saved) return CloseWindowWithinUIMgr();
    // Comes before the test of the reward, so the next map opens even when the window has nothing
    // to show.
    maps.SavePlayTicket(map_->MapId);
    if (saved->getMapFinishedReward) return CloseWindowWithinUIMgr();

    AudioManager::Instance().PlaySound("sfx_ui_Common_Ticket");
    GetItem<Text>("Root/TitleGroup/TitleText1")->SetTerm(map_->NextDestination);
    GetItem<Text>("Root/TitleGroup/TitleText2")->SetTerm(map_->MapName);
    GetItem<Text>("Root/TitleGroup/TitleText3")->SetTerm(map_->NextSeat);
    GetItem<Text>("Root/CongratText")->SetTerm(map_->FinishDesc);
    GetItem<Image>("Root/Hotel")->sprite = ConfigSprite(Format("travel/hotel{0}", map_->MapId));
    GetItem<Text>("Root/RewardText")->SetText(Rewards::AmountText(Reward()));
    reward_->sprite = Rewards::Icon(map_->MapReward);
    const bool last = !HotelConfigManager::Instance().GetMapConfig(map_->OpenMap);
    GetItem<Text>("Root/OkButton/Text")->SetTerm(last ? "UI_map_home" : "UI_map_take");
  }

 private:
  static constexpr float SecondsStamped = 1.6f;  // the reward has landed by then

  ItemData Reward() const { return {map_->MapReward, map_->MapRewardNum}; }

  void Take() {
    // Looked up again because another save may have arrived since the window opened. A second tap
    // during the stamp finds the flag set and stops here, so the reward and the routine happen
    // once.
    const auto saved = HotelMapModel::Instance().FindStorageByMapID(map_->MapId);
    if (!saved || saved->getMapFinishedReward) return;
    saved->getMapFinishedReward = true;
    Rewards::Give({Reward()}, {BiEventBellcrest::ItemChangeReason{}}, reward_->Object().WorldPosition());
    Start(GoToNext());
  }

  Routine GoToNext() {
    // Lives in the routine's frame, so it lasts through the wait and the journey's move until the
    // routine ends.
    const InputBlock block;
    GetItem("Root/Stamp")->SetActive(true);
    AudioManager::Instance().PlaySound("sfx_Ship_HornWave");
    co_await Seconds{SecondsStamped};
    WorldJourney::GoOnFrom(*map_);
    Leave();
  }

  TransformBind<Image> reward_{this, "Root/RewardIcon"};
  const HotelWorldMapConfig* map_ = nullptr;
};
REGISTER_WINDOW(HotelMapFinishedController, "VexloUI/MapFinished/MapFinished", 11);

}  // namespace larkmoor
