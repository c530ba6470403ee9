/*
 * Turns the text of a template into a tree of nodes. Parse goes line by line and finds from the
 * indentation which list of siblings a line belongs to; ReadNode then takes the line apart with a
 * LineReader, which only moves forward through it. What can't be read is thrown as a
 * runtime_error, which Parse catches and gives back as a problem with its line number.
 */
#include "engine/assets/TemplateText.h"

#include <stdexcept>

namespace engine {
namespace {

// One line, word by word.
class LineReader {
 public:
  explicit LineReader(std::string_view line) : line_(line) {}

  // A # begins a comment only where a word could start: in a#b it is part of the word.
  bool AtEnd() {
    while (at_ < line_.size() && IsBlank(line_[at_])) ++at_;
    return at_ == line_.size() || line_[at_] == '#';
  }
  bool Take(char sign) {
    if (AtEnd() || line_[at_] != sign) return false;
    ++at_;
    return true;
  }
  std::string Word(std::string_view enders) {
    AtEnd();
    std::string word;
    if (at_ < line_.size() && line_[at_] == '"') {
      for (++at_;; ++at_) {
        if (at_ >= line_.size()) throw std::runtime_error("a quoted text has no end");
        if (line_[at_] == '"') break;
        if (line_[at_] == '\\' && ++at_ < line_.size()) {
          word += line_[at_] == 'n' ? '\n' : line_[at_];
        } else {
          word += line_[at_];
        }
      }
      ++at_;
    } else {
      while (at_ < line_.size() && !IsBlank(line_[at_]) && enders.find(line_[at_]) == enders.npos) word += line_[at_++];
    }
    return word;
  }
  TemplateText::Fields Fields() {
    TemplateText::Fields fields;
    while (!AtEnd() && line_[at_] != '|') {
      std::string name = Word("=|"), value = "yes";
      if (name.empty()) throw std::runtime_error("a value has no name");
      if (at_ < line_.size() && line_[at_] == '=') {
        ++at_;
        // A value has to touch its sign: a= 5 gives a as empty and then a field named 5.
        value = at_ < line_.size() && !IsBlank(line_[at_]) ? Word("|") : "";
      }
      fields.emplace_back(std::move(name), std::move(value));
    }
    return fields;
  }

 private:
  static bool IsBlank(char c) { return c == ' ' || c == '\t' || c == '\r'; }
  std::string_view line_;
  size_t at_ = 0;
};

TemplateText::Node ReadNode(std::string_view line) {
  LineReader reader(line);
  TemplateText::Node node;
  node.name = reader.Word("=|");
  if (reader.Take('=')) node.piece = reader.Word("|");
  node.fields = reader.Fields();
  while (reader.Take('|')) {
    TemplateText::Component component{reader.Word("|"), {}};
    if (component.name.empty()) throw std::runtime_error("a component has no name");
    component.fields = reader.Fields();
    node.components.push_back(std::move(component));
  }
  return node;
}

}  // namespace

std::optional<TemplateText> TemplateText::Parse(std::string_view text, std::string& problem) {
  TemplateText result;
  struct Open {
    size_t indent;
    // Stays valid because a list only grows once the deeper levels, which point into its nodes,
    // have been popped.
    std::vector<Node>* siblings;
  };
  std::vector<Open> open;
  int number = 0;
  while (!text.empty()) {
    ++number;
    auto end = text.find('\n');
    std::string_view line = text.substr(0, end);
    // Without a last line break, end is npos, and npos + 1 would wrap to 0 and never shorten the
    // text.
    text.remove_prefix(end == text.npos ? text.size() : end + 1);
    const size_t indent = line.find_first_not_of(' ');
    if (indent == line.npos || line[indent] == '#' || line[indent] == '\r') continue;
    try {
      if (line[indent] == '\t') throw std::runtime_error("indent with blanks, not with tabs");
      while (!open.empty() && open.back().indent > indent) open.pop_back();
      if (open.empty()) {
        // If the first line is indented by 2, a later one at 0 empties the stack and has no list
        // to go to.
        if (!result.nodes.empty()) throw std::runtime_error("it is indented less than the first line");
        open.push_back({indent, &result.nodes});
      } else if (open.back().indent < indent) {
        // After indents 0 and 4, a line at 2 pops the 4 and becomes another child of the node at
        // 0.
        open.push_back({indent, &open.back().siblings->back().children});
      }
      open.back().siblings->push_back(ReadNode(line.substr(indent)));
      open.back().siblings->back().line = number;
    } catch (const std::runtime_error& failure) {
      problem = "line " + std::to_string(number) + ": " + failure.what();
      return {};
    }
  }
  return result;
}

}  // namespace engine
