#include "game/sdk/protocol/Invite.h"

#include "server/Route.h"

namespace larkmoor::server {
namespace {

// Every player tells of their first level. This server hands out no codes, so there is nobody to thank.
Outcome InviteFinished(Call&, const CInviteFinished& request, SInviteFinished&) {
  if (!request.InviteCode.empty()) return {ErrorCode::ParameterError, "there is no such invitation"};
  return {};
}
ROUTE(InviteFinished);

}  // namespace
}  // namespace larkmoor::server
