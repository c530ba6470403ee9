#include "game/sdk/account/PlayerPropertiesManager.h"

#include "engine/net/Base64.h"
#include "engine/platform/Preferences.h"
#include "engine/types/Json.h"
#include "game/core/TextParse.h"
#include "game/sdk/core/DeviceHelper.h"
#include "game/sdk/core/RemoteConfigHooks.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/plugins/FirebasePlugin.h"
#include "game/sdk/protocol/Others.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"

namespace larkmoor {
namespace {

using enum PlayerPurchaseType;
constexpr char PLAYER_PROPERTIES_KEY[] = "PlayerPropertiesPb";

// The first that the remote configuration affirms holds.
constexpr std::pair<std::string_view, PlayerPurchaseType> Predictions[] = {
    {"purchase_probability_most_likely", HIGH_POSSIBILITY_TO_PAY},
    {"purchase_probability_middle", LOW_POSSIBILITY_TO_PAY},
    {"purchase_probability_least_likely", NO_POSSIBILITY_TO_PAY}};

Personas Describe(const StorageCommon& save) {
  return {.PlayerId = save.playerId,
          .PlayerType = !save.facebookId->empty(),
          .Country = save.country,
          .Platform = "android",  // the servers know no desktop
          .InstalledAt = save.installedAt,
          .ClientVersion = save.naviveVersion,
          .ResVersion = save.resVersion,
          .DeviceId = save.deviceId,
          .DeviceMemory = std::to_string(DeviceHelper::GetTotalMemory()),
          .DeviceModel = DeviceHelper::GetDeviceModel(),
          .DeviceType = DeviceHelper::GetDeviceType(),
          .DeviceOsVersion = DeviceHelper::GetOSVersion(),
          .DeviceLanguage = DeviceHelper::GetLanguage(),
          .NetworkType = std::string(NameOf(DeviceHelper::GetNetworkStatus())),
          .Email = save.email,
          .FacebookEmail = save.facebookEmail,
          .FacebookName = save.facebookName,
          .FacebookId = save.facebookId,
          .SourceNetwork = save.marketing.network,
          .SourceCampaign = save.marketing.campaign,
          .SourceAdgroup = save.marketing.adGroup,
          .SourceCreative = save.marketing.creative,
          .LastPayDate = save.lastRevenueTime,
          .IapTotal = save.revenueUSDCents,
          .IapCount = save.revenueCount};
}

std::string Squeezed(std::string_view text) {
  std::string plain;
  for (unsigned char letter : text) {
    if (!std::isspace(letter)) plain += char(std::tolower(letter));
  }
  return plain;
}

}  // namespace

void PlayerPropertiesManager::Init(Callback<bool> onFetched) {
  started_ = true;
  const auto cached = Base64::Decode(Preferences::Shared().GetText(PLAYER_PROPERTIES_KEY));
  if (!cached || !FromWire(personas_, *cached)) personas_ = {};
  Sync(std::move(onFetched));
  Upload();
  FetchPlayerPurchaseType();
}

void PlayerPropertiesManager::Sync(Callback<bool> onFetched) {
  if (std::exchange(syncLock_, true)) return onFetched(false);
  RemoteConfigHooks::FetchDataAsync();
  const auto onReply = [this, onFetched](const SGetPersonas& reply) {
    syncLock_ = false;
    if (reply.Personas) {
      MeasureAbsence(reply.Personas->LastLoginDate);
      personas_ = *reply.Personas;
    }
    fetched_ = true;
    Preferences::Shared().SetText(PLAYER_PROPERTIES_KEY, Base64::Encode(ToWire(personas_)));
    onFetched(true);
  };
  const auto onError = [this, onFetched](const ApiError& error) {
    syncLock_ = false;
    Log::Warning("get personas " + error.Text());
    onFetched(false);
  };
  APIManager::Instance().Send(CGetPersonas{}, {this, onReply}, {this, onError});
}

// Once for each visit, as it begins: the longer that lasts, the further its date lies back.
void PlayerPropertiesManager::MeasureAbsence(uint64_t lastVisit) {
  if (lastVisit == 0 || (fetched_ && lastVisit == personas_.LastLoginDate)) return;
  secondsAway_ = (APIManager::Instance().GetServerTime() - int64_t(lastVisit)) / 1000;
}

void PlayerPropertiesManager::Upload() {
  uploadTimer_ = 0;
  APIManager::Instance().Send(CUpdatePersonas{.Personas = Describe(CommonSave())}, {},
                              [](const ApiError& error) { Log::Warning("update personas " + error.Text()); });
}

bool PlayerPropertiesManager::PlayerPurchaseTypeMarketingOverride() const {
  return CommonSave().adsUserGroupMarketingOverride;
}

void PlayerPropertiesManager::FetchPlayerPurchaseType() {
  const StorageCommon& save = CommonSave();
  const auto stored = PlayerPurchaseType(*save.adsPredictUserGroup);
  if (save.revenueUSDCents != 0) {
    type_ = PAID;
    return;
  }
  const bool overridden = save.adsUserGroupMarketingOverride && stored > UNKNOWN;
  if (type_ == UNKNOWN || overridden) type_ = stored;
  if (overridden || !FirebaseState::Instance().Initialized) return;

  RemoteConfigHooks::FetchDataAsync();
  const auto affirmed =
      std::ranges::find_if(Predictions, [](const auto& row) { return RemoteConfigHooks::GetRemoteBool(row.first); });
  if (affirmed != std::end(Predictions)) type_ = affirmed->second;
}

PlayerPurchaseType PlayerPropertiesManager::TypeOfCampaign(std::string_view campaign, std::string_view groups) {
  const std::string name = Squeezed(campaign);
  const Json table = Json::Parse(groups);
  for (const auto& [part, value] : table.Members()) {
    const int type = value.IsString() ? CommonUtils::Parse<int>(value.AsString()) : int(value.AsInt());
    if (type >= 1 && name.find(Squeezed(part)) != name.npos) return PlayerPurchaseType(type);
  }
  return UNKNOWN;
}

void PlayerPropertiesManager::FetchMarketingOverrides(Callback<PlayerPurchaseType> onAnswer) {
  const std::string campaign = CommonSave().marketing.campaign;
  if (campaign.empty()) return onAnswer(UNKNOWN);
  APIManager::Instance().Send(
      CGetConfig{.Route = "campaigns_group"},
      [=](const SGetConfig& reply) { onAnswer(TypeOfCampaign(campaign, reply.Config ? reply.Config->Json : "")); },
      [=](const ApiError& error) {
        Log::Warning("campaigns_group " + error.Text());
        onAnswer(UNKNOWN);
      });
}

void PlayerPropertiesManager::Override(PlayerPurchaseType type) {
  if (type == UNKNOWN || type_ == PAID) return;
  type_ = type;
  CommonSave().adsPredictUserGroup = int(type);
  CommonSave().adsUserGroupMarketingOverride = true;
}

void PlayerPropertiesManager::OnUpdate() {
  if (!started_) return;
  if ((syncTimer_ += GameClock().RealDelta()) >= SYNC_INTERVAL) {
    syncTimer_ = 0;
    Sync();
    FetchPlayerPurchaseType();
    if (type_ != PAID) FetchMarketingOverrides({this, &PlayerPropertiesManager::Override});
  }
  if ((uploadTimer_ += GameClock().RealDelta()) >= UPLOAD_INTERVAL) Upload();
}

}  // namespace larkmoor
