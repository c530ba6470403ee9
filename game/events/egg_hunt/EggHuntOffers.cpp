// What the egg hunt's board gets for money, and for a video.
#include "engine/animation/Tween.h"
#include "engine/ui/Button.h"
#include "game/ads/AdPlacements.h"
#include "game/config/ItemTables.h"
#include "game/core/WeightedSelection.h"
#include "game/events/egg_hunt/EasterModel.h"
#include "game/events/egg_hunt/EasterTaskManager.h"
#include "game/events/egg_hunt/EggHuntTables.h"
#include "game/merge/board/VideoOffers.h"
#include "game/rewards/Rewards.h"
#include "game/shop/offers/windows/OfferWindow.h"
#include "game/shop/store/ProductKind.h"

namespace larkmoor {
namespace {

constexpr int EggPack = 3001;

bool NeedsHens() { return EasterModel::Instance().IsActivityOpened() && !EasterTaskManager::Instance().AreAllFilled(); }

// What arrives after the last order, or after the end, waits for the next run, where it is of use.
REGISTER(
    ProductKind, .type = eProductType::BoardBundle,
    .claims = [](const HotelShopConfig& row) { return row.Id == EggPack; },
    .bind =
        [](const HotelShopConfig&, ShopOrder& order) {
          order.board = int(RewardBoard::Easter);
          return NeedsHens();
        },
    .grant = [](const ShopOrder&) { return NeedsHens(); }, .reason = BiEventLarkmoor::ItemChangeReason::MergeEaster);

class MergeEasterPackController : public OfferWindow {
  std::optional<OfferView> Present(const OpenArgs& args) override {
    auto view = OfferView::OfBundle(EggPack, MergePackageUnitType::easterPack);
    if (!view) return {};
    view->secondsLeft = [] { return EasterModel::Instance().GetActivityLeftTime() / Activity::Second; };
    view->StopClockAt(args.Get<int>(0));
    return view;
  }
};
REGISTER_WINDOW(MergeEasterPackController, "EventApeilEaster2022/MergeEasterPack", OfferWindow::SampleSeconds);

}  // namespace

// It floats by beside the board for as long as it is shown. Who watches a video gets what it carries.
class MergeEasterBubbleController : public Component {
 public:
  RECORD(MergeEasterBubbleController)

  void OnWake() override { egg_->onClick.Set(OnWatchRv); }

  void OnEnable() override {
    constexpr float Seconds = 40;
    std::vector<Vec2> path;
    for (const auto& point : path_->Children()) path.push_back(point->Position());
    egg_->Object().SetPosition(path.front());
    path.erase(path.begin());
    flight_ = MoveAlong(egg_, path, Seconds).Ease(Ease::Linear).Loops(Endless);
  }
  void OnDisable() override { flight_.Kill(); }

 private:
  static void OnWatchRv() {
    VideoOffers::Play(eAdReward::E_EasterBubble, [](bool watched) {
      const auto& rows = MergeEasterConfigManager::Instance().RVList;
      const int drawn = watched && !rows.empty() ? WeightedSelectionIndex(rows[0].Power, std::identity()) : -1;
      if (drawn < 0) return;
      Rewards::GiveInChest({{rows[0].Reward_id.at(drawn), 1}},
                           {.reason = BiEventBellcrest::ItemChangeReason::Ads,
                            .mergeEvent = MergeEventArgs{.type = MergeItemChangeRvBubble},
                            .board = RewardBoard::Easter},
                           ChestType::Golden);
    });
  }

  TransformBind<Button> egg_{this, "MoveRoot"};
  TransformBind<SceneObject> path_{this, "Path"};
  Tween flight_;
};
REGISTER_COMPONENT(MergeEasterBubbleController);

}  // namespace larkmoor
