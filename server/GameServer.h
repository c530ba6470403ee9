#pragma once
#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <string>

#include "server/Misbehaviour.h"

namespace larkmoor::server {

// Answers the game's requests, on threads of its own and on this machine only, from its making until its end.
// What it answers is in routes/; docs/server.md tells the rest.
class GameServer {
 public:
  struct Settings {
    std::filesystem::path data;  // its folder
    std::string secret;
    int port = 0;                     // 0: any that is free
    std::function<int64_t()> now;     // milliseconds since 1970, asked on its threads; none: the system's clock
    std::filesystem::path content;    // the operator's files; none: content/server
    std::filesystem::path resources;  // the bundles that it hands out; none: those of the build
  };

  explicit GameServer(Settings settings);  // throws if the port is taken
  ~GameServer();

  std::string Address() const;  // "http://127.0.0.1:40000"

  Misbehaviour misbehaviour;

 private:
  class Listener;
  std::unique_ptr<Listener> listener_;
};

}  // namespace larkmoor::server
