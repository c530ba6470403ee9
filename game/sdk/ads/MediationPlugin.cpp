#include "game/sdk/ads/MediationPlugin.h"

#include <algorithm>

#include "game/sdk/ads/AdConfig.h"
#include "game/sdk/core/DelayActionManager.h"
#include "game/sdk/plugins/AdjustPlugin.h"
#include "game/sdk/plugins/FirebasePlugin.h"
#include "game/sdk/plugins/SDK.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"

namespace larkmoor {
namespace {

constexpr int LoadPauseMilliseconds = 2000;
constexpr int MostDoublings = 4;  // of that pause, while the network has nothing
constexpr char PlayerIdWatch[] = "player id";

void TrackAdRevenue(double dollars, const std::string& adUnit, const std::string& placement) {
  const SDK& sdk = SDK::GetInstance();
  if (sdk.adjustPlugin) sdk.adjustPlugin->TrackAdRevenue(dollars, MediationPlugin::Name, adUnit, placement);
  if (sdk.firebasePlugin) sdk.firebasePlugin->TrackAdRevenue(dollars);
}

}  // namespace

void MediationPlugin::Configure(const AdsPluginInfo& info) {
  const auto take = [this](AD_Type type, const std::vector<AdPlacement>& placements) {
    if (!placements.empty()) formats_[type] = {placements.front().id};
  };
  take(AD_Type::RewardVideo, info.rewarded);
  take(AD_Type::Interstitial, info.interstitial);
  take(AD_Type::Banner, info.banner);
  take(AD_Type::Mrec, info.mrec);
}

void MediationPlugin::Initialize(AdsEventDispatcher& events) {
  events_ = &events;
  HouseAds::Instance().notices.Add(this, &MediationPlugin::OnNotice);
  Load(AD_Type::RewardVideo);
  Repeat(PlayerIdWatch, 1, 1, [this] { HandOverPlayerId(); });
}

void MediationPlugin::HandOverPlayerId() {
  const uint64_t id = CommonSave().playerId;
  if (id == 0) return;
  HouseAds::Instance().userId = std::to_string(id);
  Cancel(PlayerIdWatch);
}

void MediationPlugin::HandleLoad(AD_Type type) {
  if (type == AD_Type::Interstitial) Load(type);
}

void MediationPlugin::Load(AD_Type type) {
  if (!formats_.contains(type)) return;
  const AdFormat& format = formats_.at(type);
  const int pause = LoadPauseMilliseconds << std::clamp(format.failures - 1, 0, MostDoublings);
  DelayActionManager::DebounceInMainThread(format.unitId, pause, [type] { HouseAds::Instance().Load(type); });
}

bool MediationPlugin::IsAdsReady(AD_Type type) const { return HouseAds::Instance().IsReady(type); }

bool MediationPlugin::PlayAds(const AdsUnitDefine& unit, const std::string& placement) {
  if (!IsAdsReady(unit.m_Type)) return false;
  m_Need_Reward = false;
  placement_ = placement;
  HouseAds::Instance().Show(unit.m_Type);
  return true;
}

void MediationPlugin::SetView(AD_Type type, const AdView& view) {
  if (formats_.contains(type)) HouseAds::ShowView(type, view);
}

AdsUnitDefine MediationPlugin::UnitOf(AD_Type type) const {
  const AdConfig& config = AdConfig::Instance();
  const auto table = type == AD_Type::RewardVideo ? AdConfig::Rewarded : AdConfig::Interstitial;
  return {.m_Type = type,
          .m_PluginName = Name,
          .m_EcpmFloor = config.GetEcpmFloorByAdPlacementID(formats_.at(type).unitId),
          .m_Weight = config.GetWeightByPluginName(table, Name)};
}

void MediationPlugin::OnNotice(AD_Type type, HouseAds::Notice notice) {
  using enum HouseAds::Notice;
  AdsUnitDefine unit = UnitOf(type);
  AdFormat& format = formats_.at(type);
  switch (notice) {
    case Loaded:
      format.failures = 0;
      return events_->onAdsLoadFinish(unit, true);
    case LoadFailed:
      ++format.failures;
      events_->onAdsLoadFinish(unit, false);
      return Load(type);
    case Expired:
      events_->onAdsAvailabilityChanged(unit, false);
      return Load(type);
    case Displayed:
      events_->onAdsImpression(unit);
      return TrackAdRevenue(unit.m_EcpmFloor / 1000.0, format.unitId, placement_);
    case Clicked:
      return events_->onAdsClick(unit);
    case Rewarded:
      m_Need_Reward = true;
      return;
    case DisplayFailed:
    case Closed:
      unit.m_Need_Reward = std::exchange(m_Need_Reward, false);
      events_->onAdsPlayFinish(unit);
      return Load(type);
  }
}

}  // namespace larkmoor
