#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "game/core/Manager.h"
#include "game/sdk/assets/VersionInfo.h"
#include "game/sdk/network/HttpExchange.h"

namespace larkmoor {

struct DownloadInfo;

// Knows which bundles there are on the device and on the server, and so which ones have to be downloaded.
class VersionManager : public Manager<VersionManager> {
 public:
  // Brings both lists up to date; the server is asked once a day at most. False if it gave no answer: then the content
  // on the device counts as the newest, as it does without a server. The answer comes in a later frame, or at once.
  void LoadVersionFile(Callback<bool> onComplete = {});
  // The same for whoever can't wait: within six hours of a fetch, in whatever run of the game, the list at hand will
  // do. The server's is then looked at in the background, and if it has changed, a later call fetches it.
  void TryLoadVersionFile(Callback<bool> onComplete);
  bool IsVersionInfoValid() const;

  bool OfflineMode = false;  // the server isn't asked
  void StartOfflineMode();   // ends by itself when there is a network, though not at once

  // For a day, the first start of a new game plays what came with it, and asks the server nothing until something is
  // missing.
  bool ProtectMode() const { return GameClock().Time() < protectedUntil_; }
  void StartProtect();
  void EndProtect();  // and offline mode, too

  // At each start, before any downloaded bundle is opened: drops those that are damaged, or older than the game.
  void PatchVersionAfterOverLayInstall();

  // The bundles of a group, by name with their md5, that the device lacks or has in another version. A group that is
  // only updated as a whole names them all; of others, `bundle` and its atlases alone are looked at. Atlases of the
  // size that this device doesn't use are never needed.
  std::map<std::string, std::string> GetUpdateFilesDict(const std::string& group, const std::string& bundle = {}) const;
  // These have been downloaded: that is kept on the disk.
  void RefreshRemoteToLocal(const std::vector<std::string>& bundles);
  static void RecordDownload(const DownloadInfo& info);  // the same, if it has succeeded

  static VersionInfo BuiltInVersion();
  const VersionInfo& GetRemoteVersion() const { return remote_; }
  std::string GetResDesplayVersion() const;                            // as players see it: "v1.0.0"
  std::string GetRemoteAssetBundleUrl(std::string_view bundle) const;  // empty without a server
  static std::string RemoteVersionFileName();

  void InitImmediately() override;

 private:
  Routine ShouldQuiteOffline();
  void LoadLocalVersionFile();
  Routine LoadRemoteVersionFile();
  Routine LookAtRemoteVersionFile();
  void SaveVersionFile() const;
  void Answer(bool fetched);

  VersionInfo local_, remote_;
  double remoteTime_ = -1, protectedUntil_ = 0;
  int64_t lookedAt_ = 0;  // seconds since 1970
  HttpExchange server_;
  RoutineHandle offline_;
  std::vector<Callback<bool>> waiting_;
};

}  // namespace larkmoor
