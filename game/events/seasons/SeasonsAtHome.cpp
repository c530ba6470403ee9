// The seasons on the home screen.
#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/LiveEvents.h"
#include "game/events/battle_pass/BattlePassActivityModel.h"
#include "game/events/seasons/Season.h"
#include "game/flow/HudEntry.h"
#include "game/flow/LoadingStep.h"
#include "game/flow/WorldCheckModel.h"
#include "game/home/HomeHooks.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/sdk/analytics/HotelBI.h"

namespace larkmoor {
namespace {

template <int Which>
Season& The() {
  return *Season::All()[Which];
}

// One at a time runs, so one button serves both.
Season& Present() { return BattlePassActivityModel::Instance().carrier(); }

// Tells what the pass has got.
class SeasonButton : public Component {
 public:
  void OnWake() override {
    EventDispatcher::Instance().AddEventListener(Events::EventBattlePassCoinsFly, this, &SeasonButton::ShowGain);
  }

 private:
  void ShowGain(int coins) {
    const auto gain = Object().Need("Root/Gain");
    gain->Find<Text>("Text")->SetText(Format("{0}{1}", coins < 0 ? "-" : "+", std::abs(coins)));
    gain->SetActive(true);
    gain->Get<Animator>()->Play("gain", [gain] { gain->SetActive(false); });
  }
};

bool IsOn() { return Present().IsActivityOpened() || Present().IsInNoticeReward(); }

}  // namespace

REGISTER(
    HudEntry, .name = "Season", .type = ButtonType::EasterBattlePass, .icon = "easter/button",
    .label = "season_title_easter", .homeOnly = true, .shown = IsOn,
    .secondsLeft = [] { return Present().GetStateLastTime() / 1000; },
    .badge = [] { return int(BattlePassActivityModel::Instance().hasUnclaimedReward()); },
    .tap =
        [] {
          HotelBI::SendGameEvent(HotelEventType::GameEventBattlepassEntrance);
          Present().Visit();
        },
    .look = "BattlePass/HudButton",
    .refresh =
        [](SceneObject& button) {
          button.GetOrAdd<SeasonButton>();
          Present().ReportEntry();
          button.Find<Image>("Root/Icon")->sprite = Present().Art("button");
          button.Find<Text>("Root/Label")->SetTerm(Present().Title());
        });

REGISTER(HomeCheck, "WorldCheckModel.CheckEasterBattlePass",
         [] { return WorldCheckModel::ShownIf(The<0>().TryOpenLoginUI()); });
REGISTER(HomeCheck, "WorldCheckModel.CheckSakura", [] { return WorldCheckModel::ShownIf(The<1>().TryOpenLoginUI()); });

REGISTER(
    LoadingStep, "the seasons' rooms",
    [] {
      for (Season* season : Season::All()) season->TryDownloadRoomRes();
    },
    LoadingStep::EveryPass);
FILL_HOOK(HomeHooks::EnterRoomOfMap,
          [](ActivityMapType map) { return map == ActivityMapType::Sakura && The<1>().EnterRoom({}, true); });
FILL_HOOK(HomeHooks::IsSeasonOn, [](int roomId) { return IsOn() && Present().RoomId() == roomId; });
FILL_HOOK(HomeHooks::EnterSeason, [](int roomId) {
  const bool enters = Present().RoomId() == roomId && Present().Visit();
  if (enters) HotelBI::SendGameEvent(HotelEventType::GameEventBattlepassEntrance);
  return enters;
});

}  // namespace larkmoor
