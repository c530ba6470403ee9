#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/Format.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/windows/LevelGoals.h"
#include "game/hotel/windows/LevelPopup.h"
#include "game/rewards/Rewards.h"
#include "game/wallet/HotelDiamondModel.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor {

// Sells a pack of the item whose id it takes, for diamonds. A level that was paused for it goes on when it closes.
class PurchaseItemController : public LevelPopup {
  using Reason = BiEventBellcrest::ItemChangeReason;

  void PrivateAwake() override { BindClick("Root/PurchaseButton", {this, &PurchaseItemController::Purchase}); }

  void OnOpenWindow(const OpenArgs& args) override {
    ClientMgr::Instance().IsBuyingItem = true;
    item_ = HotelItemModel::Instance().GetItemConfigByID(args.Get<int>(0));
    if (!item_ || Price() < 1) return CloseWindowWithinUIMgr();
    GetItem<Text>("Root/BGGroup/Title")->SetTerm(item_->Name);
    GetItem<Text>("Root/DescText")->SetTerm(item_->Desc);
    icon_->sprite = HotelItemModel::Instance().GetItemSprite(item_->Id);
    GetItem<Text>("Root/Card/Count")->SetText(Format("x{0}", item_->PurchaseCount));
    GetItem<Text>("Root/PurchaseButton/Text")->SetText(std::to_string(Price()));
  }

  void OnCloseWindow(bool) override {
    ClientMgr& hotel = ClientMgr::Instance();
    hotel.IsBuyingItem = false;
    if (const auto level = RunningLevel(); level && level->IsPause && !hotel.IsBuyingChance) level->Resume();
  }

  int Price() const { return item_->CostDiamond * item_->PurchaseCount; }

  Reason Why() const {
    if (ClientMgr::Instance().IsInTheGame) return Reason::BuyInLevelBoost;
    return HotelItemModel::Type2Booster(item_->Type) == eBoosterType::Energy ? Reason::BuyEnergy : Reason::BuyBoost;
  }

  void Purchase() {
    if (!HotelDiamondModel::Instance().CostDiamond(Price(), Why())) return OfferDiamonds();
    Rewards::Give({{item_->Id, item_->PurchaseCount}}, {Why()}, icon_->Object().WorldPosition());
    Leave();
  }

  TransformBind<Image> icon_{this, "Root/Card/Icon"};
  const HotelItemConfig* item_ = nullptr;
};
REGISTER_WINDOW(PurchaseItemController, "VexloUI/PurchaseItem/PurchaseItem", 601);

}  // namespace larkmoor
