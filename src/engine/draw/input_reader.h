#pragma once
#include <vector>

#include "engine/draw/input.h"

union SDL_Event;

namespace velden {

// Turns SDL's events into a FrameInput.
class InputReader {
 public:
  // `width` and `height` are in pixels; `scale` is the number of pixels in one of the desktop's points.
  void SetSurface(int width, int height, float scale);
  float Scale() const { return _scale; }
  void Read(const SDL_Event& event);
  // Everything since the last call.
  const FrameInput& TakeInput();
  // Forgets the unfinished text. Called when a text field is left, because the input method then no longer reports what
  // becomes of it.
  void EndComposition() { _coming.composition.clear(); }

 private:
  struct Finger {
    long long sdlId;  // the finger's number in SDL, or MouseId
    int id;
    float x, y;
    float beganX, beganY;
    bool isReported = false;
    bool hasMoved = false;
    bool hasEnded = false;
    bool isCanceled = false;
  };
  static constexpr long long MouseId = -1;

  void TakeKey(int key, int modifiers, bool isDown);  // not called for repeats
  void Press(long long sdlId, float x, float y);
  Finger* Find(long long sdlId);
  void Move(long long sdlId, float x, float y);
  void Release(long long sdlId, float x, float y);
  void CancelAll();

  float _width = 1, _height = 1, _scale = 1;
  bool _hasLostFocus = false;  // another window has the focus
  std::vector<Finger> _fingers;
  std::bitset<256> _heldKeys;
  FrameInput _coming;
  FrameInput _frame;
};

}  // namespace velden
