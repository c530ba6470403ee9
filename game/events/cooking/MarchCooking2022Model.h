#pragma once
#include <set>

#include "engine/render/Sprite.h"
#include "game/events/cooking/CookingTables.h"
#include "game/events/frame/ModelBase.h"
#include "game/events/rivals/Leaderboard.h"

namespace larkmoor {
struct StorageMarchCooking2022;
}

namespace larkmoor::MarchCooking2022 {

// The cook-off. Merges fill bags with ingredients, of which the player cooks dishes. These bring points, which open
// more recipes and chests, and a place among the cooks.
class Model : public Activity::ModelBase<Model> {
 public:
  void OnWake() override;
  void InitFromServerData(const ResActivity& record) override;

  // A player's time begins at the first look, and may outlast the server's. After it only the ranking is left.
  bool IsActivityOpened() const override;
  bool IsActivityInReward() const override;
  bool IsActivityActive() const { return IsActivityOpened() || IsActivityInReward(); }
  int64_t TimeLeft() const;  // milliseconds: to cook, and then to look at the ranking

  // --- Bags
  int BringMerges();        // those from the board are home now; gives how many
  int WaitingBags() const;  // full ones, also those that still have to be filled with what has been brought
  struct Filling {
    int before, after;  // merges towards the next bag
    int bags;           // that have become full meanwhile
  };
  Filling FillBags();                // with all there are
  void GiveFirstBag();               // once, for the lesson
  std::vector<ItemData> OpenBags();  // what all of them held; it is in the fridge already

  // --- Cooking
  int NewestGroup() const;  // of recipes, from 1
  int GetFoodCount(int id) const;
  bool IsUnlockFood(int id) const;
  bool CanCook(const CookBook& dish) const;
  bool Cook(const CookBook& dish);  // false, and nothing happens, if that can't be
  void AddPoints(int points);       // which may open recipes

  // --- Points
  int Points() const;
  int TakeSeenPoints();                 // those that the ranking showed last; the present ones from now on
  int GetUpgradeNextLevelGoal() const;  // that open the next group; 0 if all are open
  int PointsFor(int group) const;       // that open this one
  int ChestsOpened() const;
  const Rivals::RankReward* WaitingChest() const;  // the next one to be opened
  bool OpenChest(Callback<> then);                 // that one, if there is one
  Leaderboard Board() const;
  bool TakeEnd();  // true once, when the player's time is up

 private:
  int64_t GetLeftOpenTime() const;
  StorageMarchCooking2022* Run() const;
  StorageMarchCooking2022& Begin() const;
  OwedPrize Chest(const Rivals::RankReward& chest) const;
  void OweChests() const;
  void OwePlace() const;
};

const Base& Rules();
engine::SpritePtr Picture(const std::string& icon);  // of a table
std::vector<ItemData> ContentsOf(const Rivals::RankReward& chest);

// The paths of its windows.
inline constexpr char Kitchen[] = "EventMarchCooking2022/UIMain",
                      BagWindow[] = "EventMarchCooking2022/UIClaimFoodMaterial",
                      DishWindow[] = "EventMarchCooking2022/UIClaimFood", Fridge[] = "EventMarchCooking2022/UIFridge",
                      Ranking[] = "EventMarchCooking2022/UIRank", Help[] = "EventMarchCooking2022/UIHelp",
                      Notice[] = "EventMarchCooking2022/UINotice",
                      NameWindow[] = "EventMarchCooking2022/MergeClaimEnterName";

}  // namespace larkmoor::MarchCooking2022
