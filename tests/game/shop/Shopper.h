#pragma once
#include "game/config/ResourceId.h"
#include "game/merge/board/MergeManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/shop/store/LocalPurchaseService.h"
#include "game/shop/store/StoreModel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"
#include "game/wallet/UserData.h"
#include "tests/game/Program.h"

namespace larkmoor::shopping {

constexpr int64_t Hour = 3'600'000, Day = 24 * Hour;
constexpr int64_t Sunday = 1'801'396'800'000;  // 2027-01-31, noon

// A player with an open shop and empty pockets.
struct Shopper : Program {
  StoreModel& store = StoreModel::Instance();
  LocalPurchaseService& till = LocalPurchaseService::Instance();
  std::string answers;

  Shopper() : Program({.headless = true, .now = Sunday}) {
    GameClock().SetDeviceOffset(0);
    StorageManager::Instance().Init();
    StorageManager::Instance().Clear();
    HomeSave().unlockNodeCount = 40;
    MergeManager::Instance().Refresh();
    for (const int id : {ResourceId::Diamond, ResourceId::Coin}) UserData::Instance().SetRes(id, 0);
    for (const Receipt& receipt : till.Unfinished()) till.Finish(receipt.transactionId);
    store.InitIAP();
  }

  void Ask(int shopId) {
    store.Purchase(shopId, {}, [this](bool granted) { answers += granted ? "y" : "n"; });
    Run(0.4f);
  }
  void Answer(const char* button) {
    Tap(UIManager::Instance().GetOpenedWindowByPath(LocalPurchaseService::Dialog)->Find(button));
    Run(0.4f);
  }
  void Buy(int shopId) { Ask(shopId), Answer("Root/BuyButton"); }
  void Pass(int64_t milliseconds) { GameClock().SetDeviceTime(GameClock().DeviceTime() + milliseconds); }

  static int Diamonds() { return UserData::Instance().GetRes(ResourceId::Diamond); }
  static int Money() { return UserData::Instance().GetRes(ResourceId::Coin); }
  static int Waiting() { return MergeManager::Instance().rewards.GetRewardCount(); }
};

}  // namespace larkmoor::shopping
