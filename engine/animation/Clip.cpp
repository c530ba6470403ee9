/*
 * Turns the text of a clip into states that animators share read-only. TemplateText splits it into
 * nodes; StateReader fills a State from a node and the children below it, and ReadTrack and
 * ReadValue handle the keys. Refuse throws on the first mistake, and Parse catches it, logs it
 * with the line being read and returns null, so a clip is taken whole or not at all. References
 * between states are stored as indexes into States().
 */
#include "engine/animation/Clip.h"

#include <charconv>

#include "engine/animation/AnimatedValue.h"
#include "engine/assets/TemplateText.h"
#include "engine/core/Log.h"
#include "engine/types/Type.h"

namespace engine {
namespace {

using Fields = TemplateText::Fields;

[[noreturn]] void Refuse(const std::string& what) { throw std::runtime_error(what); }

float ReadNumber(std::string_view text) {
  float number = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // The whole text must be used up, so "0.5s" is refused, as are infinities and NaN.
  if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(number))
    Refuse("'" + std::string(text) + "' is no number");
  return number;
}

float ReadTime(std::string_view text) {
  const float time = ReadNumber(text);
  if (time < 0) Refuse("times begin at 0");
  return time;
}

void ReadValue(const AnimatedValue& what, std::string_view text, float (&value)[4]) {
  if (what.kind == AnimatedValue::Switch) {
    if (text != "yes" && text != "no") Refuse("'" + std::string(what.name) + "' is yes or no");
    value[0] = text == "yes";
    return;
  }
  if (text.starts_with('#')) {
    uint32_t code = 0;
    auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), code, 16);
    // Six or eight digits after the sign, and only for a value of four numbers.
    if (what.count != 4 || error != std::errc() || end != text.data() + text.size() ||
        (text.size() != 7 && text.size() != 9))
      Refuse("'" + std::string(text) + "' is no colour");
    // Six digits get full opacity appended: #ff8000 becomes ff8000ff.
    const Color color = Color::Hex(text.size() == 7 ? code << 8 | 0xff : code);
    value[0] = color.r, value[1] = color.g, value[2] = color.b, value[3] = color.a;
    return;
  }
  int count = 0;
  for (bool more = true; more; ++count) {
    const size_t comma = text.find(',');
    more = comma != text.npos;
    // Checked before the write, which keeps a long list from running past the array.
    if (count == what.count)
      Refuse("'" + std::string(what.name) + "' has no more than " + std::to_string(count) + " numbers");
    value[count] = ReadNumber(text.substr(0, comma));
    if (more) text.remove_prefix(comma + 1);
  }
  // One number scales both ways: 1.1 becomes 1.1, 1.1.
  if (count == 1 && what.name == "scale") value[count++] = value[0];
  if (count != what.count) Refuse("'" + std::string(what.name) + "' needs " + std::to_string(what.count) + " numbers");
}

Clip::Track ReadTrack(std::string path, const AnimatedValue& what, const Fields& fields) {
  Clip::Track track{std::move(path), &what, {}, {}};
  for (const auto& [name, value] : fields) {
    // An ease name belongs to the key just before it: in "0.24=1 Linear" it shapes the way to
    // 0.24.
    if (const EnumName* ease = FindEnumName(TypeOf<Ease>(), name)) {
      if (track.keys.empty()) Refuse("'" + name + "' stands behind the value that it leads to");
      track.keys.back().ease = Ease(ease->value);
      continue;
    }
    Clip::Key key{ReadTime(name)};
    // Equal times are allowed and make a jump, as the animator moves on to the later key.
    if (!track.keys.empty() && key.time < track.keys.back().time) Refuse("times go forward");
    if (what.kind == AnimatedValue::Picture) {
      // The key holds the index of its sprite in the track, which Show uses to pick the picture.
      key.value[0] = float(track.sprites.size());
      track.sprites.push_back(Assets::Get<Sprite>(value));
    } else {
      ReadValue(what, value, key.value);
    }
    track.keys.push_back(key);
  }
  if (track.keys.empty()) Refuse("'" + std::string(what.name) + "' has no values");
  return track;
}

class StateReader {
 public:
  explicit StateReader(const TemplateText& text) : text_(text) {}

  // A state's own line and those below it.
  void Read(const TemplateText::Node& node, const std::string& path, Clip::State& state) {
    // Kept up to date while going down the children, so that an error names the child's line.
    line = node.line;
    for (const auto& [name, fields] : node.components) {
      if (const AnimatedValue* what = AnimatedValue::Find(name)) {
        state.tracks.push_back(ReadTrack(path, *what, fields));
        // A state lasts at least until its last key or event.
        state.length = std::max(state.length, state.tracks.back().keys.back().time);
      } else if (!path.empty()) {
        // Below the state's own line only animated values are accepted; call, when and then belong
        // to the state itself.
        Refuse("nothing called '" + name + "' can be animated");
      } else if (name == "call") {
        for (const auto& [time, call] : fields) {
          // "PlaySound pop" splits into the name PlaySound and the argument pop. Without a blank
          // the argument is empty.
          const size_t blank = std::min(call.find(' '), call.size());
          state.events.push_back(
              {ReadTime(time), call.substr(0, blank), call.substr(std::min(blank + 1, call.size()))});
          state.length = std::max(state.length, state.events.back().time);
        }
      } else if (name == "when") {
        for (const auto& [parameter, next] : fields) {
          // "not-happy" is stored as happy with set false.
          const bool set = !parameter.starts_with("not-");
          state.rules.push_back({set ? parameter : parameter.substr(4), set, StateNamed(next)});
        }
      } else if (name == "then" && fields.size() == 1) {
        state.then = StateNamed(fields[0].first);
      } else {
        Refuse("'" + name + "' is neither a value that can be animated nor call, when or then");
      }
    }
    // Child names are joined to a path from the animator's object, such as Root/Title.
    for (const auto& child : node.children) Read(child, path.empty() ? child.name : path + "/" + child.name, state);
  }

  int line = 0;

 private:
  // Searches the text, not the finished states, so a state may name one further down. It skips
  // "any" in counting because that never enters states_; otherwise the indexes after it would be
  // off by one.
  int StateNamed(std::string_view name) const {
    int index = 0;
    for (const auto& node : text_.nodes) {
      if (node.name == name && name != "any") return index;
      if (node.name != "any") ++index;
    }
    Refuse("there is no state '" + std::string(name) + "'");
  }

  const TemplateText& text_;
};

}  // namespace

ClipPtr Clip::Parse(std::string name, std::string_view text) {
  auto clip = std::make_shared<Clip>();
  clip->name_ = std::move(name);
  std::string problem;
  const auto parsed = TemplateText::Parse(text, problem);
  if (!parsed) {
    Log::Warning("clip " + clip->name_ + ", " + problem);
    return nullptr;
  }
  StateReader reader(*parsed);
  try {
    for (const auto& node : parsed->nodes) {
      State state{node.name};
      float length = -1;
      reader.line = node.line;
      for (const auto& [field, value] : node.fields) {
        if (field == "loop") {
          state.loop = value == "yes";
        } else if (field == "length") {
          length = ReadTime(value);
        } else {
          Refuse("a state has no '" + field + "'");
        }
      }
      reader.Read(node, "", state);
      // A given length can extend a state but not cut it: with a last key at 0.3, length=2 gives 2
      // and length=0.1 gives 0.3.
      state.length = std::max(state.length, length);
      // The animator divides by the length of a loop when it wraps, so a loop must have one.
      if (state.length <= 0) state.loop = false;
      // CallEvents stops at the first event that is still to come and so needs them by time. Being
      // stable, the sort leaves events of the same time in written order.
      std::stable_sort(state.events.begin(), state.events.end(),
                       [](const Event& a, const Event& b) { return a.time < b.time; });
      // Only the rules of "any" are kept; it is no state that could be played.
      if (node.name == "any") {
        clip->rulesForAll_ = std::move(state.rules);
      } else {
        clip->states_.push_back(std::move(state));
      }
    }
  } catch (const std::runtime_error& failure) {
    Log::Warning("clip " + clip->name_ + ", line " + std::to_string(reader.line) + ": " + failure.what());
    return nullptr;
  }
  return clip;
}

int Clip::Find(std::string_view state) const {
  for (size_t i = 0; i < states_.size(); ++i) {
    // If two states share a name, the first is found, as in StateNamed.
    if (states_[i].name == state) return int(i);
  }
  return -1;
}

}  // namespace engine
