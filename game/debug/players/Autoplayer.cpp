// autoplay MINUTES [calmly] [GOAL]: plays as a sensible person would, for so long or until all rooms are finished, or
// the goal is reached (game/flow/SensibleMove.h), and buys nothing for money. Where there is only waiting left after
// the first hour it goes away for a while, which doesn't count as play. A finished game it plays on, until there is
// nothing more to do that day. It tells when it reached what, and fails when it gets no further or the diary finds
// fault with a game that it has seen begin.
#include <array>
#include <deque>
#include <sstream>

#include "engine/app/Script.h"
#include "engine/app/Trace.h"
#include "engine/ui/Screen.h"
#include "game/core/Format.h"
#include "game/core/TextParse.h"
#include "game/debug/GuideCommands.h"
#include "game/debug/players/AttentivePlayer.h"
#include "game/debug/players/BoardPlayer.h"
#include "game/debug/players/Diary.h"
#include "game/debug/players/Hand.h"
#include "game/debug/players/RoomPlayer.h"
#include "game/debug/players/SensibleMoves.h"
#include "game/events/daily/OnlineRewardsModel.h"
#include "game/events/frame/LossWarning.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/SensibleMove.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/view/MergeBoard.h"
#include "game/sdk/network/APIManager.h"
#include "game/showroom/UIMainHome.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/wallet/HotelEnergyModel.h"
#include "game/wallet/HotelExperenceModel.h"

namespace larkmoor {
namespace {

// All times are seconds.
struct Pace {
  double pause;    // between two moves
  double serving;  // between two taps in a level
  double reading;  // of a window that has just come
  double news;     // something new comes at least so often after the first hour
};
constexpr Pace Brisk{0.3, AttentivePlayer::Quick, 1.2, 25 * 60}, Calm{1.7, AttentivePlayer::Ordinary, 2, 75 * 60};

constexpr double LongestEntrance = 10;     // of a window, until its buttons are there
constexpr double LongestStandstill = 900;  // a level may be lost a few times
constexpr double LongestVisit = 300;       // to the board of an event
constexpr double BetweenVisits = 25 * 60;  // to the same one
constexpr double LongestMerging = 300;     // while a place waits for stars
constexpr int Absence = 60 * 60;

constexpr int LowEnergy = 5;
constexpr size_t Remembered = 14;  // happenings, to tell how it got stuck

// What to do in a window: tap the first of these parts that can be reached, or leave it to a routine.
struct Habit {
  std::string_view window;
  std::vector<std::string_view> parts;
  Routine (*play)() = nullptr;
};

Routine GiveAName() {
  const std::string window = UIManager::Instance().FocusPath();
  co_await Hand::Touch(Hand::PartOf(window, "Root/InputField"));
  GameInput().Type("Robin");
  co_await Frames{2};
  co_await Hand::Touch(Hand::PartOf(window, "Root/ContinueButton"));
}

const Habit Habits[] = {
    {"PrivacyPolicy/PrivacyPolicy", {"Root/Answers/AgreeButton"}},
    {"VexloUI/Common/Notice", {"Root/MiddleGroup/ButtonGroup/YesButton"}},
    {"Merge/MergeTask", {}, BoardPlayer::FillAnOrder},
    {"Merge/MergeLevelTips", {"Root/Button"}},
    {OnlineRewardsModel::Window, {}, RoomPlayer::OpenTheParcel},
    {Exhibition::UIMainHome::Path, {}, RoomPlayer::InTheShowroom},
    {"VexloUI/Mail/FBMailBox", {}, RoomPlayer::ReadALetter},
    {"Merge/MergeWarning", {"Root/Button"}},
    {"Home/UIDecorationNodeUnlock", {"Root/Unlock"}},
    {"Home/ADSRewardUI", {"Prompt/RewardButton/Button"}},
    {"VexloUI/BluePrint/blueprint", {"BG"}},
    {"VexloUI/LackOfStar/LackOfStar", {"Root/PlayButton"}},
    {"VexloUI/MapFinished/MapFinished", {"Root/OkButton"}},
    {UINameConst::JournalUpgradeUI, {"Root/Button"}},
    {UINameConst::GiftBagWindow, {"Dim"}},
    {UINameConst::UpgradeUI, {}, RoomPlayer::BuyAnUpgrade},
    {UINameConst::DeliveryUI, {"Root/OKButton"}},
    {UINameConst::LevelObjUI, {"Root/LevelGroup/PlayButtonGroup"}},
    {UINameConst::LevelResult, {"Root/ButtonGroup/ContinueButton"}},
    {UINameConst::LevelFail, {"Root/ButtonGroup/UpgradeButton"}},
    {"VexloUI/GameUI/RavadIvodUI", {}},
    {"RankList/MergeRankingListDownLoad", {"Root/PlayButton"}},
    {"RankList/MergeRankingListWaiting", {}, GiveAName},
    {"EventMarchCooking2022/MergeClaimEnterName", {}, GiveAName},
    {"EventLevelRace/EventRaceLogin", {"Root/PlayButton"}},
    {"EventMarchCooking2022/UIMain", {}, RoomPlayer::CookADish},
    {"MergePlumbing/MergePlumbingRv", {"Root/Button"}},
};

// In any other window the first of these is tapped, wherever it stands; without one, the back key is pressed.
constexpr std::string_view Answers[] = {"ClaimButton", "CollectButton", "ContinueButton", "OKButton", "CloseButton"};

// These belong to a scene, and are played as a part of it.
constexpr std::string_view Scenery[] = {"", UINameConst::UIMainGroup, UINameConst::UIDecorationMain,
                                        UINameConst::MergeMain};

// `overdue`: it has been there for so long that the parts of its habit won't come any more.
Routine AnswerWindow(std::string window, std::string_view goal, bool overdue) {
  if (SensibleMoves::Next(window, goal)) co_return co_await SensibleMoves::Make(window, goal);
  if (const auto habit = std::ranges::find(Habits, window, &Habit::window); habit != std::end(Habits)) {
    if (habit->play) co_return co_await habit->play();
    for (const std::string_view path : habit->parts) {
      if (const auto part = Hand::PartOf(window, path); Hand::Reaches(part)) co_return co_await Hand::Touch(part);
    }
    if (habit->parts.empty() || !overdue) co_return;
  }
  if (UIManager::Instance().GetOpenedWindowByPath<LossWarning>(window))
    co_return co_await Hand::Touch(Hand::PartOf(window, "Root/QuitButton"));
  for (const std::string_view name : Answers) {
    for (const auto& button : Hand::Tappables()) {
      if (button->Name() == name && Hand::Reaches(button)) co_return co_await Hand::Touch(button);
    }
  }
  co_await Hand::PressEscape();
}

// A board or a room of its own.
struct EventPlace {
  std::string_view button;  // at home
  double visitedAt = -BetweenVisits;
};

class Autoplayer : public Referable {
 public:
  Autoplayer(const Pace& pace, const PlayersGoal* goal) : pace_(pace), goal_(goal), diary_(pace.news) {
    Trace::Told().Add(this, [this](std::string_view kind, std::string_view what) {
      if (kind != "open" && kind != "close" && kind != "scene" && kind != "tap") return;
      lately_.push_back(Format("{0} {1}", kind, what));
      if (lately_.size() > Remembered) lately_.pop_front();
    });
  }
  ~Autoplayer() { Log::Info(diary_.Text()); }

  Routine Play(double seconds) {
    for (const double end = Now() + seconds; Now() < end;) {
      co_await RealSeconds{AttentivePlayer::IsServing() ? pace_.serving : pace_.pause};
      if (IsInside()) {
        diary_.Look();
        if (goal_ && goal_->reached()) {
          diary_.Note(Format("the {0} is finished", goal_->name));
          break;
        }
        const bool finished = !goal_ && RoomPlayer::IsAllFinished();
        if (!playsOn_) playsOn_ = finished;
        if (finished && !*playsOn_) {
          diary_.Finished();
          break;
        }
      }
      if (isBored_) break;
      if (diary_.SinceLastChange() > LongestStandstill) GiveUp();
      co_await Move();
    }
    if (const std::string broken = diary_.BrokenPromises(); !broken.empty())
      throw std::runtime_error("the game isn't what it should be:" + broken);
  }

 private:
  static double Now() { return GameClock().RealTime(); }
  static SceneType Scene() { return SceneFsm::Instance().GetCurrSceneType(); }
  static bool IsInside() { return Scene() == SceneType::Home || Scene() == SceneType::Merge; }

  Routine Move() {
    const std::string focus = UIManager::Instance().FocusPath();
    if (Scene() == SceneType::RavadIvod) {
      forStars_ = false;
      lastLevelAt_ = Now();
    }
    if (IsGuided()) co_return co_await FollowTheHand();
    if (std::exchange(lastFocus_, focus) != focus) {
      focusSince_ = Now();
      co_return co_await RealSeconds{pace_.reading};
    }
    if (AttentivePlayer::IsServing()) {
      co_await AttentivePlayer::ServeOnce();
    } else if (!std::ranges::count(Scenery, focus)) {
      co_await AnswerWindow(focus, goal_ ? goal_->name : "", Now() - focusSince_ > LongestEntrance);
    } else if (HotelExperenceModel::Instance().IsCanLevelUp() && Hand::Reaches(Medal())) {
      co_await Hand::Touch(Medal());
    } else if (Scene() == SceneType::Home && goal_) {
      co_await Hand::Touch(UIMainGroupController::Instance()->GetButton(goal_->button));
    } else if (Scene() == SceneType::Home && !RoomPlayer::HasWork() && PlaceToVisit()) {
      co_await VisitEvent(*PlaceToVisit());
    } else if (Scene() == SceneType::Home) {
      co_await RoomPlayer::AtHome(forStars_ && Energy() > 0);
    } else if (Scene() == SceneType::Chapter) {
      co_await RoomPlayer::OnTheMap();
    } else if (Scene() == SceneType::Merge && MergeBoard::Instance()) {
      co_await OnTheBoard();
    }
  }

  // An event that it hasn't visited for a while.
  EventPlace* PlaceToVisit() {
    const auto hud = UIMainGroupController::Instance();
    const auto isDue = [&](const EventPlace& place) {
      return hud && hud->GetButton(place.button) && Now() - place.visitedAt > BetweenVisits;
    };
    const auto found = std::ranges::find_if(eventPlaces_, isDue);
    return found == eventPlaces_.end() ? nullptr : &*found;
  }

  // Its button may have to be scrolled into sight first.
  Routine VisitEvent(EventPlace& place) {
    const auto button = UIMainGroupController::Instance()->GetButton(place.button);
    if (Hand::Reaches(button)) visitedAt_ = place.visitedAt = Now();
    co_await Hand::Touch(button);
  }

  // It plays a level whenever it comes home to a place that asks for stars, and goes there for one after a while of
  // merging, or when the board has nothing to do, or soon won't have. Before it gives up it looks at home for something
  // else.
  Routine OnTheBoard() {
    auto move = BoardPlayer::NextMove();
    const auto back = [] { return Hand::Touch(Hand::PartOf(UINameConst::MergeMain, "Root/BackBtn")); };
    if (MergeManager::Instance().boardType() != BoardType::defaultBoard)
      return move && Now() - visitedAt_ < LongestVisit ? std::move(*move) : back();
    forStars_ = true;
    const bool change = !move || Energy() <= LowEnergy || Now() - lastLevelAt_ > LongestMerging;
    const bool levelIsDue = change && RoomPlayer::WantsLevel() && Energy() > 0;
    if (levelIsDue || RoomPlayer::HasWork()) return back();
    const bool looked = std::exchange(hasLookedAtHome_, !move);
    if (move) return std::move(*move);
    if (diary_.InFirstHour()) return Idle();
    if (!looked) return back();
    hasLookedAtHome_ = false;
    isBored_ = *playsOn_;
    return isBored_ ? back() : GoAway();
  }

  Routine Idle() {
    co_await RealSeconds{pace_.reading};
    diary_.Idled(pace_.reading + pace_.pause);
  }

  Routine GoAway() {
    Clock& clock = World::Current().clock;
    clock.SetDeviceTime(clock.DeviceShows() + Absence * 1000);
    diary_.WentAway(Absence);
    APIManager::Instance().HeartBeat();  // as the game would have meanwhile
    co_await RealSeconds{pace_.reading};
  }

  static Ref<SceneObject> Medal() { return Hand::PartOf(UINameConst::UICurrencyGroup, "Root/ExperienceButton"); }
  static int Energy() { return HotelEnergyModel::Instance().EnergyNumber(); }

  [[noreturn]] void GiveUp() const {
    std::string story = Format("stuck in the scene {0}, with these windows:\n{1}\nafter:", Trace::Scene(),
                               UIManager::Instance().Describe());
    for (const std::string& happening : lately_) story += "\n  " + happening;
    throw std::runtime_error(story);
  }

  const Pace pace_;
  const PlayersGoal* const goal_;  // none: all rooms
  Diary diary_;
  std::array<EventPlace, 3> eventPlaces_{{{"EggHunt"}, {"Plumbing"}, {"Season"}}};
  double visitedAt_ = 0;          // the last of them
  std::optional<bool> playsOn_;   // all rooms were finished when it began
  bool isBored_ = false;          // and there is nothing more to do today
  bool hasLookedAtHome_ = false;  // since the board had nothing to do any more
  double lastLevelAt_ = 0;
  bool forStars_ = false;  // it hasn't played a level since it was on the board
  std::string lastFocus_;
  double focusSince_ = 0;
  std::deque<std::string> lately_;
};

Routine Autoplay(std::string rest) {
  std::istringstream words(rest);
  std::string minutes;
  words >> minutes;
  const Pace* pace = &Brisk;
  const PlayersGoal* goal = nullptr;
  for (std::string word; words >> word;) {
    const auto named = std::ranges::find(Registered<PlayersGoal>(), word, &PlayersGoal::name);
    if (word == "calmly") {
      pace = &Calm;
    } else if (named != Registered<PlayersGoal>().end()) {
      goal = &*named;
    } else {
      throw std::runtime_error("can't play " + word);
    }
  }
  Autoplayer player(*pace, goal);
  co_await player.Play(60 * CommonUtils::Parse<float>(minutes, 1));
}

const bool autoplayCommand = Script::AddLong("autoplay", Autoplay);

}  // namespace
}  // namespace larkmoor
