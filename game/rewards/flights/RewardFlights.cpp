// How each kind of reward flies.
#include <algorithm>
#include <cmath>
#include <memory>

#include "engine/ui/Text.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/RewardEvents.h"
#include "game/core/events/WalletEvents.h"
#include "game/rewards/Rewards.h"
#include "game/rewards/Underway.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/rewards/flights/FlightTarget.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor {
namespace {

struct Look {
  FlightPlace place;
  std::string_view trail;
  const char *soundFlying, *soundAttach;
  int most;     // icons
  float size;   // of each, in canvas units
  Vec2 unseen;  // where they go while their place isn't shown
};

constexpr float AboveScreen = 4.1f;
// clang-format off
constexpr Look Currencies[] = {
  {FlightPlace::Coin,       "vfx_Trail_Coin",       "sfx_ui_Common_Coins",   "sfx_ui_Common_Coins_down",   12, 54, {0, AboveScreen}},
  {FlightPlace::Diamond,    "vfx_Trail_Diamond_0",  "sfx_ui_Common_Diamond", "sfx_ui_Common_Diamond_down", 8,  56, {2, AboveScreen}},
  {FlightPlace::Energy,     "vfx_FlyTrail_Power",   "rva_gain_energy",       "sfx_ui_Common_Item_down",    8,  58, {-2, AboveScreen}},
  {FlightPlace::Star,       "vfx_FlyTrail_Star",    "sfx_star",              "sfx_ui_Common_Item_down",    3,  64, {4, AboveScreen}},
  {FlightPlace::Experience, "vfx_Trail_Experience", "rva_gain_xp",           "sfx_ui_Common_Item_down",    6,  52, {-4, AboveScreen}},
};
// Serves every place without a row above. FlyRewards compares addresses with it to tell things
// from currencies, so LookOf must return a reference and not a copy.
constexpr Look Things =
  {FlightPlace::PlayButton, "SpriteFly",            "sfx_whoosh",            "sfx_ui_Common_Item_down",    3,  92, {5.6f, -3}};
// clang-format on

const Look& LookOf(FlightPlace place) {
  const auto look = std::ranges::find(Currencies, place, &Look::place);
  return look == std::end(Currencies) ? Things : *look;
}

// Leaves a goal that the flight already names. Otherwise it tries the place itself, then the
// look's place, which differs only for Things, and last the fixed point. Afterwards either destPos
// or endTrans is set, and FlyRewards relies on that.
void Aim(EffectData& flight, FlightPlace place, const Look& look) {
  if (flight.destPos || flight.endTrans) return;
  flight.endTrans = FlightTarget::Find(place);
  if (!flight.endTrans) flight.endTrans = FlightTarget::Find(look.place);
  if (!flight.endTrans) flight.destPos = look.unseen;
}

// Spreads a handful evenly over a disc, as the seeds of a sunflower lie.
Vec2 Scattered(int index, int count) {
  constexpr float GoldenAngle = 2.39996f, Reach = 0.3f;
  if (count == 1) return {0, 0.35f};
  // The root keeps the spacing even: index 0 lies 0.3 from the middle, index 3 lies 0.6. Heights
  // are then flattened to 0.8.
  const float angle = float(index) * GoldenAngle, distance = Reach * std::sqrt(float(index) + 1);
  return {std::cos(angle) * distance, std::sin(angle) * distance * 0.8f};
}

// First a little outwards and down, then up in a bow; to something below, over the top.
Vec2 Bow(Vec2 from, Vec2 to) {
  const Vec2 way = to - from;
  // A nearly upright way would hardly bend, so its control point moves to the other side. For a
  // way of {1, 4} it lies at {0.85 - 2.6, -0.5}, or {-1.75, -0.5}, from the start.
  const float side = std::abs(way.x) < 1.5f ? std::copysign(2.6f, -way.x) : 0;
  return way.y > 0 ? from + Vec2{way.x * 0.85f + side, -0.5f} : from + Vec2{way.x * 0.45f, 1.8f};
}

// For those that show a number of their own.
void TellArrival(int itemId) {
  if (IsMergeItem(itemId)) return;
  EventDispatcher::DispatchEvent(Events::CHANGE_ITEM, itemId, HotelItemModel::Instance().ItemNumber(itemId), 0);
}

}  // namespace

void EffectManager::FlyRewards(int itemId, int count, EffectData flight) {
  constexpr float Linger = 0.36f, Pause = 0.045f, CounterIcon = 50;
  const FlightPlace place = FlightTarget::PlaceOf(itemId, flight.board);
  const Look& look = LookOf(place);
  // At least one icon flies even for a count of 0, so AfterAll has a call to wait for.
  const int icons = std::clamp(count, 1, look.most);
  const bool cued = place != FlightPlace::Coin && place != FlightPlace::Diamond && place != FlightPlace::Experience;

  Aim(flight, place, look);
  const Vec2 goal = flight.destPos ? *flight.destPos : flight.endTrans->WorldPosition();
  flight.sprite = Rewards::Icon(itemId);
  // Returns before an Underway is made, so nothing is held back from the counters when there is no
  // icon to land.
  if (!flight.sprite) return SetEndCallback(0, std::move(flight.action));
  // The longer side gets the look's size: a sprite of 108 by 216 at size 54 is scaled by 0.25 to
  // 27 by 54.
  flight.scale = look.size / std::max(flight.sprite->size.x, flight.sprite->size.y);
  flight.scaleTo = CounterIcon / look.size;
  flight.playEndScale = icons == 1;
  flight.delayDestory = 1;

  if (cued) EventDispatcher::DispatchEvent(Events::OnFlyStarAudio);
  // Shared by the callbacks of all icons, so it lives until the last of them is gone.
  const auto underway = std::make_shared<Underway>(ItemData{itemId, count});
  const auto landed = AfterAll(icons, [itemId, cued, action = flight.action] {
    TellArrival(itemId);
    if (cued) EventDispatcher::DispatchEvent(Events::OnFlyStarOverAudio);
    action();
  });
  for (int i = 0; i < icons; ++i) {
    EffectData one = flight;
    one.hop = Scattered(i, icons);
    one.control = Bow(one.srcPos, goal) + one.hop;
    // Linger is longer than the 0.32 seconds of a hop, so each icon rests briefly before it sets
    // off. Without a delay of the flight's own, the third leaves after 0.45 seconds.
    one.delay += Linger + float(i) * Pause;
    one.time *= 0.75f;  // the hop takes the rest
    one.playFeedback &= i % 4 == 0 || i == icons - 1;
    if (i == 0) one.soundFlying = look.soundFlying;
    if (i % 2 == 0) one.soundAttach = look.soundAttach;
    // The first icons carry the remainder, so that the shares add up to the count: 10 on 8 icons
    // gives two shares of 2 and six of 1. This also replaces the flight's own action, which
    // `landed` calls once.
    one.action = [underway, landed, share = count / icons + (i < count % icons)] {
      // Comes before `landed`, so that the whole count has arrived when the last icon announces
      // the new number.
      underway->Arrive(share);
      landed();
    };
    FlyObject(look.trail, std::move(one));
  }
  if (&look == &Things || count < 2) return;
  const auto amount = PlayEffect("vfx_Amount", flight.rootTrans, 1.2f);
  amount->SetWorldPosition(flight.srcPos);
  const std::string text = Rewards::AmountText({itemId, count});
  // The comparison counts as 1 or 0, so a leading x is cut off: "x25" becomes "+25".
  if (const auto label = amount->Find<Text>("Text")) label->SetText("+" + text.substr(text.starts_with('x')));
}

}  // namespace larkmoor
