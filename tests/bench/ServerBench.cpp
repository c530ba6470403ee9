/*
 * Measures how many uploads of a long save a server takes per second, and how much processor time
 * one costs it. The save comes from a scripted game, and its requests are sealed before the clock
 * starts. Then the server runs as a child process while threads log in one new player after
 * another and post that player's versions in order. The child must have ended before its processor
 * time can be read, so the results are worked out last.
 */
#include <httplib.h>
#include <sys/resource.h>

#include <atomic>
#include <thread>

#include "game/sdk/protocol/APIConfig.h"
#include "game/sdk/protocol/Account.h"
#include "game/sdk/protocol/Body.h"
#include "game/sdk/protocol/Profile.h"
#include "game/sdk/protocol/Proofs.h"
#include "tests/bench/Bench.h"
#include "tests/bench/Game.h"
#include "tests/game/Child.h"

using namespace larkmoor;

namespace {

constexpr char Secret[] = "bench";
constexpr uint64_t Versions = 64;  // of each player's save
constexpr int Connections = 16;
constexpr double Seconds = 5;

// A hundred kilobytes, as somebody has after a long game: three times that of a shorter one. It is too long for the
// packer to remember it from one time to the next.
std::string LongSave() {
  constexpr char Played[] = R"(until window Home/UIDecorationMain
debug unlock map 12
wait 5
debug enter room 3
wait 3
debug furnish room 2 8
debug open gates up to 49
debug join seasons
debug add coins 9000
debug add diamonds 200
debug add item 150 20
wait 2
debug add season items 40
autoplay 40
save)";
  const std::string log = bench::Game().Play(Played).log;
  // The save is the last line of the log that begins with a brace; the 1 skips the line break, so
  // `begin` is at the brace itself.
  const size_t begin = log.rfind("\n{") + 1;
  const std::string save = log.substr(begin, log.find('\n', begin) - begin);
  return "{\"a\":" + save + ",\"b\":" + save + ",\"c\":" + save + "}";
}

double CpuOfChildren() {  // milliseconds, of those that have ended
  rusage used;
  // The system adds a child to this sum only once it has ended and been waited for.
  getrusage(RUSAGE_CHILDREN, &used);
  return double(used.ru_utime.tv_sec + used.ru_stime.tv_sec) * 1000 +
         double(used.ru_utime.tv_usec + used.ru_stime.tv_usec) / 1000;
}

// A server as a program of its own, and players who have their uploads ready, so that only the server has to work.
class Uploads {
 public:
  explicit Uploads(const std::string& save) {
    for (uint64_t version = 0; version < Versions; ++version) {
      const Profile profile{.Json = save, .Version = version};
      // Each update names the version before it, so version 5 says 4, and the bodies have to be
      // posted in this order.
      bodies_.push_back(version == 0 ? Sealed(CCreateProfile{.Profile = profile})
                                     : Sealed(CUpdateProfile{.Profile = profile, .OldVersion = version - 1}));
    }
  }

  void Run(int connections = Connections) {
    const auto folder = std::filesystem::temp_directory_path() / ("larkmoor-bench-" + std::to_string(getpid()));
    setenv("LARKMOOR_API_SECRET", Secret, true);
    // The sum covers the children that ended earlier in this process too, so it is taken off again
    // below.
    const double before = CpuOfChildren();
    std::optional<Child> server(std::vector<std::string>{BuildFolder() / "bin/larkmoor-server", "--data", folder});
    // Set before the threads start, since they read it without a lock.
    address_ = server->Line();
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(Seconds);
    std::atomic<int> count = 0;
    std::vector<std::jthread> players;
    for (int first = 0; first < connections; ++first) {
      players.emplace_back([&, first] {
        // Steps by the number of connections, so that no two threads share a player: with 16,
        // thread 3 takes players 3, 19, 35 and so on.
        for (int player = first;; player += connections) {
          const std::string token = LogIn(std::to_string(player));
          for (const Body& body : bodies_) {
            if (std::chrono::steady_clock::now() > end) return;
            // The first body, known by its address, creates the profile; the others update it.
            Post(&body == &bodies_[0] ? "CCreateProfile" : "CUpdateProfile", token, body);
            ++count;
          }
        }
      });
    }
    // Destroying the threads joins them, so the server stays up until the last reply is in and
    // `count` is final.
    players.clear();
    // Ends the server, which has to come before the second CpuOfChildren, or its time would be
    // missing there.
    server.reset();
    std::filesystem::remove_all(folder);
    perSecond = count / Seconds;
    cpu = (CpuOfChildren() - before) / count;
  }

  double perSecond = 0, cpu = 0;  // the server's milliseconds for each

 private:
  template <class Request>
  static Body Sealed(const Request& request) {
    return Body::Seal(ToWire(request), Secret, true);
  }

  std::string Post(std::string_view request, const std::string& token, const Body& body) const {
    const APIEntry& row = *APIConfig::Find(request);
    httplib::Headers headers = {{"x-method", std::string(row.method)}, {"x-token", token}};
    if (body.packed) headers.emplace("x-gzip", "1");
    // The client lives for this one request, so every upload includes a new connection.
    const auto reply = httplib::Client(address_).Post(std::string(row.uri), headers, body.bytes, "application/x");
    if (!reply || reply->get_header_value("x-errno") != "0")
      throw std::runtime_error("the server refuses " + std::string(request));
    return *Body{reply->body}.Open(Secret);
  }

  // Logging in goes through Post with an empty token, as the player has none yet; the reply brings
  // the one for the uploads.
  std::string LogIn(const std::string& device) const {
    SLogin login;
    const CLogin request{.DeviceId = device, .Checksum = DeviceChecksum(device, Secret)};
    if (!FromWire(login, Post("CLogin", "", Sealed(request)))) throw std::runtime_error("nobody can log in");
    return login.Token;
  }

  // Sealed once and then only read, so all threads can share them.
  std::vector<Body> bodies_;
  std::string address_;
};

}  // namespace

BENCH(server_uploads, per_second) {
  Uploads uploads(LongSave());
  uploads.Run();
  return uploads.perSecond;
}

BENCH(server_upload_cpu, ms) {
  Uploads uploads(LongSave());
  uploads.Run();
  return uploads.cpu;
}
