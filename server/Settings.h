#pragma once
#include <cstdint>
#include <filesystem>
#include <functional>
#include <string>

#include "engine/platform/ProgramFiles.h"

namespace larkmoor::server {

struct Settings {
  std::filesystem::path data;  // the server's own folder
  std::string secret;
  int port = 0;                  // 0: any that is free
  std::string country;           // where its players are, such as "DE", if it knows
  std::string address;           // "https://play.example.org", of a proxy in front that tells where requests come from
  std::function<int64_t()> now;  // milliseconds since 1970, asked on its threads; none: the system's clock
  // The operator's files, and the bundles that it hands out.
  std::filesystem::path content = engine::ProgramFiles("server"), resources = engine::ProgramFiles("resources");
  bool renewsDatabase = false;     // if it is damaged: for the server inside the game, whose player has the save
  int64_t reportBytes = 64 << 20;  // of the latest reports; the server inside the game must not fill a player's disk
};

}  // namespace larkmoor::server
