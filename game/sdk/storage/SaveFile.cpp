#include "game/sdk/storage/SaveFile.h"

#include <charconv>

#include "engine/core/Log.h"
#include "engine/net/Base64.h"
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

std::optional<std::string> Plain(const TextRow& row) {
  const auto bytes = Base64::Decode(row[2]);
  return bytes ? RijndaelManager::Instance().DecryptStringFromBytes(*bytes) : std::nullopt;
}

bool ReadNumber(std::string_view text, uint64_t& number) {
  const auto [end, failure] = std::from_chars(text.data(), text.data() + text.size(), number);
  return failure == std::errc() && end == text.data() + text.size();
}

}  // namespace

SaveFile::SaveFile(std::filesystem::path file) : path_(file), file_(std::move(file), [this] { return Text(); }) {}

void SaveFile::Read(SaveTree& tree, SaveVersions& versions) const {
  std::string json;
  SaveVersions found;
  const bool sound = LoadRows(path_, [&](const TextRow& row) {
    const auto value = row.size() == 3 ? Plain(row) : std::nullopt;
    if (!value) return false;
    if (row[0] == "StorageData") json = *value;
    if (row[0] == "StorageVersion") return ReadNumber(*value, found.local);
    if (row[0] == "RemoteStorageVersion") return ReadNumber(*value, found.remoteAcknowledged);
    if (row[0] == "RemoteVersionLocal") return ReadNumber(*value, found.remoteSent);
    return true;
  });
  if (!sound || json.empty()) return;
  const JsonResult result = FromJson(tree, json);
  if (!result.parsed) return AtomicFile::KeepAside(path_);
  versions = found;
  if (result) return;
  auto copy = path_;
  copy += ".partly-read";
  std::error_code ignored;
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
  return JoinRows({Row("StorageData", ToJson(tree)), Row("StorageVersion", std::to_string(moment->versions.local)),
                   Row("RemoteStorageVersion", std::to_string(moment->versions.remoteAcknowledged)),
                   Row("RemoteVersionLocal", std::to_string(moment->versions.remoteSent))});
}

}  // namespace larkmoor
