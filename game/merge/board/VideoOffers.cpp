/*
 * Decides when a rewarded video may be offered on the merge board, and carries out what watching
 * it earns. The offers on a cell live in its saved item as a start time, which TimeLeft measures
 * for CanShow and Freeze; Take applies the reward afterwards. The balloon and the mystery box keep
 * the time of their last showing in the save of the board. Merges raise a counter for each item,
 * which makes the level-up offer likelier until it is won. Thaw rebuilds the times from what
 * Freeze has stored, so Freeze has to come first.
 */
#include "game/merge/board/VideoOffers.h"

#include "game/ads/AdLogicManager.h"
#include "game/config/HotelConfigManager.h"
#include "game/flow/UnlockManager.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/merge/board/BoardClock.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeEvent.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/board/MergeReports.h"
#include "game/merge/orders/TaskManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/StorageMergeBoard.h"

namespace larkmoor {
namespace {

using namespace BoardClock;
using Gate = UnlockManager::MergeUnlockType;

const HotelGlobalConfig& Global() { return HotelConfigManager::Instance().Global(); }
bool HasVideo(eAdReward place) { return AdLogicManager::Instance().ShouldShowRV(place, true); }

bool HasGift(Gate gate, eAdReward place) {
  AdLogicManager& ads = AdLogicManager::Instance();
  return UnlockManager::IsOpen(gate) && ads.GetRvCountLeft(place) > 0 && !ads.IsRewardedVideoInCD(place) &&
         HasVideo(place);
}

}  // namespace

void VideoOffers::Play(eAdReward place, Callback<bool> ended) {
  // The lambda holds its own copy of `ended`, so it can still call it after Play has returned.
  const Callback<bool> resume = [ended](bool watched) {
    MergeManager::Instance().bubbles.ResumAllCdTime();
    ended(watched);
  };
  // The pause comes before the request, so that a callback that arrives at once already has a
  // pause to undo.
  MergeManager::Instance().bubbles.PauseAllCdTime();
  if (!AdLogicManager::Instance().TryShowRewardedVideo(place, resume))
    MergeManager::Instance().bubbles.ResumAllCdTime();
}

MergeWait VideoOffers::TimeLeft(Offer offer, int index) const {
  const MergeCell cell = board_.Cell(index);
  // An empty wait means that there is no offer. Doubling the recharge makes sense only while the
  // producer has one running.
  if (!cell.IsOpen() || (offer == DoubleRecharge && !board_.producers.GetLeftProductTime(index))) return {};
  const StorageMergeItem& item = *cell.record;
  const int total = offer == LevelUp ? Global().RvSpeedUpItemDuration : Global().RvDoubleRechargeDuration;
  // While the item is paused, the stored seconds stand still for the offer that was frozen; the
  // other kind is still measured from its start time.
  if (item.isPause && item.pauseType == offer) return {item.pauseCDTime, total};
  const auto& began = offer == LevelUp ? item.rvLevlUpTime : item.rvDoubleRechargeTime;
  if (began.When() > ServerNow()) return {};
  // The length of a double recharge comes from the item, since Thaw changes it. The total stays
  // that of the configuration, so a thawed offer still shows its share of the usual duration.
  return {WaitFrom(began, offer == LevelUp ? total : *item.rvDoubleRechargeLeftTime).left, total};
}

bool VideoOffers::CanShow(Offer offer, int index) const {
  return TimeLeft(offer, index) && HasVideo(offer == LevelUp ? eAdReward::E_UpgradeItem : eAdReward::E_DoubelCharge);
}

MergeAnswer VideoOffers::Take(Offer offer, int index, int id) {
  const MergeCell cell = board_.Cell(index);
  if (!cell.IsOpen() || cell.Id() != id) return MergeAnswer::Impossible;
  if (offer == LevelUp) {
    // A start time of 0 means that this item was never given the offer. TimeLeft isn't asked, so
    // one that ran out during the video still counts.
    if (cell.record->rvLevlUpTime == 0 || !MergeConfigManager::IsCanMergeItem(cell.row)) return MergeAnswer::Impossible;
    board_.SetNewBoardItem(index, cell.row->Next_level, MergeItemStatus::open, RefreshItemSource::rvLvUp);
    LarkmoorBiManager::SendMergeEvent({.type = MergeItemChangeRvLevelupGain, .a = MergeReports::Of(*cell.row)});
  } else {
    if (cell.record->rvDoubleRechargeLeftTime < 1) return MergeAnswer::Impossible;
    // What is left is added to the bonus before the call: with 3 charges left and a Rv_speed_count
    // of 5, Refill gets 3 + 2 * 5 = 13.
    board_.producers.Refill(index, board_.producers.GetLeftProductCount(index) + 2 * cell.row->Rv_speed_count);
    MergeEvent::Raise(MergeEvent::MERGE_BOARD_SPEED_UP, index);
    MergeEvent::Raise(MergeEvent::MERGE_BORAD_REFRESH_CD, index);
  }
  return {MergeAnswer::Done, index};
}

bool VideoOffers::OfferDoubleRecharge(int index) {
  const MergeCell cell = board_.Cell(index);
  if (!board_.producers.GetLeftProductTime(index) || cell.row->Rv_speed_count < 1) return false;
  StorageMergeItem& item = *cell.record;
  // The count holds only for the day of the last offer. With 3 made yesterday and a limit of 3,
  // today starts from 0 again and stores 1.
  const int today = IsToday(item.rvDoubleRechargeTime) ? *item.rvDoubleRechargeCount : 0;
  if (today >= cell.row->Rv_double_recharge_count || !HasVideo(eAdReward::E_DoubelCharge)) return false;
  item.rvDoubleRechargeCount = today + 1;
  item.rvDoubleRechargeTime = ServerNow();
  item.rvDoubleRechargeLeftTime = Global().RvDoubleRechargeDuration;
  return true;
}

int VideoOffers::LaunchBalloon() {
  if (board_.boardType() != BoardType::defaultBoard || HotelWorldGuideManager::Instance().IsRunning()) return NoItem;
  auto& last = board_.storageBoard().lastRvBubbleTime;
  const int pause = AdLogicManager::Instance().GetRewardedVideoCDinSeconds(eAdReward::E_AdBubble);
  // The pause of the video place and the life of the balloon are added, and must be exceeded: with
  // 120 and 30 seconds, 150 is still too early and 151 is enough. Device time is measured against
  // device time, so both ends have to use the same clock.
  if (std::chrono::floor<seconds>(DeviceNow() - last.When()) <= seconds(pause + Global().AdsBubbleDuration))
    return NoItem;
  if (!HasGift(Gate::AdsBubbleUnlockLevel, eAdReward::E_AdBubble)) return NoItem;
  const MergeLine* line = MergeConfigManager::GetMergeLineByLine(TaskManager::Instance().GetTaskRvRate());
  if (!line || !MergeConfigManager::GetItemConfig(line->Balloon_item)) return NoItem;
  // Stamped only once an item is certain, so a line without a usable balloon item doesn't start
  // the pause.
  last = DeviceNow();
  return line->Balloon_item;
}

bool VideoOffers::OfferMysteryBox() {
  if (!HasGift(Gate::AdMysteryUnlockLevel, eAdReward::E_mysteryBox)) return false;
  auto& last = board_.storageBoard().lastRvMysteryTime;
  if (SecondsSince(last) <= AdLogicManager::Instance().GetRewardedVideoCDinSeconds(eAdReward::E_mysteryBox))
    return false;
  last = ServerNow();
  return true;
}

void VideoOffers::AddRvLevelUpMergeCount(int mergedId) {
  const MergeItem* row = MergeConfigManager::GetItemConfig(mergedId);
  auto& counts = board_.storageBoard().mergeRvCounts;
  // Both a base and a step are needed, as GetOccurRvlevelUpRate reads the two; other items aren't
  // counted.
  if (row && row->Rv_levelup_power.size() >= 2) counts.Set(mergedId, counts.Get(mergedId) + 1);
}

int VideoOffers::GetOccurRvlevelUpRate(int mergedId) const {
  const MergeItem* row = MergeConfigManager::GetItemConfig(mergedId);
  const StorageMergeBoard& saved = board_.storageBoard();
  const int today = IsToday(saved.lastProductRvLvUpTime) ? saved.todayRvLvUpInfo.Get(mergedId) : 0;
  if (!row || row->Rv_levelup_power.size() < 2 || today >= row->Rv_levelup_count) return 0;
  // The base plus a step for each counted merge: {5, 3} after 4 merges gives 5 + 3 * 4 = 17. The
  // sum isn't capped; from 100 on, the draw can't fail.
  return row->Rv_levelup_power[0] + row->Rv_levelup_power[1] * saved.mergeRvCounts.Get(mergedId);
}

void VideoOffers::MergeToProductRvLevelUpItem(int index, int mergedId) {
  const MergeCell cell = board_.Cell(index);
  if (!MergeConfigManager::IsCanMergeItem(cell.row) || !UnlockManager::IsOpen(Gate::RvLevelUpUnlockLevel)) return;
  // The upper bound of Int is exclusive, so it draws 0 to 99: a rate of 17 wins with 0 to 16, and
  // a rate of 0 never wins.
  if (!HasVideo(eAdReward::E_UpgradeItem) || GameRandom().Int(0, 100) >= GetOccurRvlevelUpRate(mergedId)) return;
  StorageMergeBoard& saved = board_.storageBoard();
  // This must precede the new time stamp below, or the old day could no longer be told. Until a
  // win clears them, GetOccurRvlevelUpRate ignores the counts of an earlier day.
  if (!IsToday(saved.lastProductRvLvUpTime)) saved.todayRvLvUpInfo.Clear();
  saved.todayRvLvUpInfo.Set(mergedId, saved.todayRvLvUpInfo.Get(mergedId) + 1);
  saved.mergeRvCounts.Remove(mergedId);
  saved.lastProductRvLvUpTime = ServerNow();
  cell.record->rvLevlUpTime = ServerNow();
}

void VideoOffers::Freeze(const MergeCell& cell) {
  // Only one offer survives a pause, and a running double recharge goes before a level-up.
  const Offer offer = TimeLeft(DoubleRecharge, cell.index) ? DoubleRecharge : LevelUp;
  cell.record->pauseType = offer;
  cell.record->pauseCDTime = TimeLeft(offer, cell.index).left;
}

void VideoOffers::Thaw(const MergeCell& cell) {
  StorageMergeItem& item = *cell.record;
  if (item.pauseCDTime < 1) return;
  if (item.pauseType == LevelUp) {
    // The start is moved so that the same time remains: with a duration of 60 and 20 left, it
    // becomes 40 seconds ago.
    item.rvLevlUpTime = ServerNow() - seconds(Global().RvSpeedUpItemDuration - item.pauseCDTime);
  } else if (item.rvDoubleRechargeLeftTime > 0) {
    // Its beginning stays, for that tells the day on which it counts.
    item.rvDoubleRechargeLeftTime = int(SecondsSince(item.rvDoubleRechargeTime)) + item.pauseCDTime;
  }
}

}  // namespace larkmoor
