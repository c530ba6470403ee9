#include "game/hotel/reputation/JournalUpgradeController.h"

#include "engine/animation/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/LocalizationManager.h"
#include "game/flow/WorldCheckModel.h"
#include "game/hotel/reputation/HotelReputationModel.h"
#include "game/hotel/reputation/JournalPages.h"
#include "game/rewards/cards/MergePackageUnit.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

constexpr float CardSize = 92;

std::weak_ptr<bool> giftsFly;  // until they have landed

}  // namespace

// The journal's guide comes next.
REGISTER(HomeCheckPause, [] { return !giftsFly.expired(); });

REGISTER_WINDOW(JournalUpgradeController, UINameConst::JournalUpgradeUI, [](JournalUpgradeController& notice) {
  if (const auto* level = HotelReputationModel::Instance().GetReputationConfig(11, 3))
    notice.SetData(*level, level->RewardInfoMap(), {});
});

void JournalUpgradeController::Open(const HotelReputation& level, const Rewards::Items& granted, Callback<> onLvUpEnd) {
  const auto notice = UIManager::Instance().OpenWindow<JournalUpgradeController>(UINameConst::JournalUpgradeUI);
  notice ? notice->SetData(level, granted, std::move(onLvUpEnd)) : onLvUpEnd();
}

void JournalUpgradeController::PrivateAwake() { BindClick("Root/Button", {this, &JournalUpgradeController::Collect}); }

void JournalUpgradeController::SetData(const HotelReputation& level, const Rewards::Items& granted,
                                       Callback<> onLvUpEnd) {
  // A second star may come while the first is still shown, and then brings its gifts along.
  for (const ItemData& item : granted) {
    granted_.push_back(item);
    underway_.emplace_back(item);
    MergePackageUnit::Create(GetItem("Root/Gifts"), CardSize)->SetReward(item);
  }
  onLvUpEnd_ = [earlier = onLvUpEnd_, onLvUpEnd] {
    earlier();
    onLvUpEnd();
  };

  const HotelConfigManager& tables = HotelConfigManager::Instance();
  const HotelWorldMapConfig* map = tables.GetMapConfig(level.MapId);
  const auto& ratings = tables.Global().HotelStarRatingDescription;
  const size_t rating = size_t(level.Level - 1);
  GetItem<Text>("Root/TopGroup/Label1")
      ->SetText(Localized("UI_HotelJournal_UpgradeInfo", map ? Localized(map->MapName) : "",
                          rating < ratings.size() ? Localized(ratings[rating]) : ""));
  GetItem<Image>("Root/TopGroup/DailyIcon")->sprite = ConfigSprite(level.HotelUpgradeIcon);

  const auto stars = GetItem("Root/TopGroup/VIPGroup/StarGroup");
  JournalPages::ShowStars(*stars, level.Level);
  if (const auto newest = stars->Child(level.Level - 1)) {
    const auto star = newest->Need("StarFG");
    star->SetScale(0);
    star->SetRotation(-216);
    Scale(star, 1, 0.6f).Delay(0.35f).Ease(Ease::OutBack, 4);
    Rotate(star, 0, 0.6f).Delay(0.35f).Ease(Ease::OutCubic);
  }
  AudioManager::Instance().PlaySound("sfx_ui_prestige_getstar");
}

void JournalUpgradeController::Collect() {
  const auto flies = std::make_shared<bool>();
  giftsFly = flies;
  const Callback<> end = [flies, then = std::exchange(onLvUpEnd_, {})] { then(); };
  const Vec2 from = GetItem("Root/Gifts")->WorldPosition();
  const Rewards::Items granted = std::exchange(granted_, {});
  underway_.clear();
  CloseWindowWithinUIMgr();
  Rewards::Fly(granted, from, end);
}

}  // namespace larkmoor
