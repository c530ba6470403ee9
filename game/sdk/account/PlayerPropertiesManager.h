#pragma once
#include <optional>

#include "game/core/Manager.h"
#include "game/sdk/protocol/Personas.h"

namespace larkmoor {

enum class PlayerPurchaseType { UNKNOWN, PAID, HIGH_POSSIBILITY_TO_PAY, LOW_POSSIBILITY_TO_PAY, NO_POSSIBILITY_TO_PAY };

// What the server knows of the player for choosing offers and events, and how likely they are to pay. From the first
// Init on it keeps both up to date by itself.
class PlayerPropertiesManager : public Manager<PlayerPropertiesManager> {
 public:
  static constexpr float SYNC_INTERVAL = 120, UPLOAD_INTERVAL = 300;  // seconds

  void Init(Callback<bool> onFetched = {});  // after a login
  void Sync(Callback<bool> onFetched = {});  // fails while another runs
  void Upload();

  bool IsInitialized() const { return fetched_; }
  const Personas& PlayerProperties() const { return personas_; }  // as last fetched, in this run or an earlier one

  // Between the last visit and this one; none until the server has answered in this run.
  std::optional<int64_t> SecondsAway() const { return secondsAway_; }

  PlayerPurchaseType PurchaseType() const { return type_; }
  bool PlayerPurchaseTypeMarketingOverride() const;  // it comes from the campaign that has brought the player
  void FetchPlayerPurchaseType();
  void FetchMarketingOverrides(Callback<PlayerPurchaseType> onAnswer);

  // By a JSON object of parts of campaigns' names, in any case and spacing, and their types. The first that fits wins.
  static PlayerPurchaseType TypeOfCampaign(std::string_view campaign, std::string_view groups);

  void OnUpdate() override;

 private:
  void Override(PlayerPurchaseType type);

  void MeasureAbsence(uint64_t lastVisit);

  Personas personas_;
  std::optional<int64_t> secondsAway_;
  PlayerPurchaseType type_ = PlayerPurchaseType::UNKNOWN;
  float syncTimer_ = 0, uploadTimer_ = 0;
  bool started_ = false, syncLock_ = false, fetched_ = false;
};

}  // namespace larkmoor
