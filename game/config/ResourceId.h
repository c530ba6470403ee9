#pragma once

namespace larkmoor {

// Below this id lie the things of the item table, which the wallet holds; from it on those of the merge board.
inline constexpr int FirstMergeItemId = 10000;
constexpr bool IsMergeItem(int id) { return id >= FirstMergeItemId; }

// The things of the item table that the code knows by name.
namespace ResourceId {

inline constexpr int Diamond = 101;
inline constexpr int Coin = 102;        // of the world where the player is
inline constexpr int Experience = 103;  // of the merge board; not stars, though the table gives both one kind
inline constexpr int EnergyItem = 110;  // the same energy as the next, as shops and rewards name it
inline constexpr int Energy = 111;
inline constexpr int EndlessEnergyItem = 117;  // each lasts as long as its row says
inline constexpr int ExhibitionCoin = 120;
inline constexpr int Star = 150;
inline constexpr int MagicWand = 151;
inline constexpr int EasterEgg = 152;
inline constexpr int EasterPassCoin = 154;
inline constexpr int BlossomPassCoin = 155;
inline constexpr int infinity_energy = 302;  // as a balance: the seconds of endless energy that are left
inline constexpr int fsinfinity_energy = 304;
inline constexpr int MergeDouble = 402;
inline constexpr int RemoveAd = 504;

}  // namespace ResourceId
}  // namespace larkmoor
