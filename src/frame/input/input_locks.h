// Keeps the player from touching the interface while the game is busy. Whoever is busy holds a lock, and touches work
// again when the last one is gone. A lock ends with the task or component that holds it, even if the task is cut off.
#pragma once
#include "basics/singleton.h"
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(InputLockReason, NONE, TOUCH_BLOCK, FADE_IN_OUT, APP_PAUSE, LOAD_SCENE, LONG_PRESS_BUTTON, DEBUG_WINDOW)

// Runs tasks that block touches and outlive whatever started them.
class LastingInputLocks : public SingletonSceneComponent<LastingInputLocks> {};

class InputLock {
 public:
  InputLock() = default;
  explicit InputLock(InputLockReason reason);
  InputLock(InputLock&& other) noexcept : _number(std::exchange(other._number, 0)) {}
  InputLock& operator=(InputLock other) noexcept {
    std::swap(_number, other._number);
    return *this;
  }
  ~InputLock() { Release(); }
  void Release();

 private:
  int _number = 0;  // 0: it holds nothing
};

// Covers the screen as well. A change of scene waits for it, and the back key does nothing.
class TouchBlock : public InputLock {
 public:
  TouchBlock() : InputLock(InputLockReason::TOUCH_BLOCK) {}
};

// For asking the player something: while it lives, the locks that were held before let touches through.
class InputLockPause {
 public:
  InputLockPause();
  InputLockPause(const InputLockPause&) = delete;
  ~InputLockPause();
  void IncludeNewLocks();  // locks taken since then let touches through, too

 private:
  int _number;
};

struct TouchCover {
  static void SetCover(Ptr<GameObject> cover);
  static bool IsUp();  // somebody holds a TouchBlock, and no pause lets touches through
};

}  // namespace velden
