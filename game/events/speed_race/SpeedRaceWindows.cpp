#include <map>
#include <optional>

#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/events/rivals/BoardList.h"
#include "game/events/rivals/Identity.h"
#include "game/events/speed_race/SpeedRaceActivityModel.h"
#include "game/events/speed_race/SpeedRaceTables.h"
#include "game/hotel/windows/LevelObjWindow.h"
#include "game/rewards/Rewards.h"
#include "game/rewards/Underway.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/TipBoxController.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

SpeedRaceActivityModel& Model() { return SpeedRaceActivityModel::Instance(); }

Ref<SceneObject> BoxAt(const Ref<SceneObject>& object, int place) {
  const auto* prize = Model().FindRankRewardConfig(place);
  object->SetActive(prize);
  if (prize) object->Get<Image>()->sprite = ConfigSprite(prize->BoxIcon);
  return object;
}

}  // namespace

// Invites to the race, until the player has passed the first level.
class SpeedRaceLoginUIController : public UIWindow {
 public:
  void OnUpdate() override { timer_->SetText(Model().GetActivityLeftTimeString()); }

 private:
  void OnInitWindowProperty(UIWindowProperty& property) override { property.bgMaskMode = UIWindowBgMaskMode::Black; }
  void PrivateAwake() override { BindClick("Root/PlayButton", {this, &SpeedRaceLoginUIController::OnPlayClick}); }
  void OnOpenWindow(const OpenArgs&) override { HotelBI::SendGameEvent(HotelEventType::GameEventSpeedrunPop); }
  void OnPlayClick() {
    LevelObjWindow::TryOpen(UIWindowType::Fixed);
    Leave();
  }

  TransformBind<Text> timer_{this, "Root/Timer/Text"};
};
REGISTER_WINDOW(SpeedRaceLoginUIController, SpeedRaceWindows::Login);

// A racer's way from the start to the prize of the place.
class SpeedRaceLane : public Component {
 public:
  void Show(const Race::Racer& racer) {
    Object().Need("Own")->SetActive(racer.IsPlayer());
    Object().Find<Text>("Name")->SetText(racer.name);
    Object().Find<Text>("Place")->SetText(std::to_string(racer.place));
    Object().Find<Image>("Cart/Portrait")->sprite = Rivals::PortraitSprite(racer.portrait);
    Object().Find<Text>("Cart/Count")->SetText(std::to_string(racer.done));
    const auto box = BoxAt(Object().Need("Box"), racer.place);
    box->Get<Button>()->onClick.Set(this, [box, place = racer.place] {
      if (const auto* prize = Model().FindRankRewardConfig(place))
        ShowPrizeOf(place, ItemData::Zip(prize->RewardIds, prize->RewardNums), box);
    });

    // It goes on from where it was last seen, unless that was another race.
    int& seen = seen_[racer.id];
    if (seen > racer.done) seen = racer.done;
    if (seen >= Model().Levels()) box->SetActive(false);  // the cart stands there
    if (seen == racer.done && driven_) return;
    const auto cart = Object().Need("Cart");
    if (!driven_) cart->SetPosition({At(seen), cart->Position().y});
    driven_ = true;
    if (seen != racer.done) MoveX(cart, At(racer.done), SecondsToDrive);
    seen = racer.done;
  }

  static constexpr float SecondsToDrive = 1;

 private:
  static float At(int done) {
    constexpr float Start = -150, End = 300, BehindFlag = 450;
    const int levels = std::max(Model().Levels(), 1);
    return done >= levels ? BehindFlag : Start + (End - Start) * float(done) / float(levels);
  }

  static inline std::map<int, int> seen_;  // levels, by racer
  bool driven_ = false;
};

// A prize that has been paid, and is still to be shown: until then the counters leave it out.
struct WonPrize {
  Rewards::Items items;
  std::vector<Underway> underway;

  explicit WonPrize(const Rewards::Items& got) : items(got), underway(got.begin(), got.end()) {}
};

// The five on their way. As the race ends it leads on to the prize.
class SpeedRaceMainUIController : public UIWindow {
 public:
  void OnUpdate() override {
    timer_->SetText(Model().GetActivityLeftTimeString());
    if (!prize_ && !Model().IsActivityOpened()) return Leave();
    const int64_t second = Activity::Now() / Activity::Second;
    if (std::exchange(second_, second) != second) Refresh();
  }

 private:
  void OnInitWindowProperty(UIWindowProperty& property) override { property.bgMaskMode = UIWindowBgMaskMode::Black; }

  void PrivateAwake() override {
    BindClick("Root/BGGroup/CloseButton", {this, &SpeedRaceMainUIController::GoOn});
    BindClick("Root/PlayButton", {this, &SpeedRaceMainUIController::OnClickEnterLevel});
    BindClick("Root/HelpButton",
              [this] { TipBoxController::ShowTipTop("UI_speedrun_help_level_desc", GetItem("Root/HelpButton")); });
  }

  void OnOpenWindow(const OpenArgs& args) override {
    if (args.Count() > 0) prize_.emplace(args.Get<Rewards::Items>(0));
    const bool over = prize_ || Model().IsFinished();
    GetItem("Root/PlayButton")->SetActive(!over);
    GetItem<Text>("Root/Text")
        ->SetText(prize_ ? Localized("UI_speedrun_end_rank", Model().Place())
                  : over ? Localized("UI_speedrun_over", Model().Place())
                         : Localized("UI_speedrun_process_level_desc", Model().Levels()));
    Refresh();
    if (prize_) After(SpeedRaceLane::SecondsToDrive + 1, [this] { GoOn(); });
  }

  // The player's lane is the middle one.
  void Refresh() {
    auto racers = Model().Racers();
    if (racers.empty()) return;
    std::rotate(racers.begin() + 2, racers.end() - 1, racers.end());
    for (size_t i = 0; i < racers.size(); ++i)
      GetItem(Format("Root/Lane{0}", i + 1))->GetOrAdd<SpeedRaceLane>()->Show(racers[i]);
  }

  void OnClickEnterLevel() {
    LevelObjWindow::TryOpen(UIWindowType::Fixed);
    Leave();
  }

  void GoOn() {
    if (prize_) UIManager::Instance().OpenWindow(UINameConst::SpeedRaceRewardUI, {prize_->items, Model().Place()});
    prize_.reset();
    Leave();
  }

  std::optional<WonPrize> prize_;
  int64_t second_ = 0;
  TransformBind<Text> timer_{this, "Root/Timer/Text"};
};
REGISTER_WINDOW(SpeedRaceMainUIController, SpeedRaceWindows::Main);

// The place, and the way to its prize.
class SpeedRaceRewardUIController : public UIWindow {
  void OnInitWindowProperty(UIWindowProperty& property) override { property.bgMaskMode = UIWindowBgMaskMode::Black; }
  void PrivateAwake() override {
    BindClick("Root/ClaimButton", {this, &SpeedRaceRewardUIController::OnAndroidBackDown});
  }

  void OnOpenWindow(const OpenArgs& args) override {
    prize_.emplace(args.Get<Rewards::Items>(0));
    place_ = args.Get<int>(1);
    GetItem<Text>("Root/Text")->SetText(Localized("UI_speedrun_end_rank", place_));
    BoxAt(GetItem("Root/Box"), place_);
    GetItem<Image>("Root/Portrait")->sprite = Rivals::PortraitSprite(Rivals::PlayersPortrait());
    const auto medal = GetItem("Root/Medal");
    medal->SetActive(place_ <= 3);
    if (place_ <= 3) medal->Get<Image>()->sprite = Assets::Get<Sprite>(Format("boards/medal{0}", place_));
    AudioManager::Instance().PlaySound("sfx_level_win");
  }

  void OnAndroidBackDown() override {
    if (!prize_) return;
    const Rewards::Items items = prize_->items;
    prize_.reset();
    const auto* row = Model().FindRankRewardConfig(place_);
    HotelBI::SendGameEvent(HotelEventType::GameEventSpeedrunReward, {place_});
    Rewards::ShowBox(items, GiftBoxType(row ? row->RewardBoxType : 0));
    Leave();
  }

  std::optional<WonPrize> prize_;
  int place_ = 0;
};
REGISTER_WINDOW(SpeedRaceRewardUIController, UINameConst::SpeedRaceRewardUI, Rewards::Items{{101, 20}, {601, 1}}, 1);

}  // namespace larkmoor
