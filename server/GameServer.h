#pragma once
#include <memory>
#include <string>

#include "server/Misbehaviour.h"
#include "server/Settings.h"

namespace larkmoor::server {

class Desk;
class HttpServer;
struct Asked;
struct Reply;

// Answers the game's requests, on threads of its own and on this machine only, from its making until its end.
// What it answers is in routes/; docs/server.md tells the rest.
class GameServer {
 public:
  using Settings = server::Settings;

  explicit GameServer(Settings settings);  // throws if the port is taken
  ~GameServer();

  std::string Address() const;  // "http://127.0.0.1:40000"

  Misbehaviour misbehaviour;

 private:
  Reply Answer(const Asked& asked);
  Reply AnswerRequest(const Asked& asked);
  Reply AnswerPage(const Asked& asked);

  const Settings settings_;
  const std::unique_ptr<Desk> desk_;
  std::unique_ptr<HttpServer> http_;
};

}  // namespace larkmoor::server
