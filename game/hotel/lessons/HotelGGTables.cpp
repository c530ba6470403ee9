/*
 * Decides which game events begin a lesson and which end one of its steps, and checks the lesson
 * tables by the same rules. An event must be of the configured type, of a type allowed in that
 * role, and carry a number on the configured list. The table check reuses BeginsWith and CanEnd,
 * so a lesson that could never begin or a step that could never end is reported.
 */
#include "game/hotel/lessons/HotelGGTables.h"

#include "game/config/TableCheck.h"
#include "game/core/TextParse.h"

namespace larkmoor {
namespace {

using enum HotelGGEventTypeEnum;

constexpr int NoNumber = -1;

bool IsAmong(HotelGGEventTypeEnum type, std::initializer_list<HotelGGEventTypeEnum> types) {
  return std::ranges::count(types, type) > 0;
}

// These come once in a level, and have no number.
bool IsSight(HotelGGEventTypeEnum type) {
  return IsAmong(type, {GoldOrder, VIPGusetArrivedCheckin, MoreCoinOrderShow});
}

bool CanBeginLesson(HotelGGEventTypeEnum type) {
  // The ranges follow the order of the enum, so moving or inserting a value there changes what may
  // begin a lesson.
  return (type >= LevelStart && type <= WaitForSecondsEnd) || (type >= CallSlotService && type <= CallVendorService) ||
         IsSight(type);
}

bool CanEndStep(HotelGGEventTypeEnum type) {
  // GuideFinished and CallRoomService lie inside the range and are taken out by hand.
  return (type >= WorkDone && type <= FinishPark && type != GuideFinished && type != CallRoomService) ||
         IsAmong(type, {CallSlotService, GuestArrival});
}

std::vector<int> Numbers(const std::string& list) {
  std::vector<int> numbers;
  // A piece that can't be parsed becomes -1, which the table check looks for.
  for (const std::string& piece : CommonUtils::Split(list, ',')) numbers.push_back(CommonUtils::Parse(piece, NoNumber));
  return numbers;
}

// An empty list allows any number; "2,5" allows 5 but not 3.
bool Allows(const std::string& list, int number) { return list.empty() || std::ranges::count(Numbers(list), number); }

}  // namespace

bool HotelGGGroup::BeginsWith(HotelGGEventTypeEnum type, int paramId) const {
  // LevelStart is the exception to the empty list: without a value it begins nothing, rather than
  // beginning in every level.
  if (type != TriggerType || !CanBeginLesson(type) || (type == LevelStart && TriggerValue1.empty())) return false;
  return IsSight(type) || Allows(TriggerValue1, paramId);
}

bool HotelGGStep::EndsWith(HotelGGEventTypeEnum type, int paramId) const {
  return type == FinishType && CanEndStep(type) && Allows(FinishParm1, paramId);
}

bool HotelGGStep::CanEnd() const {
  // A delay is enough whatever the finish type, so it is asked first.
  if (DelayEndTime > 0 || FinishType == Immediately) return true;
  if (FinishType == TouchAny) return HasMask;
  // A touch on the hole needs a mask, and a hole with either a radius or something to bind to.
  if (FinishType == TouchHole) return HasMask && (HoleRadius > 0 || HoleBindType != HotelGGHoleBindTypeEnum::None);
  return CanEndStep(FinishType);
}

CHECK_TABLES(Lessons) {
  const HotelGGConfigManager& tables = HotelGGConfigManager::Instance();
  const auto numbers = [&](const std::string& list) {
    Need(std::ranges::count(Numbers(list), NoNumber) == 0, "\"" + list + "\" must be numbers");
  };
  Each(tables.GuideGroups, [&](const HotelGGGroup& group) {
    Need(group.Id > 0, "ids begin with 1");
    Need(tables.GuideSteps.Find(&HotelGGStep::GroupId, group.Id), "it has no steps");
    // The group is tried against its own trigger, which catches types that can't begin a lesson
    // and a LevelStart without a value.
    Need(group.BeginsWith(group.TriggerType, CommonUtils::Parse(group.TriggerValue1)), "nothing can begin it");
    numbers(group.TriggerValue1);
  });
  Each(tables.GuideSteps, [&](const HotelGGStep& step) {
    Id(tables.GuideGroups, step.GroupId);
    Need(step.CanEnd(), "nothing can end it");
    numbers(step.FinishParm1);
    Pair("HoleMarginPos", step.HoleMarginPos);
    Pair("DialogPos", step.DialogPos);
    if (!step.DialogKey.empty()) Text(step.DialogKey);
    if (!step.Voice.empty()) Sound(step.Voice);
  });
}

}  // namespace larkmoor
