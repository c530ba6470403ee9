/*
 * Holds typed values in a map and writes them out as rows of key, kind and text. The constructor
 * loads the file once; after that the getters read only the map, and each real change is reported
 * to the BackgroundFile, which asks Text for the new contents. One guard protects the map, and it
 * is released before the file hears of a change, because Text locks it as well.
 */
#include "engine/platform/Preferences.h"

#include <charconv>

#include "engine/platform/Device.h"
#include "engine/platform/TextRows.h"

namespace engine {
namespace {

template <class T>
std::string NumberText(T number) {
  char text[64];
  // to_chars writes the shortest text that reads back as the same number; 64 characters are enough
  // for both kinds used here.
  return {text, std::to_chars(text, std::end(text), number).ptr};
}

template <class T>
std::optional<T> Number(std::string_view text) {
  T number{};
  const auto [end, failure] = std::from_chars(text.data(), text.data() + text.size(), number);
  // Something left over counts as damage: "1.5" as an int stops at the dot and gives none.
  if (failure != std::errc() || end != text.data() + text.size()) return {};
  return number;
}

}  // namespace

Preferences& Preferences::Shared() {
  static Preferences shared(Device::DataFolder() / "preferences");
  return shared;
}

Preferences::Preferences(std::filesystem::path file) : file_(file, [this] { return Text(); }) { Load(file); }

void Preferences::Load(const std::filesystem::path& file) {
  const bool sound = LoadRows(file, [&](const TextRow& row) {
    if (row.size() != 3) return false;
    const auto& [key, kind, text] = std::tie(row[0], row[1], row[2]);
    // Stays empty for an unknown kind or an unreadable number, and the row is then refused.
    std::optional<Value> value;
    if (kind == "text") value = text;
    if (kind == "int") value = Number<int64_t>(text);
    if (kind == "float") value = Number<float>(text);
    if (value) values_[key] = std::move(*value);
    return value.has_value();
  });
  // A single refused row empties everything, also what was read before it.
  if (!sound) values_.clear();
}

std::string Preferences::Text() const {
  std::vector<TextRow> rows;
  std::lock_guard lock(guard_);
  rows.reserve(values_.size());
  for (const auto& [key, value] : values_) {
    if (auto text = std::get_if<std::string>(&value)) rows.push_back({key, "text", *text});
    if (auto number = std::get_if<int64_t>(&value)) rows.push_back({key, "int", NumberText(*number)});
    if (auto number = std::get_if<float>(&value)) rows.push_back({key, "float", NumberText(*number)});
  }
  return JoinRows(rows);
}

template <class T>
T Preferences::Get(std::string_view key, T fallback) const {
  std::lock_guard lock(guard_);
  const auto found = values_.find(key);
  // get_if gives null for another kind, so a float asked for as an int ends in the fallback.
  const T* value = found == values_.end() ? nullptr : std::get_if<T>(&found->second);
  return value ? *value : std::move(fallback);
}

std::string Preferences::GetText(std::string_view key, std::string_view fallback) const {
  return Get<std::string>(key, std::string(fallback));
}

int32_t Preferences::GetInt(std::string_view key, int32_t fallback) const {
  const int64_t value = Get<int64_t>(key, fallback);
  // SetInt takes 64 bits: a stored 3000000000 comes back from GetInt64, but here it gives the
  // fallback instead of a cut number.
  return std::in_range<int32_t>(value) ? int32_t(value) : fallback;
}

int64_t Preferences::GetInt64(std::string_view key, int64_t fallback) const { return Get<int64_t>(key, fallback); }
float Preferences::GetFloat(std::string_view key, float fallback) const { return Get<float>(key, fallback); }

void Preferences::Set(std::string_view key, Value value) {
  {
    std::lock_guard lock(guard_);
    const auto found = values_.find(key);
    // An equal value causes no writing. The kind counts, too: the int 1 and the float 1 differ.
    if (found != values_.end() && found->second == value) return;
    if (found != values_.end()) {
      found->second = std::move(value);
    } else {
      values_.emplace(key, std::move(value));
    }
  }
  file_.Changed();
}

bool Preferences::Has(std::string_view key) const {
  std::lock_guard lock(guard_);
  return values_.find(key) != values_.end();
}

void Preferences::Delete(std::string_view key) {
  {
    std::lock_guard lock(guard_);
    const auto found = values_.find(key);
    if (found == values_.end()) return;
    values_.erase(found);
  }
  file_.Changed();
}

void Preferences::DeleteAll(std::string_view keptBeginning) {
  {
    std::lock_guard lock(guard_);
    // Every key starts with an empty beginning, so without the first test nothing would be deleted
    // by default.
    std::erase_if(values_,
                  [&](const auto& entry) { return keptBeginning.empty() || !entry.first.starts_with(keptBeginning); });
  }
  file_.Changed();
}

}  // namespace engine
