#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <string>

// What the services below the game tell on the EventManager.

namespace larkmoor {

enum class AppUpdateResult { Newest, Suggested, Force };
struct Profile;

// The account
struct LoginEvent {};
struct AccountLoginOtherDeviceEvent {};
struct ReauthFacebookAccessTokenComfirmEvent {};
struct ReauthFacebookAccessTokenPopEvent {};
struct ReauthFacebookAccessTokenSuccessEvent {};
struct ReauthFacebookAccessTokenFailureEvent {};
struct ReauthFacebookDataAccessPopEvent {};
struct ReauthFacebookDataAccessSuccessEvent {};
struct ReauthFacebookDataAccessFailureEvent {};

// The save game and its copy on the server
struct ProfileCreatedEvent {};
struct ProfileFetchedEvent {};
struct ProfileConflictEvent {
  std::shared_ptr<const Profile> ServerProfile;
};
struct ProfileReplacedEvent {
  bool clear = false;  // the new one belongs to no player yet
};
struct ProfileResolvedEvent {
  bool server = false;  // its copy was taken
};

// Versions and downloads
struct NativeVersionChanged {  // of the program, since it last ran here
  std::string OldVersion, NewVersion;
};
struct CheckUpdateEvent {
  enum Type { Start, Finish, Failure };
  AppUpdateResult updateResult{};
  Type type = Finish;
  std::string error;
};
struct ConfigHubUpdatedEvent {};
struct DownloadFileEvent {
  std::string name;
  std::string stage;  // "finish", "DiskFullException" or "IOException"
  int bytesDownloaded = 0;
  std::string data;  // for the report
};
struct DiskFullEvent {};
struct AssetCheckClearEvent {};

// The rest
struct DeepLinkEvent {
  explicit DeepLinkEvent(std::map<std::string, std::string> pairs)
      : route(pairs["route"]), title(pairs["title"]), content(pairs["content"]), rawData(std::move(pairs)) {}
  std::string route, title, content;
  std::map<std::string, std::string> rawData;
};
struct FirebaseInstanceIdReceived {
  std::string FirebaseInstanceId;
};
struct SocketIOConnected {};
struct SocketIODisconnected {};
struct SocketIOError {};

}  // namespace larkmoor
