#include "engine/render/RenderDevice.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <SDL.h>

#include <future>

#include "engine/core/Log.h"
#include "engine/render/Gl.h"
#include "engine/render/RenderTarget.h"

namespace engine {
namespace {

unsigned made = 0, current = 0;

// True if the driver can do what textures need.
bool Begin() {
  const auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  const auto* extensions = reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS));
  if (!name || !extensions || !std::strstr(extensions, "GL_EXT_texture_format_BGRA8888")) {
    Log::Error("No pictures: the graphics driver lacks BGRA textures");
    return false;
  }
  current = ++made;
  Log::Info(std::string("Drawing with ") + name);
  return true;
}

// Loading the driver takes a while, so the game goes on until it wants to draw.
class HeadlessDevice : public RenderDevice {
 public:
  HeadlessDevice(int width, int height)
      : width_(width), height_(height), opening_(std::async(std::launch::async, [this] { return Open(); })) {}
  ~HeadlessDevice() override {
    if (Works()) current = 0;
    if (!display_) return;
    eglMakeCurrent(display_, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
    if (surface_) eglDestroySurface(display_, surface_);
    if (context_) eglDestroyContext(display_, context_);
  }
  bool Works() const override {
    if (opening_.valid()) {
      const char* problem = opening_.get();
      if (!problem && !eglMakeCurrent(display_, surface_, surface_, context_))
        problem = "the driver refused its context";
      if (problem) Log::Error(std::string("No pictures: ") + problem);
      works_ = !problem && Begin();
    }
    return works_;
  }
  int Width() const override { return width_; }
  int Height() const override { return height_; }
  bool NeedsPicture() const override { return false; }
  // As a window does: frames that queue up take memory.
  void Present(const RenderTarget&, std::span<const Rect>) override { glFinish(); }

 private:
  const char* Open() {
    const auto platform =
        reinterpret_cast<PFNEGLGETPLATFORMDISPLAYEXTPROC>(eglGetProcAddress("eglGetPlatformDisplayEXT"));
    if (platform) display_ = platform(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    const bool surfaceless = display_ && eglInitialize(display_, nullptr, nullptr);
    if (!surfaceless) {
      display_ = eglGetDisplay(EGL_DEFAULT_DISPLAY);
      if (!display_ || !eglInitialize(display_, nullptr, nullptr)) return "no graphics driver answers";
    }
    const EGLint wanted[] = {EGL_SURFACE_TYPE, EGL_PBUFFER_BIT, EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT, EGL_NONE};
    EGLConfig config;
    EGLint count = 0;
    if (!eglChooseConfig(display_, wanted, &config, 1, &count) || count == 0) return "the driver lacks OpenGL ES 3";
    eglBindAPI(EGL_OPENGL_ES_API);
    const EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
    context_ = eglCreateContext(display_, config, EGL_NO_CONTEXT, version);
    if (!context_) return "the driver refused a context";
    if (!surfaceless) {
      const EGLint size[] = {EGL_WIDTH, 1, EGL_HEIGHT, 1, EGL_NONE};
      surface_ = eglCreatePbufferSurface(display_, config, size);
    }
    return nullptr;
  }

  int width_, height_;
  EGLDisplay display_ = EGL_NO_DISPLAY;
  EGLContext context_ = EGL_NO_CONTEXT;
  EGLSurface surface_ = EGL_NO_SURFACE;
  mutable std::future<const char*> opening_;  // gives what went wrong
  mutable bool works_ = false;
};

class WindowDevice : public RenderDevice {
 public:
  explicit WindowDevice(SDL_Window* window) : window_(window) {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    context_ = SDL_GL_CreateContext(window);
    if (!context_) Log::Error(std::string("No pictures: ") + SDL_GetError());
    works_ = context_ && Begin();
    if (works_) SDL_GL_SetSwapInterval(1);
    // The software driver copies its picture into the window and goes on with the same one; others change pictures.
    const auto driver = works_ ? reinterpret_cast<const char*>(glGetString(GL_RENDERER)) : nullptr;
    keepsPicture_ = driver && std::strstr(driver, "llvmpipe");
    SDL_AddEventWatch(OnEvent, this);
  }
  ~WindowDevice() override {
    SDL_DelEventWatch(OnEvent, this);
    if (works_) current = 0;
    if (context_) SDL_GL_DeleteContext(context_);
  }
  bool Works() const override { return works_; }
  int Width() const override { return Size().first; }
  int Height() const override { return Size().second; }
  bool NeedsPicture() const override { return needsPicture_; }
  void Present(const RenderTarget& picture, std::span<const Rect> changed) override {
    const bool whole = needsPicture_.exchange(false) || !keepsPicture_;
    const Rect all{0, 0, float(picture.Width()), float(picture.Height())};
    const auto [width, height] = Size();
    const int x = (width - picture.Width()) / 2, y = (height - picture.Height()) / 2;
    picture.UseForReading();
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glClearColor(0, 0, 0, 1);
    if (whole && (x > 0 || y > 0)) glClear(GL_COLOR_BUFFER_BIT);
    for (const Rect& area : whole ? std::span(&all, 1) : changed) {
      const int left = int(area.x), low = int(area.y), right = int(area.Right()), top = int(area.Top());
      glBlitFramebuffer(left, low, right, top, x + left, y + low, x + right, y + top, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    }
    SDL_GL_SwapWindow(window_);
  }

 private:
  std::pair<int, int> Size() const {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window_, &width, &height);
    return {width, height};
  }

  static int OnEvent(void* self, SDL_Event* event) {
    auto* device = static_cast<WindowDevice*>(self);
    if (event->type != SDL_WINDOWEVENT || event->window.windowID != SDL_GetWindowID(device->window_)) return 1;
    if (event->window.event == SDL_WINDOWEVENT_EXPOSED || event->window.event == SDL_WINDOWEVENT_SIZE_CHANGED)
      device->needsPicture_ = true;
    return 1;
  }

  SDL_Window* window_;
  std::atomic<bool> needsPicture_ = true;
  bool keepsPicture_ = false;
  SDL_GLContext context_ = nullptr;
  bool works_ = false;
};

}  // namespace

unsigned gl::Context() { return current; }

std::unique_ptr<RenderDevice> RenderDevice::Headless(int width, int height) {
  return std::make_unique<HeadlessDevice>(width, height);
}

std::unique_ptr<RenderDevice> RenderDevice::Window(SDL_Window* window) {
  return std::make_unique<WindowDevice>(window);
}

}  // namespace engine
