#include "engine/app/Script.h"

#include <cstdio>
#include <map>
#include <sstream>

#include "engine/app/Trace.h"
#include "engine/app/WindowHost.h"
#include "engine/core/World.h"
#include "engine/types/Json.h"
#include "engine/types/Values.h"
#include "engine/ui/Screen.h"

namespace engine {
namespace {

constexpr double Patience = 60;        // seconds, which also pass while the game's time stands still
constexpr double BetweenClicks = 0.1;  // of a quick hand

std::string Trimmed(std::string_view text) {
  auto first = text.find_first_not_of(" \t\r"), last = text.find_last_not_of(" \t\r");
  return first == text.npos ? "" : std::string(text.substr(first, last - first + 1));
}

using GameCommands = std::map<std::string, std::function<void(const std::string& rest)>>;
GameCommands& Added() {
  static GameCommands commands;
  return commands;
}

std::map<std::string, Routine (*)(std::string rest)>& AddedLong() {
  static std::map<std::string, Routine (*)(std::string rest)> commands;
  return commands;
}

[[noreturn]] void Fail(const std::string& why) { throw std::runtime_error(why); }

// "PATH = VALUE"
std::pair<std::string, std::string> Sides(const std::string& equation) {
  auto sign = equation.find('=');
  if (sign == equation.npos) Fail("'=' is missing");
  return {Trimmed(equation.substr(0, sign)), Trimmed(equation.substr(sign + 1))};
}

void PrintTree(const SceneObject& object, int depth) {
  std::string line(size_t(depth) * 2, ' ');
  line += object.Name();
  if (!object.ActiveSelf()) line += " (off)";
  for (const Component* component : object.Components()) line += " | " + component->TypeName();
  std::printf("%s\n", line.c_str());
  for (const SceneObject* child : object.RawChildren()) PrintTree(*child, depth + 1);
}

}  // namespace

bool Script::Add(std::string verb, std::function<void(const std::string& rest)> run) {
  return Added().emplace(std::move(verb), std::move(run)).second;
}

bool Script::AddLong(std::string verb, Routine (*run)(std::string rest)) {
  return AddedLong().emplace(std::move(verb), run).second;
}

void Script::Do(const std::string& command) {
  const size_t space = std::min(command.find(' '), command.size());
  const auto added = Added().find(command.substr(0, space));
  if (added == Added().end()) Fail("there is no command " + command.substr(0, space));
  added->second(Trimmed(command.substr(space)));
}

Script::Script(std::string name, std::string_view text, Game game) : name_(std::move(name)), game_(std::move(game)) {
  std::istringstream lines{std::string(text)};
  std::string line;
  for (int number = 1; std::getline(lines, line); ++number) {
    if (auto comment = line.find('#'); comment != line.npos && (comment == 0 || line[comment - 1] == ' '))
      line.resize(comment);
    std::istringstream words(line);
    Command command{number, {}, {}, {}};
    if (!(words >> command.verb)) continue;
    std::getline(words, command.rest);
    command.rest = Trimmed(command.rest);
    std::istringstream rest(command.rest);
    for (std::string word; rest >> word;) command.words.push_back(word);
    commands_.push_back(std::move(command));
  }
  Trace::Told().Add(this, [this](std::string_view kind, std::string_view what) {
    if (kind == "event") events_.emplace_back(what);
  });
}

Routine Script::Play() {
  // A condition that throws ends a routine without a word to it: the run must not wait for this one for ever.
  const struct BrokenOff {
    Ref<Script> script;
    ~BrokenOff() {
      if (script && !script->done_) script->failed_ = script->done_ = true;
    }
  } brokenOff{this};
  for (const Command& command : commands_) {
    try {
      co_await Run(command);
    } catch (const std::exception& failure) {
      Log::Error(name_ + ", line " + std::to_string(command.line) + ": " + failure.what());
      failed_ = true;
    }
    if (failed_ || done_) break;
  }
  done_ = true;
}

Routine Script::Run(Command command) {
  const auto& [line, verb, words, rest] = command;
  auto word = [&](size_t index) -> const std::string& {
    if (index >= words.size()) Fail(verb + " needs more words");
    return words[index];
  };
  if (verb == "wait") {
    co_await Seconds{std::stod(word(0))};
  } else if (verb == "until") {
    const std::string what = word(1);
    if (word(0) == "scene") {
      co_await Wait(rest, [what] { return Trace::Scene() == what; });
    } else if (word(0) == "window") {
      co_await Wait(rest, [this, what] { return bool(game_.windows->Find(what)); });
    } else if (word(0) == "event") {
      co_await Wait(rest, [this, what] { return std::find(events_.begin(), events_.end(), what) != events_.end(); });
      events_.clear();
    } else {
      Fail("can't wait for a " + word(0));
    }
  } else if (verb == "open") {
    if (!game_.windows->Open(word(0), words.size() > 1 ? words[1] : "")) Fail("it can't be opened");
    co_await Frames{2};
  } else if (verb == "windows") {
    std::printf("%s", game_.windows->Describe().c_str());
  } else if (verb == "tap") {
    co_await Tap(rest);
  } else if (verb == "clicks") {
    co_await Tap(Trimmed(rest.substr(word(0).size())), std::stoi(word(0)));
  } else if (verb == "drag") {
    co_await Drag(word(0), word(1));
  } else if (verb == "key") {
    auto key = KeyNamed(word(0));
    if (!key) Fail("there is no key " + word(0));
    GameInput().PressKey(*key);
    co_await Frames{2};
  } else if (verb == "type") {
    GameInput().Type(rest);
    co_await Frames{2};
  } else if (verb == "expect") {
    Expect(command);
  } else if (verb == "tree") {
    PrintTree(*Need(rest), 0);
  } else if (verb == "save") {
    std::printf("%s\n", game_.save ? game_.save().c_str() : "{}");
  } else if (verb == "shot") {
    co_await EndOfFrame{};
    if (!game_.shot(rest)) Fail("no picture was written to " + rest);
  } else if (verb == "quit") {
    done_ = true;
  } else if (const auto added = AddedLong().find(verb); added != AddedLong().end()) {
    co_await added->second(rest);
  } else {
    Do(verb + " " + rest);
  }
  std::fflush(stdout);
}

Routine Script::Wait(std::string what, Attempt reached) {
  const double end = GameClock().RealTime() + Patience;
  while (!reached()) {
    if (GameClock().RealTime() > end) Fail("waited in vain for " + what);
    co_await NextFrame{};
  }
}

Routine Script::Tap(std::string path, int clicks) {
  co_await Wait("a free way to " + path, [this, path] { return Reachable(Find(path)); });
  const Vec2 place = Middle(Need(path));
  for (;;) {
    GameInput().Press(place);
    co_await Frames{2};
    GameInput().Release(place);
    co_await Frames{2};
    if (--clicks < 1) break;
    co_await Seconds{BetweenClicks};
  }
}

Routine Script::Drag(std::string from, std::string to) {
  co_await Wait("a free way to " + from, [this, from] { return Reachable(Find(from)); });
  const Vec2 start = Middle(Need(from)), end = Middle(Need(to));
  GameInput().Press(start);
  constexpr int steps = 12;
  for (int i = 1; i <= steps; ++i) {
    co_await NextFrame{};
    GameInput().Move(Lerp(start, end, float(i) / steps));
  }
  co_await Frames{2};
  GameInput().Release(end);
  co_await Frames{2};
}

void Script::Expect(const Command& command) const {
  if (command.words.size() < 2) Fail("expect needs more words");
  const std::string& kind = command.words[0];
  const std::string what = Trimmed(command.rest.substr(kind.size()));
  if (kind == "scene") {
    if (Trace::Scene() != what) Fail("the scene is '" + Trace::Scene() + "'");
  } else if (kind == "window") {
    if (!game_.windows->Find(what)) Fail("the window is not shown; '" + game_.windows->FocusPath() + "' has the focus");
  } else if (kind == "focus") {
    if (auto focus = game_.windows->FocusPath(); focus != what) Fail("'" + focus + "' has the focus");
  } else if (kind == "none") {
    if (auto found = Find(what); found && found->Active()) Fail("it is there");
  } else if (kind == "text") {
    auto [path, text] = Sides(what);
    ExpectText(path, text);
  } else if (kind == "save") {
    auto [path, value] = Sides(what);
    ExpectSave(path, value);
  } else {
    Fail("can't expect a " + kind);
  }
}

void Script::ExpectText(const std::string& path, const std::string& text) const {
  for (const auto& component : Need(path)->GetAll<Component>(true)) {
    const Type* fields = component->Class().fields;
    const Field* field =
        component->Active() && component->TypeName().ends_with("Text") && fields ? fields->FindField("text") : nullptr;
    if (!field) continue;
    const std::string shown = GetText({*field->type, field->In(component.Get())});
    const bool fits = text.ends_with("…") ? shown.starts_with(text.substr(0, text.rfind("…"))) : shown == text;
    if (!fits) Fail("it says '" + shown + "'");
    return;
  }
  Fail("there is no text");
}

void Script::ExpectSave(const std::string& path, const std::string& value) const {
  const Json save = Json::Parse(game_.save ? game_.save() : "{}");
  const Json* found = &save;
  std::istringstream steps(path);
  for (std::string step; std::getline(steps, step, '.');) {
    const bool index = found->IsArray() && !step.empty() && step.find_first_not_of("0123456789") == step.npos;
    found = index ? &(*found)[std::stoul(step)] : &(*found)[step];
  }
  const std::string saved = found->IsString() ? found->AsString() : found->Text();
  if (saved != value) Fail("it is " + saved);
}

Ref<SceneObject> Script::Find(std::string_view path) const {
  auto colon = path.find(':');
  if (colon == path.npos) {
    auto focus = game_.windows->Focus();
    return focus ? focus->Find(path) : nullptr;
  }
  auto window = game_.windows->Find(path.substr(0, colon));
  return window ? window->Find(path.substr(colon + 1)) : nullptr;
}

Ref<SceneObject> Script::Need(std::string_view path) const {
  auto found = Find(path);
  if (!found) Fail("there is no '" + std::string(path) + "'");
  return found;
}

Vec2 Script::Middle(const Ref<SceneObject>& object) const {
  return Screen::Current().ToCanvas(*object, object->LocalRect().Centre());
}

bool Script::Reachable(const Ref<SceneObject>& object) const {
  if (!object || !object->Active() || !game_.windows->AtRest() || Pointer::Current().ClicksQuickly()) return false;
  auto hits = Screen::Current().HitsAt(Middle(object));
  return !hits.empty() && (hits.front()->Object().Under(object.Get()) || object->Under(&hits.front()->Object()));
}

}  // namespace engine
