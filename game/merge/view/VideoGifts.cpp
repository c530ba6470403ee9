#include "game/merge/view/VideoGifts.h"

#include "engine/animation/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/ads/AdLogicManager.h"
#include "game/config/HotelConfigManager.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/MergeTaskTipsController.h"
#include "game/merge/view/MergeBoard.h"
#include "game/rewards/Rewards.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

// The gift is the player's even if what offered it has gone during the video. `then` follows, watched or not.
void WatchFor(int id, eAdReward place, MergeEventType report, Vec2 from, Callback<bool> then) {
  VideoOffers::Play(place, [=](bool watched) {
    if (watched) Rewards::Give({{id, 1}}, {BiEventBellcrest::ItemChangeReason::Ads, MergeEventArgs{report}}, from);
    then(watched);
  });
}

}  // namespace

// Now and then a balloon drifts past the board with something that the orders need.
class MergeRvBubbleController : public Component {
 public:
  RECORD(MergeRvBubbleController)

  void OnWake() override { balloon_->onClick.Set(this, &MergeRvBubbleController::OnWatchRv); }

  void OnEnable() override {
    Leave();
    Start(Watch());
  }

 private:
  static constexpr float FirstLook = 5;

  Routine Watch() {
    co_await Seconds{FirstLook};
    for (;;) {
      const Ref<MergeBoard> board = MergeBoard::Instance();
      if (!HasRoom())
        Leave();
      else if (board && board->IsLive() && !flight_.Running())
        Launch(MergeManager::Instance().offers.LaunchBalloon());
      co_await Seconds{1};
    }
  }

  bool HasRoom() const {
    const auto orders = MergeTaskTipsController::Instance();
    return orders && orders->FreeHeight() >= balloon_->Object().Size().y;
  }

  void Launch(int id) {
    if (id == NoItem) return;
    itemId_ = id;
    icon_->sprite = MergeConfigManager::GetItemSprite(id);
    std::vector<Vec2> path;
    for (const auto& point : path_->Children()) path.push_back(point->Position());
    SceneObject& balloon = balloon_->Object();
    balloon.SetPosition(path.front());
    balloon.SetActive(true);
    path.erase(path.begin());
    const float seconds = float(HotelConfigManager::Instance().Global().AdsBubbleDuration);
    flight_ = MoveAlong(balloon, path, seconds).Ease(Ease::Linear).Then(this, &MergeRvBubbleController::Leave);
    LarkmoorBiManager::SendGameEvent(GameEventRvBubbleShow, {{"itemId", id}});
  }

  void Leave() {
    flight_.Kill();
    balloon_->Object().SetActive(false);
  }

  void OnWatchRv() {
    LarkmoorBiManager::SendGameEvent(GameEventRvBubbleTap);
    WatchFor(itemId_, eAdReward::E_AdBubble, MergeItemChangeRvBubble, icon_->Object().WorldPosition(),
             {this, [this](bool watched) {
                if (watched) Leave();
              }});
  }

  TransformBind<Button> balloon_{this, "MoveRoot"};
  TransformBind<Image> icon_{this, "MoveRoot/Sway/Icon"};
  TransformBind<SceneObject> path_{this, "Path"};
  int itemId_ = NoItem;
  Tween flight_;
};
REGISTER_COMPONENT(MergeRvBubbleController);

// Offers a mystery box.
class MergeMysteryBoxController : public UIWindow {
  void OnInitWindowProperty(UIWindowProperty& property) override { property.bgMaskMode = UIWindowBgMaskMode::Black; }

  void PrivateAwake() override {
    GetItem<Button>("Root/BGGroup/CloseButton")->onClick.Set(this, &UIWindow::Leave);
    GetItem<Button>("Root/WatchButton")->onClick.Set(this, &MergeMysteryBoxController::OnWatchRv);
    LarkmoorBiManager::SendGameEvent(GameEventRvMysteryShow);
  }

  void OnWatchRv() {
    LarkmoorBiManager::SendGameEvent(GameEventRvMysteryTap);
    WatchFor(MergeIds::MysteryBox, eAdReward::E_mysteryBox, MergeItemChangeMysteryBox, box_->WorldPosition(),
             {this, [this](bool) { Leave(); }});
  }

  TransformBind<SceneObject> box_{this, "Root/Stage/Box"};
};
REGISTER_WINDOW(MergeMysteryBoxController, "Merge/MergeMysteriousChest");

bool VideoGifts::ShowMysteryBox() {
  return MergeManager::Instance().offers.OfferMysteryBox() &&
         UIManager::Instance().OpenWindowNew<MergeMysteryBoxController>();
}

}  // namespace larkmoor
