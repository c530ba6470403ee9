#include <turbojpeg.h>

#include <memory>

#include "engine/net/Digest.h"
#include "engine/platform/SafePath.h"
#include "game/sdk/protocol/Upload.h"
#include "server/Limits.h"
#include "server/Rounds.h"
#include "server/Shares.h"

namespace larkmoor::server {
namespace {

constexpr int Quality = 85;
constexpr std::string_view Uploads = "uploads/", Ending = ".jpg";

SERVER_TABLE(R"(CREATE TABLE IF NOT EXISTS uploads (
  id INTEGER PRIMARY KEY, player INTEGER NOT NULL, digest TEXT NOT NULL, picture BLOB NOT NULL))");
SERVER_TABLE("CREATE INDEX IF NOT EXISTS uploads_of ON uploads (player)");
SERVER_TABLE("CREATE INDEX IF NOT EXISTS uploads_by_digest ON uploads (digest)");

// Whether it comes in one pass, as the game's do: its first scan has all colours. Of others, three kilobytes can ask
// for hundreds of passes, and each needs the whole picture in memory.
bool IsPlainJpeg(std::string_view file) {
  const auto byte = [&](size_t at) { return at < file.size() ? uint8_t(file[at]) : 0; };
  int colours = 0;
  for (size_t at = 2; byte(at) == 0xFF; at += 2 + 256 * byte(at + 2) + byte(at + 3)) {
    switch (const int kind = byte(at + 1)) {
      case 0xC0:
      case 0xC1:
        colours = byte(at + 9);
        break;
      case 0xDA:
        return colours > 0 && byte(at + 4) == colours;
      default:  // tables and notes; all else could lead the reader to other places than this loop
        if (kind != 0xC4 && kind != 0xDB && kind != 0xDD && kind != 0xFE && kind / 16 != 0xE) return false;
    }
  }
  return false;
}

// Drawn anew, as large as a page shows it: so it's a photo, and nothing else lies within. None if it can't be.
std::optional<std::string> Redrawn(std::string_view file) {
  const std::unique_ptr<void, int (*)(tjhandle)> reader(tjInitDecompress(), tjDestroy),
      writer(tjInitCompress(), tjDestroy);
  const auto* bytes = reinterpret_cast<const unsigned char*>(file.data());
  int width, height, sampling, colours;
  if (!IsPlainJpeg(file) ||
      tjDecompressHeader3(reader.get(), bytes, file.size(), &width, &height, &sampling, &colours) != 0 ||
      width * int64_t(height) > Limits::PhotoPixels)
    return {};
  tjscalingfactor scale{8, 8};  // the reader shrinks by eighths
  while (scale.num > 1 && TJSCALED(std::max(width, height), scale) > Limits::PhotoWidth) --scale.num;
  width = TJSCALED(width, scale);
  height = TJSCALED(height, scale);
  std::vector<unsigned char> pixels(size_t(3) * width * height);
  unsigned char* photo = nullptr;
  unsigned long size = 0;
  const bool drawn =
      tjDecompress2(reader.get(), bytes, file.size(), pixels.data(), width, 0, height, TJPF_RGB,
                    TJFLAG_STOPONWARNING) == 0 &&
      tjCompress2(writer.get(), pixels.data(), width, 0, height, TJPF_RGB, &photo, &size, TJSAMP_420, Quality, 0) == 0;
  const std::unique_ptr<unsigned char, void (*)(unsigned char*)> owner(photo, tjFree);
  if (!drawn || size > Limits::Photo) return {};
  return std::string(reinterpret_cast<char*>(photo), size);
}

// A photo that a player shows to others. Whoever knows its address can see it.
Outcome UploadFile(Call& call, const CUploadFile& request, SUploadFile& reply) {
  const auto photo = request.File ? Redrawn(request.File->FileData) : std::nullopt;
  if (!photo) return {ErrorCode::ParameterError, "that is no JPEG picture, or far too large a one"};
  if (!Shares::Take(call, "photos", int64_t(photo->size()), Limits::PhotosInDay, Day))
    return {ErrorCode::ParameterError, "too many photos in a day"};
  const std::string digest = engine::Digest::Sha256(*photo);
  call.db.Run("DELETE FROM uploads WHERE player = ? AND digest = ?", call.player, digest);
  call.db.Run("INSERT INTO uploads VALUES (NULL, ?, ?, CAST(? AS BLOB))", call.player, digest, *photo);
  call.db.Run(
      "DELETE FROM uploads WHERE player = ? AND id NOT IN (SELECT id FROM uploads WHERE player = ? ORDER BY id DESC "
      "LIMIT ?)",
      call.player, call.player, Limits::Photos);
  reply.FileRul = std::string("/share/").append(Uploads).append(digest).append(Ending);
  return {};
}
ROUTE(UploadFile);

// What players have uploaded, and the pictures of content/server/share.
Reply SharedPictures(Call& call, std::string_view rest) {
  Reply reply{.type = "image/jpeg", .headers = {{"X-Content-Type-Options", "nosniff"}}};
  if (rest.starts_with(Uploads) && rest.ends_with(Ending)) {
    const std::string_view digest = rest.substr(Uploads.size(), rest.size() - Uploads.size() - Ending.size());
    auto row = call.db.First("SELECT picture FROM uploads WHERE digest = ?", digest);
    if (!row) return {.status = 404};
    reply.body = std::move(row->columns[0]);
  } else if (const auto file = engine::PathInside(call.Folder() / "share", rest)) {
    reply.file = *file;
  } else {
    return {.status = 404};
  }
  return reply;
}
PAGE("/share/", SharedPictures);

}  // namespace
}  // namespace larkmoor::server
