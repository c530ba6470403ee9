/*
 * Plays what has changed in the hotel, in two separate steps that take a continuation to call
 * afterwards. The background step works from a saved entry: TryChangeBg creates it once the home's
 * node is owned and picks the picture, and ShowChangeBg dissolves the old one a single time, so
 * TryChangeBg has to run first. The upgrade step sorts the waiting facilities and hands them to a
 * routine, which opens the delivery window, waits for the box's position and sends out the lights.
 */
#include "game/hotel/scene/HotelNews.h"

#include "engine/animation/Animator.h"
#include "game/config/WorldTables.h"
#include "game/core/ExtendMethods.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/rooms/RoomNode.h"
#include "game/hotel/facilities/HotelBaseComponent.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageMap.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

// It is opened with a Callback<Ref<SceneObject>>, hands that its box as this opens, and closes itself.
constexpr Vec2 AboveBox{0, 0.65f};  // in the world's units
constexpr float FlightSeconds = 1, TrailSeconds = 0.5f, ShowSeconds = 2.5f;

void Reveal(HotelBaseComponent& facility) {
  facility.ShowUpgradeAnim();
  EffectManager::Instance().PlayEffect("vfx_level", &facility.Object(), ShowSeconds);
}

}  // namespace

void HotelNews::Init(const HotelWorldMapConfig& map) {
  map_ = &map;
  if (!map.ChangeBgPath.empty()) oldBg_ = Object().Need(map.ChangeBgPath);
}

// --- The background

bool HotelNews::ShouldShowChangeBg() const {
  const StorageMapDeco* saved = HotelSave().mapDecoData.Find(map_->MapId);
  return oldBg_ && saved && !saved->isPlayChangeAnima;
}

void HotelNews::TryChangeBg() {
  if (!oldBg_) return;
  // Until the node is owned the map gets no entry, and that leaves the old background standing.
  if (RoomNode* place = RoomManager::Instance().GetNode(int(map_->UnlockBgNode));
      place && place->Status() >= NodeStatus::Own) {
    StorageMapDeco& saved = HotelSave().mapDecoData.GetOrAdd(map_->MapId);
    saved.mapId = map_->MapId;
    saved.unlockBg = true;
  }
  // Read after the entry is written. No entry shows BG, an unplayed one shows rongjie, ready to
  // dissolve, and a played one hides the whole object.
  const bool due = ShouldShowChangeBg();
  oldBg_->SetActive(due || !HotelSave().mapDecoData.Has(map_->MapId));
  oldBg_->Find("rongjie")->SetActive(due);  // the picture that can dissolve
  oldBg_->Find("BG")->SetActive(!due);
}

void HotelNews::ShowChangeBg(Callback<> then) {
  if (!ShouldShowChangeBg()) return then();
  TryChangeBg();
  // Marked before the animation starts, so one that is cut short isn't played again. Marked before
  // TryChangeBg, the old background would already be hidden.
  HotelSave().mapDecoData.Find(map_->MapId)->isPlayChangeAnima = true;
  if (const auto ornaments = oldBg_->Find("TX")) ornaments->SetActive(false);
  AudioManager::Instance().PlaySound("sfx_room_decor_selectedwall");
  const auto over = [this, then] {
    oldBg_->SetActive(false);
    // If this component is no longer active, the continuation is dropped.
    if (Active()) then();
  };
  ExtendMethods::Play(oldBg_->Get<Animator>(), "rongjie", {this, over});
}

// --- Upgrades

void HotelNews::ShowUpgrades(Callback<> then) {
  ClientMgr::Instance().AnyUpgradeToDisplay = false;
  Facilities upgraded, unlocked;
  for (const auto& facility : Get<HotelMapBaseController>()->HotelComponents) {
    // A facility that waits for both counts as an upgrade only.
    if (facility->WaitsToShowUpgrade()) {
      upgraded.push_back(facility);
    } else if (facility->WaitsToShowUnlock()) {
      unlocked.push_back(facility);
    }
  }
  if (upgraded.empty() && unlocked.empty()) return then();
  Start(Deliver(std::move(upgraded), std::move(unlocked), std::move(then)));
}

Routine HotelNews::Deliver(Facilities upgraded, Facilities unlocked, Callback<> then) {
  AudioManager::Instance().PlaySound("sfx_ui_Upgrade_Change");
  // Shared, because the window's callback fills it in while this routine is suspended.
  const auto box = std::make_shared<std::optional<Vec2>>();
  if (!upgraded.empty()) {
    const Callback<Ref<SceneObject>> opened = [box](const Ref<SceneObject>& at) { *box = at->WorldPosition(); };
    // The wait below ends with the position or with the window gone, so a window that closes early
    // can't hold up the continuation.
    const auto window = UIManager::Instance().OpenWindow(UINameConst::LevelDeliveryUI, {opened});
    while (!*box && window && window->IsOpen()) co_await NextFrame{};
  }
  for (const auto& facility : unlocked) Reveal(*facility);
  for (const auto& facility : upgraded) {
    // A box at (2, 1) sends its lights from (2, 1.65).
    EffectManager::Instance().FlyObject(EffectManager::LightTrail,
                                        {.srcPos = box->value_or(Vec2{}) + AboveBox,
                                         .destPos = facility->Object().WorldPosition(),
                                         .time = FlightSeconds,
                                         .action = {facility.Get(), [facility] { Reveal(*facility); }},
                                         .delayDestory = TrailSeconds,
                                         .playFeedback = false,
                                         .soundAttach = "sfx_star"});
  }
  // Counted from the launch: after 1 s of flight, 1.5 s remain before the continuation.
  co_await Seconds{ShowSeconds};
  then();
}

}  // namespace larkmoor
