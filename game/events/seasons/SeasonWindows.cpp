// The small windows around a season's room.
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/core/LocalizationManager.h"
#include "game/core/TimeText.h"
#include "game/events/battle_pass/BattlePassActivityModel.h"
#include "game/events/battle_pass/BattlePassMainUIController.h"
#include "game/events/battle_pass/SeasonWindow.h"
#include "game/events/frame/LossWarning.h"
#include "game/events/seasons/SeasonRoom.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/storage/StorageBattlePassActivity.h"
#include "game/shop/store/windows/UIStoreController.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

BattlePassActivityModel& Pass() { return BattlePassActivityModel::Instance(); }
Season& Present() { return Pass().carrier(); }

}  // namespace

// Tells how the season stands, with the time that is left, and leads to its room and its pass.
class BattlePassLoginUIController : public SeasonWindow {
 public:
  void OnUpdate() override {
    const int64_t lucky = Pass().luckyDaysLastTime();
    const bool countsLucky = notice_ == SeasonRoom::Notice::LuckyDays && lucky > 0;
    timer_->SetText(CommonUtils::FormatLongToTimeStr(countsLucky ? lucky : Present().GetStateLastTime()));
  }

 private:
  struct Look {
    const char *reportedAs, *picture, *text;
  };
  static constexpr Look Looks[] = {{"start", "begins", "season_invite"},
                                   {"ending", "begins", "season_invite_ending"},
                                   {"double", "begins", "season_invite_lucky"},
                                   {"ended", "reward_time", "season_invite_prizes"}};

  void PrivateAwake() override { BindClick("Root/PlayButton", {this, &BattlePassLoginUIController::OnPlayClick}); }

  void OnSeasonState() override { Show(); }

  void OnOpenWindow(const OpenArgs& args) override {
    notice_ = args.Get<SeasonRoom::Notice>(0, SeasonRoom::Notice::Begins);
    Pass().storage().isOpenedLoginUI = true;
    Show();
    HotelBI::SendGameEvent(HotelEventType::GameEventEasterdayNoticepop);
    Present().Report(CommonOpsEventAction::ShowEntry, {Looks[int(notice_)].reportedAs});
  }

  void Show() {
    if (Present().state() == Activity::State::InReward) notice_ = SeasonRoom::Notice::Ended;
    const Look& look = Looks[int(notice_)];
    GetItem<Image>("Root/Picture")->sprite = Present().Art(look.picture);
    GetItem<Text>("Root/BGGroup/Title")->SetTerm(Present().Title());
    const bool again = notice_ == SeasonRoom::Notice::Begins && Present().IsFurnished();
    GetItem<Text>("Root/Text")->SetTerm(IsAllDone() ? "season_invite_done" : again ? "season_invite_pass" : look.text);
    GetItem<Text>("Root/PlayButton/Text")->SetTerm(IsAllDone() ? "UI_button_ok" : "season_visit");
  }

  bool IsAllDone() const {
    return notice_ == SeasonRoom::Notice::Ended && !Pass().hasUnclaimedReward() && !Present().CanPayNext();
  }

  void OnPlayClick() {
    Leave();
    if (IsAllDone()) return;
    Present().Report(CommonOpsEventAction::Play, {int(Pass().storage().totalCoins)});
    HotelBI::SendGameEvent(HotelEventType::GameEventBattlepassEntrance);
    if (Present().IsInRoom()) return void(BattlePassMainUIController::OpenAuto(true));
    Present().Visit(true);
  }

  TransformBind<Text> timer_{this, "Root/Timer/Text"};
  SeasonRoom::Notice notice_ = SeasonRoom::Notice::Begins;
};
REGISTER_WINDOW(BattlePassLoginUIController, SeasonRoom::Invitation);

// The last pass is over.
class BattlePassEndController : public UIWindow {
  void PrivateAwake() override { BindClick("Root/OkButton", {this, &BattlePassEndController::Leave}); }
};
REGISTER_WINDOW(BattlePassEndController, SeasonRoom::End);

// Any amount of the season's currency, by a slider.
class ActivityExchangeUIController : public SeasonWindow {
  void PrivateAwake() override {
    slider_->onChange.Set(this, [this](float) { Show(); });
    BindClick("Root/MinusButton", [this] { slider_->SetValue(slider_->value - 1); });
    BindClick("Root/PlusButton", [this] { slider_->SetValue(slider_->value + 1); });
    BindClick("Root/BuyButton", {this, &ActivityExchangeUIController::Buy});
    Show();
  }

  int Chosen() const { return int(slider_->value); }

  void Show() {
    GetItem<Text>("Root/CountText")->SetText("x" + std::to_string(Chosen()));
    GetItem<Text>("Root/BuyButton/Text")->SetText(std::to_string(Present().DiamondsFor(Chosen())));
    GetItem<Button>("Root/MinusButton")->SetInteractable(slider_->value > slider_->min);
    GetItem<Button>("Root/PlusButton")->SetInteractable(slider_->value < slider_->max);
  }

  void Buy() {
    const bool bought = Present().BuyCurrency(Chosen());
    bought ? Rewards::Fly({{Present().CurrencyId(), Chosen()}}, GetItem("Root/Picture")->WorldPosition())
           : void(UIStoreController::Open());
    Leave();
  }

  TransformBind<Slider> slider_{this, "Root/Slider"};
};
REGISTER_WINDOW(ActivityExchangeUIController, SeasonRoom::Exchange);

// What a place still lacks: the next level brings it, or diamonds do.
class ActivityNotEnoughUIController : public SeasonWindow {
  void PrivateAwake() override {
    BindClick("Root/Buttons/PlayButton", [this] {
      Leave();
      SeasonRoom::Play();
    });
    BindClick("Root/Buttons/BuyButton", {this, &ActivityNotEnoughUIController::Buy});
  }

  void OnOpenWindow(const OpenArgs& args) override {
    lacking_ = std::max(args.Get<int>(0) - Present().Balance(), 0);
    pay_ = args.Get<Callback<>>(1);
    const bool over = Present().state() == Activity::State::InReward;
    GetItem<Text>("Root/Text")->SetText(Localized(over ? "season_lacking_over" : "season_lacking", lacking_));
    GetItem<Text>("Root/Buttons/BuyButton/Text")->SetText(std::to_string(Present().DiamondsFor(lacking_)));
    GetItem("Root/Buttons/PlayButton")->SetActive(!over);
  }

  void Buy() {
    const bool bought = lacking_ == 0 || Present().BuyMissing(lacking_);
    Leave();
    bought ? pay_() : void(UIStoreController::Open());
  }

  int lacking_ = 0;
  Callback<> pay_;
};
REGISTER_WINDOW(ActivityNotEnoughUIController, SeasonRoom::NotEnough, 9, Callback<>());

// Whoever gives up a level loses what guests have brought.
class BattlePassWarningController : public LossWarning {
  void Show(int presents) override { GetItem<Text>("Root/CountText")->SetText("x" + std::to_string(presents)); }
};
REGISTER_WINDOW(BattlePassWarningController, SeasonRoom::Warning, Callback<>(), Callback<>(), 3);

}  // namespace larkmoor
