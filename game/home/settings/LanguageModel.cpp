#include "game/home/settings/LanguageModel.h"

#include <set>

#include "game/config/LocaleConfigManager.h"
#include "game/config/TableCheck.h"
#include "game/core/LocalizationManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

constexpr char English[] = "en";
constexpr Language Languages[] = {{English, "English"}, {"zh", "简体中文"}, {"zht", "繁體中文"}};

bool HasTexts(std::string_view locale) {
  return std::ranges::count(LocalizationManager::Instance().SupportedLocale(), locale) > 0;
}

}  // namespace

std::vector<Language> LanguageModel::GetCfg() {
  std::vector<Language> languages;
  for (const Language& language : Languages)
    languages.push_back({language.LKey, language.DisStr, HasTexts(language.LKey)});
  return languages;
}

void LanguageModel::MatchLanguage() {
  StorageCommon& save = CommonSave();
  const std::string& locale = LocalizationManager::Instance().MatchLanguage(*save.locale);
  if (save.locale != locale) save.locale = save.origLocale = locale;
}

std::string LanguageModel::GetLocale() {
  StorageCommon& save = CommonSave();
  if (save.locale->empty()) save.origLocale = English;
  if (!HasTexts(*save.locale)) save.locale = English;
  return *save.locale;
}

void LanguageModel::SetLocale(std::string_view locale) { CommonSave().locale = std::string(locale); }

void LanguageModel::ChangeTo(std::string_view locale) {
  if (!LocalizationManager::Instance().SetCurrentLocale(locale)) return;
  SetLocale(locale);
  ClientMgr::Instance().BeforeEnterHome();
  // Windows that wait hidden hold words that were put together in the old language.
  ClientMgr::Instance().DisposeModel();
  UIManager::Instance().ClearAllWindows();
}

// Every language can be chosen, and says all that any other says.
CHECK_TABLES(Languages) {
  const LocaleConfigManager& texts = LocaleConfigManager::Instance();
  std::set<std::string> keys;
  for (const std::string& locale : texts.Locales()) {
    for (const auto& [key, text] : texts.TextsOf(locale)) keys.insert(key);
  }
  for (const std::string& locale : texts.Locales()) {
    Need(std::ranges::count(Languages, locale, &Language::LKey) == 1, "the language " + locale + " has no name");
    for (const std::string& key : keys) Need(texts.TextsOf(locale).contains(key), "texts/" + locale + " lacks " + key);
  }
}

}  // namespace larkmoor
