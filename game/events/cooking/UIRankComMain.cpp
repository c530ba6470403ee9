// The ranking of the cooks.
#include <cmath>

#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/events/cooking/MarchCooking2022Model.h"
#include "game/events/frame/EventWindow.h"
#include "game/events/rivals/BoardList.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/ui/TipBoxItemsController.h"

namespace larkmoor::MarchCooking2022 {
namespace {

Model& Cooking() { return Model::Instance(); }
const Rivals::Tables& Tables() { return MarchCooking2022ConfigManager::Instance().Rank; }

}  // namespace

// It begins with what the player saw last: the row climbs, then the bar fills up and its chests open one by one.
class UIRankComMain : public EventWindow {
  int64_t TimeLeft() const override { return Cooking().TimeLeft(); }

  void OnOpenWindow(const OpenArgs&) override {
    if (!Cooking().IsActivityActive()) return;
    const int seen = Cooking().TakeSeenPoints();
    list_->Show(Cooking().Board().Rows(seen), Tables());
    ShowChests();
    ShowPoints(seen);
    Start(CatchUp(seen));
  }

  void OnAndroidBackDown() override {
    if (!HotelWorldGuideManager::Instance().IsRunning()) Leave();
  }

  Routine CatchUp(int seen) {
    constexpr float SecondsToCount = 0.8f;
    if (seen != Cooking().Points()) {
      co_await Seconds{0.4};
      if (!Cooking().IsActivityActive()) co_return;  // it has ended meanwhile
      waiting_ = true;
      list_->MoveTo(Cooking().Board().Rows(), Go());
      co_await Until{[this] { return !waiting_; }};
    }
    while (const auto* chest = Cooking().WaitingChest()) {
      const int goal = std::max(seen, chest->RewardRange[0]);
      if (seen < goal) co_await Count(seen, goal, SecondsToCount, {this, &UIRankComMain::ShowPoints});
      seen = goal;
      waiting_ = Cooking().OpenChest(Go());
      co_await Until{[this] { return !waiting_; }};
      ShowChests();
    }
    if (seen < Cooking().Points())
      co_await Count(seen, Cooking().Points(), SecondsToCount, {this, &UIRankComMain::ShowPoints});
    BIManager::SendCommonOpsEvent(Cooking().ActivityType(), Cooking().ActivityId(), CommonOpsEventAction::Progress,
                                  {Cooking().Board().Place()});
    HotelWorldGuideManager::Instance().CheckGuide(HotelWorldGuideStepEnum::WorldGuide_MarchCooking2022_3);
  }

  Callback<> Go() {
    return {this, [this] { waiting_ = false; }};
  }

  // --- The bar. Its first chests are close together, so it is drawn out there.

  static float PlaceOnBar(int64_t points) {
    const auto chests = Tables().PrizesForPoints();
    return chests.empty() ? 0 : std::min(1.f, std::sqrt(float(points) / float(chests.back()->RewardRange[0])));
  }

  void ShowPoints(int64_t points) {
    GetItem<Slider>("Root/Progress/Bar")->SetValue(PlaceOnBar(points));
    GetItem<Text>("Root/Progress/Points/Text")->SetText(std::to_string(points));
  }

  void ShowChests() {
    const auto boxes = GetItem("Root/Progress/Boxes");
    boxes->DestroyChildren();
    int number = 0;
    for (const Rivals::RankReward* chest : Tables().PrizesForPoints()) {
      const auto cell = Build("EventMarchCooking2022/UIRankRewardCell", boxes);
      cell->SetName(Format("Chest{0}", ++number));
      cell->SetPosition({(PlaceOnBar(chest->RewardRange[0]) - 0.5f) * boxes->Size().x, 0});
      cell->Find<Image>("BonusBox")->sprite = Assets::Get<Sprite>(Format("boards/chest{0}", chest->BoxType));
      cell->Need("Received")->SetActive(number <= Cooking().ChestsOpened());
      cell->Find<Text>("Point")->SetText(std::to_string(chest->RewardRange[0]));
      cell->Get<Button>()->onClick.Set(this, [chest, cell] {
        std::vector<TipBoxItemsController::TipBoxItemInfo> items;
        for (const ItemData& item : ContentsOf(*chest)) items.push_back({item.id, item.count, {}});
        TipBoxItemsController::ShowTip(Localized("cooking_chest", chest->RewardRange[0]), items, cell,
                                       TipBoxItemsController::TipBoxItemDir::Right);
      });
    }
  }

  TransformBind<BoardList> list_{this, "Root/RankList"};
  bool waiting_ = false;  // for the row to arrive, or for a chest to close
};
REGISTER_WINDOW(UIRankComMain, Ranking);

}  // namespace larkmoor::MarchCooking2022
