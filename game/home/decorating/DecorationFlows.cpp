// The decoration screen from the payment for a place to its new furniture.
#include <algorithm>

#include "game/ads/AdLogicManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/LocalizationManager.h"
#include "game/core/events/HomeEvents.h"
#include "game/core/events/HotelEvents.h"
#include "game/flow/SceneFsm.h"
#include "game/home/decorating/DecorationProgressAwards.h"
#include "game/home/decorating/UIBubble.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/decorating/UIItemGroup.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/rooms/DecorationProgressAwardsManager.h"
#include "game/home/rooms/MethodInjector.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomItemGraphic.h"
#include "game/home/rooms/RoomManager.h"
#include "game/hotel/windows/LevelObjWindow.h"
#include "game/rewards/Rewards.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/rewards/bar/UICurrencyGroupController.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/wallet/MagicWandModel.h"
#include "game/wallet/UserData.h"

namespace larkmoor {
namespace {

using Decorating::Answer;

constexpr char LackOfStar[] = "VexloUI/LackOfStar/LackOfStar", NodeUnlock[] = "Home/UIDecorationNodeUnlock";

constexpr double ItemAniTime = 1.8, SecondsToChange = 0.9, SecondsAfterStar = 0.35, SecondsAfterExperience = 1,
                 SecondsForBar = 0.6;
constexpr float StarUnitsInSecond = 10, ShortestFlight = 0.45f, LongestFlight = 1;

// `then` for a flight, and something to wait for it by.
struct Arrival {
  std::shared_ptr<bool> there = std::make_shared<bool>(false);
  Callback<> Call() const {
    return [there = there] { *there = true; };
  }
  bool Running() const { return !*there; }
};

}  // namespace

void UIDecorationMainController::ClickToBuyNode(RoomNode& node) {
  if (!Decorating::CanAffordNode(node)) return OfferStars(node);
  if (MethodInjector::I().ExAffordNodeTest.IsInjected()) return BuyNode(node);
  UIManager::Instance().OpenWindow(NodeUnlock, {node.Id(), Callback<>(this, [this, &node] { BuyNode(node); })});
}

void UIDecorationMainController::BuyNode(RoomNode& node) {
  if (Decorating::BuyNode(node)) Start(ShowPaid(&node));
}

void UIDecorationMainController::OfferStars(RoomNode& node) {
  const MethodInjector& steps = MethodInjector::I();
  const auto onPlay = [] {
    MethodInjector::I().ExCloseLackRes([] { UIManager::Instance().CloseWindow(LackOfStar); });
    LevelObjWindow::TryOpen();
  };
  const auto usual = [](const Callback<>& play, int, const Callback<>&) {
    UIManager::Instance().OpenWindow(LackOfStar, {play});
  };
  const int amount = steps.ExLackResAmount([](const ItemData& price) { return price.count; }, node.Price());
  steps.ExBuyNodeLackRes(usual, onPlay, amount, {this, [this, &node] { BuyNode(node); }});
}

Routine UIDecorationMainController::ShowPaid(RoomNode* node) {
  status_ = DecoStatus::EffectFlying;  // its bubble stays, for the star to land on
  const auto from = currencyIcon_ ? currencyIcon_ : CurrencyUtils::GetTransform(TopCurrencyType::Star);
  const auto to = GetBubble(node->Id())->StarTransform();
  if (from && to) {
    const float way = (to->WorldPosition() - from->WorldPosition()).Length();
    const Arrival star;
    CurrencyUtils::FlyCurrencyItem(currency_,
                                   {.srcPos = from->WorldPosition(),
                                    .endTrans = to,
                                    .time = std::clamp(way / StarUnitsInSecond, ShortestFlight, LongestFlight),
                                    .action = star.Call(),
                                    .scaleTo = 0.65f});
    co_await star;
    co_await RealSeconds{SecondsAfterStar};
  }
  Settle();
  const SceneFsm& scenes = SceneFsm::Instance();
  const bool stayed = scenes.GetCurrSceneType() == SceneType::Home && !scenes.IsChanging();
  if (stayed) ToDecorationSelectProcedure(*node, {}, true);
}

ChoicePanel* UIDecorationMainController::Panel() const {
  if (!room_->IsExhibitionRoom() || !WindowClass::Find(ShowroomPanel)) return strip_.Get();
  UIManager& windows = UIManager::Instance();
  const auto open = windows.GetOpenedWindowByPath(ShowroomPanel);
  return dynamic_cast<ChoicePanel*>((open ? open : windows.OpenWindow(ShowroomPanel, UIWindowType::Fixed)).Get());
}

void UIDecorationMainController::ToDecorationSelectProcedure(RoomNode& node, const std::string& itemId, bool onBuy) {
  if (!IsIdle() || node.Items().empty()) return;
  if (node.Items().size() == 1) {  // there is nothing to choose
    RoomItem& only = node.Items().front();
    if (node.SelectedItem()) return node.SetItem(&only, FurnitureMove::Choice);
    if (!only.WatchVideo()) return Take(only, Decorating::Payment::Price);
  }
  BeBusy(DecoStatus::Decorating);
  selectedNode_ = &node;
  room_->FocusOn(node);
  if (!room_->IsExhibitionRoom()) UIMainGroupController::HideOtherUIForPopPanel(true);
  UIManager::Instance().CloseWindow(DecorationProgressAwards::Window);
  EventDispatcher::DispatchEvent(Events::ONOpenSelectPanel);
  Panel()->Show(node, itemId, onBuy);
  ShowBalances();
  EventDispatcher::DispatchEvent(Events::OnDecorShowSelectPanel);
}

// Wands are only counted beside something that costs them. New ones sparkle once their counter is there.
void UIDecorationMainController::ShowBalances() {
  if (RoomManager::IsEventRoom(room_->Id())) return;  // its HUD has its own currency
  const bool wands = std::ranges::any_of(selectedNode_->Items(), &RoomItem::IsMagicWandItem);
  CurrencyUtils::Show(wands ? TopCurrencyType::All : TopCurrencyType::AllExceptWand, false);
  if (!wands || !MagicWandModel::Instance().TakeMagicWandIncreased()) return;
  After(SecondsForBar, [] {
    if (const auto bar = CurrencyUtils::InsUi()) bar->PlayEffect(TopCurrencyType::MagicWand);
  });
}

void UIDecorationMainController::OnBackFromStore() {
  if (status_ == DecoStatus::Decorating) ShowBalances();
}

void UIDecorationMainController::StopChoosing() {
  if (std::exchange(selectedNode_, nullptr)) Panel()->Hide();
}

void UIDecorationMainController::CancelSelection() {
  if (status_ != DecoStatus::Decorating) return;
  selectedNode_->ResetDefault();
  selectedNode_->SwitchLight(true);
  BackToMainUIState();
}

void UIDecorationMainController::BackToMainUIState() {
  StopChoosing();
  if (room_) room_->FocusOff();
  Settle();
  CurrencyUtils::StaticUpdate();
  EventDispatcher::DispatchEvent(Events::OnDecorBackToMainUIState);
}

void UIDecorationMainController::Take(RoomItem& item, Decorating::Payment payment) {
  RoomItem* former = item.Node().SelectedItem();
  Decorating::Taken taken = Decorating::TakeItem(item, payment);
  if (taken.answer == Answer::Locked) return;
  if (taken.answer == Answer::TooDear) return OfferMore(item);
  if (taken.answer == Answer::Unchanged) return CancelSelection();
  if (selectedNode_) selectedNode_->ResetDefault();
  StopChoosing();
  BeBusy(DecoStatus::ItemAniPlaying);
  UIMainGroupController::HideOtherUIForPopPanel(true);
  Start(ShowTaken(&item, former, std::move(taken), payment == Decorating::Payment::Video));
}

void UIDecorationMainController::OfferMore(const RoomItem& item) {
  const std::vector<ItemData> price = item.Price();
  const auto lacking = std::find_if(price.begin(), price.end(),
                                    [](const ItemData& amount) { return !UserData::Instance().CanAfford(amount); });
  const int id = lacking == price.end() ? 0 : lacking->id;
  if ((id == ResourceId::Diamond || id == ResourceId::Coin) && CurrencyUtils::OpenStore()) return;
  CommonUtils::OpenCommonConfirmWindow({.DescString = id == ResourceId::Star             ? "UI_decorate_lack_stars"
                                                      : id == ResourceId::MagicWand      ? "UI_decorate_lack_wands"
                                                      : id == ResourceId::ExhibitionCoin ? "UI_exhibition_coin_lack"
                                                                                         : "UI_decorate_too_dear"});
}

Routine UIDecorationMainController::ShowTaken(RoomItem* item, RoomItem* former, Decorating::Taken taken, bool byVideo) {
  RoomNode& node = item->Node();
  const bool bought = taken.answer == Answer::Bought;
  node.Install(item, former, bought ? FurnitureMove::FirstConfirm : FurnitureMove::Confirm);
  node.SwitchLight(true);
  for (RoomNode* addition : taken.additions)
    addition->Install(addition->SelectedItem(), nullptr, FurnitureMove::Confirm);
  EventDispatcher::DispatchEvent(Events::OnSelectComfirm, node.IsDissolution());
  if (!taken.award.empty()) Rewards::Fly(taken.award, node.WorldPos());
  const bool gift = DecorationProgressAwardsManager::Instance().IsGiftWaiting(room_->Id());
  Ref<UIWindow> progress;
  if (taken.first && !RoomManager::IsEventRoom(room_->Id()))
    progress = UIManager::Instance().OpenWindow(DecorationProgressAwards::Window, UIWindowType::Fixed, {room_->Id()});

  if (taken.experience) {
    status_ = DecoStatus::EffectFlying;
    co_await FlyExperience(item->Exp(), item->Node().WorldPos());
  } else {
    const bool own = !RoomManager::IsEventRoom(room_->Id());
    co_await RealSeconds{bought && own ? ItemAniTime : SecondsToChange};
    if (bought && own && !byVideo) AdLogicManager::Instance().TryShowInterstitial(eAdInterstitial::E_DecoFinsh);
  }
  if (gift && progress) co_await progress->Closed();  // nobody speaks before it has been seen
  room_->RefreshLife();
  if (!taken.first || room_->IsExhibitionRoom()) co_return BackToMainUIState();
  room_->FocusOff();
  RoomManager::Instance().OnNodeFirstPurchasedDialog(node.Id(), {this, &UIDecorationMainController::BackToMainUIState});
}

Routine UIDecorationMainController::FlyExperience(int experience, Vec2 from) {
  const MethodInjector& steps = MethodInjector::I();
  const auto hud = UIMainGroupController::Instance();
  const auto announce = [hud](int added) {
    if (!hud) return;
    hud->AnimShowReputationBtn(2, 1.5f);
    hud->ShowReputationTip(added, 0.5f);
  };
  steps.ExFlyExpForeplay(announce, experience);
  EventDispatcher::DispatchEvent(Events::OnFlyReputationExp);
  if (const auto target = steps.ExFlyExpTarget([hud] { return hud ? hud->ReputationTrans() : nullptr; })) {
    const std::string trail = steps.ExRoomItemExpEffectPath([] { return EffectManager::ReputationTrail; });
    const Arrival flight;
    EffectManager::Instance().FlyObject(trail, {.srcPos = from, .endTrans = target, .action = flight.Call()});
    co_await flight;
  }
  EventDispatcher::DispatchEvent(Events::OnFlyReputationExpAttach);
  co_await RealSeconds{SecondsAfterExperience};
}

}  // namespace larkmoor
