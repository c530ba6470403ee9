#include "game/config/RavadIvodConfigManager.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/showroom/ExhibitionModel.h"
#include "game/showroom/PostCardModel.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor {
namespace {

using enum HotelWorldGuideStepEnum;

void ClearPlaces() {
  if (Room* room = RoomManager::Instance().GetRoom(Exhibition::Model::Instance().RoomId())) room->Reset();
}

void ClearGuides() {
  for (const auto guide : {WorldGuide_Exhibition_enter, WorldGuide_Exhibition_unlock}) {
    HotelWorldGuideManager::Instance().ClearStep(guide);
    HotelWorldGuideManager::Instance().RemoveMark(guide);
  }
}

}  // namespace

REGISTER(DebugCfg, DebugTab::Showroom, "进入陈列室", "enter showroom", "", [](DebugCall& call) {
  if (!Exhibition::Model::Instance().EnterExhibition()) call.Refuse("it can't be entered now");
  call.CloseMenu();
});
REGISTER(DebugCfg, DebugTab::Showroom, "重置陈列室所有挂点", "empty showroom", "", [](DebugCall& call) {
  ClearPlaces();
  call.CloseMenu();
});
REGISTER(DebugCfg, DebugTab::Showroom, "设置装修币数量", "set tickets", "count", [](DebugCall& call) {
  HotelItemModel::Instance().SetItemNumber(ResourceId::ExhibitionCoin, call.Int(1));
  call.CloseMenu();
});
REGISTER(DebugCfg, DebugTab::Showroom, "重置陈列室引导", "repeat showroom guides", "", [](DebugCall& call) {
  ClearGuides();
  call.CloseMenu();
});
REGISTER(DebugCfg, DebugTab::Showroom, "重置全部陈列室功能", "reset showroom", "", [](DebugCall& call) {
  ClearPlaces();
  ClearGuides();
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Postcards, "打开明信片", "open postcards", "", [](DebugCall& call) {
  call.CloseMenu();
  UIManager::Instance().OpenWindow(PostCardModel::MainUIPath);
});
REGISTER(DebugCfg, DebugTab::Postcards, "明信片帮助", "postcard help", "", [](DebugCall& call) {
  call.CloseMenu();
  UIManager::Instance().OpenWindow(PostCardModel::HelpUIPath);
});
REGISTER(DebugCfg, DebugTab::Postcards, "房间分享", "share room", "", [](DebugCall& call) {
  call.CloseMenu();
  UIManager::Instance().OpenWindow(UINameConst::UIRoomCaptureController, UIWindowType::Normal);
});
REGISTER(DebugCfg, DebugTab::Postcards, "清空当前选项记录", "forget postcard page", "",
         [](DebugCall&) { PostCardModel::Instance().ForgetChoice(); });
REGISTER(DebugCfg, DebugTab::Postcards, "重置房间奖励", "forget shared postcards", "", [](DebugCall&) {
  for (const PostcardConfig& card : RavadIvodConfigManager::Instance().PostcardList)
    RoomManager::Instance().GetRoom(card.RoomId)->Data().GetStorageRoom().alreadyShare = false;
});

}  // namespace larkmoor
