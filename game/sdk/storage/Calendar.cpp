#include "game/sdk/storage/Calendar.h"

#include <algorithm>
#include <set>

#include "engine/core/Log.h"
#include "engine/platform/Device.h"
#include "engine/types/Json.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/storage/Plays.h"
#include "game/sdk/storage/SaveFile.h"
#include "game/sdk/storage/SaveTree.h"
#include "game/sdk/storage/SavedMoment.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageManager.h"

namespace larkmoor {
namespace {

constexpr int64_t Hour = 3'600'000, Day = 24 * Hour;
constexpr int64_t Slack = 3 * Hour / 2;  // a clock may be off by so much without harm; energy refills in it
constexpr int64_t Millisecond = Ticks(milliseconds(1)).count(), Year10000 = 253'402'300'800'000 * Millisecond;
constexpr int64_t Made = 1'796'083'200'000;  // this game, in December 2026: no earlier date is right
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

StorageClock& ClockOf(Clock::Source source, StorageCommon& save) {
  return source == Clock::Source::Device ? save.deviceClock : save.serverClock;
}

// The latest that isn't after this date.
std::unique_ptr<SaveTree> CopyFrom(Clock::Source source, int64_t date) {
  for (int i = 1; i <= Copies; ++i) {
    auto save = std::make_unique<SaveTree>();
    SaveVersions versions;
    Guarded("an earlier save", [&] { SaveFile(CopyPath(i)).Read(*save, versions); });
    const int64_t lastPlay = ClockOf(source, save->StorageCommon).lastPlay;
    if (lastPlay != 0 && lastPlay <= date + Slack) return save;
  }
  return nullptr;
}

// A player who only looks in may still sign in, choose a language, a name and something to wear, and switch off the
// music.
void KeepChoices(const SaveTree& from, SaveTree& to) {
  to.StorageCommon.locale = from.StorageCommon.locale;
  to.StorageCommon.facebookId = from.StorageCommon.facebookId;
  to.StorageCommon.facebookName = from.StorageCommon.facebookName;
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

// The keys of the runs that begin after this date, and of what they owe.
Keys EventsAfter(int64_t date) {
  Keys keys;
  for (const auto [key, run] : HotelSave().hotelActivityData->runs) {
    if (run.startTime > date) keys.insert({key, *run.id, *run.id + "-chests"});
  }
  return keys;
}

bool IsEarly(int64_t shown, const StorageClock& clock) { return shown < std::max(clock.lastPlay - Slack, Made); }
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
  StorageClock& device = save.deviceClock;
  if (device.lastPlay == 0) device.lastPlay = device.shown = int64_t(save.updatedAt);  // an older version's
  const bool wasTold = IsBehind(device);
  lastVisit_ = {{Source::Device, device.shown}, {Source::Server, save.serverClock.shown}};
  // It went back while the game was closed, and nobody knows for how long that was.
  if (clock.DeviceShows() < device.shown && IsEarly(clock.DeviceShows(), device))
    SetNumber(device.lastPlay, device.lastPlay + Slack);
  EventManager::Subscribe(this, &Calendar::OnSaveReplaced);
  clock.SetDeviceTime(clock.DeviceShows());
  Settle();
  hasNews_ = IsBehind(device) && !wasTold;
}

int64_t Calendar::Judge(Source source, int64_t shown) {
  if (source == Source::Server && AccountManager::Instance().UsesOwnServer()) return shown;  // it goes by ours
  StorageClock& clock = ClockOf(source, CommonSave());
  if (clock.lastPlay == 0) clock.lastPlay = clock.shown = shown;
  const int64_t passed = std::clamp<int64_t>(shown - clock.shown, 0, Day);
  const int64_t now = IsEarly(shown, clock) ? clock.lastPlay + passed : shown;
  if (now > clock.lastPlay + Slack) KeepCopy();
  if (now > clock.lastPlay + Day) MoveOnAgain(source, now - clock.lastPlay);
  if (shown < clock.shown) clock.shown = shown;  // a change that is saved, or the next visit might not know of it
  SetNumber(clock.shown, shown);
  SetNumber(clock.lastPlay, std::max<int64_t>(clock.lastPlay, now));
  return now;
}

// If all had moved back by mistake, or the game began before it was made. At least a day has passed.
void Calendar::MoveOnAgain(Source source, int64_t leap) {
  StorageClock& clock = ClockOf(source, CommonSave());
  const int64_t by = clock.lastPlay < Made ? leap : *clock.movedBack;
  if (by == 0 || leap < by / 2) return;
  Move(source, std::min(by, leap - Day), CopyFrom(source, clock.movedSince - Slack).get());
  clock.movedBack = 0;
}

// The last play, and all that the earlier save doesn't know. What was played of events that have yet to come waits for
// them as it is.
void Calendar::Move(Source source, int64_t by, SaveTree* earlier) {
  // If an outside server had said nothing since, until this visit, its clock was the device's.
  const bool both = source == Source::Device &&
                    lastVisit_[Source::Server] == (earlier ? *earlier->StorageCommon.serverClock.shown : 0);
  std::set<int64_t> known;
  if (earlier) EachMoment(*earlier, [&](ValueRef moment, const MomentMark&) { known.insert(GetInteger(moment)); });
  const auto move = [&](ValueRef moment, const MomentMark& mark) {
    const int64_t noted = GetInteger(moment), forEver = Year10000 / mark.unit + mark.at1970;
    if (noted <= mark.at1970 || noted > forEver || known.contains(noted)) return;
    if (mark.clock == source || both) SetNumber(moment, noted + by * Millisecond / mark.unit);
  };
  StorageClock& clock = ClockOf(source, CommonSave());
  EachMoment(StorageManager::Instance().Tree(), move, EventsAfter(clock.lastPlay + std::min<int64_t>(by, 0)));
  clock.lastPlay += by;
}

bool Calendar::Settle() {
  const bool device = Settle(Source::Device), server = HearsOutsideServer() && Settle(Source::Server);
  return device || server;
}

bool Calendar::Settle(Source source) {
  SaveTree& save = StorageManager::Instance().Tree();
  StorageClock& clock = ClockOf(source, save.StorageCommon);
  const int64_t shown = clock.shown, serverShows = save.StorageCommon.serverClock.shown;
  if (shown < Made || !IsEarly(shown, clock)) return false;

  const int64_t before = lastVisit_[source];
  const bool showsItAgain = before >= Made && shown >= before;
  const auto earlier = CopyFrom(source, shown);
  if (earlier && !Plays::HasMore(save.StorageCommon, earlier->StorageCommon)) {
    Log::Info("the date was wrong, and nothing was played: the game goes on from before");
    KeepChoices(save, *earlier);
    StorageManager::Instance().ReplaceWith(ToJson(*earlier, {.skipZeros = true}));
  } else if (IsBehind(clock) && (showsItAgain || ClocksAgree())) {
    Log::Info("the date was wrong: what was noted meanwhile moves back");
    clock.movedBack = clock.lastPlay - shown;
    clock.movedSince = earlier ? *ClockOf(source, earlier->StorageCommon).lastPlay : 0;
    Move(source, -clock.movedBack, earlier.get());
  } else {
    return false;
  }
  StorageManager::Instance().SaveToLocal();
  LookAgain(serverShows);
  return true;
}

// Another device's, perhaps, or a new player's: what was kept here doesn't lead to it.
void Calendar::OnSaveReplaced(const ProfileReplacedEvent&) {
  lastVisit_[Source::Server] = CommonSave().serverClock.shown;  // that one's moments are the server's own
  std::error_code ignored;
  for (int i = 1; i <= Copies; ++i) std::filesystem::remove(CopyPath(i), ignored);
}

bool Calendar::HasNews() const { return hasNews_ && IsBehind(CommonSave().deviceClock); }
bool Calendar::DateMayBeRight() const { return CommonSave().deviceClock.shown >= Made; }

bool Calendar::NeverWasWrong(const StorageCommon& save, const StorageCommon& before) {
  const int64_t shown = save.deviceClock.shown;
  const auto isRight = [shown](const StorageClock& clock, const StorageClock& then) {
    return std::abs(clock.lastPlay - shown) < Hour && clock.movedBack == then.movedBack &&
           clock.movedSince == then.movedSince;
  };
  return shown < GameClock().DeviceTime() + Hour && isRight(save.deviceClock, before.deviceClock) &&
         isRight(save.serverClock, before.serverClock);
}

}  // namespace larkmoor
