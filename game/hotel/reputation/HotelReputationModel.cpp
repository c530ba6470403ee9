/*
 * Keeps the hotels' reputation in the save and turns it into stars, rewards and bonuses.
 * Experience is stored by map, room and source, and the totals are summed up from there whenever
 * they are needed. The level is stored apart: it goes up by one when the total suffices, and
 * OnUpdateExp then grants the rewards, tells the listeners and opens the journal. Stars and VIP
 * numbers of the unlocked hotels are added up for the bonuses that a level gets.
 */
#include "game/hotel/reputation/HotelReputationModel.h"

#include <cmath>
#include <numeric>

#include "engine/platform/Preferences.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/HotelConst.h"
#include "game/core/events/HomeEvents.h"
#include "game/core/events/HotelEvents.h"
#include "game/home/decorating/UIDecorationExpBarController.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/story/DialogueModel.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/hotel/reputation/JournalUpgradeController.h"
#include "game/rewards/Rewards.h"
#include "game/rewards/Underway.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageMap.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/Dialogs.h"
#include "game/ui/RedPointCenter.h"

namespace larkmoor {
namespace {

constexpr int CommentsPerLevel = 5;  // one more with each fifth of the way to the next star

std::vector<const HotelReputation*> RowsOf(int mapId) {
  return RavadIvodConfigManager::Instance().HotelReputationList.FindAll(&HotelReputation::MapId, mapId);
}

int ExpBelowLevel(int mapId, int level) {
  int sum = 0;
  // Rows hold what each level needs by itself. If levels 0, 1 and 2 need 100, 200 and 300, the sum
  // below level 2 is 300.
  for (const HotelReputation* row : RowsOf(mapId)) sum += row->Level < level ? row->ExpToNextLv : 0;
  return sum;
}

// It climbs, rests, and climbs again.
float BonusFor(int levelId, int reached) {
  const auto* row =
      RavadIvodConfigManager::Instance().HotelReputationMapParamList.Find(CommonUtils::GetMapIdByLevelId(levelId));
  if (!row) return 0;
  // The share of the way from one mark to the next. It is used only where reached lies above from
  // and not above to, so the divisor isn't 0. With marks at 10 and 20, a base of 0.1 and 0.2
  // expected on top, 15 gives 0.1 + 0.5 * 0.2 = 0.2.
  const auto part = [reached](int from, int to) { return float(reached - from) / float(to - from); };
  const float expected = row->BasePercent + row->ExpectPercent;
  if (reached <= row->MinVipNum) return row->BasePercent;
  if (reached <= row->ExpectVip) return row->BasePercent + part(row->MinVipNum, row->ExpectVip) * row->ExpectPercent;
  if (reached <= row->Stage2Vip) return expected;
  if (reached <= row->PerfectVip) return expected + part(row->Stage2Vip, row->PerfectVip) * row->PerfectPercent;
  return expected + row->PerfectPercent;
}

int ShownRoomId() {
  const Room* room = RoomManager::Instance().CurrentInRoom();
  // Outside a room this is 0, and the experience that is raised then is filed under room 0.
  return room ? room->Id() : 0;
}

}  // namespace

void HotelReputationModel::Init() {
  EventDispatcher::Instance().AddEventListener(Events::OnEnterRoom, this, [this] { ReputationFixTest(ShownRoomId()); });
}

bool HotelReputationModel::IsUnlockReputation() const { return HotelSave().isReputationUnlock; }

bool HotelReputationModel::OnUnlockReputationCheck() {
  if (IsUnlockReputation()) return false;
  HotelSave().isReputationUnlock = true;
  const int mapId = ClientMgr::Instance().CurMapId();
  // The gift is as much as the current level asks for, so a hotel without experience has its next
  // star due at once.
  if (Raise(mapId, ShownRoomId(), Format("{0}OnUnlockReputation", ShownRoomId()), GetToNextLvExp(mapId)))
    RefreshWhenQuiet(mapId);
  EventDispatcher::DispatchEvent(Events::OnUnlockReputation);
  return true;
}

StorageReputation& HotelReputationModel::GetHotelReputation(int mapId) {
  // Makes the entry if there is none, so this is for writing. The const getters use Find and leave
  // the save as it is.
  StorageReputation& hotel = HotelSave().mapReputationData.GetOrAdd(mapId);
  hotel.mapId = mapId;
  return hotel;
}

StorageRoomReputation& HotelReputationModel::GetRoomReputation(int mapId, int roomId) {
  StorageRoomReputation& room = GetHotelReputation(mapId).roomReputationData.GetOrAdd(roomId);
  room.roomId = roomId;
  return room;
}

int HotelReputationModel::GetCurLv(int mapId) const {
  const StorageReputation* hotel = HotelSave().mapReputationData.Find(mapId);
  return hotel ? int(hotel->level) : 0;
}

int HotelReputationModel::GetMaxLevel(int mapId) const {
  // Stays -1 for a map without rows. No level is below that, so no star can fall due there.
  int most = -1;
  for (const HotelReputation* row : RowsOf(mapId)) most = std::max(most, row->Level);
  return most;
}

int HotelReputationModel::GetMapTotalExp(int mapId) const {
  const StorageReputation* hotel = HotelSave().mapReputationData.Find(mapId);
  if (!hotel) return 0;
  int sum = 0;
  for (const auto& [roomId, room] : hotel->roomReputationData) {
    for (const auto& [source, experience] : room.nodeReputationData) sum += experience;
  }
  return sum;
}

int HotelReputationModel::GetTotalExpToNextLv(int mapId) const { return ExpBelowLevel(mapId, GetCurLv(mapId) + 1); }

int HotelReputationModel::GetCurLvExp(int mapId) const {
  // What is left after the levels already reached: with 350 in total and 300 used up below the
  // current level, 50.
  return RowsOf(mapId).empty() ? 0 : GetMapTotalExp(mapId) - ExpBelowLevel(mapId, GetCurLv(mapId));
}

int HotelReputationModel::GetToNextLvExp(int mapId) const {
  const HotelReputation* row = GetMapCurReputationConfig(mapId);
  return row ? row->ExpToNextLv : 0;
}

bool HotelReputationModel::IsStarDue(int mapId) const {
  return GetCurLv(mapId) < GetMaxLevel(mapId) && GetCurLvExp(mapId) >= GetToNextLvExp(mapId);
}

const HotelReputation* HotelReputationModel::GetReputationConfig(int mapId, int level) const {
  for (const HotelReputation* row : RowsOf(mapId)) {
    if (row->Level == level) return row;
  }
  return nullptr;
}

const HotelReputation* HotelReputationModel::GetMapCurReputationConfig(int mapId) const {
  return GetReputationConfig(mapId, GetCurLv(mapId));
}

std::vector<int> HotelReputationModel::RevealedComments(int mapId) const {
  const HotelWorldMapConfig* map = HotelConfigManager::Instance().GetMapConfig(mapId);
  std::vector<int> ids = map ? map->CommentIdList : std::vector<int>();
  const int stars = GetCurLv(mapId), most = GetMaxLevel(mapId);
  // Levels that are behind the hotel show their whole list; the one it is at shows a part, unless
  // it is the highest.
  for (int level = 0; level <= std::min(stars, most); ++level) {
    const HotelReputation* row = GetReputationConfig(mapId, level);
    if (!row) continue;
    int count = int(row->CommentIdList.size());
    // With 45 of 100 experience, 45 * 5 / 100 is 2, and one more makes 3 comments. At 0 there is
    // one already. The sum can be negative once ReputationFixTest has lowered an entry, and then
    // counts as 0.
    if (level == stars && stars < most && row->ExpToNextLv > 0)
      count = std::min(count, std::max(GetCurLvExp(mapId), 0) * CommentsPerLevel / row->ExpToNextLv + 1);
    ids.insert(ids.end(), row->CommentIdList.begin(), row->CommentIdList.begin() + count);
  }
  // Gathered from the map's own comments up to the current level, then turned round so that the
  // latest come first.
  std::ranges::reverse(ids);
  return ids;
}

bool HotelReputationModel::CanAddExp(int mapId, int roomId, int64_t nodeId, int newExp) const {
  const StorageReputation* hotel = HotelSave().mapReputationData.Find(mapId);
  const StorageRoomReputation* room = hotel ? hotel->roomReputationData.Find(roomId) : nullptr;
  return newExp > (room ? room->nodeReputationData.Get(std::to_string(nodeId)) : 0);
}

bool HotelReputationModel::Raise(int mapId, int roomId, const std::string& source, int experience) {
  auto& sources = GetRoomReputation(mapId, roomId).nodeReputationData;
  // A source keeps its highest value and doesn't add up: 30 and then 50 leave 50. One that isn't
  // there yet is entered even with 0.
  if (sources.Has(source) && sources.Get(source) >= experience) return false;
  sources.Set(source, experience);
  return true;
}

bool HotelReputationModel::SetMapRoomNodeExp(int mapId, int roomId, int64_t nodeId, int newExp) {
  return Raise(mapId, roomId, std::to_string(nodeId), newExp);
}

bool HotelReputationModel::ShouldAddItemExp(const RoomItem& item) const {
  const Room& room = item.Node().GetRoom();
  return IsUnlockReputation() && CanAddExp(room.MapId(), room.Id(), item.Node().Id(), item.Exp());
}

bool HotelReputationModel::OnUnlockRoomItem(const RoomItem& item) {
  const Room& room = item.Node().GetRoom();
  // The experience is stored first, also in a hotel that has all its stars. The answer is true
  // only if it went up and there is still a star to reach.
  return SetMapRoomNodeExp(room.MapId(), room.Id(), item.Node().Id(), item.Exp()) &&
         GetCurLv(room.MapId()) < GetMaxLevel(room.MapId());
}

bool HotelReputationModel::TryUpdateLv(int mapId) {
  if (!IsStarDue(mapId)) return false;
  // One star for each call, even if the experience would do for two. The next has to be asked for
  // again.
  GetHotelReputation(mapId).level += 1;
  RedPointCenter::Instance().Set(RedPoint, 1);
  return true;
}

Routine HotelReputationModel::OnUpdateExp(int mapId, bool whenQuiet, Callback<> then) {
  const HotelReputation* row = TryUpdateLv(mapId) ? GetMapCurReputationConfig(mapId) : nullptr;
  if (!row) co_return then();
  // Granted in the same go as the star, before anything is awaited, so the wait for a quiet moment
  // delays the journal and not the rewards.
  const Rewards::Items granted = Rewards::Grant(row->RewardInfoMap(), {BiEventBellcrest::ItemChangeReason::Prestige});
  EventDispatcher::DispatchEvent(Events::OnReputationUpLv, mapId, row->Level);

  // Held by this routine until it ends, which covers the wait and the opening of the journal.
  const std::vector<Underway> unseen(granted.begin(), granted.end());
  if (whenQuiet) co_await Until{[] { return RoomManager::Instance().IsQuiet(); }};
  const Callback<> story = [value = Format("{0}_{1}", mapId, row->Level), then] {
    // The caller's callback goes on either way: handed to the dialogue if there is one, called
    // here if not. For level 2 on map 3 the dialogue is looked up as 3_2.
    if (!DialogueModel::Instance().TryShowDialogue(DialogueTriggerType::OnReputationLvUp, value, then, {})) then();
  };
  JournalUpgradeController::Open(*row, granted, story);
}

void HotelReputationModel::RefreshReputationUIAndReward(int mapId, Callback<> onRepShowEnd) {
  Start(OnUpdateExp(mapId, false, std::move(onRepShowEnd)));
  CommonUtils::CloseGlobalMask();
}

void HotelReputationModel::RefreshWhenQuiet(int mapId) { Start(OnUpdateExp(mapId, true, {})); }

void HotelReputationModel::SetOtherReputationExp(int mapId, int roomId, std::string_view uniqueCode, int newExp) {
  // Nothing is recorded before the reputation is unlocked. Afterwards a value that doesn't exceed
  // the stored one has no effect either.
  if (IsUnlockReputation() && Raise(mapId, roomId, Format("{0}{1}", roomId, uniqueCode), newExp))
    RefreshWhenQuiet(mapId);
}

int HotelReputationModel::SumOverOpenHotels(int HotelReputation::*column) const {
  int sum = 0;
  for (const HotelWorldMapConfig& map : HotelConfigManager::Instance().HotelWorldMapConfigs) {
    const HotelReputation* row = GetMapCurReputationConfig(map.MapId);
    // Hotels that are locked or have no row for their level add nothing.
    if (row && HotelMapModel::Instance().IsUnlock(map.MapId)) sum += row->*column;
  }
  return sum;
}

int HotelReputationModel::GetCurTotalVipNum() const { return SumOverOpenHotels(&HotelReputation::VIPNumSum); }
int HotelReputationModel::GetCurTotalStar() const { return SumOverOpenHotels(&HotelReputation::Level); }

float HotelReputationModel::GetVipGuestPercent(int levelId) const { return BonusFor(levelId, GetCurTotalVipNum()); }

// The table's share is one of the level's orders, as it is one of its guests for the VIPs.
int HotelReputationModel::GetMoreCoinOrderCnt(int levelId) const {
  const HotelLevelConfig* level = HotelConfigManager::Instance().GetHotelLevelConfigById(levelId);
  const int orders = level ? std::accumulate(level->RoomOrderCount.begin(), level->RoomOrderCount.end(), 0) : 0;
  // Rounded to the nearest whole order, and halves to the even one by default: 0.3 of 12 orders is
  // 3.6 and gives 4, 0.25 of 10 is 2.5 and gives 2.
  return int(std::nearbyint(BonusFor(levelId, GetCurTotalStar()) * float(orders)));
}

// A star that falls due by this is left to the home's check, which pays for it.
void HotelReputationModel::ReputationFixTest(int roomId) {
  Room* room = RoomManager::Instance().GetRoom(roomId);
  const std::string done = Format("NeedFixForUpdateVersion_Room{0}", roomId);
  // Done once for each room. A room that isn't found isn't marked, so it gets its turn later.
  if (!room || Preferences::Shared().GetInt(done)) return;
  Preferences::Shared().SetInt(done, 1);
  for (RoomNode& node : room->Nodes()) {
    if (node.Status() != NodeStatus::HaveItemPurchased) continue;
    int best = -1;
    // The highest experience among the items bought for this node, or -1 if there are none.
    for (const RoomItem& item : node.Items()) best = item.IsPurchased() ? std::max(best, item.Exp()) : best;
    auto& sources = GetRoomReputation(room->MapId(), roomId).nodeReputationData;
    const std::string source = std::to_string(node.Id());
    // Written directly and not through Raise, because the right value may be lower than the stored
    // one. Nodes without an entry stay without one.
    if (best >= 0 && sources.Has(source)) sources.Set(source, best);
  }
}

void HotelReputationModel::ClearReputation() {
  // The levels are in the same data, so the stars go as well.
  HotelSave().mapReputationData.Clear();
  if (const auto bar = UIDecorationExpBarController::GetInstance()) bar->UpdateExp(true);
}

void HotelReputationModel::DebugAndExp(int experience) {
  const int mapId = ClientMgr::Instance().CurMapId();
  auto& sources = GetRoomReputation(mapId, ShownRoomId()).nodeReputationData;
  // Unlike other sources this one adds up, so that each call brings the hotel further. Each call
  // still gives one star at most.
  sources.Set("debug", sources.Get("debug") + experience);
  Start(OnUpdateExp(mapId, true, {}));
}

REGISTER(DebugCfg, DebugTab::Hotel, "清空声望", "clear reputation", "", [](DebugCall& call) {
  HotelReputationModel::Instance().ClearReputation();
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Hotel, "添加当前地图声望经验+100", "add reputation", "experience",
         [](DebugCall& call) { HotelReputationModel::Instance().DebugAndExp(call.Int(1, 100)); });

}  // namespace larkmoor
