#include <doctest/doctest.h>

#include "game/sdk/core/FileMemoryCacheManager.h"
#include "game/sdk/core/MaskWord.h"

using namespace larkmoor;

TEST_CASE("the file unused for longest makes room for a new one") {
  FileMemoryCacheManager cache;
  const auto file = [](size_t size) { return std::make_shared<const std::string>(size, 'x'); };
  for (char key = 'a'; key <= 'j'; ++key) cache.AddDataToMemoryCache(std::string(1, key), file(5'200'000));
  cache.AddDataToMemoryCache("b", file(5'200'000));  // newer bytes, counted once
  CHECK(cache.CurrentMemoryCacheSize() == 52'000'000);
  CHECK(cache.GetDataFromMemoryCache("a"));
  cache.AddDataToMemoryCache("new", file(1'000'000));
  CHECK_FALSE(cache.GetDataFromMemoryCache("c"));
  for (const char* key : {"a", "b", "d", "new"}) CHECK(cache.GetDataFromMemoryCache(key));
  cache.AddDataToMemoryCache("large", file(5 << 20));
  CHECK_FALSE(cache.GetDataFromMemoryCache("large"));
  cache.ClearMemoryCache();
  CHECK(cache.CurrentMemoryCacheSize() == 0);
  CHECK_FALSE(cache.GetDataFromMemoryCache("new"));
}

TEST_CASE("bad words are found in any case and masked letter by letter") {
  CHECK(MaskWord::Format("Anything") == "Anything");
  MaskWord::SetWords({"ab", "abcd", "ÄRGER", ""});
  const struct {
    const char *text, *shown;
  } cases[] = {{"abcx", "**cx"},       {"xABCDe", "x****e"},
               {"aab a b", "a** a b"}, {"So ein ärger!", "So ein *****!"},
               {"ärge", "ärge"},       {"", ""}};
  for (const auto& [text, shown] : cases) {
    CHECK(MaskWord::Format(text) == shown);
    CHECK(MaskWord::Check(text) == (std::string(text) == shown));
  }
}
