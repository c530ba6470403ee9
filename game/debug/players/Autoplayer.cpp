// autoplay MINUTES: plays as a sensible person would, for so long or until all rooms are finished, and buys nothing for
// money. Where there is only waiting left it goes away for a while, which doesn't count as play. It tells when it
// reached what, and fails when it gets no further.
#include <deque>
#include <set>

#include "engine/app/Script.h"
#include "engine/app/Trace.h"
#include "engine/ui/Screen.h"
#include "game/core/Format.h"
#include "game/core/TextParse.h"
#include "game/debug/GuideCommands.h"
#include "game/debug/players/AttentivePlayer.h"
#include "game/debug/players/BoardPlayer.h"
#include "game/debug/players/Hand.h"
#include "game/debug/players/RoomPlayer.h"
#include "game/events/daily/OnlineRewardsModel.h"
#include "game/flow/SceneFsm.h"
#include "game/home/rooms/DecorationProgressAwardsManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/view/MergeBoard.h"
#include "game/sdk/network/APIManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/wallet/HotelEnergyModel.h"
#include "game/wallet/HotelExperenceModel.h"

namespace larkmoor {
namespace {

// Seconds
constexpr double Pause = 0.3;              // between two moves
constexpr double Reading = 1.2;            // of a window that has just come
constexpr double LongestStandstill = 600;  // a level may be lost a few times
constexpr int Absence = 60 * 60;

constexpr int LowEnergy = 5;
constexpr size_t Remembered = 14;  // happenings, to tell how it got stuck

// What to do in a window: tap the first of these parts that can be reached, or leave it to a routine.
struct Habit {
  std::string_view window;
  std::vector<std::string_view> parts;
  Routine (*play)() = nullptr;
};
const Habit Habits[] = {
    {"PrivacyPolicy/PrivacyPolicy", {"Root/Answers/AgreeButton"}},
    {"Merge/MergeTask", {}, BoardPlayer::FillAnOrder},
    {"Merge/MergeLevelTips", {"Root/Button"}},
    {OnlineRewardsModel::Window, {}, RoomPlayer::OpenTheParcel},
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
    {"VexloUI/GameUI/RavadIvodUI", {}},
};

// In any other window the first of these is tapped, wherever it stands; without one, the back key is pressed.
constexpr std::string_view Answers[] = {"ClaimButton", "CollectButton", "ContinueButton", "OKButton", "CloseButton"};

// These belong to a scene, and are played as a part of it.
constexpr std::string_view Scenery[] = {"", UINameConst::UIMainGroup, UINameConst::UIDecorationMain,
                                        UINameConst::MergeMain};

Routine AnswerWindow(std::string window) {
  const auto habit = std::ranges::find(Habits, window, &Habit::window);
  if (habit == std::end(Habits)) {
    for (const std::string_view name : Answers) {
      for (const auto& button : Hand::Tappables()) {
        if (button->Name() == name && Hand::Reaches(button)) co_return co_await Hand::Touch(button);
      }
    }
    co_return co_await Hand::PressEscape();
  }
  if (habit->play) co_return co_await habit->play();
  for (const std::string_view path : habit->parts) {
    if (const auto part = Hand::PartOf(window, path); Hand::Reaches(part)) co_return co_await Hand::Touch(part);
  }
}

class Autoplayer : public Referable {
 public:
  Autoplayer() {
    Trace::Told().Add(this, [this](std::string_view kind, std::string_view what) {
      if (kind != "open" && kind != "close" && kind != "scene" && kind != "tap") return;
      if (kind == "open" && seen_.emplace(what).second) Note(Format("first sight of {0}", what));
      lately_.push_back(Format("{0} {1}", kind, what));
      if (lately_.size() > Remembered) lately_.pop_front();
    });
  }
  ~Autoplayer() { Log::Info("played, and away:" + diary_); }

  Routine Play(double seconds) {
    for (const double end = Now() + seconds; Now() < end;) {
      co_await RealSeconds{Pause};
      if (IsInside()) {
        if (RoomPlayer::IsAllFinished()) co_return Note("all rooms are finished");
        KeepDiary();
      }
      if (Now() - lastChange_ > LongestStandstill) GiveUp();
      co_await Move();
    }
  }

 private:
  static double Now() { return GameClock().RealTime(); }
  static SceneType Scene() { return SceneFsm::Instance().GetCurrSceneType(); }
  static bool IsInside() { return Scene() == SceneType::Home || Scene() == SceneType::Merge; }

  Routine Move() {
    const std::string focus = UIManager::Instance().FocusPath();
    if (IsGuided()) co_return co_await FollowTheHand();
    if (std::exchange(lastFocus_, focus) != focus) co_return co_await RealSeconds{Reading};
    if (Scene() == SceneType::RavadIvod && AttentivePlayer::ServeOnce()) {
      forStars_ = false;
    } else if (!std::ranges::count(Scenery, focus)) {
      co_await AnswerWindow(focus);
    } else if (HotelExperenceModel::Instance().IsCanLevelUp() && Hand::Reaches(Medal())) {
      co_await Hand::Touch(Medal());
    } else if (Scene() == SceneType::Home) {
      co_await RoomPlayer::AtHome(forStars_);
    } else if (Scene() == SceneType::Chapter) {
      co_await RoomPlayer::OnTheMap();
    } else if (Scene() == SceneType::Merge && MergeBoard::Instance()) {
      co_await OnTheBoard();
    }
  }

  // Levels are for when the board has nothing to do, or soon won't have.
  Routine OnTheBoard() {
    auto move = BoardPlayer::NextMove();
    forStars_ = RoomPlayer::LacksStars() && Energy() > 0 && (!move || Energy() <= LowEnergy);
    if (forStars_ || RoomPlayer::HasWork()) return Hand::Touch(Hand::PartOf(UINameConst::MergeMain, "Root/BackBtn"));
    return move ? std::move(*move) : GoAway();
  }

  Routine GoAway() {
    if (away_ == 0) Note(Format("has to wait for the first time, with {0} energy", Energy()));
    Clock& clock = World::Current().clock;
    clock.SetDeviceTime(clock.DeviceTime() + Absence * 1000);
    away_ += Absence;
    APIManager::Instance().HeartBeat();  // as the game would have meanwhile
    co_await RealSeconds{Reading};
  }

  static Ref<SceneObject> Medal() { return Hand::PartOf(UINameConst::UICurrencyGroup, "Root/ExperienceButton"); }
  static int Energy() { return HotelEnergyModel::Instance().EnergyNumber(); }

  void KeepDiary() {
    const int progress = DecorationProgressAwardsManager::Instance().GetRoomDecoProgress();
    const int level = ClientMgr::Instance().CurLevelId;
    std::vector<int> board;
    for (const MergeCell& cell : MergeManager::Instance().Cells()) board.push_back(cell.Id());
    if (progress != progress_) Note(Format("progress {0}, with {1} energy", progress, Energy()));
    if (level != level_) Note(Format("level {0}", level));
    if (progress != progress_ || level != level_ || board != board_) lastChange_ = Now();
    std::tie(progress_, level_, board_) = std::tie(progress, level, board);
  }

  void Note(const std::string& what) {
    const int played = int(Now());
    diary_ += Format("\n  {0:D3}:{1:D2}  {2:F1} h  {3}", played / 60, played % 60, away_ / 3600.0, what);
  }

  [[noreturn]] void GiveUp() const {
    std::string story = Format("stuck in the scene {0}, with these windows:\n{1}\nafter:", Trace::Scene(),
                               UIManager::Instance().Describe());
    for (const std::string& happening : lately_) story += "\n  " + happening;
    throw std::runtime_error(story);
  }

  bool forStars_ = false;  // it is on its way to a level
  std::string lastFocus_;
  int away_ = 0;  // seconds in all

  int progress_ = 0, level_ = 0;
  std::vector<int> board_;
  double lastChange_ = Now();
  std::set<std::string> seen_;
  std::deque<std::string> lately_;
  std::string diary_;
};

Routine Autoplay(std::string minutes) {
  Autoplayer player;
  co_await player.Play(60 * CommonUtils::Parse<float>(minutes, 1));
}

const bool added = Script::AddLong("autoplay", Autoplay);

}  // namespace
}  // namespace larkmoor
