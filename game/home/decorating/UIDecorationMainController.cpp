#include "game/home/decorating/UIDecorationMainController.h"

#include "engine/ui/Image.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/Text.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameEventDispatcher.h"
#include "game/core/events/HomeEvents.h"
#include "game/core/events/SceneEvents.h"
#include "game/core/events/ShopEvents.h"
#include "game/core/events/UIEvents.h"
#include "game/flow/WorldCheckModel.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/home/decorating/BubbleNotes.h"
#include "game/home/decorating/ChoicePanel.h"
#include "game/home/decorating/NodeBubbles.h"
#include "game/home/decorating/UIBubble.h"
#include "game/home/decorating/UIDecorationExpBarController.h"
#include "game/home/decorating/UIItemGroup.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/rooms/MethodInjector.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/story/DialogueModel.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/reputation/HotelReputationModel.h"
#include "game/merge/orders/TaskManager.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/wallet/UserData.h"

namespace larkmoor {
namespace {

constexpr char OrdersWindow[] = "Merge/MergeTask";

void ShowExpBar(bool shown) {
  const auto bar = UIDecorationExpBarController::GetInstance();
  if (bar) shown ? bar->PlayApearAnimation() : bar->PlayDisapearAnimation();
}

// A past season's room, or one that the player just looks at.
bool IsViewOnly() {
  return MethodInjector::I().ExCantShowBubbles([] { return false; });
}

}  // namespace

REGISTER_WINDOW(UIDecorationMainController, UINameConst::UIDecorationMain, [](UIDecorationMainController&) {
  RoomManager::Instance().EnterRoom(RoomManager::Instance().GetCurrentStorageRoomId());
});

REGISTER(HomeCheckPause, [] {
  const DecoStatus status = UIDecorationMainController::CurrentStatus();
  return status == DecoStatus::Decorating || status == DecoStatus::ItemAniPlaying || status == DecoStatus::EffectFlying;
});

Ref<UIDecorationMainController> UIDecorationMainController::I() {
  return UIManager::Instance().GetOpenedWindowByPath<UIDecorationMainController>(UINameConst::UIDecorationMain);
}

DecoStatus UIDecorationMainController::CurrentStatus() { return I() ? I()->status_ : DecoStatus::Unknown; }

void UIDecorationMainController::PrivateAwake() {
  isPlayDefaultOpenAudio = false;
  bubbles_ = GetItem("Root/ScreenOrigin")->Add<NodeBubbles>();
  strip_ = GetItem("Root/SelectUI")->Add<UIItemGroup>();
  strip_->Init(*this);
  BindClick("Root/CleanButton/PlaceBg", {this, &UIDecorationMainController::OnClickCleanBtn});
}

void UIDecorationMainController::OnInitWindowProperty(UIWindowProperty& property) {
  property.layer = UIWindowLayer::Normal0;
}

void UIDecorationMainController::AddEventListener() {
  using Self = UIDecorationMainController;
  EventDispatcher& events = EventDispatcher::Instance();
  events.AddEventListener(Events::UIPointerUpEvent, this, [this](const PointerEvent& event) {
    if (!event.dragging) OnRoomTap(event.WorldPosition());
  });
  events.AddEventListener(Events::OnMainUIHide, this, [this] { ShowAllBubbles(false); });
  events.AddEventListener(Events::OnMainUIShow, this, &Self::UpdateBubbles);
  events.AddEventListener(Events::OnShowBubbleEvent, this, &Self::UpdateBubbles);
  events.AddEventListener(Events::CheckModelBeforeGuideCheck, this, &Self::UpdateBubbles);
  events.AddEventListener(Events::ONBuyNodeSuccess, this, &Self::UpdateBubbles);
  GameEventDispatcher::Instance().AddListener(TaskEvent::TASK_REFRESH, this, &Self::UpdateBubbles);
  events.AddEventListener(Events::OnCloseShopController, this, &Self::OnBackFromStore);
  events.AddEventListener(Events::OnResetUI, this, &Self::CancelSelection);
  events.AddEventListener(Events::OnRoomCompleteShow, this, &Self::CancelSelection);
  events.AddEventListener(Events::OnDialogueEnter, this, [this] {
    if (IsIdle()) BeBusy(DecoStatus::OnDialogue);
  });
  events.AddEventListener(Events::OnDialogueExit, this, [this] {
    if (status_ == DecoStatus::OnDialogue) Settle();
  });
}

void UIDecorationMainController::OnOpenWindow(const OpenArgs&) {
  room_ = RoomManager::Instance().CurrentInRoom();
  if (!room_) return;
  TaskManager::Instance().Init(room_->Id());
  ClientMgr::Instance().IsMainUIReady = true;
  bubbles_->Init(*room_, {this, &UIDecorationMainController::OnBubbleClick});
  Settle();
  EventDispatcher::DispatchEvent(Events::OnHomeUIInitOver);
}

void UIDecorationMainController::OnCloseWindow(bool) {
  ClientMgr::Instance().IsMainUIReady = false;
  UIManager::Instance().CloseWindow(ShowroomPanel);
  CurrencyUtils::Close();
}

bool UIDecorationMainController::IsIdle() const {
  return status_ == DecoStatus::Waiting || status_ == DecoStatus::NeedClean || status_ == DecoStatus::Preview;
}

void UIDecorationMainController::BeBusy(DecoStatus status) {
  status_ = status;
  ShowExpBar(false);
  bubbles_->HideAll();
  broom_->SetActive(false);
}

void UIDecorationMainController::Settle() {
  if (!room_) return;
  ShowExpBar(true);
  status_ = room_->NeedClean() ? DecoStatus::NeedClean : DecoStatus::Waiting;
  UpdateBubbles();
}

void UIDecorationMainController::UpdateBubbles() {
  // A scene that is told elsewhere, as on the board, ends without a word to the home.
  if (status_ == DecoStatus::OnDialogue && !UIManager::Instance().IsWindowOpen(UINameConst::DialogueUI))
    return Settle();
  if (!IsIdle()) return;
  ShowBroom();
  if (IsViewOnly()) return;
  room_->Data().Open();
  bubbles_->Refresh(status_ == DecoStatus::Preview);
  EventDispatcher::DispatchEvent(Events::OnBubbleShow);
}

void UIDecorationMainController::ShowAllBubbles(bool show) { show ? UpdateBubbles() : bubbles_->HideAll(); }

Ref<UIBubble> UIDecorationMainController::GetBubble(int nodeId) const { return bubbles_->Of(nodeId); }

void UIDecorationMainController::OnClickBubbleByNode(int nodeId) {
  if (const auto bubble = GetBubble(nodeId)) bubble->onClick();
}

void UIDecorationMainController::EnterPreviewMode() {
  if (!IsIdle()) return;
  status_ = DecoStatus::Preview;
  ShowExpBar(false);
  UpdateBubbles();
}

void UIDecorationMainController::ExitPreviewMode() {
  if (status_ == DecoStatus::Preview) Settle();
}

void UIDecorationMainController::OnBubbleClick(RoomNode& node, const std::string& itemId) {
  if (!IsIdle() || room_->NeedClean()) return;
  if (TaskManager::Instance().IsFinishTaskNode(node.Id())) Decorating::EarnNode(node);
  if (node.Status() >= NodeStatus::Own) return ToDecorationSelectProcedure(node, itemId);
  if (node.Status() == NodeStatus::Lock) return;
  if (const Task* order = TaskManager::Instance().FindRoomNodeTask(node.Id()))
    return OpenOrders(order->Taskgroup_id, GetBubble(node.Id())->IsShowingGuide());
  if (!LackBuyPanel::TryShow(*GetBubble(node.Id()), {this, [this, &node] { ClickToBuyNode(node); }}))
    ClickToBuyNode(node);
}

void UIDecorationMainController::OnRoomTap(Vec2 worldPoint) {
  LackBuyPanel::Hide();
  // One who hasn't chosen yet may only have missed the strip.
  if (status_ == DecoStatus::Decorating && selectedNode_->SelectedItem()) return CancelSelection();
  RoomNode* node = status_ == DecoStatus::Waiting ? room_->TapTest(worldPoint) : nullptr;
  if (!node || IsViewOnly() || RoomManager::Instance().IsCelebrating()) return;
  AudioManager::Instance().PlaySound("sfx_ui_Common_ClickButton");
  ToDecorationSelectProcedure(*node);
}

void UIDecorationMainController::OpenOrders(int nodeId, bool withGuide) {
  UIManager::Instance().OpenWindow(OrdersWindow, {nodeId, withGuide});
}

void UIDecorationMainController::ShowBroom() {
  broom_->SetActive(status_ == DecoStatus::NeedClean);
  if (!broom_->ActiveSelf()) return;
  const std::vector<int>& offset = room_->Config().PosOffset;
  broom_->SetPosition(offset.size() == 2 ? Vec2{float(offset[0]), float(offset[1])} : Vec2{});
  const bool earned = Decorating::IsCleaningEarned(*room_);
  const ItemData price = ItemData::Parse(room_->Config().UnlockCost);
  broom_->Find("PlaceBg/bruth")->SetActive(earned);
  broom_->Find("PlaceBg/Order")->SetActive(!earned);
  broom_->Find("PlaceBg/BorderBG")->SetActive(price.count > 0);
  if (price.count <= 0) return;
  broom_->Find<Image>("PlaceBg/BorderBG/Star")->sprite = UserData::GetResourceIcon(price.id);
  const auto label = broom_->Find<Text>("PlaceBg/BorderBG/Text");
  label->SetText(std::to_string(price.count));
  label->color = UserData::Instance().CanAfford(price) ? UIBubble::StarTextColor_On : UIBubble::StarTextColor_Off;
}

void UIDecorationMainController::OnClickCleanBtn() {
  if (status_ != DecoStatus::NeedClean) return;
  Decorating::IsCleaningEarned(*room_) ? ExecuteCleanImmediately() : OpenOrders(room_->Config().Start_Node, false);
}

void UIDecorationMainController::ExecuteCleanImmediately() {
  const HotelReputationModel& reputation = HotelReputationModel::Instance();
  const int before = reputation.GetMapTotalExp(room_->MapId());
  if (!RoomManager::Instance().ExecuteClean({this, &UIDecorationMainController::OnCleanOver})) return;
  BeBusy(DecoStatus::ItemAniPlaying);
  if (const auto hud = UIMainGroupController::Instance())
    hud->PlayMainUIAnimation(UIMainGroupController::AnimateType::hide);
  const int gained = reputation.GetMapTotalExp(room_->MapId()) - before;
  if (gained > 0) Start(FlyExperience(gained, broom_->WorldPosition()));
}

void UIDecorationMainController::OnCleanOver() {
  CurrencyUtils::Show(TopCurrencyType::AllExceptWand, false);
  BackToMainUIState();
  const auto guideOn = [] {
    HotelWorldGuideManager::Instance().CheckGuide(HotelWorldGuideStepEnum::MergeGameClickNode, HotelConst::MinLevelId,
                                                  true);
  };
  if (!DialogueModel::Instance().TryShowDialogue(DialogueTriggerType::OnCleanOver, std::to_string(room_->Id()), guideOn,
                                                 {}))
    guideOn();
  if (room_->Id() == 1) LarkmoorBiManager::SendGameEvent(GameEventFteGuide14);
}

}  // namespace larkmoor
