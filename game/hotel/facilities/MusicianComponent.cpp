/*
 * Sends the musician to play when the couple's table wants music. The table is told as soon as the
 * asking is done; then he walks to his playing point, performs for TimeLast() seconds and walks
 * back. Each leg starts the next through a callback, and isMusicianInPlace_ stays false from his
 * leaving to his return, so he can't be asked twice.
 */
#include "game/hotel/facilities/MusicianComponent.h"

#include "game/hotel/actors/Musician.h"
#include "game/hotel/facilities/LoverComponent.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/sdk/audio/AudioManager.h"

namespace larkmoor {
namespace {

const Ref<Musician>& TheMusician() { return ClientMgr::Instance().Musician; }

}  // namespace

void MusicianComponent::Reset() {
  HotelBaseComponent::Reset();
  isMusicianInPlace_ = true;
  if (!TheMusician()) return;
  TheMusician()->ReSetGameInfo(false);
  TheMusician()->SetPoint(PointNodeID());
}

void MusicianComponent::OnInitData() {
  if (TheMusician()) TheMusician()->SetVisiable(IsUnlock());
}

eCanWorkReason MusicianComponent::CheckCanWork(Employee* worker) {
  const auto& table = Scene().LoverTable;
  // The checks run from left to right, so the table is asked only if it exists.
  const bool wanted = TheMusician() && isMusicianInPlace_ && table && table->IsNeedMusicianNow();
  return wanted ? CheckMaterial(worker) : eCanWorkReason::NoWork;
}

void MusicianComponent::WorkDone() {
  if (!Scene().LoverTable->IsNeedMusicianNow()) return;  // they have given up meanwhile
  Scene().LoverTable->OnCalledMusician();
  // A MoveTo that returns false leaves him in place, free to be asked again.
  isMusicianInPlace_ =
      !TheMusician()->MoveTo(eScenePointType::MusicianPlayPoint, {this, &MusicianComponent::MusicianStartActing}, true);
}

void MusicianComponent::MusicianStartActing() {
  Musician& musician = *TheMusician();
  musician.Turn(Scene().GetPointPosById(Scene().LoverTable->PointNodeID()).x > musician.Object().LocalPosition().x);
  musician.Perform();
  musician.DelayedCall(TimeLast(), {this, &MusicianComponent::BackToPlace});
  AudioManager::Instance().PlaySound("sfx_Level_Serenade");
}

void MusicianComponent::BackToPlace() {
  TheMusician()->MoveTo(PointNodeID(), {this, [this] { isMusicianInPlace_ = true; }});
}

}  // namespace larkmoor
