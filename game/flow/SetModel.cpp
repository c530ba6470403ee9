#include "game/flow/SetModel.h"

#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/core/HapticsManager.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"

namespace larkmoor {
namespace {

StorageHotel& Hotel() { return StorageManager::Instance().GetStorage<StorageHotel>(); }

}  // namespace

void SetModel::Init() {
  AudioManager::Instance().SetMusicClose(MusicClose());
  AudioManager::Instance().SetSoundClose(SoundClose());
  HapticsManager::Active = ShakeEnable();
}

bool SetModel::MusicClose() const { return Hotel().musicClose; }
bool SetModel::SoundClose() const { return Hotel().soundEffectClose; }
bool SetModel::ShakeEnable() const { return Hotel().shakeEnable; }

void SetModel::SetMusicClose(bool off) {
  Hotel().musicClose = off;
  AudioManager::Instance().SetMusicClose(off);
}

void SetModel::SetSoundClose(bool off) {
  Hotel().soundEffectClose = off;
  AudioManager::Instance().SetSoundClose(off);
}

void SetModel::SetShakeEnable(bool on) {
  Hotel().shakeEnable = on;
  HapticsManager::Active = on;
}

}  // namespace larkmoor
