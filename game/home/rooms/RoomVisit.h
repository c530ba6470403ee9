#pragma once
#include <optional>
#include <string>

#include "game/flow/CutSceneCtrl.h"
#include "game/sdk/analytics/ItemChangeReason.h"

namespace larkmoor {

struct MethodInjector;

// The HUD of an event's room may say where things fly, and keep out of the way while furniture is chosen.
class EventRoomHud {
 public:
  virtual void AnimShow(bool /*show*/) {}
  virtual Ref<SceneObject> GetCurrencyTransform() { return {}; }    // payments for places fly from here
  virtual Ref<SceneObject> GetBattlePassTransform() { return {}; }  // and experience flies here

 protected:
  ~EventRoomHud() = default;
};

struct EventRoom {
  int id = 0;
  std::string hud;   // its window, in place of the home's HUD
  int currency = 0;  // its places cost so many of this item as their prices say, whatever those name; 0: as at home
  ItemChangeReasonArgs paidAs = BiEventBellcrest::ItemChangeReason::Star;
  void (*adjust)(MethodInjector& steps) = nullptr;  // what else is done differently there

  // None: at once, because another cover lies over the change already.
  std::optional<CutSceneCtrl::CutSceneType> cover = CutSceneCtrl::CutSceneType::Black;
  float coverStays = 0.5f;
};

// Takes the player into a room that isn't one of the home's own, and back: the showroom, a season's room, one of a
// postcard.
//
//   RoomVisit::Instance().Enter({.id = 1002, .hud = "EventSakura/SakuraMainUI", .currency = Petals,
//                                .adjust = [](MethodInjector& steps) { steps.ExAddExp.Inject(AddProgress); }},
//                               {this, &Season::StartGuide});
//   RoomVisit::Instance().Leave();
//
// Such a room has no part in the home's progress: nothing there opens features, earns reputation or leads to another
// room, and the home's checks wait. However the visit ends, by Leave, a level, another visit or a loading screen, all
// is as before; who starts the game anew is at home.
class RoomVisit : public Manager<RoomVisit> {
 public:
  // False, and nothing has changed, if the room isn't on this device or the player is on the way to one already. From
  // wherever the player is. `then` is called once all of the room is seen; never if it isn't reached.
  bool Enter(EventRoom room, Callback<> then = {});
  void Leave(Callback<> then = {});  // to the player's own room; with `then`, the home's checks wait for the next time
  int RoomId() const { return room_ ? room_->id : 0; }     // 0: at home
  bool IsAway() const { return room_ || way_.Running(); }  // also on the way there or back

  void End();  // for RoomManager, which has left the room
  void OnWake() override;

 private:
  Routine GoThere(EventRoom room, Callback<> then);
  Routine GoHome(EventRoom from, Callback<> then);
  void MoveIn(const EventRoom& room);
  EventRoomHud* Hud() const;

  std::optional<EventRoom> room_;
  RoutineHandle way_;
};

}  // namespace larkmoor
