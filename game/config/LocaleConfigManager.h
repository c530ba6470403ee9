#pragma once
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/types/Record.h"

namespace larkmoor {

// A text that an event brings along.
struct AddedI18nConfig {
  RECORD(AddedI18nConfig)
  FIELD(Key, std::string);
  FIELD(En, std::string);
  FIELD(De, std::string);
  FIELD(Fr, std::string);
  FIELD(Kr, std::string);
  FIELD(Jp, std::string);
  FIELD(Pt, std::string);
  FIELD(Es, std::string);
  FIELD(It, std::string);
  FIELD(Id, std::string);
  FIELD(Ru, std::string);
  FIELD(Vi, std::string);
  FIELD(Tr, std::string);
  FIELD(Th, std::string);
  FIELD(Nl, std::string);
  FIELD(Zh, std::string);
  FIELD(Zht, std::string);
};

// The texts of each language: all files of content/texts/LANGUAGE together. LocalizationManager is the way to them.
class LocaleConfigManager {
 public:
  static LocaleConfigManager& Instance();

  std::vector<std::string> Locales() const;  // English first

  // What the key stands for, in English if the language lacks it; the key itself if nobody knows it. "%{KEY}" in a text
  // stands for another one.
  std::string GetLocalString(std::string_view key, std::string_view locale) const;

  // From now on these come before the others.
  void AddedI18nConfigs(const std::vector<AddedI18nConfig>& rows);

  struct Hash : std::hash<std::string_view> {
    using is_transparent = void;
  };
  using Texts = std::unordered_map<std::string, std::string, Hash, std::equal_to<>>;
  const Texts& TextsOf(std::string_view locale) const;
  void Forget() { texts_.clear(); }  // they are read anew when they are needed

 private:
  using Languages = std::map<std::string, Texts, std::less<>>;
  LocaleConfigManager() = default;
  const std::string* Find(std::string_view key, std::string_view locale) const;
  std::string Expand(const std::string& text, std::string_view locale, std::vector<std::string_view>& within) const;

  mutable Languages texts_;  // of the languages that were needed so far
  Languages added_;
};

}  // namespace larkmoor
