#pragma once
#include <mutex>
#include <optional>

#include "game/sdk/protocol/Body.h"
#include "server/GameServer.h"
#include "server/Route.h"

namespace larkmoor::server {

// Where every request comes to, whatever brought it: checks the token, and lets the route answer. For any thread.
class Desk {
 public:
  struct Answer {
    Outcome outcome;
    std::string reply;  // the message's bytes
  };

  explicit Desk(const GameServer::Settings& settings) : settings_(settings) {}

  Answer Ask(const Route& route, std::string_view token, const Body& body);

 private:
  Database& Open();

  const GameServer::Settings& settings_;
  std::mutex guard_;
  std::unique_ptr<Database> db_;  // from the first request on: the game's start needn't wait for it
};

}  // namespace larkmoor::server
