#include "game/sdk/analytics/ReportQueue.h"

#include "engine/platform/Preferences.h"
#include "game/sdk/protocol/Bi.h"
#include "game/sdk/storage/StorageManager.h"
#include "server/Database.h"
#include "tests/game/Online.h"

using namespace larkmoor;

namespace {

struct Reporter : EmptyWorld {
  LogBook log;
  Online online;
  ReportQueue& queue = ReportQueue::Instance();

  Reporter() { StorageManager::Instance().Init(); }
  void Add(int count) {
    for (int i = 0; i < count; ++i) queue.Add("Note", std::to_string(i));
  }
  int64_t Arrived() {
    return server::Database(online.folder / "server.db").First("SELECT count(*) FROM reports")->Number(0);
  }
  std::string Last() {
    BiEvent event;
    const auto row =
        server::Database(online.folder / "server.db").First("SELECT message FROM reports ORDER BY id DESC");
    return FromWire(event, row->Text(0)) ? event.Payload : "";
  }
};

}  // namespace

TEST_CASE("reports wait for the consent, leave in batches, and outlive the game") {
  Preferences::Shared().Delete(ReportQueue::LOCAL_BI_LOG_KEY);
  {
    Reporter first;
    first.Add(300);
    first.Run(9);
    CHECK(first.queue.Count() == 300);
    first.queue.Open();
    first.Run(1);
    CHECK(first.Arrived() == 128);
    first.Run(8);
    CHECK(first.Arrived() == 256);
  }
  Reporter second;
  second.queue.Add("Note", "next run");
  second.queue.Open();
  second.Run(9);
  CHECK(second.Arrived() == 45);
  CHECK(second.Last() == "next run");
  CHECK_FALSE(Preferences::Shared().Has(ReportQueue::LOCAL_BI_LOG_KEY));
}

TEST_CASE_FIXTURE(Reporter, "a batch is tried six times, and the queue stays bounded") {
  queue.Open();
  online.server.misbehaviour.Tell("status 502 on CSendEvents times 11");
  Add(3);
  Run(75);
  CHECK(log.Has("3 reports are given up"));
  Add(2);
  Run(75);
  CHECK(Arrived() == 2);
  Add(5000);
  CHECK(queue.Count() == ReportQueue::MAX_QUEUE_SIZE);
}
