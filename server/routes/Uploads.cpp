#include <turbojpeg.h>

#include <memory>

#include "engine/net/Digest.h"
#include "engine/platform/SafePath.h"
#include "game/sdk/protocol/Upload.h"
#include "server/Route.h"

namespace larkmoor::server {
namespace {

constexpr size_t MostBytes = 2 << 20;
constexpr int MostOfPlayer = 8;  // the oldest one makes room
constexpr std::string_view Uploads = "uploads/", Ending = ".jpg";

SERVER_TABLE(R"(CREATE TABLE IF NOT EXISTS uploads (
  id INTEGER PRIMARY KEY, player INTEGER NOT NULL, digest TEXT NOT NULL, picture BLOB NOT NULL))");
SERVER_TABLE("CREATE INDEX IF NOT EXISTS uploads_of ON uploads (player)");
SERVER_TABLE("CREATE INDEX IF NOT EXISTS uploads_by_digest ON uploads (digest)");

bool IsJpeg(std::string_view file) {
  const std::unique_ptr<void, int (*)(tjhandle)> reader(tjInitDecompress(), tjDestroy);
  int width, height, sampling, colours;
  return tjDecompressHeader3(reader.get(), reinterpret_cast<const unsigned char*>(file.data()), file.size(), &width,
                             &height, &sampling, &colours) == 0;
}

// A photo that a player shows to others. Whoever knows its address can see it.
Outcome UploadFile(Call& call, const CUploadFile& request, SUploadFile& reply) {
  if (!request.File || request.File->FileData.size() > MostBytes || !IsJpeg(request.File->FileData))
    return {ErrorCode::ParameterError, "only JPEG pictures of up to 2 MB are taken"};
  const std::string& picture = request.File->FileData;
  const std::string digest = engine::Digest::Sha256(picture);
  call.db.Run("DELETE FROM uploads WHERE player = ? AND digest = ?", call.player, digest);
  call.db.Run("INSERT INTO uploads VALUES (NULL, ?, ?, CAST(? AS BLOB))", call.player, digest, picture);
  call.db.Run(
      "DELETE FROM uploads WHERE player = ? AND id NOT IN (SELECT id FROM uploads WHERE player = ? ORDER BY id DESC "
      "LIMIT ?)",
      call.player, call.player, MostOfPlayer);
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
