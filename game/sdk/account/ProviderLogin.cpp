#include "game/sdk/account/ProviderLogin.h"

namespace larkmoor {

ProviderLogin::ProviderLogin(const std::shared_ptr<IUserLogin>& service, UserLoginDispatcher& dispatcher,
                             Permissions wanted)
    : service_(service), wanted_(std::move(wanted)) {
  for (auto* event : {&dispatcher.onLoginOver, &dispatcher.onLogoutOver, &dispatcher.onReauthAccessTokenOver})
    event->Add(this, &ProviderLogin::End);
}

void ProviderLogin::Login(OnOutcome onDone) {
  if (IsLoggedIn()) return onDone({.userInfo = GetUserInfo()});
  if (Begin(std::move(onDone))) service_->Login(wanted_);
}

void ProviderLogin::Reauthorize(OnOutcome onDone) {
  if (Begin(std::move(onDone))) service_->ReauthToken(wanted_);
}

void ProviderLogin::LogOut(OnOutcome onDone) {
  if (Begin(std::move(onDone))) service_->Logout();
}

bool ProviderLogin::Begin(OnOutcome onDone) {
  if (!service_ || pending_) {
    onDone({.error = {service_ ? kErrorHasInProgress : kErrorNotInitialize}});
    return false;
  }
  pending_ = std::move(onDone);
  return true;
}

void ProviderLogin::End(const LoginOutcome& outcome) {
  if (outcome.error.Failed()) engine::Log::Info(outcome.pluginId + ": " + outcome.error.ToString());
  if (const auto onDone = std::exchange(pending_, std::nullopt)) (*onDone)(outcome);
}

}  // namespace larkmoor
