#include "engine/draw/app_window.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <stdexcept>
#include <string_view>
#include <thread>

#include "engine/draw/input_reader.h"
#include "engine/draw/picture.h"

namespace velden {
namespace {

using WindowClock = std::chrono::steady_clock;

// A window takes at most the first fraction of the screen's height. One that grows takes at least the second.
constexpr float LargestPart = 0.9f, GrownPart = 0.8f;

constexpr WindowSize SmallestWindow{270, 480};  // texts are still just readable

WindowSize FitToScreen(WindowSize size, bool grows, bool isPlayersSize = false) {
  SDL_Rect screen;
  if (SDL_GetDisplayUsableBounds(0, &screen) != 0) return size;
  return isPlayersSize && size.width <= screen.w && size.height <= screen.h ? size
                                                                            : size.FitInto({screen.w, screen.h}, grows);
}

// A closing terminal asks the app to end, just like SIGTERM, so that unsaved things can still be saved.
void TakeHangupAsRequestToEnd() {
  if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
}

}  // namespace

WindowSize WindowSize::FitInto(WindowSize screen, bool grows) const {
  float part = float(screen.height) / height, wanted = grows ? std::max(1.f, GrownPart * part) : 1;
  float scale = std::min({wanted, float(screen.width) / width, LargestPart * part});
  return {int(width * scale), int(height * scale)};
}

struct AppWindow::Data {
  SDL_Window* window = nullptr;
  SDL_GLContext context = nullptr;
  bool hasVsync = false;
  int width = 0, height = 0;
  std::optional<WindowSize> sizeSetByPlayer;
  bool isResizedByApp = false;
  InputReader reader;
  WindowClock::time_point due;

  void WaitUntilDue(int framesPerSecond, WindowClock::duration early, void (*useTime)(double seconds)) {
    if (framesPerSecond <= 0) return;
    auto wake = due - early;
    if (useTime) useTime(std::chrono::duration<double>(wake - WindowClock::now()).count());
    std::this_thread::sleep_until(wake);
    due += std::chrono::nanoseconds(1'000'000'000 / framesPerSecond);
  }

  ~Data() {
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }

  // Moves the window just far enough to be fully visible.
  void KeepOnScreen(int wide, int high) {
    SDL_Rect screen;
    if (SDL_GetDisplayUsableBounds(std::max(0, SDL_GetWindowDisplayIndex(window)), &screen) != 0) return;
    int x = 0, y = 0;
    SDL_GetWindowPosition(window, &x, &y);
    int right = std::max(screen.x, screen.x + screen.w - wide), bottom = std::max(screen.y, screen.y + screen.h - high);
    if (x > right || y > bottom) SDL_SetWindowPosition(window, std::min(x, right), std::min(y, bottom));
  }

  // A maximized window's size isn't noted: the next start shows it as large as it was before.
  void NoteSize(const SDL_WindowEvent& event) {
    if (event.event != SDL_WINDOWEVENT_RESIZED || isResizedByApp) return;
    if (SDL_GetWindowFlags(window) & (SDL_WINDOW_MAXIMIZED | SDL_WINDOW_FULLSCREEN)) return;
    sizeSetByPlayer = {event.data1, event.data2};
  }

  void Measure() {
    int points = 0;
    SDL_GL_GetDrawableSize(window, &width, &height);
    SDL_GetWindowSize(window, &points, nullptr);
    reader.SetSurface(width, height, float(width) / std::max(1, points));
  }
};

AppWindow::AppWindow(const WindowSettings& settings) {
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // each touch arrives once, and not as a mouse click too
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
  WindowSize size{settings.width, settings.height};
  if (HasScreen()) size = FitToScreen(size, settings.grows, settings.isPlayersSize);
  _data->window = SDL_CreateWindow(settings.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.width,
                                   size.height, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (_data->window) _data->context = SDL_GL_CreateContext(_data->window);
  if (!_data->context) throw std::runtime_error(std::string("no window with OpenGL 3.3: ") + SDL_GetError());
  _data->hasVsync = SDL_GL_SetSwapInterval(settings.hasVsync ? 1 : 0) == 0 && settings.hasVsync;
  SDL_SetWindowMinimumSize(_data->window, std::min(size.width, SmallestWindow.width),
                           std::min(size.height, SmallestWindow.height));
  SDL_StopTextInput();
  _data->Measure();
}

AppWindow::~AppWindow() = default;

const FrameInput& AppWindow::Poll() {
  SDL_Event event;
  while (SDL_PollEvent(&event)) {
    if (event.type == SDL_WINDOWEVENT) {
      _data->Measure();
      _data->NoteSize(event.window);
    }
    _data->reader.Read(event);
    if (event.type == SDL_TEXTEDITING_EXT) SDL_free(event.editExt.text);
  }
  return _data->reader.TakeInput();
}

bool AppWindow::HasScreen() const {
  std::string_view driver = SDL_GetCurrentVideoDriver();
  return driver != "offscreen" && driver != "dummy";
}
int AppWindow::Width() const { return _data->width; }
int AppWindow::Height() const { return _data->height; }

WindowSize AppWindow::Size() const {
  WindowSize size{};
  SDL_GetWindowSize(_data->window, &size.width, &size.height);
  return size;
}

void AppWindow::Resize(int width, int height, bool isPlayersSize) {
  WindowSize size{width, height};
  if (HasScreen()) size = FitToScreen(size, false, isPlayersSize);
  _data->isResizedByApp = true;
  _data->sizeSetByPlayer.reset();
  SDL_SetWindowSize(_data->window, size.width, size.height);
  _data->KeepOnScreen(size.width, size.height);
  _data->Measure();
}

std::optional<WindowSize> AppWindow::SizeSetByPlayer() const { return _data->sizeSetByPlayer; }

void AppWindow::SetTitle(const std::string& title) { SDL_SetWindowTitle(_data->window, title.c_str()); }

void AppWindow::SetIcon(const Picture& picture) {
  SDL_Surface* icon =
      SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(picture.pixels.data()), picture.width,
                                         picture.height, 32, picture.width * 4, SDL_PIXELFORMAT_RGBA32);
  SDL_SetWindowIcon(_data->window, icon);  // copies it
  SDL_FreeSurface(icon);
}

bool AppWindow::IsMinimized() const { return SDL_GetWindowFlags(_data->window) & SDL_WINDOW_MINIMIZED; }

void AppWindow::Present(int framesPerSecond, void (*useTime)(double seconds)) {
  // With vsync the screen does the last bit of waiting, because its timing is more even.
  _data->WaitUntilDue(framesPerSecond, std::chrono::milliseconds(_data->hasVsync ? 2 : 0), useTime);
  SDL_GL_SwapWindow(_data->window);
  _data->due = std::max(_data->due, WindowClock::now());
}

void AppWindow::WaitWithoutPicture(int framesPerSecond, void (*useTime)(double seconds)) {
  _data->WaitUntilDue(framesPerSecond, {}, useTime);
  _data->due = std::max(_data->due, WindowClock::now());
}

double AppWindow::SecondsToNextPicture() const {
  return std::chrono::duration<double>(_data->due - WindowClock::now()).count();
}

void AppWindow::KeepScreenOn(bool on) {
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
