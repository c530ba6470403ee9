#pragma once
#include <cstdint>
#include <string>

#include "engine/core/Callback.h"
#include "game/core/Manager.h"
#include "game/sdk/protocol/Activity.h"

namespace larkmoor {
struct StorageActivityCustomItem;
namespace ActivityConfig {
struct Entity;
}
}  // namespace larkmoor

namespace larkmoor::Activity {

// None: it hasn't begun, its bundles are missing, or it isn't for this player. InReward: only its rewards are left.
ENUM(State, None, Open, InReward, Closed)

// All times of live events are milliseconds by the server's clock, and their days begin at midnight UTC.
inline constexpr int64_t Second = 1000, Day = 86'400 * Second;
int64_t Now();
constexpr int DayOf(int64_t time) { return int(time / Day); }

// One run of an event, and where it stands.
class EntityBase {
 public:
  virtual ~EntityBase() = default;

  virtual ActivityMode Mode() const = 0;
  virtual std::string ActivityType() const = 0;
  virtual std::string ActivityId() const = 0;
  virtual std::string StorageKey() const = 0;  // of this run's records in the save
  virtual int64_t StartTime() const = 0;
  virtual int64_t EndTime() const = 0;
  virtual int64_t RewardEndTime() const = 0;
  virtual bool ManualEnd() const = 0;
  virtual void SetManualEnd(bool ended) = 0;
  virtual void InitFromServerData(const ResActivity& record);

  virtual bool IsActivityOpened();
  bool IsActivityInReward() const;
  State UpdateState();                    // works it out anew, and tells of a change
  Callback<State, State> onStateChanged;  // before, now; the bus hears of it in the next frame

  std::string ToString();  // "SPEEDRACE(Operating) state:Open\n"

 protected:
  virtual bool HasTimes() const { return true; }
  bool CheckCondition() const;

 private:
  State StateNow();

  State state_ = State::None;
  bool initialedFromServer_ = false;
};

// A run whose times the server has set.
class EntityOperating : public EntityBase {
 public:
  ActivityMode Mode() const override { return ActivityMode::OperatingMode; }
  std::string ActivityType() const override { return record_.ActivityType; }
  std::string ActivityId() const override { return record_.ActivityId; }
  std::string StorageKey() const override { return "Activity_" + ActivityId(); }
  int64_t StartTime() const override { return int64_t(record_.StartTime); }
  int64_t EndTime() const override { return int64_t(record_.EndTime); }
  int64_t RewardEndTime() const override { return int64_t(record_.RewardEndTime); }
  bool ManualEnd() const override { return record_.ManualEnd; }
  void SetManualEnd(bool) override;  // refuses: only its record can end it
  void InitFromServerData(const ResActivity& record) override;

 private:
  ResActivity record_;
};

// A run of this player's own, which lives in the save. The server only names it. It begins when somebody first asks
// whether it is open and nothing stands in its way.
class EntityCustom : public EntityBase {
 public:
  explicit EntityCustom(const ActivityConfig::Entity& row) : row_(row) {}

  const ActivityConfig::Entity& Row() const { return row_; }
  std::string UserData() const;  // what the server knows it by

  ActivityMode Mode() const override { return ActivityMode::CustomMode; }
  std::string ActivityType() const override;
  std::string ActivityId() const override;
  std::string StorageKey() const override { return "Activity_" + UserData(); }
  int64_t StartTime() const override;
  int64_t EndTime() const override;
  int64_t RewardEndTime() const override;
  bool ManualEnd() const override;
  void SetManualEnd(bool ended) override;
  void InitFromServerData(const ResActivity& record) override;
  bool IsActivityOpened() override;

 private:
  bool HasTimes() const override { return !ActivityId().empty() && StartTime() != 0; }
  StorageActivityCustomItem& Data() const;

  const ActivityConfig::Entity& row_;
};

}  // namespace larkmoor::Activity
