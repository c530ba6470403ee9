#include "game/core/LocalizationManager.h"

#include <algorithm>

#include "engine/platform/Device.h"
#include "engine/ui/Text.h"
#include "game/core/TextParse.h"

namespace larkmoor {
using namespace engine;

namespace {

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

std::string LocalizationManager::GetLocalizedString(std::string_view key, std::string_view locale) const {
  key = CommonUtils::Trimmed(key);
  if (key.starts_with("&key")) key.remove_prefix(std::min<size_t>(key.size(), 5));
  if (key.empty() || showKeys_) return std::string(key);
  return FindText(key, locale);
}

std::vector<std::string> LocalizationManager::SupportedLocale() const { return FindLocales(); }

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
  if (code == "zht" && !Supports(code)) code = "zh";  // easier to read for them than English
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
