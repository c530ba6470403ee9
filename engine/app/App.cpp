#include "engine/app/App.h"

#include <SDL2/SDL.h>

#include <cstdio>
#include <fstream>
#include <iostream>
#include <sstream>

#include "engine/app/Script.h"
#include "engine/app/Trace.h"
#include "engine/app/WindowHost.h"
#include "engine/assets/ContentFiles.h"
#include "engine/assets/GameContent.h"
#include "engine/audio/Audio.h"
#include "engine/platform/Device.h"
#include "engine/platform/Notices.h"
#include "engine/platform/Preferences.h"
#include "engine/render/RenderDevice.h"
#include "engine/render/Renderer.h"
#include "engine/render/Surface.h"
#include "engine/ui/InputBlock.h"
#include "engine/ui/Text.h"

namespace engine {
namespace {

App* current = nullptr;

constexpr int LittleMemory = 1200;      // megabytes
constexpr double RestBeforeShot = 0.5;  // seconds in which nothing may happen
constexpr double RestBeforeEnd = 2;
constexpr int FramesInBackground = 10;  // a second, while another program is in front
constexpr int FramesBetweenLooks = 10;  // for reminders, and for others that knock
constexpr int FramesUntouched = 12;     // while nobody plays
constexpr double UntouchedAfter = 10;   // seconds without input, film or change

std::filesystem::path DataFolderOf(const Options& options) {
  return options.data.empty() ? Device::PlayersFolder() : options.data;
}

Key KeyOf(SDL_Keycode code) {
  switch (code) {
    case SDLK_ESCAPE:
    case SDLK_AC_BACK:
      return Key::Escape;
    case SDLK_RETURN:
    case SDLK_KP_ENTER:
      return Key::Enter;
    case SDLK_TAB:
      return Key::Tab;
    case SDLK_BACKSPACE:
      return Key::Backspace;
    case SDLK_DELETE:
      return Key::Delete;
    case SDLK_LEFT:
      return Key::Left;
    case SDLK_RIGHT:
      return Key::Right;
    case SDLK_UP:
      return Key::Up;
    case SDLK_DOWN:
      return Key::Down;
    case SDLK_HOME:
      return Key::Home;
    case SDLK_END:
      return Key::End;
    default:
      return code < 256 ? Key(code) : Key(0);
  }
}

// By a hand on keys, mouse or screen; a gamepad's stick may tremble by itself.
bool IsTouch(const SDL_Event& event) {
  return (event.type >= SDL_KEYDOWN && event.type <= SDL_MOUSEWHEEL) ||
         (event.type >= SDL_FINGERDOWN && event.type <= SDL_FINGERMOTION);
}

// The software driver's threads mostly wait for each other, and only on screens larger than this do they save more time
// than that takes. What the player has set stays.
void SpareThreads() {
  constexpr int most = 1920 * 1200;
  SDL_DisplayMode screen{};
  if (SDL_GetDesktopDisplayMode(0, &screen) == 0 && screen.w * screen.h <= most) setenv("LP_NUM_THREADS", "0", false);
}

// In the middle of the screen, and smaller than wanted where panels and the window's own frame leave no room for it.
SDL_Rect PlaceFor(int width, int height) {
  constexpr int sides = 12, title = 40;
  SDL_Rect room{0, 0, width + sides, height + title};
  SDL_GetDisplayUsableBounds(0, &room);
  const float scale = std::min({1.f, float(room.w - sides) / float(width), float(room.h - title) / float(height)});
  const int w = int(float(width) * scale), h = int(float(height) * scale);
  return {room.x + (room.w - w) / 2, room.y + (room.h - h) / 2, w, h};
}

std::string ReadAll(std::istream& stream) {
  std::ostringstream text;
  text << stream.rdbuf();
  return text.str();
}

}  // namespace

App::App(const Options& options) : options(options), dataLock(DataFolderOf(options)) {
  current = this;
  Device::SetDataFolder(DataFolderOf(options));
  OpenGameContent(options.packed);
  SpriteAtlas::PreferSmall(options.smallPictures || Device::MemoryMegabytes() < LittleMemory);
  Text::SetDefaultFont(Assets::Get<Font>("Fredoka"));
  TextLayout::SetSprites([](std::string_view name) {
    return Assets::Get<Sprite>(name.find('/') == name.npos ? "icons/" + std::string(name) : std::string(name));
  });
  if (options.Scripted() || options.fast) {
    world.clock.Simulate(options.now.value_or(world.clock.DeviceTime()));
  } else if (options.now) {
    world.clock.SetDeviceTime(*options.now);
  }
  world.random.Seed(options.seed.value_or(uint64_t(world.clock.DeviceTime())));
  if (options.trace) {
    Trace::Told().Add([](std::string_view kind, std::string_view what) {
      std::printf("%.*s %.*s\n", int(kind.size()), kind.data(), int(what.size()), what.data());
      std::fflush(stdout);
    });
  }
  if (options.headless) {
    renderer_ = std::make_unique<Renderer>(RenderDevice::Headless(options.width, options.height));
    screen.SetRenderer(renderer_.get(), false);
  } else {
    OpenWindow();
    Audio::Open();
  }
}

App::~App() {
  screen.SetRenderer(nullptr);
  script_.reset();
  renderer_.reset();
  Audio::Close();
  if (window_) SDL_DestroyWindow(window_);
  if (!options.headless) SDL_Quit();
  current = nullptr;
}

App& App::Current() {
  if (!current) throw std::logic_error("there is no running program");
  return *current;
}

void App::Alert(const Options& options, const std::string& message) {
  Log::Error(message);
  if (!options.Scripted() && options.shot.empty())
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "Larkmoor", message.c_str(), nullptr);
}

void App::OpenWindow() {
  if (SDL_Init(SDL_INIT_VIDEO) != 0)
    throw std::runtime_error(std::string("no window can be opened: ") + SDL_GetError());
  SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0");  // only the system asks to quit; the player closes the window
  SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER);            // the game does without
  SpareThreads();
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  const SDL_Rect place = PlaceFor(options.width, options.height);
  window_ = SDL_CreateWindow("Larkmoor", place.x, place.y, place.w, place.h,
                             SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (!window_) throw std::runtime_error(std::string("no window can be opened: ") + SDL_GetError());
  SDL_SetWindowMinimumSize(window_, int(CanvasArea.width) / 2, int(CanvasArea.height) / 2);
  SetIcon();
  auto device = RenderDevice::Window(window_);
  if (!device->Works()) throw std::runtime_error("the graphics driver lacks OpenGL ES 3");
  renderer_ = std::make_unique<Renderer>(std::move(device));
  screen.SetRenderer(renderer_.get());
}

void App::CloseWindow() {
  if (!mayClose || mayClose()) return Quit();
  ComeToFront();  // or nobody would see what it asks
}

void App::ComeToFront() {
  if (hidden_) SDL_RestoreWindow(window_);
  if (window_) SDL_RaiseWindow(window_);
}

void App::SetIcon() {
  const auto file = ContentFiles::Shared().Read("atlas/program.png");
  if (const Surface icon = file ? ReadSurface(*file, "the program's icon") : nullptr)
    SDL_SetWindowIcon(window_, icon.get());
}

void App::ToggleFullScreen() {
  const bool full = SDL_GetWindowFlags(window_) & SDL_WINDOW_FULLSCREEN;
  SDL_SetWindowFullscreen(window_, full ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
}

// Simulated time moves by frames, so fewer of them would slow the game down.
int App::FrameRate() const {
  const int usual = world.clock.FrameRate();
  if (world.clock.Simulated()) return usual;
  if (!world.Focused()) return std::min(usual, FramesInBackground);
  return world.clock.RealTime() - restingSince_ < UntouchedAfter ? usual : std::min(usual, FramesUntouched);
}

// Whatever the player does ends the longer waits at once.
void App::WaitForNextFrame() {
  const auto now = std::chrono::steady_clock::now;
  const int usual = world.clock.FrameRate(), spared = 1000 / FrameRate() - 1000 / usual;
  nextFrame_ = std::max(nextFrame_ + std::chrono::nanoseconds(std::chrono::seconds(1)) / usual,
                        now() - std::chrono::milliseconds(50));
  std::this_thread::sleep_until(nextFrame_);
  if (spared <= 0) return;
  SDL_WaitEventTimeout(nullptr, spared);
  nextFrame_ = now();
}

void App::HearWindow() {
  const auto point = [&](int x, int y) {
    int width = 1, height = 1;
    SDL_GetWindowSize(window_, &width, &height);
    return renderer_->ToCanvas({float(x) / float(width), float(y) / float(height)});
  };
  SDL_Event event;
  while (SDL_PollEvent(&event)) {
    Input& input = world.input;
    if (IsTouch(event)) restingSince_ = world.clock.RealTime();
    switch (event.type) {
      case SDL_QUIT:
        Quit();
        break;
      case SDL_APP_LOWMEMORY:
        world.LowMemory();
        break;
      case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT && event.button.which != SDL_TOUCH_MOUSEID) {
          input.Press(point(event.button.x, event.button.y));
        }
        break;
      case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT && event.button.which != SDL_TOUCH_MOUSEID) {
          input.Release(point(event.button.x, event.button.y));
        }
        break;
      case SDL_MOUSEMOTION:
        if (event.motion.which != SDL_TOUCH_MOUSEID) input.Move(point(event.motion.x, event.motion.y));
        break;
      case SDL_FINGERDOWN:
      case SDL_FINGERUP:
      case SDL_FINGERMOTION: {
        const Vec2 at = renderer_->ToCanvas({event.tfinger.x, event.tfinger.y});
        const int finger = int(event.tfinger.fingerId);
        if (event.type == SDL_FINGERDOWN) input.Press(at, finger);
        if (event.type == SDL_FINGERUP) input.Release(at, finger);
        if (event.type == SDL_FINGERMOTION) input.Move(at, finger);
        break;
      }
      case SDL_MOUSEWHEEL: {  // a touchpad turns sideways, too
        const float up = event.wheel.preciseY, left = -event.wheel.preciseX;
        input.Turn(std::abs(up) >= std::abs(left) ? up : left);
        break;
      }
      case SDL_KEYDOWN:  // a key that is held repeats for writers only: one press goes back by one window
        if (!event.key.repeat && event.key.keysym.sym == SDLK_F11) ToggleFullScreen();
        if (!event.key.repeat || pointer.Typing()) input.PressKey(KeyOf(event.key.keysym.sym));
        break;
      case SDL_TEXTINPUT:
        input.Type(event.text.text);
        break;
      case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_CLOSE) CloseWindow();
        if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) world.ScreenChanged();
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) world.Focus(true);
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) world.Focus(false);
        if (event.window.event == SDL_WINDOWEVENT_MINIMIZED && !std::exchange(hidden_, true)) {
          input.CancelTouches();
          world.Pause(true);
          if (keepSave) keepSave();
          Audio::Pause("minimised");
        }
        if (event.window.event == SDL_WINDOWEVENT_RESTORED && std::exchange(hidden_, false)) {
          Audio::Resume("minimised");
          world.Pause(false);
        }
        break;
    }
  }
  const bool touched = world.clock.RealTime() - restingSince_ < 0.1;  // it may be another field by now
  if (touched && pointer.Typing()) ShowChoicesBelow(*pointer.Selected());
}

// Who types Chinese picks the characters from a list, which some other program shows.
void App::ShowChoicesBelow(const SceneObject& field) const {
  int width = 1, height = 1;
  SDL_GetWindowSize(window_, &width, &height);
  const Vec2 corner = renderer_->ToCanvas({0, 0}), way = renderer_->ToCanvas({1, 1}) - corner;
  const Vec2 place = screen.ToCanvas(field, field.LocalRect().Min()) - corner;
  const SDL_Rect line{int(place.x / way.x * float(width)), int(place.y / way.y * float(height)), 1, 1};
  SDL_SetTextInputRect(&line);
}

// The time for a reminder has come, or the player has started the game once more: by its icon, or by a link.
void App::HearOthers() {
  Clock now = world.clock;  // which stands still while the game is minimised
  now.NextFrame();
  Notices::Shared().Update(now.DeviceTime() / 1000);
  const auto link = dataLock.HearKnock();
  if (!link) return;
  ComeToFront();
  if (openLink && !link->empty()) openLink(*link);
}

void App::StartScript() {
  if (options.script.empty()) return;
  std::string text;
  if (options.script == "-") {
    text = ReadAll(std::cin);
  } else if (std::ifstream file(options.script); file) {
    text = ReadAll(file);
  } else {
    throw std::runtime_error("there is no script " + options.script);
  }
  script_ = std::make_unique<Script>(options.script, text,
                                     Script::Game{windows_, [this](const std::string& file) { return Shot(file); },
                                                  [this] { return saveAsJson ? saveAsJson() : "{}"; }});
  world.Start(script_->Play());
}

int App::Run() {
  StartScript();
  if (!options.open.empty() && !windows_->Open(options.open)) status_ = 1;
  while (!quitting_) {
    if (window_) HearWindow();
    if (hidden_) {
      SDL_WaitEventTimeout(nullptr, 500);
      HearOthers();
      continue;
    }
    world.RunFrame();
    Audio::Update(world.clock.RealDelta());
    if (world.clock.Frame() % FramesBetweenLooks == 0) HearOthers();
    CheckRest();
    if (!options.fast) WaitForNextFrame();
  }
  world.Quit();
  Linger();
  if (const std::string problem = keepSave ? keepSave() : ""; !problem.empty()) {
    Alert(options, problem);
    status_ = 1;
  }
  Preferences::Shared().FlushAndWait();
  // Failures that the game has survived still fail a run that nobody watches.
  if (options.Scripted() && Log::Errors() != errorsBefore_) status_ = 1;
  return status_;
}

// For the player, the game has ended.
void App::Linger() {
  constexpr int64_t Longest = 2000;  // milliseconds
  if (window_) SDL_HideWindow(window_);
  Audio::Pause("over");
  world.clock.SetScale(0);
  const int64_t end = world.clock.DeviceShows() + Longest;
  while (lingers && lingers() && world.clock.DeviceShows() < end) {
    world.RunFrame();
    if (!options.fast) WaitForNextFrame();
  }
}

bool App::AtRest() const {
  return !world.scenes.Loading() && !InputBlock::Any() && windows_->AtRest() && (!busy || !busy());
}

// Runs without a player end by themselves: scripts when they are through, others once nothing more happens.
void App::CheckRest() {
  if (script_) {
    if (script_->Failed()) status_ = 1;
    if (script_->Done()) Quit();
    return;
  }
  const double now = world.clock.RealTime();
  if (!AtRest()) restingSince_ = now;
  if (!options.shot.empty() && now - restingSince_ >= RestBeforeShot) {
    if (!Shot(options.shot)) status_ = 1;
    Quit();
  } else if (options.headless && now - restingSince_ >= RestBeforeEnd) {
    Quit();
  }
}

bool App::Shot(const std::string& file) {
  if (options.headless) screen.Show();
  return renderer_->Shot(file);
}

}  // namespace engine
