#include "game/sdk/downloads/BreakPointDownloader.h"

#include <cerrno>
#include <cstdio>

#include "game/core/Format.h"
#include "game/core/TextParse.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/assets/FilePathTools.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"

namespace larkmoor {
namespace {

namespace fs = std::filesystem;
using Report = CommonGameEventType;

constexpr int Whole = 200, Partial = 206, BeyondTheEnd = 416;

int64_t SizeOf(const fs::path& file) {
  std::error_code missing;
  const auto size = fs::file_size(file, missing);
  return missing ? 0 : int64_t(size);
}

bool IsDiskFull(std::error_code failure) {
  return failure.value() == ENOSPC || failure.value() == EDQUOT || failure.value() == EFBIG;
}

}  // namespace

std::error_code PutInPlace(const DownloadInfo& info) {
  std::error_code failure;
  fs::rename(info.tempPath, info.savePath, failure);
  if (failure == std::errc::no_such_file_or_directory && fs::exists(info.savePath)) return {};  // a twin's doing
  if (!failure) EventManager::Trigger(DownloadFileEvent{info.fileName, "finish", int(info.downloadedSize)});
  return failure;
}

Routine BreakPointDownloader::StartDownload() {
  info_.downloadedSize = resumedAt_ = SizeOf(info_.tempPath);
  HttpReply reply;
  BIManager::SendCommonGameEvent(Report::HeadFileStart, {info_.fileName, 0, info_.retry});
  co_await server_.Run(Request(HttpMethod::Head), reply);
  if (!TakeSize(reply)) co_return;

  Log::Info(Format("downloading {0} from byte {1} of {2}", info_.fileName, resumedAt_, info_.downloadSize));
  BIManager::SendCommonGameEvent(Report::DownloadFileStart, {info_.fileName, info_.downloadedSize});
  while (info_.downloadedSize < info_.downloadSize) {
    co_await server_.Run(Request(HttpMethod::Get), reply);
    if (!TakePiece(reply)) co_return;
  }
  Complete();
}

bool BreakPointDownloader::GotFurther() const {
  return info_.result == DownloadResult::ServerUnreachable && info_.downloadedSize > resumedAt_;
}

HttpRequest BreakPointDownloader::Request(HttpMethod method) const {
  HttpRequest request{.url = info_.url,
                      .method = method,
                      .connectSeconds = 5,
                      .totalSeconds = 20,
                      .cookies = false,
                      .cache = false,
                      .redirects = false};
  if (method == HttpMethod::Get) {
    request.firstByte = info_.downloadedSize;
    request.lastByte = std::min(info_.downloadedSize + PieceBytes, info_.downloadSize) - 1;
  }
  return request;
}

bool BreakPointDownloader::TakeSize(const HttpReply& head) {
  const auto size = CommonUtils::ParseExactly<int>(head.Header("Content-Length"));
  if (!head.Ok() || !size || *size < 0) {
    const bool late = head.end == HttpEnd::Timeout || head.end == HttpEnd::ConnectTimeout;
    BIManager::SendCommonGameEvent(late ? Report::HeadFileTimeout : Report::HeadFileFailure,
                                   {info_.fileName, 0, info_.retry});
    info_.result = head.end == HttpEnd::Finished ? DownloadResult::Failed : DownloadResult::ServerUnreachable;
    return false;
  }
  info_.downloadSize = *size;
  BIManager::SendCommonGameEvent(Report::HeadFileSuccess, {info_.fileName, info_.downloadSize, info_.retry});
  SetDownloaded(info_.downloadedSize);
  return true;
}

// What has come of a piece that broke off is kept, too. A server that knows no ranges sends all, which counts only
// whole.
bool BreakPointDownloader::TakePiece(const HttpReply& piece) {
  const bool ended = piece.end == HttpEnd::Finished;
  const bool whole = piece.status == Whole && ended && std::ssize(piece.body) == info_.downloadSize;
  const bool useful = whole || (piece.status == Partial && !piece.body.empty());
  if (useful && !Write(piece.body, whole)) return false;
  if (!ended) return Fail(DownloadResult::ServerUnreachable, "rep=null");
  if (piece.status == BeyondTheEnd) Discard();
  return useful || Fail(DownloadResult::Failed, std::to_string(piece.status));
}

bool BreakPointDownloader::Write(std::string_view bytes, bool fromStart) {
  std::error_code failure;
  fs::create_directories(info_.tempPath.parent_path(), failure);
  if (failure) return FailOnDisk(failure);
  std::FILE* file = std::fopen(info_.tempPath.c_str(), fromStart ? "wbe" : "abe");
  bool written = file && std::fwrite(bytes.data(), 1, bytes.size(), file) == bytes.size();
  if (file && std::fclose(file) != 0) written = false;
  if (!written) return FailOnDisk({errno, std::generic_category()});
  SetDownloaded(SizeOf(info_.tempPath));
  return true;
}

void BreakPointDownloader::Complete() {
  if (info_.downloadSize == 0 && !Write({}, true)) return;
  if (AssetUtils::BuildFileMd5(info_.tempPath) != info_.fileMd5) {
    Fail(DownloadResult::Md5Error, "md5 error");
    return Discard();
  }
  if (const auto failure = info_.aside ? std::error_code() : PutInPlace(info_)) return void(FailOnDisk(failure));
  info_.result = DownloadResult::Success;
  info_.currProgress = 1;
  BIManager::SendCommonGameEvent(Report::DownloadFileSuccess, {info_.fileName, info_.downloadedSize});
}

void BreakPointDownloader::Discard() {
  std::error_code ignored;
  fs::remove(info_.tempPath, ignored);
  SetDownloaded(0);
}

void BreakPointDownloader::SetDownloaded(int64_t bytes) {
  info_.downloadedSize = bytes;
  info_.currProgress = std::min(1.f, float(bytes) / float(std::max<int64_t>(info_.downloadSize, 1)));
  Guarded("the progress of a download", [&] { info_.onProgressChange(bytes, info_.downloadSize); });
}

bool BreakPointDownloader::Fail(DownloadResult result, const std::string& why) {
  Log::Info(Format("the download of {0} broke off: {1}", info_.fileName, why));
  BIManager::SendCommonGameEvent(Report::DownloadFileFailure, {info_.fileName, info_.downloadedSize, why});
  info_.result = result;
  return false;
}

bool BreakPointDownloader::FailOnDisk(std::error_code failure) {
  const std::string stage = IsDiskFull(failure) ? "DiskFullException" : "IOException";
  EventManager::Trigger(DownloadFileEvent{info_.fileName, stage, int(info_.downloadedSize)});
  return Fail(DownloadResult::Failed, stage);
}

}  // namespace larkmoor
