#include "game/hotel/actors/WorkContainer.h"

#include <algorithm>

#include "game/hotel/actors/Waiter.h"
#include "game/hotel/facilities/HotelBaseComponent.h"
#include "game/sdk/core/HapticsManager.h"

namespace larkmoor {
namespace {

// "1+3+4": where in the list a facility stands.
std::string StepText(const std::vector<Ref<HotelBaseComponent>>& list, const Ref<HotelBaseComponent>& facility) {
  constexpr int MostNumbers = 4;
  std::string text;
  int numbers = 0;
  for (size_t i = 0; i < list.size(); ++i) {
    if (list[i] != facility) continue;
    if (++numbers > MostNumbers) return text + "...";
    text += (text.empty() ? "" : "+") + std::to_string(i + 1);
  }
  return text;
}

Waiter* FetcherAt(const HotelBaseComponent& facility, Employee& employee) {
  return facility.HandsOut() ? dynamic_cast<Waiter*>(&employee) : nullptr;
}

}  // namespace

bool WorkContainer::EnqueueCheck(HotelBaseComponent& facility) const {
  return facility.WorkerType() == employee_.EType && facility.TakesTap(employee_);
}

bool WorkContainer::WorkEnqueue(HotelBaseComponent& facility) {
  if (list_.size() >= MAX_WORK_COUNT || !EnqueueCheck(facility)) return false;
  list_.push_back(&facility);
  ReSetWorkStep(&facility);
  const bool inVain =
      employee_.CurrentPoint == facility.PointNodeID() && facility.CanWork(&employee_) == eCanWorkReason::NoGuest;
  if (!inVain) HapticsManager::Haptics(HapticTypes::Light);
  return true;
}

void WorkContainer::CleanWork() {
  list_.resize(current_ && stage_ == Stage::OnTheWay ? 1 : 0);
  ReSetWorkStep();
}

void WorkContainer::Reset() {
  if (current_ && stage_ == Stage::Working) current_->StopWork();
  Release();
  CleanWork();
}

void WorkContainer::ReSetWorkStep(const HotelBaseComponent* added) {
  for (const auto& facility : std::exchange(numbered_, list_)) {
    if (facility && std::find(list_.begin(), list_.end(), facility) == list_.end()) facility->Markers.HideStep();
  }
  for (const auto& facility : list_) facility->Markers.ShowStep(StepText(list_, facility), facility == added);
}

void WorkContainer::Execution() {
  if (employee_.IsInService) return;
  if (current_ && stage_ == Stage::OnTheWay && !employee_.IsMoveing()) Release();  // was called away: sets out again
  if (current_ || list_.empty()) return;
  current_ = list_.front();
  stage_ = Stage::OnTheWay;
  if (employee_.MoveTo(*current_, [this] { WhenOnWorkPoint(); })) return;
  list_.erase(list_.begin());
  ReSetWorkStep();
  Release();
}

void WorkContainer::WhenOnWorkPoint() {
  list_.erase(list_.begin());
  ReSetWorkStep();
  if (Waiter* waiter = FetcherAt(*current_, employee_)) return Fetch(*waiter);
  Work(current_->CanWork(&employee_));
}

void WorkContainer::Fetch(Waiter& waiter) {
  HotelBaseComponent& facility = *current_;
  if (facility.Count() > 0) {
    if (waiter.IsFullGoods()) return GiveUp(ThinkType::Busy);
    waiter.TakeItem(facility.Pick());
    return Release();
  }
  if (facility.IsAutoWork()) return GiveUp(ThinkType::InAutoProduction);

  const eCanWorkReason reason = facility.CanWork(&waiter);
  const bool freesAHand =
      !facility.ItemNeed().empty() && !facility.MaterialSource() && reason != eCanWorkReason::NotEnoughMaterial;
  if (waiter.IsFullGoods() && !freesAHand) return GiveUp(ThinkType::Busy);
  if (reason == eCanWorkReason::IsWorking) {
    stage_ = Stage::Working;  // he waits for what is being made
    return;
  }
  Work(reason);
}

void WorkContainer::Work(eCanWorkReason reason) {
  if (reason == eCanWorkReason::NotEnoughMaterial) return GiveUp(ThinkType::NeedGoods);
  if (reason == eCanWorkReason::InviteMusician) return GiveUp(ThinkType::NeedService);
  stage_ = Stage::Working;
  if (!current_->DoWork(&employee_)) Release();
}

// Taps on the same facility that come right behind would end the same way.
void WorkContainer::GiveUp(ThinkType why) {
  list_.erase(list_.begin(), std::find_if(list_.begin(), list_.end(), [&](auto& next) { return next != current_; }));
  ReSetWorkStep();
  SpritePtr wanted;
  if (why == ThinkType::NeedGoods || why == ThinkType::NeedService) {
    wanted = why == ThinkType::NeedGoods ? current_->CurNeedItem.GetSprite(false) : current_->CurNeedTool.GetSprite();
    current_->HintRemedy();
  }
  stage_ = Stage::Thinking;
  employee_.ShowThink(why, std::move(wanted), [this] { Release(); });
}

void WorkContainer::OnWorkDone(HotelBaseComponent& facility) {
  if (current_ != &facility || stage_ != Stage::Working) return;
  Release();
  if (!employee_.IsMoveing() && employee_.CAnimationName != "talk") employee_.ChangeAnimation("idle");
  if (Waiter* waiter = FetcherAt(facility, employee_); waiter && !waiter->IsFullGoods())
    waiter->TakeItem(facility.Pick());
  if (!EnqueueCheck(facility) && std::erase(list_, &facility)) ReSetWorkStep();
}

}  // namespace larkmoor
