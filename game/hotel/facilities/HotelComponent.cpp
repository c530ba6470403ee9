/*
 * Adds a bartender and a filling glass to the common work, where the shown drawing has them.
 * OnInitData finds both anew for each drawing, and the work hooks then move them.
 */
#include "game/hotel/facilities/HotelComponent.h"

#include "engine/ui/Image.h"
#include "game/hotel/actors/SkeletonController.h"

namespace larkmoor {

void HotelComponent::FinishNow() {
  // With 4 slots and 1 piece in stock the count becomes 3, and Complete adds the fourth.
  if (Data().toolCfg->ShowOutput) SetCount(std::max(Count(), Slots() - 1));  // the last one comes from the work itself
  HotelBaseComponent::FinishNow();
}

void HotelComponent::OnInitData() {
  bartender_ = SkeletonController::Of(Art().FindObject("bartender"));
  if (bartender_) bartender_->PlayLoop("idle");
  const auto water = Art().FindObject("DrinkMachine/waterFull");
  water_ = water ? water->Get<Image>() : nullptr;
  if (!water_) return;
  water_->fillMethod = FillMethod::Vertical;
  water_->fillOrigin = FillOrigin::Bottom;
  water_->fillAmount = 0;
}

void HotelComponent::ShowWorking(bool working) {
  HotelBaseComponent::ShowWorking(working);
  if (bartender_) bartender_->PlayLoop(working ? "work" : "idle");
  // Empties the glass at the start of work as well as at its end.
  OnWorkProgressChange(0);
}

void HotelComponent::OnWorkProgressChange(float progress) {
  if (water_) water_->fillAmount = progress;
}

}  // namespace larkmoor
