#pragma once
#include "game/sdk/downloads/DownloadInfo.h"
#include "game/sdk/network/HttpExchange.h"

namespace larkmoor {

// One try to fetch a file, piece by piece from where its partial file ends. That file is all that a later try needs, be
// it after the game was killed; it gets its real name only when its md5 is right.
class BreakPointDownloader {
 public:
  static constexpr int64_t PieceBytes = 256 << 10;

  BreakPointDownloader(DownloadInfo& info, HttpExchange& server) : info_(info), server_(server) {}

  engine::Routine StartDownload();  // leaves the outcome in the record's `result`
  bool GotFurther() const;          // than the tries before

 private:
  engine::HttpRequest Request(engine::HttpMethod method) const;
  bool TakeSize(const engine::HttpReply& head);
  bool TakePiece(const engine::HttpReply& piece);
  bool Write(std::string_view bytes, bool fromStart);
  void Complete();
  void Discard();
  void SetDownloaded(int64_t bytes);
  bool Fail(DownloadResult result, const std::string& why);
  bool FailOnDisk(std::error_code failure);

  DownloadInfo& info_;
  HttpExchange& server_;
  int64_t resumedAt_ = 0;
};

}  // namespace larkmoor
