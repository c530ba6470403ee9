#pragma once
#include "game/config/ConfigModule.h"
#include "game/hotel/lessons/HotelGuideGameEvent.h"

namespace larkmoor {

// The lessons within levels; docs/lessons.md says how to write one. Times are seconds, places count from the middle of
// the screen, and the values of enumerations may be written by name or by number.

// What a step does as it begins, and what its parameter is.
ENUM(HotelGGStepActionTypeEnum, None,
     PauseGame,  // everything stands still
     ResumeGame,
     WaitForSeconds,  // how many; then comes WaitForSecondsEnd
     PauseTime,       // clock, patience and work stand still; people walk on
     ResumeTime,
     PickTwoItems,     // the item for both of the waiter's hands
     RoomDirty,        // all of them
     CallRoomService,  // the guest
     FreeItem,         // the booster that the player is given
     GuestLeaveRoom,   // the guest
     ShowRepeatLike, HideRepeatLike,
     DropItem)  // 0 from the left hand, 1 from the right

// What a step points at, and what its value is.
ENUM(HotelGGHoleBindTypeEnum, None,
     Area,  // the facility's
     Hand,  // 0 the left one's button, 1 the right
     Item,  // the booster
     Npc,   // 0 the receptionist, 1 the waiter
     Objective, GuestCount,
     Guest,  // the id
     GuestInGold, GuestInSlot, LoveProgressBar, CancelMove, GuestInLevelRush, PetSkillIcon, FeedingPet,
     MoreCoinOrderGuest = 101, VIPGuest)

// A lesson. It is given until it has been finished in a level that was won.
struct HotelGGGroup {
  RECORD(HotelGGGroup)
  FIELD(Id, int) = 0;
  FIELD(Desc, std::string);  // for whoever reads the table
  FIELD(TriggerType, HotelGGEventTypeEnum) = {};
  FIELD(TriggerValue1, std::string);       // the event's number; empty: any
  FIELD(BlackAreaList, std::vector<int>);  // facilities that take no taps meanwhile

  bool BeginsWith(HotelGGEventTypeEnum type, int paramId) const;
};

struct HotelGGStep {
  RECORD(HotelGGStep)
  FIELD(StepId, int) = 0;  // their order
  FIELD(GroupId, int) = 0;
  FIELD(Desc, std::string);
  FIELD(ActionType1, HotelGGStepActionTypeEnum) = {};
  FIELD(ActionParm1, std::string);
  FIELD(ActionType2, HotelGGStepActionTypeEnum) = {};
  FIELD(ActionParm2, std::string);

  // How it ends
  FIELD(FinishType, HotelGGEventTypeEnum) = {};
  FIELD(FinishParm1, std::string);  // the event's numbers that count, "3,5"; empty: any
  FIELD(DelayEndTime, float) = 0;   // above 0: at the latest after this time
  FIELD(FixedDuration, float) = 0;  // by a touch no sooner than this
  FIELD(FreeClick, bool) = false;   // facilities take taps

  // What it points at
  FIELD(HasMask, bool) = false;
  FIELD(IsTransparentMask, bool) = false;
  FIELD(HasCircle, bool) = false;
  FIELD(HasArrow, bool) = false;  // and a touch in the hole is a tap on what is there
  FIELD(HoleBindType, HotelGGHoleBindTypeEnum) = {};
  FIELD(HoleBindValue, int) = 0;
  FIELD(HoleMarginPos, std::vector<int>);  // from that; where there is nothing, from the middle of the screen
  FIELD(HoleRadius, float) = 0;            // 0: the hole has the shape of the facility or the button
  FIELD(HoleGradient, float) = 24;

  // What is said
  FIELD(DialogKey, std::string);
  FIELD(DialogPos, std::vector<int>);  // it gives way to the hole and the hand
  FIELD(Character, int) = 0;           // 0 the waiter, 1 the receptionist
  FIELD(AnimaName, std::string);
  FIELD(Voice, std::string);

  bool EndsWith(HotelGGEventTypeEnum type, int paramId) const;
  bool CanEnd() const;
};

class HotelGGConfigManager : public ConfigManager<HotelGGConfigManager> {
 public:
  HotelGGConfigManager() : ConfigManager("Configs/GuideConfig/gameguide") {}

  ConfigTable<HotelGGGroup> GuideGroups{*this, "group"};
  ConfigTable<HotelGGStep> GuideSteps{*this, "step"};
};

}  // namespace larkmoor
