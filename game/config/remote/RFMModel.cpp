#include "game/config/remote/RFMModel.h"

#include "game/config/HotelConfigManager.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHotel.h"

namespace larkmoor {

ClientType RFMModel::GetClientTypeByRFM() const {
  if (DebugClientType) return *DebugClientType;
  const StorageCommon& save = CommonSave();
  const CountryRFMConfig* average = HotelConfigManager::Instance().GetCountryRFMConfig(*save.country);
  if (!average) return ClientType::New;

  const auto daysSince = [](int64_t time) { return Utils::GetDayInterval(Utils::GetTimeStampSeconds(), time / 1000); };
  const bool paid = save.revenueCount > 0;
  const int recency = paid ? daysSince(save.lastRevenueTime) : save.installedAt == 0 ? 0 : daysSince(save.installedAt);
  const float frequency = float(save.revenueCount) / std::max(daysSince(HotelSave().firstRevenueTime), 1);
  const float dollars = paid ? save.revenueUSDCents / 100.f : 0;

  const bool lately = recency <= average->RFMModelRAverage, often = frequency >= average->RFMModelFAverage;
  using enum ClientType;
  if (dollars >= average->RFMModelMAverage)
    return often ? (lately ? HighValue : HighBack) : (lately ? HighDeep : HighStay);
  return often ? (lately ? Potential : NormalMaintance) : (lately ? New : Lose);
}

}  // namespace larkmoor
