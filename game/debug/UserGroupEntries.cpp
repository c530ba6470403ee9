#include "game/config/remote/ChangeableConfig.h"
#include "game/config/remote/ConfigHubManager.h"
#include "game/config/remote/RFMModel.h"
#include "game/config/remote/UserGroupModel.h"
#include "game/core/Format.h"
#include "game/sdk/account/PlayerPropertiesManager.h"
#include "game/sdk/analytics/AnalyticsService.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {
namespace {

using Module = EnumUserGroupModule;
constexpr DebugTab Tab = DebugTab::UserGroups;
constexpr int LastModule = int(Module::Sakura), LastGroup = int(PlayerPurchaseType::NO_POSSIBILITY_TO_PAY);

std::string DebugString(const std::string& text) {
  constexpr size_t Most = 200;
  return text.size() <= Most ? text : text.substr(0, Most) + "...";
}

std::string RemoteFlags(std::initializer_list<const char*> keys) {
  std::string text;
  for (const char* key : keys)
    text += Format("{0} : {1}\n", key, ChangeableConfig::Instance().GetRemoteBool(key) ? "True" : "False");
  return text;
}

void ShowPredictions(DebugCall& call) {
  ChangeableConfig::Instance().FetchDataAsync(false);
  for (const auto& [key, value] : ChangeableConfig::Instance().All()) Log::Info(key + " : " + DebugString(value));
  call.Show(RemoteFlags(
      {"purchase_probability_most_likely", "purchase_probability_middle", "purchase_probability_least_likely"}));
}

void ShowGroup(DebugCall& call) {
  call.Show(Format("UserGroup:{0}\nCountry:{1}", *CommonSave().adsPredictUserGroup, *CommonSave().country));
}

void SetGroup(DebugCall& call) {
  const int group = call.Int(1, 0);
  if (group < 0 || group > LastGroup) call.Refuse(Format("user group error:{0} (range:[0,4])", group));
  CommonSave().adsPredictUserGroup = group;
  ShowGroup(call);
}

void SetCountry(DebugCall& call) {
  CommonSave().country = call.Text(1);
  CommonSave().adsPredictUserGroup = 0;
  ShowGroup(call);
}

template <Module module>
void ShowOffers(DebugCall& call) {
  std::string text;
  for (const UserGroup::Offer& offer : UserGroupModel::Instance().PeekOffers(module))
    text += Format("id:{0} bundle:{1} shop:{2}\n", offer.Id, offer.BundleId, offer.ShopItemId);
  call.Show(text.empty() ? "尚未初始化分层信息" : text);
}

bool IsModule(int number) { return number >= 1 && number <= LastModule; }

void ShowCache(DebugCall& call) {
  const auto kept = [](int number) { return UserGroupModel::Instance().CacheGet(Module(number)); };
  if (const int asked = call.Int(1, 0); IsModule(asked))
    return call.Show(Format("module:{0} - {1}", NameOf(Module(asked)), DebugString(kept(asked))));
  std::string text;
  for (int number = 1; number <= LastModule; ++number)
    text += Format("{0} - {1}:{2}\n", number, NameOf(Module(number)), kept(number).empty() ? "null" : "cached");
  call.Show(text);
}

void ClearCache(DebugCall& call) {
  const int asked = call.Int(1, 0);
  for (int number = 1; number <= LastModule; ++number) {
    if (number == asked || !IsModule(asked)) UserGroupModel::Instance().CacheClear(Module(number));
  }
  call.Show(IsModule(asked) ? Format("module:{0} - cleared!", NameOf(Module(asked))) : "all modules cleared!");
}

void ShowHub(DebugCall& call) {
  std::string text = "Modules:\n";
  for (const ConfigManagerBase* module : ConfigHubManager::Instance().Modules())
    text += module->GetModuleString() + (module->IsRemote() ? " server\n" : " shipped\n");
  call.Show(text);
}

void ClearHub(DebugCall& call) {
  ConfigHubManager& hub = ConfigHubManager::Instance();
  for (ConfigManagerBase* module : hub.Modules()) {
    hub.ClearCache(module->Guid, "debug clear all");
    module->ClearCache("from debug");
    hub.LoadConfig(*module);
  }
  ShowHub(call);
}

void AskServer(DebugCall& call) {
  ChangeableConfig::Instance().FetchDataAsync(true);
  ConfigHubManager::Instance().GetRemoteConfig();
  UserGroupModel::Instance().GetRemoteConfig();
  call.Show("ok");
}

}  // namespace

REGISTER(DebugCfg, Tab, "付费预测值", "payer predictions", "", ShowPredictions);
REGISTER(DebugCfg, Tab, "金猪ABTest", "piggy bank test", "", [](DebugCall& call) {
  call.Show(RemoteFlags({"ABGoldenPig_A", "ABGoldenPig_B"}));
});
REGISTER(DebugCfg, Tab, "当前分层", "user group", "", ShowGroup);
REGISTER(DebugCfg, Tab, "当前圣诞礼包", "christmas bundles", "", ShowOffers<Module::Xmas2020>);
REGISTER(DebugCfg, Tab, "情人节礼包", "valentine bundles", "", ShowOffers<Module::Valentine2021>);
REGISTER(DebugCfg, Tab, "樱花节战令", "blossom ticket", "", ShowOffers<Module::Sakura>);
REGISTER(DebugCfg, Tab, "回归礼包", "welcome back bundles", "", ShowOffers<Module::Recall>);
REGISTER(DebugCfg, Tab, "设置分层", "set user group", "0 to 4", SetGroup);
REGISTER(DebugCfg, Tab, "设置国家", "set country", "code", SetCountry);
REGISTER(DebugCfg, Tab, "查看缓存", "kept offers", "module", ShowCache);
REGISTER(DebugCfg, Tab, "清空缓存", "forget offers", "module", ClearCache);
REGISTER(DebugCfg, Tab, "配置中心", "config hub", "", ShowHub);
REGISTER(DebugCfg, Tab, "清空配置中心", "clear config hub", "", ClearHub);
REGISTER(DebugCfg, Tab, "请求远程配置", "fetch remote config", "", AskServer);
REGISTER(DebugCfg, Tab, "客户类型", "client type", "",
         [](DebugCall& call) { call.Show(std::string(NameOf(RFMModel::Instance().GetClientTypeByRFM()))); });
REGISTER(DebugCfg, Tab, "推送令牌", "receive push token", "token",
         [](DebugCall& call) { AnalyticsService::OnTokenReceived(call.Text(1)); });
REGISTER(DebugCfg, Tab, "推送消息", "receive push message", "text",
         [](DebugCall& call) { AnalyticsService::OnMessageReceived(call.Text(1)); });

}  // namespace larkmoor
