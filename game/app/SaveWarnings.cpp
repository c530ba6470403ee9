#include "game/app/SaveWarnings.h"

#include <ctime>

#include "game/core/LocalizationManager.h"
#include "game/flow/SceneFsm.h"
#include "game/sdk/storage/Calendar.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/ui/Dialogs.h"

namespace larkmoor {
namespace {

void Warn(const std::string& text) {
  CommonUtils::OpenCommonConfirmWindow({.DescString = text, .IsHighSortingOrder = true});
}

const char* TextOf(SaveDamage damage) {
  return damage == SaveDamage::Mended   ? "UI_save_mended"
         : damage == SaveDamage::Partly ? "UI_save_partly_read"
                                        : "UI_save_lost";
}

std::string DateShown() {
  const int64_t now = GameClock().DeviceShows();
  const std::time_t local = now / 1000 + GameClock().DeviceOffset(now);
  char text[32];
  return {text, std::strftime(text, sizeof text, "%Y/%m/%d", std::gmtime(&local))};
}

// On the way in, windows come and go by themselves; in a level there is no time to read.
bool PlayerCanRead() {
  const SceneType scene = SceneFsm::Instance().GetCurrSceneType();
  return (scene == SceneType::Home || scene == SceneType::Merge || scene == SceneType::Chapter) &&
         !SceneFsm::Instance().IsChanging();
}

}  // namespace

void SaveWarnings::Update(float) {
  if (!PlayerCanRead()) return;
  const StorageManager& storage = StorageManager::Instance();
  if (storage.DamageFound() != SaveDamage::None && !std::exchange(toldOfDamage_, true))
    Warn(TextOf(storage.DamageFound()));
  if (Calendar& calendar = Calendar::Instance(); calendar.HasNews()) {
    Warn(Localized(calendar.DateMayBeRight() ? "UI_date_may_be_right" : "UI_date_before_last_play", DateShown()));
    calendar.Told();
  }
  if (storage.DiskRefuses() && !std::exchange(toldOfDisk_, true)) Warn("UI_save_refused");
}

}  // namespace larkmoor
