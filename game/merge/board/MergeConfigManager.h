#pragma once
#include <string_view>
#include <vector>

#include "engine/render/Sprite.h"
#include "game/config/MergeTables.h"
#include "game/merge/board/MergeTypes.h"

// What the tables say about merge items and their lines. An item without a row is nothing: none, false or 0.
namespace larkmoor::MergeConfigManager {

const MergeItem* GetItemConfig(int id);

// An item, named by its id or by its row.
struct Item {
  Item(int id) : row(GetItemConfig(id)) {}
  Item(const MergeItem* row) : row(row) {}
  const MergeItem* row;
};

const MergeItem* GetLastLevelItemConfig(int id);  // two of which become this one
const MergeItem* GetTopItem(MergeItemType type);  // the end of the first line of that kind
const MergeLine* GetMergeLine(Item item);
const MergeLine* GetMergeLineByLine(int lineId);
const RvBag* GetRvBagConfigByIndex(int number);
int GetMaxRvBagCount();

MergeItemType GetItemType(Item item);
BoardType GetBoard(Item item);  // that it belongs to
int GetItemLevel(Item item);    // -1 without a row
bool IsMaxLevel(Item item);
bool IsCanMergeItem(Item item);  // there is a next level
bool IsOmnipoten(Item item);     // the wildcard
bool IsCanOmnipoten(Item item);  // of a kind that the wildcard can raise
bool IsHaveGalleryAwards(Item item);
ActiveCostType GetActiveCostType(Item item);
int GetActiveCost(Item item);  // diamonds, coins or minutes

// Producers
bool IsCanProductItem(Item item);
bool IsEnergyProductItem(Item item);
bool IsTimeProductItem(Item item);      // gives by itself, every so many seconds
bool IsStoreItem(Item item);            // recharges bit by bit, not only when it is empty
bool IsOneDeathProductItem(Item item);  // never recharges: it is used up
bool IsOpenRvSpeedUp(Item item);
int GetEnergyCost(Item item);    // of one output
int GetSpeedUpPrice(Item item);  // diamonds; 0: not for sale
int GetOneOutput(Item item);     // drawn by weight; NoItem if there is none
// Those that give the first item of this one's line.
std::vector<const MergeItem*> GetProductParent(Item item);

engine::SpritePtr GetSprite(std::string_view name);
engine::SpritePtr GetItemSprite(int id);  // of a merge item, or of something for the wallet

}  // namespace larkmoor::MergeConfigManager
