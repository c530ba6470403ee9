#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// A template as it is written:
//
//   Notice size=640,420 | Image sprite=ui/panel sliced      # node, then its components
//     Title at=0,150 | Text text="Hello" size=34            # a child: deeper indentation
//     YesButton = ButtonGreen at=0,-140 label=Yes           # a copy of the template pieces/ButtonGreen
//       Icon off                                            # changes the child Icon of that copy, or adds one
//     YesButton/Text rotate=5                               # changes what is there, further down
//
// A value with blanks stands in quotes, with \n, \" and \\ inside. A bare word counts as "yes".
struct TemplateText {
  using Fields = std::vector<std::pair<std::string, std::string>>;
  struct Component {
    std::string name;
    Fields fields;
  };
  struct Node {
    int line = 0;
    std::string name, piece;  // piece: the template that it copies; mostly none
    Fields fields;
    std::vector<Component> components;
    std::vector<Node> children;
  };
  std::vector<Node> nodes;

  // None if it can't be read; `problem` then names the line.
  static std::optional<TemplateText> Parse(std::string_view text, std::string& problem);
};

}  // namespace engine
