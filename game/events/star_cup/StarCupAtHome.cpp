// The star cup on the home screen.
#include "engine/ui/Text.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/SceneEvents.h"
#include "game/events/star_cup/RankListModel.h"
#include "game/events/star_cup/RankListTables.h"
#include "game/flow/HudEntry.h"
#include "game/flow/WorldCheckModel.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/rewards/PrizeSource.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

RankListModel& Cup() { return RankListModel::Instance(); }

Routine CheckRankList() {
  if (Cup().IsActivityOpened() && Cup().IsNextSubActivityCanStart() && Cup().CanPopStartActivityWnd())
    co_await WorldCheckModel::Show(Cup().PopStartActivityWnd());
}

// Points fly to the cup's button, which then says how many.
bool ShowPoints() {
  constexpr int Icons = 3;
  const auto hud = UIMainGroupController::Instance();
  const Ref<SceneObject> button = hud ? hud->GetButton(ButtonType::RankList) : Ref<SceneObject>();
  const int points = button ? Cup().TakeUnshownPoints() : 0;
  if (points == 0) return false;
  const auto landed = AfterAll(Icons, [button, points] {
    EventDispatcher::DispatchEvent(Events::NextCall);
    if (!button) return;
    const auto gain = button->Need("Root/Gain");
    gain->Get<Text>()->SetText(Format("+ {0}", points));
    gain->SetActive(false);  // it rises anew each time it is shown
    gain->SetActive(true);
  });
  for (int i = 0; i < Icons; ++i) {
    EffectManager::Instance().FlySprite({.sprite = Assets::Get<Sprite>("star_cup/point"),
                                         .srcPos = hud->Object().WorldPosition(),
                                         .endTrans = button,
                                         .action = landed,
                                         .delay = float(i) * 0.12f,
                                         .hop = {float(i - 1) * 0.9f, 0.4f},
                                         .scaleTo = 0.65f,
                                         .rootTrans = &hud->Object()});
  }
  return true;
}

bool GivesPrize(int showroomItem) {
  return Cup().IsShown() && RankListConfigManager::Instance().Rank.Gives(showroomItem);
}

}  // namespace

REGISTER(PrizeSource, .gives = GivesPrize, .open = RankListModel::OpenWindow, .order = 2);
REGISTER(
    HudEntry, .name = "RankList", .type = ButtonType::RankList, .icon = "star_cup/icon",
    .shown = [] { return Cup().IsShown(); },
    .secondsLeft = [] { return Cup().GetSubActivityRemainTimeNumber() / 1000; },
    .badge = [] { return int(Cup().IsOver() && Cup().Prize()); }, .tap = RankListModel::OpenWindow,
    .look = "RankList/RankingList",
    .refresh =
        [](SceneObject& button) {
          button.Find<Text>("Root/Label")->SetTerm(Cup().IsOver() ? "UI_starcup_finished" : "UI_starcup_title");
        });
REGISTER(HomeCheck, "WorldCheckModel.CheckRankList", CheckRankList);
REGISTER(AfterMergeStep, 2, ShowPoints);

}  // namespace larkmoor
