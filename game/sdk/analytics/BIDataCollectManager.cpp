#include "game/sdk/analytics/BIDataCollectManager.h"

#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"

namespace larkmoor {
namespace {

constexpr int StepSeconds = 5;
constexpr uint64_t DaySeconds = 24 * 60 * 60;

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
  const uint64_t now = APIManager::Instance().GetServerTime() / 1000;
  if (Data().isSendFirstLogin / DaySeconds >= now / DaySeconds) return;
  Data().isSendFirstLogin = now;
  LarkmoorBiManager::SendGameEvent(GameEventEnterMainUi);
}

void BIDataCollectManager::OnUpdate() {
  if (GameClock().Time() - countedAt_ < StepSeconds) return;
  countedAt_ = GameClock().Time();
  unsaved_ += StepSeconds;
}

}  // namespace larkmoor
