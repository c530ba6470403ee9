#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ItemData.h"
#include "game/core/Registry.h"
#include "game/core/TransformBind.h"
#include "game/rewards/Rewards.h"

namespace larkmoor {

struct MergeItem;

// What a card is used for. That settles which of its parts are seen, and what a tap does.
// clang-format off
enum class MergePackageUnitType {
  bag, baglock, bagUnlock, bagMax, info, task, easterTask, product, bigInfo, infoTips,
  taskRewards, taskXpRewards, preTask, dailyTask, store, power_up, warning, splite, vipBagFirstNone, vipBagNone,
  vipBag, buildBundle, notMergeIcon, startPack, specialPack, bigShopItem, increasItem, epicTaskAwards, epicTask, gallery,
  energyPack, cleanItem, plumbingBunddle, plumbingTaskInfo, plumbingAwardsInfo, easterTaskInfo, easterProgressAwards,
  easterPack, levelAwards, dailyItem,
};
// clang-format on

// The small card that shows an item wherever items are listed. A template takes it in any size from about 70 up:
// `Prize = Merge/MergePackageUnit size=96`; lists make theirs:
//
//   MergePackageUnit::Create(row, 96)->SetReward({10103, 2});
//   card->SetItemInfomation(row, -1, MergePackageUnitType::task);
//   card->SetTaskStatus(1, 3);
//
// Each set-up starts afresh. The "i" opens the item's information; for most uses the card's own popup steps aside
// meanwhile, and comes back as it was.
class MergePackageUnit : public Component {
 public:
  RECORD(MergePackageUnit)
  using Type = MergePackageUnitType;

  static Ref<MergePackageUnit> Create(const Ref<SceneObject>& parent, float size = 110);

  // --- Set-ups. The item `parentId` is shown even if the player has never seen it.
  void SetItemInfomation(const MergeItem* row, int choosedIndex, Type type, int parentId = 0);
  void SetItemInfomation(int id, Type type);                            // of the board or of the wallet
  void SetReward(const ItemData& item, Type type = Type::buildBundle);  // the same, with its amount
  void SetNoneStatus();                                                 // an empty slot

  // --- After a set-up
  void SetNameText(std::string text);
  void SetLevelText(std::string text);
  void SetTaskText(std::string text);
  void SetTaskStatus(int curCount, int needCount);
  void SetBagCost(int cost);          // 0: there is nothing more to buy
  void SetState1Status(bool status);  // false while its item has been taken out

  int itemId = 0, index = -1;
  int itemCount = 0;  // how many there are of a demand
  bool IsCanGetGalleryAwards() const;

  Signal<> onClick;  // after whatever the card does by itself
  void OnClickItem();
  void OnClickTips();

  void OnWake() override;

 private:
  void SetUp(int id, const MergeItem* row, Type type, int parentId);
  void ShowGalleryAward();

  TransformBind<Image> ground_{this, "BG"};
  TransformBind<SceneObject> state1_{this, "State1"};
  TransformBind<SceneObject> state2_{this, "State2"};
  TransformBind<Image> icon_{this, "State1/Icon"};
  TransformBind<Text> name_{this, "State1/NameText"};
  TransformBind<Text> level_{this, "State1/LevelText"};
  TransformBind<Text> task_{this, "State1/TaskText"};
  TransformBind<SceneObject> check_{this, "State1/Check"};
  Type type_ = Type::bagUnlock;
};

// What cards need to know of the merge board.
namespace CardHooks {
inline constinit Hook<bool(int id)> IsDiscovered;
inline constinit Hook<bool(int id)> IsDirty;
inline constinit Hook<ItemData(int id)> GalleryAward;             // that waits; its count is 0 if none does
inline constinit Hook<Rewards::Items(int id)> ClaimGalleryAward;  // what was granted
}  // namespace CardHooks

}  // namespace larkmoor
