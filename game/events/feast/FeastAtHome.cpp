// The feast on the home screen.
#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/MergeEvents.h"
#include "game/core/events/SceneEvents.h"
#include "game/events/feast/FeastView.h"
#include "game/events/feast/SynthesisTaskModel.h"
#include "game/events/frame/MergeFlight.h"
#include "game/flow/HudEntry.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/WorldCheckModel.h"
#include "game/merge/view/MergeBadge.h"
#include "game/rewards/PrizeSource.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/storage/StorageMergeActivities.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

SynthesisTaskModel& Feast() { return SynthesisTaskModel::Instance(); }

void OpenTable() { UIManager::Instance().OpenWindow(FeastWindows::Main); }

// Its bar beside the play button. What was merged on the board flies in here, and a full bar waits for a tap.
class FeastBar : public Component {
 public:
  void OnWake() override {
    Object().Find<Button>("BG")->onClick.Set(OpenTable);
    Object().Find<Button>("TipsBtn")->onClick.Set(this, &FeastBar::OnClickTips);
    EventDispatcher::Instance().AddEventListener(Events::MergeChangeReward, this, [this] { Serve({}); });
  }

  void Refresh() {
    FeastView::ShowTimes(Object());
    const auto* progress = Feast().GetCurrentSubActivityData();
    if (serving_ || !progress) return;  // the feast may end while it is served
    const bool waits = Feast().IsRewardWaiting();
    FeastView::ShowProgress(Object(), progress->count);
    FeastView::ShowPrize(*Object().Need("TipsBtn"));
    for (const char* part : {"TipsBtn/Rays", "TipsBtn/RedPoint"}) Object().Need(part)->SetActive(waits);
  }

  // False if there is nothing to serve. What is served counts at once; `then` follows when that has been seen.
  bool Serve(Callback<> then) {
    constexpr float SecondsToCount = 0.8f;
    const auto* progress = Feast().GetCurrentSubActivityData();
    const int before = progress ? *progress->count : 0, served = Feast().Serve();
    if (served == 0) return false;
    serving_ = true;
    FlyMerges(served, Assets::Get<Sprite>("feast/icon"), Object().Need("Progress"),
              [bar = Ref<FeastBar>(this), before, served, then] {
                if (bar) bar->CountUp(before, before + served, SecondsToCount);
                EffectManager::Instance().SetEndCallback(SecondsToCount, then);
              });
    return true;
  }

 private:
  void CountUp(int from, int to, float seconds) {
    Count(from, to, seconds, {this, [this](int64_t served) { FeastView::ShowProgress(Object(), int(served)); }})
        .OnKill({this, [this] {
                   serving_ = false;
                   Refresh();
                   if (Feast().IsRewardWaiting()) AudioManager::Instance().PlaySound("sfx_reward");
                 }});
  }

  void OnClickTips() {
    if (serving_) return;
    if (!Feast().IsRewardWaiting()) return void(UIManager::Instance().OpenWindow(FeastWindows::Courses));
    Feast().GetCurrentSubActivityReward();
  }

  bool serving_ = false;
};

Ref<FeastBar> bar;

Routine CheckSynthesisTask() {
  if (Feast().TakeDailyPop()) co_await WorldCheckModel::Show(UIManager::Instance().OpenWindow(FeastWindows::Main));
}

void ShowBar(const Ref<SceneObject>& place) {
  const bool shown = Feast().IsActivityOpened() && SceneFsm::IsInHome();
  if (shown && !bar) bar = Build("SynthesisTask/ProgressGroup", place)->Add<FeastBar>();
  if (bar) bar->Object().SetActive(shown);
  if (shown) bar->Refresh();
}

}  // namespace

REGISTER(HomeCheck, "WorldCheckModel.CheckSynthesisTask", CheckSynthesisTask);
REGISTER(AfterMergeStep, 3, [] { return bar && bar->Serve([] { EventDispatcher::DispatchEvent(Events::NextCall); }); });
REGISTER(
    MergeBadge, .order = 1, .icon = "feast/icon", .count = [] { return Feast().MergesCount(); },
    .standing = [] { return Format("{0}/{1}", Feast().Merged(), *Feast().GetCurrentSubActivityData()->maxCount); });
FILL_HOOK(ShowHudProgress, ShowBar);
REGISTER(
    PrizeSource, .gives = [](int item) { return Feast().GivesPrize(item); }, .open = OpenTable, .order = 4);

}  // namespace larkmoor
