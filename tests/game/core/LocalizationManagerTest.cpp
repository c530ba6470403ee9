/*
 * Checks that keys turn into words of the current language, and that labels given a key follow a
 * change of language while one given plain text does not.
 */
#include "game/core/LocalizationManager.h"

#include <doctest/doctest.h>

#include "engine/assets/GameContent.h"
#include "engine/assets/Template.h"
#include "engine/core/World.h"
#include "engine/ui/Text.h"

using namespace larkmoor;
using namespace engine;

TEST_CASE("keys become words of the player's language, and labels follow it") {
  OpenGameContent();
  World world;
  auto& texts = LocalizationManager::Instance();
  for (const char* key : {"UI_button_yes", "&key.UI_button_yes", "  &key.UI_button_yes \n"})
    CHECK(Localized(key) == "Yes");
  CHECK(Localized("UI_loading_progress_text", "37.5") == "Loading... 37.5%");
  // An unknown key comes back as it is, with {0} unfilled.
  CHECK(Localized("+5 {0}", 1) == "+5 {0}");
  CHECK(Localized(" ") == "");
  CHECK(Localized("&key") == "");

  auto term = SceneObject::Create("term")->Add<Text>(), words = SceneObject::Create("words")->Add<Text>();
  term->SetTerm("UI_button_yes");
  words->SetTerm("UI_button_yes");
  // Setting a plain text drops the term, so this label keeps 5/10 in the other language.
  words->SetText("5/10");
  CHECK(term->GetText() == "Yes");
  std::string problem;
  const Template written("", *TemplateText::Parse("Label | Text text=&key.UI_button_yes", problem));
  auto built = written.Build()->Get<Text>(), copied = Copy(built->Object())->Get<Text>();

  CHECK_FALSE(texts.SetCurrentLocale("en"));
  CHECK_FALSE(texts.SetCurrentLocale("xx"));
  // This also makes zh current: the labels below show the Chinese word without another call to
  // change it.
  CHECK(texts.MatchLanguage("zh") == "zh");
  for (const auto& label : {term, words, built, copied}) {
    label->Object().SetActive(false);
    label->Object().SetActive(true);
  }
  for (const auto& label : {term, built, copied}) CHECK(label->GetText() == "是");
  CHECK(words->GetText() == "5/10");
  texts.SetCurrentLocale("en");
}
