#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Routine.h"
#include "engine/core/SceneObject.h"

namespace engine {

class WindowHost;

// Plays the game as a player would, and checks what it sees. One command a line; # starts a comment.
//
//   wait 2                                  seconds of game time
//   until scene Home | window WINDOW | event NAME
//   open WINDOW TYPE                        with the sample it brings; the type may be missing
//   tap PATH                                when nothing covers it
//   drag PATH PATH
//   key escape
//   type WORDS                              into the text field that was tapped
//   expect scene NAME | window WINDOW | focus WINDOW | text PATH = WORDS | none PATH | save NAME.FIELD = VALUE
//                                           after WORDS that end with … anything may follow
//   windows                                 what is open, and in which order
//   tree PATH                               what lies below, one object a line
//   save                                    the saved progress as JSON
//   shot FILE.png
//   quit
//
// A PATH starts in the window that has the focus; WINDOW:PATH names another. Waiting gives up after a minute.
// The first thing that goes wrong ends the script, and every error in the log fails the run.
class Script : public Referable {
 public:
  // A command of the game's own, with all that follows it. What it throws ends the script. Made where it is written:
  //
  //   const bool added = Script::Add("table", [](const std::string& rest) { ... });
  static bool Add(std::string verb, std::function<void(const std::string& rest)> run);
  static bool AddLong(std::string verb, Routine (*run)(std::string rest));  // the script waits for its end
  static void Do(const std::string& command);  // one of those, at once and outside of a script

  struct Game {
    WindowHost* windows = nullptr;
    std::function<bool(const std::string& file)> shot;
    std::function<std::string()> save;  // JSON
  };
  Script(std::string name, std::string_view text, Game game);

  Routine Play();
  bool Done() const { return done_; }
  bool Failed() const { return failed_; }

 private:
  struct Command {
    int line;
    std::string verb;
    std::vector<std::string> words;
    std::string rest;  // all after the verb, as written
  };
  using Attempt = std::function<bool()>;

  Routine Run(Command command);
  Routine Wait(std::string what, Attempt reached);
  Routine Tap(std::string path, int clicks = 1);
  Routine Drag(std::string from, std::string to);
  void Expect(const Command& command) const;
  void ExpectText(const std::string& path, const std::string& text) const;
  void ExpectSave(const std::string& path, const std::string& value) const;
  Ref<SceneObject> Find(std::string_view path) const;
  Ref<SceneObject> Need(std::string_view path) const;
  bool Reachable(const Ref<SceneObject>& object) const;
  Vec2 Middle(const Ref<SceneObject>& object) const;

  std::string name_;
  std::vector<Command> commands_;
  Game game_;
  std::vector<std::string> events_;  // since the last `until event`
  bool done_ = false, failed_ = false;
};

}  // namespace engine
