#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/config/StoreTables.h"
#include "game/core/AppConst.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/core/TimeText.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/shop/store/StoreModel.h"
#include "game/shop/weekly_card/PrivilegeCardModel.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// What the weekly card brings and costs, and how long the player's own still runs.
class MergeWeeklyCardController : public UIWindow {
 public:
  void OnUpdate() override {
    const int64_t left = PrivilegeCardModel::Instance().WeeklyCardGetLeftTime();
    GetItem("Root/Card/Light")->SetActive(left > 0);
    countDown_->SetText(left > 0 ? Localized("WeeklyCard_left_time", CommonUtils::FormatUlongToTimeStr(uint64_t(left)))
                                 : Localized("WeeklyCard_days", days_));
  }

 private:
  void OnInitWindowProperty(UIWindowProperty& property) override { property.bgMaskMode = UIWindowBgMaskMode::Black; }
  void OnClickBgMask() override { OnAndroidBackDown(); }
  void OnAndroidBackDown() override {
    AudioManager::Instance().PlaySound("sfx_ui_Common_Cancel");
    Leave();
  }

  void PrivateAwake() override {
    const PrivilegeCardBase* card = PrivilegeCardModel::Instance().Offer();
    buy_->Object().SetActive(card);
    if (card) Show(*card);
  }

  void OnOpenWindow(const OpenArgs&) override {
    LarkmoorBiManager::SendGameEvent(GameEventWeekVipShow, {{"parm", AppConst::tempBuyWeeklyCardType}});
    OnUpdate();
  }

  void Show(const PrivilegeCardBase& card) {
    days_ = card.WeeklyCardDuration;
    ShowBenefit("EnergyUpper", "WeeklyCard_gift_1", card.LifeLimit);
    ShowBenefit("ExtraSlots", "WeeklyCard_gift_2", card.AddBagCount);
    ShowBenefit("EnergyAdd", "WeeklyCard_gift_3", card.ItemCountWeekly.empty() ? 0 : card.ItemCountWeekly[0]);

    const auto discount = GetItem<Text>("Root/BuyButton/Discount");
    discount->Object().SetActive(card.DiscountText > 0);
    discount->SetText(Localized("WeeklyCard_discount", Format("{0}%", card.DiscountText)));
    GetItem<Text>("Root/BuyButton/Text")->SetText(StoreModel::Instance().GetPriceText(card.ShopID));
    buy_->onClick.Set(this, [this, shopId = card.ShopID] { Buy(shopId); });
  }

  void ShowBenefit(const std::string& name, std::string_view key, int amount) {
    const auto line = GetItem("Root/ContentGroup/" + name);
    line->SetActive(amount > 0);
    line->Find<Text>("DescribeText")->SetText(Localized(key, amount));
  }

  void Buy(int shopId) {
    buy_->SetInteractable(false);
    StoreModel::Instance().Purchase(shopId, buy_->Object().WorldPosition(), {this, [this](bool granted) {
                                                                               buy_->SetInteractable(true);
                                                                               if (granted) Leave();
                                                                             }});
  }

  int days_ = 0;
  TransformBind<Button> buy_{this, "Root/BuyButton"};
  TransformBind<Text> countDown_{this, "Root/CountDownText"};
};
REGISTER_WINDOW(MergeWeeklyCardController, PrivilegeCardModel::Window);

}  // namespace larkmoor
