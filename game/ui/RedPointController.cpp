#include "game/ui/RedPointController.h"

#include "engine/types/Type.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/UIEvents.h"
#include "game/ui/RedPointCenter.h"

namespace larkmoor {

REGISTER_COMPONENT(RedPointController);

void RedPointController::OnWake() {
  if (!key_.empty() && !listening_) SetData(key_, Get<Text>());
}

void RedPointController::SetData(std::string key, Ref<Text> number) {
  if (!RedPointCenter::Instance().Has(key)) return Log::Warning("there is no red point '" + key + "'");
  key_ = std::move(key);
  number_ = std::move(number);
  // Hidden ones must hear it, too.
  if (!std::exchange(listening_, true)) {
    EventDispatcher::Instance().AddEventListener(Events::REDPOINT, this, &RedPointController::OnRedPoint);
  }
  Update();
}

void RedPointController::OnRedPoint(const std::string& key) {
  if (key == key_) Update();
}

void RedPointController::Update() {
  const int value = RedPointCenter::Instance().Get(key_);
  if (value > 0 && number_) number_->SetText(std::to_string(value));
  Object().SetActive(value > 0);
}

}  // namespace larkmoor
