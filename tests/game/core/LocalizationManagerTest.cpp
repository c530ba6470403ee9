#include "game/core/LocalizationManager.h"

#include <doctest/doctest.h>

#include <set>

#include "engine/assets/GameContent.h"
#include "engine/assets/Template.h"
#include "engine/core/World.h"
#include "engine/ui/Text.h"
#include "game/config/LocaleConfigManager.h"

using namespace larkmoor;
using namespace engine;

TEST_CASE("keys become words of the player's language, and labels follow it") {
  OpenGameContent();
  World world;
  auto& texts = LocalizationManager::Instance();
  for (const char* key : {"UI_button_yes", "&key.UI_button_yes", "  &key.UI_button_yes \n"})
    CHECK(Localized(key) == "Yes");
  CHECK(Localized("UI_loading_progress_text", "37.5") == "Loading... 37.5%");
  CHECK(Localized("+5 {0}", 1) == "+5 {0}");
  CHECK(Localized(" ") == "");
  CHECK(Localized("&key") == "");

  auto term = SceneObject::Create("term")->Add<Text>(), words = SceneObject::Create("words")->Add<Text>();
  term->SetTerm("UI_button_yes");
  words->SetTerm("UI_button_yes");
  words->SetText("5/10");
  CHECK(term->GetText() == "Yes");
  std::string problem;
  const Template written("", *TemplateText::Parse("Label | Text text=&key.UI_button_yes", problem));
  auto built = written.Build()->Get<Text>(), copied = Copy(built->Object())->Get<Text>();

  CHECK_FALSE(texts.SetCurrentLocale("en"));
  CHECK_FALSE(texts.SetCurrentLocale("xx"));
  CHECK(texts.MatchLanguage("zh") == "zh");
  for (const auto& label : {term, words, built, copied}) {
    label->Object().SetActive(false);
    label->Object().SetActive(true);
  }
  for (const auto& label : {term, built, copied}) CHECK(label->GetText() == "是");
  CHECK(words->GetText() == "5/10");
  texts.SetCurrentLocale("en");
}

TEST_CASE("translations know no other keys than the English texts, and have the same places for values") {
  OpenGameContent();
  const auto places = [](const std::string& text) {
    std::multiset<std::string> found;
    for (size_t at = 0; (at = text.find_first_of("{%", at)) != text.npos; ++at) {
      if (text[at] == '{') found.insert(text.substr(at, text.find('}', at) - at));
      if (text.substr(at, 2) == "%s") found.insert("%s");
    }
    return found;
  };
  const auto& texts = LocaleConfigManager::Instance();
  const auto& english = texts.TextsOf("en");
  REQUIRE(english.size() > 20);
  for (const std::string& locale : LocalizationManager::Instance().SupportedLocale()) {
    for (const auto& [key, text] : texts.TextsOf(locale)) {
      CAPTURE(locale);
      CAPTURE(key);
      REQUIRE(english.contains(key));
      CHECK(places(text) == places(english.at(key)));
    }
  }
}
