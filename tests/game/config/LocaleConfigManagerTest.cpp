/*
 * Asks for texts by key and language, and checks each step of the search: the language itself,
 * then English, then the bare key. Names within %{} are looked up in the same way and filled in.
 * Texts added at run time go before those of the files.
 */
#include "game/config/LocaleConfigManager.h"

#include <doctest/doctest.h>

#include "tests/game/config/SampleContent.h"

using namespace larkmoor;

TEST_CASE("texts are found in the language, then in English, and may stand for others") {
  // The folder "det" begins like "de", and its tip must not be taken for German. "name" is in two
  // English files; the one in a.json counts.
  SampleContent content{
      {"texts/en/a.json", R"({"name": "Ann", "hello": "Hello %{name}, %{name}!", "none": "%{nobody} %{", "empty": "",
                              "chicken": "the %{egg}", "egg": "egg of %{chicken}"})"},
      {"texts/en/b.json", R"({"tip": "Tip", "name": "Bob"})"},
      {"texts/de.json", R"({"hello": "Hallo %{name}!"})"},
      {"texts/det/a.json", R"({"tip": "another language"})"},
  };
  auto& texts = LocaleConfigManager::Instance();
  // An unknown name is filled in as itself, an unclosed %{ is left alone, and an empty text counts
  // as found. The chicken and its egg contain each other, so the second "chicken" stays a plain
  // word, which ends the circle.
  struct {
    const char *key, *locale, *text;
  } cases[] = {
      {"hello", "en", "Hello Ann, Ann!"},
      {"hello", "de", "Hallo Ann!"},
      {"tip", "de", "Tip"},
      {"none", "en", "nobody %{"},
      {"empty", "en", ""},
      {"what?", "en", "what?"},
      {"hello", "xx", "Hello Ann, Ann!"},
      {"chicken", "en", "the egg of chicken"},
  };
  for (const auto& c : cases) {
    CAPTURE(c.key);
    CHECK(texts.GetLocalString(c.key, c.locale) == c.text);
  }
  const std::string log = content.Logged();
  CHECK(log.find("'name' is in another file") != std::string::npos);
  CHECK(log.find("'chicken' contains itself") != std::string::npos);
  CHECK(texts.Locales() == std::vector<std::string>{"en", "de", "det"});

  AddedI18nConfig event;
  event.Key = "name";
  event.En = "Eve";
  event.De = "Eva";
  texts.AddedI18nConfigs({event});
  // "hello" was asked for before with Ann in it, so a filled-in text must not outlive a change to
  // its parts.
  CHECK(texts.GetLocalString("hello", "en") == "Hello Eve, Eve!");
  CHECK(texts.GetLocalString("hello", "de") == "Hallo Eva!");
}
