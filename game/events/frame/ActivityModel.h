#pragma once
#include "game/events/frame/LiveEvent.h"
#include "game/events/frame/ProxyCustom.h"
#include "game/events/frame/ResHotUpdate.h"

namespace larkmoor {
struct LoginEvent;
}

namespace larkmoor::Activity {

// Asks the server which events run, and hands each new or changed run to the model of its type.
class Model : public Manager<Model>, public ResHotUpdate {
 public:
  void Init();     // with every LiveEvent, and afresh
  void Dispose();  // all models forget their runs

  void Register(std::string_view type, IEntity& model);  // the first for a type stays
  bool IsRegistered(const std::string& type) const { return models_.contains(type); }

  // Also asked whenever the player is back from the board, after a login that came late, and when a run has closed. If
  // the first request fails, the last good answer serves, unless it is older than the table's FetchCd.
  void RequestActivityInfosFromServer();
  void ParseActivityServerData(const SGetResActivities& schedule);

  std::string DebugPrintAll() const;

  ProxyCustom CustomProxy;

  void OnWake() override;
  void OnUpdate() override;

 private:
  void OnLogin(const LoginEvent&);
  void OnSchedule(const SGetResActivities& schedule);
  void RequestActivityInfosFromLocal();
  void Apply(const ResActivity& record);
  void OnStateChanged(State before, State now);

  std::map<std::string, IEntity*> models_;
  std::map<std::string, ResActivity> applied_;  // by type
  bool started_ = false, hasSchedule_ = false;
};

}  // namespace larkmoor::Activity
