// The windows that sell the season's golden ticket, its levels and its gift bag.
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/events/battle_pass/BattlePassActivityModel.h"
#include "game/events/battle_pass/BattlePassMainUIController.h"
#include "game/events/battle_pass/BattlePassSales.h"
#include "game/flow/HudEntry.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/storage/StorageBattlePassActivity.h"
#include "game/shop/offers/Offers.h"
#include "game/shop/store/StoreModel.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

BattlePassActivityModel& Pass() { return BattlePassActivityModel::Instance(); }

void ShowBoost(const BattlePassSales::Boost& boost, SceneObject& row) {
  row.Find<Image>("Icon")->sprite = Assets::Get<Sprite>(boost.icon);
  row.Find<Text>("Text")->SetText(Localized(boost.text, boost.usual, boost.raised));
}

// What sells one thing or more, and closes with the purchase.
class PassOffer : public SeasonWindow {
 protected:
  void OnSeasonState() override { Leave(); }
  virtual void OnBought() { Leave(); }

  void Sell(int shopId, const Ref<SceneObject>& button) {
    button->Find<Text>("Text")->SetText(StoreModel::Instance().GetPriceText(shopId));
    button->Get<Button>()->onClick.Set(this, [this, shopId, button] {
      StoreModel::Instance().Purchase(shopId, button->WorldPosition(), {this, [this](bool bought) {
                                                                          if (bought) OnBought();
                                                                        }});
    });
  }
};

}  // namespace

// The golden ticket, with all that it opens.
class BattlePassBuyController : public PassOffer {
  void OnOpenWindow(const OpenArgs&) override {
    HotelBI::SendGameEvent(HotelEventType::GameEventBattlepassGet);
    Pass().carrier().Report(CommonOpsEventAction::ShowEntry,
                            {"PopGoldenTicketPurchase", ClientMgr::Instance().MaxLevel()});
    Pass().storage().isOpenedVIPBuyUI = true;
    Sell(BattlePassSales::GetGoldenTickectShopItemId(), GetItem("Root/BuyButton"));
    GetItem<Button>("Root/BuyButton")->onClick.Add(this, [] {
      HotelBI::SendGameEvent(HotelEventType::GameEventBattlepassGoldenticket);
    });
    ShowPrizes();

    const auto boosts = BattlePassSales::Boosts();
    GetItem("Root/Boost")->SetActive(!boosts.empty());
    if (!boosts.empty()) ShowBoost(boosts.front(), *GetItem("Root/Boost"));
  }

  // One of each kind. What there is only once, and for good, stands first.
  void ShowPrizes() {
    Rewards::Items all;
    for (const BattlePassRewardsConfig& row : Pass().config().rewards) {
      for (const ItemData& item : BattlePassActivityModel::GetRewards(row, true)) {
        const ItemData prize = Rewards::Useful(item);
        const auto known = std::ranges::find(all, prize.id, &ItemData::id);
        known == all.end() ? all.push_back(prize) : void(known->count += prize.count);
      }
    }
    std::ranges::stable_partition(
        all, [](const ItemData& prize) { return prize.id > 0 && !IsMergeItem(prize.id) && prize.count == 1; });
    const auto cells = GetItem("Root/Prizes");
    for (int i = 0; i < cells->ChildCount(); ++i) {
      const auto cell = cells->Child(i);
      cell->SetActive(i < int(all.size()));
      if (i >= int(all.size())) continue;
      const auto* chest = Pass().ChestOf(all[size_t(i)].id);
      cell->Find<Image>("Icon")->sprite = chest ? ConfigSprite(chest->Picture()) : Rewards::Icon(all[size_t(i)].id);
      cell->Find<Text>("CountText")->SetText(chest ? "" : Rewards::AmountText(all[size_t(i)]));
    }
  }
};
REGISTER_WINDOW(BattlePassBuyController, BattlePassSales::Ticket);

// What the ticket changes besides its prizes. Nothing but the debug menu opens this window and the next.
class BattlePassBuyIllustrateController : public UIWindow {
  void PrivateAwake() override {
    isPlayDefaultOpenAudio = false;
    for (const char* part : {"Root/BGGroup/CloseButton", "Root/OkButton"})
      BindClick(part, {this, &BattlePassBuyIllustrateController::Leave});
  }
  void OnOpenWindow(const OpenArgs&) override {
    AudioManager::Instance().PlaySound("sfx_bp_noticeexpand");
    const auto boosts = BattlePassSales::Boosts();
    const auto rows = GetItem("Root/Boosts")->Children();
    for (size_t i = 0; i < rows.size(); ++i) {
      rows[i]->SetActive(i < boosts.size());
      if (i < boosts.size()) ShowBoost(boosts[i], *rows[i]);
    }
  }
};
REGISTER_WINDOW(BattlePassBuyIllustrateController, "BattlePass/BattlePassBuyIllustrate");

// The same for a ticket that has just been bought, one after the other with a tap for each; then the pass itself.
class BattlePassFixedGetRewardController : public UIWindow {
  void PrivateAwake() override {
    isPlayDefaultOpenAudio = false;
    BindClick("Dim", {this, &BattlePassFixedGetRewardController::ShowNext}, {}, false);
  }
  void OnOpenWindow(const OpenArgs&) override { ShowNext(); }
  void OnAndroidBackDown() override { ShowNext(); }

  void ShowNext() {
    if (IsClosing()) return;
    const auto boosts = BattlePassSales::Boosts();
    if (shown_ >= boosts.size()) {
      Leave();
      return void(BattlePassMainUIController::OpenAuto(true));
    }
    ShowBoost(boosts[shown_++], *GetItem("Root/Boost"));
    AudioManager::Instance().PlaySound(Format("sfx_bpgoldenticket_getrewards_{0}", shown_));
  }

  size_t shown_ = 0;
};
REGISTER_WINDOW(BattlePassFixedGetRewardController, "BattlePass/BattlePassFixedGetReward");

// Levels in three sizes.
class BattlePassLevelUpBuyController : public PassOffer {
  void OnOpenWindow(const OpenArgs&) override {
    Pass().carrier().Report(CommonOpsEventAction::ShowEntry, {"PopLevelPurchase", ClientMgr::Instance().MaxLevel()});
    Pass().storage().isOpenedLevelBuyUI = true;
    ShowBundles();
  }
  void OnBought() override { ShowBundles(); }  // one may want more

  void ShowBundles() {
    const auto bundles = BattlePassSales::LevelBundles();
    if (bundles.empty()) return Leave();
    for (size_t i = 0; i < 3; ++i) {
      const auto cell = GetItem(Format("Root/Bundles/Bundle{0}", i + 1));
      cell->SetActive(i < bundles.size());
      if (i >= bundles.size()) continue;
      const int reached = Pass().After(bundles[i]->rewardCoins).level, last = Pass().maxLevel();
      cell->Find<Text>("Name")->SetTerm(bundles[i]->name);
      cell->Find<Text>("CountText")->SetText(Format("+{0}", bundles[i]->rewardCoins));
      cell->Find<Text>("Badge/Text")->SetText(std::to_string(std::min(reached, last)));
      cell->Find<Image>("Badge")->sprite = Pass().carrier().Art(reached > last ? "badge_max" : "badge");
      Sell(bundles[i]->shopItemId, cell->Need("BuyButton"));
    }
  }
};
REGISTER_WINDOW(BattlePassLevelUpBuyController, BattlePassSales::Levels);

// All that is still missing on the pass, for less.
class BattlePassGiftBagUIController : public PassOffer {
  void OnOpenWindow(const OpenArgs&) override {
    const BattlePassBundlesConfig* bag = BattlePassSales::GetGiftBag();
    if (!bag) return;
    GetItem("Root/Goods/Ticket")->SetActive(!Pass().goldenTicketState());
    GetItem<Text>("Root/Goods/Coins/CountText")->SetText(Format("x{0}", bag->rewardCoins));
    const int discount = BattlePassSales::Discount(*bag);
    GetItem("Root/Discount")->SetActive(discount > 0);
    GetItem<Text>("Root/Discount/Text")->SetText(Format("-{0}%", discount));
    Sell(bag->shopItemId, GetItem("Root/BuyButton"));
  }
  void OnBought() override {
    Leave();
    BattlePassMainUIController::OpenAuto(false);  // it is sold at home, where the pass isn't seen rising
  }
};
REGISTER_WINDOW(BattlePassGiftBagUIController, BattlePassSales::GiftBag);

REGISTER(
    HudEntry, .name = "SeasonGiftBag", .side = HudSide::Right, .icon = "easter/gift_bag", .label = "season_gift_bag",
    .shown = [] { return BattlePassSales::GetGiftBag() != nullptr; },
    .secondsLeft = [] { return Pass().carrier().GetStateLastTime() / 1000; }, .window = BattlePassSales::GiftBag,
    .look = Offers::HudLook,
    .refresh = [](SceneObject& button) { button.Find<Image>("Root/Icon")->sprite = Pass().carrier().Art("gift_bag"); });

}  // namespace larkmoor
