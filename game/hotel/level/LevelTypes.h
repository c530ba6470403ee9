#pragma once

// The words that a level, its people and its screens share. Where tables name a value, they do so by its number.
namespace larkmoor {

// What a level's goal counts. Where one is asked for, None stands for the level's own.
enum class eConditionType { None, Money, Like, Satisfaction, MatchRoom };
// The same as the level table writes it.
enum class LevelObjectiveType { Coin, Praise, Satisfaction, MatchingRoom };
// What may lose a level at once: something thrown away, an order that was never served, a guest who gave up.
enum class eFaildConditionType { None, Drop, MissOrder, MissGuest };
// What a second chance makes up for: the end came before the goal, or one of the above happened.
enum class LevelChanceType { None, GuestOver, OrderSkipped };

// When in their stay guests visit a facility.
enum class ServiceTriggerType { None, BeforeCheckIn, AfterCheckIn, BeforeCheckOut, AfterCheckOut };
enum class SpecialOrderType { None, ItemOrder, ServiceOrder };
enum class SpecialServiceType {
  None,
  Taxi,
  CableCar,
  Headwear,
  Parking,
  Jetton,
  WatchShow,
  Photograph,
  MusicalShow,
  Pray,
  Mask,
};

// Whether a facility can be worked at, or why not.
enum class eCanWorkReason {
  Max,  // its stock is full
  NotEnoughMaterial,
  NotFoundComponent,  // that its material comes from
  IsWorking,
  NoGuest,
  OK,
  NoWork,
  Lock,
  GuestIsMoveing,
  InviteMusician,
};

enum class HandType { LeftHand, RithtHand, AnyOne };

// The lines that guests stand in.
enum class MapPointQueueType {
  None,
  CheckInQueue,
  CheckOutQueue,
  FeatureQueue,
  GuestExitQueue,
  GuestWaitTaxiQueue,
  FountainQueue,
  ReceptionCheckQueue,  // at a desk for coming and going alike
  SlotQueue,
  StageQueue,
  SouvenirQueue,
};

// Where in their stay guests are. Call...: an order waits. Done...: it was served, or has run out.
enum class GuestServiceState {
  None,  // new, or on the way to a facility
  GoToCheckIn,
  WaitCheckIn,
  DoneCheckIn,
  LeaveRoom,
  WaitCheckOut,
  DoneCheckOut,
  InRoom,
  CallService,
  DoneService,
  CallFeatureService,
  DoneFeatureService,
  MissFeatureService,
  Exiting,
  ForceExiting,
  WaitTaxi,
  TakeTaxi,
  WaitCableCar,
  TakeCableCar,
  Exit,
  InRestZone,
  CallRestZoneService,
  DoneRestZoneService,
  NeedFountainCooling,
  DoneFountainCooling,
  ToParking,
  CallParkingService,
  DoneParkingService,
  DriveExit,
  ToWatchShow,
  WatchingShow,
  WatchedSow,
  CallSlotService,
  DoneSlotService,
  InLoverZone,
  CallLoverZoneService,
  DoneLoverZoneService,
  CallVendingService,
  DoneVendingService,
  MissVendingService,
};

// An order that RoomServiceGenerator has handed to a guest.
struct GeneratorRoomServiceInfo {
  int GeneratorId = 0;  // of its batch
  int ServiceId = 0;    // the item
};

}  // namespace larkmoor
