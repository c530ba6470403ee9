// A player who does only what they are shown, and the testers' switches for the guides.
#include "game/debug/GuideCommands.h"

#include <sstream>

#include "engine/app/Script.h"
#include "engine/app/Trace.h"
#include "engine/ui/Screen.h"
#include "game/core/Format.h"
#include "game/flow/guides/GuideViews.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/guide/NotifyGuideUICongtroller.h"
#include "game/home/rooms/DecorationProgressAwardsManager.h"
#include "game/hotel/lessons/RavadIvodGuideManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/ui/UIRoot.h"

namespace larkmoor {
namespace {

// Patience is counted from the last gesture, not from the start of the command.
constexpr double Patience = 60, Reading = 0.5;  // seconds
// Ends a run whose guide keeps showing hands without ever coming to the goal.
constexpr int MostGestures = 200;

HotelWorldGuideManager& Guides() { return HotelWorldGuideManager::Instance(); }

// Both points are on the canvas. Without a second one it is a tap, otherwise a drag.
struct Gesture {
  Vec2 from;
  std::optional<Vec2> to{};
};

// What the hand shows; or a tap, where there is only something to read.
std::optional<Gesture> WhatIsShown() {
  const Screen& screen = Screen::Current();
  const SceneObject& root = *UIRoot::Instance().mRoot;
  // An open dialogue is something to read even if no guide is on the screen.
  bool reading = UIManager::Instance().IsWindowOpen(UINameConst::DialogueUI);
  for (const SceneObject* child : root.RawChildren()) {
    const auto views = child->Get<GuideViews>();
    if (!views) continue;
    // Only noted for now: a hand, here or in a later child, goes before a mere tap to read on.
    reading |= views->touchAnywhere->Active();
    const HotelGuideArrow& hand = *views->arrow.Get();
    // Throwing makes a badly placed guide fail the script, even where the tap itself would have
    // worked.
    if (views->npc->Active() && !root.LocalRect().Contains(views->npc->Bounds()))
      throw std::runtime_error("the guide's words reach beyond the screen");
    if (!hand.Active()) continue;
    if (views->npc->Active() && views->npc->Bounds().Overlaps(hand.Reach()))
      throw std::runtime_error("the guide's words cover what the hand points at");
    // The first active hand under the root decides; children after it aren't looked at.
    Gesture gesture{screen.ToCanvas(*child, hand.Tip())};
    if (hand.DragEnd()) gesture.to = screen.ToCanvas(*child, *hand.DragEnd());
    return gesture;
  }
  return reading ? std::optional(Gesture{screen.ToCanvas(root)}) : std::nullopt;
}

// Presses, moves and releases over several frames, so that the game sees each step in a frame of
// its own.
Routine Perform(Gesture gesture) {
  constexpr int Moves = 12;
  GameInput().Press(gesture.from);
  // Skipped for a tap. A drag takes twelve frames in equal parts: at i = 3 the finger is a quarter
  // of the way, at i = 12 on the target.
  for (int i = 1; gesture.to && i <= Moves; ++i) {
    co_await NextFrame{};
    GameInput().Move(Lerp(gesture.from, *gesture.to, float(i) / Moves));
  }
  co_await Frames{2};
  GameInput().Release(gesture.to.value_or(gesture.from));
  co_await Frames{2};
}

// Tells whether the goal of "follow" is met. The numbers go through std::stoi, which throws on a
// word that isn't one, so a mistyped goal ends the command at its first check.
bool IsReached(const std::string& kind, const std::string& what, int gestures) {
  if (kind == "for") return gestures >= std::stoi(what);
  if (kind == "scene") return Trace::Scene() == what;
  if (kind == "guide") return Guides().CompletionCount(HotelWorldGuideStepEnum(std::stoi(what))) > 0;
  if (kind == "lesson") return RavadIvodGuideManager::Instance().GetGameGuideState(std::stoi(what));
  if (kind == "progress") return DecorationProgressAwardsManager::Instance().GetRoomDecoProgress() >= std::stoi(what);
  throw std::runtime_error("can't follow up to a " + kind);
}

// follow for COUNT | scene NAME | guide STEP | lesson GROUP | progress N
// Taps and drags where the hand points and nowhere else: so many times, or until that scene is there, that guide or
// lesson is done or the room has come so far. It reads on by a tap.
Routine Follow(std::string rest) {
  std::string kind, what;
  std::istringstream(rest) >> kind >> what;
  double end = GameClock().RealTime() + Patience;
  // The goal is checked before each gesture, so "follow for 0", or a scene that is already there,
  // ends without a tap.
  for (int gestures = 0; !IsReached(kind, what, gestures); co_await NextFrame{}) {
    // Fails after 60 seconds without a gesture, or once more than 200 were made and the goal is
    // still ahead.
    if (GameClock().RealTime() > end || gestures > MostGestures)
      throw std::runtime_error(Format("no hand leads on; '{0}' has the focus", UIManager::Instance().FocusPath()));
    if (!WhatIsShown()) continue;
    co_await RealSeconds{Reading};
    // Looks again after the pause: the hand may have moved on or gone while the text was read, and
    // only what is shown now is carried out.
    if (const auto gesture = WhatIsShown()) {
      co_await Perform(*gesture);
      ++gestures;
      // Each gesture earns another full minute, so a long guide may take far longer than Patience
      // in all.
      end = GameClock().RealTime() + Patience;
    }
  }
}

// hand: waits until one is shown, or something to read.
Routine AwaitHand(std::string) {
  const double end = GameClock().RealTime() + Patience;
  while (!WhatIsShown()) {
    if (GameClock().RealTime() > end) throw std::runtime_error("waited in vain for a hand");
    co_await NextFrame{};
  }
  // Leaves time to read here too, so that the script's next command doesn't come in the very frame
  // in which the hand appears.
  co_await RealSeconds{Reading};
}
const bool guideCommands = Script::AddLong("follow", Follow) && Script::AddLong("hand", AwaitHand);

void CloseGameGuide(DebugCall& call) {
  RavadIvodGuideManager::Instance().Reset();
  RavadIvodGuideManager::Instance().OpenGuide = false;
  call.CloseMenu();
}

void CloseWorldGuide(DebugCall& call) {
  Guides().OpenGuide = false;
  Guides().HideGuide();
  call.CloseMenu();
}

// Switches the guides on first, as CloseWorldGuide may have left them off, and clears the step
// before running it.
void StartGuide(DebugCall& call, HotelWorldGuideStepEnum step) {
  Guides().OpenGuide = true;
  Guides().ClearStep(step);
  Guides().DebugDoGuide(step);
  call.CloseMenu();
}

// Both calls ask for the menu to close, which comes to the same as asking once.
REGISTER(DebugCfg, DebugTab::Hotel, "关闭所有引导", "skip guides", "", [](DebugCall& call) {
  CloseGameGuide(call);
  CloseWorldGuide(call);
});
REGISTER(DebugCfg, DebugTab::Hotel, "关闭局内引导", "skip level guides", "", CloseGameGuide);
REGISTER(DebugCfg, DebugTab::Hotel, "关闭局外引导", "skip world guides", "", CloseWorldGuide);
// Clears the records of lessons and world guides alike, but leaves the OpenGuide switches as they
// are.
REGISTER(DebugCfg, DebugTab::Hotel, "清理引导", "forget guides", "", [](DebugCall& call) {
  StorageHotel& save = HotelSave();
  save.gameGuideData.Clear();
  save.guiderStepArray.Clear();
  save.guideCompleteDic.Clear();
  save.guideStepDic.Clear();
  call.CloseMenu();
});
// Clears only one of the four records above. As it neither shows a text nor closes the menu, the
// tester reads "Done: forget world guides".
REGISTER(DebugCfg, DebugTab::Common, "清空世界引导", "forget world guides", "",
         [](DebugCall&) { HotelSave().guiderStepArray.Clear(); });
REGISTER(DebugCfg, DebugTab::Hotel, "触发清洁工具引导", "start cleaning guide", "",
         [](DebugCall& call) { StartGuide(call, HotelWorldGuideStepEnum::MergeCleanerCombine); });
REGISTER(DebugCfg, DebugTab::Hotel, "完成局外引导", "finish guide", "step",
         [](DebugCall& call) { Guides().SaveStep(HotelWorldGuideStepEnum(call.Int(1))); });
REGISTER(DebugCfg, DebugTab::Hotel, "触发局外引导", "start guide", "step",
         [](DebugCall& call) { StartGuide(call, HotelWorldGuideStepEnum(call.Int(1))); });
REGISTER(DebugCfg, DebugTab::Hotel, "开启局内引导", "start lessons", "", [](DebugCall& call) {
  RavadIvodGuideManager::Instance().OpenGuide = true;
  call.CloseMenu();
});
REGISTER(DebugCfg, DebugTab::Common, "推送", "ask for notifications", "", [](DebugCall& call) {
  NotifyGuideUICongtroller::Open();
  call.CloseMenu();
});

}  // namespace

// Looks at the screen first, so this too throws if a guide's words are in the way.
bool IsGuided() { return WhatIsShown() || Guides().IsRunning() || RavadIvodGuideManager::Instance().IsRunning(); }

// Makes at most one gesture and returns without one if nothing is shown after the pause. Unlike
// "follow" it neither waits for a hand nor repeats.
Routine FollowTheHand() {
  co_await RealSeconds{Reading};
  if (const auto gesture = WhatIsShown()) co_await Perform(*gesture);
}

}  // namespace larkmoor
