#include "game/sdk/analytics/ReportSnapshot.h"

#include "engine/platform/Device.h"
#include "game/core/Format.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/core/DeviceHelper.h"
#include "game/sdk/core/TorvelNativeBridge.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageManager.h"

namespace larkmoor {
namespace {

// Asked once: the system reads some of it from files.
const BiEventFacts& Machine() {
  static const BiEventFacts machine{
      .Platform = DeviceHelper::GetPlatform(),
      .Environment = "prod",
      .ClientVersion = std::to_string(TorvelNativeBridge::GetVersionCode()),
      .DeviceOsName = DeviceHelper::GetOSName(),
      .DeviceOsVersion = DeviceHelper::GetOSVersion(),
      .DeviceLanguage = DeviceHelper::GetLanguage(),
      .DeviceMemory = std::to_string(DeviceHelper::GetTotalMemory()),
      .DeviceModel = DeviceHelper::GetDeviceModel(),
      .DeviceTimezone = Format("{0:0.##}", Device::StandardZoneOffset(GameClock().DeviceTime() / 1000) / 3600.0),
      .DeviceType = DeviceHelper::GetDeviceType(),
      .Ip = DeviceHelper::GetLocalIp(),
      .ClientVersionName = TorvelNativeBridge::GetVersionName()};
  return machine;
}

}  // namespace

BiEventFacts ReportSnapshot::Take(uint64_t sequence) {
  const StorageCommon& save = CommonSave();
  const StorageManager& storage = StorageManager::Instance();
  const AccountManager& account = AccountManager::Instance();
  const APIManager& api = APIManager::Instance();

  BiEventFacts facts = Machine();
  facts.PlayerId = save.playerId;
  facts.PlayerType = account.HasBindFacebook() ? PlayerType::Facebook
                     : account.HasBindEmail()  ? PlayerType::Email
                                               : PlayerType::Guest;
  facts.PlayerName = save.name;
  facts.PlayerEmail = save.email;
  facts.FacebookId = save.facebookId;
  facts.FacebookEmail = save.facebookEmail;
  facts.FacebookName = save.facebookName;
  facts.RevenueUsdCents = save.revenueUSDCents;
  facts.ResourceVersion = save.resVersion;
  facts.InstalledAt = save.installedAt;
  facts.CreatedAt = api.GetServerTime();
  facts.AdjustId = save.adjustId;
  facts.Adid = save.adid;
  facts.Idfa = save.idfa;
  facts.DeviceId = DeviceHelper::GetDeviceId();
  facts.DeviceScreenResolution = DeviceHelper::GetResolution();
  facts.DeviceCountry = save.country;
  facts.NetworkType = NameOf(DeviceHelper::GetNetworkStatus());
  facts.LocalVersion = storage.LocalVersion();
  facts.RemoteVersionAck = storage.RemoteVersionACK();
  facts.RemoteVersionLocal = storage.RemoteVersionSYN();
  facts.HasLogin = api.HasLogin();
  facts.HasNetwork = api.HasNetwork();
  facts.UserGroupAd = uint32_t(*save.adsPredictUserGroup);
  facts.UserGroups = UserGroups();
  facts.CampaignTypeCode = save.campaignTypeCode;
  facts.Sequence = sequence;
  return facts;
}

void ReportSnapshot::Renew(BiEventFacts& facts) {
  facts.PlayerId = CommonSave().playerId;
  if (std::string group = TestGroup(); !group.empty()) facts.Abtests = std::move(group);
}

}  // namespace larkmoor
