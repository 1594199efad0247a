#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace velden {

enum class TouchPhase : std::uint8_t { BEGAN, MOVED, STATIONARY, ENDED, CANCELED };

// A finger or the pressed mouse. It is reported in every frame from BEGAN to ENDED or CANCELED, each of which has a
// frame of its own however short the touch was.
struct Touch {
  int id = 0;
  TouchPhase phase = TouchPhase::BEGAN;
  float x = 0, y = 0;  // pixels from the lower left of the surface
};

enum class KeyCode : std::uint8_t {
  BACK,  // Escape, or Android's back key
  ENTER,
  BACKSPACE,
  DELETE,
  LEFT,
  RIGHT,
  UP,
  DOWN,
  HOME,
  END,
  TAB,
  SELECT_ALL,  // Ctrl+A, C, X, V
  COPY,
  CUT,
  PASTE,
};

// All that has arrived since the frame before.
struct FrameInput {
  std::vector<Touch> touches;
  std::vector<KeyCode> keys;  // pressed, or repeated while held
  std::string text;           // typed, UTF-8
  std::string composition;    // the input method's unfinished text, as long as there is one
  float wheelX = 0, wheelY = 0;
  float pointerX = 0, pointerY = 0;  // the mouse, pressed or not
  bool isPaused = false;             // the window has lost the focus in this frame ...
  bool isResumed = false;            // ... or got it back
  bool isClosed = false;
};

}  // namespace velden
