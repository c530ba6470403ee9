#pragma once
#include <string>
#include <vector>

#include "game/events/battle_pass/BattlePassTables.h"

namespace larkmoor {

// What of the season's pass costs money. The store sells it by the rows that the season's tables name.
namespace BattlePassSales {

inline constexpr char Ticket[] = "BattlePass/BattlePassPurchaseUI", Levels[] = "BattlePass/BattlePassLevelUpBuy";
inline constexpr char GiftBag[] = "BattlePass/BattlePassGiftBagUI";

bool IsTicketOnOffer();
int GetGoldenTickectShopItemId();

// What the ticket brings besides its prizes, while the season lasts.
struct Boost {
  const char* icon;  // a sprite
  std::string text;  // the key of one with both numbers
  int usual = 0, raised = 0;
};
std::vector<Boost> Boosts();  // those that there are

// On offer now, the smallest first. None leads no further than the one before it.
std::vector<const BattlePassBundlesConfig*> LevelBundles();
const BattlePassBundlesConfig* GetGiftBag();           // only in the last days, and only once
int Discount(const BattlePassBundlesConfig& giftBag);  // percents less than the same things one by one

}  // namespace BattlePassSales
}  // namespace larkmoor
