#include "game/home/settings/LanguageModel.h"

#include <map>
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

// The numbers of a text's places for values: 0 and 1 in "{0} of {1:N0}".
std::set<char> PlacesIn(std::string_view text) {
  std::set<char> places;
  for (size_t at = 0; (at = text.find('{', at)) < text.size() - 1;) places.insert(text[++at]);
  return places;
}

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

// Every language can be chosen, says all that any other says, and has the same places for values.
CHECK_TABLES(Languages) {
  const LocaleConfigManager& texts = LocaleConfigManager::Instance();
  std::map<std::string, std::set<char>> places;
  for (const std::string& locale : texts.Locales()) {
    for (const auto& [key, text] : texts.TextsOf(locale)) places.emplace(key, PlacesIn(text));
  }
  for (const std::string& locale : texts.Locales()) {
    Need(std::ranges::count(Languages, locale, &Language::LKey) == 1, "the language " + locale + " has no name");
    const auto& own = texts.TextsOf(locale);
    for (const auto& [key, wanted] : places) {
      const auto text = own.find(key);
      Need(text != own.end(), "texts/" + locale + " lacks " + key);
      Need(text == own.end() || PlacesIn(text->second) == wanted,
           "texts/" + locale + ": " + key + " has other places for values than elsewhere");
    }
  }
}

}  // namespace larkmoor
