#include "engine/ui/Text.h"
#include "game/core/Format.h"
#include "game/events/frame/EventWindow.h"
#include "game/events/frame/ModelBase.h"
#include "game/flow/HudEntry.h"
#include "game/merge/board/MergeEvent.h"
#include "game/rewards/OwedPrize.h"

namespace larkmoor {
namespace {

// Guests leave a tip for each merge. What the player doesn't take comes by itself after the event.
class TipJar : public Activity::ModelBase<TipJar> {
 public:
  void OnWake() override {
    GameEventDispatcher::Instance().AddListener(MergeEvent::MERGED, this, [this](int) { Tip(); });
  }
  OwedPrize Tips() const { return {ActivityId(), ActivityType()}; }

 private:
  void Tip() {
    if (IsActivityOpened()) Tips().Add({{ResourceId::Coin, 2}}, {EndTime(), "tip_jar_late"});
  }
};

TipJar& Jar() { return TipJar::Instance(); }

}  // namespace

class TipJarWindow : public EventWindow {
  int64_t TimeLeft() const override { return Jar().GetActivityLeftTime(); }

  void PrivateAwake() override { BindClick("Root/ClaimButton", {this, &TipJarWindow::Claim}); }

  void OnOpenWindow(const OpenArgs&) override {
    const auto tips = Jar().Tips().Items();
    GetItem<Text>("Root/Coins")->SetText(Format("{0}", tips.empty() ? 0 : tips[0].count));
    GetItem("Root/ClaimButton")->SetActive(!tips.empty());
  }

  void Claim() {
    const auto tips = Jar().Tips().Take();
    Rewards::Give(tips, {BiEventLarkmoor::ItemChangeReason::ActivityReward}, GetItem("Root/Jar")->WorldPosition());
    Leave();
  }
};
REGISTER_WINDOW(TipJarWindow, "TipJar");

REGISTER(LiveEvent, "OPS_EVENT_TYPE_TIP_JAR", LiveEvent::Of<TipJar>);
REGISTER(
    HudEntry, .name = "TipJar", .icon = "icons/coin", .label = "tip_jar",
    .shown = [] { return Jar().IsActivityOpened(); }, .secondsLeft = [] { return Jar().GetActivityLeftTime() / 1000; },
    .badge = [] { return int(bool(Jar().Tips())); }, .window = "TipJar");

}  // namespace larkmoor
