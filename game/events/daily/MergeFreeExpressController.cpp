#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/LocalizationManager.h"
#include "game/events/daily/OnlineRewardsModel.h"
#include "game/rewards/cards/MergePackageUnit.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/core/Utils.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// The next parcel: what it may hold, and how long it will be.
class MergeFreeExpressController : public UIWindow {
 public:
  void OnUpdate() override {
    if (Model().IsAllRewardsComplete()) Model().UpdateTime();
    if (const auto ids = Model().GetRawRewardIDList(); ids != listed_) List(ids);

    const bool arrived = Model().HaveRewards();
    confirm_->SetInteractable(arrived);
    confirm_->Object().Need("RedPoint")->SetActive(arrived);
    if (const char* state = arrived ? "arrived" : "underway"; parcel_->State() != state) parcel_->Play(state);
    GetItem("Root/ContentGroup/CountDown")->SetActive(!arrived);
    countDown_->SetText(Utils::GetTimeString("%hh:%mm:%ss", int(Model().SecondsLeft())));
    progress_->SetText(Localized("UI_parcel_number", Model().GetProgressText()));
    describe_->SetTerm(arrived                          ? "UI_parcel_arrived"
                       : Model().IsAllRewardsComplete() ? "UI_info_text28"
                                                        : "UI_info_text27");
  }

 private:
  static OnlineRewardsModel& Model() { return OnlineRewardsModel::Instance(); }

  void OnInitWindowProperty(UIWindowProperty& property) override { property.bgMaskMode = UIWindowBgMaskMode::Black; }

  void PrivateAwake() override {
    confirm_->onClick.Set(this, [] {
      const Rewards::Items got = Model().CompleteCurrentReward();
      if (got.empty()) return;
      AudioManager::Instance().PlaySound("sfx_ui_Common_Open_Box");
      Rewards::ShowBox(got, GiftBoxType::Blue);
    });
  }

  void OnOpenWindow(const OpenArgs&) override {
    Model().UpdateTime();
    OnUpdate();
    LarkmoorBiManager::SendGameEvent(GameEventOnlineRewardShow);
  }

  void List(const std::vector<int>& ids) {
    constexpr float CardSize = 96;
    listed_ = ids;
    for (const auto& card : std::exchange(cards_, {})) card->Object().Destroy();
    for (const int id : ids)
      cards_.emplace_back(MergePackageUnit::Create(list_, CardSize))
          ->SetItemInfomation(id, MergePackageUnitType::notMergeIcon);
  }

  std::vector<int> listed_;
  std::vector<Ref<MergePackageUnit>> cards_;
  TransformBind<Button> confirm_{this, "Root/ContentGroup/Button"};
  TransformBind<Animator> parcel_{this, "Root/ContentGroup/Parcel"};
  TransformBind<SceneObject> list_{this, "Root/ContentGroup/ItemGroup/Content"};
  TransformBind<Text> countDown_{this, "Root/ContentGroup/CountDown/Text"};
  TransformBind<Text> describe_{this, "Root/ContentGroup/DescribeText"};
  TransformBind<Text> progress_{this, "Root/ContentGroup/ProgressText"};
};
REGISTER_WINDOW(MergeFreeExpressController, OnlineRewardsModel::Window);

}  // namespace larkmoor
