#include "game/config/remote/UserGroupModel.h"

#include <algorithm>

#include "game/config/HotelConfigManager.h"
#include "game/config/TableCheck.h"
#include "game/config/remote/ControlCenterTables.h"
#include "game/config/remote/RemoteText.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/OnlineEvents.h"
#include "game/sdk/account/PlayerPropertiesManager.h"
#include "game/sdk/ads/AdConfig.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/protocol/Others.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHotel.h"

namespace larkmoor {
namespace {

using Module = EnumUserGroupModule;

constexpr char TablesKey[] = "usergroup";  // in the server's settings, and in the preferences
constexpr int64_t DayMilliseconds = 86'400'000;
constexpr int DefaultLimitDays = 1;

UserGroupConfigManager& Tables() { return UserGroupConfigManager::Instance(); }
auto& Cache() { return HotelSave().userGroupData.cacheConfig; }
std::string KeyOf(Module module) { return std::string(NameOf(module)); }

template <class Row>
const Row* OfOwnCountry(const ConfigTable<Row>& table) {
  for (const Row& row : table) {
    if (RemoteText::Upper(row.Code) == RemoteText::Upper(*CommonSave().country)) return &row;
  }
  return nullptr;
}

int Segment() {
  const UserGroup::Common* common = UserGroupModel::Instance().GetCommonConfig();
  return common ? common->Id : -1;
}

int DecideGroup(int predicted) {
  const StorageCommon& save = CommonSave();
  const int group = save.adsPredictUserGroup;
  if (save.revenueUSDCents != 0) return int(PlayerPurchaseType::PAID);
  if (PlayerPropertiesManager::Instance().PlayerPurchaseTypeMarketingOverride()) return group;
  if (group != 0) return std::max(group, predicted);
  const auto& waits = Tables().RegistrationTimeList;
  const int64_t window = DayMilliseconds * (waits.empty() ? DefaultLimitDays : waits[0].RegistrationDay);
  const bool isNew = Utils::TotalMilliseconds() - int64_t(save.installedAt) <= window;
  return isNew || OfOwnCountry(Tables().CountryList) ? 0 : predicted;
}

// False if nothing is kept; what can't be read is removed.
bool CacheLoad(Module module, ValueRef into) {
  const std::string text = Cache().Get(KeyOf(module));
  if (text.empty()) return false;
  const JsonResult read = FromJson(into, text);
  if (read) return true;
  Log::Warning("the kept offer " + KeyOf(module) + " is chosen anew: " + read.problem);
  Cache().Remove(KeyOf(module));
  return false;
}

// The one with the highest threshold that the player has reached.
const UserGroupAdTask* GenerateAdTask() {
  const UserGroupAdTask* best = nullptr;
  for (const UserGroupAdTask* row : Tables().AdTaskList.FindAll(&UserGroupAdTask::UserGroup, Segment())) {
    const bool reached = uint64_t(row->RevenueUSDCents) <= CommonSave().revenueUSDCents;
    if (reached && (!best || row->RevenueUSDCents > best->RevenueUSDCents)) best = row;
  }
  return best;
}

// For each bundle the first row of the player's country group, else the last for every country, else the first.
template <class Row>
std::vector<Row> GenerateOffers(const ConfigTable<Row>& table) {
  const UserGroup::CountryGroup* listed = OfOwnCountry(Tables().CountryGroupList);
  const int own = listed ? listed->GroupId : 0, segment = Segment();
  std::vector<Row> chosen;
  for (const Row& row : table) {
    if (row.UserGroup != segment) continue;
    const auto rival = std::ranges::find(chosen, row.BundleId, &Row::BundleId);
    if (rival == chosen.end()) {
      chosen.push_back(row);
    } else if (rival->CountryGroup != own && (row.CountryGroup == own || row.CountryGroup == 0)) {
      *rival = row;
    }
  }
  return chosen;
}

template <class Row>
std::vector<Row> Offers(Module module, const ConfigTable<Row>& table, bool keep = true) {
  std::map<int, Row> kept;
  if (!CacheLoad(module, kept)) {
    kept.clear();
    for (const Row& row : GenerateOffers(table)) kept[row.BundleId] = row;
    if (keep && !kept.empty()) Cache().Set(KeyOf(module), ToJson(kept));
  }
  std::vector<Row> rows;
  for (auto& [bundleId, row] : kept) rows.push_back(std::move(row));
  return rows;
}

// None if the settings lack it, or it is something else.
template <class Value>
std::optional<Value> Setting(const Json& settings, const std::string& key) {
  if (!settings.Has(key)) return {};
  Value value;
  const JsonResult read = FromJson(value, RemoteText::Of(settings[key]), {.ignoreCase = true});
  if (read) return value;
  Log::Warning("the server's " + key + " is refused: " + read.problem);
  return {};
}

}  // namespace

void UserGroupModel::Init(int predictedGroup) {
  Tables().Use(Utils::ReadFromLocal(TablesKey));
  CommonSave().adsPredictUserGroup = DecideGroup(predictedGroup);
}

int UserGroupModel::GetAdsPredictUserGroup() const { return CommonSave().adsPredictUserGroup; }

const UserGroup::Common* UserGroupModel::GetCommonConfig() const {
  const auto* row = Tables().CommonList.Find(&UserGroup::Common::UserGroup, GetAdsPredictUserGroup());
  if (!row) Log::Warning("AD: Failed to load common config");
  return row;
}

// --- Offers

const UserGroupAdTask* UserGroupModel::AdTaskGetConfig(EnumUserGroupOperate operate) {
  if (operate == EnumUserGroupOperate::Update) CacheClear(Module::AdTask);
  if (CacheLoad(Module::AdTask, adTask_)) return &adTask_;
  const UserGroupAdTask* row = GenerateAdTask();
  if (row && operate != EnumUserGroupOperate::None) Cache().Set(KeyOf(Module::AdTask), ToJson(*row));
  return row;
}

std::vector<UserGroup::Bundle> UserGroupModel::GetBundleConfigs() {
  return Offers(Module::Xmas2020, Tables().BundleList);
}

std::vector<UserGroup::BundleValentine2021> UserGroupModel::GetBundleConfigsValentine2021() {
  return Offers(Module::Valentine2021, Tables().BundleValentine2021List);
}

std::vector<UserGroup::BundleRecall> UserGroupModel::GetBundleRecall() {
  return Offers(Module::Recall, Tables().BundleRecallList);
}

std::vector<UserGroup::BundleSakura> UserGroupModel::GetBundleSakura() {
  return Offers(Module::Sakura, Tables().BundleSakuraList);
}

std::vector<UserGroup::Offer> UserGroupModel::PeekOffers(Module module) const {
  const auto peek = [module](const auto& table) {
    const auto rows = Offers(module, table, false);
    return std::vector<UserGroup::Offer>(rows.begin(), rows.end());
  };
  if (module == Module::Xmas2020) return peek(Tables().BundleList);
  if (module == Module::Valentine2021) return peek(Tables().BundleValentine2021List);
  if (module == Module::Recall) return peek(Tables().BundleRecallList);
  if (module == Module::Sakura) return peek(Tables().BundleSakuraList);
  return {};
}

std::string UserGroupModel::CacheGet(Module module) const { return Cache().Get(KeyOf(module)); }

void UserGroupModel::CacheClear(Module module) { Cache().Remove(KeyOf(module)); }

// --- The server's settings

void UserGroupModel::GetRemoteConfig() {
  if (!initRemote_) SetLevelFlags(HotelConfigManager::Instance().Global().EnableDynamicDifficulty, false);
  const auto onReply = [this](const SGetConfig& reply) {
    const Json settings = Json::Parse(reply.Config ? reply.Config->Json : "");
    settings.IsObject() ? Apply(settings) : Log::Warning("CGetConfig Error: the reply is no JSON object");
    Finish();
  };
  const auto onError = [this](const ApiError& error) {
    Log::Info("CGetConfig Error " + error.Text());
    Finish();
  };
  APIManager::Instance().Send(CGetConfig{}, {this, onReply}, {this, onError});
}

void UserGroupModel::Apply(const Json& settings) {
  if (auto buttons = Setting<std::vector<MainBtnConfig>>(settings, "mainbtnconfig")) {
    RavadIvodConfigManager::Instance().MainBtnConfigList.Replace(std::move(*buttons));
    EventDispatcher::DispatchEvent(Events::GetRemoteMainBtnConfig);
  }
  for (const char* key : {"ad/config", "ad/interstitial", "ad/hotelConfig"}) {
    if (settings.Has(key)) Utils::SaveToLocal(key, RemoteText::Of(settings[key]));
  }
  // An empty text takes them back. After tables that are no good, the last good ones serve on.
  const auto keep = [&](const char* key, ConfigModule& module) {
    if (!settings.Has(key)) return;
    const std::string tables = RemoteText::Of(settings[key]);
    if (tables.empty() || module.Use(tables)) Utils::SaveToLocal(key, tables);
    module.Use(Utils::ReadFromLocal(key));
  };
  keep(TablesKey, Tables());
  keep(CONTROL_CENTER_KEY, ControlCenterConfigManager::Instance());
  if (settings.Has(CONTROL_CENTER_KEY)) EventDispatcher::DispatchEvent(Events::OnControlCenterUpdate);
  if (auto weights = Setting<AdConfig::Weights>(settings, AdConfig::Keys[AdConfig::Rewarded]))
    AdConfig::Instance().UpdateAdConfig(std::move(*weights));
  if (auto weights = Setting<AdConfig::Weights>(settings, AdConfig::Keys[AdConfig::Interstitial]))
    AdConfig::Instance().UpdateInterstitialConfig(std::move(*weights));

  const auto flag = [&](const char* key, bool otherwise) {
    return RemoteText::AsBool(RemoteText::Of(settings[key]), otherwise);
  };
  SetLevelFlags(flag("isDynamicDifficultyEnabled", HotelConfigManager::Instance().Global().EnableDynamicDifficulty),
                flag("isLevelOrderAccelerate", false));
  Init(int(PlayerPropertiesManager::Instance().PurchaseType()));
}

void UserGroupModel::Finish() {
  if (!std::exchange(initRemote_, true)) EventDispatcher::DispatchEvent(Events::USER_GROUP_INIT_FINISHED);
}

CHECK_TABLES(UserGroups) {
  const UserGroupConfigManager& tables = Tables();
  for (int group = 0; group <= int(PlayerPurchaseType::NO_POSSIBILITY_TO_PAY); ++group)
    Need(tables.CommonList.Find(&UserGroup::Common::UserGroup, group), "common lacks group " + std::to_string(group));
  Each(tables.AdTaskList, [&](const UserGroupAdTask& task) {
    Id(tables.CommonList, task.UserGroup);
    Rewards(task.RewardIDs, task.RewardNums);
    Alike("the steps and their marks", task.RewardIDs, task.IsSpecialReward);
    Need(!task.WaitTime.empty(), "it needs a WaitTime");
  });
  const auto offer = [&](const UserGroup::Offer& row) {
    Id(tables.CommonList, row.UserGroup);
    Id(HotelConfigManager::Instance().HotelShopConfigs, row.ShopItemId);
  };
  Each(tables.BundleList, [&](const UserGroup::Bundle& row) {
    offer(row);
    Rewards(row.RewardItemList, row.RewardItemCountList);
  });
  Each(tables.BundleRecallList, [&](const UserGroup::BundleRecall& row) {
    offer(row);
    Rewards(row.ItemId, row.ItemCount);
  });
  Each(tables.BundleValentine2021List, offer);
  Each(tables.BundleSakuraList, offer);
}

}  // namespace larkmoor
