/*
 * Shows the piggy bank's windows and leads the player through buying a bank or letting it go. The
 * windows that show a bank copy it into a BankView when they open, while Buy and the ways out ask
 * the model afresh. Leaving the main window with an expired bank leads to the warning, to a notice
 * or straight to LetExpiredBankGo, which refreshes the model and closes the bank. A purchase
 * begins in Buy; the reward window only displays the diamonds and sends them flying.
 */
#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/config/remote/PiggyBankConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/core/TimeText.h"
#include "game/core/events/RewardEvents.h"
#include "game/core/events/SceneEvents.h"
#include "game/events/piggy_bank/PiggyBankActivityModel.h"
#include "game/rewards/Rewards.h"
#include "game/rewards/Underway.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/shop/store/StoreModel.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

namespace Paths = PiggyBankWindows;
using Bank = PiggyBankActivityModel::Bank;
using CommonUtils::OpenCommonConfirmWindow;

// The order counts: each value is the row of Lines that PiggyBankLeadController reads.
enum class LeadPage { FirstOpen, NewPiggyBank, EndWarning, EndActivity };

PiggyBankActivityModel& Piggy() { return PiggyBankActivityModel::Instance(); }
void Play(const char* sound) { AudioManager::Instance().PlaySound(sound); }
void Talk(LeadPage page) { UIManager::Instance().OpenWindow(Paths::Lead, {page}); }

void CloseBank() {
  for (const char* path : {Paths::Warning, Paths::Main}) UIManager::Instance().CloseWindow(path);
}

// A window keeps the bank that it was opened for; an empty one if there is none.
Bank PresentBank() { return Piggy().GetConfig() ? *Piggy().GetConfig() : Bank{.RewardDown = 1, .RewardUp = 1}; }

// What the windows show: the present bank, unless they are opened with another.
struct BankView {
  Bank bank;
  int diamonds = 0, pending = 0;
  std::string price;
  // A function, not a number, so that the timers see time pass although the rest of the view is a
  // copy.
  std::function<int64_t()> millisecondsLeft;
  std::optional<std::string> run{};  // that the present bank belongs to

  // An argument is taken as it is; without one, the model's present state is copied, with the key
  // of its run for IsOutdated.
  static BankView Of(const OpenArgs& args) {
    if (args.Count() > 0) return args.Get<BankView>(0);
    // Filled by position, so the fields above must keep this order.
    return {PresentBank(),
            Piggy().Diamonds(),
            Piggy().Pending(),
            Piggy().GetCurrentPrice(),
            [] { return Piggy().GetOneDataEndTime(); },
            Piggy().StorageKey()};
  }
  // Names no run, so IsOutdated stays false and the window is not closed. Its fixed time is
  // 190,000 seconds, or 2 days, 4 hours, 46 minutes and 40 seconds.
  static BankView Sample() {
    return {{.RewardDown = 150, .RewardUp = 240}, 180, 12, "$1.99", [] { return 190'000'000; }};
  }

  bool IsOutdated() const { return run && *run != Piggy().StorageKey(); }
  std::string TimeLeft() const { return CommonUtils::FormatLongToTimeStr(millisecondsLeft()); }
};

// The heap in its glass belly grows in steps; only a full bank shows the last.
void FillPig(Image& pig, const Bank& bank, int64_t amount) {
  constexpr int Full = 5;
  // With a RewardUp of 240, 1 diamond gives stage 1, 60 give 2, 180 and 239 give 4, and 240 give
  // 5. Whole-number division keeps 239 below the full stage. A RewardUp of 0 never divides, since
  // a positive amount then counts as full.
  const int64_t stage = amount <= 0 ? 0 : amount >= bank.RewardUp ? Full : 1 + amount * (Full - 1) / bank.RewardUp;
  pig.sprite = Assets::Get<Sprite>(Format("piggy_bank/pig{0}", stage));
}

// Works on the bank the model holds now, not on the one a window has copied. If it is gone or no
// longer shown, the windows close; without a network, neither the report nor the purchase is sent.
void Buy() {
  const Bank* bank = Piggy().GetConfig();
  if (!bank || !Piggy().IsShown()) return CloseBank();
  if (!APIManager::Instance().HasNetwork())
    return OpenCommonConfirmWindow({.DescString = "UI_store_common_offlineerr_text", .HasCloseButton = false});
  const auto* group = PiggyBankConfigManager::Instance().Group();
  LarkmoorBiManager::SendGameEvent(GameEventPiggyBankBuy, {{"userid", Utils::PlayerIdToString(CommonSave().playerId)},
                                                           {"usergroup", group ? group->UserGroup : 0},
                                                           {"PiggyLevel", bank->Id},
                                                           {"PiggyPrice", bank->CurPrice},
                                                           {"Diamond", Piggy().Diamonds()}});
  StoreModel::Instance().Purchase(bank->ShopItemId);
}

void LetExpiredBankGo() {
  // Asked before the refresh, so the farewell depends on the activity as the player left it.
  const bool over = !Piggy().IsActivityOpened();
  Piggy().RefreshNowPiggyBank();
  CloseBank();
  if (over) Talk(LeadPage::EndActivity);
}

}  // namespace

class PiggyBankMainUIController : public UIWindow {
 public:
  void OnStart() override {
    if (Piggy().NeedsIntroduction()) Talk(LeadPage::NewPiggyBank);
  }
  void OnUpdate() override {
    if (view_.IsOutdated()) return CloseBank();  // or it would offer diamonds that are gone
    GetItem("Root/Timer")->SetActive(view_.millisecondsLeft() > 0);
    timer_->SetText(view_.TimeLeft());
  }

 private:
  void OnInitWindowProperty(UIWindowProperty& property) override { property.bgMaskMode = UIWindowBgMaskMode::Black; }

  void PrivateAwake() override {
    BindClick("Root/BGGroup/CloseButton", {this, &PiggyBankMainUIController::OnAndroidBackDown}, {}, false);
    BindClick("Root/HelpButton", [] { UIManager::Instance().OpenWindow(Paths::Help); });
    BindClick("Root/Pig", {this, &PiggyBankMainUIController::Rattle}, {}, false);
    buy_->onClick.Set(this, Buy);
    notYet_->onClick.Set(this, &PiggyBankMainUIController::TellWhatIsMissing);
    EventDispatcher::Instance().AddEventListener(Events::HOTEL_PIGGYBANK_ADD, this,
                                                 &PiggyBankMainUIController::CountUp);
  }

  void OnOpenWindow(const OpenArgs& args) override {
    LarkmoorBiManager::SendGameEvent(GameEventPiggyBankPop);
    view_ = BankView::Of(args);
    for (const auto& button : {buy_.Get(), notYet_.Get()}) button->Object().Find<Text>("Text")->SetText(view_.price);
    GetItem<Text>("Root/Progress/Least/Text")->SetText(std::to_string(view_.bank.RewardDown));
    GetItem<Text>("Root/Progress/Most/Text")->SetText(std::to_string(view_.bank.RewardUp));
    // Has to come before a CountUp, because it sets shown_, the number the count starts from.
    Show(view_.diamonds);
    Piggy().ShowPending();
  }

  // A bank whose time is not up, or none at all, is just left. An expired one that can still be
  // bought brings the warning. One that cannot goes at once, unless its IsTimeoutClear is set;
  // then a notice comes first, and its OK lets the bank go.
  void OnAndroidBackDown() override {
    Play("sfx_ui_Common_Cancel");
    if (!Piggy().GetConfig() || !Piggy().IsExpired()) return Leave();
    if (Piggy().CanBeBought()) return void(UIManager::Instance().OpenWindow(Paths::Warning));
    if (!view_.bank.IsTimeoutClear) return LetExpiredBankGo();
    OpenCommonConfirmWindow({.DescString = "UI_piggybank_dump1",
                             .OKCallback = {this, LetExpiredBankGo},
                             .OKButtonText = "UI_piggybank_regret",
                             .HasCloseButton = false});
  }

  void Rattle() {
    Play("sfx_piggybank_shake");
    PunchRotation(GetItem("Root/Pig"), 8, 0.5f);
  }

  // Counts from the number on show rather than the one the window opened with: after 180, a gain
  // of 12 runs from 180 to 192.
  void CountUp() {
    Rattle();
    Count(shown_, Piggy().Diamonds(), 1, {this, &PiggyBankMainUIController::Show});
  }

  // Draws what depends on the amount, at opening and at each step of a count. With limits of 150
  // and 240, 149 shows the button that tells what is missing and 150 the one that buys.
  void Show(int64_t amount) {
    shown_ = amount;
    const bool enough = amount >= view_.bank.RewardDown, full = amount >= view_.bank.RewardUp;
    FillPig(*GetItem<Image>("Root/Pig/Body"), view_.bank, amount);
    GetItem<Animator>("Root/Pig")->Play(full ? "full" : "filling");
    GetItem<Text>("Root/Amount/CountText")->SetText(std::to_string(amount));
    GetItem<Slider>("Root/Progress")->SetValue(BarAt(float(amount)));
    GetItem("Root/Progress/Least/Check")->SetActive(enough);
    GetItem<Text>("Root/Hint")
        ->SetText(full     ? Localized("UI_piggybank_full")
                  : enough ? Localized("UI_piggybank_ready")
                           : Localized("UI_piggybank_filling", view_.bank.RewardDown));
    buy_->Object().SetActive(enough);
    notYet_->Object().SetActive(!enough);
  }

  // The least that can be bought always stands at the same place, and the first diamond is seen.
  float BarAt(float amount) const {
    // With limits of 150 and 240, 5 diamonds would give 0.02 and are raised to 0.07; 75 give 0.3,
    // 150 give 0.6 and 180 about 0.73.
    constexpr float Sliver = 0.07f, Least = 0.6f;
    const auto down = float(view_.bank.RewardDown), up = float(view_.bank.RewardUp);
    if (amount <= 0) return 0;
    if (amount >= up) return 1;
    // Neither branch divides by zero: above down, up is greater still, because larger amounts have
    // returned; otherwise down is at least the positive amount.
    return amount > down ? Least + (1 - Least) * (amount - down) / (up - down)
                         : std::max(Least * amount / down, Sliver);
  }

  void TellWhatIsMissing() {
    OpenCommonConfirmWindow({.DescString = Localized("UI_piggybank_empty", view_.bank.RewardDown - shown_),
                             .OKCallback = {this, &PiggyBankMainUIController::Leave},
                             .OKButtonText = "UI_piggybank_empty_find"});
  }

  BankView view_;
  int64_t shown_ = 0;
  TransformBind<Button> buy_{this, "Root/BuyButton"};
  TransformBind<Button> notYet_{this, "Root/NotYetButton"};
  TransformBind<Text> timer_{this, "Root/Timer/Text"};
};
REGISTER_WINDOW(PiggyBankMainUIController, Paths::Main, BankView::Sample());

// The porter says a line or two; a tap anywhere goes on.
class PiggyBankLeadController : public UIWindow {
  void PrivateAwake() override { BindClick("Dim", {this, &PiggyBankLeadController::OnAndroidBackDown}); }

  void OnOpenWindow(const OpenArgs& args) override {
    // The rows follow LeadPage. The two about the end have a single line, so there the first tap
    // closes the window.
    constexpr std::string_view Lines[][2] = {{"UI_piggybank_talk1", "UI_piggybank_talk2"},
                                             {"UI_piggybank_talk3", "UI_piggybank_talk4"},
                                             {"UI_piggybank_finishtalk2"},
                                             {"UI_piggybank_finishtalk1"}};
    page_ = args.Get<LeadPage>(0);
    const bool noGift = page_ == LeadPage::NewPiggyBank && PresentBank().RewardBegin == 0;
    next_ = noGift ? "" : Lines[int(page_)][1];
    Say(Lines[int(page_)][0]);
  }

  // A tap first brings the second line, if there is one, and std::exchange empties next_ so that
  // the tap after it closes. Only then does the talk have its effect: the free diamond for a new
  // bank, or the main window after the first opening.
  void OnAndroidBackDown() override {
    if (!next_.empty()) return Say(std::exchange(next_, {}));
    // Copied so that nothing of the window is read once it has been closed.
    const LeadPage page = page_;
    CloseWindowWithinUIMgr();
    if (page == LeadPage::NewPiggyBank) Piggy().GiveFreeDiamond();
    if (page == LeadPage::FirstOpen) UIManager::Instance().OpenWindow(Paths::Main);
  }

  void Say(std::string_view key) {
    talk_->SetText(Localized(key));
    PunchScale(talk_, 0.05f, 0.3f);
  }

  LeadPage page_{};
  std::string_view next_;
  TransformBind<Text> talk_{this, "Root/Talk"};
};
REGISTER_WINDOW(PiggyBankLeadController, Paths::Lead, LeadPage::FirstOpen);

// Copies the bank when it opens and afterwards redraws only the timer.
class PiggyBankHelpController : public UIWindow {
 public:
  void OnUpdate() override { timer_->SetText(view_.TimeLeft()); }

 private:
  void PrivateAwake() override {
    for (const char* part : {"Dim", "Root/BGGroup/Panel", "Root/BGGroup/CloseButton"})
      BindClick(part, {this, &PiggyBankHelpController::Leave});
  }
  void OnOpenWindow(const OpenArgs& args) override { view_ = BankView::Of(args); }
  void OnAndroidBackDown() override { Leave(); }

  BankView view_;
  TransformBind<Text> timer_{this, "Root/Timer/Text"};
};
REGISTER_WINDOW(PiggyBankHelpController, Paths::Help, BankView::Sample());

// The last chance to buy a bank whose time is up.
class PiggyBankWarningController : public UIWindow {
  void PrivateAwake() override {
    BindClick("Root/BuyButton", Buy);
    BindClick("Root/CancelButton", {this, &PiggyBankWarningController::OnAndroidBackDown});
  }

  void OnOpenWindow(const OpenArgs& args) override {
    const BankView view = BankView::Of(args);
    // Chooses the text here and, kept until the player declines, the notice after it: set for a
    // bank with IsTimeoutClear or when the activity has ended.
    empties_ = view.bank.IsTimeoutClear || !Piggy().IsActivityOpened();
    FillPig(*GetItem<Image>("Root/Pig"), view.bank, view.diamonds);
    GetItem<Text>("Root/Text")
        ->SetText(Localized(empties_ ? "UI_piggybank_finalchance" : "UI_piggybank_finalchance1", view.diamonds));
    GetItem<Text>("Root/BuyButton/Text")->SetText(view.price);
  }

  // Once the activity has ended, the first refusal only brings the porter's warning, and the next
  // one lets the bank go. While it is open, the bank goes at once, followed by a notice if
  // empties_ is set.
  void OnAndroidBackDown() override {
    // Both are worked out before LetExpiredBankGo, which refreshes the model and closes this
    // window.
    const bool open = Piggy().IsActivityOpened(), emptied = open && empties_;
    if (!open && !std::exchange(warned_, true)) return Talk(LeadPage::EndWarning);
    LetExpiredBankGo();
    if (emptied) {
      OpenCommonConfirmWindow({.DescString = Piggy().CanBeBought() ? "UI_piggybank_dump" : "UI_piggybank_dump1",
                               .OKButtonText = "UI_piggybank_regret"});
    }
  }

  bool empties_ = false, warned_ = false;
};
REGISTER_WINDOW(PiggyBankWarningController, Paths::Warning, BankView::Sample());

// The bank is broken open. Its diamonds are the player's already; the counter learns of them when they have flown.
class PiggyBankRewardController : public UIWindow {
  void PrivateAwake() override {
    CloseBank();
    BindClick("Root/CollectButton", {this, &PiggyBankRewardController::OnAndroidBackDown});
  }

  void OnOpenWindow(const OpenArgs& args) override {
    got_ = {ResourceId::Diamond, args.Get<int>(0)};
    underway_.emplace(got_);
    GetItem<Text>("Root/Amount")->SetText(Format("+{0}", got_.count));
    Play("sfx_piggybank_smash");
  }

  void OnAndroidBackDown() override {
    // Underway is held from the opening to the first tap; resetting it also makes a second tap do
    // nothing, so the diamonds fly once.
    if (!underway_) return;
    underway_.reset();
    Rewards::Fly({got_}, GetItem("Root/Pig")->WorldPosition());
    Leave();
  }

  ItemData got_;
  std::optional<Underway> underway_;
};
REGISTER_WINDOW(PiggyBankRewardController, Paths::Reward, 240);

// What has dropped in while the player was at the board. It leaves by itself, or at a tap.
class PiggyBankRewardAniController : public UIWindow {
  // The count ends after 0.7 + 1 = 1.7 seconds, which leaves 0.9 to read the result. SecondsToStay
  // has to grow with the other two.
  static constexpr float SecondsToDrop = 0.7f, SecondsToCount = 1, SecondsToStay = 2.6f;

  void PrivateAwake() override { BindClick("Dim", {this, &PiggyBankRewardAniController::Leave}, {}, false); }
  void OnAndroidBackDown() override { Leave(); }
  void OnCloseWindow(bool) override { EventDispatcher::DispatchEvent(Events::NextCall); }

  void OnOpenWindow(const OpenArgs& args) override {
    // The view must be taken before ShowPending, since it holds the old amount and the gain apart:
    // 180 and 12, counted up to 192.
    view_ = BankView::Of(args);
    GetItem<Text>("Root/Gain")->SetText(Format("+{0}", view_.pending));
    Piggy().ShowPending();
    // The count waits for the drop, so the old amount is drawn now.
    Show(view_.diamonds);
    Count(view_.diamonds, view_.diamonds + view_.pending, SecondsToCount, {this, &PiggyBankRewardAniController::Show})
        .Delay(SecondsToDrop);
    Play("sfx_ui_pigbank_getdiamond");
    LarkmoorBiManager::SendGameEvent(GameEventPiggyBankAnimationShow);
    After(SecondsToStay, [this] { Leave(); });
  }

  void Show(int64_t amount) {
    FillPig(*GetItem<Image>("Root/Pig"), view_.bank, amount);
    GetItem<Slider>("Root/Progress")->SetValue(float(amount) / float(std::max(view_.bank.RewardUp, 1)));
    GetItem<Text>("Root/Progress/ProgressText")
        ->SetText(amount >= view_.bank.RewardUp ? Localized("UI_piggybank_full_short")
                                                : Format("{0}/{1}", amount, view_.bank.RewardUp));
  }

  BankView view_;
};
REGISTER_WINDOW(PiggyBankRewardAniController, Paths::Gain, BankView::Sample());

}  // namespace larkmoor
