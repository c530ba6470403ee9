#pragma once
#include <string_view>

namespace larkmoor {

// Where and how a request travels. The game and its server read the same rows.
struct APIEntry {
  std::string_view uri = "/";
  std::string_view method = "POST";   // goes into the header x-method: to HTTP, every request is a POST
  std::string_view scheme = "https";  // "ws" and "wss" take the push socket while that is open
  int timeout = 10;                   // seconds; the deployment's own counts where that is longer
  bool gzip = false;                  // when the body is long
  bool ignoreAuth = false;            // needs no login
};

namespace APIConfig {

const APIEntry* Find(std::string_view request);  // by its name, "CHeartBeat"; none if it has no row

}  // namespace APIConfig

}  // namespace larkmoor
