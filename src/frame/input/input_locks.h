// Keeps the player from touching the interface while the game is busy.
#pragma once
#include "basics/singleton.h"
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(EventSystemManager_CALLER, NONE, TOUCH_INVALID, FADE_IN_OUT, APP_PAUSE, LOAD_SCENE, LONG_PRESS_BUTTON,
            DEBUG_WINDOW)

// Input is on while nobody holds a lock. An error popup may park all locks and put them back afterwards.
class EventSystemManager : public SingletonSceneComponent<EventSystemManager> {
 public:
  using CALLER = EventSystemManager_CALLER;
  void Disable(CALLER caller);
  void Enable(CALLER caller);
  void ForceEnable(CALLER caller);
  void ForceEnableBackup(CALLER caller);
  void RestoreDisable(CALLER caller);
  void ParkNewLocks(CALLER caller);  // those taken since: they wait with the others
  bool IsDisable(CALLER caller) const;

 private:
  void Note(const char* pattern, CALLER caller) const;
  std::vector<CALLER> _callerList, _callerBackupList;
};

// A lock that goes with its holder: with a frame task that is cut off, with a component that is destroyed.
class InputLock {
 public:
  InputLock() = default;
  explicit InputLock(EventSystemManager::CALLER caller);
  InputLock(InputLock&& other) noexcept : _caller(std::exchange(other._caller, EventSystemManager::CALLER::NONE)) {}
  InputLock& operator=(InputLock other) noexcept {
    std::swap(_caller, other._caller);
    return *this;
  }
  ~InputLock() { Release(); }
  void Release();

 private:
  EventSystemManager::CALLER _caller = EventSystemManager::CALLER::NONE;
};

// The full-screen blocker: shown as long as somebody holds it.
struct TouchInvalidController {
  static Ptr<GameObject>& TouchInvalid();  // the object that covers the screen
  static void Show();
  static void Hide();
  static void ForceHide();
  static void ForceHideBackup();  // while an error popup is open
  static void RestoreShow();
  static void StandAside();  // what goes on behind an error popup may take hold anew: the popup must be answered first
  static bool IsShow();

  static int& OwnedCount();  // holds that let go by themselves, as a TouchBlock does
  static int LooseCount();   // the others, which wait for a Hide
};

// Shows the blocker while it lives. As a local of a task it is released even when the task is cut off.
class TouchBlock {
 public:
  TouchBlock() : _isHeld(true) {
    TouchInvalidController::Show();
    ++TouchInvalidController::OwnedCount();
  }
  TouchBlock(TouchBlock&& other) noexcept : _isHeld(std::exchange(other._isHeld, false)) {}
  TouchBlock& operator=(TouchBlock other) noexcept {
    std::swap(_isHeld, other._isHeld);
    return *this;
  }
  ~TouchBlock() { Release(); }
  void Release() {
    if (!std::exchange(_isHeld, false)) return;
    --TouchInvalidController::OwnedCount();
    TouchInvalidController::Hide();
  }

 private:
  bool _isHeld;
};

}  // namespace velden
