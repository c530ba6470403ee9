#include <doctest/doctest.h>

#include "game/social/contact/ContactUsModel.h"

using namespace larkmoor;

TEST_CASE("web addresses in a reply become links, and nothing else does") {
  const auto link = [](const std::string& address) {
    return "<a href=" + address + "><color=#1d7f8c>" + address + "</color></a>";
  };
  const std::string page = "https://a-b.example.org/tea?cup=2&x=%20";
  const std::pair<std::string, std::string> cases[] = {
      {"See " + page + " or " + page + ".", "See " + link(page) + " or " + link(page) + "."},
      {"见http://example.org。", "见" + link("http://example.org") + "。"},
      {"https://localhost/x and https://. and https:// aren't any", ""},
      {"", ""},
  };
  for (const auto& [text, linked] : cases) CHECK(ContactUsModel::WithLinks(text) == (linked.empty() ? text : linked));
}
