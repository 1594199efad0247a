#include "engine/draw/input_reader.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <optional>

namespace velden {
namespace {

constexpr struct {
  int key;
  KeyCommand code;
  bool needsControl = false;
} KeyCommands[] = {
    {SDLK_ESCAPE, KeyCommand::BACK},    {SDLK_AC_BACK, KeyCommand::BACK},        {SDLK_RETURN, KeyCommand::ENTER},
    {SDLK_KP_ENTER, KeyCommand::ENTER}, {SDLK_BACKSPACE, KeyCommand::BACKSPACE}, {SDLK_DELETE, KeyCommand::DELETE},
    {SDLK_LEFT, KeyCommand::LEFT},      {SDLK_RIGHT, KeyCommand::RIGHT},         {SDLK_UP, KeyCommand::UP},
    {SDLK_DOWN, KeyCommand::DOWN},      {SDLK_HOME, KeyCommand::HOME},           {SDLK_END, KeyCommand::END},
    {SDLK_TAB, KeyCommand::TAB},        {SDLK_a, KeyCommand::SELECT_ALL, true},  {SDLK_c, KeyCommand::COPY, true},
    {SDLK_x, KeyCommand::CUT, true},    {SDLK_v, KeyCommand::PASTE, true},       {SDLK_z, KeyCommand::UNDO, true},
    {SDLK_y, KeyCommand::REDO, true},
};

constexpr std::pair<int, Keyboard::Key> KeyboardKeys[] = {
    {SDLK_TAB, Keyboard::TAB},       {SDLK_RETURN, Keyboard::ENTER},  {SDLK_KP_ENTER, Keyboard::ENTER},
    {SDLK_ESCAPE, Keyboard::ESCAPE}, {SDLK_DELETE, Keyboard::DELETE}, {SDLK_BACKSPACE, Keyboard::BACKSPACE},
    {SDLK_LEFT, Keyboard::LEFT},     {SDLK_RIGHT, Keyboard::RIGHT},   {SDLK_UP, Keyboard::UP},
    {SDLK_DOWN, Keyboard::DOWN},     {SDLK_F1, Keyboard::F1},         {SDLK_F2, Keyboard::F2},
    {SDLK_F3, Keyboard::F3},         {SDLK_F4, Keyboard::F4},         {SDLK_F5, Keyboard::F5},
};

int KeyboardKeyOf(int key) {  // 0: it isn't reported
  if (key >= SDLK_a && key <= SDLK_z) return key - SDLK_a + 'A';
  if ((key >= SDLK_0 && key <= SDLK_9) || key == SDLK_SLASH || key == SDLK_SPACE || key == SDLK_BACKQUOTE) return key;
  auto known = std::ranges::find(KeyboardKeys, key, &std::pair<int, Keyboard::Key>::first);
  return known == std::end(KeyboardKeys) ? 0 : known->second;
}

std::optional<KeyCommand> KeyCommandOf(int key, bool isControlHeld) {
  for (const auto& known : KeyCommands) {
    if (known.key == key && (isControlHeld || !known.needsControl)) return known.code;
  }
  return std::nullopt;
}

}  // namespace

void InputReader::SetSurface(int width, int height, float scale) {
  _width = float(width);
  _height = float(height);
  _scale = scale;
}

void InputReader::Read(const SDL_Event& event) {
  auto mouse = [&](auto take, int x, int y) { (this->*take)(MouseId, x * _scale, _height - y * _scale); };
  auto finger = [&](auto take) {
    (this->*take)(event.tfinger.fingerId, event.tfinger.x * _width, (1 - event.tfinger.y) * _height);
  };
  switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
      if (event.button.button == SDL_BUTTON_LEFT) mouse(&InputReader::Press, event.button.x, event.button.y);
      break;
    case SDL_MOUSEBUTTONUP:
      if (event.button.button == SDL_BUTTON_LEFT) mouse(&InputReader::Release, event.button.x, event.button.y);
      break;
    case SDL_MOUSEMOTION:
      mouse(&InputReader::Move, event.motion.x, event.motion.y);
      break;
    case SDL_FINGERDOWN:
      finger(&InputReader::Press);
      break;
    case SDL_FINGERUP:
      finger(&InputReader::Release);
      break;
    case SDL_FINGERMOTION:
      finger(&InputReader::Move);
      break;
    case SDL_MOUSEWHEEL:
      _coming.wheelX += event.wheel.preciseX;
      _coming.wheelY += event.wheel.preciseY;
      break;
    case SDL_KEYUP:
      TakeKey(event.key.keysym.sym, event.key.keysym.mod, false);
      break;
    case SDL_KEYDOWN:
      // While a text is being composed, the keys belong to the input method.
      if (!_coming.composition.empty()) break;
      if (!event.key.repeat) TakeKey(event.key.keysym.sym, event.key.keysym.mod, true);
      if (auto key = KeyCommandOf(event.key.keysym.sym, event.key.keysym.mod & KMOD_CTRL)) _coming.keys.push_back(*key);
      break;
    case SDL_TEXTINPUT:
      if (_hasLostFocus) break;  // unfinished text, which its field has already taken
      _coming.text += event.text.text;
      _coming.composition.clear();
      break;
    case SDL_TEXTEDITING:
      _coming.composition = event.edit.text;
      break;
    case SDL_TEXTEDITING_EXT:  // sent when there are more than ten Japanese letters
      _coming.composition = event.editExt.text;
      break;
    case SDL_WINDOWEVENT:
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
        _coming.losesFocus = true;
        _coming.gainsFocus = false;
        _coming.composition.clear();
        _hasLostFocus = true;
        _coming.keyboard = {};
        _heldKeys.reset();
        CancelAll();
      }
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) {
        _coming.gainsFocus = true;
        _hasLostFocus = false;
      }
      break;
    case SDL_QUIT:
      _coming.asksToClose = true;
      break;
  }
}

const FrameInput& InputReader::TakeInput() {
  _frame = _coming;
  _coming = {};
  _coming.composition = _frame.composition;
  _coming.keyboard.held = _heldKeys;
  _coming.pointerX = _frame.pointerX;
  _coming.pointerY = _frame.pointerY;
  for (Finger& finger : _fingers) {
    Touch touch{finger.id, TouchPhase::STATIONARY, finger.x, finger.y};
    if (!finger.isReported) {
      touch = {finger.id, TouchPhase::BEGAN, finger.beganX, finger.beganY};
    } else if (finger.isCanceled) {
      touch.phase = TouchPhase::CANCELED;
    } else if (finger.hasEnded) {
      touch.phase = TouchPhase::ENDED;
    } else if (finger.hasMoved) {
      touch.phase = TouchPhase::MOVED;
      finger.hasMoved = false;
    }
    finger.isReported = true;
    _frame.touches.push_back(touch);
  }
  std::erase_if(_fingers, [&](const Finger& finger) {
    auto touch = std::ranges::find(_frame.touches, finger.id, &Touch::id);
    return touch->phase == TouchPhase::ENDED || touch->phase == TouchPhase::CANCELED;
  });
  return _frame;
}

// A key that is pressed and released between two frames still counts as held in one.
void InputReader::TakeKey(int key, int modifiers, bool isDown) {
  int known = KeyboardKeyOf(key);
  if (known) _heldKeys[known] = isDown;
  _heldKeys[Keyboard::SHIFT] = modifiers & KMOD_SHIFT;
  _heldKeys[Keyboard::CONTROL] = modifiers & KMOD_CTRL;
  _coming.keyboard.held |= _heldKeys;
  if (known && isDown) _coming.keyboard.pressed.set(known);
}

void InputReader::Press(long long sdlId, float x, float y) {
  Release(sdlId, x, y);  // if it is still pressed, its release was lost
  int id = 0;
  while (std::ranges::find(_fingers, id, &Finger::id) != _fingers.end()) ++id;
  _fingers.push_back({sdlId, id, x, y, x, y});
}

void InputReader::Move(long long sdlId, float x, float y) {
  if (sdlId == MouseId) {
    _coming.pointerX = x;
    _coming.pointerY = y;
  }
  if (Finger* finger = Find(sdlId)) {
    finger->x = x;
    finger->y = y;
    finger->hasMoved = true;
  }
}

void InputReader::Release(long long sdlId, float x, float y) {
  if (Finger* finger = Find(sdlId)) {
    finger->x = x;
    finger->y = y;
    finger->hasEnded = true;
  }
}

void InputReader::CancelAll() {
  for (Finger& finger : _fingers) finger.isCanceled = !finger.hasEnded;
}

InputReader::Finger* InputReader::Find(long long sdlId) {
  auto isHeld = [&](const Finger& finger) { return finger.sdlId == sdlId && !finger.hasEnded && !finger.isCanceled; };
  auto finger = std::ranges::find_if(_fingers, isHeld);
  return finger == _fingers.end() ? nullptr : &*finger;
}

}  // namespace velden
