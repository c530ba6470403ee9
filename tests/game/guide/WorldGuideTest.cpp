#include <doctest/doctest.h>

#include "engine/ui/Pointer.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/flow/guides/WorldGuide.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/ui/UIRoot.h"
#include "tests/game/Program.h"

namespace larkmoor {
namespace {

// Guides under numbers that the game doesn't use.
constexpr auto Twice = HotelWorldGuideStepEnum(901), Talk = HotelWorldGuideStepEnum(902),
               Invitation = HotelWorldGuideStepEnum(904), Lesson = HotelWorldGuideStepEnum(905);
Ref<SceneObject> target;
int taps = 0;

GuideStep TapTarget() {
  return TapStep(-1, target, [] { ++taps; });
}
REGISTER(WorldGuide, .step = Twice, .steps = {TapTarget, TapTarget}, .resumesUpTo = 1);
REGISTER(WorldGuide, .step = Talk, .steps = {[] { return TalkStep(-1); }});
REGISTER(WorldGuide, .step = Lesson, .steps = {[] { return TapStep(1, target, [] {}); }});
REGISTER(WorldGuide, .step = Invitation, .steps = {[] { return Anywhere(TapTarget()); }});

struct Guided : Program {
  HotelWorldGuideManager& guides = HotelWorldGuideManager::Instance();
  const Vec2 elsewhere{100, 100};

  Guided() {
    StorageManager::Instance().Clear();
    guides.OpenGuide = true;
    taps = 0;
    target = SceneObject::Create("Target", UIRoot::Instance().mRoot);
    target->SetSize({100, 100});
    Offer(Twice);
    REQUIRE(guides.IsRunning());
  }
  void Offer(HotelWorldGuideStepEnum step) {
    guides.CheckGuide(step, HotelConst::MinLevelId);
    Run(0.1f);
  }
  bool IsMasked() const { return !Pointer::HitsAt(elsewhere).empty(); }
};

TEST_CASE_FIXTURE(Guided, "a guide goes on only by taps in its hole, which follows the target, and comes once") {
  Offer(Talk);  // refused, so a tap anywhere mustn't count
  Tap(elsewhere);
  CHECK(taps == 0);
  Tap(target);
  target->SetPosition({300, 200});
  Run(0.1f);
  Tap(target);
  CHECK(taps == 2);
  CHECK(guides.IsFinished(Twice));

  guides.OnEndOneStep();
  Offer(Twice);
  CHECK(!IsMasked());
  CHECK(guides.CompletionCount(Twice) == 1);
  CHECK(guides.CompletionCount(HotelWorldGuideStepEnum::None) == 0);
}

TEST_CASE_FIXTURE(Guided, "an invitation is taken by a tap anywhere") {
  guides.HideGuide();
  Offer(Invitation);
  Tap(elsewhere);
  CHECK(taps == 1);
  CHECK(guides.IsFinished(Invitation));
}

TEST_CASE_FIXTURE(Guided, "a lesson without words only shows the hand") {
  auto& lessons = RavadIvodConfigManager::Instance().TutorialList;
  for (const char* words : {"guide_1001", ""}) {
    lessons.Replace({{.Id = 1, .Tips = words}});
    guides.HideGuide();
    Offer(Lesson);
    CHECK(UIRoot::Instance().mRoot->Need("Guide/GuideArrow")->Active());
    CHECK(UIRoot::Instance().mRoot->Need("Guide/GuideNpc")->Active() == (*words != 0));
  }
  RavadIvodConfigManager::Instance().InitConfig();
}

TEST_CASE_FIXTURE(Guided, "a guide whose target goes leaves no mask, and later goes on where it was") {
  Tap(target);
  REQUIRE(IsMasked());
  target->SetActive(false);
  Run(0.1f);
  CHECK(!IsMasked());
  Run(4);
  CHECK(!guides.HasMark(Twice));

  target->SetActive(true);
  Offer(Twice);
  Tap(target);
  CHECK(guides.IsFinished(Twice));
}

TEST_CASE_FIXTURE(Guided, "another profile finds no guide half done") {
  Tap(target);
  StorageManager::Instance().Clear();
  EventManager::Trigger(ProfileReplacedEvent{});
  CHECK(!guides.IsRunning());
  CHECK(!guides.HasMark(Twice));
}

}  // namespace
}  // namespace larkmoor
