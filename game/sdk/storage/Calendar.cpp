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
#include "game/sdk/storage/StorageMergeBoard.h"

namespace larkmoor {
namespace {

constexpr int64_t Hour = 3'600'000, Day = 24 * Hour, Month = 30 * Day;
constexpr int64_t Slack = 3 * Hour / 2;  // a clock may be off by so much without harm
constexpr int64_t Millisecond = Ticks(milliseconds(1)).count(), Year10000 = 253'402'300'800'000 * Millisecond;
constexpr int Copies = 20;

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
  int64_t pause = 0;  // that followed it
};

// The latest that isn't after this date; none if the player wasn't the same.
Copy LatestCopyFrom(Clock::Source source, int64_t date) {
  int64_t pause = ClockOf(source, CommonSave()).pause;
  for (int i = 1; i <= Copies; ++i) {
    auto save = std::make_unique<SaveTree>();
    SaveVersions versions;
    Guarded("an earlier save", [&] { SaveFile(CopyPath(i)).Read(*save, versions); });
    const StorageClock& clock = ClockOf(source, save->StorageCommon);
    if (clock.lastPlay == 0) continue;
    if (clock.lastPlay > date + Slack) {
      pause = clock.pause;
      continue;
    }
    if (save->StorageCommon.playerId != CommonSave().playerId) break;
    return {i, std::move(save), pause};
  }
  return {Copies, nullptr};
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
  return deeds;
}

bool HasPlayed(const SaveTree& before, const SaveTree& now) {
  auto known = Deeds(before);
  return std::ranges::any_of(Deeds(now), [&](const auto& deed) { return deed.second > known[deed.first]; });
}

// A player who only looks in may still choose a language, and switch off the music.
void KeepSettings(const SaveTree& from, SaveTree& to) {
  to.StorageCommon.locale = from.StorageCommon.locale;
  to.StorageHotel.musicClose = from.StorageHotel.musicClose;
  to.StorageHotel.soundEffectClose = from.StorageHotel.soundEffectClose;
  to.StorageHotel.isNotifyEnable = from.StorageHotel.isNotifyEnable;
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

// The keys of the runs that begin after this date. Those that the player has alone go by the time of play.
Keys EventsAfter(int64_t date, const StorageHotelActivity& events) {
  Keys keys;
  for (const auto [key, run] : events.runs) {
    if (run.startTime > date) keys.insert(key);
  }
  for (const StorageActivityCustomItem& own : events.custom.customList) keys.erase("Activity_" + *own.userData);
  return keys;
}

// What was noted since the earlier save, and isn't an end that it knows already, moves back by so much. What was played
// of events that have yet to come waits for them as it is.
void MoveBack(SaveTree& save, SaveTree* earlier, Clock::Source source, int64_t by) {
  const int64_t since = earlier ? ClockOf(source, earlier->StorageCommon).lastPlay * Millisecond : 0;
  // Until an outside server has told its time, its clock is the device's.
  const int64_t serverTold = earlier ? *earlier->StorageCommon.serverClock.lastPlay : 0;
  const bool both = save.StorageCommon.serverClock.lastPlay == serverTold;
  std::set<int64_t> known;
  if (earlier) EachMoment(*earlier, [&](ValueRef moment, const MomentMark&) { known.insert(GetInteger(moment)); });
  const int64_t present = ClockOf(source, save.StorageCommon).lastPlay - by;
  const Keys waiting = earlier ? EventsAfter(present, *save.StorageHotel.hotelActivityData) : Keys();
  const auto move = [&](ValueRef moment, const MomentMark& mark) {
    const int64_t noted = GetInteger(moment), latest = Year10000 / mark.unit + mark.at1970;
    if (noted <= since / mark.unit + mark.at1970 || noted > latest || known.contains(noted)) return;
    if (mark.clock != source && !both) return;
    const int64_t moved = (noted - mark.at1970) * mark.unit - by * Millisecond;
    SetNumber(moment, std::max(moved, since) / mark.unit + mark.at1970);
  };
  EachMoment(save, move, waiting);
}

// The game's services have heard another time from it.
void LookAgain(Clock::Source source, int64_t shown) {
  Clock& clock = GameClock();
  APIManager& api = APIManager::Instance();
  if (source == Clock::Source::Device) clock.SetDeviceTime(shown = clock.DeviceShows());
  if (api.GetLastSyncServerTime() != 0 &&
      (source == Clock::Source::Server || AccountManager::Instance().UsesOwnServer()))
    api.SaveServerTime(shown);
}

}  // namespace

void Calendar::Begin() {
  Clock& clock = GameClock();
  if (clock.judge) return;
  clock.judge = [this](Source source, int64_t shown) { return Judge(source, shown); };
  StorageCommon& save = CommonSave();
  if (save.deviceClock.lastPlay == 0) save.deviceClock.lastPlay = int64_t(save.updatedAt);  // an older version's
  EventManager::Subscribe(this, &Calendar::OnSaveReplaced);
  clock.SetDeviceTime(clock.DeviceShows());
  Settle();
}

int64_t Calendar::Judge(Source source, int64_t shown) {
  if (source == Source::Server && AccountManager::Instance().UsesOwnServer()) return shown;  // it goes by ours
  StorageClock& clock = ClockOf(source, CommonSave());
  if (shown >= clock.lastPlay - Slack) clock.ahead = clock.told = 0;  // it is right again
  int64_t now = shown + clock.ahead;
  if (now < clock.lastPlay - Slack) {
    now = clock.lastPlay;
    clock.ahead = now - shown;
  }
  if (clock.lastPlay != 0 && now > clock.lastPlay + Slack) {
    KeepCopy();
    clock.pause = ((now - clock.lastPlay) / Hour + 1) * Hour;  // seconds would be the trace of a look
  }
  SetNumber(clock.lastPlay, std::max<int64_t>(clock.lastPlay, now));  // which is no change
  return now;
}

bool Calendar::Settle() {
  const bool device = Settle(Source::Device), server = Settle(Source::Server);
  return device || server;
}

bool Calendar::Settle(Source source) {
  SaveTree& save = StorageManager::Instance().Tree();
  const StorageClock& clock = ClockOf(source, save.StorageCommon);
  const int64_t ahead = clock.ahead, shown = clock.lastPlay - ahead;
  if (ahead == 0) return false;

  auto [number, earlier, pause] = LatestCopyFrom(source, shown);
  const bool dateIsRight = source == Source::Device && std::exchange(dateIsRight_, false);
  if (!dateIsRight && pause < ahead / 3 * 2) earlier = nullptr;  // without such a leap it is now that it's wrong
  const bool mayMove = ahead > Day && std::abs(shown - clock.movedAt) > Month;
  if (earlier && !HasPlayed(*earlier, save)) {
    Log::Info("the date was wrong, and nothing was played: the game goes on from before");
    KeepSettings(save, *earlier);
    StorageManager::Instance().ReplaceWith(ToJson(*earlier, {.skipZeros = true}));
  } else if (mayMove && (dateIsRight || earlier)) {
    Log::Info("the date was wrong: what was noted meanwhile moves back");
    MoveBack(save, earlier.get(), source, ahead);
    StorageClock& now = ClockOf(source, save.StorageCommon);
    now.lastPlay = now.movedAt = shown;
    now.ahead = 0;
  } else {
    if (source == Source::Device) {
      hasNews_ = !earlier && !clock.told && ahead > Day;
      mayMove_ = mayMove;
    }
    return false;
  }
  // The others are of the wrong date. Until this is on the disk, a game that is killed begins here again.
  StorageManager::Instance().SaveToLocal();
  if (StorageManager::Instance().SaveToLocalAndWait()) RemoveCopies(number);
  LookAgain(source, shown);
  return true;
}

// Another device's, perhaps, or a new player's: what was kept here doesn't lead to it.
void Calendar::OnSaveReplaced(const ProfileReplacedEvent&) { RemoveCopies(); }

void Calendar::Told(bool dateIsRight) {
  hasNews_ = false;
  dateIsRight_ = dateIsRight;
  CommonSave().deviceClock.told = true;
}

}  // namespace larkmoor
