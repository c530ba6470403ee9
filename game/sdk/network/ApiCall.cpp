/*
 * Settles how long a request may wait, and turns a reply's body into the typed reply; a body that
 * can't be opened or parsed becomes an UnknownError with a warning.
 */
#include "game/sdk/network/ApiCall.h"

#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/analytics/BiEventCommon.h"
#include "game/sdk/core/ConfigurationController.h"
#include "game/sdk/protocol/Body.h"

namespace larkmoor {

// The configured value can only lengthen the entry's: 10 with 30 configured gives 30, while 60
// stays 60.
int ApiCall::Timeout() const { return std::max(entry->timeout, ConfigurationController::Instance().APIServerTimeout); }

bool ApiCall::ReadReply(const Body& body, std::string_view secret) {
  const auto plain = body.Open(secret);
  replied_ = plain && FromWire(Reply(), *plain);
  if (replied_) return true;
  outcome = {ErrorCode::UnknownError, "the reply to " + std::string(name) + " is damaged"};
  Log::Warning(outcome.message);
  if (name != "CSendEvents")  // or each failed report would make another
    BIManager::SendErrorEvent({.Protocol = std::string(name), .Errno = "DamagedReply", .Errmsg = outcome.message});
  return false;
}

}  // namespace larkmoor
