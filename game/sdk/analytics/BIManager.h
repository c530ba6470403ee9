#pragma once
#include <exception>
#include <string>
#include <string_view>

#include "engine/core/Callback.h"
#include "game/sdk/analytics/CommonEventType.h"
#include "game/sdk/analytics/ReportText.h"

namespace larkmoor {

enum class CommonMonetizationAdEventPlacement;  // CommonEventNames.h
namespace BiEventCommon {
struct ErrorEvent;
struct Payload;
}  // namespace BiEventCommon

// Where all reports end, and the reports of the services: logins, downloads, live events, adverts, purchases, errors.
// Any thread may send; the main thread takes it from there.
//
//   BIManager::SendCommonGameEvent(CommonGameEventType::DownloadFileStart, {name, size});
//   BIManager::SendCommonOpsEvent("OPS_EVENT_TYPE_WIN_STREAK", id, CommonOpsEventAction::Play);
class BIManager {
 public:
  static void SendCommonGameEvent(CommonGameEventType type, const ReportParams& params = {});
  static void SendCommonOpsEvent(std::string_view eventType, const ReportText& eventId, CommonOpsEventAction action,
                                 const ReportParams& params = {});
  static void SendCommonMonetizationAdEvent(CommonMonetizationAdEventType type, std::string_view placement,
                                            CommonMonetizationAdEventFailedReason reason = {},
                                            const ReportParams& params = {});
  static void SendCommonMonetizationAdEvent(CommonMonetizationAdEventType type,
                                            CommonMonetizationAdEventPlacement placement,
                                            CommonMonetizationAdEventFailedReason reason = {},
                                            const ReportParams& params = {});
  static void SendCommonMonetizationIAPEvent(CommonMonetizationIAPEventType type, std::string_view placement,
                                             CommonMonetizationIAPEventFailedReason reason, std::string_view productId,
                                             std::string_view transactionId, const ReportParams& params = {});
  static void SendDebugEvent(const ReportExtras& infos);
  static void SendCommonEvent(const BiEventCommon::Payload& payload);

  // At most ten errors are reported in ten seconds.
  static void SendErrorEvent(std::string_view kind, std::string_view message);
  static void SendErrorEvent(BiEventCommon::ErrorEvent error);
  // Logs and reports a failure, and those nested in it. `protocol` is the request that failed, if one did.
  static void SendException(const std::exception& failure, std::string_view protocol = {});

  // Tells the outside providers of a milestone, if it is one that they follow.
  static void onThirdPartyTracking(std::string_view name);

  // The entry for all of them: a message's name and its bytes.
  static void SendEvent(std::string_view payloadType, std::string payload);
  static engine::Signal<std::string_view, std::string_view>& Entered();  // tells of each, on the main thread
  static void LocalBackupImmediately();  // before something that the game may not survive
};

}  // namespace larkmoor
