#include "game/events/cooking/MarchCooking2022Model.h"

#include <algorithm>

#include "engine/assets/Asset.h"
#include "game/core/Format.h"
#include "game/core/WeightedSelection.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/merge/board/MergeEvent.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageMarchCooking2022.h"

namespace larkmoor::MarchCooking2022 {
namespace {

using BiEventLarkmoor::ItemChangeReason;

constexpr int64_t Hour = 3600 * Activity::Second;
constexpr int FirstRecipe = 1;

const auto& Tables() { return MarchCooking2022ConfigManager::Instance(); }
auto& Runs() { return HotelSave().hotelActivityData->activityMarchCooking2022; }
auto& Results() { return HotelSave().hotelActivityData->activityCookingRankData; }

int64_t EndOf(const StorageMarchCooking2022& run) { return run.activityStartTime + Rules().AliveTime * Hour; }

// A win that follows another counts for good.
Leaderboard::Past PastResults() {
  const int last = int(Results().Count());
  const auto place = [](int number) { return int(Results().Find(number)->rank); };
  Leaderboard::Past past{.first = last == 0, .lastPlace = last > 0 ? place(last) : 0};
  for (int number = 2; number <= last; ++number) past.winsInARow += place(number - 1) == 1 && place(number) == 1;
  return past;
}

// What the recipes of a group need, each once.
std::vector<const FoodMaterial*> IngredientsOf(int group) {
  std::vector<const FoodMaterial*> all;
  for (const CookBook* dish : Tables().CookBookList.FindAll(&CookBook::Group, group)) {
    for (const int id : dish->FoodMaterialIds) {
      const FoodMaterial* food = Tables().FoodMaterialList.Find(id);
      if (!std::ranges::count(all, food)) all.push_back(food);
    }
  }
  return all;
}

std::vector<ItemData> DrawBag(int group) {
  std::vector<ItemData> drawn;
  auto left = IngredientsOf(group);
  for (int i = 0; i < Rules().FoodOutPut; ++i) {
    const int index = WeightedSelectionIndex(left, [](const FoodMaterial* food) { return food->Rate; });
    if (index < 0) break;
    drawn.push_back({left[size_t(index)]->Id, 1});
    left.erase(left.begin() + index);
  }
  return drawn;
}

void Add(std::vector<ItemData>& all, const ItemData& more) {
  const auto known = std::ranges::find(all, more.id, &ItemData::id);
  known == all.end() ? all.push_back(more) : void(known->count += more.count);
}

}  // namespace

REGISTER(LiveEvent, "OPS_EVENT_TYPE_MARCHCOOKING2022", LiveEvent::Of<Model>);

const Base& Rules() {
  static const Base none;
  return Tables().BaseList.empty() ? none : Tables().BaseList[0];
}

engine::SpritePtr Picture(const std::string& icon) {
  return engine::Assets::Get<engine::Sprite>(Rules().Picture(icon));
}

std::vector<ItemData> ContentsOf(const Rivals::RankReward& chest) {
  return Rewards::WithShowroomPrize(ItemData::Zip(chest.RewardIds, chest.RewardCounts),
                                    ItemData::Zip(chest.ExhibitionRewardIds, chest.ExhibitionRewardCounts));
}

void Model::OnWake() {
  GameEventDispatcher::Instance().AddListener(MergeEvent::MERGED, this, [this](int) {
    if (IsActivityOpened()) ++Run()->mergeCount;
  });
}

void Model::InitFromServerData(const ResActivity& record) {
  CurrentRun::InitFromServerData(record);
  MarchCooking2022ConfigManager::Instance().InitConfig(record.Config);
  if (!HasRun() || !Runs().Find(StorageKey())) return;
  OweChests();
  const bool older = bool(OwedPrize{ActivityId(), ActivityType()});  // its prize has no name
  if (older) OwePlace();
}

// None until somebody has looked while the event is open.
StorageMarchCooking2022* Model::Run() const {
  if (!HasRun()) return nullptr;
  if (auto* run = Runs().Find(StorageKey())) return run;
  return CurrentRun::IsActivityOpened() ? &Begin() : nullptr;
}

StorageMarchCooking2022& Model::Begin() const {
  StorageMarchCooking2022& run = RecordIn(Runs());
  run.activityStartTime = Activity::Now();
  Board().Invite(PastResults());
  using enum HotelWorldGuideStepEnum;
  for (const auto lesson :
       {WorldGuide_MarchCooking2022_1, WorldGuide_MarchCooking2022_2, WorldGuide_MarchCooking2022_3})
    HotelWorldGuideManager::Instance().ClearStep(lesson);
  return run;
}

int64_t Model::GetLeftOpenTime() const {
  const auto* run = Run();
  return run ? std::max<int64_t>(EndOf(*run) - Activity::Now(), 0) : 0;
}

bool Model::IsActivityOpened() const {
  return (CurrentRun::IsActivityOpened() || CurrentRun::IsActivityInReward()) && GetLeftOpenTime() > 0;
}

bool Model::IsActivityInReward() const {
  return (CurrentRun::IsActivityOpened() || CurrentRun::IsActivityInReward()) && Run() && GetLeftOpenTime() == 0;
}

int64_t Model::TimeLeft() const { return IsActivityOpened() ? GetLeftOpenTime() : GetActivityRewardLeftTime(); }

int Model::BringMerges() {
  if (!IsActivityOpened()) return 0;
  StorageMarchCooking2022& run = *Run();
  const int merges = run.mergeCount;
  run.mergeCountAfter += merges;
  run.mergeCount = 0;
  return merges;
}

int Model::WaitingBags() const {
  const auto* run = IsActivityOpened() ? Run() : nullptr;
  return run ? run->foodBag + (run->mergeCountAfterUI + run->mergeCountAfter) / Rules().FoodBagOutput : 0;
}

Model::Filling Model::FillBags() {
  auto* run = Run();
  if (!run) return {};
  BringMerges();
  const int size = Rules().FoodBagOutput, merges = run->mergeCountAfterUI + run->mergeCountAfter;
  const Filling filling{run->mergeCountAfterUI, merges % size, merges / size};
  run->mergeCountAfter = 0;
  run->mergeCountAfterUI = filling.after;
  run->foodBag += filling.bags;
  return filling;
}

void Model::GiveFirstBag() {
  if (!IsActivityOpened() || Run()->getFirstFoodBag) return;
  Run()->getFirstFoodBag = true;
  Run()->foodBag += 1;
}

// The first bag of a player without points holds just what the first recipe takes.
std::vector<ItemData> Model::OpenBags() {
  std::vector<ItemData> got;
  if (!IsActivityOpened()) return got;
  StorageMarchCooking2022& run = *Run();
  const CookBook* first = Points() == 0 ? Tables().CookBookList.Find(FirstRecipe) : nullptr;
  for (int bag = 0; bag < run.foodBag; ++bag) {
    for (const ItemData& food : bag == 0 && first ? first->Ingredients() : DrawBag(NewestGroup())) Add(got, food);
  }
  run.foodBag = 0;
  for (const auto& [id, count] : got) {
    run.foodList.Set(id, run.foodList.Get(id) + count);
    LarkmoorBiManager::SendGameEvent(GameEventCookingRaceFood, {{"data1", id}, {"data2", count}});
  }
  return got;
}

int Model::NewestGroup() const {
  const auto* run = Run();
  return std::min(run ? run->currentLevel + 1 : 1, int(Rules().UpgradeGoals.size()));
}

int Model::GetFoodCount(int id) const {
  const auto* run = Run();
  return run ? run->foodList.Get(id) : 0;
}

bool Model::IsUnlockFood(int id) const {
  return std::ranges::any_of(Tables().CookBookList, [&](const CookBook& dish) {
    return dish.Group <= NewestGroup() && std::ranges::count(dish.FoodMaterialIds, id) > 0;
  });
}

bool Model::CanCook(const CookBook& dish) const {
  return IsActivityOpened() && dish.OpensWith() <= NewestGroup() &&
         std::ranges::all_of(dish.Ingredients(),
                             [this](const ItemData& food) { return GetFoodCount(food.id) >= food.count; });
}

bool Model::Cook(const CookBook& dish) {
  if (!CanCook(dish)) return false;
  StorageMarchCooking2022& run = *Run();
  for (const auto& [id, count] : dish.Ingredients()) {
    run.foodList.Set(id, run.foodList.Get(id) - count);
    LarkmoorBiManager::SendGameEvent(GameEventCookingRaceFood, {{"data1", id}, {"data2", -count}, {"data3", dish.Id}});
  }
  AddPoints(dish.Points);
  return true;
}

// The prize waits in the send center from now on, and the result is there for the next run's cooks. Whoever only looks
// into the kitchen is promised nothing.
void Model::AddPoints(int points) {
  const Leaderboard board = Board();
  board.AddScore(points);
  while (GetUpgradeNextLevelGoal() > 0 && Points() >= GetUpgradeNextLevelGoal()) Run()->currentLevel += 1;
  OwePlace();
  OweChests();
  const int last = int(Results().Count());
  const bool known = last > 0 && std::string(Results().Find(last)->activityId) == StorageKey();
  StorageCookingRank& result = Results().GetOrAdd(known ? last : last + 1);
  result.id = known ? last : last + 1;
  result.activityId = StorageKey();
  result.rank = board.FinalPlace();
  result.score = Points();
}

void Model::OwePlace() const { Board().Promise({ActivityId(), ActivityType(), "place"}, "Event_cooking_rewards"); }

int Model::Points() const {
  const auto* run = Run();
  return run ? *run->rankData.playerScore : 0;
}

int Model::TakeSeenPoints() {
  auto* run = Run();
  if (!run) return 0;
  const int seen = run->rankData.playerLastScore;
  run->rankData.playerLastScore = Points();
  return seen;
}

int Model::PointsFor(int group) const {
  const auto& goals = Rules().UpgradeGoals;
  return 0 < group && group <= int(goals.size()) ? goals[size_t(group) - 1] : 0;
}

int Model::GetUpgradeNextLevelGoal() const { return PointsFor(NewestGroup() + 1); }

OwedPrize Model::Chest(const Rivals::RankReward& chest) const {
  return {ActivityId() + "-chests", ActivityType(), Format("chest {0}", chest.Id)};
}

int Model::ChestsOpened() const {
  return int(std::ranges::count_if(Tables().Rank.PrizesForPoints(), [this](const Rivals::RankReward* chest) {
    return Points() >= chest->RewardRange[0] && !Chest(*chest);
  }));
}

const Rivals::RankReward* Model::WaitingChest() const {
  const auto chests = Tables().Rank.PrizesForPoints();
  const auto next = std::ranges::find_if(chests, [this](const auto* chest) { return bool(Chest(*chest)); });
  return IsActivityActive() && next != chests.end() ? *next : nullptr;
}

bool Model::OpenChest(Callback<> then) {
  const Rivals::RankReward* chest = WaitingChest();
  if (!chest) return false;
  Rewards::GiveInChest(Chest(*chest).Take(),
                       {{ItemChangeReason::CookingRace}, MergeEventArgs{.type = MergeItemChangeCookingRace}},
                       ChestType(chest->BoxType), std::move(then));
  return true;
}

// Those that are still closed when the ranking goes follow afterwards. Older versions noted how many had been opened.
void Model::OweChests() const {
  if (Activity::Now() > RewardEndTime()) return;
  int number = 0;
  for (const Rivals::RankReward* chest : Tables().Rank.PrizesForPoints()) {
    if (Points() < chest->RewardRange[0] || ++number <= Run()->rankData.getRewardPoints) continue;
    Chest(*chest).Add(ItemData::Zip(chest->RewardIds, chest->RewardCounts),
                      {RewardEndTime() + Activity::Second, "cooking_chests_left"},
                      ItemData::Zip(chest->ExhibitionRewardIds, chest->ExhibitionRewardCounts));
  }
}

bool Model::TakeEnd() {
  if (!IsActivityInReward() || Run()->rankData.haveReward) return false;
  Run()->rankData.haveReward = true;
  return true;
}

// The ranking may still be open when its run goes. It is empty then.
Leaderboard Model::Board() const {
  static StorageMarchCooking2022 none;
  auto& run = Run() ? *Run() : none;
  return {.tables = Tables().Rank,
          .rivals = run.rankData.runTimeAIList,
          .score = run.rankData.playerScore,
          .ends = EndOf(run),
          .newcomer = Results().Empty() || std::string(Results().Find(1)->activityId) == StorageKey()};
}

}  // namespace larkmoor::MarchCooking2022
