#pragma once
#include <GLES3/gl3.h>

#include "game/app/PrivacyModel.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/rooms/DataVisiter.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/story/DialogueModel.h"
#include "game/hotel/lessons/RavadIvodGuideManager.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageMap.h"
#include "game/wallet/HotelItemModel.h"
#include "tests/game/Program.h"

namespace larkmoor {

// The game in a window, at its own pace, on Wednesday, the 3rd of February 2027: a season is on.
inline const Options InWindow{.seed = 1, .now = 1'801'656'000'000};

// A player who has finished every room, with the last choice in each place.
struct FinishedHome : Program {
  std::vector<int> roomIds;
  size_t entries = 0;

  explicit FinishedHome(Options options = {.headless = true, .now = 0}) : Program(std::move(options)) {
    PrivacyModel::SetPrivacyAgreed();
    DialogueModel::Instance().hasAudience = HotelWorldGuideManager::Instance().OpenGuide = false;
    RavadIvodGuideManager::Instance().OpenGuide = false;
    EnterGame();
    for (int i = 0; i < 60 && !UIDecorationMainController::I(); ++i) Run(0.5f);
    for (const TableRoom& row : DataVisiter::Instance().GetRooms()) {
      if (row.Start_Node > 0 && !RoomManager::IsEventRoom(row.id)) Finish(*RoomManager::Instance().GetRoom(row.id));
    }
    RoomManager::Instance().ExitRoom();
  }
  void Finish(Room& room) {
    roomIds.push_back(room.Id());
    RoomManager::Instance().UnLockRoom(room.Id());
    HotelMapModel::Instance().UnlockMap(room.MapId());
    HotelMapModel::Instance().GetStorageByMapID(room.MapId())->getMapFinishedReward = true;
    Decorating::Clean(room);
    for (RoomNode& node : room.Nodes()) {
      Decorating::EarnNode(node);
      if (!node.Items().empty()) Decorating::TakeItem(node.Items().back(), Decorating::Payment::Nothing);
    }
    room.Data().GetStorageRoom().alreadyComplete = true;
    const TableRoom_Reward* chest = DataVisiter::Instance().GetRoomRewardCfg(room.Id());
    for (const int id : chest ? chest->RewardID : std::vector<int>()) {  // or its furniture would come now
      if (HotelItemModel::Instance().GetItemTypeById(id) == eBoosterType::Furniture)
        HotelItemModel::Instance().SetItemNumber(id, 1);
    }
  }
  void Frame() {
    app.world.RunFrame();
    app.screen.Show();
    glFinish();
  }
  // Up to the first picture with the room's screen over it.
  void EnterNext() {
    RoomManager::Instance().EnterRoom(roomIds[entries++ % roomIds.size()]);
    do Frame();
    while (!UIDecorationMainController::I());
  }
};

}  // namespace larkmoor
