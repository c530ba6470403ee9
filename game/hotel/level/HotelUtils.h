#pragma once
#include <cstdint>
#include <string>

#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"
#include "game/hotel/level/LevelTypes.h"

namespace larkmoor {
using namespace engine;

enum class ActivityMapType;
struct HotelWorldConfig;

// Small answers that the hotel's screens and models share. What has no row gives none, or an empty text.
namespace HotelUtils {

bool IsArrivedLevel(int gate);                     // the player has decorated that many places
bool IsPassLevel(int levelId);                     // it has been won; 0 and less stand for no level
int GetDiamondByTime(float seconds);               // that buy off so much waiting
std::string GetFormatTimeString(int64_t seconds);  // 01:02:03

// Offers the running level's second chance: for an advert where that may be, else for diamonds.
void OpenLevelChanceUI();
// Shows a window's ground as it is on that kind of map, if it has a "Normal" one and one for an "Activity".
void SetUIBgTheme(const Ref<SceneObject>& group, ActivityMapType kind);

// --- Coins, which look different in each world. "Cur" is where the player is now.
int ConvertWorldId(int worldId);  // the world whose coins are used there
const HotelWorldConfig* GetWorldCfg(int worldId);
SpritePtr GetWorldCoinSprite(int worldId);
SpritePtr GetCurCoinSprite();
SpritePtr GetCurGameCoinSprite();
SpritePtr GetCurGameCoinDoubleSprite();
SpritePtr GetCurLevelVectoryCoin();
SpritePtr GetCurLevelVectoryCoinDouble();
SpritePtr GetCurCheckoutCoin();
SpritePtr GetDailyBonusCoinSpriteByWorldID(int worldId);
SpritePtr GetCurDailyBonusCoinSprite();

SpritePtr GetMainObjectiveSprite(eConditionType goal);

}  // namespace HotelUtils

}  // namespace larkmoor
