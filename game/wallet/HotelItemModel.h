#pragma once
#include <cstdint>
#include <string>

#include "engine/render/Sprite.h"
#include "game/core/Manager.h"
#include "game/sdk/analytics/ItemChangeReason.h"
#include "game/wallet/BalanceAnswer.h"

namespace larkmoor {

struct HotelItemConfig;

// What an item is.
enum class eBoosterType {
  None = 0,
  Diamond = 1,
  Coin = 2,
  Energy = 3,
  EnergyInfinite = 4,
  MoveSpeedAddition = 5,
  WorkTimeAddition = 6,
  CoinAddition = 7,
  ResetPatient = 8,
  FinishNow = 9,
  Exp = 10,  // stars, whatever it is called; only ResourceId::Experience is experience
  AutoConvertCoin = 11,
  Fashion = 12,
  ActivityToken = 13,
  InfinityFlyShoes = 14,  // these three work without end for some time
  InfinitySandglass = 15,
  InfinityDoublecoins = 16,
  BattlePassCoin = 17,
  Furniture = 18,
  DecoEffect = 19,
  ItemFragments = 20,
  Portrait = 21,
  MergeDouble = 22,
  ExhibitionCoin = 23,
  EasterEgg = 24,  // of the egg hunt
  ExhibitionItem = 25,
  PlumbingStar = 26,
};

// Everything in the item table, whatever it is: diamonds, coins, boosters, furniture, portraits. Who gives or takes a
// row's item needs nothing else:
//
//   HotelItemModel::Instance().AddItem(row.RewardId, row.RewardNum, ItemChangeReason::Gallery);
class HotelItemModel : public Manager<HotelItemModel> {
 public:
  int ItemNumber(int id) const;  // of what can be owned only once, such as furniture, 1 or 0
  void SetItemNumber(int id, int count);
  bool HasForGood(int id) const;  // another one would be of no use
  bool AffordItem(int id, int count) const;
  int BalanceIdOf(int id) const;  // one for all ids that mean the same, such as the two of energy: see ResourceId

  // Coins go to the world that they belong to, but are counted and spent where the player is.
  BalanceAnswer AddItem(int id, int count, const ItemChangeReasonArgs& reason, Announce announce = Announce::Now);
  [[nodiscard]] BalanceAnswer CostItem(int id, int count, const ItemChangeReasonArgs& reason,
                                       Announce announce = Announce::Now);

  // Boosters that work without end for some time, in milliseconds of the server's clock.
  int64_t GetInfinityBoosterTime(eBoosterType kind) const;          // that is left
  int64_t AddInfinityBoosterTime(eBoosterType kind, int64_t more);  // returns its new end
  static eBoosterType ConvertNormalToInfinity(eBoosterType kind);   // None if there is none

  const HotelItemConfig* GetItemConfigByID(int id) const;
  eBoosterType GetItemTypeById(int id) const;
  static eBoosterType Type2Booster(int type);  // from the table's column
  bool IsUnlock(int id) const;
  SpritePtr GetItemSprite(int id) const;
  static std::string ParseRewardNumText(const HotelItemConfig* item, int count);  // "x5"; for endless energy its time

  void OnWake() override;

 private:
  void RemoveEndedBoosters();
};

}  // namespace larkmoor
