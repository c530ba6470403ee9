#pragma once
#include "game/sdk/plugins/Providers.h"

namespace larkmoor {

// Turns the events of a login provider into answers for the one who asked. Each callback comes exactly once.
class ProviderLogin : public engine::Referable {
 public:
  using OnOutcome = engine::Callback<const LoginOutcome&>;

  ProviderLogin(const std::shared_ptr<IUserLogin>& service, UserLoginDispatcher& dispatcher, Permissions wanted = {});

  bool IsLoggedIn() const { return service_ && service_->CheckLoggedIn(); }
  std::optional<UserInfo> GetUserInfo() const { return IsLoggedIn() ? service_->GetUserInfo() : std::nullopt; }

  void Login(OnOutcome onDone);  // at once if somebody is signed in
  void Reauthorize(OnOutcome onDone);
  void LogOut(OnOutcome onDone);

 private:
  bool Begin(OnOutcome onDone);
  void End(const LoginOutcome& outcome);

  const std::shared_ptr<IUserLogin>& service_;  // its slot, which may be empty
  const Permissions wanted_;
  std::optional<OnOutcome> pending_;
};

}  // namespace larkmoor
