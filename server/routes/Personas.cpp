#include "game/sdk/protocol/Personas.h"

#include "server/DeviceIds.h"
#include "server/Limits.h"
#include "server/Players.h"

namespace larkmoor::server {
namespace {

SERVER_TABLE("CREATE TABLE IF NOT EXISTS personas (player INTEGER PRIMARY KEY, message BLOB NOT NULL)");

// What the game has told, and over it what the server knows better.
Personas PersonasOf(Call& call) {
  Personas personas;
  const auto row = call.db.First("SELECT message FROM personas WHERE player = ?", call.player);
  if (row && !FromWire(personas, row->Text(0))) personas = {};
  const Players::Visits visits = Players::VisitsOf(call);
  personas.PlayerId = call.player;
  personas.LastLoginDate = visits.previous;
  personas.LoginCount = visits.count;
  personas.LoginDays = visits.days;
  return personas;
}

Outcome GetPersonas(Call& call, const CGetPersonas&, SGetPersonas& reply) {
  reply.Personas = PersonasOf(call);
  return {};
}
ROUTE(GetPersonas);

Outcome UpdatePersonas(Call& call, const CUpdatePersonas& request, SUpdatePersonas& reply) {
  if (!request.Personas) return {ErrorCode::ParameterError, "there is no record"};
  Personas told = *request.Personas;
  DeviceIds::HideIn(told);
  const std::string message = ToWire(told);
  if (message.size() > Limits::Personas) return {ErrorCode::ParameterError, "the record is too long"};
  call.db.Run("REPLACE INTO personas VALUES (?, CAST(? AS BLOB))", call.player, message);
  reply.Personas = PersonasOf(call);
  return {};
}
ROUTE(UpdatePersonas);

}  // namespace
}  // namespace larkmoor::server
