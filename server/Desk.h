#pragma once
#include "game/sdk/protocol/Body.h"
#include "server/Route.h"
#include "server/Settings.h"

namespace larkmoor::server {

// Where every request comes to, whatever brought it: checks the token, and lets the route answer. For any thread.
class Desk {
 public:
  struct Answer {
    Outcome outcome;
    std::string reply;  // the message's bytes
  };

  explicit Desk(const Settings& settings)
      : settings_(settings), shared_(settings.data / "server.db", settings.renewsDatabase) {}

  // `sender` is the address that it comes from, if that is known.
  Answer Ask(const Route& route, std::string_view token, const Body& body, std::string sender);
  Reply Ask(const Page& page, const Asked& asked);

 private:
  static void Keep(Call& call);
  Call CallWith(Transaction& db) const { return {db, settings_, settings_.now()}; }

  const Settings& settings_;
  SharedDatabase shared_;
};

}  // namespace larkmoor::server
