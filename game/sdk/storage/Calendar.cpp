#include "game/sdk/storage/Calendar.h"

#include <algorithm>
#include <map>
#include <set>

#include "engine/core/Log.h"
#include "engine/platform/Device.h"
#include "engine/types/Json.h"
#include "game/core/Format.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/storage/SaveFile.h"
#include "game/sdk/storage/SaveTree.h"
#include "game/sdk/storage/SavedMoment.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/sdk/storage/StorageMap.h"
#include "game/sdk/storage/StorageMarchCooking2022.h"
#include "game/sdk/storage/StorageMergeBoard.h"

namespace larkmoor {
namespace {

constexpr int64_t Hour = 3'600'000, Day = 24 * Hour, Week = 7 * Day, Month = 30 * Day;
constexpr int64_t Slack = 3 * Hour / 2;  // a clock may be off by so much without harm
constexpr int64_t Unknown = Slack;       // what a pause counts for if the clock can't tell; energy refills in it
constexpr int64_t Millisecond = Ticks(milliseconds(1)).count(), Year10000 = 253'402'300'800'000 * Millisecond;
constexpr int64_t Made = 1'796'083'200'000;  // this game, in December 2026: no earlier date is right
constexpr int Copies = 20;

// A clock may have done so while the game was closed.
bool RunsOn(int64_t from, int64_t to) { return to >= from && to < from + 2 * Month; }

std::filesystem::path SavePath() { return Device::DataFolder() / "save"; }
std::filesystem::path CopyPath(int number) { return Device::DataFolder() / ("save.earlier-" + std::to_string(number)); }

// Before a longer pause ends, as it lies there. The latest has the lowest number.
void KeepCopy() {
  std::error_code ignored;
  StorageManager::Instance().SaveToLocalAndWait();
  std::filesystem::copy_file(SavePath(), CopyPath(0), std::filesystem::copy_options::overwrite_existing, ignored);
  for (int i = Copies; i > 0; --i) std::filesystem::rename(CopyPath(i - 1), CopyPath(i), ignored);
}

void RemoveCopies(int upTo = Copies) {
  std::error_code ignored;
  for (int i = 1; i <= upTo; ++i) std::filesystem::remove(CopyPath(i), ignored);
}

StorageClock& ClockOf(Clock::Source source, StorageCommon& save) {
  return source == Clock::Source::Device ? save.deviceClock : save.serverClock;
}

struct Copy {
  int number;
  std::unique_ptr<SaveTree> save;
  int64_t pause = 0;  // until the next play
};

// The latest that isn't after this date; none if the player wasn't the same.
Copy LatestCopyFrom(Clock::Source source, int64_t date) {
  int64_t next = ClockOf(source, CommonSave()).lastPlay;
  for (int i = 1; i <= Copies; ++i) {
    auto save = std::make_unique<SaveTree>();
    SaveVersions versions;
    Guarded("an earlier save", [&] { SaveFile(CopyPath(i)).Read(*save, versions); });
    const int64_t lastPlay = ClockOf(source, save->StorageCommon).lastPlay;
    if (lastPlay == 0) continue;
    if (lastPlay > date + Slack) {
      next = lastPlay;
      continue;
    }
    if (save->StorageCommon.playerId != CommonSave().playerId) break;
    return {i, std::move(save), next - lastPlay};
  }
  return {Copies + 1, nullptr};
}

// Counts that rise when somebody plays, and never by a mere look.
std::map<std::string, int64_t> Deeds(const SaveTree& save) {
  const StorageHotel& hotel = save.StorageHotel;
  const StorageCommon& player = save.StorageCommon;
  std::map<std::string, int64_t> deeds = {{"purchases", player.revenueCount},
                                          {"places", save.StorageHome.unlockNodeCount}};
  for (const std::string& account : {*player.facebookId, *player.email, *player.appleAccountId})
    deeds[Format("account {0}", account)] = 1;
  for (const auto [id, room] : save.StorageHome.rooms) {
    for (const auto [place, node] : room.nodes)
      deeds[Format("{0} at {1}", *node.selectedItemId, place)] = !node.selectedItemId->empty();
  }
  const auto add = [&](const char* what, const auto& counts) {
    for (const auto [of, count] : counts) deeds[Format("{0} {1}", what, of)] += count;
  };
  const auto addBoards = [&](const auto& boards) {
    for (const auto [id, board] : boards) deeds[Format("board {0}", id)] += board.mergeCount + board.finishTaskCount;
  };
  add("deeds", hotel.gameProfileData.behaviourData.behaviourMap);
  for (const StorageMap& map : hotel.maps) add("levels", map.enterLevelCnt);
  addBoards(hotel.mergeBoards);
  addBoards(hotel.hotelActivityData->activityBoard);
  for (const auto [id, run] : hotel.hotelActivityData->activityMarchCooking2022)
    deeds[Format("points {0}", id)] = run.rankData.playerScore;
  return deeds;
}

bool HasPlayed(const SaveTree& before, const SaveTree& now) {
  auto known = Deeds(before);
  return std::ranges::any_of(Deeds(now), [&](const auto& deed) { return deed.second > known[deed.first]; });
}

// A player who only looks in may still choose a language, a name and something to wear, and switch off the music.
void KeepChoices(const SaveTree& from, SaveTree& to) {
  to.StorageCommon.locale = from.StorageCommon.locale;
  const StorageHotel& chosen = from.StorageHotel;
  StorageHotel& hotel = to.StorageHotel;
  hotel.musicClose = chosen.musicClose;
  hotel.soundEffectClose = chosen.soundEffectClose;
  hotel.isNotifyEnable = chosen.isNotifyEnable;
  hotel.gameProfileData.curIconId = chosen.gameProfileData.curIconId;
  hotel.rankListShareData.name = chosen.rankListShareData.name;
  for (const auto outfit : {&StorageFashion::avatar0, &StorageFashion::avatar1}) {
    const int worn = chosen.fashionData.*outfit;  // none if its time was over by that date
    const auto is = [worn](const StorageFashionItem& owned) { return owned.id == worn; };
    if (hotel.fashionData.fashions.Find(is)) hotel.fashionData.*outfit = worn;
  }
}

using Keys = std::set<std::string>;

// All but those that stand below certain keys.
template <class Visit>
void EachMoment(ValueRef value, const Visit& visit, const Keys& except = {}) {
  const Type& type = *value.type;
  if (type.mark) return visit(value, *static_cast<const MomentMark*>(type.mark));
  if (type.kind == Kind::Record) {
    for (const Field& field : type.fields) EachMoment({*field.type, field.In(value.data)}, visit, except);
  } else if (type.kind == Kind::List) {
    for (size_t i = 0; i < type.list->count(value.data); ++i)
      EachMoment({*type.item, type.list->at(value.data, i)}, visit, except);
  } else if (type.kind == Kind::Map) {
    type.EachEntry(value.data, [&](const void* key, void* entry) {
      if (type.key->kind == Kind::String && except.contains(*static_cast<const std::string*>(key))) return;
      EachMoment({*type.item, entry}, visit, except);
    });
  } else if (type.kind == Kind::Optional) {
    EachMoment({*type.item, type.optional->get(value.data)}, visit, except);
  }
}

// The keys of the runs that begin after this date, and of what they owe. Those that the player has alone go by the time
// of play.
Keys EventsAfter(int64_t date, const StorageHotelActivity& events) {
  Keys own, keys;
  for (const StorageActivityCustomItem& run : events.custom.customList) own.insert("Activity_" + *run.userData);
  for (const auto [key, run] : events.runs) {
    if (run.startTime > date && !own.contains(key)) keys.insert({key, *run.id, *run.id + "-chests"});
  }
  return keys;
}

// What was noted since the earlier save, and isn't an end that it knows already, moves to this date together with the
// last play. What was played of events that have yet to come waits for them as it is.
void MoveTo(int64_t date, Clock::Source source, int64_t serverShowed, SaveTree* earlier) {
  SaveTree& save = StorageManager::Instance().Tree();
  StorageClock& clock = ClockOf(source, save.StorageCommon);
  const int64_t by = (date - clock.lastPlay) * Millisecond;
  const int64_t since = earlier ? ClockOf(source, earlier->StorageCommon).lastPlay * Millisecond : 0;
  // Where an outside server had said nothing until this visit, its clock was the device's.
  const bool both =
      source == Clock::Source::Device && serverShowed == (earlier ? *earlier->StorageCommon.serverClock.shown : 0);
  std::set<int64_t> known;
  if (earlier) EachMoment(*earlier, [&](ValueRef moment, const MomentMark&) { known.insert(GetInteger(moment)); });
  const Keys waiting =
      earlier ? EventsAfter(std::min<int64_t>(date, clock.lastPlay), *save.StorageHotel.hotelActivityData) : Keys();
  const auto move = [&](ValueRef moment, const MomentMark& mark) {
    const int64_t noted = GetInteger(moment), latest = Year10000 / mark.unit + mark.at1970;
    if (noted <= since / mark.unit + mark.at1970 || noted > latest || known.contains(noted)) return;
    if (mark.clock != source && !both) return;
    const int64_t moved = (noted - mark.at1970) * mark.unit + by;
    SetNumber(moment, std::max(moved, since) / mark.unit + mark.at1970);
  };
  EachMoment(save, move, waiting);
  clock.lastPlay = date;
}

bool IsBehind(const StorageClock& clock) { return clock.lastPlay - clock.shown > Day; }

bool HearsOutsideServer() { return GameClock().ServerTimeKnown() && !AccountManager::Instance().UsesOwnServer(); }

// The two can hardly be wrong by as much.
bool ClocksAgree() {
  const StorageCommon& player = CommonSave();
  return HearsOutsideServer() && std::abs(player.deviceClock.shown - player.serverClock.shown) < Day;
}

// The game's services have heard another time from it.
void LookAgain(int64_t serverShows) {
  Clock& clock = GameClock();
  clock.SetDeviceTime(clock.DeviceShows());
  if (clock.ServerTimeKnown())
    APIManager::Instance().SaveServerTime(HearsOutsideServer() ? serverShows : clock.DeviceTime());
}

}  // namespace

void Calendar::Begin() {
  Clock& clock = GameClock();
  if (clock.judge) return;
  clock.judge = [this](Source source, int64_t shown) { return Judge(source, shown); };
  StorageCommon& save = CommonSave();
  if (save.deviceClock.lastPlay == 0) save.deviceClock.lastPlay = int64_t(save.updatedAt);  // an older version's
  lastVisit_ = {{Source::Device, save.deviceClock.shown}, {Source::Server, save.serverClock.shown}};
  EventManager::Subscribe(this, &Calendar::OnSaveReplaced);
  clock.SetDeviceTime(clock.DeviceShows());
  Settle();
}

int64_t Calendar::Judge(Source source, int64_t shown) {
  if (source == Source::Server && AccountManager::Instance().UsesOwnServer()) return shown;  // it goes by ours
  StorageClock& clock = ClockOf(source, CommonSave());
  if (clock.lastPlay == 0) SetNumber(clock.lastPlay, shown);  // which is no change
  const bool isEarly = shown < std::max(clock.lastPlay - Slack, Made);
  const int64_t now = isEarly ? clock.lastPlay + Passed(source, shown) : shown;
  if (!isEarly) clock.told = false;
  if (now > clock.lastPlay + Slack) KeepCopy();
  if (now > clock.lastPlay + Day) TakeBackMove(source, now);
  if (!RunsOn(clock.shown, shown)) clock.shown = shown;  // or the next visit might not know of it
  SetNumber(clock.shown, shown);
  SetNumber(clock.lastPlay, std::max<int64_t>(clock.lastPlay, now));
  return now;
}

int64_t Calendar::Passed(Source source, int64_t shown) {
  const int64_t last = ClockOf(source, CommonSave()).shown;
  if (RunsOn(last, shown)) return std::min(shown - last, Day);
  const bool wasClosed = last == lastVisit_[source];
  return wasClosed ? Unknown : 0;
}

// If all had moved back to a date that was too early, or the game began before it was made, this was no long pause.
void Calendar::TakeBackMove(Source source, int64_t now) {
  const StorageClock& clock = ClockOf(source, CommonSave());
  const int64_t former = std::max<int64_t>(clock.lastPlay < clock.movedAt + Month ? *clock.former : 0, Made);
  if (clock.lastPlay >= former || now < former - Day) return;
  const Copy before = LatestCopyFrom(source, clock.movedAt - 2 * Slack);
  MoveTo(now - Unknown, source, lastVisit_[Source::Server], before.save.get());
}

bool Calendar::Settle() {
  const bool device = Settle(Source::Device), server = HearsOutsideServer() && Settle(Source::Server);
  hasNews_ = IsBehind(CommonSave().deviceClock) && !CommonSave().deviceClock.told;
  return device || server;
}

bool Calendar::Settle(Source source) {
  SaveTree& save = StorageManager::Instance().Tree();
  StorageClock& clock = ClockOf(source, save.StorageCommon);
  const int64_t shown = clock.shown, serverShows = save.StorageCommon.serverClock.shown;
  if (shown < Made || shown >= clock.lastPlay - Slack) return false;

  const auto [number, earlier, pause] = LatestCopyFrom(source, shown);
  const int64_t ahead = clock.lastPlay - shown;
  const bool hadLeapt = earlier && pause > std::min(ahead / 3 * 2, Week);  // or it may be now that it's wrong
  if (hadLeapt && !HasPlayed(*earlier, save)) {
    Log::Info("the date was wrong, and nothing was played: the game goes on from before");
    KeepChoices(save, *earlier);
    StorageManager::Instance().ReplaceWith(ToJson(*earlier, {.skipZeros = true}));
  } else if (IsBehind(clock) && MayMove(source) && (RunsOn(lastVisit_[source], shown) || ClocksAgree())) {
    Log::Info("the date was wrong: what was noted meanwhile moves back");
    clock.former = *clock.lastPlay;
    clock.movedAt = shown;
    MoveTo(shown, source, lastVisit_[Source::Server], earlier.get());
  } else {
    return false;
  }
  // The others are of the wrong date. Until this is on the disk, a game that is killed begins here again.
  StorageManager::Instance().SaveToLocal();
  if (StorageManager::Instance().SaveToLocalAndWait()) RemoveCopies(number - 1);
  LookAgain(serverShows);
  return true;
}

// Another device's, perhaps, or a new player's: what was kept here doesn't lead to it.
void Calendar::OnSaveReplaced(const ProfileReplacedEvent&) { RemoveCopies(); }

bool Calendar::HasNews() const { return hasNews_ && IsBehind(CommonSave().deviceClock); }

bool Calendar::MayMove(Source source) const {
  const StorageClock& clock = ClockOf(source, CommonSave());
  return clock.shown > std::max(Made, clock.movedAt + Month);
}

void Calendar::Told() {
  hasNews_ = false;
  CommonSave().deviceClock.told = true;
}

}  // namespace larkmoor
