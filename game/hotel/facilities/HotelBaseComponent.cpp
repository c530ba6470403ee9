/*
 * Carries the common course of work for what can be tapped in a hotel. A tap is offered to the
 * staff; DoWork checks CanWork, fixes the duration and lets the kind use up its material; Tick
 * counts the time and ends in Complete, which adds stock, tells the staff and sets automatic
 * facilities going again. A facility may live on another's stock, so Pick and Complete of one can
 * start work in the other. Init has to come first, because the checks and the stock read the table
 * rows it stores.
 */
#include "game/hotel/facilities/HotelBaseComponent.h"

#include <algorithm>

#include "game/hotel/actors/Guest.h"
#include "game/hotel/actors/Receptionist.h"
#include "game/hotel/actors/Waiter.h"
#include "game/hotel/lessons/HotelGuideGameEvent.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"
#include "game/sdk/audio/AudioManager.h"

namespace larkmoor {
namespace {

template <class Visit>
void ForEachWorker(Visit visit) {
  const ClientMgr& hotel = ClientMgr::Instance();
  if (hotel.Waiter) visit(hotel.Waiter->WorkContainer);
  if (hotel.Receptionist) visit(hotel.Receptionist->WorkContainer);
}

// Whoever works there, and has time, doesn't see what to do.
void Wonder(EmployeeType type) {
  const ClientMgr& hotel = ClientMgr::Instance();
  const auto ask = [](Employee& employee) {
    if (employee.WorkContainer.IsIdle()) employee.ShowThink(ThinkType::InAutoProduction);
  };
  if (type == EmployeeType::WAITER && hotel.Waiter) ask(*hotel.Waiter);
  if (type == EmployeeType::RECEPTIONIST && hotel.Receptionist) ask(*hotel.Receptionist);
}

}  // namespace

HotelMapBaseController& HotelBaseComponent::Scene() { return Character::MapBaseController(); }
HotelLevelCollection& HotelBaseComponent::LevelCollection() { return Character::LevelCollection(); }

void HotelBaseComponent::SetLayers(Ref<SceneObject> back, Ref<SceneObject> ui) {
  UILayer = ui;
  Markers.Bind(ui);
  art_.SetLayers(&Object(), std::move(back), std::move(ui));
}

void HotelBaseComponent::Init(const ResponseAreaConfig& area, const ToolsAreaConfig& tool) {
  // Just the addresses are kept, so both rows must outlive this component.
  data_.areaCfg = &area;
  data_.toolCfg = &tool;
  ReadUpgrades();
  change();
}

void HotelBaseComponent::ReadUpgrades() {
  data_.Upgrade(*ClientMgr::Instance().UpgradeModel);
  // A kind can stay locked through IsIncluded although its upgrade has been delivered.
  data_.isUnlock = data_.isUnlock && IsIncluded();
}

void HotelBaseComponent::Reset() {
  StopWork();
  ReadUpgrades();
  material_ = 0;
  // Drawing the stock reads the output and slots, so the upgrades have to be read before this.
  SetCount(0);
  Markers.Reset();
}

void HotelBaseComponent::Pause() {
  paused_ = true;
  StopSound();
}

void HotelBaseComponent::Resume() {
  paused_ = false;
  StartSound();
}

bool HotelBaseComponent::Makes(int itemId) const {
  return std::any_of(Output().begin(), Output().end(), [&](const HotelItemData& item) { return item.Id() == itemId; });
}

bool HotelBaseComponent::HandsOut() const {
  // Other kinds hand nothing out, even if their row lists an output.
  const bool kindDoes = CType() == eHotelComponentType::Tool || CType() == eHotelComponentType::Reception ||
                        CType() == eHotelComponentType::SupplyMachine;
  return kindDoes && !Output().empty() && (WorkerType() == EmployeeType::WAITER || IsAutoWork());
}

Ref<HotelBaseComponent> HotelBaseComponent::MaterialSource() const {
  return data_.areaCfg->ToolSource ? Scene().GetComponentByAreaID(data_.areaCfg->ToolSource) : nullptr;
}

EmployeeType HotelBaseComponent::WorkerType() const {
  return data_.toolCfg->Worker == int(EmployeeType::WAITER) ? EmployeeType::WAITER : EmployeeType::RECEPTIONIST;
}

// --- Taps

bool HotelBaseComponent::OnBtnClick() {
  if (!IsUnlock()) return false;
  art_.Bounce();
  AudioManager::Instance().PlaySound("sfx_Level_Tap");
  if (!ClientMgr::Instance().IsInTheGame) return true;
  // The staff wonder only if the facility is idle, no guest is selected and neither of them has a
  // use for the tap.
  bool wanted = working_ || Scene().SelectGuest;
  ForEachWorker([&](WorkContainer& works) {
    // This form asks each worker even when an earlier one has already said yes.
    wanted |= works.EnqueueCheck(*this);
    works.WorkEnqueue(*this);
  });
  if (!wanted) Wonder(WorkerType());
  return true;
}

// What is missing now may have been fetched by the time the tap has its turn.
bool HotelBaseComponent::TakesTap(Employee& worker) {
  const eCanWorkReason reason = CanWork(&worker);
  return reason == eCanWorkReason::OK || reason == eCanWorkReason::NotEnoughMaterial ||
         reason == eCanWorkReason::InviteMusician;
}

// --- Whether there is work

eCanWorkReason HotelBaseComponent::CanWork(Employee* worker) {
  if (!IsUnlock()) return eCanWorkReason::Lock;
  // Cleared for each check, so that HintRemedy doesn't point at what an earlier one lacked.
  CurNeedItem = {};
  CurNeedTool = {};
  // The kind's own reason goes before IsWorking, and that before Max. A busy tool without material
  // thus answers NotEnoughMaterial, which TakesTap accepts, where IsWorking would be turned down.
  if (const eCanWorkReason reason = CheckCanWork(worker); reason != eCanWorkReason::OK) return reason;
  if (working_) return eCanWorkReason::IsWorking;
  return KeepsStock() && count_ >= Slots() ? eCanWorkReason::Max : eCanWorkReason::OK;
}

// A source named in the table decides alone: its stock must hold something, whatever the worker
// carries. Otherwise one of the needs is enough, so with needs 3 and 7 a worker who carries 7 will
// do. Without worker and source the material counts as missing.
eCanWorkReason HotelBaseComponent::CheckMaterial(Employee* worker) {
  if (ItemNeed().empty()) return eCanWorkReason::OK;
  CurNeedItem = ItemNeed().front();
  bool there;
  if (data_.areaCfg->ToolSource) {
    const auto source = MaterialSource();
    if (!source) return eCanWorkReason::NotFoundComponent;
    there = source->Count() > 0;
  } else {
    there = worker && std::any_of(ItemNeed().begin(), ItemNeed().end(),
                                  [&](const HotelItemData& item) { return worker->HaveItem(item.Id()); });
  }
  return there ? eCanWorkReason::OK : eCanWorkReason::NotEnoughMaterial;
}

eCanWorkReason HotelBaseComponent::CheckCarries(const Employee* worker, const HotelItemData& item) {
  CurNeedItem = item;
  // An empty item asks for nothing, so it is OK even without a worker.
  return !item || (worker && worker->HaveItem(item.Id())) ? eCanWorkReason::OK : eCanWorkReason::NotEnoughMaterial;
}

void HotelBaseComponent::HintRemedy() {
  const auto missing = HandsOut() ? ItemNeed() : std::vector{CurNeedItem};  // a maker takes any of its needs
  for (const auto& other : Scene().HotelComponents) {
    const bool makes =
        std::any_of(missing.begin(), missing.end(), [&](const HotelItemData& item) { return other->Makes(item.Id()); });
    const bool offers = other->ID() == CurNeedTool.Id() || other->AreaId() == CurNeedTool.RelateAreaId();
    if (other->IsUnlock() && (makes || offers)) other->PlayHint();
  }
}

// --- The work

bool HotelBaseComponent::DoWork(Employee* worker) {
  // Checked anew at each start, so callers may simply try; a refusal changes neither stock nor
  // material.
  if (CanWork(worker) != eCanWorkReason::OK) return false;
  const HotelLevelCollection& level = LevelCollection();
  const float easing = level.DynamicDifficultyConfig ? TimeAdjust(*level.DynamicDifficultyConfig) : 1;
  // A cost of 4 with an adjustment of 0.5 and an ExtraWorkTime of 1 gives 2 seconds.
  duration_ = TimeCost() * easing * level.ExtraWorkTime;
  worked_ = 0;
  working_ = true;
  manned_ = worker;
  WorkStart(worker);
  ShowWorking(true);
  // Needs working_, manned_ and duration_ as set above: work without a worker, or without
  // duration, is silent.
  StartSound();
  if (worker) {
    if (duration_ > 0) worker->Turn(Object().WorldPosition().x > worker->Object().WorldPosition().x);
    worker->ReviseOrientation();
    PlayEmployeeWork(*worker);
  }
  return true;
}

void HotelBaseComponent::CostMaterial(Employee* worker) {
  if (ItemNeed().empty()) return;
  if (const auto source = MaterialSource()) {
    // This frees a slot at the source, and an automatic source sets to work again at once.
    source->Pick();
    return;
  }
  for (size_t i = 0; worker && i < ItemNeed().size(); ++i) {
    if (!worker->UseItem(ItemNeed()[i].Id())) continue;
    // The place of the need that was used picks the output later: using the second one stores 1,
    // and Pick then hands out Output()[1].
    material_ = i;
    return;
  }
}

void HotelBaseComponent::HandOver(Employee& worker, Guest& guest) {
  worker.UseItem(guest.NeedServiceItem.Id());
  guest.DoService();
}

void HotelBaseComponent::PlayEmployeeWork(Employee& worker) {
  if (duration_ > 0) worker.ChangeAnimation("work");
}

void HotelBaseComponent::Tick(float dt) {
  if (paused_ || !working_) return;
  worked_ += dt;
  // Tested before the division, so a duration of 0 completes in the first tick instead of dividing
  // by zero. After 1 of 4 seconds the markers get 0.25.
  if (worked_ >= duration_) return Complete();
  Markers.ShowProgress(worked_ / duration_);
  OnWorkProgressChange(worked_ / duration_);
}

void HotelBaseComponent::Complete() {
  // Must come before the DoWork calls below, which would otherwise be refused with IsWorking.
  StopWork();
  // Stock grows before the staff and the dependants are told, so that they find the new piece when
  // they look.
  if (KeepsStock()) SetCount(count_ + 1);
  SendGuideEvent(HotelGGEventTypeEnum::WorkDone, AreaId());
  WorkDone();
  ForEachWorker([&](WorkContainer& works) { works.OnWorkDone(*this); });
  // With 3 slots this goes on until 3 pieces wait and CanWork answers Max; the next Pick sets it
  // going again.
  if (IsAutoWork()) DoWork(nullptr);
  for (const auto& other : Scene().HotelComponents) {
    if (other->IsAutoWork() && other->MaterialSource() == this) other->DoWork(nullptr);  // may have run dry
  }
}

void HotelBaseComponent::StopWork() {
  // Does nothing when idle, so Reset can call it at any time. Work that is broken off adds no
  // stock and gives no material back.
  if (!std::exchange(working_, false)) return;
  StopSound();
  Markers.HideProgress();
  Markers.HideHint();
  ShowWorking(false);
}

void HotelBaseComponent::StartSound() {
  // Resume comes here too; playedBy_ keeps a sound that is still running from being started twice.
  if (!working_ || !manned_ || paused_ || duration_ <= 0 || playedBy_) return;
  playedBy_ = &AudioManager::Instance();
  sound_ = playedBy_->PlaySound("sfx_Level_Make", true);
}

void HotelBaseComponent::StopSound() {
  if (const auto audio = std::exchange(playedBy_, nullptr)) audio->StopSoundById(sound_);
}

// --- Stock

// A tool that hands nothing out may still be the source of another.
bool HotelBaseComponent::KeepsStock() const {
  return Slots() > 0 && (HandsOut() || (CType() == eHotelComponentType::Tool && !Output().empty()));
}

HotelItemData HotelBaseComponent::Pick() {
  if (Output().empty() || Count() == 0) return {};
  // There may be fewer outputs than needs: with one output and material_ at 2 the index is 0. The
  // test for an empty output above keeps size() - 1 from wrapping around.
  const HotelItemData item = Output()[std::min(material_, Output().size() - 1)];
  if (KeepsStock()) {
    SetCount(count_ - 1);
    if (IsAutoWork()) DoWork(nullptr);
  }
  return item;
}

void HotelBaseComponent::SetCount(int count) {
  count_ = count;
  // HandsOut and KeepsStock both require an output, so front() is valid once either holds.
  if (!data_.toolCfg->ShowOutput || !(HandsOut() || KeepsStock()) || !Output().front()) return;
  // Places count from 0, so a count of 2 fills places 0 and 1. Without kept stock all places look
  // filled.
  art_.ShowStock(Output().front().upgradeCfg->Level,
                 [&](size_t place) { return !KeepsStock() || int(place) < count_; });
}

// --- Upgrades

void HotelBaseComponent::ShowUpgradeAnim() {
  change();
  art_.Pop();
}

void HotelBaseComponent::change() {
  art_.Show(data_.artLevel, IsUnlock());
  SetCount(count_);
  // Comes last, because the kinds look up their parts in the drawing that has just been shown.
  OnInitData();
}

}  // namespace larkmoor
