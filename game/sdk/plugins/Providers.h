#pragma once
#include <algorithm>
#include <memory>

#include "engine/core/Callback.h"
#include "game/sdk/ads/AdsUnitDefine.h"
#include "game/sdk/plugins/PluginStructs.h"

// The kinds of outside providers, so that the game needn't know which service stands behind one.
namespace larkmoor {

class IServiceProvider : public engine::Referable {
 public:
  explicit IServiceProvider(PluginDefine define = {}) : m_PluginDefine(std::move(define)) {}
  ~IServiceProvider() override = default;
  virtual void DisposePlugin(std::string_view /*pluginName*/) { m_PluginDefine = {}; }

  PluginDefine m_PluginDefine;
};

// How something that a login provider was asked to do has ended, and who is signed in now.
struct LoginOutcome {
  std::string pluginId;
  std::optional<UserInfo> userInfo;
  SDKError error;
};

struct UserLoginDispatcher {
  engine::Signal<const LoginOutcome&> onLoginOver, onLogoutOver, onRefreshUserInfoOver, onChangePermissionOver,
      onReauthAccessTokenOver;
};

// Each request ends in exactly one event of the dispatcher, perhaps before the call returns.
class IUserLogin : public IServiceProvider {
 public:
  IUserLogin(PluginDefine define, UserLoginDispatcher& dispatcher)
      : IServiceProvider(std::move(define)), dispatcher_(dispatcher) {}

  const std::optional<UserInfo>& GetUserInfo() const { return user_; }
  UserLoginStatus GetUserLoginStatus() const { return user_ ? user_->status : kLoginStatusUnknown; }
  virtual bool CheckLoggedIn() const { return user_.has_value(); }

  virtual void Login(const Permissions& wanted) = 0;
  virtual void ReauthToken(const Permissions& wanted) = 0;
  virtual void ChangePermission(const Permissions& wanted) = 0;
  virtual void RefreshUserInfo() = 0;
  virtual void Logout() = 0;

  virtual void LogAdEvent(AD_Type, AD_Event_Type) {}
  virtual void LogPurchaseEvent(double /*price*/, std::string_view /*currency*/, std::string_view /*productID*/) {}

 protected:
  LoginOutcome Outcome(SDKError error = {}) const { return {m_PluginDefine.m_PluginName, user_, std::move(error)}; }

  UserLoginDispatcher& dispatcher_;
  std::optional<UserInfo> user_;
};

class IDataStatProvider : public IServiceProvider {
 public:
  using IServiceProvider::IServiceProvider;
  virtual void Initialize() = 0;
  virtual void TrackEvent(std::string_view eventId, int64_t secondsInUTC, std::string_view info) = 0;  // a JSON object
  virtual std::string GetTrackeeID() const = 0;  // its id of this installation; may be empty
  virtual std::string GetTrackerUrl(std::string_view /*name*/) const { return {}; }
};

class ILogProvider : public IServiceProvider {
 public:
  using IServiceProvider::IServiceProvider;
  virtual void SendLog(std::string_view logFilePath) = 0;
  virtual void SendErrorReport(const PARAMErrorReport& report) = 0;
};

// Several providers of one kind. Calls go to all, in the order of their adding.
template <class Provider>
class GroupServiceProvider {
 public:
  void AddService(std::shared_ptr<Provider> provider) {
    if (provider && std::ranges::count(members_, provider) == 0) members_.push_back(std::move(provider));
  }
  void DisposePlugin(std::string_view pluginId) {  // all of them, the last one first
    for (; !members_.empty(); members_.pop_back()) members_.back()->DisposePlugin(pluginId);
  }
  std::string ToString() const {
    std::string text = "{\n";
    for (const auto& member : members_) {
      const auto& [id, type, version] = member->m_PluginDefine;
      text += "\tpluginId:" + id + ", pluginType:" + type + ", version:" + version + "\n";
    }
    return text + "}\n";
  }

 protected:
  std::vector<std::shared_ptr<Provider>> members_;
};

class GroupLogProvider : public GroupServiceProvider<ILogProvider> {
 public:
  void SendLog(std::string_view logFilePath);
  void SendErrorReport(const PARAMErrorReport& report);
};

class GroupDataStatProvider : public GroupServiceProvider<IDataStatProvider> {
 public:
  void TrackEvent(std::string_view eventId, int64_t secondsInUTC, std::string_view info);
  void TrackLogin(std::string_view userId, int64_t secondsInUTC);
  void TrackLaunch(int64_t secondsInUTC) { TrackEvent("launchApp", secondsInUTC, ""); }
  std::string GetTrackeeID() const;  // the first that a member knows
};

// What our providers would send away goes into "providers.log" in the data folder, and into the trace.
enum class Traced { No, Yes };
void WriteProviderLog(std::string_view provider, std::string_view line, Traced traced = Traced::Yes);

}  // namespace larkmoor
