#include "game/sdk/storage/SaveFile.h"

#include <algorithm>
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

bool IsNumber(const TextRow& row) {
  uint64_t number;
  return ReadNumber(Plain(row).value_or(""), number);
}

// Damage doesn't leave a file in perfect shape with not one value in it that can be deciphered.
bool HasOtherKey(const std::string& text) {
  const auto rows = SplitRows(text);
  const auto wellFormed = [](const TextRow& row) { return row.size() == 3 && Base64::Decode(row[2]); };
  return rows && rows->size() >= 4 && std::ranges::all_of(*rows, wellFormed) && std::ranges::none_of(*rows, IsNumber);
}

void CheckKey(const std::optional<std::string>& text, const std::filesystem::path& file) {
  if (!text || !HasOtherKey(*text)) return;
  throw std::runtime_error(
      file.string() +
      " was written with another key: bring back the file save-key beside it, or LARKMOOR_SAVE_KEY as it was then");
}

std::optional<Content> ContentOf(const std::optional<std::string>& text) {  // none if it is missing or damaged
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

JsonResult ReadSave(SaveTree& tree, std::string_view json) {
  const JsonResult result = FromJson(tree, json, {.ignoreNulls = true});
  // Some games have counted below 0 there, which left a number that is too large. The offer is long over.
  constexpr std::string_view TooLarge = R"("rvDoubleRechargeTime":184467440737095)",
                             Past = R"("rvDoubleRechargeTime":1)";
  if (result || json.find(TooLarge) == json.npos) return result;
  std::string mended(json);
  for (size_t at = 0; (at = mended.find(TooLarge, at)) != mended.npos; at += Past.size())
    mended.replace(at, TooLarge.size(), Past);
  return FromJson(tree, mended, {.ignoreNulls = true});
}

SaveFile::SaveFile(std::filesystem::path file)
    : path_(file),
      file_(
          std::move(file), [this] { return Text(); }, AtomicFile::Old::Kept) {}

SaveDamage SaveFile::Read(SaveTree& tree, SaveVersions& versions) const {
  const auto text = AtomicFile::ReadIfThere(path_);
  CheckKey(text, path_);
  SaveDamage inside = SaveDamage::None;
  const auto take = [&](const std::optional<std::string>& from) {
    const auto content = ContentOf(from);
    const JsonResult result = content ? ReadSave(tree, content->json) : JsonResult{};
    if (result.parsed) versions = content->versions;
    if (result.parsed && !result) {
      KeepPartlyRead(*from, result.problem);
      versions.remoteAcknowledged = versions.remoteSent = 0;  // so the server's copy isn't replaced before it was asked
      inside = SaveDamage::Partly;
    }
    return result.parsed;
  };

  // A game that was killed while the disk was busy has left its newest save there, all but in its place.
  const auto draft = AtomicFile::DraftOf(path_);
  std::error_code ignored;
  if (take(AtomicFile::Read(draft))) {
    std::filesystem::rename(draft, path_, ignored);
    return inside;
  }
  if (take(text)) return inside;
  const auto previous = AtomicFile::PreviousOf(path_);
  const auto before = AtomicFile::ReadIfThere(previous);
  if (!text && !before) return SaveDamage::None;  // a new player
  CheckKey(before, previous);

  // By way of the draft, so that being killed in between loses nothing either.
  const bool mended = take(before);
  if (mended) std::filesystem::rename(previous, draft, ignored);
  text ? AtomicFile::KeepAside(path_) : Log::Warning(path_.string() + " is gone");
  if (before && !mended) AtomicFile::KeepAside(previous);  // the next save would write over it
  if (mended) std::filesystem::rename(draft, path_, ignored);
  return mended ? SaveDamage::Mended : SaveDamage::Lost;
}

void SaveFile::KeepPartlyRead(const std::string& text, const std::string& problem) const {
  auto copy = path_;
  copy += ".partly-read";
  const bool kept = !AtomicFile::Write(copy, text);
  Log::Warning("not all of the save game could be read" + (kept ? ", so " + copy.string() + " keeps it: " : ": ") +
               problem);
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

std::string SaveFile::Moment::Json() const {
  SaveTree copy;
  ApplySnapshot(copy, tree);
  return ToJson(copy, {.skipZeros = true});
}

std::function<std::string()> SaveFile::LatestJson() const {
  return [moment = latest_] { return moment->Json(); };
}

std::string SaveFile::Text() {
  std::shared_ptr<const Moment> moment;
  {
    std::lock_guard lock(guard_);
    moment = latest_;
  }
  const std::string json = moment->Json();
  return JoinRows({Row("StorageData", json), Row("StorageDigest", Digest::Sha1(json)),
                   Row("StorageVersion", std::to_string(moment->versions.local)),
                   Row("RemoteStorageVersion", std::to_string(moment->versions.remoteAcknowledged)),
                   Row("RemoteVersionLocal", std::to_string(moment->versions.remoteSent))});
}

}  // namespace larkmoor
