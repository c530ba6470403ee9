/*
 * Tests several small helpers, one per case: flights and fades that call back, the popup queue, a
 * resting figure, recorded positions, the mail's red spot and the progress bar. Where order
 * matters, callbacks append characters to a string that is compared as a whole. Parts that need a
 * template get a tiny one put into Assets before they are built.
 */
#include <doctest/doctest.h>

#include "engine/animation/FigurePlayer.h"
#include "engine/assets/Template.h"
#include "engine/ui/Image.h"
#include "game/config/ResourceId.h"
#include "game/home/hud/PopUIMgr.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/rewards/flights/TransformFly.h"
#include "game/ui/FadeController.h"
#include "game/ui/RedSpotSystem.h"
#include "game/ui/UIPosModel.h"
#include "game/ui/UIProgress.h"
#include "tests/game/Program.h"

using namespace larkmoor;

TEST_CASE_FIXTURE(Program, "flights, fades and waiting popups each call back once, in their order") {
  std::string heard;
  const auto say = [&](char what) { return Callback<>([&heard, what] { heard += what; }); };
  TransformFly::FlyToTarget(EffectManager::LightTrail, {.destPos = Vec2{3, 2}, .action = say('!')}, {},
                            [&](int copy) { heard += std::to_string(copy); });
  CurrencyUtils::FlyCurrencyItem(ResourceId::Star, {.destPos = Vec2{1, 1}, .time = 2, .action = say('*')});
  Run(4);
  // The trail reports its copies 0, 1 and 2 before its final action; the star, which flies for 2
  // seconds, ends last.
  CHECK(std::exchange(heard, "") == "012!*");

  const auto image = SceneObject::Create("Cover", app.screen.CreateRoot("root").Get())->Add<Image>();
  const auto fader = image->Object().Add<FadeController>();
  fader->Show(1, say('s'));
  Run(0.5f);
  // Comes in the middle of the fade-in, whose callback must still be heard, and before that of the
  // hiding.
  fader->Hide(1, say('h'));
  Run(2);
  CHECK_FALSE(image->Object().ActiveSelf());
  // The cover is hidden already, and no time passes before the check, so this callback has to come
  // at once.
  fader->Hide(1, say('h'));
  CHECK(std::exchange(heard, "") == "shh");

  PopUIMgr& popups = PopUIMgr::Instance();
  const Callback<> first = say('a');
  // The same callback is queued twice but kept once: the queue holds a and b, and one is left
  // after the pop. With the repeat it would be two.
  for (const Callback<>& popup : {first, say('b'), first}) popups.SetPop(popup);
  popups.Pop();
  CHECK(heard == "a");
  CHECK(popups.Count() == 1);
}

TEST_CASE_FIXTURE(Program, "a figure that cheers for an offer rests in between") {
  std::string problem;
  const auto text = TemplateText::Parse("Fan | FigurePlayer figure=theo | BundleSkeletonController rests", problem);
  Assets::Put("Fan", std::make_shared<const Template>("Fan", *text));
  const auto figure = Build("Fan", app.screen.CreateRoot("root").Get())->Get<FigurePlayer>();
  // Looks every 2.5 seconds, so the figure cheers at 2.5, rests at 5 and cheers again at 7.5.
  for (const std::string doing : {"happy", "idle", "happy"}) {
    Run(2.5f);
    CHECK(figure->Current() == doing);
  }
}

TEST_CASE_FIXTURE(Program, "a part's recorded place outlasts its moves") {
  using enum UIPosModel::PosType;
  using enum UIPosModel::Domain;
  const auto part = SceneObject::Create("Part", app.screen.CreateRoot("root").Get());
  part->SetPosition({3, 4});
  UIPosModel::Record(AnchorPos, Origin, {part});
  part->SetPosition({9, 9});
  CHECK(UIPosModel::Get(*part, AnchorPos, Origin) == Vec2{3, 4});
  // Places are kept per domain, and one that was not recorded there reads as zero.
  CHECK(UIPosModel::Get(*part, AnchorPos, AfterScreenFit) == Vec2{});
}

TEST_CASE_FIXTURE(Program, "the mail's red spot is on while a mail is new or unread") {
  // The map gives 1 for a read mail and 0 for an unread one. "new" has no entry at all, which must
  // count as not read.
  for (const auto& [other, on] : {std::pair{"new", true}, {"read", false}, {"unread", true}}) {
    RedSpotSystem::SetEmailRedSpot({"read", other}, {{"read", 1}, {"unread", 0}});
    CHECK(RedSpotSystem::GetEmailRedSpot() == on);
  }
}

TEST_CASE_FIXTURE(Program, "a progress bar stays between its ends, also if they move") {
  struct Owner : Component {
    UIProgress bar{this, "Bar"};
  };
  std::string problem;
  Assets::Put("Owner",
              std::make_shared<const Template>("Owner", *TemplateText::Parse("Owner\n  Bar = ProgressBar", problem)));
  // Added after the build, when the part named Bar that its member refers to exists.
  const auto owner = Build("Owner", app.screen.CreateRoot("root").Get())->Add<Owner>();
  const auto shown = [&] { return owner->Find<Text>("Bar/ProgressText")->GetText(); };
  owner->bar.SetData(7, 10);
  // The current value of 7 is above the new maximum and has to come down to 4.
  owner->bar.SetMax(4);
  CHECK(owner->bar.GetProgress() == 1);
  CHECK(shown() == "4/4");
  owner->bar.SetCurrent(-3);
  owner->bar.AnimateTo(9, 1);
  Run(0.5f);
  // Both ends were clamped: from 0 instead of -3 to 4 instead of 9, so half the time gives 2.
  CHECK(shown() == "2/4");
  Run(1);
  CHECK(shown() == "4/4");
}
