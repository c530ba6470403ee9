/*
 * Shows one world's map and hands over when the player flies to another. Opening builds the
 * chapter from its template and gives it ChangeWorld, which opens the loading window with a
 * callback to this object and closes the map. That callback either records the chapter arrived in
 * or, if the flight failed, puts the map, the currency bar and the HUD back. chapterId_ ties these
 * steps together, so the object has to outlive the flight.
 */
#include "game/hotel/map/WorldMapController.h"

#include "engine/assets/Template.h"
#include "game/core/Format.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/rooms/RoomManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/hotel/map/WorldMapChapter.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/rewards/bar/UICurrencyGroupController.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

constexpr char LoadingWindow[] = "VexloMaps/WorldCommon/Plane_Loading";

// An unlock that hasn't been shown on this visit isn't left for the next, which may be about another hotel.
void ForgetUnlocks() {
  HotelMapModel& maps = HotelMapModel::Instance();
  maps.MarkShowMapUnlock = maps.MarkShowWorldUnlock = false;
}

}  // namespace

REGISTER_WINDOW(WorldMapController, UINameConst::WorldMap, 1, 11);

void WorldMapController::OnOpenWindow(const OpenArgs& args) {
  root_->DestroyChildren();
  // Without arguments the world shown last stays, which is how OnNewWorldLoadingFinish gets the
  // map back after a flight that didn't arrive.
  chapterId_ = args.Get<int>(0, chapterId_);
  const HotelWorldConfig* world = HotelUtils::GetWorldCfg(chapterId_);
  const auto chapter = world ? Build(Format("VexloMaps/World{0}/WorldMap{0}", chapterId_), root_.Get()) : nullptr;
  if (!chapter) return Log::Error(Format("world {0} has no map", chapterId_));
  Map = chapter->Add<WorldMapChapter>();
  Map->OnOpenWindow(*world, args.Get<int>(1, ClientMgr::Instance().CurMapId()), args.IsTrue(2),
                    {this, &WorldMapController::ChangeWorld});
}

void WorldMapController::OnCloseWindow(bool destroy) {
  UIManager::Instance().CloseWindow(UINameConst::UIRoomSelect);
  // ChangeWorld closes with false, so that the marks aren't dropped here while the flight is still
  // under way.
  if (destroy) ForgetUnlocks();
}

// The loading window opens this one anew.
void WorldMapController::ChangeWorld(int worldId, int mapId) {
  const Callback<bool> onFinish{this, &WorldMapController::OnNewWorldLoadingFinish};
  UIManager::Instance().OpenWindow(LoadingWindow, UIWindowType::Normal, {worldId, mapId, onFinish, true});
  CloseWindowWithinUIMgr(false);
}

void WorldMapController::OnNewWorldLoadingFinish(bool arrived) {
  if (arrived) return RoomManager::Instance().SetCurrentChapter(chapterId_);
  ForgetUnlocks();
  UIManager::Instance().OpenWindow(UINameConst::WorldMap, UIWindowType::Fixed);
  CurrencyUtils::Close();  // opened anew, it lies in front of the map
  CurrencyUtils::OpenAndStaticUpdate();
  // The same chapterId_ that the map was just opened with, so that coins and map agree.
  CurrencyUtils::InsUi()->ChangeWorldCoin(chapterId_);
  UIMainGroupController::Show();
  UIMainGroupController::TryAnimShow();
}

}  // namespace larkmoor
