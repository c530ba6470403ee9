#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/core/Format.h"
#include "game/core/Registry.h"

namespace larkmoor {

// The player's language, and the words that text keys stand for in it. A key may begin with "&key." or not; one that no
// table knows is shown as it is, so plain words may take its place.
//
// Each folder content/texts/CODE makes a language. Its files are lists of texts: {"UI_button_ok": "OK", ...}. What it
// lacks is shown in English.
class LocalizationManager {
 public:
  static LocalizationManager& Instance();

  std::string GetLocalizedString(std::string_view key) const { return GetLocalizedString(key, locale_); }
  std::string GetLocalizedString(std::string_view key, std::string_view locale) const;
  // With values in place of {0}, {1:D2} or %s: see Format.
  template <class... Values>
  std::string GetLocalizedStringWithFormats(std::string_view key, const Values&... values) const {
    const std::string text = GetLocalizedString(key);
    return text == key ? text : Format(text, values...);
  }

  const std::string& GetCurrentLocale() const { return locale_; }  // "en", "zh"
  std::vector<std::string> SupportedLocale() const;                // English first
  // False, and nothing changes, if it is the present one or there are no texts for it.
  bool SetCurrentLocale(std::string_view locale);
  // The device's language if there are texts for it, else English.
  std::string GetSystemLanguage() const;
  // For the start: the saved one, or else the device's. Returns what is to be saved.
  const std::string& MatchLanguage(std::string_view saved);

  void ForceShowKey();  // for testers: from now on keys are shown in place of their texts

  // Where the texts come from.
  static inline constinit Hook<std::string(std::string_view key, std::string_view locale)> FindText;
  static inline constinit Hook<std::vector<std::string>()> FindLocales;

 private:
  LocalizationManager() = default;
  bool Supports(std::string_view locale) const;

  std::string locale_ = "en";
  bool showKeys_ = false;
};

// What a key stands for, filled with values: label->SetText(Localized("UI_level_level", 12));
template <class... Values>
std::string Localized(std::string_view key, const Values&... values) {
  return LocalizationManager::Instance().GetLocalizedStringWithFormats(key, values...);
}

}  // namespace larkmoor
