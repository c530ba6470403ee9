#pragma once
#include <map>

#include "game/sdk/plugins/PluginsInfoManager.h"
#include "game/sdk/plugins/Providers.h"

namespace larkmoor {

struct StorageCommon;

// Counts where players come from, and what they do and earn. Only events that have a token are sent.
class AdjustPlugin : public IDataStatProvider {
 public:
  static constexpr char Key[] = "Adjust";

  // What has brought this player.
  struct Attribution {
    std::string adid, trackerName, trackerToken, network, campaign, adgroup, creative, clickLabel;
  };

  void Initialize() override;

  // The members of `info` go with the event. A "purchase" needs "price", "currency", "transactionId" and "isTest".
  void TrackEvent(std::string_view eventName, int64_t secondsInUTC, std::string_view info) override;
  void TrackEventWithToken(std::string_view eventToken) { Send(eventToken); }
  void TrackAdRevenue(double revenue, std::string_view network, std::string_view adUnit, std::string_view placement);

  // These go with all that follows.
  void SetPartnerParameter(const std::string& key, std::string value) { parameters_["partner." + key] = value; }
  void SetSessionParameter(const std::string& key, std::string value) { parameters_[key] = value; }
  void SetPushToken(std::string_view token);

  std::string GetTrackerToken(std::string_view name) const;  // empty if there is none
  std::string GetTrackerUrl(std::string_view name) const override;
  std::string GetTrackeeID() const override { return attribution_ ? attribution_->adid : ""; }

  void OnAttributionChanged(Attribution attribution);  // the service's notice
  void ShareWith(StorageCommon& save);                 // each learns from the other what it doesn't know yet

 private:
  void Send(std::string_view what) const;

  AdjustConfigInfo config_;
  std::map<std::string, std::string> parameters_;
  std::optional<Attribution> attribution_;
  std::string inviteCode_;
};

}  // namespace larkmoor
