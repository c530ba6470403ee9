#include "game/sdk/protocol/UserComplain.h"
#include "server/Route.h"

namespace larkmoor::server {
namespace {

// The home screen asks each time it opens. This server takes no letters to support, so no answer ever waits.
Outcome CheckUserComplainMessage(Call&, const CCheckUserComplainMessage&, SCheckUserComplainMessage&) { return {}; }
ROUTE(CheckUserComplainMessage);

}  // namespace
}  // namespace larkmoor::server
