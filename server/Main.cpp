#include <malloc.h>
#include <sys/resource.h>

#include <charconv>
#include <csignal>
#include <cstdio>
#include <ctime>
#include <set>

#include "engine/core/Log.h"
#include "game/sdk/protocol/PlayerId.h"
#include "game/sdk/protocol/Proofs.h"
#include "server/GameServer.h"
#include "server/Schema.h"
#include "server/Support.h"

namespace {
using namespace larkmoor::server;

constexpr char Help[] = R"(Larkmoor's game server. It prints its address, and listens on this machine only.

  --data DIR        keep the players in this folder
  --port N          without one, any that is free
  --address URL     where players reach it, through a proxy that says in X-Real-IP where each request comes from
  --country CC      where its players are, such as DE, for what depends on it
  --content DIR     the operator's files, in place of those that came with it
  --resources DIR   the bundles to hand out, likewise
  --reports MB      keep that much of the latest reports, and no more than 30 days of them; without it 4096
  --letters         print players' letters that nobody has answered, and end
  --reply ID TEXT   answer the player with this id, and end
  --misbehave RULE  for tests, as often as wanted: )";

struct Arguments {
  GameServer::Settings settings{.reportBytes = 4096ll << 20};
  std::vector<std::string> rules;
  bool letters = false;
  std::string player, reply;  // whom to answer, and what
};

// False unless the whole word is a number that fits.
template <class Number>
bool ReadNumber(std::string_view word, Number& number) {
  const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
  return error == std::errc() && end == word.data() + word.size();
}

std::optional<Arguments> Parse(std::span<char*> words) {
  Arguments given;
  if (!words.empty() && words.back() == std::string_view("--letters")) {
    given.letters = true;
    words = words.first(words.size() - 1);
  } else if (words.size() >= 3 && words[words.size() - 3] == std::string_view("--reply")) {
    given.player = words[words.size() - 2];
    given.reply = words.back();
    if (given.player.empty() || given.reply.empty()) return {};
    words = words.first(words.size() - 3);
  }
  for (; words.size() >= 2; words = words.subspan(2)) {
    const std::string name = words[0], value = words[1];
    if (name == "--data") {
      given.settings.data = std::filesystem::absolute(value);
    } else if (name == "--port") {
      uint16_t port;
      if (!ReadNumber(value, port)) return {};
      given.settings.port = port;
    } else if (name == "--address") {
      given.settings.address = value.substr(0, value.find_last_not_of('/') + 1);
    } else if (name == "--country") {
      given.settings.country = value;
    } else if (name == "--content") {
      given.settings.content = value;
    } else if (name == "--resources") {
      given.settings.resources = value;
    } else if (name == "--reports") {
      uint32_t megabytes;
      if (!ReadNumber(value, megabytes) || megabytes == 0) return {};
      given.settings.reportBytes = int64_t(megabytes) << 20;
    } else if (name == "--misbehave") {
      given.rules.push_back(value);
    } else {
      return {};
    }
  }
  if (!words.empty() || given.settings.data.empty()) return {};
  return given;
}

// Ordinary uploads find their memory where the last one has left it; only what is larger goes back to the system.
void KeepMemory() {
  mallopt(M_MMAP_THRESHOLD, 256 << 10);
  mallopt(M_TRIM_THRESHOLD, 64 << 20);
}

// What is wrong would be said at each request. Once a day will do.
void SayOnceADay() {
  engine::Log::SetSink([said = std::set<std::string>(), day = std::time_t()](auto, std::string_view line) mutable {
    const std::time_t today = std::time(nullptr) / 86'400;
    if (std::exchange(day, today) != today || said.size() > 10'000) said.clear();
    if (said.emplace(line).second) std::fprintf(stderr, "%.*s\n", int(line.size()), line.data());
  });
}

// The game's own server finds out later: its start needn't wait.
void CheckFiles(const GameServer::Settings& settings) {
  Schema::Open(settings.data / "server.db", false);
  if (!std::filesystem::exists(settings.content / "sessions.json"))
    throw std::runtime_error("there are no operator's files in " + settings.content.string());
}

int Answer(const Arguments& given) {
  const int64_t now = int64_t(std::time(nullptr)) * 1000;
  if (Support::Reply(given.settings.data, larkmoor::PlayerId::From(given.player), given.reply, now)) return 0;
  std::fprintf(stderr, "the player %s has written no letter\n", given.player.c_str());
  return 1;
}

}  // namespace

int main(int count, char** words) try {
  auto given = Parse({words + 1, words + count});
  if (!given) {
    std::fprintf(stderr, "%s%s", Help, Misbehaviour::Help.data());
    return 2;
  }
  if (given->letters) return std::fputs(Support::OpenLetters(given->settings.data).c_str(), stdout) < 0;
  if (!given->player.empty()) return Answer(*given);
  KeepMemory();
  SayOnceADay();
  rlimit files;  // each connection takes one
  getrlimit(RLIMIT_NOFILE, &files);
  files.rlim_cur = files.rlim_max;
  setrlimit(RLIMIT_NOFILE, &files);

  sigset_t ends;
  sigemptyset(&ends);
  sigaddset(&ends, SIGINT);
  sigaddset(&ends, SIGTERM);
  pthread_sigmask(SIG_BLOCK, &ends, nullptr);  // before there are threads, so that none of them hears these

  CheckFiles(given->settings);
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
