/*
 * Plays a hotel level by choosing one tap at a time, begins levels, and registers the script
 * commands and debug entries for both. Serve waits until a level runs, then repeats ServeOnce
 * until the level stops or the time is up; while a guide is running it follows the hand instead.
 * ServeOnce asks NextTap, which tries a room for the selected guest, then the receptionist's work,
 * then the waiter's. No plan is kept between taps: each choice is made from the state of the scene
 * at that moment.
 */
#include "game/debug/players/AttentivePlayer.h"

#include <algorithm>
#include <cstdio>

#include "engine/app/Script.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/TextParse.h"
#include "game/core/events/WalletEvents.h"
#include "game/debug/DebugModel.h"
#include "game/debug/GuideCommands.h"
#include "game/debug/players/Hand.h"
#include "game/flow/SceneFsm.h"
#include "game/hotel/actors/GuestOrder.h"
#include "game/hotel/actors/Receptionist.h"
#include "game/hotel/actors/Waiter.h"
#include "game/hotel/facilities/AttractionComponent.h"
#include "game/hotel/facilities/RoomComponent.h"
#include "game/hotel/lessons/RavadIvodGuideManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/GameBIManager.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/hotel/windows/RavadIvodUIController.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {
namespace {

constexpr double LongestOpening = 60;  // seconds
constexpr float CanWait = 9;           // less urgent than any guest

ClientMgr& Hotel() { return ClientMgr::Instance(); }
HotelMapBaseController& Scene() { return *Hotel().MapBaseController; }

float PatienceLeft(const Guest& guest) {
  const Patience& patience = guest.Order().patience;
  // Both parts are added up to one number to sort by, the lowest being the most urgent. A patience
  // that isn't running counts as CanWait.
  return patience.Running() ? float(patience.Current()) + patience.Left() : CanWait;
}

struct Job {
  Ref<HotelBaseComponent> facility;
  float patience;  // of whoever it is for
  int item;        // that it takes; 0: none
  bool ready;
};

// That of the nearest guest who waits; a room is cleaned for whoever waits at the desk.
float PatienceAt(const HotelBaseComponent& facility) {
  const auto room = dynamic_cast<const RoomComponent*>(&facility);
  if (room && room->Status() == eRoomStatus::Dirty)
    return Scene().SelectGuest ? PatienceLeft(*Scene().SelectGuest) : CanWait;
  const Vec2 place = Scene().GetPointPosById(facility.PointNodeID());
  // Pairs compare by distance first: of guests at 50 with patience 2.5 and at 80 with 1.2, the
  // nearer one decides and the result is 2.5. With nobody waiting, CanWait remains.
  std::pair nearest{1e9f, CanWait};
  for (const auto& guest : Scene().AllGuestsInMap()) {
    if (guest->IsTimeStart())
      nearest = std::min(nearest, {(guest->Object().LocalPosition() - place).Length(), PatienceLeft(*guest)});
  }
  return nearest.second;
}

bool IsWanted(const Ref<HotelBaseComponent>& facility) {
  if (const auto room = facility.As<RoomComponent>())
    return room->Status() == eRoomStatus::Help || room->Status() == eRoomStatus::Dirty;
  if (const auto attraction = facility.As<AttractionComponent>()) return !attraction->GuestsList().empty();
  // While a guest is selected the desk is left alone, as NextTap seeks a room for that one first.
  if (facility->CType() == eHotelComponentType::Reception) return !Scene().SelectGuest;
  return facility->CType() != eHotelComponentType::Tool;
}

std::vector<Job> JobsOf(Employee& staff) {
  std::vector<Job> jobs;
  for (const auto& facility : Scene().HotelComponents) {
    if (facility->WorkerType() != staff.EType || !IsWanted(facility)) continue;
    // The item is read back after CanWork; without the reset, one left from an earlier call could
    // be taken for this one.
    facility->CurNeedItem = {};
    const eCanWorkReason reason = facility->CanWork(&staff);
    // Work that lacks material is listed too, but as not ready, so that NextForWaiter can fetch
    // for it.
    if (reason == eCanWorkReason::OK || reason == eCanWorkReason::NotEnoughMaterial)
      jobs.push_back({facility, PatienceAt(*facility), facility->CurNeedItem.Id(), reason == eCanWorkReason::OK});
  }
  // Stable, so equally urgent jobs keep the order of HotelComponents.
  std::stable_sort(jobs.begin(), jobs.end(), [](const Job& a, const Job& b) { return a.patience < b.patience; });
  return jobs;
}

// Where the item is to be had now, or else its ingredient.
Ref<HotelBaseComponent> SourceOf(int item, Waiter& waiter) {
  for (const auto& maker : Scene().HotelComponents) {
    if (!maker->IsUnlock() || !maker->Makes(item)) continue;
    const eCanWorkReason reason = maker->CanWork(&waiter);
    // A maker that lacks material and has no source of its own for it passes the search on to its
    // first ingredient, and that answer stands, even an empty one. Recipes must therefore not lead
    // back to themselves, or the search would not end.
    if (reason == eCanWorkReason::NotEnoughMaterial && !maker->MaterialSource())
      return SourceOf(maker->ItemNeed().front().Id(), waiter);
    // Either something is there to be taken, or the waiter can set the maker to work. One that
    // works by itself and has nothing yet is passed over.
    if (maker->Count() > 0 || (reason == eCanWorkReason::OK && !maker->IsAutoWork())) return maker;
  }
  return {};
}

float WayTo(const Character& who, const HotelBaseComponent& facility) {
  const PointNodeParent& paths = Scene().PointPath;
  const auto points = paths.GetPath(who.CurrentPoint, facility.PointNodeID());
  float length = 0;
  // A path of fewer than two points has no stretch to add and gives 0.
  for (size_t i = 1; i < points.size(); ++i)
    length += (paths.GetNodePosById(points[i]) - paths.GetNodePosById(points[i - 1])).Length();
  return length;
}

// A tap on a facility, or on what the waiter is to throw away; or none.
struct Tap {
  Ref<HotelBaseComponent> facility{};
  Ref<SceneObject> hand{};
};

// He fills his second hand only where that is on the way, and empties one only when he is stuck.
Tap NextForWaiter(Waiter& waiter) {
  Ref<HotelBaseComponent> deliver, fetch;
  std::vector<int> held{waiter.InHand(HandType::LeftHand).Id(), waiter.InHand(HandType::RithtHand).Id()};
  bool missing = false;
  for (const Job& job : JobsOf(waiter)) {
    if (job.ready && !deliver) deliver = job.facility;
    if (!job.item) continue;
    // A held item serves one job only: with 7 in one hand and two jobs asking for 7, the first
    // uses it up and the second makes him fetch another. The 0 can't match again, as jobs without
    // an item were skipped above.
    if (const auto inHand = std::find(held.begin(), held.end(), job.item); inHand != held.end()) {
      *inHand = 0;
    } else if (!fetch) {
      // If the item has no source, fetch stays empty and the next job's item is tried.
      fetch = SourceOf(job.item, waiter);
      missing |= bool(fetch);
    }
  }
  if (waiter.IsFullGoods()) {
    // He can carry no more, nothing can be delivered, and something else is wanted and to be had:
    // only then is the left hand emptied, and not in a level with the Drop fail condition.
    if (!deliver && missing && !Hotel().LevelCollection->HasFailCondition(eFaildConditionType::Drop))
      return {.hand = Hotel().RavadIvodUIController->HandBtn(HandType::LeftHand)};
    return {deliver};
  }
  // Fetching goes first only if it is strictly nearer: 120 against 200 fetches, equal ways
  // deliver. With neither, the tap stays empty.
  return {fetch && (!deliver || WayTo(waiter, *fetch) < WayTo(waiter, *deliver)) ? fetch : deliver};
}

// The one that was asked for is worth a short wait where it counts.
Ref<HotelBaseComponent> RoomFor(const Guest& guest) {
  Ref<HotelBaseComponent> any;
  for (const auto& room : Scene().GetAllRooms()) {
    if (!room->IsFree()) continue;
    if (room->ToolId() == guest.TimelineInfo->RoomType) return room;
    any = room;
  }
  const bool counts = Hotel().LevelCollection->CompleteCondition == eConditionType::MatchRoom;
  // `any` is the last free room seen. In a MatchRoom level it is held back while Current() is
  // above Red, so NextTap turns to other work and asks again the next time.
  return counts && guest.Order().patience.Current() > Patience::Red ? nullptr : any;
}

bool IsIdle(const Employee& staff) { return staff.WorkContainer.IsIdle() && !staff.IsInService; }

Tap NextTap() {
  if (const auto room = Scene().SelectGuest ? RoomFor(*Scene().SelectGuest) : nullptr) return {room};
  if (IsIdle(*Hotel().Receptionist)) {
    for (const Job& job : JobsOf(*Hotel().Receptionist)) {
      if (job.ready) return {job.facility};
    }
  }
  return IsIdle(*Hotel().Waiter) ? NextForWaiter(*Hotel().Waiter) : Tap{};
}

bool IsRunning() {
  const auto& level = Hotel().LevelCollection;
  // A pause made by the guide still counts as running, or Serve would end in the middle of a
  // lesson instead of following the hand.
  return level && level->IsStart && (!level->IsPause || RavadIvodGuideManager::Instance().MakePause());
}

Routine UntilRunning() {
  const double end = GameClock().RealTime() + LongestOpening;
  while (!IsRunning()) {
    if (GameClock().RealTime() > end) throw std::runtime_error("no level is running");
    co_await NextFrame{};
  }
}

// level ID: the entry "start level", and waits until its clock runs.
Routine Enter(std::string rest) {
  DebugModel::Run("start level " + rest);
  co_await UntilRunning();
}

// serve [SECONDS]: plays the level to its end, or for so long, and tells how far it got.
Routine Serve(std::string rest) {
  co_await AttentivePlayer::Serve(CommonUtils::Parse<float>(rest, 1e6f));
  if (const auto& level = Hotel().LevelCollection) {
    std::printf("served: %d of %d, %.0f s left, %zu rules broken\n", level->GetCurrent(), level->CompleteTarget,
                level->LastTime, level->FaildReason.size());
  }
}

const bool levelCommands = Script::AddLong("level", Enter) && Script::AddLong("serve", Serve);

// Without a number, the hotel's last one that is written out.
REGISTER(DebugCfg, DebugTab::Hotel, "开始关卡", "start level", "number or id", [](DebugCall& call) {
  constexpr int LevelsOfMap = 1000;
  const int given = call.Int(1, Hotel().CurMap().LevelCount);
  // A number below 1000 means a level of the current map: in map 3, 12 becomes 3012, while 3012
  // itself is taken as a full id.
  const int id = given < LevelsOfMap ? Hotel().CurMapId() * LevelsOfMap + given : given;
  if (given < 1 || !HotelConfigManager::Instance().GetHotelLevelConfigById(id)) call.Refuse("there is no such level");
  AttentivePlayer::StartLevel(id);
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Hotel, "失败", "end level", "", [](DebugCall& call) {
  if (!IsRunning()) call.Refuse("no level is running");
  Hotel().LevelCollection->End();
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Hotel, "设置剩余时间", "set level time", "seconds", [](DebugCall& call) {
  if (!IsRunning()) call.Refuse("no level is running");
  Hotel().LevelCollection->LastTime = float(call.Int(1));
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Hotel, "通关", "win level", "", [](DebugCall& call) {
  // Unlike "end level", this asks only for IsStart, so a paused level can be won too.
  if (!Hotel().LevelCollection || !Hotel().LevelCollection->IsStart) call.Refuse("no level is running");
  Hotel().LevelCollection->DebugComplete();
  call.CloseMenu();
});
REGISTER(DebugCfg, DebugTab::Hotel, "使用道具", "use booster", "item", [](DebugCall& call) {
  if (!Hotel().LevelCollection || !Hotel().LevelCollection->IsStart) call.Refuse("no level is running");
  EventDispatcher::DispatchEvent(Events::CHANGE_ITEM_USE, call.Int(1));
  call.CloseMenu();
});

}  // namespace

Routine AttentivePlayer::Serve(float seconds, double pace) {
  co_await UntilRunning();
  // Counted in game time, whereas UntilRunning limits its wait in real time.
  const double end = GameClock().Time() + seconds;
  while (IsRunning() && GameClock().Time() < end) {
    if (RavadIvodGuideManager::Instance().IsRunning()) {
      co_await FollowTheHand();
      continue;
    }
    co_await ServeOnce();
    co_await Seconds{pace};
  }
}

bool AttentivePlayer::IsServing() { return IsRunning(); }

Routine AttentivePlayer::ServeOnce() {
  const Tap tap = NextTap();
  // NextTap sets at most one of the two: a facility is tapped in the scene, a hand through its
  // button.
  if (tap.facility) Scene().Taps.Touch(*tap.facility);
  if (tap.hand) co_await Hand::Touch(tap.hand);
}

void AttentivePlayer::StartLevel(int levelId) {
  // Checked before anything is changed, so an unknown id leaves the stored maps and the current
  // level as they are.
  if (!HotelConfigManager::Instance().GetHotelLevelConfigById(levelId))
    throw std::runtime_error("there is no level " + std::to_string(levelId));
  const int mapId = CommonUtils::GetMapIdByLevelId(levelId);
  HotelMapModel::Instance().UnlockMap(mapId);
  HotelMapModel::Instance().StorageLevelId(mapId, levelId);
  Hotel().ClearLevel();
  Hotel().CurLevelId = levelId;
  GameBIManager::Instance().EnterLevel(levelId, false);
  // The change of scene comes last, when the map is unlocked and the new id is both stored and
  // current.
  SceneFsm::Instance().ChangeScene(SceneType::RavadIvod);
}

}  // namespace larkmoor
