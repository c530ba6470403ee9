// wander MINUTES: taps, drags and presses Escape at random, also in the middle of animations; now and then it makes
// a good move, hours pass, or an earlier save takes the place of this one. Fails when nothing answers any more, or when
// there is no way home.
#include "engine/app/Script.h"
#include "engine/app/Trace.h"
#include "engine/ui/Screen.h"
#include "game/core/TextParse.h"
#include "game/debug/GuideCommands.h"
#include "game/debug/players/AttentivePlayer.h"
#include "game/debug/players/BoardPlayer.h"
#include "game/debug/players/Hand.h"
#include "game/debug/players/RoomPlayer.h"
#include "game/debug/players/SensibleMoves.h"
#include "game/flow/SceneFsm.h"
#include "game/merge/view/MergeBoard.h"
#include "game/sdk/account/ProfileSync.h"
#include "game/sdk/protocol/Profile.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/ui/NoticeController.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

// Seconds
constexpr double LongestPause = 0.7;    // between two moves; most are much shorter
constexpr double LongestSilence = 120;  // in which no window comes or goes
constexpr double LongestAbsence = 420;  // from the home: a level, its second chances and its result fit in
constexpr double LongestDoze = 60;
constexpr float LongestService = 90;  // of a level's guests, without a slip

constexpr int LongestRun = 8;     // good moves on the board
constexpr int LongestNight = 30;  // hours

class Wanderer : public Referable {
 public:
  Wanderer() {
    Trace::Told().Add(this, [this](std::string_view kind, std::string_view) {
      if (kind == "open" || kind == "close" || kind == "scene") lastAnswer_ = Now();
    });
  }

  Routine Wander(double seconds) {
    for (const double end = Now() + seconds; Now() < end || AsksAboutLeaving();) {
      co_await Move();
      co_await RealSeconds{LongestPause * std::pow(chance_.Float(), 2)};
      if (IsHome()) lastHome_ = Now();
      if (AttentivePlayer::IsServing()) lastAnswer_ = Now();  // a level has few windows
      if (Now() - lastAnswer_ > LongestSilence) GiveUp("nothing answers");
      if (Now() - lastHome_ > LongestAbsence) GiveUp("there is no way home");
    }
  }

 private:
  static double Now() { return GameClock().RealTime(); }

  static bool IsHome() { return SceneFsm::IsInHome() && UIManager::Instance().FocusPath() == UINameConst::UIMainGroup; }

  static bool AsksAboutLeaving() {
    const auto notice = UIManager::Instance().GetOpenedWindowByPath<NoticeController>(NoticeController::Path);
    return notice && notice->Data().DescString == "UI_quit_game_tips_text";
  }

  [[noreturn]] static void GiveUp(const std::string& why) {
    throw std::runtime_error(why + " in the scene " + Trace::Scene() + ", with these windows:\n" +
                             UIManager::Instance().Describe());
  }

  Routine Move() {
    const float what = chance_.Float();
    if (AsksAboutLeaving() || what < 0.06f) return Hand::PressEscape();
    if (what < 0.09f && AttentivePlayer::IsServing()) return Doze();
    if (what < 0.26f) return LuckyMove();
    if (what < 0.34f) return Hand::Tap(Anywhere());
    if (what < 0.48f) {
      const Vec2 from = Anywhere();
      return Hand::Drag(from, chance_.Chance(0.5f) ? Anywhere() : Lerp(from, Anywhere(), 0.2f), chance_.Int(1, 12));
    }
    if (what > 0.998f) MeetConflict();
    if (0.994f < what && what < 0.998f) LetTimePass();
    return Hand::Tap(AnyButton());
  }

  // Another device has sent a save, of a while ago. What the player is looking at may not be in it.
  void MeetConflict() {
    const StorageManager& storage = StorageManager::Instance();
    const bool uploading = storage.RemoteVersionSYN() != storage.RemoteVersionACK();
    if (ProfileSync::Instance().InConflict() || uploading) return;
    Log::Info("another device sends its save");
    ProfileSync::Instance().OpenConflict(
        {.Json = std::exchange(earlier_, storage.ToJson()), .Version = storage.RemoteVersionACK()},
        chance_.Chance(0.5f));
  }

  // The day turns and events end, wherever the player is.
  void LetTimePass() {
    Clock& clock = World::Current().clock;
    clock.SetDeviceTime(clock.DeviceShows() + int64_t(chance_.Int(1, LongestNight)) * 3600'000);
  }

  // In a level; or it would always give up before it has lost.
  static Routine Doze() {
    const double end = Now() + LongestDoze;
    co_await Until{[end] { return !AttentivePlayer::IsServing() || IsGuided() || Now() > end; }};
  }

  // Chance alone would never make the drags that a guide insists on, fill an order or win a level.
  Routine LuckyMove() {
    if (IsGuided()) co_return co_await FollowTheHand();
    if (const auto window = UIManager::Instance().FocusPath(); SensibleMoves::Next(window))
      co_return co_await SensibleMoves::Make(window);
    if (AttentivePlayer::IsServing()) co_return co_await AttentivePlayer::Serve(LongestService * chance_.Float());
    if (IsHome()) co_return co_await RoomPlayer::AtHome(chance_.Chance(0.5f));
    for (int i = chance_.Int(1, LongestRun); i > 0 && UIManager::Instance().FocusPath() == UINameConst::MergeMain;
         --i) {
      if (auto move = MergeBoard::Instance() ? BoardPlayer::NextMove() : std::nullopt) co_await std::move(*move);
    }
  }

  Vec2 Anywhere() { return CanvasArea.Min() + CanvasArea.Size() * Vec2{chance_.Float(), chance_.Float()}; }

  // Rather one that is new to it, or it would spend its day in the window with the most buttons.
  Vec2 AnyButton() {
    std::multimap<float, Ref<SceneObject>> buttons;
    for (const auto& button : Hand::Tappables())
      buttons.emplace(chance_.Float() * float(1 + taps_[button->Path()]), button);
    for (const auto& [boredom, button] : buttons) {
      if (!Hand::Reaches(button)) continue;
      ++taps_[button->Path()];
      return Hand::PlaceOf(*button);
    }
    return Anywhere();
  }

  Random chance_{uint64_t(GameRandom().Int(0, 1 << 30))};
  std::map<std::string, int> taps_;  // by path
  std::string earlier_ = StorageManager::Instance().ToJson();
  double lastAnswer_ = Now(), lastHome_ = Now();
};

Routine Wander(std::string minutes) {
  Wanderer wanderer;
  co_await wanderer.Wander(60 * CommonUtils::Parse<float>(minutes, 1));
}

const bool wanderCommand = Script::AddLong("wander", Wander);

}  // namespace
}  // namespace larkmoor
