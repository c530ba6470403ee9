#include "game/sdk/downloads/PlainDownloads.h"

#include <algorithm>

#include "engine/net/Digest.h"
#include "engine/platform/AtomicFile.h"
#include "engine/render/Texture.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/assets/FilePathTools.h"
#include "game/sdk/core/AsyncTaskManager.h"
#include "game/sdk/core/FileMemoryCacheManager.h"
#include "game/sdk/network/OutsideAddress.h"

namespace fs = std::filesystem;

namespace larkmoor {
namespace {

constexpr double SecondsForFile = 60;

SpritePtr PictureOf(std::string bytes) { return Sprite::Whole(Texture::Load(std::move(bytes))); }

fs::path KeptFiles() { return FilePathTools::DownloadFolder().parent_path() / "kept"; }

// Each server has a "/pictures/tea.jpg" of its own. The one inside the game is at another address at each start.
fs::path KeptFile(const std::string& url) {
  const bool own = AccountManager::Instance().UsesOwnServer();
  return KeptFiles() / Digest::Md5(own ? url : OutsideAddress(url));
}

// Half a picture, or a proxy's excuse in its place, would stay for days.
bool IsWholePicture(std::string_view file) {
  return file.ends_with("\xff\xd9") || file.ends_with("IEND\xae\x42\x60\x82");  // JPEG, PNG
}

// Drops what is too old or too much.
void TrimKeptFiles() {
  std::error_code ignored;
  std::vector<std::pair<fs::file_time_type, fs::path>> files;
  for (const auto& file : fs::directory_iterator(KeptFiles(), ignored))
    files.emplace_back(file.last_write_time(ignored), file.path());
  std::ranges::sort(files, std::greater());
  uintmax_t size = 0;
  for (const auto& [written, file] : files) {
    size += fs::file_size(file, ignored);
    if (size > NetworkFileIOManager::maxCacheSize ||
        fs::file_time_type::clock::now() - written > NetworkFileIOManager::maxCacheDays)
      fs::remove(file, ignored);
  }
}

// No frame waits for the disk.
struct Keeping : AsyncTask {
  Keeping(fs::path file, NetworkFileIOManager::Bytes bytes) : file(std::move(file)), bytes(std::move(bytes)) {}
  void Execute() override {
    static_cast<void>(AtomicFile::Write(file, *bytes));  // if it fails, it is fetched again
    TrimKeptFiles();
  }
  void OnFinish() override {}

  fs::path file;
  NetworkFileIOManager::Bytes bytes;
};

}  // namespace

void CustomDownloadSubsystem::Download(std::string fileUrl, Callback<const HttpReply&> callback, double seconds) {
  Start(Fetch({.url = std::move(fileUrl),
               .connectSeconds = 5,
               .totalSeconds = seconds,
               .cookies = false,
               .redirects = false,  // they could lead anywhere
               .mostBytes = FileMemoryCacheManager::MaxFileSize},
              callback));
}

Routine CustomDownloadSubsystem::Fetch(HttpRequest request, Callback<const HttpReply&> callback) {
  const int turn = asked_++;
  co_await Until{[this, turn] { return turn == started_ && (turn < cancelled_ || running_ < MaxDownloadCount); }};
  ++started_;
  HttpReply reply{.end = HttpEnd::Aborted};
  if (const std::string address = OutsideAddress(request.url); address.empty()) {
    Log::Warning("refused to fetch \"" + request.url + "\"");
    reply.end = HttpEnd::Error;
  } else if (turn >= cancelled_) {
    request.url = address;
    ++running_;
    co_await server_.Run(std::move(request), reply);
    --running_;
  }
  callback(reply);
}

std::string NetworkFileIOManager::Url2Key(const std::string& url) { return url.empty() ? url : Digest::Md5(url); }

bool NetworkFileIOManager::IsImageDownloaded(const std::string& url) {
  return bool(FileMemoryCacheManager::Instance().GetDataFromMemoryCache(Url2Key(url)));
}

void NetworkFileIOManager::InitImmediately() { TrimKeptFiles(); }

NetworkFileIOManager::Bytes NetworkFileIOManager::GetFileBytesWithUrl(const std::string& url, OnResponse onResponse) {
  const std::string key = Url2Key(url);
  Bytes kept = FileMemoryCacheManager::Instance().GetDataFromMemoryCache(key);
  if (auto file = kept || url.empty() ? std::nullopt : AtomicFile::Read(KeptFile(url))) {
    kept = std::make_shared<const std::string>(std::move(*file));
    FileMemoryCacheManager::Instance().AddDataToMemoryCache(key, kept);
  }
  if (kept || url.empty()) {
    onResponse(bool(kept), kept, 0);
    return kept;
  }
  const bool underWay = waiting_.contains(key);
  waiting_[key].push_back(std::move(onResponse));
  const auto onEnd = [this, key, file = KeptFile(url)](const HttpReply& reply) {
    const Bytes bytes = std::make_shared<const std::string>(reply.body);
    if (reply.Ok()) {
      FileMemoryCacheManager::Instance().AddDataToMemoryCache(key, bytes);
      if (IsWholePicture(*bytes)) AsyncTaskManager::Instance().AddTask(std::make_unique<Keeping>(file, bytes));
    }
    const auto callers = waiting_.extract(key);
    for (const OnResponse& caller : callers.mapped())
      Guarded("a fetched file", [&] { caller(reply.Ok(), bytes, reply.status); });
  };
  if (!underWay) CustomDownloadSubsystem::Instance().Download(url, {this, onEnd}, SecondsForFile);
  return nullptr;
}

// A file is named by the digest of its address, so no address can choose its place, or take another's.
void OnlineImgManager::LoadImage(const std::string& url, Callback<SpritePtr> callback, bool forceUpdateCache) {
  const auto file = FilePathTools::DownloadFolder() / "room_img" / Digest::Md5(url);
  if (const auto kept = fetched_.contains(url) && !forceUpdateCache ? AtomicFile::Read(file) : std::nullopt)
    return callback(PictureOf(*kept));
  const auto onEnd = [=, this](const HttpReply& reply) {
    const SpritePtr picture = reply.Ok() ? PictureOf(reply.body) : nullptr;
    if (picture && !AtomicFile::Write(file, reply.body)) fetched_.insert(url);
    callback(picture);
  };
  CustomDownloadSubsystem::Instance().Download(url, {this, onEnd});
}

}  // namespace larkmoor
