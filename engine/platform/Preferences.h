#pragma once
#include <cstdint>
#include <filesystem>
#include <map>
#include <mutex>
#include <string>
#include <string_view>
#include <variant>

#include "engine/platform/BackgroundFile.h"

namespace engine {

// Small values by key that outlive the game. Each change is on the disk within a second; Flush hastens that without
// making anyone wait. Any thread may use them.
class Preferences {
 public:
  static Preferences& Shared();  // the game's own, in Device::DataFolder()
  explicit Preferences(std::filesystem::path file);

  // A key that is missing or holds another kind of value gives the fallback.
  std::string GetText(std::string_view key, std::string_view fallback = {}) const;
  int32_t GetInt(std::string_view key, int32_t fallback = 0) const;
  int64_t GetInt64(std::string_view key, int64_t fallback = 0) const;
  float GetFloat(std::string_view key, float fallback = 0) const;

  void SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }
  void SetInt(std::string_view key, int64_t value) { Set(key, value); }  // for GetInt and GetInt64
  void SetFloat(std::string_view key, float value) { Set(key, value); }

  bool Has(std::string_view key) const;
  void Delete(std::string_view key);
  void DeleteAll(std::string_view keptBeginning = {});  // but for the keys that begin so

  void Flush() { file_.Flush(); }
  bool FlushAndWait() { return file_.FlushAndWait(); }

 private:
  using Value = std::variant<std::string, int64_t, float>;
  template <class T>
  T Get(std::string_view key, T fallback) const;
  void Set(std::string_view key, Value value);
  void Load(const std::filesystem::path& file);
  std::string Text() const;

  mutable std::mutex guard_;
  std::map<std::string, Value, std::less<>> values_;
  BackgroundFile file_;  // last: it ends first and still reads the values then
};

}  // namespace engine
