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
  int width = 540;  // shrinks in proportion if the screen is smaller
  int height = 960;
  bool grows = false;          // in proportion, if the screen is much larger
  bool isPlayersSize = false;  // the player has chosen this size, so it shrinks only if it doesn't fit the screen
  bool hasVsync = true;
};

struct WindowSize {
  int width, height;
  // Fits the size into `screen`, leaving room for a title bar and the desktop's own bars.
  WindowSize FitInto(WindowSize screen, bool grows) const;
  bool operator==(const WindowSize&) const = default;
};

// The app's one window, with an OpenGL context that is current on the thread that made it. Throws std::runtime_error if
// that can't be had. Without a screen the window is invisible, but can be drawn into and read.
class AppWindow {
 public:
  explicit AppWindow(const WindowSettings& settings);
  ~AppWindow();

  const FrameInput& Poll();  // once a frame; valid until the next
  bool HasScreen() const;
  int Width() const;  // pixels, not the desktop's points
  int Height() const;
  WindowSize Size() const;                                         // in the desktop's points
  void Resize(int width, int height, bool isPlayersSize = false);  // in points; shrinks as WindowSettings do
  // In the desktop's points. None: the player hasn't changed the size, or the app has changed it since.
  std::optional<WindowSize> SizeSetByPlayer() const;
  void SetTitle(const std::string& title);
  void SetIcon(const Picture& picture);
  bool IsMinimized() const;  // nobody sees what is drawn
  // Waits until the next frame is due, then shows what was drawn. With 0 `framesPerSecond` it doesn't wait. `useTime`
  // is called with the seconds left to wait, and may use them up.
  void Present(int framesPerSecond, void (*useTime)(double seconds) = nullptr);
  void WaitWithoutPicture(int framesPerSecond, void (*useTime)(double seconds) = nullptr);
  double SecondsToNextPicture() const;  // 0 or less: the next picture is due

  void KeepScreenOn(bool on);  // while on, the screen does not go dark by itself

  // Between these calls FrameInput::text and composition are filled. `area`, in pixels, is where the player types.
  void StartTextInput(const Area& area);
  void StopTextInput();
  std::string ClipboardText() const;
  void SetClipboardText(const std::string& text);

 private:
  struct Data;
  std::unique_ptr<Data> _data;
};

}  // namespace velden
