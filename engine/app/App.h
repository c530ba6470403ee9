#pragma once
#include <chrono>
#include <functional>
#include <memory>
#include <string>

#include "engine/animation/Motion.h"
#include "engine/app/Options.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/platform/FolderLock.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Screen.h"

struct SDL_Window;

namespace engine {

class Renderer;
class Script;
class WindowHost;

// The running program: a world, and all that a window, a sound card and a player add to it.
//
//   App app(options);
//   ... the game makes itself at home in app.world ...
//   return app.Run();
class App {
 public:
  explicit App(const Options& options);
  ~App();
  static App& Current();

  int Run();  // until somebody quits; the program's exit status
  void Quit() { quitting_ = true; }
  void CloseWindow();  // as the player does it: the game may ask something first

  // An error that ends the run: into the log, and into a box of its own if a player is there to read it.
  static void Alert(const Options& options, const std::string& message);

  const Options options;
  const FolderLock dataLock;  // two games would overwrite each other's progress; it outlasts the world's last save
  World world;
  Motion motion{world};
  Screen screen{world};
  Pointer pointer{world};

  // What the game must bring, before Run: its windows, and whatever else it has.
  void SetWindows(WindowHost& windows) { windows_ = &windows; }
  std::function<std::string()> saveAsJson;
  // When all have heard that the game is minimised or ends. Empty, or what to tell the player if it didn't work.
  std::function<std::string()> keepSave;
  std::function<bool()> mayClose;                    // or it has asked the player, who closes the window once more
  std::function<bool()> lingers;                     // behind its closed window: something is on its way to a server
  std::function<bool()> busy;                        // covers and changes that a picture must wait for
  std::function<void(const std::string&)> openLink;  // that somebody follows while the game runs

  bool Shot(const std::string& file);

 private:
  void OpenWindow();
  void ComeToFront();
  void SetIcon();
  void ToggleFullScreen();
  void HearWindow();
  void ShowChoicesBelow(const SceneObject& field) const;
  void HearOthers();
  int FrameRate() const;
  void WaitForNextFrame();
  void StartScript();
  bool AtRest() const;
  void CheckRest();
  void Linger();

  WindowHost* windows_ = nullptr;
  SDL_Window* window_ = nullptr;
  std::unique_ptr<Renderer> renderer_;
  std::unique_ptr<Script> script_;
  bool quitting_ = false, hidden_ = false;
  double restingSince_ = 0;  // since when nothing has changed and nobody has touched anything
  std::chrono::steady_clock::time_point nextFrame_;
  int status_ = 0;
  const int errorsBefore_ = Log::Errors();
};

}  // namespace engine
