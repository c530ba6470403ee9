#pragma once
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

#include "engine/types/Record.h"

namespace larkmoor::server {

ENUM(Fault, none, delay, hang, error, status, garbage, drop, cut)

// What the server is told to do wrong, to see how the game bears it. Any thread may use it.
class Misbehaviour {
 public:
  static constexpr std::string_view Help =
      R"(FAULT [on REQUEST] [times N], or "behave" to end all of them; downloads are the request "files"
  delay MILLISECONDS   answers late
  hang                 does nothing and never answers
  error CODE           does nothing and refuses with this error code
  status CODE          does nothing and answers with this HTTP status
  garbage              does nothing and answers nonsense
  drop                 does nothing and cuts the connection
  cut                  does what was asked, then cuts the connection
)";

  static constexpr std::string_view Files = "files";  // the REQUEST for all downloads

  struct Rule {
    Fault fault = Fault::none;
    int number = 0;
    std::string request;  // empty: all
    int times = -1;       // -1: for ever
  };

  void Tell(const std::string& rule);   // "error 18 on CLogin times 2"; throws if it makes no sense
  Rule Take(std::string_view request);  // the latest one that fits

 private:
  std::mutex guard_;
  std::vector<Rule> rules_;
};

}  // namespace larkmoor::server
