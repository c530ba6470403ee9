#pragma once
#include <string>
#include <vector>

#include "engine/types/Record.h"

namespace larkmoor {

struct TableRoom;

// A world has its own coins and a page on the world map. Images name sprites.
struct HotelWorldConfig {
  RECORD(HotelWorldConfig)
  FIELD(WorldId, int) = 0;
  FIELD(IsActivityWorld, bool) = false;  // has no coins of its own
  FIELD(CoinId, int) = 0;
  FIELD(CurrencyRatio, int) = 0;  // coins for a diamond
  FIELD(LockTip, std::string);
  FIELD(worldBGM, std::string);
  FIELD(checkoutCoin, std::string);
  FIELD(gameCoin, std::string);
  FIELD(gameCoinDouble, std::string);
  FIELD(levelVectoryCoin, std::string);
  FIELD(levelVectoryCoinDouble, std::string);
  FIELD(dailyBonusCoin, std::string);

  // Icons of the upgrade window
  FIELD(UpgradeCoinIconImage, std::string);
  FIELD(upgradeCoinIconImage1, std::string);
  FIELD(upgradeCoinIconImage2, std::string);
  FIELD(upgradePatienceImage, std::string);
  FIELD(upgradeTimeCostImage, std::string);
  FIELD(upgradeTimeCleanImage, std::string);
  FIELD(upgradeSlotImage, std::string);
  FIELD(upgradeCountImage, std::string);
  FIELD(upgradeLoveImage, std::string);

  // Its neighbours and the places on its page
  FIELD(Pre_Id, int) = -1;
  FIELD(PrePagePos, float) = 0;
  FIELD(Post_Id, int) = -1;
  FIELD(PostPagePos, float) = 0;
  FIELD(ScrollPagePos, std::vector<float>);  // of each map
};

struct HotelWorldMapConfig {
  RECORD(HotelWorldMapConfig)
  FIELD(MapId, int) = 0;
  FIELD(WorldId, int) = 0;
  FIELD(IsInGame, bool) = false;  // else it is still to come
  FIELD(IsActivityMap, bool) = false;
  FIELD(ActivityMapType, int) = 0;
  FIELD(MapName, std::string);
  FIELD(MapMusic, std::string);
  FIELD(MapFilePath, std::string);  // the window with its scene
  FIELD(UnlockMapDesc, std::string);

  // After LevelCount levels the last LoopLevelCount of them come round again, up to LevelLimit, which can be
  // played for ever.
  FIELD(LevelCount, int) = 0;
  FIELD(LoopLevelCount, int) = 0;
  FIELD(LevelLimit, int) = 0;
  FIELD(StarLevel, int) = 0;  // levels up to here give a star

  // Coins at the end of a level, for each or for none missed
  FIELD(LikeMultiplier, int) = 0;
  FIELD(SmileMultiplier, int) = 0;
  FIELD(RoomMultiplier, int) = 0;
  FIELD(VIPMultiplier, int) = 0;
  FIELD(OrderMultiplier, int) = 0;
  FIELD(GuestMultiplier, int) = 0;
  FIELD(ItemMultiplier, int) = 0;
  FIELD(VIPCheckbouns, int) = 0;
  FIELD(RoomTypePlus, int) = 0;

  // A gift that is ready after a while
  FIELD(idleUnlockLevel, int) = 0;
  FIELD(idleItem, int) = 0;
  FIELD(idleItemNum, int) = 0;
  FIELD(idleDuration, int) = 0;

  // When all is done
  FIELD(OpenMap, int) = 0;
  FIELD(FinishDesc, std::string);
  FIELD(NextDestination, std::string);
  FIELD(NextSeat, std::string);
  FIELD(MapReward, int) = 0;
  FIELD(MapRewardNum, int) = 0;

  // The scene
  FIELD(RoleScale, float) = 1;
  FIELD(InViewScale, float) = 1;   // close by, while playing
  FIELD(OutViewScale, float) = 1;  // and from afar
  FIELD(InViewOffset, std::vector<float>);
  FIELD(OutViewOffset, std::vector<float>);
  FIELD(UnlockBgNode, int64_t) = 0;  // the decorated place that gives it a new background
  FIELD(ChangeBgPath, std::string);  // and the object with the old one

  FIELD(CommentIdList, std::vector<int>);

  const std::vector<TableRoom>& HomeRoomList() const;  // without those of events; needs game/config/RoomTables.h
};

}  // namespace larkmoor
