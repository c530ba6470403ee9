#pragma once
#include <functional>
#include <map>
#include <string>

namespace larkmoor {

enum class AD_Type;
enum class CommonMonetizationAdEventFailedReason;

// For each kind of advert, the tests that can refuse one. They are asked in the order of their reasons.
class AdGates {
 public:
  using Reason = CommonMonetizationAdEventFailedReason;
  using FailDelegate = std::function<bool(const std::string& placement)>;  // true refuses

  void RegisterFailDelegate(AD_Type kind, Reason reason, FailDelegate test);  // in place of the one before
  bool Fails(AD_Type kind, Reason reason, const std::string& placement) const;
  // `withBI` reports a refusal of a video or an interstitial, once the asking has stopped. --trace tells each new one.
  bool Pass(AD_Type kind, const std::string& placement, bool withBI);

 private:
  Reason Refusal(AD_Type kind, const std::string& placement) const;

  std::map<AD_Type, std::map<Reason, FailDelegate>> fails_;
  std::map<std::string, Reason> last_;  // by placement
};

}  // namespace larkmoor
