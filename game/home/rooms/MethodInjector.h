#pragma once
#include <functional>
#include <string>

#include "game/core/Manager.h"

namespace larkmoor {

class RoomItem;
struct ItemData;

// The style of the decoration screen. Summer and Valentine's say at the bubble what is lacking, see LackBuyPanel.
enum class ActivityStatus {
  NoneActivity,
  SummerActivity,
  AutumnActivity,
  WinterActivity,
  Valentine2022Activity,
  RoomDecoration,
};

struct Lack {
  int amount = 0, diamonds = 0;  // what is missing of a price, and what that would cost
};

// A step of decorating that can be done in another way. Who takes the step brings the usual way along:
//
//   if (MethodInjector::I().ExAffordNodeTest(CanAffordNode, price)) ...
template <class Signature>
class DecorationStep;
template <class R, class... P>
class DecorationStep<R(P...)> {
 public:
  void Inject(std::function<R(P...)> other) { other_ = std::move(other); }  // nullptr: the usual way again
  bool IsInjected() const { return bool(other_); }

  template <class Usual>
  R operator()(Usual usual, P... values) const {
    const auto other = other_;  // it may leave its room, and take itself out
    return other ? other(values...) : R(usual(values...));
  }

 private:
  std::function<R(P...)> other_;
};

// All that the showroom and the rooms of events do differently. Such a room says so before it is entered, and takes
// all of it back when it is left:
//
//   MethodInjector::I().ExAffordNodeTest.Inject([](const ItemData& price) { return Petals() >= price.count; });
//   MethodInjector::I().Reset();
struct MethodInjector {
  static MethodInjector& I() {
    static MethodInjector steps;
    return steps;
  }
  void Reset() { *this = {}; }

  ActivityStatus CurActivityStatus = ActivityStatus::NoneActivity;

  // Paying for a place
  DecorationStep<bool(int nodeId)> ExNodeCanAfford;
  DecorationStep<Lack(const ItemData& price)> ExLackCoinAmount;
  DecorationStep<bool(const ItemData& price)> ExAffordNodeTest;
  DecorationStep<void(const ItemData& price)> ExBuyNodeCost;
  DecorationStep<int(const ItemData& price)> ExLackResAmount;
  DecorationStep<void(Callback<> onPlay, int amount, Callback<> onPurchased)> ExBuyNodeLackRes;
  DecorationStep<void()> ExCloseLackRes;

  // Bubbles
  DecorationStep<void(Ref<SceneObject> star)> ExReplaceBoardStar;  // the picture beside a price
  DecorationStep<bool(int nodeId)> ExCantShowSpecialBubbles;       // true: it gets the special background
  DecorationStep<bool()> ExCantShowBubbles;

  // Experience for furniture
  DecorationStep<bool(RoomItem&)> ExShouldAddExp;
  DecorationStep<void(RoomItem&)> ExAddExp;
  DecorationStep<void(int experience)> ExFlyExpForeplay;
  DecorationStep<std::string()> ExRoomItemExpEffectPath;
  DecorationStep<Ref<SceneObject>()> ExFlyExpTarget;

  // For a strip whose cells show experience. The usual one shows a choice's award there, and doesn't ask these.
  DecorationStep<bool()> ExCanShowSelectUIRepBadge;
  DecorationStep<bool(bool shown)> ExShouldShowSelectBagNum;
  DecorationStep<void(Ref<SceneObject> badge)> ExChangeReputationBadge;

  // The finished room
  DecorationStep<void()> ExHideUIForCompleteShow;
  DecorationStep<std::string()> ExItemCompleteAni;  // one of FurnitureMove
  DecorationStep<void()> ExOnRoomCompleteShowOver;
};

}  // namespace larkmoor
