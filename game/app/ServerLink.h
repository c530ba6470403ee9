#pragma once
#include <memory>

namespace engine {
struct Options;
}

namespace larkmoor {

namespace server {
class GameServer;
}

// Gives the game its server for as long as it lives: the one that --server or the deployment names, none with
// --offline, and otherwise one inside this program, which keeps its players beside the save and follows the game's
// clock. Scripts tell that one to misbehave: `server error 18 on CLogin times 2`.
class ServerLink {
 public:
  explicit ServerLink(const engine::Options& options);
  ~ServerLink();

 private:
  std::shared_ptr<server::GameServer> own_;
};

}  // namespace larkmoor
