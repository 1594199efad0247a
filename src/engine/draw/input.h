#pragma once
#include <bitset>
#include <cstdint>
#include <string>
#include <vector>

namespace velden {

enum class TouchPhase : std::uint8_t { BEGAN, MOVED, STATIONARY, ENDED, CANCELED };

// A finger, or the mouse while pressed. It is reported in every frame from BEGAN to ENDED or CANCELED. These always
// come in different frames, however short the touch was.
struct Touch {
  int id = 0;
  TouchPhase phase = TouchPhase::BEGAN;
  float x = 0, y = 0;  // pixels from the lower left of the surface
};

enum class KeyCommand : std::uint8_t {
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
  UNDO,  // Ctrl+Z, Y
  REDO,
};

// A desktop's keyboard, for tools: 'A' to 'Z', '0' to '9', '/', ' ', '`' and the keys below. It also works while the
// player types into a text field.
struct Keyboard {
  enum Key : std::uint8_t {
    TAB = '\t',
    ENTER = '\r',
    ESCAPE = 27,
    DELETE = 127,
    BACKSPACE,
    LEFT,
    RIGHT,
    UP,
    DOWN,
    SHIFT,  // either Shift key
    CONTROL,
    F1,
    F2,
    F3,
    F4,
    F5,
  };
  std::bitset<256> held, pressed;  // `pressed`: went down in this frame; repeats don't count

  bool IsHeld(int key) const { return held[key]; }
  bool IsPressed(int key) const { return pressed[key]; }
  bool IsPressedWith(Key modifier, int key) const { return held[modifier] && pressed[key]; }
};

// Everything that has arrived since the previous frame.
struct FrameInput {
  std::vector<Touch> touches;
  std::vector<KeyCommand> keys;  // pressed, or repeated while held; without those that a text field has taken
  Keyboard keyboard;
  std::string text;         // typed, UTF-8
  std::string composition;  // the input method's unfinished text, if any
  float wheelX = 0, wheelY = 0;
  float pointerX = 0, pointerY = 0;  // the mouse, pressed or not
  bool losesFocus = false;           // the window has lost the focus in this frame ...
  bool gainsFocus = false;           // ... or got it back
  bool asksToClose = false;          // the player wants to close the window
};

}  // namespace velden
