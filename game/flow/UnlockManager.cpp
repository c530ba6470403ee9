#include "game/flow/UnlockManager.h"

#include <algorithm>
#include <variant>

#include "engine/core/Log.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"

namespace larkmoor {
namespace {

using Row = HotelGlobalConfig;
using Type = UnlockManager::MergeUnlockType;

// The first number of a list counts; the others are the feature's own.
constexpr struct {
  Type type;
  std::variant<int Row::*, std::vector<int> Row::*> column;
} Gates[] = {
    {Type::dailyTask, &Row::DailyTaskUnlockLevel},
    {Type::shop, &Row::ShopUnlockLevel},
    {Type::ShopGuideLevel, &Row::ShopGuideLevel},
    {Type::GuideChestOpen, &Row::GuideChestOpen},
    {Type::GuideCdSkip, &Row::GuideCdSkip},
    {Type::GuideGoldenPigCollect, &Row::GuideGoldenPigCollect},
    {Type::GuideLevelRewardCollect, &Row::GuideLevelRewardCollect},
    {Type::GuideBubbleOpen, &Row::GuideBubbleOpen},
    {Type::InventoryUnlockLevel, &Row::InventoryUnlockLevel},
    {Type::PigbankUnloclLevel, &Row::PigbankUnloclLevel},
    {Type::InterADUNlockLevel, &Row::InterADUNlockLevel},
    {Type::RVUnlockLevel, &Row::RVUnlockLevel},
    {Type::GuideTempStorageCollect, &Row::GuideTempStorageCollect},
    {Type::FacebookLoginUnlockLevel, &Row::FacebookLoginUnlockLevel},
    {Type::LikeUsUnlockLevel, &Row::LikeUsUnlockLevel},
    {Type::RateUsUnlockLevel, &Row::RateUsUnlockLevel},
    {Type::DailyBonusUnlockLevel, &Row::DailyBonusUnlockLevel},
    {Type::PushNotifyGuideUnlockNode, &Row::PushNotifyGuideUnlockNode},
    {Type::MergeOutXPLevel, &Row::MergeOutXPLevel},
    {Type::SplitUnlockLevel, &Row::SplitUnlockLevel},
    {Type::StartPackUnlockLevel, &Row::StartPackUnlockLevel},
    {Type::WeeklyCardUnlockLevel, &Row::WeeklyCardUnlockLevel},
    {Type::SpecialPackUnlockLevel, &Row::SpecialPackUnlockLevel},
    {Type::OnlineRewardsUnlockLevel, &Row::OnlineRewardsUnlockLevel},
    {Type::BuildingBundleUnlockLevel, &Row::BuildingBundleUnlockLevel},
    {Type::FlashSaleUnlockLevel, &Row::FlashSaleUnlockLevel},
    {Type::EpicTaskUnlockLevel, &Row::EpicTaskUnlockLevel},
    {Type::GalleryUnlockLevel, &Row::GalleryUnlockLevel},
    {Type::AutoDecorateStopLevel, &Row::AutoDecorateStopLevel},
    {Type::NewEventUnlockLevel, &Row::NewEventUnlockLevel},
    {Type::RvLevelUpUnlockLevel, &Row::RvLevelUpUnlockLevel},
    {Type::AdTask, &Row::AdsTaskUnlockLevel},
    {Type::AdsBubbleUnlockLevel, &Row::AdsBubbleUnlockLevel},
    {Type::AdMysteryUnlockLevel, &Row::AdMysteryUnlockLevel},
};

const Row* RowOfGates() {
  const auto& rows = RavadIvodConfigManager::Instance().GlobalList;
  return rows.empty() ? nullptr : &rows[0];
}

int Progress() { return StorageManager::Instance().GetStorage<StorageHome>().unlockNodeCount; }

bool IsExhibitionOpen(const Row& row) {
  auto& saved = StorageManager::Instance().GetStorage<StorageHotel>().nodeChange.exhibtion;
  if (saved < 1) saved = Progress() >= row.ExhibitionLevel ? row.ExhibitionLevel : row.NewExhibitionLevel;
  return Progress() >= saved;
}

}  // namespace

bool UnlockManager::IsArriveUnlockNode(int nodeCount) { return Progress() >= nodeCount; }

bool UnlockManager::IsOpen(MergeUnlockType type) {
  const Row* row = RowOfGates();
  if (!row) return false;
  if (type == Type::Exhibition) return IsExhibitionOpen(*row);
  const auto gate = std::find_if(std::begin(Gates), std::end(Gates), [&](const auto& g) { return g.type == type; });
  if (gate == std::end(Gates)) return true;
  if (const auto* number = std::get_if<0>(&gate->column)) return IsArriveUnlockNode(row->**number);
  const std::vector<int>& list = row->*std::get<1>(gate->column);
  if (!list.empty()) return IsArriveUnlockNode(list[0]);
  engine::Log::Warning("a gate of the table 'global' has an empty list: " + std::to_string(int(type)));
  return false;
}

bool UnlockManager::IsUnlockSoftGuide() {
  const Row* row = RowOfGates();
  if (!row || row->SoftGuideUnlockLevel.size() < 2) return false;
  return IsArriveUnlockNode(row->SoftGuideUnlockLevel[0]) && Progress() <= row->SoftGuideUnlockLevel[1];
}

}  // namespace larkmoor
