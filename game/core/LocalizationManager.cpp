#include "game/core/LocalizationManager.h"

#include <algorithm>

#include "engine/assets/ContentFiles.h"
#include "engine/core/Log.h"
#include "engine/platform/Device.h"
#include "engine/types/Json.h"
#include "engine/ui/Text.h"
#include "game/core/TextParse.h"

namespace larkmoor {
using namespace engine;

namespace {

constexpr std::string_view Folder = "texts/", Ending = ".json";

std::string FileOf(std::string_view locale) { return std::string(Folder).append(locale).append(Ending); }

// Makes labels look their words up here, and again after a change of language.
void TellLabels() {
  Text::SetTranslator([](const std::string& key) { return LocalizationManager::Instance().GetLocalizedString(key); });
}
const bool told = (TellLabels(), true);

// Our codes are mostly the usual ones.
std::string CodeOf(const std::string& language) {
  const std::string first = language.substr(0, language.find_first_of("-_"));
  if (first == "zh") {
    for (const char* traditional : {"TW", "HK", "MO", "Hant"}) {
      if (language.find(traditional) != language.npos) return "zht";
    }
  }
  static const std::map<std::string, std::string> others = {{"ja", "jp"}, {"ko", "kr"}, {"nb", "no"},
                                                            {"nn", "no"}, {"sr", "hr"}, {"bs", "hr"}};
  const auto other = others.find(first);
  return other == others.end() ? first : other->second;
}

}  // namespace

LocalizationManager& LocalizationManager::Instance() {
  static LocalizationManager instance;
  return instance;
}

const LocalizationManager::Table& LocalizationManager::TableOf(std::string_view locale) const {
  if (const auto known = tables_.find(locale); known != tables_.end()) return known->second;
  Table& table = tables_[std::string(locale)];
  const std::string file = FileOf(locale);
  if (const auto text = ContentFiles::Shared().Read(file)) {
    if (const auto read = FromJson(table, *text); !read) Log::Warning(file + ": " + read.problem);
  } else {
    Log::Warning("there are no texts " + file);
  }
  return table;
}

std::string LocalizationManager::GetLocalizedString(std::string_view key, std::string_view locale) const {
  key = CommonUtils::Trimmed(key);
  if (key.starts_with("&key")) key.remove_prefix(std::min<size_t>(key.size(), 5));
  std::string name(key);
  if (name.empty() || showKeys_) return name;
  for (std::string_view language : {locale, std::string_view("en")}) {
    const Table& table = TableOf(language);
    if (const auto entry = table.find(name); entry != table.end()) return entry->second;
  }
  return name;
}

std::vector<std::string> LocalizationManager::SupportedLocale() const {
  std::vector<std::string> codes = {"en"};
  for (const std::string& file : ContentFiles::Shared().List(Folder)) {
    if (!file.ends_with(Ending)) continue;
    std::string code = file.substr(Folder.size(), file.size() - Folder.size() - Ending.size());
    if (code != "en") codes.push_back(std::move(code));
  }
  return codes;
}

bool LocalizationManager::Supports(std::string_view locale) const {
  const auto codes = SupportedLocale();
  return std::find(codes.begin(), codes.end(), locale) != codes.end();
}

bool LocalizationManager::SetCurrentLocale(std::string_view locale) {
  if (locale == locale_ || !Supports(locale)) return false;
  locale_ = locale;
  TellLabels();
  return true;
}

std::string LocalizationManager::GetSystemLanguage() const {
  std::string code = CodeOf(Device::Language());
  return Supports(code) ? code : "en";
}

const std::string& LocalizationManager::MatchLanguage(std::string_view saved) {
  SetCurrentLocale(Supports(saved) ? saved : GetSystemLanguage());
  return locale_;
}

void LocalizationManager::ForceShowKey() {
  showKeys_ = true;
  TellLabels();
}

}  // namespace larkmoor
