/*
 * Turns the text of a recipe into sprites, one from each line that is not empty, "scale" or "all".
 * ReadRecipe makes a Line of each row of text; ReadOptions then takes a keyword off it, and the
 * keyword takes its own values, until no word is left. The helpers throw bare messages, to which
 * ReadRecipe adds file and line. A sprite starts as a copy of the last "all" line above it, so the
 * order of lines matters.
 */
#include "tools/bake/Recipe.h"

#include <charconv>
#include <fstream>
#include <set>
#include <sstream>
#include <stdexcept>

namespace bake {
namespace {

using Words = std::vector<std::string>;

// Six digits or eight, with alpha. "#add" is too short, so Line takes it for a comment.
bool IsColour(const std::string& word) {
  return (word.size() == 7 || word.size() == 9) && word[0] == '#' &&
         word.find_first_not_of("0123456789abcdefABCDEF", 1) == std::string::npos;
}

// What follows one keyword: takes words off the line while they fit.
class Line {
 public:
  // Splits at white space and drops everything from the first word of a comment on.
  explicit Line(const std::string& text) {
    std::istringstream stream(text);
    // A '#' starts a comment, unless it starts a colour.
    for (std::string word; stream >> word && (word[0] != '#' || IsColour(word));) words_.push_back(word);
  }

  bool IsEmpty() const { return next_ == words_.size(); }

  std::string Word(const std::string& wanted) {
    if (IsEmpty()) throw std::runtime_error(wanted + " is missing");
    return words_[next_++];
  }

  // Stops in front of the first word that is no number and leaves it as the next keyword: "border
  // 8 flip" gives one number. The result is never empty, so callers may use front() and back().
  std::vector<double> Numbers(const std::string& keyword, size_t most) {
    std::vector<double> numbers;
    for (double number; numbers.size() < most && !IsEmpty() && Read(words_[next_], number); next_++) {
      numbers.push_back(number);
    }
    if (numbers.empty()) throw std::runtime_error("'" + keyword + "' wants a number");
    return numbers;
  }

  double Number(const std::string& keyword) { return Numbers(keyword, 1)[0]; }

  std::string Colour(const std::string& keyword) {
    std::string word = Word("a colour after '" + keyword + "'");
    if (!IsColour(word)) throw std::runtime_error("'" + word + "' is no colour like #ffcc00");
    return word;
  }

  std::map<std::string, std::string> Paints() {
    std::map<std::string, std::string> paints;
    // The first word without '=' ends the list and stays on the line. If a part comes twice, the
    // later colour counts.
    for (size_t equals; !IsEmpty() && (equals = words_[next_].find('=')) != std::string::npos; next_++) {
      std::string colour = words_[next_].substr(equals + 1);
      if (!IsColour(colour)) throw std::runtime_error("'" + colour + "' is no colour like #ffcc00");
      paints[words_[next_].substr(0, equals)] = colour;
    }
    if (paints.empty()) throw std::runtime_error("'paint' wants pairs like face=#ffcc00");
    return paints;
  }

 private:
  static bool Read(const std::string& word, double& number) {
    // from_chars stops where the number ends, so "12px" is refused for its rest. It ignores the
    // locale: the decimal sign is always a point.
    auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    return error == std::errc() && end == word.data() + word.size();
  }

  Words words_;
  size_t next_ = 0;
};

void ReadOptions(Line& line, SpriteRecipe& sprite) {
  while (!line.IsEmpty()) {
    std::string keyword = line.Word("a keyword");
    if (keyword == "size") {
      auto size = line.Numbers(keyword, 2);
      // "size 40" makes both sides 40.
      sprite.width = size.front();
      sprite.height = size.back();
    } else if (keyword == "border") {
      auto border = line.Numbers(keyword, 4);
      if (border.size() != 1 && border.size() != 4) throw std::runtime_error("'border' wants one number or four");
      // With one number i % 1 is 0, so it goes to all four sides.
      for (size_t i = 0; i < 4; i++) sprite.border[i] = border[i % border.size()];
    } else if (keyword == "radius") {
      sprite.radius = line.Number(keyword);
    } else if (keyword == "turn") {
      sprite.turn = line.Number(keyword);
    } else if (keyword == "flip") {
      sprite.flip = true;
    } else if (keyword == "alone") {
      sprite.alone = true;
    } else if (keyword == "hue") {
      sprite.hue = line.Number(keyword);
    } else if (keyword == "shadow") {
      sprite.shadow = line.Number(keyword);
    } else if (keyword == "stage") {
      sprite.stage = int(line.Number(keyword));
    } else if (keyword == "tint") {
      sprite.tint = line.Colour(keyword);
    } else if (keyword == "badge") {
      sprite.badge = line.Word("a picture after 'badge'");
    } else if (keyword == "paint") {
      // Replaces the whole map, also the pairs that came from "all".
      sprite.paint = line.Paints();
    } else if (keyword == "palette") {
      sprite.palette = line.Paints();
    } else {
      throw std::runtime_error("unknown word '" + keyword + "'");
    }
  }
}

}  // namespace

Recipe ReadRecipe(const std::filesystem::path& file) {
  std::ifstream stream(file);
  if (!stream) throw std::runtime_error(file.string() + ": cannot be read");
  Recipe recipe;
  SpriteRecipe common;
  std::set<std::string> names;
  int number = 1;
  // Counts in the loop's head, so that empty lines, skipped by `continue`, count too.
  for (std::string text; std::getline(stream, text); number++) {
    try {
      Line line(text);
      if (line.IsEmpty()) continue;
      std::string name = line.Word("a name");
      // These two words can therefore not name a sprite. The scale holds for the whole recipe,
      // wherever its line stands.
      if (name == "scale") {
        recipe.scale = line.Number(name);
      } else if (name == "all") {
        // Starts afresh: nothing of an earlier "all" line carries over.
        common = {};
        ReadOptions(line, common);
      } else {
        SpriteRecipe sprite = common;
        sprite.name = name;
        sprite.source = line.Word("the picture of '" + name + "'");
        ReadOptions(line, sprite);
        if (!names.insert(name).second) throw std::runtime_error("there is a '" + name + "' already");
        recipe.sprites.push_back(std::move(sprite));
      }
    } catch (const std::exception& error) {
      throw std::runtime_error(file.string() + ":" + std::to_string(number) + ": " + error.what());
    }
  }
  return recipe;
}

}  // namespace bake
