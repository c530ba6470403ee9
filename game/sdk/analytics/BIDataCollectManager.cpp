#include "game/sdk/analytics/BIDataCollectManager.h"

#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"

namespace larkmoor {
namespace {

constexpr int StepSeconds = 5;

StorageBiData& Data() { return HotelSave().biData; }

}  // namespace

int BIDataCollectManager::GetTotalLife() const { return Data().totalLife + unsaved_; }

void BIDataCollectManager::SaveTotalLife() {
  if (!StorageManager::Instance().Inited()) return;
  Data().totalLife = GetTotalLife();
  unsaved_ = 0;
}

void BIDataCollectManager::EnterDecoLobby() {
  LarkmoorBiManager::SendGameEvent(GameEventFteLobby);
  if (DayOf(Data().isSendFirstLogin.When()) >= DayOf(ServerNow())) return;
  Data().isSendFirstLogin = ServerNow();
  LarkmoorBiManager::SendGameEvent(GameEventEnterMainUi);
}

void BIDataCollectManager::OnUpdate() {
  if (GameClock().Time() - countedAt_ < StepSeconds) return;
  countedAt_ = GameClock().Time();
  unsaved_ += StepSeconds;
}

}  // namespace larkmoor
