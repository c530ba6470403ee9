/*
 * Turns the bind type and value of a step into an object to point at and, for facilities, hand
 * buttons, boosters and the cancel button, the action that a tap there would cause.
 * LessonTarget::Of finds people and facilities through the level and passes the other kinds on to
 * the HUD. Nothing is kept between calls, so each call finds what is there at that moment.
 */
#include "game/hotel/lessons/LessonTarget.h"

#include "engine/ui/Screen.h"
#include "game/hotel/actors/Guest.h"
#include "game/hotel/actors/Receptionist.h"
#include "game/hotel/actors/Waiter.h"
#include "game/hotel/facilities/HotelBaseComponent.h"
#include "game/hotel/lessons/HotelGGTables.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/hotel/windows/RavadIvodUIController.h"
#include "game/hotel/windows/UILoveProgressbarController.h"

namespace larkmoor {
namespace {

using Bind = HotelGGHoleBindTypeEnum;

// People and mere displays get a place but no tap of their own.
LessonTarget Untappable(const Ref<Component>& thing) { return {thing ? &thing->Object() : nullptr}; }

// The tap goes to its middle, for the edge of the hole may lie on a neighbour.
LessonTarget Facility(HotelMapBaseController& scene, int areaId) {
  const auto facility = scene.GetComponentByAreaID(areaId);
  if (!facility) return {};
  // A facility may have a separate object under ResponseArea with its own name; that one is
  // preferred, and the facility itself serves where there is none.
  auto area = scene.Find("ResponseArea/" + facility->Object().Name());
  if (!area) area = &facility->Object();
  // The place on the canvas is worked out when the tap is made, not when the target is found, so
  // it holds even if the view has moved in between.
  return {area, {&scene, [&scene, area] { scene.Taps.DoCheckLickEvent(Screen::Current().ToCanvas(*area)); }}};
}

LessonTarget OnHud(RavadIvodUIController& hud, Bind kind, int value) {
  const HandType hand = value ? HandType::RithtHand : HandType::LeftHand;
  // Both readings of value are made before the kind is known, and just one counts: for Hand, 0 is
  // left and anything else right; for Item, whatever isn't the finish booster's id means the
  // patience booster.
  const int booster = value == hud.FinishBooster ? hud.FinishBooster : hud.PatienceBooster;
  switch (kind) {
    case Bind::Hand:
      return {hud.HandBtn(hand), {&hud, [&hud, hand] { hud.OnClickHandBtn(hand); }}};
    case Bind::Item:
      return {hud.BoosterBtn(booster), {&hud, [&hud, booster] { hud.OnClickBooster(booster); }}};
    case Bind::CancelMove:
      return {hud.ClearStepBtn(), {&hud, &RavadIvodUIController::OnClickClearStepBtn}};
    case Bind::Objective:
      return {hud.TsObjective()->Parent()};
    case Bind::GuestCount:
      return {hud.TsPeople()->Parent()};
    case Bind::LoveProgressBar:
      return Untappable(hud.LoveProgressbar);
    default:
      return {};
  }
}

}  // namespace

LessonTarget LessonTarget::Of(const HotelGGStep& step, const HotelLevelCollection& level) {
  const ClientMgr& hotel = ClientMgr::Instance();
  const int value = step.HoleBindValue;
  switch (step.HoleBindType) {
    case Bind::Area:
      return Facility(*level.SceneCtr, value);
    case Bind::Npc:
      return value ? Untappable(hotel.Waiter) : Untappable(hotel.Receptionist);
    case Bind::Guest:
      return Untappable(level.SceneCtr->GetGuestByID(value));
    case Bind::GuestInGold:
      return Untappable(level.GetGoldOrderGuest());
    case Bind::GuestInSlot:
      return Untappable(level.GetCallSlotGuest());
    case Bind::GuestInLevelRush:
      return Untappable(level.GetLevelRushOrderGuest());
    case Bind::MoreCoinOrderGuest:
      return Untappable(level.CurMoreCoinOrderGuest);
    case Bind::VIPGuest:
      return Untappable(level.GetCurVipGuest());
    default:
      // Takes the kinds of the HUD, and also None and those that OnHud doesn't know, which come
      // back as an empty target. The HUD may not be there yet, and then the target is empty too.
      return hotel.RavadIvodUIController ? OnHud(*hotel.RavadIvodUIController, step.HoleBindType, value)
                                         : LessonTarget{};
  }
}

}  // namespace larkmoor
