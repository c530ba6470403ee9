/*
 * Parses template text and checks the tree of nodes, components and fields that comes out, or the
 * problem text when nothing does.
 */
#include "engine/assets/TemplateText.h"

#include <doctest/doctest.h>

using namespace engine;

TEST_CASE("a template is read by its indentation, bars and quotes") {
  std::string problem;
  auto text = TemplateText::Parse(R"x(
# a window
Notice size=640,420 | Image sprite=ui/panel sliced color=#ffeecc  # its frame
  "Text (TMP)" at=0,150|Text text="Say \"hi\" | #1\n" size=34

    Deep
  YesButton = ButtonGreen at=0,-140 label=
    Icon off
Second
)x",
                                  problem);
  REQUIRE(text);
  REQUIRE(text->nodes.size() == 2);
  const auto& notice = text->nodes[0];
  // A name without = gets the value yes, and the # inside color=#ffeecc doesn't start a comment.
  CHECK(notice.components[0].fields ==
        TemplateText::Fields{{"sprite", "ui/panel"}, {"sliced", "yes"}, {"color", "#ffeecc"}});
  REQUIRE(notice.children.size() == 2);
  CHECK(notice.children[0].name == "Text (TMP)");
  // Within quotes, bars and # are plain text, and escapes are resolved.
  CHECK(notice.children[0].components[0].fields[0].second == "Say \"hi\" | #1\n");
  CHECK(notice.children[0].children[0].name == "Deep");
  CHECK(notice.children[1].piece == "ButtonGreen");
  // An empty value is still a field: label= differs from no label.
  CHECK(notice.children[1].fields[1] == std::pair<std::string, std::string>{"label", ""});
  CHECK(notice.children[1].children[0].line == 8);
}

TEST_CASE("what can't be read is named by its line") {
  for (auto [text, expected] : {std::pair{"A\n  B text=\"open\n", "line 2: a quoted text has no end"},
                                std::pair{"A | \n", "line 1: a component has no name"},
                                std::pair{"  A\nB\n", "line 2: it is indented less than the first line"},
                                std::pair{"A\n\tB\n", "line 2: indent with blanks, not with tabs"}}) {
    std::string problem;
    CHECK_FALSE(TemplateText::Parse(text, problem));
    CHECK(problem == expected);
  }
}
