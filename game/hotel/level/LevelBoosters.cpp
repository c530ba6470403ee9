#include "game/hotel/level/LevelBoosters.h"

#include "game/config/ItemTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/LevelEvents.h"
#include "game/core/events/WalletEvents.h"
#include "game/hotel/actors/Receptionist.h"
#include "game/hotel/actors/Waiter.h"
#include "game/hotel/facilities/HotelBaseComponent.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/GameBIManager.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor {
namespace {

using BiEventBellcrest::LevelInfo;
using enum eBoosterType;

constexpr float MusicSeconds = 5;

constexpr struct {
  eBoosterType kind;
  int item;
  bool LevelInfo::*reported;
} EndlessOnes[] = {
    {InfinityFlyShoes, LevelBoosters::FlyShoes, &LevelInfo::BoostFlyingShoesBuff},
    {InfinitySandglass, LevelBoosters::Sandglass, &LevelInfo::BoostSandGlassBuff},
    {InfinityDoublecoins, LevelBoosters::DoubleCoins, &LevelInfo::BoostDoubleCoinBuff},
};

constexpr struct {
  eBoosterType kind;
  uint32_t LevelInfo::*reported;
  Event<int, int> event;
} Uses[] = {
    {MoveSpeedAddition, &LevelInfo::BoostFlyingShoes, Events::UseBoost},
    {WorkTimeAddition, &LevelInfo::BoostSandglass, Events::UseBoost},
    {CoinAddition, &LevelInfo::BoostDoubleCoin, Events::UseBoost},
    {ResetPatient, &LevelInfo::BoostMusic, Events::UseGameBoost},
    {FinishNow, &LevelInfo::BoostMagicWand, Events::UseGameBoost},
};

}  // namespace

void LevelBoosters::Begin(const std::vector<int>& chosen) {
  EventDispatcher::Instance().AddEventListener(Events::CHANGE_ITEM_USE, this, &LevelBoosters::OnItemUse);
  HotelItemModel& items = HotelItemModel::Instance();
  // One that the player doesn't have does nothing, and stops nothing.
  for (int itemId : chosen) (void)items.CostItem(itemId, 1, BiEventBellcrest::ItemChangeReason::PlayLevel);
  for (const auto& endless : EndlessOnes) {
    if (items.GetInfinityBoosterTime(endless.kind) <= 0) continue;
    Give(endless.item);
    GameBIManager::Instance().LevelInfo.*endless.reported = true;
  }
}

void LevelBoosters::OnItemUse(int itemId) {
  Give(itemId);
  for (const auto& use : Uses) {
    if (use.kind != HotelItemModel::Instance().GetItemTypeById(itemId)) continue;
    ++(GameBIManager::Instance().LevelInfo.*use.reported);
    EventDispatcher::DispatchEvent(use.event, itemId, 1);
  }
}

void LevelBoosters::Give(int itemId) {
  const HotelItemConfig* item = HotelItemModel::Instance().GetItemConfigByID(itemId);
  if (!item) return;
  HotelMapBaseController& scene = *level_.SceneCtr;
  switch (HotelItemModel::Type2Booster(item->Type)) {
    case MoveSpeedAddition:
      level_.ExtraMoveSpeed = item->EffectRatio;
      return SpeedUpStaff();
    case WorkTimeAddition:
      level_.ExtraWorkTime = item->EffectRatio;
      for (const auto& facility : scene.HotelComponents) facility->ChangeWorkTimer(true);
      return;
    case CoinAddition:
      level_.ExtraMoney = item->EffectRatio;
      return;
    case ResetPatient:
      scene.ResetPatienceAndSmile();
      EffectManager::Instance().PlayEffect("vfx_patience", scene.MapUILayer, MusicSeconds);
      return AudioManager::Instance().PlaySound("sfx_ui_boosts_candy");
    case FinishNow:
      scene.FinishALL();
      return AudioManager::Instance().PlaySound("sfx_ui_boosts_bloom");
    default:
      return;
  }
}

// Both go as fast as the waiter.
void LevelBoosters::SpeedUpStaff() {
  const ClientMgr& hotel = ClientMgr::Instance();
  for (const Ref<Employee>& staff : {Ref<Employee>(hotel.Waiter), Ref<Employee>(hotel.Receptionist)}) {
    staff->SetAndUseSpeed(SpeedType::NormalSpeed, level_.ExtraMoveSpeed * hotel.Waiter->InitialSpeed);
    staff->ShowEffect(EffectType::Accelerate);
    staff->IsUseSpeedBooster = true;
    if (!staff->IsMoveing()) staff->ChangeAnimation("idle");
  }
}

}  // namespace larkmoor
