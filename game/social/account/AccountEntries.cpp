#include "game/core/Format.h"
#include "game/sdk/account/FacebookManager.h"
#include "game/sdk/account/ProfileSync.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/plugins/DeepLinkPlugin.h"
#include "game/sdk/protocol/Profile.h"
#include "game/sdk/storage/Plays.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/social/account/FaceBookSubSystem.h"
#include "game/ui/DebugCfg.h"

// The debug menu's entries for the account and the server's copy of the save.
namespace larkmoor {
namespace {

REGISTER(DebugCfg, DebugTab::Common, "账号状态", "account state", "", [](DebugCall& call) {
  const StorageManager& storage = StorageManager::Instance();
  call.Show(Format("{0}; the save has version {1}, the server has confirmed {2}",
                   NameOf(APIManager::Instance().loginStatus()), storage.LocalVersion(), storage.RemoteVersionACK()));
});

REGISTER(DebugCfg, DebugTab::Common, "上传存档", "upload save", "", [](DebugCall& call) {
  ProfileSync::Instance().UploadProfile();
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Common, "存档冲突", "save conflict", "forced", [](DebugCall& call) {
  const StorageManager& storage = StorageManager::Instance();
  const std::string there = storage.ToJson();
  Plays::Add(CommonSave());
  ProfileSync::Instance().OpenConflict({.Json = there, .Version = storage.RemoteVersionACK()}, call.Text(1).empty());
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Common, "顶号", "login elsewhere", "", [](DebugCall& call) {
  EventManager::Trigger(AccountLoginOtherDeviceEvent{});
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Common, "绑定社交账号", "bind account", "", [](DebugCall& call) {
  FaceBookSubSystem::Instance().Login();
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Common, "解绑社交账号", "unbind account", "", [](DebugCall& call) {
  FaceBookSubSystem::Instance().Logout();
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Common, "App Request", "app request", "",
         [](DebugCall&) { FacebookManager::Instance().AppRequest("Come play this great game (test message)!"); });

REGISTER(DebugCfg, DebugTab::Common, "打开链接", "open link", "address",
         [](DebugCall& call) { DeepLinkPlugin::LinkActivated(call.Text(1)); });

}  // namespace
}  // namespace larkmoor
