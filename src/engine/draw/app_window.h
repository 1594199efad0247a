#pragma once
#include <memory>
#include <optional>
#include <string>

#include "engine/draw/input.h"
#include "engine/draw/shapes.h"

namespace velden {

struct Picture;

struct WindowSettings {
  std::string title;
  int width = 540;  // shrinks in proportion where the screen is smaller
  int height = 960;
  bool grows = false;          // in proportion, where the screen is much larger
  bool isPlayersSize = false;  // the player has made it so large: it shrinks only where the screen has become too small
  bool hasVsync = true;
};

struct WindowSize {
  int width, height;
  // As large as `screen` allows: whole, beside a title bar and the desktop's own bars.
  WindowSize FitInto(WindowSize screen, bool grows) const;
  bool operator==(const WindowSize&) const = default;
};

// The app's one window, with an OpenGL context that is current on the thread that made it. Throws std::runtime_error
// where there is none to be had. Without a screen nobody sees it, but it can be drawn into and read.
class AppWindow {
 public:
  explicit AppWindow(const WindowSettings& settings);
  ~AppWindow();

  const FrameInput& Poll();  // once a frame; valid until the next
  bool HasScreen() const;
  int Width() const;  // pixels, not the desktop's points
  int Height() const;
  WindowSize Size() const;                                         // in the desktop's points
  void Resize(int width, int height, bool isPlayersSize = false);  // to as many points; shrinks as WindowSettings do
  // In the desktop's points. None: the player hasn't changed the window's size, or the app has changed it by itself.
  std::optional<WindowSize> SizeSetByPlayer() const;
  void SetTitle(const std::string& title);
  void SetIcon(const Picture& picture);
  bool IsMinimized() const;  // nobody sees what is drawn
  // Waits until the next frame of `framesPerSecond` is due, then shows what was drawn; 0 does not wait. `useTime` is
  // called with the seconds that are left to wait, and may spend them.
  void Present(int framesPerSecond, void (*useTime)(double seconds) = nullptr);
  void WaitWithoutPicture(int framesPerSecond, void (*useTime)(double seconds) = nullptr);
  double SecondsToNextPicture() const;  // until it is due; 0 or less: it is

  void KeepScreenOn(bool on);  // while on, the screen does not go dark by itself

  // Between them FrameInput::text and composition are filled. `area`, in pixels, is where the player types.
  void StartTextInput(const Area& area);
  void StopTextInput();
  std::string ClipboardText() const;
  void SetClipboardText(const std::string& text);

 private:
  struct Data;
  std::unique_ptr<Data> _data;
};

}  // namespace velden
