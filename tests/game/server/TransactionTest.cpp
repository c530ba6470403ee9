#include "server/Transaction.h"

#include <doctest/doctest.h>
#include <sys/resource.h>

#include <csignal>

#include "engine/platform/Device.h"
#include "engine/platform/RandomId.h"

using namespace larkmoor::server;

// They share commits. So each failure has to reach everybody whose work is lost, and nobody else.
TEST_CASE("what many do at once is kept, undone or lost as each of them hears") {
  SharedDatabase shared(engine::Device::DataFolder() / engine::RandomId() / "server.db", false);
  Transaction first(shared);
  first.Run("CREATE TABLE kept (player INTEGER, number INTEGER, more BLOB)");
  first.Run("PRAGMA cache_size = 10");  // so that some fail before their commit
  first.Keep();

  rlimit files;
  getrlimit(RLIMIT_FSIZE, &files);
  const auto before = std::signal(SIGXFSZ, SIG_IGN);
  std::atomic<int> confirmed = 0, failed = 0;
  std::atomic<bool> ends = false;
  std::vector<std::jthread> players;
  for (int player = 0; player < 16; ++player) {
    players.emplace_back([&, player] {
      for (int number = 0; !ends; ++number) {
        Transaction db(shared);
        try {
          db.Run("INSERT INTO kept VALUES (?, ?, zeroblob(20000))", player, number);
          if (number % 3 == 0) continue;  // which undoes it
          db.Keep();
          ++confirmed;
        } catch (const std::exception&) {
          ++failed;
        }
      }
    });
  }
  const auto wait = [](const std::atomic<int>& count) {
    const int enough = count + 100;
    for (int i = 0; i < 10'000 && count < enough; ++i) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    CHECK(count >= enough);
  };
  for (int i = 0; i < 3; ++i) {
    wait(confirmed);
    const rlimit full{0, files.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    wait(failed);
    setrlimit(RLIMIT_FSIZE, &files);
  }
  wait(confirmed);
  ends = true;
  players.clear();
  std::signal(SIGXFSZ, before);

  Transaction db(shared);
  CHECK(db.First("SELECT count(*) FROM kept")->Number(0) == confirmed);
  CHECK(db.First("SELECT count(*) FROM kept WHERE number % 3 = 0")->Number(0) == 0);
}
