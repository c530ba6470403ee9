#include "game/home/story/CGSubtitleParser.h"

#include <algorithm>
#include <optional>
#include <sstream>

namespace larkmoor {
namespace {

std::vector<std::string> Lines(std::string_view text) {
  std::vector<std::string> lines;
  while (!text.empty()) {
    const size_t end = std::min(text.find_first_of("\r\n"), text.size());
    lines.emplace_back(text.substr(0, end));
    text.remove_prefix(end);
    if (text.starts_with('\r')) text.remove_prefix(1);
    if (text.starts_with('\n')) text.remove_prefix(1);
  }
  return lines;
}

// Whether the text is just these values, apart from blanks.
bool Reads(const std::string& text, auto&... values) {
  std::istringstream in(text);
  in.imbue(std::locale::classic());
  char more = 0;
  return (in >> ... >> values) && !(in >> more);
}

std::optional<double> SecondsIn(std::string time) {
  std::ranges::replace(time, ',', '.');
  int hours = 0, minutes = 0;
  double seconds = 0;
  char first = 0, second = 0;
  if (!Reads(time, hours, first, minutes, second, seconds) || first != ':' || second != ':') return {};
  return hours * 3600.0 + minutes * 60.0 + seconds;
}

bool ReadTimes(const std::string& line, SubtitleBlock& block) {
  constexpr std::string_view Arrow = "-->";
  const size_t arrow = line.find(Arrow);
  if (arrow == line.npos) return false;
  const auto from = SecondsIn(line.substr(0, arrow)), to = SecondsIn(line.substr(arrow + Arrow.size()));
  if (!from || !to) return false;
  block.From = *from;
  block.To = *to;
  return true;
}

}  // namespace

const SubtitleBlock CGSubtitleParser::Blank;

std::vector<SubtitleBlock> CGSubtitleParser::Load(std::string_view file) {
  const std::vector<std::string> lines = Lines(file);
  std::vector<SubtitleBlock> blocks;
  for (size_t i = 0; i + 1 < lines.size(); ++i) {
    SubtitleBlock block;
    if (!Reads(lines[i], block.Index) || !ReadTimes(lines[i + 1], block)) continue;
    for (i += 2; i < lines.size() && !lines[i].empty(); ++i) block.Text += (block.Text.empty() ? "" : "\n") + lines[i];
    blocks.push_back(std::move(block));
  }
  return blocks;
}

const SubtitleBlock* CGSubtitleParser::GetForTime(double time) const {
  const auto next = std::ranges::find_if(blocks_, [&](const SubtitleBlock& block) { return time < block.To; });
  if (next == blocks_.end()) return nullptr;
  return time < next->From ? &Blank : &*next;
}

}  // namespace larkmoor
