#include <sys/resource.h>

#include <csignal>
#include <cstdio>

#include "engine/core/Log.h"
#include "game/sdk/protocol/Proofs.h"
#include "server/GameServer.h"

namespace {
using namespace larkmoor::server;

constexpr char Help[] = R"(Larkmoor's game server. It prints its address, and listens on this machine only.

  --data DIR        keep the players in this folder
  --port N          without one, any that is free
  --country CC      where its players are, such as DE, for what depends on it
  --content DIR     the operator's files, in place of content/server
  --resources DIR   the bundles to hand out, in place of build/resources
  --reports MB      keep that much of the latest reports, and none for longer than 30 days; without it 4096
  --misbehave RULE  for tests, as often as wanted: )";

struct Arguments {
  GameServer::Settings settings{.reportBytes = 4096ll << 20};
  std::vector<std::string> rules;
};

std::optional<Arguments> Parse(std::span<char*> words) {
  Arguments given;
  for (; words.size() >= 2; words = words.subspan(2)) {
    const std::string name = words[0], value = words[1];
    if (name == "--data") {
      given.settings.data = std::filesystem::absolute(value);
    } else if (name == "--port") {
      given.settings.port = std::atoi(value.c_str());
      if (std::to_string(uint16_t(given.settings.port)) != value) return {};
    } else if (name == "--country") {
      given.settings.country = value;
    } else if (name == "--content") {
      given.settings.content = value;
    } else if (name == "--resources") {
      given.settings.resources = value;
    } else if (name == "--reports") {
      given.settings.reportBytes = int64_t(std::max(1, std::atoi(value.c_str()))) << 20;
    } else if (name == "--misbehave") {
      given.rules.push_back(value);
    } else {
      return {};
    }
  }
  if (!words.empty() || given.settings.data.empty()) return {};
  return given;
}

}  // namespace

int main(int count, char** words) try {
  auto given = Parse({words + 1, words + count});
  if (!given) {
    std::fprintf(stderr, "%s%s", Help, Misbehaviour::Help.data());
    return 2;
  }
  rlimit files;  // each connection takes one
  getrlimit(RLIMIT_NOFILE, &files);
  files.rlim_cur = files.rlim_max;
  setrlimit(RLIMIT_NOFILE, &files);

  sigset_t ends;
  sigemptyset(&ends);
  sigaddset(&ends, SIGINT);
  sigaddset(&ends, SIGTERM);
  pthread_sigmask(SIG_BLOCK, &ends, nullptr);  // before there are threads, so that none of them hears these

  given->settings.secret = larkmoor::ReadApiSecret(given->settings.data);
  GameServer server(given->settings);
  for (const std::string& rule : given->rules) server.misbehaviour.Tell(rule);
  std::printf("%s\n", server.Address().c_str());
  std::fflush(stdout);
  int signal;
  return sigwait(&ends, &signal);
} catch (const std::exception& failure) {
  engine::Log::Error(failure.what());
  return 1;
}
