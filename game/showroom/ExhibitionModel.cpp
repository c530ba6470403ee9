#include "game/showroom/ExhibitionModel.h"

#include <algorithm>

#include "game/config/ExhibitionTables.h"
#include "game/config/ItemTables.h"
#include "game/core/Format.h"
#include "game/flow/LevelResVisiter.h"
#include "game/flow/RoomResDownloadUtil.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/UnlockManager.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/rooms/DataVisiter.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/rooms/RoomVisit.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/sdk/assets/VersionManager.h"
#include "game/showroom/UIMainHome.h"
#include "game/ui/TipBoxController.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor::Exhibition {
namespace {

constexpr double SecondsBetweenTries = 60;
constexpr float SecondsOfCover = 1;

bool IsGateOpen() { return UnlockManager::IsOpen(UnlockManager::MergeUnlockType::Exhibition); }

}  // namespace

void Model::Init() {
  Repeat("download", 0, 1, [this] { UpdateDownload(); });
}

const ExhibitionBase* Model::GetBase() {
  const auto& rows = ExhibitionConfigManager::Instance().BaseList;
  return rows.empty() ? nullptr : &rows[0];
}

int Model::RoomId() const { return GetBase() ? GetBase()->RoomId : -1; }
int Model::DecoCoinId() const { return GetBase() ? GetBase()->DecoCoinId : -1; }

Model::ExhibitionStatus Model::GetSystemStatus() const {
  if (!GetBase()) return ExhibitionStatus::None;
  if (!IsGateOpen()) return ExhibitionStatus::Locked;
  if (IsResReady()) return ExhibitionStatus::Active;
  return downloading_ ? ExhibitionStatus::Downloading : ExhibitionStatus::NeedDownload;
}

bool Model::IsResReady() const { return LevelResVisiter::IsRoomResReady(RoomId()); }

// Also before the player may enter, so that nobody waits on the first day.
void Model::UpdateDownload() {
  if (downloading_ || !GetBase() || GameClock().Time() < nextTry_ || VersionManager::Instance().OfflineMode) return;
  if (!SceneFsm::IsInHome()) return;  // the game's own update goes first
  if (IsResReady()) return Cancel("download");
  downloading_ = true;
  progress_ = 0;
  RoomResDownloadUtil::Instance().StartDownload(RoomId(), {this, [this](float part) { progress_ = part; }},
                                                {this, [this](bool) {
                                                   downloading_ = false;
                                                   nextTry_ = GameClock().Time() + SecondsBetweenTries;
                                                 }});
}

std::string Model::DownloadProgressText() const { return Format("{0}%", int(progress_ * 100)); }

bool Model::IsInExhibitionRoom() const {
  const Room* room = RoomManager::Instance().CurrentInRoom();
  return SceneFsm::IsInHome() && room && room->Id() == RoomId();
}

bool Model::HaveRedPoint() const {
  const Room* room = RoomManager::Instance().GetRoom(RoomId());
  return room && room->HaveRedPoint();
}

bool Model::EnterExhibition(Callback<> then) {
  if (IsInExhibitionRoom()) return then(), true;
  const EventRoom room{
      .id = RoomId(),
      .hud = UIMainHome::Path,
      .currency = DecoCoinId(),
      .paidAs = {BiEventLarkmoor::ItemChangeReason::RoomDecorationCoinUse, {{"data1", std::to_string(RoomId())}}},
      .adjust = UIMainHome::Adjust,
      .coverStays = SecondsOfCover};
  return RoomVisit::Instance().Enter(room, std::move(then));
}

bool Model::OpenRoomNodeByItemId(int itemId) {
  const TableRoom_Item* piece = GetTableRoomItemCfgByItemID(itemId);
  RoomNode* place = piece ? RoomManager::Instance().GetNode(DataVisiter::NodeIdOf(piece->itemId)) : nullptr;
  return place && EnterExhibition([place, piece] {
           if (const auto screen = UIDecorationMainController::I())
             screen->ToDecorationSelectProcedure(*place, piece->itemId);
         });
}

void Model::OnClickEntry() {
  constexpr auto Enter = HotelWorldGuideStepEnum::WorldGuide_Exhibition_enter;
  if (GetSystemStatus() == ExhibitionStatus::Active) {
    EnterExhibition([] { HotelWorldGuideManager::Instance().CheckGuide(Enter); });
  } else if (const auto hud = UIMainGroupController::Instance()) {
    TipBoxController::ShowTip("UI_common_downloading", hud->GetButton(HudButton), 0, 90);
  }
}

bool Model::CheckGuide() {
  constexpr auto Unlock = HotelWorldGuideStepEnum::WorldGuide_Exhibition_unlock;
  HotelWorldGuideManager& guides = HotelWorldGuideManager::Instance();
  if (GetSystemStatus() != ExhibitionStatus::Active || !guides.CanDoGuide(Unlock, ClientMgr::Instance().CurLevelId))
    return false;
  guides.CheckGuide(Unlock);
  return true;
}

bool Model::IsExhibitionItemType(int itemId) {
  return HotelItemModel::Instance().GetItemTypeById(itemId) == eBoosterType::ExhibitionItem;
}

bool Model::IsExhibitionItemGet(int itemId) {
  return IsExhibitionItemType(itemId) && HotelItemModel::Instance().HasForGood(itemId);
}

const TableRoom_Item* Model::GetTableRoomItemCfgByItemID(int itemId) {
  const HotelItemConfig* prize = HotelItemModel::Instance().GetItemConfigByID(itemId);
  return prize ? DataVisiter::Instance().GetItemConfig(prize->Name) : nullptr;
}

int Model::GetRewardExhibitionItemIndex(const std::vector<int>& ids, const std::vector<int>& counts) {
  if (ids.size() != counts.size()) {
    Log::Error(Format("{0} prizes for the showroom, but {1} amounts", ids.size(), counts.size()));
    return -1;
  }
  const auto next = std::ranges::find_if_not(ids, IsExhibitionItemGet);
  return next == ids.end() ? -1 : int(next - ids.begin());
}

}  // namespace larkmoor::Exhibition
