#pragma once
#include <deque>
#include <string>
#include <string_view>

#include "game/core/Manager.h"

namespace larkmoor {

struct CSendEvents;

// Where reports wait for the server. They leave in batches, the oldest first; those that still wait when the game ends
// leave after its next start. A batch that has set out is never sent again by a later start, so it may get lost.
class ReportQueue : public Manager<ReportQueue> {
 public:
  static constexpr size_t BATCH_SIZE = 128, MAX_QUEUE_SIZE = 4096;
  static constexpr float LOCAL_BACKUP_INTERVAL = 2, EVENT_SENT_INTERVAL = 8;  // seconds
  static constexpr int SEND_MAX_RETRY = 5;                                    // after 2, 4, 8, 16 and 32 seconds
  static constexpr char LOCAL_BI_LOG_KEY[] = "local_bi";

  // Until the player has consented and this is called, reports only gather on the device.
  void Open();

  void Add(std::string_view payloadType, std::string payload);  // the oldest gives way in a full queue
  size_t Count() const { return events_.size(); }
  void SaveToLocal();

  void OnUpdate() override;
  void OnPause(bool) override { SaveToLocal(); }
  void OnQuit() override { SaveToLocal(); }

 private:
  void LoadFromLocal();  // once, before the backup is first written
  void Trim();
  CSendEvents TakeBatch();
  Routine Send(CSendEvents batch);

  // Each is the bytes of a CSendEvents with one report. In a row they are one with all, so a backup encodes nothing.
  std::deque<std::string> events_;
  uint64_t sequence_ = 0;
  float backupTimer_ = 0, sendTimer_ = 0;
  bool open_ = false, loaded_ = false, dirty_ = false;
};

}  // namespace larkmoor
