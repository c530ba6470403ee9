#include "game/sdk/protocol/Others.h"
#include "server/Route.h"

namespace larkmoor::server {
namespace {

Outcome HeartBeat(Call& call, const CHeartBeat&, SHeartBeat& reply) {
  reply.Timestamp = call.now;
  return {};
}
ROUTE(HeartBeat);

}  // namespace
}  // namespace larkmoor::server
