#include "game/home/decorating/DecorationProgressAwards.h"

#include "engine/animation/Animator.h"
#include "engine/assets/Template.h"
#include "engine/types/Type.h"
#include "engine/ui/Button.h"
#include "game/config/MergeTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/HomeEvents.h"
#include "game/flow/WorldCheckModel.h"
#include "game/home/rooms/DecorationProgressAwardsManager.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/TipBoxItemsController.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

constexpr float SecondsBeforeStep = 0.6f, SecondsForStep = 0.6f, SecondsShown = 3.2f;

}  // namespace

REGISTER_COMPONENT(DecorationProgressAwards);

void DecorationProgressAwards::Init(int roomId) {
  roomId_ = roomId;
  boxes_.clear();
  boxRow_->DestroyChildren();
  const Room* room = RoomManager::Instance().GetRoom(roomId);
  if (!room) return;
  const int total = std::max(room->NodeCount(), 1);
  bar_.SetData(room->DecoNodeCount(), total);
  for (const DecoReward* reward : DecorationProgressAwardsManager::Instance().GetRewards(roomId)) {
    const int index = int(boxes_.size());
    const auto box = boxes_.emplace_back(Build("Home/ProgressGift", boxRow_.Get()));
    const Vec2 along{std::min(1.f, float(reward->Progress) / float(total)), 1};
    box->SetName(Format("Gift{0}", index));
    box->SetAnchors(along, along);
    box->Get<Button>()->onClick.Set(this, [this, index] { OnGetAwards(index); });
  }
  RefreshBoxes();
}

void DecorationProgressAwards::RefreshBoxes() {
  const auto& gifts = DecorationProgressAwardsManager::Instance();
  for (int i = 0; i < int(boxes_.size()); ++i) {
    const char* state = gifts.IsGetRewards(roomId_, i) ? "taken" : gifts.IsCanGetAwards(roomId_, i) ? "ready" : "ahead";
    boxes_[size_t(i)]->Get<Animator>()->Play(state);
  }
}

void DecorationProgressAwards::OnGetAwards(int index) {
  auto& gifts = DecorationProgressAwardsManager::Instance();
  const Ref<SceneObject> box = boxes_[size_t(index)];
  if (gifts.IsCanGetAwards(roomId_, index)) {
    Rewards::Fly(gifts.Claim(roomId_, index), box->WorldPosition());
    AudioManager::Instance().PlaySound("sfx_reward");
    return RefreshBoxes();
  }
  const DecoReward& reward = *gifts.GetRewards(roomId_)[size_t(index)];
  std::vector<TipBoxItemsController::TipBoxItemInfo> contents;
  for (const ItemData& item : ItemData::Zip(reward.Reward, reward.Reward_amount))
    contents.push_back({item.id, item.count, Rewards::Icon(item.id)});
  TipBoxItemsController::ShowTip(Localized("UI_decorate_gift_at", reward.Progress), contents, box);
}

void DecorationProgressAwards::ShowLastStep() {
  const int now = bar_.Current();
  bar_.SetCurrent(now - 1);
  const auto handOut = [this] {
    PunchScale(Object(), 0.06f, 0.3f);
    for (int i = 0; i < int(boxes_.size()); ++i) {
      if (DecorationProgressAwardsManager::Instance().IsCanGetAwards(roomId_, i)) OnGetAwards(i);
    }
  };
  After(SecondsBeforeStep, [=, this] { bar_.AnimateTo(now, SecondsForStep, {this, handOut}); });
}

class UIDecorateGiftController : public UIWindow {
  void PrivateAwake() override { isPlayDefaultOpenAudio = false; }
  // It makes room for whoever speaks.
  void AddEventListener() override {
    EventDispatcher::Instance().AddEventListener(Events::OnDialogueEnter, this, [this] { Leave(); });
  }
  void OnInitWindowProperty(UIWindowProperty& property) override { property.allowBecomeTopWindow = false; }
  void OnOpenWindow(const OpenArgs& args) override {
    progress_->Init(args.Get<int>(0));
    progress_->ShowLastStep();
    Cancel("leave");
    Repeat("leave", SecondsShown, 0, [this] { Leave(); });
  }

  TransformBind<DecorationProgressAwards> progress_{this, "Root/Progress"};
};
REGISTER_WINDOW(UIDecorateGiftController, DecorationProgressAwards::Window, 1);
REGISTER(HomeCheckPause, [] { return UIManager::Instance().IsWindowOpen(DecorationProgressAwards::Window); });

}  // namespace larkmoor
