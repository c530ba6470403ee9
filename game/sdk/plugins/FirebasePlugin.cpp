#include "game/sdk/plugins/FirebasePlugin.h"

#include "engine/platform/Preferences.h"
#include "game/core/Format.h"
#include "game/sdk/core/RemoteConfigHooks.h"
#include "game/sdk/core/Utils.h"

namespace larkmoor {
namespace {

constexpr char RunningTotalKey[] = "vezaro_ac_30_ad_revenue";
constexpr char TodaysTotalKey[] = "vezaro_ac_25_ad_revenue_per_day", DateKey[] = "vezaro_ac_25_ad_revenue_date";
constexpr float Cent = 0.01f;
constexpr const char* ThresholdEvents[] = {"AdLTV_OneDay_Top10Percent", "AdLTV_OneDay_Top20Percent",
                                           "AdLTV_OneDay_Top30Percent", "AdLTV_OneDay_Top40Percent",
                                           "AdLTV_OneDay_Top50Percent"};

bool Send(const std::string& line) {
  if (!FirebaseState::Instance().Initialized) return false;
  WriteProviderLog("analytics", line);
  return true;
}

bool SendValue(std::string_view event, float dollars) { return Send(Format("{0} {1:0.####} USD", event, dollars)); }

std::string LocalDate() {  // "20270131"
  std::string date = Utils::GetTimeStampDateString(Utils::TotalMilliseconds());
  date.erase(date.find(' '));
  std::erase(date, '-');
  return date;
}

}  // namespace

void FirebasePlugin::Initialize() { FirebaseState::Instance().Initialized = true; }  // a log is ready at once

void FirebasePlugin::TrackEvent(std::string_view eventId, int64_t, std::string_view info) {
  Send(Format("{0} param={1}", eventId, info));
}

void FirebasePlugin::TrackAdRevenue(double revenue) {
  if (revenue < 0) return;
  AddToRunningTotal(float(revenue));
  AddToTodaysTotal(float(revenue));
}

void FirebasePlugin::AddToRunningTotal(float revenue) {
  Preferences& kept = Preferences::Shared();
  const float total = kept.GetFloat(RunningTotalKey) + revenue;
  const bool reported = total >= Cent && SendValue("Total_Ads_Revenue_001", total);
  kept.SetFloat(RunningTotalKey, reported ? 0 : total);
}

void FirebasePlugin::AddToTodaysTotal(float revenue) {
  Preferences& kept = Preferences::Shared();
  const std::string today = LocalDate();
  const float before = kept.GetText(DateKey) == today ? kept.GetFloat(TodaysTotalKey) : 0, now = before + revenue;
  kept.SetText(DateKey, today);
  kept.SetFloat(TodaysTotalKey, now);

  const std::vector<float> thresholds = RemoteConfigHooks::AdRevenueThresholds();
  for (size_t i = 0; i < std::min(thresholds.size(), std::size(ThresholdEvents)); ++i) {
    if (before < thresholds[i] && thresholds[i] <= now) SendValue(ThresholdEvents[i], thresholds[i]);
  }
}

}  // namespace larkmoor
