#include "game/sdk/analytics/ReportQueue.h"

#include "engine/app/Trace.h"
#include "engine/platform/Preferences.h"
#include "game/core/Format.h"
#include "game/sdk/analytics/ReportSnapshot.h"
#include "game/sdk/core/DeviceHelper.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/storage/StorageManager.h"

namespace larkmoor {
namespace {

std::string Encoded(BiEvent event) { return ToWire(CSendEvents{.BiEvents = {std::move(event)}}); }

}  // namespace

void ReportQueue::Open() {
  open_ = true;
  LoadFromLocal();
}

void ReportQueue::Add(std::string_view payloadType, std::string payload) {
  BiEvent event{.PayloadType = std::string(payloadType), .Payload = {std::move(payload)}};
  if (StorageManager::Instance().Inited()) event.Common = ReportSnapshot::Take(sequence_++);
  events_.push_back(Encoded(std::move(event)));
  dirty_ = true;
  Trim();
}

void ReportQueue::Trim() {
  for (; events_.size() > MAX_QUEUE_SIZE; events_.pop_front()) Log::Warning("local bi queue full, removing old events");
}

void ReportQueue::OnUpdate() {
  backupTimer_ += GameClock().RealDelta();
  sendTimer_ += GameClock().RealDelta();
  if (backupTimer_ > LOCAL_BACKUP_INTERVAL) SaveToLocal();
  if (!open_ || sendTimer_ <= EVENT_SENT_INTERVAL || events_.empty()) return;
  if (APIManager::Instance().HasNetwork() && StorageManager::Instance().Inited()) Start(Send(TakeBatch()));
}

CSendEvents ReportQueue::TakeBatch() {
  sendTimer_ = 0;
  dirty_ = true;
  std::string bytes;
  for (size_t taken = 0; taken < BATCH_SIZE && !events_.empty(); ++taken, events_.pop_front()) bytes += events_.front();
  CSendEvents batch;
  if (!FromWire(batch, bytes)) Log::Warning("a batch of reports is damaged");
  for (BiEvent& event : batch.BiEvents) {
    if (!event.Common) event.Common = ReportSnapshot::Take(sequence_++);
    ReportSnapshot::Renew(*event.Common);
  }
  return batch;
}

Routine ReportQueue::Send(CSendEvents batch) {
  for (int retry = 0; retry <= SEND_MAX_RETRY; ++retry) {
    if (retry > 0) {
      do co_await RealSeconds{float(1 << retry)};
      while (!APIManager::Instance().HasNetwork());  // which costs no try
    }
    batch.SentAt = DeviceHelper::CurrentTimeMillis();
    const auto arrived = std::make_shared<std::optional<bool>>();
    APIManager::Instance().Send(
        batch, [arrived](const SSendEvents&) { *arrived = true; }, [arrived](const ApiError&) { *arrived = false; });
    co_await Until{[arrived] { return arrived->has_value(); }};
    if (**arrived) {
      Trace::Tell("sent", Format("{0} reports", batch.BiEvents.size()));
      SaveToLocal();
      co_return;
    }
  }
  Log::Info(Format("{0} reports are given up", batch.BiEvents.size()));
}

// Enciphered, for each report says who the player is.
void ReportQueue::SaveToLocal() {
  if (!dirty_ || !StorageManager::Instance().Inited()) return;
  LoadFromLocal();
  dirty_ = false;
  backupTimer_ = 0;
  std::string bytes;
  for (const std::string& event : events_) bytes += event;
  bytes.empty() ? Preferences::Shared().Delete(LOCAL_BI_LOG_KEY) : Utils::SaveToLocal(LOCAL_BI_LOG_KEY, bytes);
}

void ReportQueue::LoadFromLocal() {
  if (std::exchange(loaded_, true)) return;
  CSendEvents kept;
  if (!FromWire(kept, Utils::ReadFromLocal(LOCAL_BI_LOG_KEY))) {
    Log::Warning("the reports of the last run are damaged");
    kept = {};
  }
  for (; !kept.BiEvents.empty(); kept.BiEvents.pop_back()) events_.push_front(Encoded(std::move(kept.BiEvents.back())));
  dirty_ = true;
  Trim();
}

}  // namespace larkmoor
