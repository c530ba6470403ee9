/*
 * Lets the player board a plane to another world, or tells why not. SetData wires the plane and
 * its sign to the same handler, which asks IsOpen again at the tap, so an unlock in the meantime
 * counts even though the lock on the sign was set earlier.
 */
#include "game/hotel/map/WorldPlane.h"

#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/config/WorldTables.h"
#include "game/core/Format.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/hotel/map/WorldJourney.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIInterface.h"

namespace larkmoor {

void WorldPlane::SetData(int world, std::string lockTip, Callback<> onBoard) {
  world_ = world;
  lockTip_ = std::move(lockTip);
  onBoard_ = std::move(onBoard);
  body_->Get<Button>()->onClick.Set(this, &WorldPlane::PlaneClicked);
  Find<Button>("Sign")->onClick.Set(this, &WorldPlane::PlaneClicked);
  const bool known = !WorldJourney::MapsOf(world).empty();
  Find<Text>("Sign/Text")->SetTerm(known ? Format("world_{0}", world) : "UI_map_coming_soon");
  Find("Sign/Lock")->SetActive(!IsOpen());
}

bool WorldPlane::IsOpen() const {
  const auto maps = WorldJourney::MapsOf(world_);
  // A world is as open as its first map; one without maps is closed.
  return !maps.empty() && HotelMapModel::Instance().IsUnlock(maps.front()->MapId);
}

void WorldPlane::Beckon() { Find("Beckon")->SetActive(true); }

void WorldPlane::PlaneClicked() {
  if (!IsOpen()) return UIInterface::ShowMsgBox({.content = lockTip_});
  // Boarding happens once for each plane: nothing here resets the flag, not even SetData.
  if (std::exchange(isClicked_, true)) return;
  Find("Beckon")->SetActive(false);
  onBoard_();
}

Routine WorldPlane::Fly(std::string state) {
  const auto animator = Get<Animator>();
  AudioManager::Instance().PlaySound("sfx_map_plane");
  animator->Play(state);
  // The routine ends by the clock, after the state's own length.
  co_await Seconds{animator->Length(state)};
}

}  // namespace larkmoor
