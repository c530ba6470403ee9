/*
 * Turns the words of a text file into timed notes in two passes. In the first, Reader goes through
 * the lines and only gathers: instruments, settings, and each section's chords and steps as plain
 * words. In the second, Finish walks the sections in playing order, where Perform, Strike and
 * PitchOf make notes of those words and Chord finds the pitches that depend on the harmony. Common
 * settings such as the step length therefore count with their last value, for the whole piece.
 * Notes point into the list of instruments, which must not grow once the second pass has begun.
 */
#include "tools/sounds/Recipe.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <map>
#include <optional>
#include <random>
#include <sstream>
#include <stdexcept>

namespace {

using Words = std::vector<std::string>;

// Keeps empty parts in front and in the middle, so "a,,b" gives three, which lets Strike reject a
// doubled comma. A separator at the very end adds no part, and an empty text gives none.
Words Split(const std::string& text, char separator) {
  Words parts;
  std::istringstream stream(text);
  for (std::string part; std::getline(stream, part, separator);) parts.push_back(part);
  return parts;
}

float Number(const std::string& word) {
  size_t end = 0;
  float value = 0;
  try {
    value = std::stof(word, &end);
  } catch (const std::exception&) {
  }
  // A throw from stof leaves end at 0, and a partial read such as "12x" stops at 2, short of the
  // size, so both fail here.
  if (end == 0 || end != word.size()) throw std::runtime_error("\"" + word + "\" is not a number");
  return value;
}

// Reads "F#" at `at` and moves on; none if there is no note name.
std::optional<int> Tone(const std::string& word, size_t& at) {
  static constexpr int Semitones[] = {9, 11, 0, 2, 4, 5, 7};  // A to G
  if (at >= word.size() || word[at] < 'A' || word[at] > 'G') return std::nullopt;
  int tone = Semitones[word[at++] - 'A'];
  // Signs add up without wrapping: "Cb" is -1 and "B#" is 12. Pitch needs that for the right
  // octave, as Cb4 becomes 59, just below C4.
  for (; at < word.size() && (word[at] == '#' || word[at] == 'b'); ++at) tone += word[at] == '#' ? 1 : -1;
  return tone;
}

float Pitch(const std::string& word) {
  size_t at = 0;
  auto tone = Tone(word, at);
  if (!tone || at + 1 != word.size() || !std::isdigit(static_cast<unsigned char>(word[at]))) {
    throw std::runtime_error("\"" + word + "\" is not a note such as C4 or F#5");
  }
  // C4 is (4 + 1) * 12 + 0 = 60, and F#5 is 6 * 12 + 6 = 78.
  return static_cast<float>((word[at] - '0' + 1) * 12 + *tone);
}

// Holds a chord as semitones without an octave. The values may lie outside 0 to 11, as the fifth
// of B is 18, until AtOrAbove folds them into place.
struct Chord {
  int bass = 0, fifth = 7;
  std::vector<int> tones;

  explicit Chord(const std::string& name) {
    // Semitones above the root. Each kind needs at least three entries, since the third decides
    // the fifth below. The ninths leave the root out of the numbered notes, but "r" still reaches
    // it through bass.
    static const std::map<std::string, std::vector<int>> Kinds = {
        {"", {0, 4, 7}},          {"m", {0, 3, 7}},      {"7", {0, 4, 7, 10}}, {"maj7", {0, 4, 7, 11}},
        {"m7", {0, 3, 7, 10}},    {"6", {0, 4, 7, 9}},   {"m6", {0, 3, 7, 9}}, {"add9", {0, 2, 4, 7}},
        {"maj9", {2, 4, 7, 11}},  {"m9", {2, 3, 7, 10}}, {"9", {2, 4, 7, 10}}, {"sus4", {0, 5, 7}},
        {"7sus4", {0, 5, 7, 10}}, {"sus2", {0, 2, 7}},   {"dim", {0, 3, 6}},   {"dim7", {0, 3, 6, 9}},
        {"m7b5", {0, 3, 6, 10}},
    };
    // In "Am7/G" Tone leaves at on 1 and slash is 3, so the kind is "m7" and the bass G. Without a
    // slash the kind runs to the end of the name.
    size_t at = 0, slash = std::min(name.find('/'), name.size());
    auto root = Tone(name, at);
    auto kind = root ? Kinds.find(name.substr(at, slash - at)) : Kinds.end();
    if (kind == Kinds.end()) throw std::runtime_error("unknown chord \"" + name + "\"");
    for (int tone : kind->second) tones.push_back((*root + tone) % 12);
    bass = *root;
    fifth = *root + (kind->second.at(2) == 6 ? 6 : 7);
    if (slash < name.size()) {
      auto under = Tone(name, ++slash);
      if (!under) throw std::runtime_error("unknown chord \"" + name + "\"");
      bass = *under;
    }
  }

  static float AtOrAbove(float lowest, int tone) {
    int from = static_cast<int>(lowest);
    // The second + 12 is there because % keeps the sign: from 48, tone 7 gives -41 % 12 = -5, then
    // 7, so the result is 55.
    return static_cast<float>(from + ((tone - from) % 12 + 12) % 12);
  }
  // 1 is the lowest note of the chord from `lowest` up, 2 the next, and so on through the octaves.
  float Nth(int n, float lowest) const {
    std::vector<float> notes;
    for (int tone : tones) notes.push_back(AtOrAbove(lowest, tone));
    std::sort(notes.begin(), notes.end());
    int count = static_cast<int>(notes.size());
    // C major from 55 sorts to 55, 60, 64, so the 4th note is 55 + 12 = 67. n must be at least 1.
    return notes[static_cast<size_t>((n - 1) % count)] + static_cast<float>(12 * ((n - 1) / count));
  }
};

struct Section {
  Words chords;                        // one a bar
  std::map<std::string, Words> lines;  // instrument and its steps
  std::vector<std::string> inherited;  // lines of the section it is like, until they are written anew
};

// File comes first, then Finish once: Finish adds to the notes and the length, so a second call
// would append the piece again.
class Reader {
 public:
  Recipe recipe;

  void File(const std::filesystem::path& path) {
    std::ifstream file(path);
    if (!file) throw std::runtime_error(path.string() + " can't be read");
    int number = 0;
    for (std::string line; std::getline(file, line);) {
      ++number;
      try {
        Line(line, path.parent_path());
      } catch (const std::exception& failure) {
        // A failure in a used file passes through here once for each file on the way, so the
        // message shows the whole chain of places.
        throw std::runtime_error(path.string() + ":" + std::to_string(number) + ": " + failure.what());
      }
    }
  }

  void Line(const std::string& line, const std::filesystem::path& folder) {
    std::istringstream stream(line);
    Words words;
    for (std::string next; stream >> next && next[0] != '#';) words.push_back(next);
    if (words.empty()) return;
    const std::string word = words.front();
    words.erase(words.begin());

    if (word == "use") {
      Need(words, 1, 1);
      // filename() drops any folders in the name, so the file comes from "shared" beside the file
      // being read.
      File(folder / "shared" / std::filesystem::path(words[0] + ".sound").filename());
    } else if (word == "instrument") {
      Need(words, 2, 2);
      if (Find(words[0])) throw std::runtime_error("there is an instrument " + words[0] + " already");
      recipe.instruments.push_back({words[0], words[1]});
    } else if (Find(word)) {
      // An instrument has to be declared before its steps, or its name ends up in Setting as an
      // unknown word.
      Append(word, words);
    } else if (word == "chords") {
      Append(word, words);
    } else if (word == "section") {
      if (words.size() == 3 && words[1] == "like") {
        auto other = sections_.find(words[2]);
        if (other == sections_.end()) throw std::runtime_error("there is no section " + words[2]);
        Section copy = other->second;
        // Everything copied counts as inherited, including what the other section had itself taken
        // over, so the first new line of a name replaces the old one.
        copy.inherited = {"chords"};
        for (const auto& [name, steps] : copy.lines) copy.inherited.push_back(name);
        sections_[words[0]] = copy;
      } else {
        Need(words, 1, 1);
        sections_[words[0]] = {};
      }
      section_ = words[0];
    } else if (word == "play") {
      play_.insert(play_.end(), words.begin(), words.end());
    } else if (word == "loop") {
      recipe.loop = true;
    } else if (word == "tempo") {
      Need(words, 1, 1);
      // A tempo of 120 gives steps of 0.25 seconds. "step" sets the same field, so the later of
      // the two wins.
      step_ = 30 / Number(words[0]);
    } else {
      Setting(word, words);
    }
  }

  void Finish() {
    // With no "play" line, the section opened last is played, or "all" if none was opened.
    if (play_.empty()) play_ = {section_};
    for (const std::string& name : play_) {
      auto section = sections_.find(name);
      if (section == sections_.end()) throw std::runtime_error("there is no section " + name);
      Perform(section->second);
    }
    if (recipe.notes.empty()) throw std::runtime_error("there are no notes");
    // Written as a negation so that a NaN length fails too; a tempo of 0 makes the length infinite
    // and is also caught here.
    if (!(recipe.length > 0 && recipe.length < 600)) throw std::runtime_error("it must last less than ten minutes");
  }

 private:
  static void Need(const Words& words, size_t least, size_t most) {
    if (words.size() < least || words.size() > most) throw std::runtime_error("wrong number of values");
  }

  Instrument* Find(const std::string& name) {
    for (Instrument& instrument : recipe.instruments) {
      if (instrument.name == name) return &instrument;
    }
    return nullptr;
  }

  void Setting(const std::string& word, const Words& words) {
    static const std::map<std::string, float* (*)(Reader&)> Common = {
        {"step", [](Reader& r) { return &r.step_; }},
        {"bar", [](Reader& r) { return &r.bar_; }},
        {"swing", [](Reader& r) { return &r.swing_; }},
        {"loose", [](Reader& r) { return &r.loose_; }},
        {"loudness", [](Reader& r) { return &r.recipe.loudness; }},
        {"room", [](Reader& r) { return &r.recipe.room; }},
    };
    static const std::map<std::string, std::vector<float Instrument::*>> Numbers = {
        {"gain", {&Instrument::gain}},
        {"pan", {&Instrument::pan}},
        {"wide", {&Instrument::wide}},
        {"envelope", {&Instrument::attack, &Instrument::decay, &Instrument::sustain, &Instrument::release}},
        {"attack", {&Instrument::attack}},
        {"release", {&Instrument::release}},
        {"vibrato", {&Instrument::vibratoRate, &Instrument::vibratoDepth}},
        {"echo", {&Instrument::echoTime, &Instrument::echoLevel}},
        {"reverb", {&Instrument::reverb}},
    };
    static const std::map<std::string, Sweep Instrument::*> Sweeps = {
        {"glide", &Instrument::glide},
        {"low", &Instrument::low},
        {"high", &Instrument::high},
        {"band", &Instrument::band},
    };
    static const std::map<std::string, float Instrument::*> Pitches = {
        {"pitch", &Instrument::pitch},
        {"lowest", &Instrument::lowest},
    };

    if (auto common = Common.find(word); common != Common.end()) {
      Need(words, 1, 1);
      *common->second(*this) = Number(words[0]);
      return;
    }
    // Settings go to the instrument declared last. Without one the tests below fail, and the word
    // is reported as unknown.
    Instrument* instrument = recipe.instruments.empty() ? nullptr : &recipe.instruments.back();
    if (auto numbers = Numbers.find(word); instrument && numbers != Numbers.end()) {
      Need(words, numbers->second.size(), numbers->second.size());
      for (size_t i = 0; i < words.size(); ++i) instrument->*numbers->second[i] = Number(words[i]);
    } else if (auto sweep = Sweeps.find(word); instrument && sweep != Sweeps.end()) {
      // One value stands still, since Sweep{from, from} has 0 seconds; three are start, end and
      // duration.
      if (words.size() != 1) Need(words, 3, 3);
      float from = Number(words[0]);
      instrument->*sweep->second =
          words.size() == 1 ? Sweep{from, from} : Sweep{from, Number(words[1]), Number(words[2])};
    } else if (auto pitch = Pitches.find(word); instrument && pitch != Pitches.end()) {
      Need(words, 1, 1);
      instrument->*pitch->second = Pitch(words[0]);
    } else {
      throw std::runtime_error("unknown word \"" + word + "\"");
    }
  }

  void Append(const std::string& name, const Words& words) {
    Section& section = sections_[section_];
    Words& line = name == "chords" ? section.chords : section.lines[name];
    // Only the first line after "like" clears the copied steps; further lines of that name add to
    // the new ones.
    if (std::erase(section.inherited, name)) line.clear();
    for (const std::string& word : words) {
      if (word != "|") line.push_back(word);
    }
    // Perform takes a remainder by the line's size, so no line may stay empty.
    if (line.empty()) throw std::runtime_error("no steps");
  }

  void Perform(const Section& section) {
    // Over chords, short lines repeat. Without chords the longest line is the length, and the others fall silent.
    const bool repeat = !section.chords.empty();
    // Four chords with a bar of 8 make 32 steps; longer lines are cut off there.
    size_t steps = section.chords.size() * static_cast<size_t>(bar_);
    if (!repeat) {
      for (const auto& [name, line] : section.lines) steps = std::max(steps, line.size());
    }
    for (const auto& [name, line] : section.lines) {
      // Find can't return null here, as Append files steps only under names of declared
      // instruments, and none are removed.
      const Instrument& instrument = *Find(name);
      size_t held = 0;  // the notes that a "-" makes longer
      for (size_t step = 0; step < (repeat ? steps : line.size()); ++step) {
        const std::string& word = line[step % line.size()];
        const Words parts = Split(word, ',');
        for (size_t part = 0; part < parts.size(); ++part) {
          const double share = 1.0 / static_cast<double>(parts.size());
          if (parts[part] == "-") {
            // The held notes are the last ones in the list because each line is finished before
            // the next begins. With steps of 0.25, "C4+E4 -" makes both notes last 0.5. After a
            // "." held is 0 and nothing grows.
            for (size_t i = recipe.notes.size() - held; i < recipe.notes.size(); ++i)
              recipe.notes[i].length += step_ * share;
          } else {
            held = Strike(instrument, section, parts[part],
                          static_cast<double>(step) + static_cast<double>(part) * share, share);
          }
        }
      }
    }
    // Must follow all the lines, since Strike counts their starts from the length so far.
    recipe.length += static_cast<double>(steps) * step_;
  }

  // Adds the notes of one word, "C4+E4!" or "1+3", and returns how many they were.
  size_t Strike(const Instrument& instrument, const Section& section, std::string word, double step, double share) {
    if (word == ".") return 0;
    if (word.empty()) throw std::runtime_error("a comma stands between two notes");
    float strength = 0.8f;
    if (word.back() == '!') strength = 1;
    if (word.back() == '~') strength = 0.5f;
    // The sign goes before the split at "+", so in "C4+E4!" it applies to both notes.
    if (strength != 0.8f) word.pop_back();

    // Steps count from 0, so the second, fourth and so on come late, by a fraction of a step.
    // Parts share the delay: 1.5 is cut to 1.
    const double late = static_cast<long>(step) % 2 == 1 ? swing_ : 0;
    // One draw for the whole word keeps its notes together, while the strength is drawn anew for
    // each note.
    const double start = recipe.length + (step + late) * step_ + Chance() * loose_;
    const Words pitches = Split(word, '+');
    for (const std::string& pitch : pitches) {
      recipe.notes.push_back({&instrument, start, step_ * share, PitchOf(pitch, instrument, section, step),
                              strength * (1 - 0.1f * static_cast<float>(Chance()))});
    }
    return pitches.size();
  }

  float PitchOf(const std::string& word, const Instrument& instrument, const Section& section, double step) {
    if (word == "x") return instrument.pitch;
    const bool number =
        !word.empty() && std::all_of(word.begin(), word.end(), [](char c) { return c >= '0' && c <= '9'; });
    // Whatever is not "r", "f" or all digits goes to Pitch, which also rejects an empty word as in
    // "C4++E4".
    if (word != "r" && word != "f" && !number) return Pitch(word);
    if (section.chords.empty()) throw std::runtime_error("\"" + word + "\" needs a line of chords");
    const double bar = step / bar_;
    const Words halves = Split(section.chords[static_cast<size_t>(bar)], ',');
    // Step 13 in bars of 8 is 1.625, so the second bar; with "C,G" there, 0.625 * 2 is cut to 1
    // and picks G.
    const Chord chord(halves[static_cast<size_t>((bar - std::floor(bar)) * static_cast<double>(halves.size()))]);
    if (word == "r") return Chord::AtOrAbove(instrument.lowest, chord.bass);
    if (word == "f") return Chord::AtOrAbove(instrument.lowest, chord.fifth);
    return chord.Nth(std::max(1, static_cast<int>(Number(word))), instrument.lowest);
  }

  // The generator keeps its default seed, so the same file gives the same notes every time, but an
  // added draw shifts all later ones.
  double Chance() { return static_cast<double>(random_()) / static_cast<double>(random_.max()); }

  std::map<std::string, Section> sections_;
  std::string section_ = "all";
  Words play_;
  float step_ = 0.25f, bar_ = 8, swing_ = 0, loose_ = 0;
  std::minstd_rand random_;
};

}  // namespace

Recipe Recipe::Read(const std::string& path) {
  Reader reader;
  reader.File(path);
  // File stays outside because its messages already carry path and line.
  try {
    reader.Finish();
  } catch (const std::exception& failure) {
    throw std::runtime_error(path + ": " + failure.what());
  }
  // Moving keeps the instruments where they are in memory, so the pointers in the notes stay
  // valid; a copy's notes would point into the reader's list, which ends here.
  return std::move(reader.recipe);
}
