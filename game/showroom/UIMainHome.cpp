#include "game/showroom/UIMainHome.h"

#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/HomeEvents.h"
#include "game/core/events/WalletEvents.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/rooms/MethodInjector.h"
#include "game/home/rooms/Place.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/rooms/RoomNode.h"
#include "game/rewards/Rewards.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/showroom/RoomShare.h"
#include "game/ui/UIManager.h"
#include "game/wallet/HotelItemModel.h"
#include "game/wallet/UserData.h"

namespace larkmoor::Exhibition {
namespace {

constexpr float SecondsOfFlight = 0.5f;
constexpr double SecondsUntilReward = 1, SecondsOfTip = 4;

int Tickets() { return HotelItemModel::Instance().ItemNumber(ResourceId::ExhibitionCoin); }

}  // namespace

REGISTER_WINDOW(UIMainHome, UIMainHome::Path);

Ref<UIMainHome> UIMainHome::I() { return UIManager::Instance().GetOpenedWindowByPath<UIMainHome>(Path); }

void UIMainHome::Adjust(MethodInjector& steps) {
  steps.ExCantShowBubbles.Inject([] { return I() && !I()->showsPlaces_; });
}

void UIMainHome::PrivateAwake() {
  isPlayDefaultOpenAudio = false;
  BindClick(back_.Get(), {this, &UIMainHome::OnClickBackBtn});
  BindClick("Root/BottomGroup/Buttons/BtnCutScreen", {this, &UIMainHome::OnClickScreenShot});
  BindClick(toggle_.Get(), {this, [this] { ShowPlaces(!showsPlaces_); }});
  BindClick("Root/TopGroup/HelpButton", {this, [this] { ShowFor(SecondsOfTip, help_.Get()); }});
}

void UIMainHome::AddEventListener() {
  EventDispatcher& events = EventDispatcher::Instance();
  events.AddEventListener(Events::OnUpdateCurrency, this, &UIMainHome::UpdateCurrency);
  events.AddEventListener(Events::BuyDecoItemSuccess, this, &UIMainHome::ShowPayment);
}

void UIMainHome::OnOpenWindow(const OpenArgs&) {
  UpdateCurrency();
  ShowPlaces(true);
  const auto reward = &reward_->Object();
  reward->SetActive(false);
  const ShareOffer offer = ShareOffer::Of(RoomManager::Instance().CurrentInOrStrorageRoom()->Id());
  if (!offer.IsRewarded()) return;
  reward_->SetText(UserData::IconInText(offer.reward.id) + " " + Rewards::AmountText(offer.reward));
  After(SecondsUntilReward, [this, reward = Ref(reward)] { ShowFor(SecondsOfTip, reward); });
}

void UIMainHome::ShowFor(double seconds, const Ref<SceneObject>& tip) {
  tip->SetActive(true);
  Repeat(tip->Name(), seconds, 0, [tip] { tip->SetActive(false); });
}

void UIMainHome::OnAndroidBackDown() {
  const auto screen = UIDecorationMainController::I();
  if (screen && screen->Status() == DecoStatus::Decorating) return screen->CancelSelection();
  OnClickBackBtn();
}

void UIMainHome::AnimShow(bool show) {
  Get<Animator>()->Play(show ? "appear" : "disappear");
  help_->SetActive(false);  // the strip of pieces may come over it
}

void UIMainHome::UpdateCurrency() {
  tickets_ = Tickets();
  count_->SetText(std::to_string(tickets_));
}

// Where something was bought, a ticket flies.
void UIMainHome::ShowPayment(int nodeId) {
  const RoomNode* node = RoomManager::Instance().GetNode(nodeId);
  const auto place = node ? node->GetPlace() : nullptr;
  if (place && Tickets() < tickets_) {
    CurrencyUtils::FlyCurrencyItem(
        ResourceId::ExhibitionCoin,
        {.srcPos = coin_->WorldPosition(), .endTrans = &place->Object(), .time = SecondsOfFlight, .scaleTo = 0.65f});
  }
  UpdateCurrency();
}

void UIMainHome::ShowPlaces(bool show) {
  showsPlaces_ = show;
  GetItem("Root/TopGroup")->SetActive(showsPlaces_);
  toggle_->Find<Image>("Root/Icon")->sprite = Assets::Get<Sprite>(showsPlaces_ ? "icons/eye" : "icons/roller");
  toggle_->Find<Text>("Root/Label")->SetTerm(showsPlaces_ ? "UI_exhibition_look" : "UI_exhibition_arrange");
  if (const auto screen = UIDecorationMainController::I()) screen->ShowAllBubbles(showsPlaces_);
}

void UIMainHome::OnClickScreenShot() { RoomManager::Instance().CaptureRoom({}, {}, coin_->WorldPosition()); }

void UIMainHome::OnClickBackBtn() { RoomVisit::Instance().Leave(); }

}  // namespace larkmoor::Exhibition
