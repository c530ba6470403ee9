#pragma once
#include <string>
#include <vector>

#include "engine/render/Sprite.h"
#include "game/config/ItemData.h"
#include "game/core/Manager.h"
#include "game/sdk/analytics/ItemChangeReason.h"
#include "game/wallet/BalanceAnswer.h"

namespace larkmoor {

// Every balance by its id, and whole prices:
//
//   if (!UserData::Instance().CosumeRes(ItemData::ParseList(row.Price), ItemChangeReason::RoomBuyFurniture)) ...
//
// What the item table knows is the very balance that HotelItemModel has; any other id is simply counted.
class UserData : public Manager<UserData> {
 public:
  enum class ResourceSubType { Small, Big, FlyImage };

  static int LocalId(int id);  // for ResourceId::Coin the coin of the world where the player is; any other stays

  int GetRes(int id) const;
  void SetRes(int id, int count);

  // An amount of 0 is free. What a list names several times is needed as often.
  bool CanAfford(int id, int count) const;
  bool CanAfford(const ItemData& cost) const { return CanAfford(cost.id, cost.count); }
  bool CanAfford(const std::vector<ItemData>& costs) const;

  // Without anything to be seen: rewards go by Rewards::Give.
  BalanceAnswer AddRes(int id, int count, const ItemChangeReasonArgs& reason, Announce announce = Announce::Now);

  [[nodiscard]] BalanceAnswer CosumeRes(int id, int count, const ItemChangeReasonArgs& reason,
                                        Announce announce = Announce::Now);
  // A price is paid whole or not at all; one that is free counts as paid.
  [[nodiscard]] BalanceAnswer CosumeRes(const ItemData& cost, const ItemChangeReasonArgs& reason);
  [[nodiscard]] BalanceAnswer CosumeRes(const std::vector<ItemData>& costs, const ItemChangeReasonArgs& reason);

  static SpritePtr GetResourceIcon(int id, ResourceSubType size = ResourceSubType::Big);  // none without a row
  static std::string ParseRewardNumText(int id, int count);  // "5"; "2h" or "90m" for seconds of endless energy
  static std::string GetResourceName(int id);
  static std::string GetResourceDesc(int id);
  static std::string IconInText(int id);  // markup for a label; coins are those of the present world
};

}  // namespace larkmoor
