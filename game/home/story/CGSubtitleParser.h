#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace larkmoor {

struct SubtitleBlock {
  int Index = 0;
  double From = 0, To = 0;  // seconds
  std::string Text;         // a text's key, or the words themselves
};

// Subtitles, in blocks with an empty line between them. A block whose times can't be read is left out.
//
//   1
//   00:00:01,000 --> 00:00:02,500
//   story_film_1
class CGSubtitleParser {
 public:
  explicit CGSubtitleParser(std::string_view file) : blocks_(Load(file)) {}
  static std::vector<SubtitleBlock> Load(std::string_view file);

  // `Blank` before a block is due; none after the last.
  const SubtitleBlock* GetForTime(double time) const;
  static const SubtitleBlock Blank;

 private:
  std::vector<SubtitleBlock> blocks_;
};

}  // namespace larkmoor
