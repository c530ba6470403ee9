/*
 * Presents a won level: the star flies off, the coins are counted up while the bonus rows send
 * sparks, then the coins fly and the buttons appear. Opening stores the amounts, fills the window
 * and starts the Show routine, which sets the pace for the rest. Stars and coins are held back
 * from the counters by two Underway objects until their flights release them, and closing releases
 * whatever is left. A rewarded video repeats the count and the flight for a second, equal sum.
 */
#include "game/hotel/windows/LevelResultController.h"

#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ads/AdLogicManager.h"
#include "game/ads/AdPlacementMonitor.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/ResourceId.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/core/events/LevelEvents.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/hotel/windows/LevelGoals.h"
#include "game/hotel/windows/UIScheduleGroup.h"
#include "game/rewards/Rewards.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/rewards/flights/FlightTarget.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UINameConst.h"
#include "game/wallet/HotelCoinModel.h"

namespace larkmoor {
namespace {

using Result = LevelResultController;
constexpr double SecondsToAppear = 1, RowSpacing = 0.13;
constexpr float StarSeconds = 1, CountSeconds = 1.5f, DoublingSeconds = 1, SparkSeconds = 0.5f;
constexpr float StarShrinksTo = 0.3f;

}  // namespace

REGISTER_WINDOW(LevelResultController, UINameConst::LevelResult, [](Result& result) { result.ShowSample(); });

void Result::PrivateAwake() {
  AdRewardedVideoPlacementMonitor::Bind(*buttons_->Need("DoubleButton"), eAdReward::LevelResult);
  isPlayDefaultOpenAudio = false;
  BindClick("ContinueButton", {this, &Result::OnClickContinue}, buttons_.Get());
  BindClick("DoubleButton", {this, &Result::OnClickRV}, buttons_.Get());
  GetItem("EventGroup")->Add<UIScheduleGroup>()->Init(UIScheduleSource::LevelResult);
}

void Result::OnOpenWindow(const OpenArgs& args) {
  stars_ = args.Get<int>(0);
  money_ = args.Get<int>(1);
  // Both holds are in place before the window is filled and Show starts, so the counters can't
  // show the gains ahead of the flights.
  starsToCome_.emplace(ItemData{ResourceId::Star, stars_});
  coinsToCome_.emplace(ItemData{ResourceId::Coin, money_});
  // Stands in if no level is running, so the rows can still be filled.
  const LevelState none;
  Fill(args.Get<int>(2), args.Get<int>(3), RunningLevel() ? *RunningLevel() : none);

  AudioManager::Instance().PlaySound("sfx_ui_Account");
  AudioManager::Instance().PlaySound(GameRandom().Int(0, 2) ? "vo_Waiter_Welldone" : "vo_Manager_Welldone");
  Start(Show());
}

void Result::ShowSample() {
  // A Show still in progress would go on to overwrite the sample.
  StopRoutines();
  stars_ = 1;
  Fill(11004, 4, {.IsEnableLike = true, .LikeCount = 14});
  ShowBill();
  coins_->Find<Text>("Count")->SetText("128");
  buttons_->SetActive(true);
}

void Result::Fill(int levelId, int number, const LevelState& level) {
  const HotelLevelConfig* row = HotelConfigManager::Instance().GetHotelLevelConfigById(levelId);
  // Any level type but 0 marks the coins as doubled. It changes only the mark and the picture, not
  // the sum. A missing config row counts as type 0.
  const bool doubled = row && row->LevelType;
  GetItem<Text>("Root/BGGroup/Title")->SetText(Localized("UI_level_won", number));
  // A level that brought no star shows the trophy in its place.
  star_->Need("Star")->SetActive(stars_ > 0);
  star_->Need("Trophy")->SetActive(stars_ == 0);
  GetItem<Text>("Root/ResultGroup/Goal/Task")->SetText(LevelGoals::Of(levelId).Task());
  coins_->Need("DoubleMark")->SetActive(doubled);
  coins_->Find<Image>("Image")->sprite =
      doubled ? HotelUtils::GetCurLevelVectoryCoinDouble() : HotelUtils::GetCurLevelVectoryCoin();
  // Doubling is offered only if there are coins to double and a video can be shown. The button
  // sits in a group that Show turns on at the end, so it isn't visible yet.
  buttons_->Need("DoubleButton")
      ->SetActive(money_ > 0 && AdLogicManager::Instance().ShouldShowRV(eAdReward::LevelResult));
  FillRows(level);
}

void Result::FillRows(const LevelState& level) {
  const HotelWorldMapConfig& map = ClientMgr::Instance().CurMap();
  // Unlike the other rows, which show even a count of 0, this one needs at least one guest.
  const bool vips = level.IsEnableVipGuest && level.VipGuestCheckCount > 0;
  const struct {
    const char* name;
    bool shown;
    int count, coinsEach;
  } rows[] = {
      {"Likes", level.IsEnableLike, level.LikeCount, map.LikeMultiplier},
      {"Happy", level.IsEnableSmile, level.SatisfactionCount, map.SmileMultiplier},
      {"Room", level.IsEnableMatchRoom, level.MathRoomCount, map.RoomMultiplier},
      {"VIP", vips, level.VipGuestCheckCount, map.VIPMultiplier},
  };
  // Without a single row the whole block goes, not just its cards.
  rows_->SetActive(std::ranges::any_of(rows, [](const auto& row) { return row.shown; }));
  for (const auto& row : rows) {
    const auto card = rows_->Need(row.name);
    card->SetActive(row.shown);
    card->Find<Text>("Count")->SetText(Format("x{0}", row.count));
    // With 14 likes and a multiplier of 2, the row reads "x14" and "+28".
    card->Find<Text>("Coins")->SetText(Format("+{0}", row.count * row.coinsEach));
    card->Find<Image>("Coin")->sprite = HotelUtils::GetCurCoinSprite();
  }
}

// Goals without a row of their own point at the coin total, so the result is never empty for an
// unlisted type.
Ref<SceneObject> Result::RowOf(eConditionType goal) const {
  if (goal == eConditionType::Like) return rows_->Need("Likes");
  if (goal == eConditionType::Satisfaction) return rows_->Need("Happy");
  return goal == eConditionType::MatchRoom ? rows_->Need("Room") : coins_.Get();
}

// With a star, it leaves after 1 second, the bill opens at 1.5, and the count ends at about 3.
// Without one, the bill opens at 1 second.
Routine Result::Show() {
  co_await Seconds{SecondsToAppear};
  if (stars_ > 0) {
    FlyStar();
    co_await Seconds{StarSeconds / 2};
  }
  ShowBill();
  CountCoins(0, money_, CountSeconds);
  for (const auto& row : rows_->Children()) {
    // The wait comes before the check, so hidden rows take up their beat as well: if only the
    // third row is shown, its spark leaves after 0.39 seconds.
    co_await Seconds{RowSpacing};
    if (!row->ActiveSelf()) continue;
    EffectManager::Instance().FlyObject(
        EffectManager::LightTrail,
        {.srcPos = row->Need("Coins")->WorldPosition(), .endTrans = coins_->Need("Image"), .time = SparkSeconds});
  }
  // The sparks are sent while the count runs. Waiting for its end keeps the coins from flying off
  // before the total is reached.
  co_await counting_;
  // The buttons come last, so the player can't continue or start the video in the middle of the
  // count.
  FlyCoins({this, [this] { buttons_->SetActive(true); }});
}

void Result::ShowBill() {
  star_->Get<Animator>()->Play("aside");
  GetItem("Root/ResultGroup")->SetActive(true);
}

void Result::FlyStar() {
  const auto star = star_->Need("Star");
  // The star's hold is released on arrival, so the counter rises when the star gets there and not
  // before.
  EffectManager::Instance().FlyObject(star, {.srcPos = star->WorldPosition(),
                                             .endTrans = FlightTarget::Find(FlightPlace::Star),
                                             .time = StarSeconds,
                                             .action = {this, [this] { starsToCome_.reset(); }},
                                             .playEndScale = false,
                                             .scaleTo = StarShrinksTo,
                                             .spin = 360,
                                             .soundFlying = "sfx_ui_Common_Star",
                                             .soundAttach = "sfx_ui_Common_Star_down"});
}

void Result::CountCoins(int from, int to, float seconds) {
  const auto label = coins_->Find<Text>("Count");
  // Two counts running at once would both write to the label.
  counting_.Kill();
  counting_ = Count(from, to, seconds, {this, [label](int64_t coins) { label->SetText(Format("{0:N0}", coins)); }});
}

// The flight holds them back before this window lets go, so that the counter never runs to and fro.
void Result::FlyCoins(Callback<> then) {
  // With no coins an empty list is passed, but the callback still goes along, because Show relies
  // on it to bring up the buttons.
  const Rewards::Items coins{{ResourceId::Coin, money_}};
  Rewards::Fly(money_ > 0 ? coins : Rewards::Items{}, coins_->Need("Image")->WorldPosition(), std::move(then));
  coinsToCome_.reset();
}

// The coins are granted even if the window is gone by then.
void Result::OnClickRV() {
  AdLogicManager& ads = AdLogicManager::Instance();
  if (inVideo_ || !ads.ShouldShowRV(eAdReward::LevelResult)) return;
  AudioManager::Instance().StopAllSound();
  // Sum and world are copied now, so the grant needs neither this window nor the world that is
  // current when the video ends.
  const auto onEnd = [self = Ref(this), coins = money_, world = ClientMgr::Instance().CurWorldId()](bool watched) {
    // The hold must be back before the coins are added, or the counter would jump ahead of the
    // second flight.
    if (watched && self) self->coinsToCome_.emplace(ItemData{ResourceId::Coin, coins});
    if (watched) HotelCoinModel::Instance().AddCoinByWorldId(world, coins, BiEventBellcrest::ItemChangeReason::Ads);
    if (!self) return;
    self->inVideo_ = false;
    if (watched) self->ShowDoubled();
  };
  // Set before the call: if the callback ran at once, setting it afterwards would undo the
  // callback's reset and block the button.
  inVideo_ = true;
  if (!ads.TryShowRewardedVideo(eAdReward::LevelResult, onEnd)) inVideo_ = false;
}

void Result::ShowDoubled() {
  buttons_->Need("DoubleButton")->SetActive(false);
  // The sum itself stays as it was: 120 coins count on from 120 to 240, while the flight below
  // carries the second 120.
  CountCoins(money_, 2 * money_, DoublingSeconds);
  FlyCoins();
}

void Result::OnClickContinue() {
  EventDispatcher::DispatchEvent(Events::HOTEL_LEVEL_PASS_CONTINUE);
  Leave();
}

void Result::OnAndroidBackDown() {
  // Until the buttons are up, the back key does nothing, so the presentation can't be cut short
  // with it.
  if (buttons_->Active()) OnClickContinue();
}

void Result::OnCloseWindow(bool) {
  // The window may close before the flights have let go, and a hold left behind would keep the
  // gains out of the counters.
  starsToCome_.reset();
  coinsToCome_.reset();
  AudioManager::Instance().ResumeAllMusic();
  // Only a level that is no longer started is quit. One that has begun meanwhile is left alone.
  if (const auto level = RunningLevel(); level && !level->IsStart) ClientMgr::Instance().QuitLevel();
}

}  // namespace larkmoor
