#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace larkmoor {

struct Language {
  std::string_view LKey;    // its folder in content/texts
  std::string_view DisStr;  // what it calls itself
  bool IsEnabled = false;   // there are texts for it
};

// The language that the player has chosen, as the save keeps it.
namespace LanguageModel {

std::vector<Language> GetCfg();

// Speaks the save's language; or the device's, which the save then has, too, if there are no texts for that one.
void MatchLanguage();

std::string GetLocale();  // English takes the place of none, and of one that has no texts
void SetLocale(std::string_view locale);

// Saves it and, unless it is spoken already, builds the home anew in it.
void ChangeTo(std::string_view locale);

}  // namespace LanguageModel
}  // namespace larkmoor
