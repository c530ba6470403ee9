#pragma once
#include <map>
#include <set>
#include <vector>

#include "engine/render/Sprite.h"
#include "game/core/Manager.h"
#include "game/sdk/network/HttpExchange.h"

// Whole files by their address, such as pictures in mail: no list names them, and nothing is tried again. Addresses are
// followed as OutsideAddress allows.
namespace larkmoor {

// At most four at a time, in the order of asking.
class CustomDownloadSubsystem : public Manager<CustomDownloadSubsystem> {
 public:
  static constexpr int MaxDownloadCount = 4;

  void Download(std::string fileUrl, Callback<const HttpReply&> callback, double seconds = 10);
  void CancelAllDownloading() { cancelled_ = asked_; }  // those that wait end as Aborted

 private:
  Routine Fetch(HttpRequest request, Callback<const HttpReply&> callback);

  int asked_ = 0, started_ = 0, cancelled_ = 0, running_ = 0;
  HttpExchange server_;
};

// Keeps what it has fetched in memory and, for later starts of the game, on the disk. Callers of one address share one
// request.
class NetworkFileIOManager : public Manager<NetworkFileIOManager> {
 public:
  static constexpr std::chrono::days maxCacheDays{7};
  static constexpr uintmax_t maxCacheSize = 100 << 20;  // bytes on the disk

  using Bytes = std::shared_ptr<const std::string>;
  using OnResponse = Callback<bool /*success*/, Bytes, int /*status*/>;

  Bytes GetFileBytesWithUrl(const std::string& url, OnResponse onResponse);  // if they are kept, both at once
  static bool IsImageDownloaded(const std::string& url);
  static std::string Url2Key(const std::string& url);

  void InitImmediately() override;  // drops from the disk what is too old or too much

 private:
  std::map<std::string, std::vector<OnResponse>> waiting_;  // by key
};

// Keeps pictures on the disk; each is fetched once in a run of the game.
class OnlineImgManager : public Manager<OnlineImgManager> {
 public:
  void LoadImage(const std::string& url, Callback<SpritePtr> callback, bool forceUpdateCache = false);  // none: failed

 private:
  std::set<std::string> fetched_;
};

}  // namespace larkmoor
