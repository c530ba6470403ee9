#pragma once
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// What the providers and their users tell each other.
namespace larkmoor {

// clang-format off
enum class PluginError {
  kErrorSuccess, kErrorHasInProgress, kErrorNetworkError, kErrorUserCanceled, kErrorParameterError, kErrorUnknown,
  kErrorPluginMalformed, kErrorNotSupported, kErrorChannelError, kErrorNotInitialize, kErrorNotLogin,
  kErrorTokenExpired, kErrorTargetNotFound, kErrorDelayed, kErrorNotReady, kErrorAppleCredentialsRevoked
};
enum class UserLoginStatus { kLoginStatusNotLogin, kLoginStatusGuestLogin, kLoginStatusUserLogin, kLoginStatusUnknown };
enum class UserPermission {
  kUserPermissionLoginToken = 1, kUserPermissionBasicInfo, kUserPermissionPublish, kUserPermissionFriendList
};
// clang-format on
using enum PluginError;
using enum UserLoginStatus;
using enum UserPermission;
using Permissions = std::vector<UserPermission>;

struct PluginDefine {
  std::string m_PluginParam, m_PluginName, m_PluginVersion;
};

struct SDKError {
  PluginError err = kErrorSuccess;
  int channelErrno = 0;  // the service's own; -1 if it gave only words
  std::string errmsg;

  bool Failed() const { return err != kErrorSuccess; }
  std::string ToString() const;
};

// Who is signed in with a provider. It holds tokens: never log it.
struct UserInfo {
  std::string userId, userName, userToken, email;
  UserLoginStatus status = kLoginStatusNotLogin;
  Permissions userPermissions;
  std::string appleIdentityToken, appleAuthorizationCode;

  // From the first six fields, one text each, as a native plug-in sends them. None if there are none, or no status.
  static std::optional<UserInfo> Decode(std::span<const std::string> fields);
};

struct PARAMErrorReport {
  enum class Urgency { Crash = 1, Error, Warning, Defect };
  std::string logFilePath, reason;
  std::vector<std::string> stackTrace;
  std::string gameVersion;
  Urgency urgentLevel = Urgency::Error;
  std::string userId, userContact;
  int64_t utcTimeInSeconds = 0;
  std::string description;
};

// The texts of a native plug-in's channel.
namespace PluginUtil {

std::vector<std::string> DecodeNativeMessage(std::string_view message);
std::vector<std::string> DecodeStructString(std::string_view text);
std::string EncodeStructString(std::span<const std::string> parts);

int Float01MapToInteger(float value01, int a, int b);      // rounds up
std::string RemoveEmojiFromString(std::string_view text);  // and all else beyond the basic plane

}  // namespace PluginUtil
}  // namespace larkmoor
