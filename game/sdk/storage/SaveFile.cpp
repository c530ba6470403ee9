#include "game/sdk/storage/SaveFile.h"

#include <charconv>

#include "engine/core/Log.h"
#include "engine/net/Base64.h"
#include "engine/net/Digest.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/TextRows.h"
#include "engine/types/Json.h"
#include "engine/types/Snapshot.h"
#include "game/sdk/storage/RijndaelManager.h"
#include "game/sdk/storage/SaveTree.h"

namespace larkmoor {
namespace {

TextRow Row(std::string_view key, std::string_view value) {
  return {std::string(key), "text", Base64::Encode(RijndaelManager::Instance().EncryptStringToBytes(value))};
}

struct Content {
  std::string json;
  SaveVersions versions;
};

std::optional<std::string> Plain(const TextRow& row) {
  const auto bytes = row.size() == 3 ? Base64::Decode(row[2]) : std::nullopt;
  return bytes ? RijndaelManager::Instance().DecryptStringFromBytes(*bytes) : std::nullopt;
}

bool ReadNumber(std::string_view text, uint64_t& number) {
  const auto [end, failure] = std::from_chars(text.data(), text.data() + text.size(), number);
  return failure == std::errc() && end == text.data() + text.size();
}

std::optional<Content> ReadContent(const std::filesystem::path& file) {  // none if it is missing or damaged
  const auto text = AtomicFile::Read(file);
  const auto rows = text ? SplitRows(*text) : std::nullopt;
  if (!rows) return {};
  std::map<std::string, std::string> values;
  for (const TextRow& row : *rows) {
    auto value = Plain(row);
    if (!value) return {};
    values[row[0]] = std::move(*value);
  }
  // One wrong bit garbles a few letters, and often what they leave still reads as a save.
  const auto digest = values.find("StorageDigest");  // older saves have none
  if (digest != values.end() && digest->second != Digest::Sha1(values["StorageData"])) return {};
  Content content{std::move(values["StorageData"]), {}};
  const bool sound = ReadNumber(values["StorageVersion"], content.versions.local) &&
                     ReadNumber(values["RemoteStorageVersion"], content.versions.remoteAcknowledged) &&
                     ReadNumber(values["RemoteVersionLocal"], content.versions.remoteSent);
  return sound ? std::optional(std::move(content)) : std::nullopt;
}

}  // namespace

SaveFile::SaveFile(std::filesystem::path file) : path_(file), file_(std::move(file), [this] { return Text(); }) {}

void SaveFile::Read(SaveTree& tree, SaveVersions& versions) const {
  std::error_code ignored;
  // A game that was killed while the disk was busy has left its newest save there, all but in its place.
  auto content = ReadContent(AtomicFile::DraftOf(path_));
  if (content) {
    std::filesystem::rename(AtomicFile::DraftOf(path_), path_, ignored);
  } else {
    content = ReadContent(path_);
  }
  if (!content && !std::filesystem::exists(path_, ignored)) return;
  const JsonResult result = content ? FromJson(tree, content->json) : JsonResult{};
  if (!result.parsed) return AtomicFile::KeepAside(path_);
  versions = content->versions;
  if (result) return;
  auto copy = path_;
  copy += ".partly-read";
  std::filesystem::copy_file(path_, copy, std::filesystem::copy_options::overwrite_existing, ignored);
  Log::Warning("not all of the save game could be read, so " + copy.string() + " keeps it: " + result.problem);
}

void SaveFile::Write(const SaveTree& tree, const SaveVersions& versions) {
  auto moment = std::make_shared<Moment>();
  moment->versions = versions;
  if (latest_) moment->tree.reserve(latest_->tree.size() * 9 / 8);
  TakeSnapshot(tree, moment->tree);
  {
    std::lock_guard lock(guard_);
    latest_ = std::move(moment);
  }
  file_.Changed();
  file_.Flush();
}

std::string SaveFile::Text() {
  std::shared_ptr<const Moment> moment;
  {
    std::lock_guard lock(guard_);
    moment = latest_;
  }
  SaveTree tree;
  ApplySnapshot(tree, moment->tree);
  const std::string json = ToJson(tree);
  return JoinRows({Row("StorageData", json), Row("StorageDigest", Digest::Sha1(json)),
                   Row("StorageVersion", std::to_string(moment->versions.local)),
                   Row("RemoteStorageVersion", std::to_string(moment->versions.remoteAcknowledged)),
                   Row("RemoteVersionLocal", std::to_string(moment->versions.remoteSent))});
}

}  // namespace larkmoor
