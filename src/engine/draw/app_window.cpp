#include "engine/draw/app_window.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <stdexcept>
#include <string_view>
#include <thread>

#include "engine/draw/input_reader.h"

namespace velden {
namespace {

using WindowClock = std::chrono::steady_clock;

// Of the screen's height at most this part, so that a title bar and the desktop's own bars fit as well.
constexpr float kScreenPart = 0.9f;

void FitToScreen(int& width, int& height) {
  SDL_Rect screen;
  if (SDL_GetDisplayUsableBounds(0, &screen) != 0) return;
  float scale = std::min({1.f, float(screen.w) / width, kScreenPart * screen.h / height});
  width = int(width * scale);
  height = int(height * scale);
}

// A terminal that closes asks the app to end, as SIGTERM does: what isn't saved can still be.
void TakeHangupAsRequestToEnd() {
  if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
}

}  // namespace

struct AppWindow::Data {
  SDL_Window* window = nullptr;
  SDL_GLContext context = nullptr;
  bool hasVsync = false;
  int width = 0, height = 0;
  InputReader reader;
  WindowClock::time_point due;

  ~Data() {
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }

  // Moves it no further than it takes to be seen whole.
  void KeepOnScreen(int wide, int high) {
    SDL_Rect screen;
    if (SDL_GetDisplayUsableBounds(std::max(0, SDL_GetWindowDisplayIndex(window)), &screen) != 0) return;
    int x = 0, y = 0;
    SDL_GetWindowPosition(window, &x, &y);
    int right = std::max(screen.x, screen.x + screen.w - wide), bottom = std::max(screen.y, screen.y + screen.h - high);
    if (x > right || y > bottom) SDL_SetWindowPosition(window, std::min(x, right), std::min(y, bottom));
  }

  void Measure() {
    int points = 0;
    SDL_GL_GetDrawableSize(window, &width, &height);
    SDL_GetWindowSize(window, &points, nullptr);
    reader.SetSurface(width, height, float(width) / std::max(1, points));
  }
};

AppWindow::AppWindow(const WindowSettings& settings) {
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // each touch arrives once, as what it is
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
  SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
  SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // an unfinished text comes whole, not in pieces
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw std::runtime_error(std::string("no screen: ") + SDL_GetError());
  TakeHangupAsRequestToEnd();
  _data = std::make_unique<Data>();
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
  int width = settings.width, height = settings.height;
  if (HasScreen()) FitToScreen(width, height);
  _data->window = SDL_CreateWindow(settings.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width,
                                   height, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (_data->window) _data->context = SDL_GL_CreateContext(_data->window);
  if (!_data->context) throw std::runtime_error(std::string("no window with OpenGL 3.3: ") + SDL_GetError());
  _data->hasVsync = SDL_GL_SetSwapInterval(settings.hasVsync ? 1 : 0) == 0 && settings.hasVsync;
  SDL_StopTextInput();
  _data->Measure();
}

AppWindow::~AppWindow() = default;

const FrameInput& AppWindow::Poll() {
  SDL_Event event;
  while (SDL_PollEvent(&event)) {
    if (event.type == SDL_WINDOWEVENT) _data->Measure();
    _data->reader.Take(event);
    if (event.type == SDL_TEXTEDITING_EXT) SDL_free(event.editExt.text);
  }
  return _data->reader.NextFrame();
}

bool AppWindow::HasScreen() const {
  std::string_view driver = SDL_GetCurrentVideoDriver();
  return driver != "offscreen" && driver != "dummy";
}
int AppWindow::Width() const { return _data->width; }
int AppWindow::Height() const { return _data->height; }

void AppWindow::Resize(int width, int height) {
  if (HasScreen()) FitToScreen(width, height);
  SDL_SetWindowSize(_data->window, width, height);
  _data->KeepOnScreen(width, height);
  _data->Measure();
}

void AppWindow::SetTitle(const std::string& title) { SDL_SetWindowTitle(_data->window, title.c_str()); }

void AppWindow::Present(int framesPerSecond, void (*rest)(double seconds)) {
  if (framesPerSecond > 0) {
    // With vsync the last bit of waiting is the screen's, which keeps its own even time.
    auto wake = _data->due - std::chrono::milliseconds(_data->hasVsync ? 2 : 0);
    if (rest) rest(std::chrono::duration<double>(wake - WindowClock::now()).count());
    std::this_thread::sleep_until(wake);
    _data->due += std::chrono::nanoseconds(1'000'000'000 / framesPerSecond);
  }
  SDL_GL_SwapWindow(_data->window);
  _data->due = std::max(_data->due, WindowClock::now());
}

double AppWindow::SecondsToNextPicture() const {
  return std::chrono::duration<double>(_data->due - WindowClock::now()).count();
}

void AppWindow::SetSleepless(bool on) {
  if (on == !SDL_IsScreenSaverEnabled()) return;
  on ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

void AppWindow::StartTextInput(const Area& area) {
  float scale = _data->reader.Scale();
  SDL_Rect points{int(area.x / scale), int((_data->height - area.Top()) / scale), int(area.width / scale),
                  int(area.height / scale)};
  SDL_SetTextInputRect(&points);
  SDL_StartTextInput();
}

void AppWindow::StopTextInput() {
  SDL_StopTextInput();
  _data->reader.EndComposition();
}

std::string AppWindow::ClipboardText() const {
  char* text = SDL_GetClipboardText();
  std::string copy = text ? text : "";
  SDL_free(text);
  return copy;
}

void AppWindow::SetClipboardText(const std::string& text) { SDL_SetClipboardText(text.c_str()); }

}  // namespace velden
