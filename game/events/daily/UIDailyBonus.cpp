#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/config/DailyTables.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/events/daily/DailyBonusModel.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/TipBoxItemsController.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// The calendar. At the first look of a day a spark carries that day to the track; then its page can be claimed.
class UIDailyBonus : public UIWindow {
  static constexpr float SecondsToOpen = 0.35f, SecondsToFly = 0.5f, SecondsToGrow = 0.4f, SecondsToAdmire = 0.9f;

  static DailyBonusModel& Model() { return DailyBonusModel::Instance(); }

  void OnInitWindowProperty(UIWindowProperty& property) override { property.bgMaskMode = UIWindowBgMaskMode::Black; }

  void PrivateAwake() override {
    Model().RollOver();
    claim_->onClick.Set(this, &UIDailyBonus::Claim);
    close_->onClick.Set(this, &UIDailyBonus::Leave);
    for (int day = 0; day < DailyBonusModel::WeekDays; ++day) ShowDay(day);
    for (const SignBonus* gift : DailyBonusModel::Gifts()) AddGift(*gift);
    ShowTrack();

    const bool due = IsDue();
    claim_->Object().SetActive(due && !Model().CanDoProgress());
    close_->Object().SetActive(!due);
    GetItem("Root/Tomorrow")->SetActive(!due);
    if (due) AudioManager::Instance().PlaySound("sfx_ui_common_Boom");
    if (Model().CanDoProgress()) Start(StepOnTrack());
  }

  void OnClickBgMask() override { OnAndroidBackDown(); }
  void OnAndroidBackDown() override {
    AudioManager::Instance().PlaySound("sfx_ui_Common_Cancel");
    if (close_->Object().ActiveSelf()) return Leave();
    PunchScale(claim_, 0.12f, 0.4f);
  }

  static bool IsDue() { return Model().CheckDailyBonus() && Model().GetConfigByDay(Model().Count()); }
  Ref<SceneObject> Page(int day) const {
    return GetItem(Format("Root/Day{0}", std::clamp(day + 1, 1, DailyBonusModel::WeekDays)));
  }

  void ShowDay(int day) {
    const DailyBonus* row = Model().GetConfigByDay(day);
    if (!row) return;
    const auto page = Page(day);
    page->Find<Text>("Day/DayText")->SetText(Localized("UI_dailybonus_day_pic", day + 1));
    page->Find<Image>("Day/SpImage")->sprite = Rewards::Icon(row->DailyReward);
    page->Find<Text>("Day/NumberText")->SetText(Rewards::AmountText({row->DailyReward, row->RewardNum}));
    const int claimed = Model().Count();
    page->Get<Animator>()->Play(day < claimed ? "claimed" : day == claimed && IsDue() ? "today" : "ahead");
  }

  void AddGift(const SignBonus& gift) {
    const auto node = Build("VexloUI/Daily30Bouns/Gift", GetItem("Root/LevelProgress/Gifts"));
    const Vec2 place{float(gift.BonusOrder) / DailyBonusModel::DailyDays, 0.5f};
    node->SetName(Format("Node{0:D2}", gifts_.size() + 1));
    node->SetAnchors(place, place);
    node->Find<Text>("DayCountGroup")->SetText(std::to_string(gift.BonusOrder));
    const char* colours[] = {"green", "blue", "red", "purple"};
    for (const char* part : {"body", "lid"}) {
      node->Find<Image>(Format("RewardBox/{0}", part))->sprite =
          Assets::Get<Sprite>(Format("chests/gift_{0}_{1}", colours[size_t(BoxOf(gifts_.size()))], part));
    }
    BindClick(node, {this, [node, gift = &gift] { ShowTip(*gift, node); }});
    gifts_.push_back({gift.BonusOrder, node});
  }

  static GiftBoxType BoxOf(size_t gift) { return GiftBoxType(std::min(gift, size_t(GiftBoxType::Purple))); }

  static void ShowTip(const SignBonus& gift, const Ref<SceneObject>& node) {
    const int days = gift.BonusOrder - Model().GiftProgress();
    if (days <= 0) return;
    std::vector<TipBoxItemsController::TipBoxItemInfo> items;
    for (const auto [id, count] : ItemData::Zip(gift.Bonus, gift.BonusNum))
      items.push_back({id, count, Rewards::Icon(id)});
    TipBoxItemsController::ShowTip(Localized("UI_dailybonus_tips", days), items, node,
                                   TipBoxItemsController::TipBoxItemDir::Right, {-30, -20});
  }

  void ShowTrack() {
    const int progress = Model().GiftProgress();
    bar_->SetValue(float(progress));
    GetItem<Text>("Root/LevelProgress/Days/Text")->SetText(std::to_string(progress));
    bool isNext = true;
    for (const auto& [day, node] : gifts_) {
      const bool received = day <= progress;
      node->Get<Animator>()->Play(received ? "received" : std::exchange(isNext, false) ? "next" : "ahead");
    }
  }

  Routine StepOnTrack() {
    co_await Seconds{SecondsToOpen};
    const auto days = GetItem("Root/LevelProgress/Days");
    EffectManager::Instance().FlyObject(EffectManager::StarTrail, {.srcPos = Page(Model().Count())->WorldPosition(),
                                                                   .endTrans = days,
                                                                   .time = SecondsToFly,
                                                                   .soundAttach = "sfx_ui_Common_Item_down"});
    co_await Seconds{SecondsToFly};
    co_await SlideTo(bar_, float(Model().GiftProgress() + 1), SecondsToGrow);

    const Rewards::Items gift = Model().TryClaimGift();
    ShowTrack();
    const auto reached = std::ranges::find(gifts_, Model().GiftProgress(), &GiftNode::day);
    if (!gift.empty()) Rewards::ShowBox(gift, BoxOf(size_t(reached - gifts_.begin())));
    claim_->Object().SetActive(!close_->Object().ActiveSelf());
    PunchScale(claim_, 0.12f, 0.4f);
  }

  void Claim() {
    const Rewards::Items got = Model().ClaimBonus();
    if (got.empty()) return Leave();
    const auto page = Page(Model().Count() - 1);
    Rewards::Fly(got, page->WorldPosition());
    page->Get<Animator>()->Play("claim");
    claim_->Object().SetActive(false);
    After(SecondsToAdmire, [this] { Leave(); });
  }

  struct GiftNode {
    int day;
    Ref<SceneObject> node;
  };
  std::vector<GiftNode> gifts_;
  TransformBind<Button> claim_{this, "Root/ClaimButton"};
  TransformBind<Button> close_{this, "Root/BGGroup/CloseButton"};
  TransformBind<Slider> bar_{this, "Root/LevelProgress/Progressbar"};
};
REGISTER_WINDOW(UIDailyBonus, DailyBonusModel::Window);

}  // namespace larkmoor
