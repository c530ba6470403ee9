#include "engine/animation/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/core/LocalizationManager.h"
#include "game/events/frame/RunWindow.h"
#include "game/events/plumbing/MergePlumbingModel.h"
#include "game/events/plumbing/PlumbingTables.h"
#include "game/merge/orders/OrderLooks.h"
#include "game/rewards/Rewards.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

MergePlumbingModel& Plumbing() { return MergePlumbingModel::Instance(); }

// Its windows are dark behind, and leave by a tap beside them.
class PlumbingWindow : public RunWindow {
  const Activity::CurrentRun& Event() const override { return Plumbing(); }
  void OnInitWindowProperty(UIWindowProperty& property) override { property.bgMaskMode = UIWindowBgMaskMode::Black; }
  void OnClickBgMask() override { Leave(); }

 protected:
  void ShowTimeLeft() {
    Repeat("time", 0, 1, [this] { GetItem<Text>("Root/Timer/Text")->SetText(Plumbing().GetActivityLeftTimeString()); });
  }
};

// The introduction. It is opened with what follows once the player agrees.
class MergePlumbingFirstController : public PlumbingWindow {
  void PrivateAwake() override {
    BindClick("Root/Button", {this, [this] { CloseWindowWithinUIMgrNew(true, true, go_); }});
  }
  void OnOpenWindow(const OpenArgs& args) override { go_ = args.Get<Callback<>>(0); }

  Callback<> go_;
};
REGISTER_WINDOW(MergePlumbingFirstController, "MergePlumbing/MergePlumbingRv");

class MergePlumbingSwich : public PlumbingWindow {
  void PrivateAwake() override { ShowTimeLeft(); }
};
REGISTER_WINDOW(MergePlumbingSwich, "MergePlumbing/MergePlumbingSwitch");

class MergePlumbingInformationController : public PlumbingWindow {
  void PrivateAwake() override {
    BindClick("Root/HelpButton", [] { UIManager::Instance().OpenWindow("MergePlumbing/MergePlumbingSwitch"); });
    ShowTimeLeft();
  }

  void OnOpenWindow(const OpenArgs&) override {
    constexpr float SecondsToFill = 0.8f;
    const MergePlumbingModel::Progress now = Plumbing().GetPlumbingExp();
    const auto& levels = MergePlumbingConfigManager::Instance().LevelList;
    const int goal = std::min(now.level + 1, int(levels.size()));
    GetItem<Text>("Root/ProgressGroup/Star/Text")->SetText(std::to_string(goal));
    const auto bar = GetItem<Slider>("Root/ProgressGroup/Slider");
    bar->SetValue(0);
    SlideTo(bar, now.toNext > 0 ? float(now.exp) / float(now.toNext) : 1, SecondsToFill);
    bar->Find<Text>("ProgressText")
        ->SetText(now.toNext > 0 ? Format("{0}/{1}", now.exp, now.toNext) : Localized("card_max"));

    const auto cards =
        OrderLooks::Provide(GetItem("Root/Levels/Viewport/Content"), "MergePlumbing/Chapter", levels.size());
    for (size_t i = 0; i < cards.size(); ++i) ShowLevel(*cards[i], levels[i], now.level);
    const float last = std::max(float(levels.size()) - 1, 1.f);
    After(0, [this, x = float(now.level - 1) / last] { GetItem<ScrollView>("Root/Levels")->SetHorizontal(x); });
  }

  static void ShowLevel(const SceneObject& card, const MergePlumbing::Level& level, int present) {
    const auto& pieces = MergePlumbingConfigManager::Instance().PlumbingItemList;
    card.Find<Text>("Level")->SetText(Localized("card_level", level.Lv));
    card.Find<Image>("Ground")->sprite = ConfigSprite(level.Id == present ? "ui/card_gold" : "ui/card");
    card.Find("Done")->SetActive(Plumbing().IsLevelOwed(level.Id));
    card.Find("Locked")->SetActive(level.Id > present);

    const Rewards::Items prizes =
        Rewards::WithShowroomPrize(ItemData::Zip(level.Reward, level.Amount),
                                   ItemData::Zip(level.ExhibitionRewardIds, level.ExhibitionRewardCounts));
    size_t next = 0;
    const auto cells = OrderLooks::Provide(card.Find("Cells"), "MergePlumbing/ChapterCell", level.Map.size());
    for (size_t i = 0; i < cells.size(); ++i) {
      const auto* piece = pieces.Find(level.Map[i]);
      const bool prize = level.Map[i] < 0 && next < prizes.size();
      cells[i]->Find("Pipe")->SetActive(piece);
      if (piece) cells[i]->Find<Image>("Pipe")->sprite = ConfigSprite(piece->Image);
      cells[i]->Find("Reward")->SetActive(prize);
      if (!prize) continue;
      cells[i]->Find<Image>("Reward/Icon")->sprite = Rewards::Icon(prizes[next].id);
      cells[i]->Find<Text>("Reward/Amount")->SetText(Rewards::AmountText(prizes[next++]));
    }
    ShowWater(card, level, level.Id > present);
  }

  // It stands in the pipes until the player has come there, and always looks different.
  static void ShowWater(const SceneObject& card, const MergePlumbing::Level& level, bool here) {
    constexpr int Faces = 12, Columns = 3;
    constexpr float Cell = 78;
    const Ref<SceneObject> water = card.Find("Water");
    water->SetActive(here && level.WaterPos > 0);
    water->Get<Image>()->sprite = ConfigSprite(Format("plumbing/water{0}", World::Current().looks.Int(1, Faces + 1)));
    const int place = level.WaterPos - 1;
    water->SetPosition(card.Find("Cells")->Position() +
                       Vec2{float(place % Columns - 1), float(1 - place / Columns)} * Cell);
  }
};
REGISTER_WINDOW(MergePlumbingInformationController, "MergePlumbing/MergePlumbingInformation");

}  // namespace
}  // namespace larkmoor
