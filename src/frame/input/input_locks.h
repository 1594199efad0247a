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
  static void ForceHide();  // for a while: who has held it may still let go, so that one Show is enough afterwards
  static void EndHolds();   // nobody's hold counts any more
  static void ForceHideBackup();  // while an error popup is open
  static void RestoreShow();
  static void StandAside();  // what goes on behind an error popup may take hold anew: the popup must be answered first
  static bool IsShow();
};

// Shows the blocker while it lives. As a local of a task it is released even when the task is cut off.
class TouchBlock {
 public:
  TouchBlock();
  TouchBlock(TouchBlock&& other) noexcept : _round(std::exchange(other._round, Released)) {}
  TouchBlock& operator=(TouchBlock other) noexcept {
    std::swap(_round, other._round);
    return *this;
  }
  ~TouchBlock() { Release(); }
  void Release();

 private:
  static constexpr int Released = -1;
  int _round;  // EndHolds begins the next
};

}  // namespace velden
