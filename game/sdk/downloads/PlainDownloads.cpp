#include "game/sdk/downloads/PlainDownloads.h"

#include "engine/net/Digest.h"
#include "engine/platform/AtomicFile.h"
#include "engine/render/Texture.h"
#include "game/sdk/assets/FilePathTools.h"
#include "game/sdk/core/FileMemoryCacheManager.h"
#include "game/sdk/network/OutsideAddress.h"

namespace larkmoor {
namespace {

constexpr double SecondsForFile = 60;

SpritePtr PictureOf(std::string bytes) { return Sprite::Whole(Texture::Load(std::move(bytes))); }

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

NetworkFileIOManager::Bytes NetworkFileIOManager::GetFileBytesWithUrl(const std::string& url, OnResponse onResponse) {
  const std::string key = Url2Key(url);
  const Bytes kept = FileMemoryCacheManager::Instance().GetDataFromMemoryCache(key);
  if (kept || url.empty()) {
    onResponse(bool(kept), kept, 0);
    return kept;
  }
  const bool underWay = waiting_.contains(key);
  waiting_[key].push_back(std::move(onResponse));
  const auto onEnd = [this, key](const HttpReply& reply) {
    const Bytes bytes = std::make_shared<const std::string>(reply.body);
    if (reply.Ok()) FileMemoryCacheManager::Instance().AddDataToMemoryCache(key, bytes);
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
