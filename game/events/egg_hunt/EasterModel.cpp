#include "game/events/egg_hunt/EasterModel.h"

#include <algorithm>

#include "game/ads/AdLogicManager.h"
#include "game/events/board/EventBoard.h"
#include "game/events/egg_hunt/EasterTaskManager.h"
#include "game/events/egg_hunt/EggHuntTables.h"
#include "game/merge/orders/OrderRules.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageMergeActivities.h"
#include "game/sdk/storage/StorageMergeBoard.h"
#include "game/sdk/storage/StorageRewardSendCenter.h"
#include "game/showroom/ExhibitionModel.h"
#include "game/wallet/WalletHooks.h"

namespace larkmoor {
namespace {

const MergeEasterConfigManager& Tables() { return MergeEasterConfigManager::Instance(); }
auto& Runs() { return HotelSave().hotelActivityData->activityEaster; }

class EggBoard final : public EventBoard {
 public:
  EggBoard()
      : EventBoard({.width = 10,
                    .height = 6,
                    .made = RefreshItemSource::painted,
                    .looks = {"egg_hunt/garden", "egg_hunt/tile_light", "egg_hunt/tile_dark"}}) {}

  StorageMergeBoard& Enter() override {
    EasterTaskManager::Instance().Init();
    return EventBoard::Enter();
  }
  std::string_view Controls() const override { return "EventApeilEaster2022/BoardControls"; }
  std::string_view ChartOf(int itemId) const override {
    const bool painted = std::ranges::any_of(Tables().MergeItemList, [itemId](const MergeEaster::MergeItem& egg) {
      return std::ranges::any_of(egg.Output, [=](int output) { return OrderRules::IsSameLine(output, itemId); });
    });
    return painted ? "EventApeilEaster2022/EasterInformationTips" : "";
  }
  eAdReward SpeedUpVideo() const override { return eAdReward::E_EasterSpeedUpProduct; }

 private:
  Activity::CurrentRun& Event() const override { return EasterModel::Instance(); }
  std::vector<BoardGrid> FirstCells() const override {
    return {Tables().BoardGridList.begin(), Tables().BoardGridList.end()};
  }
  std::vector<Making> MakingsOf(int itemId) const override {
    std::vector<Making> makings;
    for (const auto* row : Tables().MergeItemList.FindAll(&MergeEaster::MergeItem::Id, itemId)) {
      if (!row->Output.empty())
        makings.push_back({PairItemCounts(row->Require_item, row->Require_amount), row->Output.back()});
    }
    return makings;
  }
};

EggBoard board;
REGISTER(BoardKindEntry, BoardType::easter, &board);

}  // namespace

REGISTER(LiveEvent, EasterModel::Type, LiveEvent::Of<EasterModel>);
REGISTER(ItemKind, eBoosterType::EasterEgg, [](const HotelItemConfig&, int count, const ItemChangeReasonArgs&) {
  if (!EasterModel::Instance().IsActivityOpened()) return false;
  EasterModel::Instance().AddEasterEgg(count);
  return true;
});

void EasterModel::InitFromServerData(const ResActivity& record) {
  CurrentRun::InitFromServerData(record);
  if (HasRun()) {  // what was saved for a dear piece is still the player's
    int saved = 0;
    for (auto [key, hunt] : Runs()) saved += std::exchange(hunt.easterEeg, 0);
    AddEasterEgg(saved);  // not before: the first look at a new run lets go of old ones
  }
  MergeEasterConfigManager::Instance().InitConfig(record.Config);
  board.LeaveOld();
  EasterTaskManager::Instance().OweBoxes();
}

void EasterModel::Dispose() {
  board.Leave();
  CurrentRun::Dispose();
}

bool EasterModel::IsActivityOpened() const { return CurrentRun::IsActivityOpened() && !Tables().MergeItemList.empty(); }

StorageActivityEaster& EasterModel::Run() const { return RecordIn(Runs()); }

int EasterModel::GetEasterEggCount() const { return HasRun() ? *Run().easterEeg : 0; }
void EasterModel::AddEasterEgg(int count) { Run().easterEeg = std::max(Run().easterEeg + count, 0); }

// Of earlier runs, too.
bool EasterModel::IsBuyEasterCollection(int item) const { return Exhibition::Model::IsExhibitionItemGet(item); }

bool EasterModel::BuyEasterCollection(int item) {
  const auto* piece = Tables().CollectionList.Find(&MergeEaster::Collection::Item, item);
  if (!piece || !IsActivityOpened() || IsBuyEasterCollection(item) || GetEasterEggCount() < piece->Price) return false;
  if (Rewards::Grant({{item, 1}}, {BiEventLarkmoor::ItemChangeReason::MergeEaster}).empty()) return false;
  AddEasterEgg(-piece->Price);
  Run().boughtCollections.Add(item);
  LarkmoorBiManager::SendGameEvent(GameEventBuyShowRoomNode, {{"nodeId", item}});
  return true;
}

int EasterModel::GetFinishEasterTaskCount() const { return HasRun() ? *Run().finishTaskCount : 0; }

bool EasterModel::IsHaveAvailabeTaskProgressAwards() const {
  return std::ranges::any_of(Tables().TaskAwardsList, [](const MergeEaster::TaskAwards& box) {
    return EasterTaskManager::Instance().IsCanGetTaskProgressAwards(box.Id);
  });
}

int EasterModel::BubbleLiveTime() const { return Tables().RVList.empty() ? 0 : Tables().RVList[0].Live_time; }
Moment EasterModel::GetShowEasterBubbleTime() const { return HasRun() ? Run().showRvTime.When() : Moment(); }
void EasterModel::SetShowEasterBubbleTime(Moment moment) { Run().showRvTime = moment; }

int EasterModel::GetShowEasterGuideCount() const { return HasRun() ? *Run().showGuideCount : 0; }
void EasterModel::AddShowEasterGuideCount() { ++Run().showGuideCount; }

void EasterModel::DebugClear() {
  board.Remove();
  Runs().Remove(StorageKey());
  HotelSave().rewardSendCenter.Remove(ActivityId());
}

}  // namespace larkmoor
