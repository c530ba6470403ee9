/*
 * Ties a badge to one key of RedPointCenter: SetData checks and keeps the key and starts listening
 * once, and Update reads the count anew, then and at each REDPOINT for that key.
 */
#include "game/ui/RedPointController.h"

#include <algorithm>

#include "engine/types/Type.h"
#include "engine/ui/Text.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/UIEvents.h"
#include "game/ui/RedPointCenter.h"

namespace larkmoor {

constexpr int HighestCount = 99;

REGISTER_COMPONENT(RedPointController);

void ShowCount(SceneObject& badge, int count) {
  badge.SetActive(count > 0);
  const auto number = badge.Get<Text>();
  // 1 gives "!", 7 gives "7" and 250 gives "99".
  if (count > 0 && number) number->SetText(count == 1 ? "!" : std::to_string(std::min(count, HighestCount)));
}

// A key from the template starts the listening here, unless SetData did so before the object woke.
void RedPointController::OnWake() {
  if (!key_.empty() && !listening_) SetData(key_);
}

void RedPointController::SetData(std::string key) {
  if (!RedPointCenter::Instance().Has(key)) return Log::Warning("there is no red point '" + key + "'");
  key_ = std::move(key);
  // Hidden ones must hear it, too.
  if (!std::exchange(listening_, true)) {
    EventDispatcher::Instance().AddEventListener(Events::REDPOINT, this, &RedPointController::OnRedPoint);
  }
  Update();
}

void RedPointController::OnRedPoint(const std::string& key) {
  if (key == key_) Update();
}

void RedPointController::Update() { ShowCount(Object(), RedPointCenter::Instance().Get(key_)); }

}  // namespace larkmoor
