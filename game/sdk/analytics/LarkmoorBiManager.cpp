#include "game/sdk/analytics/LarkmoorBiManager.h"

#include <algorithm>
#include <cctype>
#include <deque>

#include "engine/app/Trace.h"
#include "game/core/Format.h"
#include "game/core/Manager.h"
#include "game/sdk/analytics/BIDataCollectManager.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/analytics/BiEventLarkmoor.h"
#include "game/sdk/analytics/ReportFacts.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"

namespace larkmoor {
namespace {

using BiEventLarkmoor::Payload;
using BiEventLarkmoor::TextMap;

constexpr int TrackedRooms = 5;

TextMap Texts(const ReportExtras& extras) {
  TextMap texts;
  for (const auto& [name, value] : extras) texts[name] = value.text;
  return texts;
}

BiEventLarkmoor::Common Snapshot() {
  BiEventLarkmoor::Common common;
  common.Diamond = ReportFacts::Diamond();
  common.Coin = ReportFacts::Coin();
  common.Energy = ReportFacts::Energy();
  common.TotalLife = BIDataCollectManager::Instance().GetTotalLife();
  common.TotalMerge = ReportFacts::TotalMerge();
  common.TotalTask = ReportFacts::TotalTask();
  common.Level = ReportFacts::Level();
  common.CurrentRoomId = std::max<int>(HomeSave().currentRoom, 1);
  common.CurrentRoomCompletion = HomeSave().unlockNodeCount;
  common.Abtest = ReportFacts::UserGroup();
  return common;
}

// False for what happens for the first time, but has happened before.
bool MarkFirstTime(GameEventType type) {
  if (!NameOf(type).starts_with("GameEventFte")) return true;
  if (LarkmoorBiManager::IsAlreadySendFteBI(type)) return false;
  HotelSave().fteBiMap.Set(int(type), true);
  return true;
}

struct Report {
  Payload payload;
  std::string line;  // for the trace
};

void HandOver(Report report) {
  const auto* game = report.payload.Event.Get<BiEventLarkmoor::GameEvent>();
  if (game && !MarkFirstTime(game->GameEventType)) return;
  const bool beforeConsent = game && game->GameEventType <= GameEventFtePrivacyAccept;
  report.payload.Common = beforeConsent ? BiEventLarkmoor::Common{} : Snapshot();
  Trace::Tell("report", report.line);
  BIManager::SendEvent(BiEventLarkmoor::PayloadType, ToWire(report.payload));
  if (game) BIManager::onThirdPartyTracking(NameOf(game->GameEventType));
}

// Reports from before the save was read. They leave one in each frame.
class HeldReports : public Manager<HeldReports> {
 public:
  void Add(Report report) { reports_.push_back(std::move(report)); }

  void OnUpdate() override {
    if (reports_.empty() || !StorageManager::Instance().Inited()) return;
    Report oldest = std::move(reports_.front());
    reports_.pop_front();
    HandOver(std::move(oldest));
  }

 private:
  std::deque<Report> reports_;
};

template <class Event>
void Send(Event event, std::string line) {
  Report report{{}, std::move(line)};
  report.payload.Event.Set(std::move(event));
  if (StorageManager::Instance().Inited()) {
    HandOver(std::move(report));
  } else {
    HeldReports::Instance().Add(std::move(report));
  }
}

BiEventLarkmoor::Decoration InRoom(DecorFeatureType feature, int roomId) {
  BiEventLarkmoor::Decoration event;
  event.Feature = NameOf(feature);
  event.RoomId = roomId;
  if (const StorageRoom* room = HomeSave().rooms.Find(roomId)) event.RoomEnterTime = room->enterTime;
  return event;
}

}  // namespace

void LarkmoorBiManager::SendGameEvent(GameEventType type, const ReportExtras& extras, std::string_view status,
                                      bool isAuto) {
  BiEventLarkmoor::GameEvent event;
  event.GameEventType = type;
  event.IsAuto = isAuto;
  event.Status = status;
  event.Extras = Texts(extras);
  Send(std::move(event), std::string(NameOf(type)) + Listed(extras));
}

bool LarkmoorBiManager::IsAlreadySendFteBI(GameEventType type) { return HotelSave().fteBiMap.Has(int(type)); }

void LarkmoorBiManager::SendItemChangeEvent(std::string_view item, int64_t amount, int64_t current,
                                            const ItemChangeReasonArgs& args) {
  if (!args.reported) return;
  BiEventLarkmoor::ItemChange event;
  event.Item = "ITEM_";
  for (const unsigned char letter : item) event.Item += char(std::toupper(letter));
  event.Amount = amount;
  event.Current = current;
  event.Reason = args.reason;
  event.Extras = Texts(args.extras);
  const std::string line =
      Format("{0} {1}{2} = {3}, reason {4}", item, amount < 0 ? "" : "+", amount, current, int(args.reason));
  Send(std::move(event), line + Listed(args.extras));
}

void LarkmoorBiManager::SendMergeEvent(const MergeEventArgs& args) {
  BiEventLarkmoor::MergeEvent event;
  std::string line(NameOf(args.type));
  const auto name = [&line](MergeEventArgs::Item item, std::string& id, uint32_t& level) {
    id = std::to_string(item.line);
    level = item.level;
    if (item.line) line += Format(" {0}/{1}", item.line, item.level);
  };
  event.MergeEventType = args.type;
  name(args.a, event.ItemAId, event.ItemALevel);
  name(args.b, event.ItemBId, event.ItemBLevel);
  name(args.c, event.ItemCId, event.ItemCLevel);
  event.IsLock = args.isLock;
  event.IsChange = args.isChange;
  event.BagRemainCell = ReportFacts::BagCount();
  event.BagTotalCell = ReportFacts::BagCapacity();
  event.BoardRemainCell = ReportFacts::EmptyCells();
  event.StoreCell = ReportFacts::OccupiedCells();
  event.Extras = Texts(args.extras);
  if (!args.extras.empty()) event.Extras["activity"] = ReportFacts::BoardType();
  Send(std::move(event), line + Listed(args.extras));
}

void LarkmoorBiManager::SendDecorationEvent(DecorFeatureType feature, int roomId, int64_t nodeId,
                                            const ReportText& itemId, DecorRoomItemChangeReason reason) {
  BiEventLarkmoor::Decoration event = InRoom(feature, roomId);
  event.RoomItemId = nodeId;
  event.ItemStyleId = itemId.text;
  event.GetType = int(reason);
  Send(std::move(event), Format("{0} {1}, node {2}, item {3}", NameOf(feature), roomId, nodeId, itemId.text));
}

void LarkmoorBiManager::EnterRoom(int roomId, bool complete, int unbought) {
  if (StorageRoom* room = HomeSave().rooms.Find(roomId)) room->enterTime = complete ? room->enterTime + 1 : 1;
  BiEventLarkmoor::Decoration event = InRoom(DecorFeatureType::enter_room, roomId);
  event.RoomTaskCoin = unbought;
  Send(std::move(event), Format("enter_room {0}, {1} pieces unbought", roomId, unbought));
}

void LarkmoorBiManager::CompleteRoom(int roomId) {
  if (roomId >= 1 && roomId <= TrackedRooms) BIManager::onThirdPartyTracking(Format("GAME_EVENT_PASS_ROOM{0}", roomId));
}

}  // namespace larkmoor
