#include "game/hotel/actors/GuestOrder.h"

#include "game/config/WorldTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/LevelEvents.h"
#include "game/hotel/actors/GuestThanks.h"
#include "game/hotel/actors/NeedsIndicator.h"
#include "game/hotel/facilities/HotelBaseComponent.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/GuestManager.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/audio/AudioManager.h"

namespace larkmoor {
namespace {

constexpr float AngerSeconds = 2;

SpritePtr Collectible(const OrderAttrs& extras, const LevelState& level) {
  if (extras.Has(OrderAttrType::Sakura)) return level.SakuraCoinSprite;
  return extras.Has(OrderAttrType::Easter) ? level.EasterEggSprite : nullptr;
}

}  // namespace

Bill Bill::ForItem(GuestServiceState served, const HotelItemData& item) {
  if (!item) return {served};
  return {served, ClientMgr::Instance().UpgradeModel->GetItemPrice(item.Id()), 0,
          Format("service_{0}", item.upgradeCfg->Id)};
}

Bill Bill::At(GuestServiceState served, const HotelBaseComponent& facility, std::string_view work) {
  return {served, ClientMgr::Instance().UpgradeModel->GetConfig(facility.ID(), facility.Level())->Cost, 0,
          work.empty() ? "" : Format("{0}_{1}", work, facility.ID())};
}

void GuestOrder::Place(Wish wish, std::initializer_list<OrderAttrType> never) {
  wish_ = std::move(wish);
  guest_.Status = wish_.waiting;
  extras_.OnOrderGenerate(Level(), never);
  patience.Start(float(wish_.extraPatience));
  if (Has(OrderAttrType::WinStreak)) patience.Stop();

  guest_.Indicator().ShowOrder(wish_.icon,
                               {
                                   .moreCoin = Has(OrderAttrType::MoreCoin) ? HotelUtils::GetCurCoinSprite() : nullptr,
                                   .levelRush = Has(OrderAttrType::LevelRush) ? Level().LevelRushSprite : nullptr,
                                   .collect = Collectible(extras_, Level()),
                                   .gold = Has(OrderAttrType::WinStreak),
                                   .smile = wish_.smile && CanShowSmile(),
                                   .love = wish_.love,
                               });
  AudioManager::Instance().PlaySound("sfx_Level_Order");
  if (Has(OrderAttrType::MoreCoin)) EventDispatcher::DispatchEvent(Events::HOTEL_MORECOIN_ORDER, Ref(&guest_));
  if (!mini_) TellGuides();
  ShowMood();
  guest_.ReviseOrientation();
}

void GuestOrder::Tick(float seconds) {
  if (!patience.Running()) return;
  const bool worse = patience.Tick(seconds);
  guest_.Indicator().ShowPatience(patience);
  if (!worse) return;
  if (patience.Current() == Patience::Gone) return TimeOut();
  guest_.Indicator().ShowSmile(false);
  ShowMood();
}

void GuestOrder::Serve() {
  if (Waiting()) std::function(wish_.serve)();  // a copy, for it may place the next one
}

void GuestOrder::Pay(const Bill& bill) {
  HotelLevelCollection& level = Level();
  patience.Stop();
  guest_.Status = bill.served;
  guest_.Indicator().Served();
  guest_.NeedServiceItem = {};
  guest_.NeedServiceTool = {};
  if (!bill.work.empty()) level.AddFinishWorkCnt(bill.work);

  int price = bill.bonus;
  if (!bill.prices.empty()) price += bill.prices[std::min<size_t>(patience.Drops(), bill.prices.size() - 1)];
  if (Has(OrderAttrType::MoreCoin)) price += ClientMgr::Instance().CurMap().VIPCheckbouns;
  ShowMoney(price);

  const GuestThanks thanks{
      .like = level.IsEnableLike && patience.Current() == Patience::Green,
      .smile = bill.smile && CanShowSmile(),
      .matchedRoom = bill.matchedRoom,
      .levelRush = Has(OrderAttrType::LevelRush) ? level.LevelRushSprite : nullptr,
      .collect = Collectible(extras_, Level()),
      .collected = Has(OrderAttrType::Sakura) ? level.SakuraCoinsPerOrder : 1,
  };
  if (thanks.like) level.AddLike(&guest_);
  if (thanks.smile) level.AddSmile(&guest_);
  if (thanks.matchedRoom) level.AddMathRoom();
  extras_.OnOrderFinished(level);
  thanks.Show(guest_.NeedsIndicatorPosition());
}

// Who watches a show may want to pay when the level is over.
void GuestOrder::ShowMoney(int price) {
  if (!Level().IsStart) return;
  const int coins = price * int(Level().ExtraMoney);
  Level().AddMoney(coins);
  if (guest_.IsVip()) Level().VipGuestMoney += coins;
  GuestThanks::ShowCoins(coins, guest_.NeedsIndicatorPosition());
}

void GuestOrder::ResetTimeAndSmile() {
  if (!patience.Running()) return;
  guest_.IsAngry = false;
  patience.Refill();
  guest_.Indicator().ShowPatience(patience);
  guest_.Indicator().ShowSmile(wish_.smile && CanShowSmile());
  if (!guest_.IsSeated() && !guest_.IsMoveing()) guest_.Gesture("happy");
}

bool GuestOrder::CanShowSmile() const {
  return Level().IsEnableSmile && patience.NeverKeptWaiting() && !guest_.IsRemainServices();
}

void GuestOrder::SetUseMiniTimer(bool mini) {
  if (std::exchange(mini_, mini) == mini) return;
  guest_.Indicator().SetMini(mini);
  if (!mini && Waiting()) TellGuides();
}

void GuestOrder::ShowMood() {
  if (!guest_.IsSeated() && !guest_.IsMoveing()) guest_.ChangeAnimation(guest_.GetIdleAniName());
  if (patience.Current() == Patience::Red) GuestManager::PlaySighSound(guest_.AvatarName);
}

// They point at an order only once it is seen in full.
void GuestOrder::TellGuides() const {
  const Ref guest(&guest_);
  if (Has(OrderAttrType::WinStreak)) EventDispatcher::DispatchEvent(Events::HOTEL_CALL_GOLD_ORDER, guest);
  if (Has(OrderAttrType::LevelRush)) EventDispatcher::DispatchEvent(Events::HOTEL_CALL_LEVEL_RUSH_ORDER, guest);
  if (guest_.IsVip() && guest_.Status == State::WaitCheckIn)
    EventDispatcher::DispatchEvent(Events::HOTEL_VIPGUEST_CHECKIN, guest);
}

void GuestOrder::TimeOut() {
  if (wish_.subject)
    HotelBI::SendGameEvent(HotelEventType::GameEventLoseOeder, {ClientMgr::Instance().CurLevelId, wish_.subject});
  extras_.OnOrderTimeOut();
  guest_.Status = wish_.missed;
  guest_.IsAngry = true;
  guest_.NeedServiceItem = {};
  guest_.NeedServiceTool = {};
  guest_.Indicator().Missed();
  AudioManager::Instance().PlaySound("sfx_Level_Angry");
  if (!guest_.CarDriveNow) guest_.ChangeAnimation("angry", false);

  EventDispatcher::DispatchEvent(Events::MISS_ORDER);
  if (wish_.onMiss) wish_.onMiss();
  After(AngerSeconds, wish_.afterAnger);
}

}  // namespace larkmoor
